// What the buttons of the popup before a level do.
#include "game/app/LoadingNew.h"
#include "game/app/download/DownloadBundleRestaurant.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/RestaurantFacts.h"
#include "game/data/DataManager.h"
#include "game/levelflow/LevelScreen.h"
#include "game/map/hub/TopBarMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/hub/UIWarningHandle.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/ManageLevel.h"
#include "game/map/path/ObjectMap.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/shop/FirstPurchaseController.h"
#include "game/shop/ShopController.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/popups/UIController.h"
#include "game/upgrades/PopupUpgrade.h"

// ---- Play ----

void LevelScreen::ClickButton() {
  // Drops further taps while a level is starting. OnEnabled clears the flag for the next showing,
  // and HasRestaurant clears it when the restaurant has to be fetched first.
  if (std::exchange(onClickPlay, true)) return;
  Click();
  if (!playgamelv()) return;
  const int id = about.Restaurant();
  Preferences::Delete("BurnCondition");
  Preferences::SetInt("CountPlayLevel", Preferences::Int("CountPlayLevel") + 1);
  // The mark is written once for each restaurant, so its start is tracked only the first time.
  // Restaurant 1 gets the mark without being tracked.
  if (auto& begun = DataManager::GetDataRes(id).PlayLevelBeginRes; begun.empty()) {
    if (id != 1) MyFirebaseTracking::TrackStartRes(id);
    begun = "ok";
  }
  GameSetting::Current_Coins_Temp = GameConstan::GetCoin();
  GameSetting::Current_Gems_Temp = GameConstan::GetGem();
  if (FirstPurchaseController::Instance) FirstPurchaseController::Instance->Hide();
  Run(CloseBehindCover());
}

// Restaurants of world 2 are fetched first, and then this popup comes back.
bool LevelScreen::HasRestaurant() {
  // Play and the upgrade button both pass through here. When FetchFor returns false the board
  // stays open, and with the flag cleared Play can be tapped again.
  if (GameSetting::HasBundleRes(about.Restaurant())) return true;
  onClickPlay = false;
  if (DownloadBundleRestaurant::FetchFor(about)) clickButtonClose();
  return false;
}

// False when no level starts.
bool LevelScreen::playgamelv() {
  if (!HasRestaurant()) return false;
  const int id = about.Restaurant();
  // Without a loading screen, or while one is already at work, no second load may begin. The board
  // closes and ClickButton stops before it counts a play.
  if (!LoadingNew::Instance || LoadingNew::isStartLoading) {
    Closed();
    return false;
  }
  GameSetting::isStartGame = false;
  if (id > 1) {
    GameSetting::StopAllAudio();
    GameSetting::CheckLoadBundleRes(id);
  }
  if (UIMapHandle::Instance) UIMapHandle::Instance->SetPosMap();
  about.Begin();
  // With 0 points PointPlusTag keeps the value it has. It is set, like the level itself, before
  // loading begins.
  if (points_) GameSetting::PointPlusTag = points_;
  LoadingNew::Instance->LoadingData(GameConstan::id_MainScene);
  MapBars::Show();
  return true;
}

Sequence LevelScreen::CloseBehindCover() {
  // The board stays until the map is hidden or gone, so that the player does not see it vanish
  // before the loading screen covers all.
  co_await Until([] { return !ManageLevel::Instance || !ManageLevel::Instance->object().IsShown(); });
  Closed();
}

// ---- Closing ----

void LevelScreen::clickButtonClose() {
  if (TopBarMap::Instance && !TopBarMap::Instance->Showing) MapBars::Show();
  AudioManage::Play(&AudioManage::PlayLvClose);
  Closed();
}

void LevelScreen::Closed() {
  Hide();
  if (GameSetting::STATUSGAME != STATUSGAME::SceneMap || about.level == 31 || !ManageLevel::Instance) return;
  // The level to play next beckons.
  const int next = std::max(GameSetting::LevelFindKey, 1), world = GameSetting::IDWorldMap;
  // Levels before the last of the world beckon in any case, the last one only while it has no
  // star. A LevelFindKey of 0 was raised to 1 above, because Drag_Level counts from 0: level 5 is
  // entry 4.
  if (next < LevelCount(world) || DataManager::GetLevelStage(world, next) == 0)
    ManageLevel::Instance->Drag_Level.at(size_t(next - 1))->InitStarAnim("Blue", true);
}

void LevelScreen::HideObject() {
  if (GameSetting::STATUSGAME == STATUSGAME::SceneMap) MapBars::Show();
  object().SetActive(false);
}

void LevelScreen::HideWhenUpgrade() {
  // Only the parts go; the popup itself stays active, so OnDisabled does not run and instance
  // stays set.
  imgBlack->object().SetActive(false);
  PanelRight->SetActive(false);
}

// ---- The way to what is missing ----

void LevelScreen::OnSettingButtons() {
  // OnEnabled calls this at each showing. Without the Clear, handlers would pile up and one tap
  // would run ClickUpgrade several times.
  btnUpgrade->onClick.Clear();
  btnUpgrade->onClick.Add(*this, [this] { ClickUpgrade(); });
}

std::function<void()> LevelScreen::BackHere() const {
  // Captures a copy of the level, since this same popup may be about another one when the function
  // is called.
  return [level = about] { UIController::Instance->InitLevelScreen(level); };
}

void LevelScreen::ClickUpgrade() {
  if (!HasRestaurant()) return;
  if (ObjectMap::Instance) ObjectMap::Instance->OnClickUpgrade(about.Restaurant());
  // Set after the call that opens the upgrades, as the popup is looked up at this moment and not
  // before.
  if (PopupUpgrade::Instance) PopupUpgrade::Instance->afterwards = BackHere();
  Hide();
}

// The slot does not matter: the shop opens in the same way for whichever booster is missing, and
// then leads back to this level.
void LevelScreen::Buy(int) {
  Closed();
  if (TopBarMap::Instance) TopBarMap::Instance->BuyBossterOnLevel();
  else UIController::Instance->InitPopupShop(2, false, true);
  if (ShopController::Instance) ShopController::Instance->afterwards = BackHere();
}

void LevelScreen::ClickFindKey() {
  clickButtonClose();
  // With nothing left to win LevelToWin gives 0, and the tap just closes the board.
  if (const int next = KeyGates::LevelToWin(about.level)) ManageLevel::Instance->GoTo(next);
}

// ---- Explanations ----

void LevelScreen::Explain(const Button& button, const std::string& words) {
  Click();
  // An open bubble is only closed, even if another button opened it; the next tap then shows the
  // new words.
  if (UIWarningHandle* open = UIWarningHandle::Instance.Get(); open && open->object().IsShown())
    return open->Hide();
  UIController::Instance->InitPopupWarning(1, button.object(), words, {0, 75}, 1);
}

void LevelScreen::ShowInfoGoal2() {
  Explain(*btnGoal2, Words::Get(terms_.Mode == 1 ? "icon_clock_select_level" : "TargetMode1"));
}

void LevelScreen::OnclickBtnTutBonusLevel() {
  Click();
  HideWhenUpgrade();
  if (GameSetting::STATUSGAME == STATUSGAME::SceneMap) MapBars::Hide();
  UIController::Instance->InitPopupTutBonusLevel();
}
