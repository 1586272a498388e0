/*
 * A tap on a row runs through a chain of checks: level reached, pass bought, reward claimed. It
 * ends in an explaining bubble, a call to SeasonPassControl or a claim. A claim gives the rewards,
 * marks the row and keeps what was really given in Rewards, from which the popup or the chest is
 * then filled. The buttons, ticks and locks are worked out anew from the saved data at each
 * update, so a change to that data has to be followed by one.
 */
#include "game/events/seasonpass/SeasonRows.h"

#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/events/seasonpass/PointSeasonPass.h"
#include "game/events/seasonpass/SeasonPassControl.h"
#include "game/events/seasonpass/SeasonRewardPopups.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"

COMPONENT(SeasonRow, Component);
COMPONENT(SeasonPassItem, SeasonRow);
COMPONENT(LastGiftSSP, SeasonRow);

namespace {
constexpr float lineLength = 210;

// Goes by the order of the enum: a type inserted between these two becomes cosmetic as well.
bool IsCosmetic(REWARD_TYPE type) {
  return type >= REWARD_TYPE::Frame_puppy && type <= REWARD_TYPE::Emoji_puppy_3;
}

// A number that the list has no picture for changes nothing.
void Choose(Image& image, const std::vector<std::string>& sprites, int index) {
  // The cast turns -1 into a huge number, so one comparison rejects both ends.
  if (size_t(index) < sprites.size()) image.SetSprite(sprites[size_t(index)]);
}
}  // namespace

// ---- Claims ----

bool SeasonRow::IsBought() { return DataManager::dataModel.dataSeasonPass.SSP_PURCHASE == "OK"; }

bool SeasonRow::IsClaimed(bool isPurchase) const {
  return DataManager::dataModel.dataSeasonPass.Claimed(ID, isPurchase);
}

void SeasonRow::Claim(const std::vector<::Reward>& rewards, bool isPurchase) {
  // Lives until the end of the function, so the rewards and the claimed mark fall into the same
  // transaction.
  SaveTransaction together;
  Rewards.clear();
  for (const ::Reward& reward : rewards) Reward(reward.type, reward.amount);
  DataManager::dataModel.dataSeasonPass.Claimed(ID, isPurchase) = true;
}

void SeasonRow::Reward(REWARD_TYPE type, int number) {
  // What ConnectDB turns down stays out of Rewards and is not shown. A cosmetic is noted once,
  // whatever its number.
  if (ConnectDB::Reward(int(type), number)) Rewards.push_back({type, IsCosmetic(type) ? 1 : number});
}

void SeasonRow::CreateRewardUI() const {
  if (Rewards.empty()) return;
  // The popup must exist when this returns, because InstanceSSP is used right below.
  UIController::Instance->InitRewardSSP();
  for (const ::Reward& reward : Rewards)
    RewardPopupSSP::InstanceSSP->CreateOneItems(reward.type, reward.amount);
}

void SeasonRow::CreateRewardUIBox() const {
  if (Rewards.empty()) return;
  UIController::Instance->InitBoxRewardSSP();
  BoxRewardSSP& box = *BoxRewardSSP::InstanceSSP;
  // Keeps the name of the animation within the three chests: 0 becomes 1, and 5 becomes 3.
  box.idAnim = std::clamp(TypeBundle, 1, 3);
  for (const ::Reward& reward : Rewards) box.CreateOneItems(reward.type, reward.amount);
}

void SeasonRow::InitTextBox(Bubble id, Object& parent, float height) const {
  constexpr const char* terms[] = {"SSP/info_item_buy_lock", "SSP/info_item_free_lock",
                                   "SSP/info_item_claimed"};
  SeasonPassControl::Instance->Explain(parent, terms[int(id) - 1], height);
}

// A due reward shows exactly one of the two, by whether the pass is bought. One that is not due
// hides both.
void SeasonRow::OfferPremium(Button& claim, bool isDue) {
  claim.object().SetActive(isDue && IsBought());
  activate->SetActive(isDue && !IsBought());
}

// Takes about 0.7 seconds. Both callers await it before they refresh the row, so the refresh does
// not hide the lock in the middle of its animation.
Sequence SeasonRow::OpenLock() {
  animLockBuy->Play("unlock");
  co_await Seconds(0.5);
  co_await Tween::Value(*animLockBuy, animLockBuy->color.a, 0, 0.2f);
  animLockBuy->object().SetActive(false);
}

// ---- A level ----

