// The tutorials that interrupt a level.
#include "engine/base/Text.h"
#include "game/kitchen/Kitchen.h"
#include "game/level/GameManage.h"
#include "game/level/TopBar.h"
#include "game/levelflow/ContinueOffer.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/tutorial/MoreTutorialBase.h"
#include "game/tutorial/TutorialManage.h"

namespace {
using Focus = UIFocusTypeCT;

void HoldDrinks(bool hold) {
  hold ? GameManage::Instance->PauseAnimCupWater() : GameManage::Instance->UnPauseAnimCupWater();
  if (ManageSound* sound = ManageSound::Of(CookSound::Juice)) sound->Hold(hold);
}

void LetCustomersGo() {
  // End() settles debts even when the overlay is gone, so it is checked here.
  if (TutorialManage* overlay = TutorialManage::Instance.Get())
    overlay->DontMoveCus = overlay->pauseTimeWaitCus = false;
}
}  // namespace

// Some stand in for an offer, and the level has stopped something for others.
void MoreTutorialBase::OweToLevel() {
  // Set what End() or an earlier Settle() will run; other types owe nothing from here.
  if (type == TypeMoreTutorial::TutorialNeedMoreTime)
    owed_ = [] { GameManage::Instance->InitNeedBuyTimer(); };
  if (type == TypeMoreTutorial::TutorialNeedMoreCus) owed_ = [] { UIGameplayManager::Instance->onShowNMC(); };
  if (type == TypeMoreTutorial::TutorialMaxCombo)
    owed_ = [] {
      LetCustomersGo();
      if (TopBar::instance && TopBar::instance->animMaxCombo) TopBar::instance->animMaxCombo->timeScale = 1;
    };
}

Sequence MoreTutorialBase::TutorialBurn() {
  const auto& stations = GameManage::Instance->LstItemClick;
  const auto burnt = std::ranges::find_if(
      stations, [](const Ref<ItemClickBase>& one) { return one->_clock && one->_clock->Burn; });
  // Nothing is burnt any more. This leaves before Store(), and before anything has been held.
  if (burnt == stations.end()) co_return;
  const Ref<ItemClickBase> station = *burnt;
  Overlay().TutorialBurn = true;
  HoldDrinks(true);
  // Owed from the moment the drinks are held, so they run on and TutorialBurn is cleared even if
  // the lesson gives up.
  owed_ = [] {
    HoldDrinks(false);
    Overlay().TutorialBurn = false;
  };
  Load(0);
  Say(false);
  const PosTarget target = TutorialTargets::Of(*station);
  // The tap is passed on to the station itself, and done() is called only once its clock no longer
  // says Burn. A tap that leaves the food there keeps the lesson waiting.
  Overlay().SetHand(target, 2).SetFocus(Focus::Circle, scaleCircel, target, [station, done = Tap()] {
    station->RestaurantAction();
    if (!station->_clock->Burn) done();
  });
  co_await Tapped();
  Store();
}

Sequence MoreTutorialBase::TutorialTips() {
  // Released below after the explanation, or by GiveUp() if it ends early.
  Overlay().DontMoveCus = true;
  co_await Explain(0, Focus::Circle, PosTarget::coinTips);
  LetCustomersGo();
  Store();
}

Sequence MoreTutorialBase::TutorialMaxCombo() {
  // Customers and the combo animation are not released here but by the debt, when the lesson ends.
  co_await Explain(0, Focus::Button, PosTarget::comboMax);
  Store();
}

Sequence MoreTutorialBase::TutorialCondition() {
  // Condition_Level is used as the index, so it has to stay within 0 to 3; 2 picks "Tus13".
  constexpr const char* terms[] = {"", "Tus15", "Tus13", "Tus16"};
  Load(0);
  Text = Words::Get(terms[GameSetting::Condition_Level]);
  Say(true);
  Overlay().SetFocus(Focus::Circle, scaleCircel, PosTarget::coditionTopbar).SetBlockInput(true, Read());
  co_await Tapped();
  Store();
}

// ---- The offers to go on ----

// Who owns no such booster is left with the plain offer.
template <class Offer>
Sequence MoreTutorialBase::UseOffer(int number, PosTarget button, const Ref<Offer>* offer) {
  co_await RealSeconds(0.6);
  if (!TutorialTargets::Find(button)) co_return;
  // The offer is passed as a pointer to its static Ref and read after the tap, since it may not
  // have existed when the sequence was made.
  co_await Press(number, Focus::Button, button);
  (*offer)->OnClickUseBoostItem();
  Store();
}

Sequence MoreTutorialBase::TutorialNeedMoreTime() {
  co_await RealSeconds(0.3);
  GameSetting::StopAllAudio();
  co_await Explain(0, Focus::Circle, PosTarget::modeTopBar);
  // Brings up the offer now instead of at the end, because the next step needs its button.
  Settle();
  co_await UseOffer(1, PosTarget::ButtonNeedMore, &NeedBuyTimes::intance);
}

Sequence MoreTutorialBase::TutorialNeedMoreCus() {
  constexpr const char* goals[] = {"", "Levscreen5", "Levscreen6", "Levscreen3"};
  co_await RealSeconds(0.3);
  GameSetting::StopAllAudio();
  Load(0);
  const int goal = GameSetting::Type_Level;
  // The goal goes in front of the loaded text: type 2 gives "Levscreen6" filled with GOAL, a
  // space, then the text. A type outside 1 to 3 has no goal sentence. It must be put together
  // before Say().
  Text =
      Cat(goal >= 1 && goal <= 3 ? Words::Get(goals[goal], {{"", Cat(GameSetting::GOAL)}}) : "", " ", Text);
  Say(true);
  Overlay().SetFocus(Focus::Button, scaleCircel, PosTarget::TxtCoinTopBar).SetBlockInput(true, Read());
  co_await Tapped();
  Settle();
  co_await UseOffer(1, PosTarget::ButtonNeedMore, &NeedBuyCus::intance);
}

Sequence MoreTutorialBase::ShowTutNSC() {
  // No explanation comes before this one, so its press is step 0, not 1.
  return UseOffer(0, PosTarget::ButtonNSC, &UIChanceHandle::Instance);
}
