// How a level ends, and how it goes on after an offer.
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/kitchen/ClockBase.h"
#include "game/kitchen/ItemClickBase.h"
#include "game/level/CustomerObject.h"
#include "game/level/GameManage.h"
#include "game/level/TopBar.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/tutorial/MoreTutorialBase.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/AudioManage.h"

namespace {
// Both the offer of a second chance and the final loss wait this long before their screen opens.
constexpr float kNotice = 3.5f;  // real seconds for which the broken condition is shown
}  // namespace

// ---- A broken condition ----

void GameManage::BreakCondition() {
  // The level is paused before the guard below, so a condition that breaks again also pauses it,
  // even though nothing more is started.
  GameSetting::OnPauseGame();
  const bool used = GameSetting::isUsedChanceBoost;
  // chance_ covers the time in which OnShowChancePopup still runs, isShowChane the time after it.
  // Once the chance has been used neither counts, and the next break leads to the loss.
  if (!used && (chance_ || GameSetting::isShowChane)) return;  // the second chance is on its way

  constexpr LEVEL_TYPE types[] = {LEVEL_TYPE::NONE, LEVEL_TYPE::NO_RECYLE, LEVEL_TYPE::NO_BURN,
                                  LEVEL_TYPE::NO_CUSTOMER_LEAVE};
  // Condition_Level is the index itself, so it has to lie between 0 and 3; 2, for example, gives
  // NO_BURN.
  const LEVEL_TYPE type = types[GameSetting::Condition_Level];
  if (TutorialManage::Instance) TutorialManage::Instance->SetBlockInput(true);
  // The burn tutorial of the first restaurant points at the pan itself.
  const bool taught = type != LEVEL_TYPE::NO_BURN || used || GameSetting::IDRestaurant != 1 ||
                      GameSetting::HasTutorial("Tutorial_burn");
  // A first burn in restaurant 1 skips the circle and the note as long as its tutorial has not
  // been seen. The offer is still started below and waits until TutorialBurn is gone.
  if (taught) {
    if (type == LEVEL_TYPE::NO_BURN) ConditionBurn();
    if (TopBar::instance) {
      TopBar::instance->RotateIfinish();
      TopBar::instance->NoteIsfinish->SetText(GameSetting::OnGetGoalDescription(int(type)));
    }
  }
  if (used) {
    // Set before the wait, so that CheckEndGame cannot end the level a second time while the
    // notice is shown.
    _endGame = true;
    Run(OnShowGameLost(1));
  } else {
    chance_ = Run(OnShowChancePopup(type));
  }
}

Sequence GameManage::OnShowChancePopup(LEVEL_TYPE levelType) {
  co_await RealSeconds(kNotice);
  co_await Until([] {
    // Without a TutorialManage only the pause counts.
    return !GameSetting::isPauseGame &&
           (!TutorialManage::Instance || !TutorialManage::Instance->TutorialBurn);
  });
  if (TopBar::instance) TopBar::instance->tween.Complete();
  UIGameplayManager::Instance->onShowChance(int(levelType));
  if (!GameSetting::HasTutorial("Tutorial_need_sc")) MoreTutorialBase::Start(TypeMoreTutorial::TutorialNSC);
  // Set last: from here on this flag, and no longer chance_, turns further breaks away.
  GameSetting::isShowChane = true;
}

Sequence GameManage::OnShowGameLost(int typelost) {
  co_await RealSeconds(kNotice);
  co_await Until([] { return !GameSetting::isPauseGame; });  // else the loss would be forgotten
  InitGameLose(typelost);
}

// Circles one burning station and remembers its index. The one circled last time is passed over:
// if 1 and 3 burn and 1 is stored, 3 gets the circle and is stored, and the next time it is 1
// again.
void GameManage::ConditionBurn() {
  // The default lies far beyond a normal list of stations, so the first time none is passed over.
  const int last = Preferences::Int("BurnCondition", 1000);
  for (int i = 0; i < int(LstItemClick.size()); ++i) {
    const ItemClickBase& station = *LstItemClick[i];
    if (i == last || !station._clock || !station._clock->Burn) continue;
    if (TutorialManage* overlay = TutorialManage::Instance.Get()) {
      overlay->SetBlockInput(true);
      overlay->SetFocus(UIFocusTypeCT::Circle, {1.3f, 1.3f}, TutorialTargets::Of(station));
      overlay->positionTargets[TutorialManage::Circle1]->ShowRim(false);
      overlay->isTutorial = false;
    }
    Preferences::SetInt("BurnCondition", i);
    return;
  }
}

// ---- Customers or time are used up ----

void GameManage::EndgameLevelTime() {
  // The global list is emptied first and then filled with those who stay at the bar. The second
  // loop runs over the local copy, so customers may leave the global list while they are being
  // sent off.
  std::vector<Ref<CustomerObject>> staying;
  for (const Ref<CustomerObject>& customer : std::exchange(GameSetting::LstCustomerCreate, {})) {
    if (!customer) continue;
    if (customer->MoveTarget == CustomerTarget::GOTOBAR) staying.push_back(customer);
    else customer->object().SetActive(false);
  }
  GameSetting::LstCustomerCreate = staying;
  for (const Ref<CustomerObject>& customer : staying) {
    // An empty ProductID means that all dishes were served: such a customer still pays if it has
    // not done so. The others leave with false, unlike those whose patience ran out.
    if (customer->ProductID.empty() && !customer->isPayment) customer->PaymentEndTime();
    else customer->ExitTimeLest(false);
  }
  StopCountTimes();
  // Leaving and paying may take a while, so the end is looked for every tenth of a second until
  // EndGame stops this timer.
  Every("CheckEndGame", 0, 0.1f, [this] { CheckEndGame(); });
}

