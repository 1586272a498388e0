/*
 * Offers a randomly drawn reward, paid out after a video or by the claim button. OnEnabled draws
 * Type and shows its reward; Grant later works out the reward from the same Type and pays it. Both
 * ways go through Grant, whose AutoClaim flag lets only one of them pay. Its stamp then makes
 * IsDue false for the rest of the day.
 */
#include "game/services/ads/CustomerAds.h"

#include "engine/time/Tween.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/GameSupportUI.h"
#include "game/core/PlayerPrefKey.h"
#include "game/core/Stamp.h"
#include "game/data/DataManager.h"
#include "game/rewards/achievementNotice.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/ui/AudioManage.h"
#include "game/ui/rewards/RewardFlight.h"

COMPONENT(CustomerAds, VideoOffer);

namespace {
constexpr int coinSlot = 0, lifeSlot = 9, gemSlot = 10, mostDraws = 100;
constexpr Stamp taken{PlayerPrefKey::SHOW_CUSTOMER_ADS};

int Setting(std::string_view stem, int slot) { return GameSetting::Member<int>(Cat(stem, slot)); }

int SlotAt(int draw) {
  // Each share is taken off until the draw falls below 0. With coins at 30, gems at 20 and booster
  // 1 at 10, a draw of 55 goes to 25, 5 and then -5, so slot 1. What no share covers falls to the
  // life.
  if ((draw -= GameSetting::Per_customerAds_coins) < 0) return coinSlot;
  if ((draw -= GameSetting::Per_customerAds_gem) < 0) return gemSlot;
  for (int slot = 1; slot <= 8; ++slot)
    if ((draw -= Setting("Per_customerAds_boost", slot)) < 0) return slot;
  return lifeSlot;
}
}  // namespace

bool CustomerAds::IsDue() { return !taken.IsToday(); }

int CustomerAds::DrawSlot() {
  // Only slots 1 to 3 are checked for their unlock level and drawn again; the limit ends the
  // search when the shares leave hardly anything else.
  for (int draws = 0; draws < mostDraws; ++draws) {
    const int slot = SlotAt(Random::Range(0, 99));
    if (slot < 1 || slot > 3 || GameData::CheckUnlockLevel(Setting("lvUnlockBoost_", slot))) return slot;
  }
  return lifeSlot;
}

Reward CustomerAds::RewardOf(int slot) {
  if (slot == coinSlot) return {REWARD_TYPE::Coins, GameSetting::Customerads_coins};
  if (slot == gemSlot) return {REWARD_TYPE::Gems, GameSetting::Customerads_gems};
  if (slot == lifeSlot) return {REWARD_TYPE::HeartIntiny, 30};
  // Slots 1 to 6 are cast as they are, so they must keep the same numbers in REWARD_TYPE.
  const REWARD_TYPE booster = slot == 7 ? REWARD_TYPE::NMT : slot == 8 ? REWARD_TYPE::NMC : REWARD_TYPE(slot);
  return {booster, Setting("Customerads_Boost", slot)};
}

void CustomerAds::OnCreated() {
  EventDispatcher::instance.AddListener(EventName::ShowCustomerAds, {this, &CustomerAds::Show});
  EventDispatcher::instance.AddListener(EventName::ShowAchievementNotice, {this, &CustomerAds::ReHide});
}

void CustomerAds::OnEnabled() {
  Instance = this;
  GameSetting::setAlphaBlack(*imgBlack);
  Type = DrawSlot();
  ButtonAds->SetActive(true);
  ButtonClaim->SetActive(false);

  const Reward reward = RewardOf(Type);
  GroupCoins->SetActive(Type == coinSlot);
  GroupGems->SetActive(Type == gemSlot);
  // The life shares the boosters' group, with its minutes in place of a count.
  GropBoost->SetActive(Type != coinSlot && Type != gemSlot);
  GameSetting::ChangeUICoin(*coin);
  imgBoost->SetSprite(GetSpriteBoost::GetSprite(int(reward.type)));
  coinNum->SetText(Cat(reward.amount));
  gemNum->SetText(Cat(reward.amount));
  BoostNum->SetText(Type == lifeSlot ? "" : Cat("x", reward.amount));
  HeartIntinifi->SetText(Type == lifeSlot ? "30'" : "");
}

bool CustomerAds::Grant() {
  if (std::exchange(AutoClaim, true)) return false;
  RewardAds = {RewardOf(Type)};
  // Lives to the end of the function, so the reward and the day's stamp fall within one
  // transaction.
  SaveTransaction together;
  GrantRewards(RewardAds, {"CustomerAds", "Reward_CustomerAds", "Reward_CustomerAds"});
  taken.SetNow();
  if (Type == lifeSlot) GameSetting::Customerads_HeartIntinifi = 1;
  return true;
}

void CustomerAds::showVideo() {
  Watch("CustomerAds", 0, [this] {
    // A refused grant also counts no video and shows no box.
    if (!Grant()) return;
    CountVideoTasks();
    MyFirebaseTracking::CoundAds();
    imgBG->SetActive(false);
    AudioManage::Play(&AudioManage::PlayCongrat);
    CreateDataBoxReward(RewardAds);
  });
}

void CustomerAds::ClaimBtnClick() {
  if (!Grant()) return;
  const REWARD_TYPE type = RewardAds[0].type;
  Object& flying = Type == coinSlot ? coin->object() : Type == gemSlot ? gem->object() : *GropBoost;
  const Object* counter = RewardFlight::CounterOf(type);
  // Without a counter the target is the object's own place: nothing moves, yet OnEnd still lands
  // the reward and hides the popup.
  Tween::MoveWorld(flying, (counter ? *counter : flying).WorldPos(), GropBoost == &flying ? 0.5f : 3)
      .OnEnd([this, type] {
        RewardFlight::Land(type);
        Hide();
      });
}

// The notice opens it again afterwards.
void CustomerAds::ReHide() {
  // While the popup isn't shown, this looks again every 0.1 seconds until there is something to
  // hide.
  if (!object().IsShown()) return After("ReHide", 0.1f, [this] { ReHide(); });
  achievementNotice::count = 3;
  PopupBase::Hide();
}
