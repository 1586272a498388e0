// How the player moves between the worlds, and to the places that can be decorated.
#include "engine/base/Log.h"
#include "engine/objects/Scenes.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/data/DataUtils.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/ManageLevel.h"
#include "game/map/path/ObjectMap.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/popups/UIController.h"

namespace {
int SceneOf(int world) { return world == 2 ? GameConstan::id_map2 : GameConstan::id_map1; }

// It becomes the current world only once its map is there.
void GoToWorld2(UIMapHandle& hub) {
  UIController& popups = *UIController::Instance;
  // There are three ways from here: the map is present and the world changes at once; it can be
  // fetched, and IDWorldMap stays as it is for now; or there is neither map nor internet, and only
  // a notice appears.
  if (GameSetting::HasMap2()) {
    popups.LoadingMap(GameConstan::id_map2);
    return hub.LoadingMap(2);
  }
  if (GameConstan::HasInternet()) {
    popups.isLoadMapDone = true;
    return popups.LoadingMap(GameConstan::id_map2);
  }
  popups.InitNoInternetMap();
  ObjectMap::Instance->ResetClickNextWorld();
  EventDispatcher::instance.Dispatch(EventName::ChangeActiveHandNewWorld);
}
}  // namespace

void UIMapHandle::SetPosMap() {
  // The grid's place is filed under the world that is still current, so this has to run before
  // IDWorldMap changes. Without a path or grid the stored places stay as they were.
  if (!ManageLevel::Instance || !ManageLevel::Instance->grid) return;
  const Vec2 place = ManageLevel::Instance->grid->LocalPos();
  if (GameSetting::IDWorldMap == 1) GameSetting::PosGripSceneMap1 = place;
  if (GameSetting::IDWorldMap == 2) GameSetting::PosGripSceneMap2 = place;
}

void UIMapHandle::LoadingMap(int IDMap) {
  // Other ids are turned away before anything is saved.
  if (IDMap != 1 && IDMap != 2) return;
  SetPosMap();
  GameSetting::IDWorldMap = IDMap;
  GameSetting::maxLevelWorld = LevelCount(IDMap);
  DataUtils::SetInt("WorldMap", IDMap);
  if (IDMap == 2) {
    auto& first = DataManager::GetDataWorld(2).FIRSTPLAYMAP2;
    // Keeps the UTC time of the first visit; later visits find it filled and leave it alone.
    if (first.empty()) first = GameSetting::ConvertTimeToString(DateTime::UtcNow());
    GameSetting::LoadBundleMap2("map2");
  }
  ConnectDB::InitStar();
  // If the scene of that world already runs, the world is stored and the stars are set up, but the
  // level choice and the loading state below stay untouched.
  if (Scenes::CurrentNumber() == SceneOf(IDMap)) return;
  GameSetting::Num_LevelsTmp = GameData::OnGetLevel(IDMap);  // the map turns to the newest level
  GameSetting::LevelFindKey = 0;
  GameSetting::SetlevelKey();
  UIController::Instance->isLoadMapDone = false;
  // World 2 isn't loaded here, because GoToWorld2 and TravelTo ask for its scene before they call
  // this. World 1 has no such step.
  if (IDMap == 1) UIController::Instance->LoadingMap(GameConstan::id_map1);
}

void UIMapHandle::OnShowWorldMap() {
  Click();
  AudioManage::Play(&AudioManage::PlayButtonClick);
  const int next = GameSetting::IDWorldMap + 1;
  if (!Preferences::Has(Cat("UnlockWorld", next))) return OnShowPopupWorldMap();
  // A world without a reached level starts at level 1. This precedes the journey, because
  // LoadingMap copies the reached level into Num_LevelsTmp.
  if (GameData::OnGetLevel(next) == 0) GameData::OnSetLevelUnlock(next, 1);
  if (next == 2) GoToWorld2(*this);
}

void UIMapHandle::OnShowPopupWorldMap() {
  Click();
  AudioManage::Play(&AudioManage::PlayButtonClick);
  DataWorldmap& world = DataManager::GetDataWorld(GameSetting::IDWorldMap);
  // The unlock popup needs an unclaimed reward and a key for each level. Were maxLevelWorld 50,
  // then 49 keys would still open the list, and 50 the unlock popup.
  if (world.RewardWorld == 0 && world.TotalKeys >= GameSetting::maxLevelWorld)
    return UIController::Instance->InitPopupUnlockNewWorld();
  MapBars::Hide();
  UIController::Instance->InitPopupWorldMap();
}

void UIMapHandle::OnShowUnlockWorld() {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  UIController& popups = *UIController::Instance;
  if (DataManager::GetDataWorld(GameSetting::IDWorldMap).RewardWorld == 0)
    return popups.InitPopupUnlockNewWorld();
  // From world 1 the way leads on to world 2; from another world there is only the coming soon
  // popup.
  if (GameSetting::IDWorldMap != 1) {
    ObjectMap::Instance->ResetClickNextWorld();
    return popups.InitComingSoon();
  }
  GoToWorld2(*this);
}

void UIMapHandle::OnShowPreviousWorld() {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  if (GameSetting::IDWorldMap != 2) return;
  LoadingMap(1);
}

void UIMapHandle::LoadingResortMap(const Payload& target) {
  // The level of world 1 counts here, even while world 2 is the current one.
  if (GameData::OnGetLevel(1) < GameSetting::LEVEL_UNLOCK_DECORATE)
    return UIController::Instance->InitPopupDecoInfo();
  ReplaceCameraAndCanvas(target);
}

// How many keys each closed restaurant has and needs.
void UIMapHandle::SetProcessRes(int worldMap) {
  constexpr struct {
    int world;
    EventName event;
    int needed;
  } signs[] = {{1, EventName::ChangeProgressRes1, 10}, {1, EventName::ChangeProgressRes2, 10},
               {1, EventName::ChangeProgressRes3, 30}, {1, EventName::ChangeProgressRes4, 60},
               {2, EventName::ChangeProgressRes5, 0},  {2, EventName::ChangeProgressRes6, 30},
               {2, EventName::ChangeProgressRes7, 60}, {2, EventName::ChangeProgressRes8, 90}};
  const int keys = DataManager::GetWorldMapKeys(GameSetting::IDWorldMap);
  // The count is capped at what is needed. For world 1, 45 keys give "10/10", "10/10", "30/30" and
  // "45/60".
  for (const auto& sign : signs)
    if (sign.world == worldMap)
      EventDispatcher::instance.Dispatch(sign.event, Cat(std::min(keys, sign.needed), "/", sign.needed));
}
