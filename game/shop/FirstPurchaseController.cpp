/*
 * Leads the player to the reward for a first purchase in three stages: go to the shop, confirm a
 * code by mail, claim. The stage is not stored but worked out from saved fields in
 * UpdateAction_UI, and the one button btnGo acts by it. The reward rows feed both the cells on
 * show and the grant. After a claim, copies of the cells fly to their counters, and the first one
 * to finish closes the popup.
 */
#include "game/shop/FirstPurchaseController.h"

#include "engine/draw/Camera.h"
#include "game/app/SupportMail.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/shop/IAPControler.h"
#include "game/shop/ShopController.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/popups/ShrinkAway.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/RewardFlight.h"

COMPONENT(ItemFirstPurchase, Component);
COMPONENT(FirstPurchaseController, Offer);

namespace {
DataCurrency& Purse() { return DataManager::m_DataCurrency; }
const std::vector<FirstPurchaseData>& Rows() { return ConnectDB::firstPurchaseDatas; }
}  // namespace

void ItemFirstPurchase::SetdataReward(REWARD_TYPE type, int value) {
  ItemReward->SetReward(Type_Reward = type, Quantity = value);
}

// Needs the type and quantity from SetdataReward. Only lives of exactly 60 get the one-hour
// picture; other rewards keep the icon they have.
void ItemFirstPurchase::UpdateUI() {
  if (Type_Reward != REWARD_TYPE::HeartIntiny || Quantity != 60) return;
  ItemReward->Icon->SetSprite(sprImgHear1h);
  ItemReward->Icon->SetNativeSize();
}

// A reward without a counter flies to a spot beside the menu button, or to the origin when there
// is no map.
Vec2 ItemFirstPurchase::GetPosEnd(REWARD_TYPE type) const {
  if (const Object* counter = RewardFlight::CounterOf(type)) return counter->WorldPos();
  return ButtonMap::Instance ? ButtonMap::Instance->btnMenu->object().WorldPos() + Vec2{-4, -1} : Vec2{};
}

void ItemFirstPurchase::FlyItem() {
  // Runs on a copy made by the popup. The copy of the first cell is hidden like its source, so it
  // has to be switched on here.
  object().SetActive(true);
  ItemReward->txtNumber->object().SetActive(false);
  ItemReward->SetColorLine();
  ItemReward->OffEffectSkeleton();
  ItemReward->OnActiveEffectLine();
  Object& icon = ItemReward->Icon->object();
  EffectController::Instance->MoveFood(
      icon, icon.WorldPos(), GetPosEnd(Type_Reward), radius, duration,
      [this] {
        ItemReward->Icon->object().scale = {};
        Run(DelayDestroyCloneFly());
        RewardFlight::Land(Type_Reward);
      },
      false);
}

Sequence ItemFirstPurchase::DelayDestroyCloneFly() {
  co_await Seconds(0.7);
  object().Destroy();
  // Every copy asks for this; closing_ lets only the first request through.
  if (FirstPurchaseController::Instance) FirstPurchaseController::Instance->Hide();
}

// ---- The popup ----

void FirstPurchaseController::OnCreated() {
  if (!Instance) Instance = this;
  InitItem();
  Bind(btnClose, &FirstPurchaseController::Hide);
  btnGo->onClick.Add(*this, [this] {
    // The stage is read at the press, so the button need not be bound again when it changes.
    stage == 1 ? ClickBtnGo() : stage == 2 ? ClickbtnConfirm() : ClickbtnClaim();
  });
  imgArrow->pos.x -= 30;
  FadeInBlack();
}

