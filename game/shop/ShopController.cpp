/*
 * Runs the shop popup: three pages of which one is active, the counters above them, and the way in
 * and out. OnCreated and OnStarted wire the buttons, while OnEnabled sets up the background, the
 * bars and the gift notice whenever the popup is shown. The tab handlers go through ShowPage and
 * then put their content at its starting position. Close handles the player's request and leaves
 * the clearing up to HideShop, which undoes what OnEnabled did to the bars, the counters and the
 * blur.
 */
#include "game/shop/ShopController.h"

#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/gallery/DailyBonus.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/shop/ItemShopBoost.h"
#include "game/shop/PackLabels.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/UIUtils.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/MiniTopbar.h"
#include "game/upgrades/InfoUpgrade.h"

class ConvertCoinToGem;
class DailyTaskController;
class PopupHeart;
class PopupUpgrade;

COMPONENT(ShopController, PopupBase);

namespace {
void Raise(EventName event) { EventDispatcher::instance.Dispatch(event); }
bool IsOnMap() { return GameSetting::STATUSGAME == STATUSGAME::SceneMap; }

// These keep the map's buttons away, and no advert is offered over them.
bool LiesOverPopup() { return UIController::IsOpen<ConvertCoinToGem, PopupHeart, DailyTaskController>(); }

// The selected tab's button is disabled, so its page can't be chosen a second time.
void ShowTab(Button& button, TextStyle& caption, const char* picture, bool selected) {
  button.object().Need<Image>().SetSprite(picture);
  button.SetEnabled(!selected);
  caption.ChangeStyleTextCustomize(UIUtils::HexToColor(selected ? "B86D37" : "FFFFFF"),
                                   TYPE_OUTLINE_SHADOW::None);
}
}  // namespace

void ShopController::OnCreated() {
  Instance = this;
  btnClose->onPressed.Add(*this, [this] { Close(); });
  // Scale 0 hides the button and also serves as a flag: WaitShowbtnClose takes a scale above 0 to
  // mean that the button has already come.
  btnClose->object().scale = {};
  // It comes after the counters, or by itself when a popup that closes cuts their entrance short.
  Run(WaitShowbtnClose(0.7f));
  EventDispatcher::instance.AddListener(EventName::animShowbtncloseShop,
                                        {this, &ShopController::ShowbtnClose});
}

void ShopController::OnEnabled() {
  imgBG->scale = {1, 1};
  ShowShopPopup();
  Instance = this;
  if (!BlurUpgrade(false)) GameSetting::setAlphaBlack(*imgBlack);
  const int level = GameData::OnGetLevel();
  // Both levels count, so a player who misses the tutorial at level 10 still gets it at 11. It
  // needs the map, and does not start once it is recorded as had.
  if (UIMapHandle::Instance && (level == 10 || level == 11) &&
      !GameSetting::HasTutorial("FREEBOOST_X2_COINS"))
    MoreTutorialBase::Start(TypeMoreTutorial::TutorialShop);
  CheckShowNotice();
}

void ShopController::ShowShopPopup() {
  if (GameSetting::STATUSGAME != STATUSGAME::SceneGamePlay) MapBars::Hide();
  imgBlack->SetActive(true);
  MiniTopbar::Open(true, true, true, false);
}

void ShopController::OnStarted() {
  timeCount = PackLabels::EndOf("COUNT_DOWN_TIMER_1", DateTime::Now(), 75);
  btnBundles->onClick.Add(*this, [this] { OnClickBtnBundles(); });
  btnGem->onClick.Add(*this, [this] { OnClickBtnGem(); });
  btnBoost->onClick.Add(*this, [this] { OnClickBtnBoost(); });
}

void ShopController::OnDestroyed() {
  // HideShop has closed the counters. An upgrade popup that is still open gets them back, unless
  // they are already shown.
  if (UIController::IsOpen<PopupUpgrade>() && MiniTopbar::Instance && !MiniTopbar::Instance->show)
    MiniTopbar::Open(true, true, false, false);
}

// Two of these may run at once, one from OnCreated and one from the event. The first to get past
// its delay makes the button grow, and the other finds the scale above 0 and ends. With a delay of
// 0.7 the button reaches 1.1 after about 0.8 seconds and settles at 1 after 0.9.
Sequence ShopController::WaitShowbtnClose(float delay) {
  co_await Seconds(delay);
  if (btnClose->object().scale.x > 0) co_return;
  co_await Tween::Scale(btnClose->object(), 1.1f, 0.1f);
  Tween::Scale(btnClose->object(), 1, 0.1f);
}