void SeasonPassItem::OnCreated() {
  // ID has to be set before the row is created, since everything below is looked up by it.
  const SeasonPassItemData& row = ConnectDB::SeasonPassData.at(ID);
  TypeBundle = IntOf(row.TypeBundle);
  specialReward = row.SpecialReward;
  DicRewardBuy = ConnectDB::SeasonPassRewardData.at(ID).buy;
  DicRewardFree = ConnectDB::SeasonPassRewardData.at(ID).free;
  constexpr int firstFrame = 26;
  // 26 picks the first picture and 28 the third. 25 gives -1 and leaves the frame as it is.
  Choose(*imgFrameBuy, sprFrameItem, row.TypeFameBuy - firstFrame);
  Choose(*imgFrameFree, sprFrameItem, row.TypeFameFree - firstFrame);
  // Only the picture differs for level 0: a claim still gives DicRewardBuy.
  ShowRewards(*imgRewardBuy, ID == 0 ? std::vector<::Reward>{{REWARD_TYPE::NoAds}} : DicRewardBuy);
  ShowRewards(*imgRewardFree, DicRewardFree);
}

void SeasonPassItem::OnEnabled() {
  UpdateUI();
  UpdateUIRewardBuy();
  UpdateUIRewardFree();
}

void SeasonPassItem::OnDisabled() {
  // Relies on the flags of the last update. A premium reward does not count while the pass is not
  // bought.
  if (isCanClaimFree || isCanClaimBuy) SeasonPassControl::isShownotice = true;
}

void SeasonPassItem::ShowRewards(ItemRewardIAP2020& cell, const std::vector<::Reward>& rewards) const {
  const bool counted =
      rewards.size() == 1 && !IsCosmetic(rewards[0].type) && rewards[0].type != REWARD_TYPE::NoAds;
  cell.txtNumber->object().SetActive(counted);
  cell.object().pos.y = counted ? 14 : -8;  // a picture without an amount stands in the middle
  // An empty list must leave here too, because front() below needs an element.
  if (rewards.size() != 1) {
    Choose(*cell.Icon, sprBundle, TypeBundle - 1);
    return cell.Icon->SetNativeSize();
  }
  const auto [type, amount, world] = rewards.front();
  cell.SetReward(type, amount);
  if (type != REWARD_TYPE::HeartIntiny) cell.txtNumber->SetText(Cat("x", amount));
}

bool SeasonPassItem::IsReached() const { return PointSeasonPass::GetCurrentLevel() >= ID; }

void SeasonPassItem::UpdateUI() {
  const int level = PointSeasonPass::GetCurrentLevel();
  const bool isGiftReached = PointSeasonPass::IsLastGiftReached();
  // The bool counts as 1. At level 7 with an unlock still to be played this is 6, so row 7 looks
  // unreached and row 6 keeps the barrier until the animation has its turn.
  const int shown = level - (SeasonPassControl::isUnlockNextLevel && !isGiftReached);
  const bool isLast = ID == level && PointSeasonPass::IsAtLastGift();
  const bool isPassed = isLast && isGiftReached && !SeasonPassControl::isUnlockNextLevel;
  txtLevel->SetText(Cat(ID));
  imgIconLevel->SetSprite(sprIconLevel.at(ID <= shown || isPassed));
  // At the last gift the player's row keeps the barrier until the gift is reached and no unlock is
  // pending.
  LockLevel->SetActive(isLast ? !isPassed : ID == shown);
  // AnimunLock leaves an open lock at scale 0 and the lines moved away, so all of that is put back
  // here.
  ResetIconLock();
  obIconLock->object().scale = {1, 1};
  obLineTop->pos.y = oblineBot->pos.y = EffectLineTop->pos.y = EffectLineBot->pos.y = 0;
  for (const Ref<Object>& effect : {EffectLineTop, EffectLineBot}) effect->SetActive(false);
}

void SeasonPassItem::UpdateUIRewardBuy() {
  const bool isDue = IsReached() && !IsClaimed(true);
  isCanClaimBuy = isDue && IsBought();
  OfferPremium(*btnClaimBuy, isDue);
  // Reached but not due can only mean claimed.
  imgtickBuyClaimed->SetActive(IsReached() && !isDue);
  animLockBuy->object().SetActive(!IsBought());
}

void SeasonPassItem::UpdateUIRewardFree() {
  isCanClaimFree = IsReached() && !IsClaimed(false);
  btnClaimFree->object().SetActive(isCanClaimFree);
  imgtickFreeClaimed->SetActive(IsReached() && !isCanClaimFree);
}

void SeasonPassItem::ClickbtnItemFree() {
  Click();
  if (!IsReached()) InitTextBox(Bubble::NotReached, btnItemFree->object(), 105);
  else if (IsClaimed(false)) InitTextBox(Bubble::Claimed, btnItemFree->object(), 105);
  else ReadReward(DicRewardFree, false);
}

void SeasonPassItem::ClickbtnItemBuy() {
  Click();
  // The order matters: a claim is read only after the level, the purchase and the earlier claim
  // have been checked.
  if (!IsReached())
    InitTextBox(IsBought() ? Bubble::NotReached : Bubble::NeedsPass, btnItemBuy->object(), 140);
  else if (!IsBought()) SeasonPassControl::Instance->Clickbtn2();
  else if (IsClaimed(true)) InitTextBox(Bubble::Claimed, btnItemBuy->object(), 105);
  else ReadReward(DicRewardBuy, true);
}

