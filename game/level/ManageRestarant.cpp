/*
 * Builds the view of a restaurant from the table of the current kitchen. When it is enabled, it
 * shows the dishes whose unlock key is already stored; OpenFood then reveals those that have
 * become due, stores their keys and starts the level through SetTutorial. The stored key is thus
 * what separates a dish that is simply there from one that is unveiled. During play it also lets
 * served dishes fly to the customers, and two small components fit pictures and places to the
 * upgrade level.
 */
#include "game/level/ManageRestarant.h"

#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/objects/Templates.h"
#include "engine/time/Tween.h"
#include "game/data/DataUtils.h"
#include "game/kitchen/Kitchen.h"
#include "game/kitchen/KitchenEffects.h"
#include "game/level/GameManage.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/ui/effects/EffectController.h"

COMPONENT(ManageRestarant, Component);
COMPONENT(LevelSprite, Component);
COMPONENT(LevelPlace, Component);

namespace {
constexpr float kEffectSeconds = 1;

std::string KeyOf(const FoodUnlock& unlock) { return Cat(Kitchen::Current().unlockKey, unlock.key); }

// A dish is due from its level on, not only in it: one for level 5 is still revealed in level 7 if
// its key is missing. Levels below firstUnlock are not taken as real unlocks.
bool IsDue(const FoodUnlock& unlock) {
  const int level = GameSetting::Member<int>(Cat("UnlockFood", unlock.level));
  return level >= Kitchen::Current().firstUnlock && GameSetting::Num_Levels >= level &&
         !DataUtils::HasKey(KeyOf(unlock));
}

// The unlock's own slots belong to both kinds of stage; effects or pictures are added depending on
// the stage.
std::vector<int> SlotsOf(const FoodUnlock& unlock, const RevealStep& stage) {
  std::vector<int> slots = stage.effect ? unlock.effects : unlock.pictures;
  slots.insert(slots.end(), unlock.slots.begin(), unlock.slots.end());
  return slots;
}
}  // namespace

void ManageRestarant::Show(const KitchenItem& item, bool shown) {
  // A place without an object is passed over.
  if (Object* part = item.list.At(*this, item.index)) part->SetActive(shown);
}

void ManageRestarant::Show(const std::vector<KitchenRow>& rows) {
  // End() itself is not included: from 2 with an End() of 5, the units 2, 3 and 4 are shown.
  for (const KitchenRow& row : rows)
    for (int i = row.units.first; i < row.units.End(); ++i) Show(KitchenItem{row.list, i});
}

void ManageRestarant::OnEnabled() {
  Instance = this;
  GameSetting::ResetGP();
  const Kitchen& kitchen = Kitchen::Current();
  if (AudioManage* audio = AudioManage::instance.Get()) {
    if (audio->Music && kitchen.volume) audio->Music->volume = *kitchen.volume;
    audio->PlayMusic(kitchen.music, true, true);
  }
  // A booster may have changed the times in the level before.
  Common::LoadFoodPrice(GameSetting::IDRestaurant);

  Show(kitchen.rows);
  for (const FoodUnlock& unlock : kitchen.unlocks) {
    if (!DataUtils::HasKey(KeyOf(unlock))) continue;
    Show(unlock.rows);
    for (const KitchenItem& item : unlock.items) Show(item);
    // Dishes opened earlier appear without a show: their pictures at once, their effects hidden.
    for (const RevealStep& stage : kitchen.reveal)
      for (int slot : SlotsOf(unlock, stage)) Show({stage.list, slot}, !stage.effect);
  }
}

void ManageRestarant::OnDisabled() {
  // Another kitchen may have registered itself in the meantime; its entry must stay.
  if (Instance == this) Instance = nullptr;
  StopSequences();
}