bool ShopController::BlurUpgrade(bool dark) {
  if (InfoUpgrade::Instance) InfoUpgrade::Instance->SetUIBlur(dark);
  return bool(InfoUpgrade::Instance);
}

bool ShopController::HasGifts() {
  // The level matters in world 1 alone: level 24 there gives false, level 25 true, and in any
  // other world the answer is true at once.
  return GameSetting::IDWorldMap != 1 || GameData::OnGetLevel(1) >= firstLevelWithGifts;
}

void ShopController::Explain(Object& cell, const std::string& words) {
  Click();
  UIController::Instance->InitPopupWarning(1, cell, words, {0, 160}, 1);
}

void ShopController::CheckShowNotice() {
  // One missing key is enough to show the notice; it goes away when both gifts have been watched.
  Notice->SetActive(HasGifts() &&
                    !(Preferences::Has("WATCH_DAILY_GIFT") && Preferences::Has("WATCH_WEEKLY_GIFT")));
}

// ---- Pages ----

void ShopController::OnShowShop(TAB_IAP tabIAP) {
  if (tabIAP == TAB_IAP::BUNDLES) OnClickBtnBundles();
  if (tabIAP == TAB_IAP::GEM) OnClickBtnGem();
  if (tabIAP == TAB_IAP::BOOST) OnClickBtnBoost();
}

// Gems count as a part of the bundles.
void ShopController::ShowPage(const Ref<Object>& page) {
  Click();
  AudioManage::Play(&AudioManage::PlayButtonClick);
  for (const Ref<Object>& each : {tabBundles, tabGem, tabBoost}) each->SetActive(each == page);
  const bool boosters = page == tabBoost;
  constexpr auto on = "Ui_boost_button_select", off = "Ui_boost_button_unselect";
  // On the gem page the bundles tab is the one drawn as selected and disabled. The gem button is
  // passed false on every page, so it stays enabled.
  ShowTab(*btnBundles, *txtTabBundles, boosters ? off : on, !boosters);
  ShowTab(*btnBoost, *txtTabBoost, boosters ? on : off, boosters);
  ShowTab(*btnGem, *txtTabGem, "Ui_boost_button_unselect_rectangle", false);
}

void ShopController::OnClickBtnBundles() {
  ShowPage(tabBundles);
  contentbundle->SetLocalPos({});
}

void ShopController::OnClickBtnGem() {
  ShowPage(tabGem);
  contentGem->SetLocalPos({550, 0});
}

void ShopController::OnClickBtnBoost() {
  ShowPage(tabBoost);
  contentBoost->pos = {90, 0};
  // This asks for the level in world 1 whichever world the player is in, whereas HasGifts lets
  // other worlds through without a level.
  if (GameData::OnGetLevel(1) < firstLevelWithGifts || GameSetting::HasTutorial("TUTORIAL_DAILY_GIFT"))
    return;
  MoreTutorialBase::Start(TypeMoreTutorial::TutorialDailyWeeklyGift);
}

// ---- Closing ----

void ShopController::HideShop() {
  MiniTopbar::Close();
  if (UIMapHandle::Instance && !LiesOverPopup()) MapBars::Show();
  tabGem->SetActive(false);
  tabBoost->SetActive(false);
  BlurUpgrade(true);
  Raise(EventName::UpdateBoostGameLost);
  Hide();
}

void ShopController::Close() {
  // Closing is refused while the daily bonus has its collect flag set.
  if (DailyBonus::Instance && DailyBonus::Instance->collect) return;
  GameSetting::CheckCurrentDay();
  AudioManage::Play(&AudioManage::PlayButtonClose);
  HideShop();
  // GoBack runs on every close, as it stands first in the condition. The advert offer follows only
  // if it returned false, the map is there and no popup from LiesOverPopup is open.
  if (GoBack() || !IsOnMap() || !UIMapHandle::Instance || LiesOverPopup()) return;
  if (Preferences::Int("Num_IAPAds") < GameSetting::IAPAds_State) UIController::Instance->InitIAPAds();
}
