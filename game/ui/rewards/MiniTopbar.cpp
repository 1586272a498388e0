/*
 * Runs the bar of counters as a stack of needs: onShow adds what a popup wants to see, onHide
 * takes off the last entry, and the top entry decides which counters are active. The bar slides
 * away only when the stack is empty. The pop-in is a sequence that starts further tweens as it
 * goes, so it is stopped before scales are set by hand. Numbers are written at once when the bar
 * appears and counted up from the shown text after that.
 */
#include "game/ui/rewards/MiniTopbar.h"

#include "engine/base/Text.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/core/GameSupportUI.h"
#include "game/data/DataManager.h"
#include "game/ui/MapBars.h"
#include "game/ui/motion/Motion.h"
#include "game/ui/popups/UIController.h"

COMPONENT(MiniTopbar, PopupBase);

namespace {
constexpr float shownY = -60, hiddenY = 135;  // from the upper edge

void RunAnimObject(Object& icon) {
  // Ends a pulse that is still running, so that two do not pull at the same scale. The three
  // motions then follow each other, starting at 0, 0.1 and 0.2.
  Tween::Kill(icon);
  Motion{Motion::Scale, 1.1f, 0, 0.1f, Ease::Linear}.Play(icon);
  Motion{Motion::Scale, 0.9f, 0.1f, 0.1f, Ease::Linear}.Play(icon);
  Motion{Motion::Scale, 1, 0.2f, 0.1f}.Play(icon);
}
}  // namespace

void UIController::InitMiniTopbar(bool showCoin, bool showGem, bool showBoost, bool showHeart) {
  Open("Prefabs/MiniTopbar").Need<MiniTopbar>().onShow(showCoin, showGem, showBoost, showHeart);
}

void MiniTopbar::Open(bool showCoin, bool showGem, bool showBoost, bool showHeart) {
  // An existing bar is used again; otherwise UIController makes one and passes the same flags to
  // its onShow.
  if (Instance) Instance->onShow(showCoin, showGem, showBoost, showHeart);
  else UIController::Instance->InitMiniTopbar(showCoin, showGem, showBoost, showHeart);
}

void MiniTopbar::Close(bool ShowTopbarMap) {
  if (Instance) Instance->onHide(ShowTopbarMap);
}

void MiniTopbar::OnCreated() {
  Instance = this;
  // This is the first rank, so while the bar is shown its counters are chosen before those in
  // popups or on the map.
  Offer(*this, Rank::OverPopups);
  EventDispatcher& events = EventDispatcher::instance;
  events.AddListener(EventName::AnimCoinTopbar, {this, &MiniTopbar::RunAnimCoin});
  events.AddListener(EventName::AnimGemTopbar, {this, &MiniTopbar::RunAnimGem});
  events.AddListener(EventName::PlusCoin, {this, &MiniTopbar::PulseCoin});
  events.AddListener(EventName::PlusGem, {this, &MiniTopbar::PulseGem});
}

void MiniTopbar::ShowCounters() {
  // Reads the top of the stack, so callers must make sure that it is not empty.
  objCoin->SetActive(needed_.back().coin);
  objGem->SetActive(needed_.back().gem);
  objHeart->SetActive(needed_.back().heart);
  objBoost->SetActive(false);
}

void MiniTopbar::SetScales(Vec2 scale) {
  for (const Ref<Object>& counter : {objCoin, objGem, objBoost, objHeart}) {
    Tween::Kill(*counter);
    counter->scale = scale;
  }
}

void MiniTopbar::onShow(bool showCoin, bool showGem, bool, bool showHeart) {
  // A slide still under way from the last onHide would go on carrying the bar off the screen.
  tweenHide_.Kill();
  needed_.push_back({showCoin, showGem, showHeart});
  ShowCounters();
  // The old sequence must stop first, or it would go on starting scale tweens after the counters
  // are set to zero.
  Stop(popIn_);
  SetScales({0, 0});
  popIn_ = Run(AnimWhenShowShop(needed_.back()));
  // A bar that is already up only changes its counters and pops them in again; its position and
  // numbers stay.
  if (show) return;
  show = true;
  object().pos.y = shownY;
  SetCurrentCoinGemBoost(GameConstan::GetCoin(), GameConstan::GetGem(),
                         DataManager::GetDataCurrency().TotalBoost(), GameConstan::GetHeart());
  SetInfoHeart();
  GameSetting::ChangeUICoin(imgCoin->Need<Image>());
  // Reaches the other displays that are shown as well; this bar's own numbers were just set and
  // have nothing left to count.
  CountUp();
}

