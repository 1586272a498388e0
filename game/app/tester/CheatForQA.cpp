#include "game/app/tester/CheatForQA.h"

#include "engine/controls/Button.h"
#include "engine/draw/Camera.h"
#include "engine/objects/Templates.h"
#include "game/app/LoadingNew.h"
#include "game/app/tester/DeletePrefs.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/data/DataUtils.h"
#include "game/events/seasonpass/PointSeasonPass.h"
#include "game/events/seasonpass/SeasonPassControl.h"
#include "game/level/GameManage.h"
#include "game/map/hub/TopBarMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/DragSelectLevel.h"
#include "game/map/path/ManageLevel.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/social/ManagerHeart.h"
#include "game/ui/AudioManage.h"
#include "game/ui/popups/UIController.h"

COMPONENT(CheatForQA, Component);

namespace {
constexpr int lastPage = 5;
constexpr auto source = "CheatQA";

void EndLevel(int how) {
  if (GameManage::Instance) GameManage::Instance->TestButton(how);
}
void AddCoins(int number) { GameConstan::AddCoin(source, source, source, number, true); }
void AddGems(int number) { GameConstan::AddGem(source, source, source, number, true); }
void TurnMusicUp(float by) { AudioManage::instance->Music->volume += by; }

void AddPassPoints(int points) {
  PointSeasonPass::PlusPoint(points);
  if (SeasonPassControl* pass = SeasonPassControl::Instance.Get(); pass && pass->IsOn())
    pass->UpdateProgress();
}

void AddHearts() {
  if (!TopBarMap::Instance) return;
  GameConstan::AddHeart(5);
  ManagerHeart::Instance->PlusHeart();
}

void AddCards() {
  DataManager::GetDataCurrency().TotalCard += 100;
  if (TopBarMap::Instance) TopBarMap::Instance->UpdateCard();
}

void ResetBoosters() {
  DataCurrency& currency = DataManager::GetDataCurrency();
  for (int id = 1; id <= 26; ++id)
    if (BOOST_TYPE type; FindBooster(id, type)) currency.AddBooster(type, -currency.GetBooster(type));
}

void ShowThanks() {
  ConnectDB::LoadThanksUpdate();
  UIController::Instance->InitThankUpdate();
}

void GoToWorld(int world) {
  if (!DeletePrefs::HasMap(world)) return;
  if (world == 3 && GameData::OnGetLevel(3) == 0) GameData::OnSetLevelUnlock(3, 1);
  DeletePrefs::ChooseWorld(world);
  DeletePrefs::LoadWorld(world);
}

// All of the restaurant's but the very last, so that its reward is one win away.
void FillStars() {
  const int restaurant = GameSetting::NewestRes();
  const auto [world, first, last] = LevelsOf(restaurant);
  if (!ManageLevel::Instance || !world) return;
  SaveTransaction together;
  for (int level = first; level <= last; ++level)
    DataManager::SetLevelStage(world, level, level < last ? 3 : 2);
  if (const auto& nodes = ManageLevel::Instance->Drag_Level; size_t(last) <= nodes.size())
    nodes[size_t(last) - 1]->UnlockCheat();
  DataManager::GetDataWorld(world).UnlockState = last < 90 ? last + 1 : last;
}

struct Cheat {
  int page, y;
  const char* label;
  void (*action)();  // null: it does nothing
};
constexpr Cheat cheats[] = {
    {0, 20, "GameWin", [] { EndLevel(1); }},
    {0, 80, "GameLose", [] { EndLevel(2); }},
    {0, 140, "Add Coins", [] { AddCoins(5000); }},
    {0, 200, "Add Gems", [] { AddGems(100); }},
    {0, 260, "Add Heart", AddHearts},
    {1, 20, "Add Key",
     [] { DataManager::SetWorldMapKeys(GameSetting::IDWorldMap, GameSetting::GetKeyUnlock() - 1); }},
    {1, 80, "World 2", [] { GoToWorld(2); }},
    {1, 140, "World3", [] { GoToWorld(3); }},
    {1, 200, "Delete",
     [] {
       if (UIMapHandle::Instance) UIMapHandle::ShowPopupDeletePrefs();
     }},
    {1, 260, "Unlock",
     [] {
       if (UIMapHandle::Instance) UIMapHandle::ShowPopupUnlock();
     }},
    {2, 20, "Add Card", AddCards},
    {2, 80, "Reset Gems", [] { AddGems(-GameConstan::GetGem()); }},
    {2, 140, "Reset Coin", [] { AddCoins(-GameConstan::GetCoin()); }},
    {2, 200, "Reset All Boost", ResetBoosters},
    {2, 260, "Add SSP PURChase"},
    {3, 20, "FULL STAR", FillStars},
    {3, 140, "WelcomeBack",
     [] {
       DataUtils::SetString("TIMEWELCOMEBACK_1", Dates::ConvertTimeToString(DateTime::UtcNow().AddDays(-4)));
     }},
    {3, 200, "Thank Update", ShowThanks},
    {4, 20, "Up Level Max SSP", [] { AddPassPoints(602); }},
    {4, 80, "PlusPOINSSP", [] { AddPassPoints(2); }},
    {4, 140, "Play music 1"},
    {4, 200, "Play music 2"},
    {5, 20, "Volume Music Up", [] { TurnMusicUp(0.05f); }},
    {5, 80, "Volume Music Down", [] { TurnMusicUp(-0.05f); }},
    {5, 140, "On AB TEST", MyFirebaseTracking::OnABTest},
};
}  // namespace

void CheatForQA::OnFrame() {
  if (isDebugAndroid == bool(window_)) return;
  if (window_) return window_->Destroy();
  window_ = Templates::Create("Tester/Window", &object());
  const Vec2 screen = Camera::ScreenSize();
  window_->Find("Tools")->pos.y = screen.x / screen.y > 1.4f ? -150 : -140;
  ChangeText();
}

void CheatForQA::TurnPage() {
  toggleAds = toggleAds == lastPage ? -1 : toggleAds + 1;
  ChangeText();
}

void CheatForQA::ChangeText() {
  constexpr const char* titles[] = {"None", "GameVar", "Map", "Card", "Navigation"};
  currentAds = titles[std::min(toggleAds, 3) + 1];
  for (const char* label : {"Tools/Toggle", "Tools/Page/Title"})
    window_->Find(label)->Need<Text>().SetText(currentAds);
  window_->Find("Tools/Page")->SetActive(toggleAds >= 0);
  WindowFunction(toggleAds);
}

void CheatForQA::WindowFunction(int id) {
  Object& buttons = *window_->Find("Tools/Page/Buttons");
  while (buttons.ChildCount() > 0) buttons.Child(0).Destroy();
  for (const Cheat& cheat : cheats) {
    if (cheat.page != id) continue;
    Object& button = Templates::Create("Tester/Button", &buttons);
    button.pos.y = float(-cheat.y);
    button.Need<Text>().SetText(cheat.label);
    if (cheat.action) button.Need<Button>().onClick.Add(cheat.action);
  }
}
