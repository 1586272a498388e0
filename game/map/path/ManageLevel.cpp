#include "game/map/path/ManageLevel.h"

#include "engine/base/Log.h"
#include "engine/objects/Scenes.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/data/DataUtils.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/TopBarMap.h"
#include "game/map/path/Infokey.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/ObjectMap.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/social/NotificationCenter.h"
#include "game/ui/AudioManage.h"
#include "game/ui/effects/EffectController.h"

COMPONENT(ManageLevel, Component);

namespace {
constexpr float gridHeight = 360;  // where the strip stands

// By restaurant: the flag that it was chosen in the list of worlds, and where its levels begin.
struct Start {
  int world;
  bool* chosen;
  int index;
};
const Start starts[] = {{1, &GameSetting::ChooseRes1, 3},  {1, &GameSetting::ChooseRes2, 13},
                        {1, &GameSetting::ChooseRes3, 30}, {1, &GameSetting::ChooseRes4, 60},
                        {2, &GameSetting::ChooseRes5, 3},  {2, &GameSetting::ChooseRes6, 34},
                        {2, &GameSetting::ChooseRes7, 61}, {2, &GameSetting::ChooseRes8, 92}};

}  // namespace

DragSelectLevel* ManageLevel::Node(int index) const {
  return index >= 0 && index < int(Drag_Level.size()) ? Drag_Level[size_t(index)].Get() : nullptr;
}

// ---- Entry ----

void ManageLevel::OnCreated() {
  if (Drag_Level.empty() && grid)
    for (DragSelectLevel* node : grid->AllBelow<DragSelectLevel>()) {
      Drag_Level.push_back(node);
      node->idLevel = int(Drag_Level.size());
    }
  SetLevelUnlockMap();
  LoadSpriteMap();
  KeyGates::Recount();
}

void ManageLevel::SetLevelUnlockMap() {
  if (GameSetting::IDWorldMap == 2 && !KeyGates::IsOpen(5)) {
    // Who is further on has opened its first restaurant, and only the mark is missing.
    if (GameData::OnGetLevel(2) > 1) DataManager::GetDataRes(5).UnlockRes = "ok";
    else GameData::OnSetLevelUnlock(2, 1);
  }
  // Beginners, and who sees the map without a connection, get no offer of a first purchase in this run.
  if ((GameSetting::IDWorldMap == 1 && GameData::OnGetLevel() <= 9) || !GameConstan::HasInternet())
    DataUtils::SetInt("OpenOffer", 1);
}

void ManageLevel::LoadSpriteMap() {
  if (GameSetting::IDWorldMap != 2 || Scenes::CurrentNumber() != GameConstan::id_map2) return;
  if (GameSetting::myBundleMap2.empty()) GameSetting::LoadBundleMap2("map2");
  constexpr const char* pictures[] = {"Map21", "Map22", "Map23", "Map24", "Map25", "Map26",
                                      "Map27", "Map28", "99",    "10",    "11",    "12"};
  for (size_t i = 0; i < std::min(lstImg.size(), std::size(pictures)); ++i) lstImg[i]->SetSprite(pictures[i]);
}

void ManageLevel::OnDisabled() {
  StopSequences();
  if (NotificationCenter* center = NotificationCenter::Instance())
    center->RemoveObserver(*this, "ResetedLevelStarPassed");
}

void ManageLevel::OnEnabled() {
  Instance = this;
  NotificationCenter::Instance()->AddObserver(*this, "ResetedLevelStarPassed");
  SetAutoShow();
  GameSetting::isOnPause = false;
  if (AudioManage* audio = AudioManage::instance.Get()) {
    audio->Music->volume = GameSetting::VolumeMap;
    audio->PlayMusicMap();
  }
  ResetGameplay();
  GameSetting::PlayAllAudio();
  levelUnlock = GameData::OnGetLevel();
  ReUpdateUI();
  ScrollChooseRes();  // after the turn to the current level, which would end it
  LoadUnlockLevel();
  SetPosGrip();
}

