// How the screen of a won level counts up what was won. Counts run on real time, movements on the game's.
#include "game/core/GameSetting.h"
#include "game/levelflow/GameWin.h"

namespace {
constexpr float kFirstRow = 0.1433f, kCount = 0.2f;  // seconds

// Writes whole numbers while the tween runs between them. The text is held by reference and so has
// to outlive the count.
Tween Count(Text& text, int from, int to, const char* sign = "") {
  return Tween::Count(text, float(from), float(to), kCount,
                      [&text, sign](float now) { text.SetText(Cat(sign, std::lround(now))); })
      .RealTime();
}

int PartOf(int part) { return part == 0 ? GameSetting::Coins_Combo : GameSetting::Coins_Tip; }
}  // namespace

int GameWin::Amount(size_t row) const {
  // The order has to match both the enum Row and the Items set in the scene, since one index is
  // used for all three.
  const int amounts[] = {GameSetting::Current_Coins,
                         GameSetting::Bonus3Star + GameSetting::RewardHardLevel,
                         isShowCard,
                         isShowKey,
                         PointSSPWin,
                         GameSetting::ScorePlus};
  return amounts[row];
}

Text& GameWin::CountOf(const Object& row) { return row.FindDeep("Amount")->Need<Text>(); }

void GameWin::SetShowInfos() {
  isclick = false;
  CurrentCountCoin = 0;
  AnimMC->SetAlpha(1);
  for (const Ref<GroupAlpha>& part : GroupobjHide) part->alpha = 1;
  btnTaptpContinue->object().SetActive(false);
  btnAdsX2Coin->object().SetActive(ActivebtnAdsX2Coin());
  GameSetting::ChangeUICoin(*imgCoins);
  GameSetting::ChangeUICoin(imgCoinfly->FindDeep("Icon")->Need<Image>());
  bool any = false;
  for (size_t row = 0; row < Items.size(); ++row) {
    // Coins appear even at 0, because their sequence is the one that brings the button to go on.
    // Other rows need something to show.
    const bool shown = row == Coins || Amount(row) > 0;
    Items[row]->SetActive(shown);
    Items[row]->scale = {};
    CountOf(*Items[row]).SetText("0");
    // Notes whether the frame around the other rows has anything in it.
    any |= shown && row != Coins;
  }
  cards->SetActive(any);
  for (const Ref<Object>& part : txtCombo_Tips) {
    part->scale = {};
    CountOf(*part).SetText("+0");
  }
}

Sequence GameWin::ShowItem() {
  co_await Seconds(kFirstRow);
  co_await Grow(Items[Coins]);
  // Runs beside the loop, so that the other rows appear while the coins are still counting.
  Run(ShowCoins());
  for (size_t row = 1; row < Items.size(); ++row) {
    if (!Items[row]->IsActive()) continue;
    co_await Grow(Items[row]);
    Count(CountOf(*Items[row]), 0, Amount(row));
  }
}

Sequence GameWin::Grow(Ref<Object> row) {
  GroupAlpha& group = row->Need<GroupAlpha>();
  group.alpha = 0;
  Tween::Value(group, group.alpha, 1, 0.5f);
  for (Particles* effect : row->AllBelow<Particles>()) effect->Play();
  co_await Tween::Scale(*row, 1.1f, 0.4f);
  co_await Tween::Scale(*row, 1, 0.2f);
}

Tween GameWin::CountNumcoin(int coins) {
  // Each count starts where the last one was heading, and leaves its own goal for the next: after
  // 100, a call with 115 runs from 100 to 115.
  return Count(CountOf(*Items[Coins]), std::exchange(CurrentCountCoin, coins), coins);
}

// First what the dishes brought, then combos, then tips.
Sequence GameWin::ShowCoins() {
  if (GameSetting::isDoubleCoin) {
    // Coin_New_DW is already doubled. With 200 it counts to 100, shows the signs and then goes on
    // to 200.
    co_await CountNumcoin(GameSetting::Coin_New_DW / 2);
    co_await ShowDoubled();
  }
  co_await CountNumcoin(GameSetting::Coin_New_DW);
  co_await Grow(txtCombo_Tips[0]);
  // Not awaited: its two counts take 0.4 seconds while the second text needs 0.6 to grow, so at
  // normal game speed it is done before the tips begin.
  Run(ShowPart(0));
  co_await Grow(txtCombo_Tips[1]);
  co_await ShowPart(1);
  btnTaptpContinue->object().SetActive(true);
  EventDispatcher::instance.Dispatch(EventName::ShowHand, 0.5f);
}

Sequence GameWin::ShowPart(int part) {
  co_await Count(CountOf(*txtCombo_Tips[size_t(part)]), 0, PartOf(part), "+");
  // After combos the tips are still held back: with 120 in all and 5 from tips the counter stops
  // at 115, and the second part takes it to 120.
  co_await CountNumcoin(GameSetting::Current_Coins - (part == 0 ? GameSetting::Coins_Tip : 0));
}

Sequence GameWin::ShowDoubled() {
  boostx2->SetActive(true);
  // For each sign the pause before it and the time it stays, in seconds; the second follows the
  // first without a pause.
  for (auto [sign, before, seen] : {std::tuple{0, 0.1f, 0.6f}, {1, 0.f, 1.f}}) {
    GroupAlpha& group = boostx2->Child(size_t(sign)).Need<GroupAlpha>();
    co_await Seconds(before);
    co_await Tween::Value(group, group.alpha, 1, 0.3f).SetEase(Ease::Linear);
    co_await Seconds(seen);
    co_await Tween::Value(group, group.alpha, 0, 0.1f).SetEase(Ease::Linear);
  }
  co_await Seconds(0.1);
}

// For who does not wait.
void GameWin::CompleteRows() {
  // Has to come first, or a sequence still waiting would start its next count over the final
  // numbers.
  StopSequences();
  CountNumcoin(GameSetting::Current_Coins).Complete();
  for (size_t part = 0; part < txtCombo_Tips.size(); ++part) {
    // The texts may not have grown yet, so their size is set along with their numbers.
    txtCombo_Tips[part]->scale = {1, 1};
    Count(CountOf(*txtCombo_Tips[part]), 0, PartOf(int(part)), "+").Complete();
  }
}
