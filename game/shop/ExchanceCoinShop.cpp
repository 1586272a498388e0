/*
 * Sells boosters, lives, coins and cards for the coins of the world before the current one. The
 * popup copies one row per table entry, fills it through its setters and only then switches it on.
 * From there the row works alone: plus and minus change the amount, and buying checks the limit,
 * the video and the coins in that order. Just before it pays, a row sends BuyExchanceShop with the
 * price, and the popup counts its coin text down. Purchases are kept in saved data and read anew
 * at each refresh.
 */
#include "game/shop/ExchanceCoinShop.h"

#include "engine/draw/Camera.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/core/Stamp.h"
#include "game/data/DataManager.h"
#include "game/data/ShopTables.h"
#include "game/services/ads/VideoOffer.h"
#include "game/shop/ItemShopBoost.h"
#include "game/shop/PackLabels.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/UIUtils.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/Counters.h"
#include "game/ui/rewards/MiniTopbar.h"

class ErrorChance;

COMPONENT(ItemExchanceCoin, Component);
COMPONENT(ExchanceCoinShop, PopupBase);

namespace {
using enum REWARD_TYPE;

int OldCoins() { return GameConstan::GetCoin(true, GameSetting::IDWorldMap - 1); }
bool IsBooster(REWARD_TYPE type) {
  return type == SupperCook || (type >= DoubleCoins && type <= EasyCombo) || type == HelpingHand;
}

Saved<int> Bought(REWARD_TYPE type) {
  return DataManager::m_DataCurrency.ExChanged(GameSetting::IDWorldMap, type);
}
// Kept by type alone, while the purchases above are kept by world and type.
Saved<int> Watched(REWARD_TYPE type) { return DataManager::m_DataCurrency.ExChangeAds(type); }

void TellTooFew() {
  // A held plus button can come here frame after frame, so the notice is opened only when none is
  // up.
  if (!UIController::IsOpen<ErrorChance>()) UIController::Instance->InitErrorChanceCoin();
}
}  // namespace

int ItemExchanceCoin::GetValueChanged() const { return Bought(Type); }
void ItemExchanceCoin::SetValueChaned(int more) { Bought(Type) += more; }
bool ItemExchanceCoin::NeedsVideo() const { return isWatchAds && Watched(Type) == 0; }

void ItemExchanceCoin::SetPrice(int coins) {
  ValuePrice = coins;
  txtPrice->ChangeContent(Cat(coins));
}

void ItemExchanceCoin::OnCreated() {
  btnCong->onClick.Add(*this, [this] { ClickCong(); });
  btnTru->onClick.Add(*this, [this] { ClickTru(); });
  btnBuy->onClick.Add(*this, [this] { ClickBuy(); });
  // The row stays invisible until AnimShow lets it grow.
  object().scale = {};
  // SetPrice must have run by now: ValuePrice still holds the price of one unit, and Choose will
  // overwrite it with the total.
  ValuePrice1Item = ValuePrice;
}

void ItemExchanceCoin::OnEnabled() {
  Choose(1);
  Run(AnimShow());
}

// The fade is not awaited, so it runs beside the growth. With durationBack at 0.4 the row swells
// to 1.1 in 0.2 seconds and settles at 1 in the next 0.2.
Sequence ItemExchanceCoin::AnimShow() {
  co_await Seconds(durationShow);
  if (auto* group = object().Get<GroupAlpha>()) Tween::Value(*group, group->alpha = 0, 1, durationBack);
  co_await Tween::Scale(object(), 1.1f, durationBack / 2);
  Tween::Scale(object(), 1, durationBack / 2);
}

void ItemExchanceCoin::SetHave_Icon_Name() {
  const bool booster = IsBooster(Type);
  const int owned =
      Type == Card ? DataManager::m_DataCurrency.TotalCard.Get() : ItemShopBoost::GetCurrentBoost(int(Type));
  imgIcon->SetSprite(Cat("reward_", int(Type)));
  if (Type == Coins) GameSetting::ChangeUICoin(*imgIcon);
  if (booster) txtHeader->SetTerm(Cat("Boost_", int(Type)));
  else txtHeader->SetTerm(Cat("ExChanceCoinShop/Exchance", Type == Coins ? 6 : Type == Card ? 5 : 4));
  txtHave->SetText(Cat(Words::Get("ExChanceCoinShop/Exchance2"), " ", owned));
  // Cards show their count even at zero, boosters from one on. For other types the number is
  // worked out but not shown.
  txtHave->object().SetActive(Type == Card || (booster && owned >= 1));
}

// Keeps amount, total and buttons in step: 3 units at 50 coins make ValuePrice 150.
void ItemExchanceCoin::Choose(int amount) {
  ValueAmount = amount;
  txtAmount->SetText(Cat(amount));
  SetPrice(amount * ValuePrice1Item);
  UpdateUI();
}

void ItemExchanceCoin::UpdateUI() {
  const int bought = GetValueChanged(), left = ValueLimit - bought;
  SetHave_Icon_Name();
  txtLimit->SetText(Cat(Words::Get("ExChanceCoinShop/Exchance3"), " ", bought, "/", ValueLimit));
  btnBuy->object().Need<Image>().SetSprite(sprButton.at(left <= 0));
  txtPrice->ChangeStyleText(left > 0 ? TYPE_TEXT::ButtonGreen : TYPE_TEXT::ButtonGrey);
  // With a limit of 5 and 3 bought, left is 2: plus looks active at amount 1 and takes its end
  // sprite at 2.
  btnCong->object().Need<Image>().SetSprite(spritesBtnCongtru.at(ValueAmount < left ? 0 : 1));
  btnTru->object().Need<Image>().SetSprite(spritesBtnCongtru.at(ValueAmount > 1 ? 2 : 3));
  imgWatchVideo->SetActive(NeedsVideo());
}