void ManageLevel::OnStarted() {
  // After a start the player looks at the map first.
  isNextLevelDue = !std::exchange(GameSetting::isFirstTimeLoginGame, false);
  MyFirebaseTracking::SetCurrentMap(GameSetting::IDWorldMap);
  NotificationCenter::Instance()->AddObserver(*this, "ResetedLevelStarPassed");
}

void ManageLevel::ResetGameplay() {
  GameSetting::isGamewin = GameSetting::isGameLose = GameSetting::isNeedTimer = GameSetting::isNeedCus =
      false;
}

void ManageLevel::ChooseRes(int restaurant) {
  const Start& start = starts[restaurant - 1];
  if (start.world == GameSetting::IDWorldMap) ScrollMap(start.index, 0.5f);
  else *start.chosen = true;
}

void ManageLevel::ForgetChosenRes() {
  for (const Start& start : starts) *start.chosen = false;
}

// Who came for a restaurant is not led away to the current level.
void ManageLevel::ScrollChooseRes() {
  for (const Start& start : starts) {
    if (start.world != GameSetting::IDWorldMap || !std::exchange(*start.chosen, false)) continue;
    ScrollMap(start.index, 0);
    GameSetting::SeclectMap = true;
    isAutoShowLevel = false;
  }
}

void ManageLevel::SetPosGrip() {
  const int world = GameSetting::IDWorldMap;
  const Vec2 place = world == 1 ? GameSetting::PosGripSceneMap1 : GameSetting::PosGripSceneMap2;
  if ((world == 1 || world == 2) && place != Vec2()) grid->SetLocalPos(place);
}

void ManageLevel::LoadUnlockLevel() {
  const int level = GameSetting::Num_Levels;
  const bool complete = level > 0 && DataManager::GetLevelStage(GameSetting::IDWorldMap, level) == 3;
  if (!complete || GameSetting::isPlayLevelExtra) GameSetting::isEffect3star = false;
  if (GameSetting::isEffect3star) celebration_ = Run(AnimCompleteLevel(level - 1));
}

Sequence ManageLevel::AnimCompleteLevel(int i) {
  co_await Seconds(0.1);
  if (DragSelectLevel* node = Node(i)) co_await node->AnimCompleteLevel();
}

// ---- Scrolling ----

void ManageLevel::Centre(int index, float seconds) {
  DragSelectLevel* node = Node(index);
  if (!node) return Log("not found postion");
  const Tween way = grid->GetAbove<ScrollView>()->ScrollTo(node->object(), seconds).SetEase(Ease::Linear);
  if (seconds == 0) way.Complete();
}

void ManageLevel::ScrollMap(int idLevel, float) {
  Log(Cat("scroll ", idLevel));
  Run(Scroll(idLevel, 0.1f));
}

void ManageLevel::GoTo(int level) {
  DragSelectLevel* node = Node(level - 1);
  if (!node) return;
  ScrollMap(level - 1, 0.5f);
  node->ClickButton();
}

Sequence ManageLevel::Scroll(int idLevel, float durationMove) {
  co_await EndOfFrame();
  if (idLevel < LevelCount(GameSetting::IDWorldMap)) Centre(idLevel, durationMove);
}

Sequence ManageLevel::OnScrollLevel() {
  co_await EndOfFrame();
  levelUnlock = std::max(1, GameData::OnGetLevel());
  const int played = GameSetting::Num_LevelsTmp;
  grid->SetLocalPos({grid->LocalPos().x, gridHeight});
  Centre((played > 0 && played < levelUnlock - 1 ? played : levelUnlock) - 1, 0);
}

// ---- What was won in the level ----

void ManageLevel::ReUpdateUI() {
  imgOvelay->object().SetActive(true);
  if (!std::exchange(GameSetting::SeclectMap, false)) Run(OnScrollLevel());
  if (Infokey::Instance) Infokey::Instance->Refresh();

  if (GameSetting::isShowKey && PickUp(ObjKey, {30, 50})) return;
  GameSetting::isShowKey = false;
  if (GameSetting::isShowCard && PickUp(ObjCard, {0, 50})) return;
  GameSetting::isShowCard = false;
  if (TopBarMap::Instance) {
    TopBarMap::Instance->UpdateKey();
    TopBarMap::Instance->UpdateCard();
  }
  if (GameSetting::CollectPiggy && PickUpGems()) return;
  GameSetting::CollectPiggy = GameSetting::isEffectKeyCard = false;

  imgOvelay->object().SetActive(false);
}

