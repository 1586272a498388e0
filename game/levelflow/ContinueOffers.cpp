// What each offer gives.
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/kitchen/ClockBase.h"
#include "game/level/CustomerObject.h"
#include "game/level/GameManage.h"
#include "game/level/HeartTimeLest.h"
#include "game/level/StatusObject.h"
#include "game/level/TopBar.h"
#include "game/levelflow/ContinueOffer.h"
#include "game/levelflow/UIGameplayManager.h"

COMPONENT(NeedBuyCus, ContinueOffer);
COMPONENT(NeedBuyTimes, ContinueOffer);
COMPONENT(UIChanceHandle, ContinueOffer);

namespace {
// What a video brings comes from GameSetting instead, so the two amounts can differ.
constexpr int kCustomers = 3, kSeconds = 30;  // for a booster

std::string Promise(int amount, const char* unit) { return Cat("+", amount, " ", Words::Get(unit)); }

// Called at the end of GoOn, once the new amount stands in CUS_NUM and on the top bar.
void Reopen() {
  GameManage::Instance->UsingBoost(true);
  if (TopBar::instance) TopBar::instance->ShowCloseCus(false);
}
}  // namespace

// ---- More customers ----

const ContinueOffer::Kind& NeedBuyCus::GetKind() const {
  // Built at the first call and kept. Its two references are bound to GameSetting, so changes made
  // through this const Kind land there. As videoCounts is false, a video raises neither Count_NMC
  // nor the achievement.
  static const Kind kind{.booster = 7,
                         .isNeeded = GameSetting::isNeedCus,
                         .taken = GameSetting::Count_NMC,
                         .achievement = Award::MoreCustomers,
                         .words = "nmc3",
                         .wordsToBuy = "nmc3",
                         .videos = 1,
                         .videosToday = "FREE_NMC_ADS_QUANTITY",
                         .place = "NeedMoreCus",
                         .videoCounts = false,
                         .asksForAll = false,
                         .purchase = {"PopupNMC", "Buy_1bstNMC", "Buy_1bstNMC"}};
  return kind;
}

// These are the amounts that GoOn hands out; change both together.
void NeedBuyCus::Fill() {
  txtCus1->SetText(Promise(GameSetting::CusRewardNMC, "nmc1_1"));
  txtCus2->SetText(Promise(kCustomers, "nmc1_2"));
}

void NeedBuyCus::GoOn(bool forVideo) {
  GameManage& level = *GameManage::Instance;
  // The amount replaces the old count and is not added to it: after a booster CUS_NUM,
  // totalCusLevel and CusNum_Level are all 3.
  GameSetting::CUS_NUM = forVideo ? GameSetting::CusRewardNMC : kCustomers;
  level.totalCusLevel = level.CusNum_Level = GameSetting::CUS_NUM;
  if (TopBar::instance) TopBar::instance->txtCUS_NUM->SetText(Cat(GameSetting::CUS_NUM));
  Reopen();
}

// ---- More time ----

const ContinueOffer::Kind& NeedBuyTimes::GetKind() const {
  // Because asksForAll is set, a player with 20 gems who faces a price of 50 is sent to the shop
  // for 50, not for 30.
  static const Kind kind{.booster = 8,
                         .isNeeded = GameSetting::isNeedTimer,
                         .taken = GameSetting::Count_NMT,
                         .achievement = Award::MoreTime,
                         .words = "nmt3",
                         .wordsToBuy = "nmt3",
                         .videos = 2,
                         .videosToday = "FREE_NMT_ADS_QUANTITY",
                         .place = "NeedMoreTime",
                         .videoCounts = false,
                         .asksForAll = true,
                         .purchase = {"Popup_NTM", "Buy1_bts", "Buy3_bts"}};
  return kind;
}

void NeedBuyTimes::Fill() {
  txtTime1->SetText(Promise(GameSetting::TimeRewardNMT, "nmt1_1"));
  txtTime2->SetText(Promise(kSeconds, "nmt1_2"));
}