void FirstPurchaseController::InitItem() {
  ConnectDB::LoadDataFPE();
  // Row 0 goes to ParentGem and row i to slot i - 1, hence the <=: three slots take rows 0 to 3.
  for (size_t i = 0; i < Rows().size() && i <= ParentReward.size(); ++i) {
    auto& cell =
        ItemFPEPrefab->object().Copy((i ? ParentReward[i - 1] : ParentGem).Get()).Need<ItemFirstPurchase>();
    cell.object().SetLocalPos(i ? Vec2{-2, -2} : Vec2{});
    // The first cell stays hidden because its quantity is the headline number in the text. It
    // still serves as the source of a flying copy.
    cell.object().SetActive(i > 0);
    cell.SetdataReward(REWARD_TYPE(Rows()[i].Type), Rows()[i].Quantity);
    cell.UpdateUI();
    itemFirstPurchases.push_back(cell);
  }
  for (const Ref<Object>& slot : ParentReward) slot->SetActive(slot->ChildCount() > 0);
}

void FirstPurchaseController::OnEnabled() {
  MapBars::Hide();
  // The code must exist before the update, since the text of stage 2 shows it.
  RenCode();
  UpdateAction_UI();
}

bool FirstPurchaseController::IsDue() {
  // The level counts only in world 1; any other world is far enough by itself.
  const bool reached = GameData::OnGetLevel() > 9 || GameSetting::IDWorldMap != 1;
  return Preferences::Int("OpenOffer") >= 2 && reached && Purse().FPE_CLAIM != "1" && IAPControler::CanBuy();
}

void FirstPurchaseController::Offer() {
  // Puts the count below the 2 that IsDue asks for, so the offer is not due again right away.
  Preferences::SetInt("OpenOffer", 1);
  UIController::Instance->InitFirstPurchaseEvent();
}

void FirstPurchaseController::ShowAgain() {
  if (!Instance) return UIController::Instance->InitFirstPurchaseEvent();
  Instance->object().SetActive(false);  // it may still be on its way out of sight
  Instance->Main->SetActive(true);
  // Going off and on makes OnEnabled run, which works out the stage afresh after the visit to the
  // shop.
  Instance->object().SetActive(true);
}

void FirstPurchaseController::RenCode() {
  constexpr std::string_view letters = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";
  // A code is drawn once and kept, so the popup and the mail show the same one at every opening.
  if (!Purse().FPE_CODE.empty()) return;
  std::string code;
  while (code.size() < 4) code += letters[size_t(Random::Range(0, int(letters.size())))];
  Purse().FPE_CODE = code;
}

void FirstPurchaseController::UpdateAction_UI() {
  // The confirmation is looked at first: once it is set the stage is 3, whatever NoAds holds. With
  // both empty it is 1.
  stage = !Purse().FPE_CONFIRM.empty() ? 3 : Purse().NoAds.empty() ? 1 : 2;
  const std::string term = Cat("First Purchase Event/FPE", stage);
  const int headline = Rows().empty() ? 0 : Rows()[0].Quantity;
  txtTitle->SetTerm(term + "_Title");
  txtContent1->SetTerm(term + "_Content", {{"", stage == 2 ? Purse().FPE_CODE.Get() : Cat(headline)}});
  txtGo->SetTerm(term + (stage == 1 ? "_Btn_Go" : "_Btn_Claim"));
  imgArrow->SetActive(stage == 1);
  if (stage < 3) return;
  MapBars::Hide();
  // Only a claim needs the counters as targets for the flight; the one for coins is asked for only
  // when some row gives coins.
  OpenCounters(std::ranges::count(Rows(), int(REWARD_TYPE::Coins), &FirstPurchaseData::Type) > 0, true);
}

void FirstPurchaseController::ClickBtnGo() {
  Click();
  UIMapHandle::Instance->OnShowShop(int(TAB_IAP::BUNDLES), false, false);
  // Set after the shop is opened, because the callback is stored on its Instance.
  if (ShopController::Instance) ShopController::Instance->afterwards = ShowAgain;
  Run(HideFake());
}

// The content vanishes at once and the object half a second later. Nothing is destroyed, so
// ShowAgain can bring the same popup back.
Sequence FirstPurchaseController::HideFake() {
  Main->SetActive(false);
  co_await Seconds(0.5);
  object().SetActive(false);
}