// False when it cannot play; then the next one follows.
bool ManageLevel::PickUp(const Ref<Object>& icon, Vec2 above) {
  DragSelectLevel* node = Node(GameSetting::Num_Levels - 1);
  if (!icon || !node || !GameSetting::isEffectKeyCard) return false;
  icon->SetWorldPos(node->object().WorldPos());
  icon->SetLocalPos(icon->LocalPos() + above);
  icon->SetActive(false);
  icon->SetActive(true);
  return true;
}

bool ManageLevel::PickUpGems() {
  Object* level = ObjectMap::Instance ? ObjectMap::Instance->GetLevelOnMap(GameSetting::Num_Levels) : nullptr;
  if (!level || !imgGemPiggy || !EffectController::Instance) return false;
  Object& gem = imgGemPiggy->object();
  gem.SetWorldPos(level->WorldPos());
  gem.SetLocalPos(gem.LocalPos() + Vec2{0, 50});
  EffectController::Instance->RunEffectPiggy = true;
  Run(FlyGemPiggy());
  return true;
}

void ManageLevel::SetColorParLine(std::vector<Ref<Particles>> lstLine, bool isCoin) {
  lstLine.at(0)->color = isCoin ? Color{1, 0.927f, 0.1179f, 0.4705f} : Color{1, 0.1176f, 0.8815f, 0.4705f};
  lstLine.at(1)->color = isCoin ? Color{1, 0.9728f, 0, 1} : Color{1, 0, 0.8548f, 1};
}

Sequence ManageLevel::FlyGemPiggy() {
  Object& gem = imgGemPiggy->object();
  if (lstLineGemfly.empty())
    for (size_t i = 0; i < 2; ++i) lstLineGemfly.push_back(gem.Child(i).Need<Particles>());
  SetColorParLine(lstLineGemfly, false);
  gem.scale = {};
  co_await Seconds(0.4);
  co_await Until([] { return !GameSetting::isShowKey && !GameSetting::isShowCard; });

  gem.SetActive(true);
  std::vector<Ref<Image>> clones;
  for (float scale : {0.f, 0.9f, 0.8f}) {
    Object& copy = gem.Copy(gem.Parent());
    copy.scale = {scale, scale};
    if (scale > 0) copy.Add<Sorting>().order = 1;
    clones.push_back(copy.Need<Image>());
  }
  Tween::Scale(gem, 0.9f, 0.5f).SetEase(Ease::Linear);
  co_await Seconds(0.5);

  AudioManage* audio = AudioManage::instance.Get();
  if (audio) audio->PlayClickGem();
  for (const Ref<Particles>& line : lstLineGemfly) line->Play();
  const Vec2 end =
      ButtonMap::Instance ? ButtonMap::Instance->btnPiggyBank->object().WorldPos() : gem.WorldPos();
  EffectController::Instance->MoveFood(
      gem, gem.WorldPos(), end, -3, 0.25f,
      [icon = Ref<Object>(gem)] {
        AudioManage::Play(&AudioManage::PlayRunGem);
        icon->scale = {};
        icon->SetActive(false);
      },
      false);
  Run(FlyClones(clones, end));
}

Sequence ManageLevel::FlyClones(std::vector<Ref<Image>> clones, Vec2 end) {
  for (const Ref<Image>& clone : clones) {
    co_await Seconds(0.1);
    Object& gem = clone->object();
    for (Object* line : gem.Children())
      if (auto* trail = line->Get<Particles>()) trail->Play();
    Tween::Scale(gem, 0.5f, 0.25f).SetEase(Ease::Linear);
    EffectController::Instance->MoveFood(
        gem, gem.WorldPos(), end, -3, 0.25f,
        [this] {
          EventDispatcher::instance.Dispatch(EventName::UpdateTextGembtnPiggy,
                                             Preferences::Int("GEMPIGGYBANK_COLLECT"));
          imgOvelay->object().SetActive(false);
        },
        true);
  }
}