void NeedBuyTimes::GoOn(bool forVideo) {
  // CUS_NUM holds seconds in a level against the clock, so a booster sets it to 30, and the top
  // bar has to turn it into a time instead of printing the number.
  GameSetting::CUS_NUM = forVideo ? GameSetting::TimeRewardNMT : kSeconds;
  UIGameplayManager::Instance->ShowLockClick(false);
  if (TopBar::instance) TopBar::instance->ConvertIntToTime(GameSetting::CUS_NUM);
  Reopen();
}

// ---- A second chance ----

void UIChanceHandle::OnEnabled() {
  Instance = this;
  // The base class ends up in Fill, which uses levelType. While that is still NONE the title and
  // icon stay as they are, until OnSetContent is called with a real condition.
  ContinueOffer::OnEnabled();
}

const ContinueOffer::Kind& UIChanceHandle::GetKind() const {
  // The empty achievement makes OnUseBoost skip the award. With videoCounts set, a video raises
  // Count_2nd just as a booster does.
  static const Kind kind{.booster = 9,
                         .isNeeded = GameSetting::isNeedBoostChance,
                         .taken = GameSetting::Count_2nd,
                         .achievement = {},
                         .words = "2nd1",
                         .wordsToBuy = "2nd5",
                         .videos = 3,
                         .videosToday = "FREE_2ND_CHANCE_ADS_QUANTITY",
                         .place = "2ndChance",
                         .videoCounts = true,
                         .asksForAll = true,
                         .purchase = {"BUY_BOOST", "Buy_boost2nd_gameplay", "Buy1_boost"}};
  return kind;
}

void UIChanceHandle::OnSetContent(LEVEL_TYPE type) {
  const char* title = type == LEVEL_TYPE::NO_BURN             ? "2nd3"
                      : type == LEVEL_TYPE::NO_RECYLE         ? "2nd2"
                      : type == LEVEL_TYPE::NO_CUSTOMER_LEAVE ? "2nd4"
                                                              : nullptr;
  // Any other type leaves before levelType changes, so the condition remembered for GoOn survives
  // such a call.
  if (!title) return;
  levelType = type;
  txtTitle->ChangeContent(Words::Get(title));
  GameSetting::ShowCondition(*imgIcon);
}

// The argument is ignored, since a video and a booster forgive the same thing.
void UIChanceHandle::GoOn(bool) {
  GameSetting::isUsedChanceBoost = true;
  // All three marks are cleared, whichever condition was broken. For NO_RECYLE that is enough; the
  // other two also need the kitchen or the customers put right in OnRefreshState.
  GameSetting::isHungry = GameSetting::isItemFire = GameSetting::isItemRecebin = false;
  GameManage::Instance->UsingBoost(false);
  OnRefreshState(levelType);
}

// What has gone wrong must not go wrong again at once.
void UIChanceHandle::OnRefreshState(LEVEL_TYPE type) {
  if (type == LEVEL_TYPE::NO_BURN)
    Object::FindAny<GameManage>()->object().Each(typeInfo<ClockBase>, false, [](Component& found) {
      // The cast relies on Each being asked for ClockBase alone.
      ClockBase& clock = static_cast<ClockBase&>(found);
      // Compares by enum order: clocks of a type listed before PAN1 keep running as they were, so
      // a new type's place in TypeClock decides whether it is reset here.
      if (clock._typeClock < TypeClock::PAN1) return;
      clock.ResetUsingBoost();
      if (clock._clockEffect) clock._clockEffect->StopEffect();
      clock.OnRevertClockImg();
    });
  // Only customers whose target is the bar get more time, each the same amount from OnGetTimeWait.
  // The list can hold empty entries, hence the check before MoveTarget is read.
  if (type == LEVEL_TYPE::NO_CUSTOMER_LEAVE)
    for (const Ref<CustomerObject>& customer : GameSetting::LstCustomerCreate)
      if (customer && customer->MoveTarget == CustomerTarget::GOTOBAR)
        customer->StatusObj->TimeLest->AddTimesBoost(GameData::OnGetTimeWait());
}