Sequence MiniTopbar::AnimWhenShowShop(Shown shown) {
  constexpr float pause = 0.02f, step = 0.08f, high = 1.08f;
  // Each place is the number of shown counters up to that one. With coins and gems alone, coins
  // get 1 and gems 2, so their steps last 0.08 and 0.16 seconds. `shown` is a copy because the
  // stack may change while the sequence waits.
  const int coin = shown.coin, gem = coin + shown.gem, heart = gem + shown.heart;
  const struct {
    Ref<Object> counter;
    bool on;
    int place;  // from the left; those further right take longer
    float faster;
  } order[] = {
      {objHeart, shown.heart, heart, 1.3f}, {objCoin, shown.coin, coin, 1}, {objGem, shown.gem, gem, 1.2f}};
  float length = 0;
  for (const auto& one : order) {
    if (!one.on) continue;
    const float time = step * float(one.place);
    Tween::Scale(*one.counter, high, time / one.faster);
    co_await Seconds(time);
    Tween::Scale(*one.counter, 1, time);
    co_await Seconds(pause);
    // For coins and gems this adds 0.18 and 0.34, so 0.52 in all, and the event below carries 0.52
    // / 25 = 0.0208.
    length += 2 * time + pause;
  }
  EventDispatcher::instance.Dispatch(EventName::animShowbtncloseShop, length / 25);
}

void MiniTopbar::onHide(bool ShowTopbarMap) {
  // The last entry goes, whoever calls, and an empty stack is left alone. If an entry remains, its
  // counters come back.
  if (!needed_.empty()) needed_.pop_back();
  if (!needed_.empty()) ShowCounters();
  Stop(popIn_);
  // A pop-in stopped halfway may have left counters at zero scale, so all return to full size,
  // also when the bar stays up.
  SetScales({1, 1});
  if (!show || !needed_.empty()) return;
  show = false;
  tweenHide_ = Tween::MoveY(object(), hiddenY, 0.4f).RealTime();
  if (ShowTopbarMap && MayShowMapButtons()) MapBars::Show();
  if (GameSetting::STATUSGAME == STATUSGAME::SceneDecorate) object().Destroy();
}

Object* MiniTopbar::CounterOf(REWARD_TYPE type) {
  // A bar that is sliding away offers no counter, so Counters::Of goes on to the next display.
  if (!show) return nullptr;
  if (type == REWARD_TYPE::Heart || type == REWARD_TYPE::HeartIntiny) return imgHeart.Get();
  return type == REWARD_TYPE::Coins ? imgCoin.Get() : type == REWARD_TYPE::Gems ? imgGem.Get() : nullptr;
}

void MiniTopbar::UpdateTopbar(bool, bool, bool, bool) { CountUp(); }

void MiniTopbar::OnCountUp() {
  auto count = [](Text& text, int to) {
    // The start is read from the text itself, so a count that is interrupted goes on from the
    // number it had reached.
    const int from = IntOf(text.text);
    if (from == to) return;
    Tween::Kill(text);
    GameSupportUI::OnPlayCountEffect(from, to, 0.5f, text);
  };
  count(*txtCoin, GameConstan::GetCoin());
  count(*txtGem, GameConstan::GetGem());
  count(*txtBoost, DataManager::GetDataCurrency().TotalBoost());
  count(*txtHeart, GameConstan::GetHeart());
}

void MiniTopbar::SetCurrentCoinGemBoost(int numCoin, int numGem, int numBoots, int numHeart) {
  txtCoin->SetText(ToText((long long)numCoin));
  txtGem->SetText(ToText((long long)numGem));
  txtBoost->SetText(ToText((long long)numBoots));
  txtHeart->SetText(ToText((long long)numHeart));
}

void MiniTopbar::RunAnimCoin() { Bounce(*imgCoin, 1.08f); }
void MiniTopbar::RunAnimGem() { Bounce(*imgGem, 1.08f); }
void MiniTopbar::RunAnimHeart(EventName, const Payload&) { Bounce(*imgHeart, 1.1f); }
void MiniTopbar::PulseCoin() { RunAnimObject(*imgCoin); }
void MiniTopbar::PulseGem() { RunAnimObject(*imgGem); }