void SeasonPassItem::ReadReward(const std::vector<::Reward>& rewards, bool isPurchase) {
  // Comes first, since the updates read the claimed mark and the displays read Rewards.
  Claim(rewards, isPurchase);
  UpdateUIRewardBuy();
  UpdateUIRewardFree();
  if (isPurchase && ID == 0) CreateRewardUI();  // its cell shows something else
  else if (rewards.size() > 1) CreateRewardUIBox();
  else if (!Rewards.empty()) SeasonPassControl::Instance->Fly(isPurchase ? *imgRewardBuy : *imgRewardFree);
}

Sequence SeasonPassItem::UnlockBuy() {
  co_await OpenLock();
  UpdateUIRewardBuy();
}

// Towards the lock, in which they disappear.
void SeasonPassItem::MoveLines(float by) {
  // These are positions to end at, not distances: 210 sends the lines to -210 and 210, and 0
  // brings both home.
  Tween::MoveY(*obLineTop, -by, 0.2f).SetEase(Ease::Linear);
  Tween::MoveY(*oblineBot, by, 0.2f).SetEase(Ease::Linear);
}

Sequence SeasonPassItem::AnimunLock() {
  Object& lock = obIconLock->object();
  MoveLines(lineLength);
  for (const auto& [effect, to] : {std::pair{EffectLineTop, -100.f}, {EffectLineBot, 100.f}}) {
    effect->SetActive(true);
    Tween::MoveY(*effect, to, 0.2f).SetEase(Ease::Linear).Delay(0.05f);
  }
  EffectIconLock->Play();
  Tween::Scale(lock, 1.6f, 0.2f);
  // The lock shrinks from 0.4 seconds, grows again from 0.95, changes its picture at about 1.15
  // and vanishes between 1.5 and 1.7.
  co_await Seconds(0.4);
  Tween::Scale(lock, 0.6f, 0.15f);
  co_await Seconds(0.55);
  Tween::Scale(lock, 1.5f, 0.2f).OnEnd([this] { SetIconUnlock(); });
  co_await Seconds(0.55);
  co_await Tween::Scale(lock, 0, 0.2f);
  LockLevel->SetActive(false);
}

Sequence SeasonPassItem::AnimLock() {
  // Resets the lock and the lines as well, so the starting pose has to be set after it.
  OnEnabled();
  Object& lock = obIconLock->object();
  lock.scale = {};
  obLineTop->pos.y = -lineLength;
  oblineBot->pos.y = lineLength;
  co_await Seconds(0.3);
  co_await Tween::Scale(lock, 1.5f, 0.3f);
  Tween::Scale(lock, 1, 0.2f);
  MoveLines(0);
}

// ---- The last gift ----

void LastGiftSSP::OnCreated() {
  const LastGiftSSPData& row = ConnectDB::LasGiftSSPData.at(0);
  ID = row.ID;
  Point = row.Point;
  TypeBundle = row.TypeBundle;
  Choose(*imgIconReward, sprBundle, TypeBundle - 1);
}

void LastGiftSSP::UpdateUI() {
  OfferPremium(*btnBuy, PointSeasonPass::IsLastGiftReached() && !IsClaimed(true));
  imgtickBuyClaimed->SetActive(IsClaimed(true));
  animLockBuy->object().SetActive(!IsBought());
}

void LastGiftSSP::ClickbtnClaim() {
  // While the reward popup exists, a tap makes its click but claims nothing.
  if (RewardPopupSSP::InstanceSSP) Click();
  else ClickbtnItemBuy();
}

void LastGiftSSP::ClickbtnItemBuy() {
  Click();
  Object& gift = imgIconReward->object();
  // Unlike a level, the gift leads to SeasonPassControl as soon as the player is at it, even
  // before it is reached. From the third check on, the pass is known to be bought.
  if (!IsBought() && !PointSeasonPass::IsAtLastGift()) InitTextBox(Bubble::NeedsPass, gift, 140);
  else if (!IsBought()) SeasonPassControl::Instance->Clickbtn2();
  else if (IsClaimed(true)) InitTextBox(Bubble::Claimed, gift, 105);
  else if (!PointSeasonPass::IsLastGiftReached()) InitTextBox(Bubble::NotReached, gift, 140);
  else ReadReward();
}

void LastGiftSSP::ReadReward() {
  Claim(ConnectDB::LastGiftSSPReward, true);
  UpdateUI();
  if (ConnectDB::LastGiftSSPReward.size() > 1) CreateRewardUIBox();
  else CreateRewardUI();
}

Sequence LastGiftSSP::AnimUnlockWhenbuy() {
  co_await OpenLock();
  UpdateUI();
  // Cleared last, so the purchase counts as playing until the lock is gone and the row refreshed.
  SeasonPassControl::Instance->PlayingPurchaseSSP = false;
}