void ItemExchanceCoin::OnFrame() {
  if (!HoldCong && !HoldTru) return;
  held_ += Clock::Delta();
  // held_ is not cleared by a step, so after timeHold each further frame takes another one until
  // the button is released.
  if (held_ >= timeHold) HoldCong ? ClickCong() : ClickTru();
}

void ItemExchanceCoin::ClickCong() {
  if (ValueAmount >= ValueLimit - GetValueChanged()) return;
  // Asks for the price of the next amount: at 50 a unit, going from 2 to 3 needs 150 old coins.
  if (OldCoins() >= ValuePrice1Item * (ValueAmount + 1)) Choose(ValueAmount + 1);
  else TellTooFew();
}

void ItemExchanceCoin::ClickTru() {
  if (ValueAmount > 1) Choose(ValueAmount - 1);
}

void ItemExchanceCoin::ClickBuy() {
  Click();
  // One unit left is enough to check, since ClickCong stops the amount at what is left and each
  // purchase sets it back to 1.
  if (GetValueChanged() >= ValueLimit) return;
  if (NeedsVideo()) return WatchAds();
  if (OldCoins() < ValuePrice) return TellTooFew();
  if (IsBooster(Type) || Type == HeartIntiny || Type == Coins || Type == Card) {
    // Sent before the payment because CountCurrentCoin subtracts the price from the coins still
    // held. Sent later, the price would come off twice on screen.
    EventDispatcher::instance.Dispatch(EventName::BuyExchanceShop, ValuePrice);
    AudioManage::Play(&AudioManage::PlaySoundSpendCoin);
    SaveTransaction together;
    // The negative amount is the payment, taken from the world before. Lives are granted in
    // minutes, so 2 units give 60.
    GrantRewards({{Coins, -ValuePrice, GameSetting::IDWorldMap - 1},
                  {Type, ValueAmount * (Type == HeartIntiny ? minutesOfLives : 1)}},
                 {"ExchanceShop", "ExchanceShop", "ExchanceShop"});
    // Must come before Choose(1) below, which would forget how many were bought.
    SetValueChaned(ValueAmount);
    Counters::CountUp();
    EffectBuyBoost(*imgIcon);
  }
  Choose(1);
}

void ItemExchanceCoin::WatchAds() {
  WatchOnMap(*this, "ExchangeCoinShop", [this] { Run(DelayRewardAds()); });
}

Sequence ItemExchanceCoin::DelayRewardAds() {
  co_await EndOfFrame();
  // The video only lifts the lock and buys nothing; the next press of the button goes on to the
  // coins.
  Watched(Type) = 1;
  UpdateUI();
}

void ItemExchanceCoin::EffectBuyBoost(const Image& image) {
  Image& copy = image.object().Copy(&object()).Need<Image>();
  Tween::Value(copy, copy.color.a, 0, 0.4f);
  // The rise lasts longer than the 0.4 second fade, so the copy is removed only after both have
  // ended.
  Tween::MoveY(copy.object(), copy.object().pos.y + 60, 0.5f).OnEnd([&copy] { copy.object().Destroy(); });
}

// ---- The popup ----

void ExchanceCoinShop::OnCreated() {
  btnClose->onClick.Add(*this, [this] { Hide(); });
  InitItem();
  UpdateUI();
  EventDispatcher::instance.AddListener(EventName::BuyExchanceShop,
                                        {this, &ExchanceCoinShop::CountCurrentCoin});
  MapBars::Hide();
  MiniTopbar::Open(true, false, false, true);
  Every("CountTimeExChange", 1, 1, [this] { CountTimeExChange(); });
  // Fills in the time at once, without waiting for the timer's first tick.
  CountTimeExChange();
}

void ExchanceCoinShop::InitItem() {
  int place = 0;
  for (const ItemExchanceCoinData& row : GameSetting::itemExchanceCoinDatas) {
    auto& item = Prefab->object().Copy(Content.Get()).Need<ItemExchanceCoin>();
    item.SetID(row.ID);
    item.object().SetName(NameOf(item.Type));
    item.SetLimit(row.MaxValue);
    item.SetPrice(row.CoinPrice);
    item.SetWatchAds(row.Ads);
    // Rows come in waves of four, at 0.1 to 0.4 seconds. From the eighth on, place counts as 7, so
    // all the later ones wait 0.4.
    item.SetTimeAnim(0.1f * float(std::min(place++, 7) % 4 + 1), 0.4f);
    item.object().SetActive(true);
  }
}

void ExchanceCoinShop::UpdateUI() {
  // World 1 has no world before it, and the index below would be negative. In world 3 it is 1, the
  // sprite of world 2.
  if (GameSetting::IDWorldMap == 1) return;
  imgCurrentCoin->SetSprite(lstSpriteCoin.at(size_t(GameSetting::IDWorldMap - 2)));
  txtCurrentCoin->SetText(Cat(OldCoins()));
}

void ExchanceCoinShop::CountCurrentCoin(const Payload& price) {
  UIUtils::OnPlayCountAnimation(OldCoins(), OldCoins() - price.As<int>(), 0.2f, *txtCurrentCoin, {},
                                [this] { UpdateUI(); });
}

void ExchanceCoinShop::CountTimeExChange() {
  const Stamp first(DataManager::GetDataWorld(GameSetting::IDWorldMap).FIRSTPLAYMAP2, DateTime::UtcNow);
  const double left = first.LeftOf(3600);
  txtTime->SetText(Countdown::Text(left));
  if (left <= 0) StopTimers();
}

void ExchanceCoinShop::Hide() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  PopupBase::Hide();
  MiniTopbar::Close();
  MapBars::Show();
}
