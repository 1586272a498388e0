// The markers over levels that bring a booster, or unlimited lives. Each stays until its tutorial takes it.
// One that was missed waits there, too, and comes to the player when its tutorial begins.
#include "engine/draw/Image.h"
#include "engine/objects/Templates.h"
#include "engine/time/Tween.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/ObjectMap.h"

namespace {
constexpr int lives = 0, cupcake = 10, helpingHand = 26;
constexpr float highLevel = 100;  // above the middle of the screen

struct Marker {
  Ref<Object> ObjectMap::* placed;
  int booster;
  int world = 1;

  int Level() const {  // in its world
    if (booster == lives) return 4;
    return GameSetting::Member<int>(Cat("lvUnlockBoost_", booster)) - (world == 2 ? LevelCount(1) : 0);
  }
  std::string Tutorial() const {
    return booster == lives ? "TUTORIAL_HEART" : Cat("TUTORIAL_BOOST_", booster);
  }
};
constexpr Marker markers[] = {{&ObjectMap::objNofire, 1},
                              {&ObjectMap::objPatince, 5},
                              {&ObjectMap::objFastCooking, 6},
                              {&ObjectMap::objX2Coin, 3},
                              {&ObjectMap::objCupcake, cupcake},
                              {&ObjectMap::objHeart, lives},
                              {&ObjectMap::objHelpingHand, helpingHand},
                              {&ObjectMap::objEasyCombo, 11, 2}};

const Marker* Find(int booster) {
  const Marker* found = std::ranges::find(markers, booster, &Marker::booster);
  return found == std::end(markers) ? nullptr : found;
}

void Hang(ObjectMap& map, const Marker& marker, int level) {
  Object* node = map.GetLevelOnMap(level);
  if (!node) return;
  Ref<Object>& placed = map.*marker.placed;
  if (placed) placed->Destroy();
  placed = Templates::Create("MapScreen/Marker", node);
  placed->SetName(Cat("Marker", level));
  // It hangs below a level on which the cook stands, or which lies close to the counters.
  const bool hangs = level == GameSetting::LevelFindKey || node->pos.y > highLevel;
  placed->SetLocalPos({0, hangs ? -95.f : 75.f});
  if (hangs) placed->turn.z = placed->Child(0).turn.z = 180;
  placed->Child(0).Need<Image>().SetSprite(Cat("reward_", marker.booster));
}

void Put(ObjectMap& map, const Marker& marker) {
  if (!(map.*marker.placed) && marker.world == GameSetting::IDWorldMap &&
      !GameSetting::HasTutorial(marker.Tutorial()))
    Hang(map, marker, marker.Level());
}
}  // namespace

void ObjectMap::PlaceMarkers() {
  for (const Marker& marker : markers) Put(*this, marker);
}

Object* ObjectMap::GetMarker(int booster) const {
  const Marker* marker = Find(booster);
  return marker ? (this->*marker->placed).Get() : nullptr;
}

void ObjectMap::BringMarker(int booster) {
  if (const Marker* marker = Find(booster)) Hang(*this, *marker, GameSetting::LevelFindKey);
}

void ObjectMap::SetActiveTutCupcake() { Put(*this, *Find(cupcake)); }

void ObjectMap::CheckShowObjectCloneTut() {
  for (const Marker& marker : markers) {
    if (marker.world != GameSetting::IDWorldMap) continue;
    const int level = marker.Level();
    const bool reached = level < GameSetting::GetKeyUnlock() && (marker.world == 1 || KeyGates::IsOpen(5));
    // Who has walked past the helping hand is not taught any more.
    if (marker.booster == helpingHand && level > 0 && reached && GameData::OnGetLevel(1) > level &&
        !GameSetting::HasTutorial(marker.Tutorial()))
      GameSetting::SetTutorial(marker.Tutorial(), 1);
    if (const Ref<Object>& placed = this->*marker.placed)
      placed->SetActive(reached && !GameSetting::HasTutorial(marker.Tutorial()));
  }
}

void ObjectMap::RunAnimBoostTutmap() {
  for (const Marker& marker : markers) {
    const Ref<Object>& placed = this->*marker.placed;
    if (!placed) continue;
    float start = 0;
    for (Vec2 scale : {Vec2{0.85f, 1.15f}, {1.1f, 0.9f}, {0.95f, 1.05f}, {1.03f, 0.97f}, {1, 1}})
      Tween::Scale(placed->Child(0), scale, 0.2f)
          .SetEase(Ease::Linear)
          .Delay(std::exchange(start, start + 0.2f));
  }
}