// No customer may be left to come or still be in the list, and CountCoinsTip must be back at 0.
// _endGame keeps a level that has ended from ending again.
void GameManage::CheckEndGame() {
  if (CusNum_Level < 1 && GameSetting::LstCustomerCreate.empty() && !_endGame && CountCoinsTip == 0)
    EndGame();
}

void GameManage::EndGame() {
  _endGame = true;
  StopTimer("CheckEndGame");
  GameSetting::DestroyAllCus();
  GameSetting::OnPauseGame();
  // Other types than 1 to 3 stay paused here, with neither a result nor an offer.
  if (GameSetting::Type_Level < 1 || GameSetting::Type_Level > 3) return;
  // Reaching the goal exactly is a win: 9 of 10 leads to the offer, 10 of 10 to the winning
  // screen.
  if (GameSetting::GoalCount() < GameSetting::GOAL) return OnCheckInitBoostNM();
  // Clicks stay locked during the half second before InitGameWin, which unlocks them.
  UIGameplayManager::Instance->ShowLockClick(true);
  Run(startAnimGameWin());
}

// Mode 1 offers more time, other modes more customers. As long as the matching tutorial has not
// been seen, it is started in place of the offer.
void GameManage::OnCheckInitBoostNM() {
  if (GameSetting::Mode_Level == 1) {
    if (GameSetting::HasTutorial("Tutorial_need_time")) InitNeedBuyTimer();
    else MoreTutorialBase::Start(TypeMoreTutorial::TutorialNeedMoreTime);
  } else if (GameSetting::HasTutorial("Tutorial_need_cus")) {
    UIGameplayManager::Instance->onShowNMC();
  } else {
    MoreTutorialBase::Start(TypeMoreTutorial::TutorialNeedMoreCus);
  }
}

void GameManage::InitNeedBuyTimer() {
  GameSetting::DestroyAllCus();
  CountCusInit = 0;
  UIGameplayManager::Instance->onShowNMT();
}

// Takes back what EndGame set, so that CheckEndGame can end the level anew. CountCusTus starts
// over at 0 once it has reached Max_Cus.
void GameManage::UsingBoost(bool isCreateCus) {
  if (CountCusTus >= GameSetting::Max_Cus) CountCusTus = 0;
  _endGame = false;
  if (isCreateCus) CreateCusUsingBoost();
  // A countdown that still runs is kept, so the time does not run twice as fast.
  if (!HasTimer("CountDownTimer")) Every("CountDownTimer", 0, 0.1f, [this] { CountDownTimer(); });
}

// ---- The result ----

void GameManage::CloseLevel() {
  DataSyncUtils::NotePlay();
  StopCountTimes();
  GameSetting::DestroyAllCus();
  CountCusInit = 0;
  // UsingBoost may clear _endGame again but leaves over_ alone. Both results check over_, so the
  // first one stands.
  _endGame = over_ = true;
}

Sequence GameManage::startAnimGameWin() {
  co_await Seconds(0.5);
  Sound::SetMixer(Mixer::MusicVol, -80);
  GameSetting::isGamewin = true;
  InitGameWin();
}

void GameManage::InitGameWin() {
  if (over_) return;
  UIGameplayManager::Instance->ShowLockClick(false);
  GameSetting::isNeedTimer = false;
  if (GameSetting::isPlayLevelExtra) MyFirebaseTracking::TrackingGamewinExtra();
  else MyFirebaseTracking::TrackingGamewin();
  CloseLevel();
  // Lives until the function returns and so spans both calls below; CloseLevel has already run.
  SaveTransaction together;  // with all that the screen stores
  MarkWin();
  UIGameplayManager::Instance->onShowGamewin();
}

void GameManage::InitGameLose(int typelost) {
  // During a pause the call is dropped, not put off; that is why OnShowGameLost waits for the
  // pause to end before it calls.
  if (over_ || GameSetting::isPauseGame) return;
  if (AudioManage::instance && AudioManage::instance->Music) AudioManage::instance->Music->Stop();
  if (GameSetting::isPlayLevelExtra) MyFirebaseTracking::TrackingGameloseExtra(typelost);
  else MyFirebaseTracking::TrackingGamelose(typelost);
  CloseLevel();
  UIGameplayManager::Instance->onShowLevelFail();
  MarkLoss();
}

// 1 wins the level and 2 loses it; other values do nothing.
void GameManage::TestButton(int ID) {
  if (ID != 1 && ID != 2) return;
  GameSetting::OnPauseGame();
  if (ID == 2) {
    InitGameLose(1);
  } else {
    // GoalCounter may give null; then the win goes on without a counter being changed.
    if (int* counter = GameSetting::GoalCounter()) *counter = GameSetting::GOAL;
    GameSetting::DestroyAllCus();
    UIGameplayManager::Instance->ShowLockClick(true);
    Run(startAnimGameWin());
  }
  _endGame = true;
}