void FirstPurchaseController::ClickbtnConfirm() {
  Click();
  // Nothing has been saved yet, so the stage stays 2 and the player can press again later.
  if (!GameConstan::HasInternet()) return UIMapHandle::Instance->OnInitUINoInternet(true);
  SupportMail::Write(
      "Confirm Rewards -Android",
      Cat("Dear Chef! \n \nYou have made your first purchase in Zestoria successfully.\n"
          "As a thank you, we'd love to give you a special code '",
          Purse().FPE_CODE,
          "'.\nPlease send this mail to confirm the code and unlock the rewards in Zestoria. \n\n"
          " Thank you and keep enjoying the game.\n \n[Your id:]",
          DataLoginUtils::SyncUserId, "\n[User:]", Purse().TypeUser, "\n[Platform:]Android"));
  Purse().FPE_CONFIRM = "1";
  Run(DelayUpdateUI());
}

Sequence FirstPurchaseController::DelayUpdateUI() {
  co_await RealSeconds(1);
  // The popup may have begun to close during this second. An update would then hide the map's bars
  // and open the counters again, just after Hide had set them right.
  if (!closing_) UpdateAction_UI();
}

void FirstPurchaseController::ClickbtnClaim() {
  Click();
  // click stops a second press while the copies still fly; the saved FPE_CLAIM stops a claim from
  // a popup opened later.
  if (std::exchange(click, true) || !Purse().FPE_CLAIM.empty()) return;
  // Read before the grant, so that the tracking can tell the gain: 20 gems before and 70 after
  // give 50.
  const int boost_Before = Purse().TotalBoost(), gem_Before = GameConstan::GetGem();
  {
    // The block puts the rewards and the claim mark into one transaction, which ends before the
    // animation starts.
    SaveTransaction together;
    for (const FirstPurchaseData& row : Rows()) Rewarded(REWARD_TYPE(row.Type), row.Quantity);
    Purse().FPE_CLAIM = "1";
  }
  FlyItem();
  if (ButtonMap::Instance) ButtonMap::Instance->ChangeStateBtn();
  const int boosts = Purse().TotalBoost(), gems = GameConstan::GetGem();
  MyFirebaseTracking::TrackClaimFPE(gem_Before, gems - gem_Before, gems, boost_Before, boosts - boost_Before,
                                    boosts, Cat(DataLoginUtils::SyncUserId), GameSetting::isUserTest);
}

void FirstPurchaseController::Rewarded(REWARD_TYPE type, int quantity) {
  using enum REWARD_TYPE;
  BOOST_TYPE booster;
  // FindBooster serves only as a test here. A row of any other type grants nothing.
  if (FindBooster(int(type), booster) || type == HeartIntiny || type == Coins || type == Gems || type == Card)
    GrantRewards({{type, quantity}}, {"Reward_FPE", "Reward_FPE", "Reward_FPE"});
}

void FirstPurchaseController::FlyItem() {
  for (const Ref<ItemFirstPurchase>& cell : itemFirstPurchases) {
    // The copy gets the same parent as its cell, so it starts from the cell's place while the cell
    // stays.
    Object& copy = cell->object().Copy(cell->object().Parent());
    copy.scale = {0.7f, 0.7f};
    copy.Need<ItemFirstPurchase>().FlyItem();
  }
}

void FirstPurchaseController::Hide() {
  if (std::exchange(closing_, true)) return;
  // A popup out of sight, as during the visit to the shop, has nothing to animate and goes at
  // once.
  if (!object().IsShown()) return DestroyPopup();
  AudioManage::Play(&AudioManage::PlayButtonClose);
  Run(AnimHidePopup());
  CloseCounters();
  MapBars::Show();
}

Sequence FirstPurchaseController::AnimHidePopup() {
  GameSetting::HideBlack(*imgBlack);
  for (const Ref<Object>& part : GroupHide) part->SetActive(false);
  co_await ShrinkAway(MainPopup, 1.08f, Ease::Linear);
  // Waits for the shrinking to end; called earlier, it would cut the animation short.
  PopupBase::Hide();
}