void ManageRestarant::OpenFood() {
  const Kitchen& kitchen = Kitchen::Current();
  Show(kitchen.machines);
  for (const FoodUnlock& unlock : kitchen.unlocks) {
    if (!IsDue(unlock)) continue;
    Show(unlock.rows);
    for (const KitchenItem& item : unlock.items) Show(item);
    // Each slot gets its own sequence, and none is waited for: the level starts below while they
    // still run.
    for (const RevealStep& stage : kitchen.reveal)
      for (int slot : SlotsOf(unlock, stage)) Run(Reveal({stage.list, slot}, stage.seconds, stage.effect));
    if (!kitchen.quietUnlocks) OpenSoundFood();
    // From now on IsDue turns the dish down and OnEnabled shows it.
    DataUtils::SetString(KeyOf(unlock), "OK");
  }
  SetTutorial();
}

Sequence ManageRestarant::Reveal(KitchenItem item, float seconds, bool effect) {
  if (seconds > 0) co_await Seconds(seconds);
  Show(item);
  if (effect) {
    // An effect vanishes one second after the start whenever it appeared: shown after 0.4 seconds,
    // it stays for 0.6. Its delay should therefore not exceed kEffectSeconds.
    co_await Seconds(kEffectSeconds - seconds);
    Show(item, false);
  } else if (Object* part = item.list.At(*this, item.index)) {
    if (UIEffectItem* bounce = part->Get<UIEffectItem>()) bounce->PlayEffect();
  }
}

void ManageRestarant::OpenSoundFood() {
  // Several dishes may open in one level, but the sound plays for the first one only.
  if (!std::exchange(soundOpenFood, true) && AudioManage::instance) AudioManage::instance->PlayOpenFood();
}

// Boosters, tutorials and items are set up before isStartGame is set and the clock runs. Clicks
// are unlocked last, so the player cannot touch a kitchen that is half ready.
void ManageRestarant::SetTutorial() {
  if (AudioManage* audio = AudioManage::instance.Get(); audio && audio->Music && !audio->Music->IsPlaying())
    audio->Music->Play();
  GameSetting::OnUseBoostLevelscreen();
  GameSetting::LoadTutorials();
  GameManage::Instance->LoadItem();
  if (bought) bought->SetActive(true);
  GameSetting::isStartGame = true;
  GameManage::Instance->CountTime();
  if (UIGameplayManager::Instance) UIGameplayManager::Instance->ShowLockClick(false);
}

void ManageRestarant::OnCreateFoodEffect(int id, Vec2 startPos, Vec2 endPos) {
  // The first flight whose range holds the id is taken, both ends included. If none does, nothing
  // flies.
  for (const DishFlight& flight : Kitchen::Current().flights) {
    if (id < flight.first || id > flight.last) continue;
    Object& dish = Templates::Create(flight.Template(id), UIGameplayManager::Instance->_parent.Get());
    dish.scale = {flight.scale, flight.scale};
    dish.SetWorldPos(startPos);
    // Added after the world position, as an offset within the parent; the flight below starts from
    // the sum.
    dish.pos += flight.start;
    dish.Add<Sorting>().layer = flight.layer;
    dish.SetActive(true);
    constexpr float seconds = 0.25f;
    // Shrinking takes as long as the flight, so the dish has its final size on arrival.
    if (flight.shrinkTo != 1)
      Tween::Scale(dish, flight.scale * flight.shrinkTo, seconds).SetEase(Ease::Linear);
    EffectController::Instance->MoveFood(dish, dish.WorldPos(), endPos, 0, seconds, {}, true);
    return;
  }
}

void LevelSprite::OnEnabled() {
  Image& image = object().Need<Image>();
  image.SetSprite(LevelName{sprite.c_str(), {{restaurant, item}}}.Get());
  // Comes after the sprite is set, since the size is taken from it.
  if (nativeSize) image.SetNativeSize();
}

void LevelPlace::OnEnabled() {
  const int level = UpgradeLevel{restaurant, item};
  // Levels count from 1 and places from 0: level 3 takes the third place. At level 0 the object is
  // not moved.
  if (level >= 1 && level <= int(places.size())) object().pos = places[size_t(level - 1)];
}
