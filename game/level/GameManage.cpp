// The start of a level and its clock. Serving is in GameManageServe.cpp, the end in GameManageEnd.cpp.
#include "game/level/GameManage.h"

#include "engine/controls/Skeleton.h"
#include "game/app/GameController.h"
#include "game/core/GameSetting.h"
#include "game/kitchen/Kitchen.h"
#include "game/kitchen/StorageBase.h"
#include "game/level/BarClick.h"
#include "game/level/CustomerObject.h"
#include "game/level/ManageRestarant.h"
#include "game/level/TopBar.h"
#include "game/levelflow/BoostGameplay.h"
#include "game/levelflow/GameWin.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/AudioManage.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/popups/UIController.h"

COMPONENT(GameManage, Component);

namespace {
constexpr float kTick = 0.1f;  // seconds
constexpr int kSeats = 4;
constexpr int kLastSeconds = 5;  // of a timed level, in which nobody comes any more

template <class T>
void FillFromTree(std::vector<Ref<T>>& list, const Object& root) {
  // A list that the template has filled keeps its order, because rules address the entries by
  // index.
  if (!list.empty()) return;
  for (T* found : root.AllBelow<T>()) list.push_back(found);
}

// Decides what `CUS_NUM` means: seconds left in a timed level, the number of customers in any
// other.
bool IsTimed() { return GameSetting::Mode_Level == 1; }
}  // namespace

void GameManage::OnCreated() {
  EventDispatcher::instance.AddListener(EventName::AutoServe, {this, &GameManage::CheckServeFoodUsingBoost});
  EventDispatcher::instance.AddListener(EventName::UseBoost12Gamepause, {this, &GameManage::EffectBoost12});
  FillFromTree(LstItemClick, object());
  FillFromTree(lstStorage, object());
  FillFromTree(lstBar, object());
}

void GameManage::OnEnabled() {
  Instance = this;
  CountCusInit = CountCusTus = 0;
  // No wait for the first customer: it comes with the first tick of `CheckInitCus` that is allowed
  // to act.
  _timeCreateCus = 0;
  if (!IsTimed()) CusNum_Level = totalCusLevel = GameSetting::CUS_NUM;
  GameSetting::LstCustomerCreate.clear();
  GameSetting::isPlayGame = GameSetting::isPauseGame = GameSetting::isOnPause = false;
  GameSetting::isShowChane = GameSetting::isUsedChanceBoost = false;
  if (GameSetting::useBoost12) EffectBoost12();
  GameWin::PointSSPWin = 0;
  CheckFirlPlayLevel();
}

void GameManage::OnStarted() {
  // Each level begins with a random customer from the pool; `NextCustomer` then goes round it in
  // order.
  Cus_Index = Random::Range(0, int(UIGameplayManager::Instance->lstCustomer.size()));
}

void GameManage::OnDisabled() {
  StopTimers();
  // If another one has been enabled in the meantime, `Instance` belongs to that one and must not
  // be cleared.
  if (Instance == this) Instance = nullptr;
}

void GameManage::StartGameplay() {
  GameSetting::StopAllAudio();
  Run(IEStartGamePlay());
}

Sequence GameManage::IEStartGamePlay() {
  // The icons come back when those of the goal popup land on their places.
  if (TopBar::instance) TopBar::instance->HideIcons();
  UIController::Instance->INITGoal();
  co_await Seconds(2.2);
  GameSetting::PlayAllAudio();
  if (TopBar::instance && TopBar::instance->soundStartLevel)
    TopBar::instance->soundStartLevel->PlayOneShot("level_start");
  AudioManage* audio = AudioManage::instance.Get();
  if (!audio || !audio->Music) co_return;
  audio->Music->Stop();    // unheard until now
  co_await Seconds(0.48);  // on the last beat of that sound
  audio->Music->Play();
}

void GameManage::LoadGame() { Run(OpenKitchen()); }

// Opens the food first, then applies the boosters that were chosen for this level and shows their
// effects, and at last shows the upgrades through `LoadItem`.
Sequence GameManage::OpenKitchen() {
  co_await Seconds(0.3);
  if (ManageRestarant::Instance) ManageRestarant::Instance->OpenFood();
  if (GameSetting::IDRestaurant > 1 && BoostGameplay::Instance) BoostGameplay::Instance->CheckUnlockBoost();

  if (GameSetting::isNofire) {
    InitEffectBoost1();
    GameSetting::UseBoost(1);
  }
  if (GameSetting::isUsingFaskcook) GameSetting::UseBoost(6);
  if (GameSetting::isDoubleCoin) {
    GameSetting::UseBoost(3);
    InitEffectBoost3(0);
    GameSetting::AddScoreDailyTask(DailyTask::DoubleCoinLevels, 1);
  }
  if (GameSetting::useBoost26) {
    GameSetting::UseBoost(26);
    InitEffectBoost26(0);
  }
  LoadItem();
}

void GameManage::CountTime() {
  // Old timers go first, and the counters are reset before the new ones start, so that no tick
  // works on values from the round before.
  StopTimers();
  GameSetting::ResetDataGameplay();
  GameSetting::ResetCountUsingBoost();
  GameSetting::LstCusID.clear();
  IndexCustomerWait = 0;
  time = countSeconds = 0;
  over_ = false;
  // Only the customers wait for the initial delay; the clock and the animations are looked after
  // from the start.
  Every("CheckInitCus", GameSetting::_timeDelayInitCus, kTick, [this] { CheckInitCus(); });
  Every("pauseCookingAnim", 0, kTick, [this] { pauseCookingAnim(); });
  Every("CountDownTimer", 0, kTick, [this] { CountDownTimer(); });
}

// ---- Customers come ----

int GameManage::CheckTypeLevel() const { return IsTimed() ? GameSetting::CUS_NUM : CusNum_Level; }

void GameManage::CheckInitCus() {
  if (TutorialManage::IsRunning() || !GameSetting::isStartGame || GameSetting::isOnPause) return;
  // Time runs on while all seats are taken. With a wait of 3 s and a seat that becomes free at 7
  // s, 4 s are left over after that customer, enough for another one as soon as there is room.
  time += kTick;
  // Half a tick of tolerance, since adding up 0.1 is not exact: a wait of 3 s is over at the
  // thirtieth tick even if the sum is slightly below 3.
  if (CountCusInit >= kSeats || CheckTypeLevel() < 1 || time + kTick / 2 < _timeCreateCus) return;
  if (!CreateCustomer()) return;  // the next tick tries again
  // What is left over counts for the next one: a seat that stayed taken for long is filled at once.
  time -= _timeCreateCus;
  _timeCreateCus = float(GameSetting::TimeCreateCustomer);
}

bool GameManage::CreateCustomer() {
  // Nobody comes, yet the answer is true: the caller then begins a new wait and does not try again
  // at each tick.
  if (IsTimed() && GameSetting::CUS_NUM <= kLastSeconds) return true;
  const auto& pool = UIGameplayManager::Instance->lstCustomer;
  const int count = int(pool.size());
  int tried = 0;
  while (tried < count && pool[(Cus_Index + tried) % count]->isActive) ++tried;
  // The search went once round the pool and found everyone active. Otherwise `tried` is the
  // distance to the first free one: from 5 in a pool of 6, with 5 and 0 busy, it is 2 and leads to
  // 1.
  if (tried == count) return false;
  Cus_Index = (Cus_Index + tried) % count;

  // Must come before the next line, because it advances the two counters read there. The first
  // customer of a level gets 1 for both.
  CustomerObject& customer = NextCustomer();
  customer.InitDataCustomerObject(IndexCustomerWait, CountCusTus, false);
  return true;
}

// The wait begins anew whether or not somebody could come in.
void GameManage::CreateCusUsingBoost() {
  _timeCreateCus = float(GameSetting::TimeCreateCustomer);
  time = 0;
  CreateCustomer();
}

void GameManage::CreateCustomerTus2(int _index, int _indexTouch) {
  CustomerObject& customer = NextCustomer();
  // Makes this customer walk off angrily in `DoneLest` unless it was served.
  customer.isAngry = true;
  customer.InitDataCusTus2(_index, IndexCustomerWait, CountCusTus, _indexTouch);
}

// The one at Cus_Index comes in with the next order. The first order is given once; a single one repeats.
CustomerObject& GameManage::NextCustomer() {
  const auto& pool = UIGameplayManager::Instance->lstCustomer;
  CustomerObject& customer = *pool[Cus_Index];
  // Moves on, so that the next search does not begin with the customer just used.
  Cus_Index = (Cus_Index + 1) % int(pool.size());
  ++CountCusInit;
  ++IndexCustomerWait;
  --CusNum_Level;
  // With `Max_Cus` = 3 the orders run 1, 2, 3, 2, 3 and so on. With 1 it stays at 1, and the inner
  // `max` gives 1 for a maximum of 0 too.
  if (++CountCusTus > GameSetting::Max_Cus) CountCusTus = std::min(2, std::max(1, GameSetting::Max_Cus));

  Object& body = customer.object();
  body.SetParent(LstCustomer.Get(), false);
  body.SetIndex(0);  // behind those who came before
  // Off and on again, so that its enabling code runs even for an object that was already active.
  body.SetActive(false);
  body.SetActive(true);
  GameSetting::LstCustomerCreate.push_back(customer);
  return customer;
}

// Called when a customer reaches its seat. In a level with a number of customers, 0 left means
// that the last of them is now inside.
void GameManage::ShowClose() {
  if (TopBar::instance && CheckTypeLevel() == 0) TopBar::instance->ShowCloseCus(true);
}

void GameManage::SetCusnumTopbar() {
  if (IsTimed()) return;
  // Falls when a customer leaves, whereas `CusNum_Level` falls when one comes in. The difference
  // is those still inside.
  --totalCusLevel;
  if (TopBar::instance) TopBar::instance->txtCUS_NUM->SetText(Cat(totalCusLevel));
}

// ---- The clock ----

void GameManage::CountDownTimer() {
  if (GameSetting::isOnPause || TutorialManage::IsRunning() || GameSetting::CUS_NUM < 1 || _endGame) return;
  if (GameSetting::IsConditionBroken()) return BreakCondition();

  if (!IsTimed()) return CheckEndGame();
  countSeconds += kTick;
  // Ten ticks make a second. The limit is 0.95, so nine ticks (0.9) are too few and ten suffice
  // even if rounding leaves them just under 1. Starting again from 0 keeps such errors from adding
  // up.
  if (countSeconds > 1 - kTick / 2) {
    countSeconds = 0;
    --GameSetting::CUS_NUM;
  }
  if (TopBar::instance) TopBar::instance->ConvertIntToTime(GameSetting::CUS_NUM);
  if (GameSetting::CUS_NUM > 0) return;
  // Time is up: clicks are locked before the end is handled. With `CUS_NUM` at 0 the check at the
  // top stops further ticks from coming here again.
  UIGameplayManager::Instance->ShowLockClick(true);
  GameSetting::isNeedTimer = true;
  EndgameLevelTime();
}

// Sets the speed anew at each tick, so animations added or restarted later follow the pause as
// well.
void GameManage::pauseCookingAnim() {
  const bool still = GameSetting::isOnPause || GameSetting::isNeedTimer;
  for (const Ref<Skeleton>& picture : cookingAnim)
    if (picture) picture->timeScale = still ? 0 : 1;
  if (!cupsStand_) return;
  // Has to come after the loop above, which has just set these cups running again. Cups without an
  // animation are passed over.
  for (int cup : Kitchen::Current().fillingCups)
    if (cup < int(cookingAnim.size()) && cookingAnim[cup]) cookingAnim[cup]->timeScale = 0;
}

// ---- Boosters ----

namespace {
// It shows itself under the middle of the screen.
void ShowBooster(const Ref<Object>& effect, float delay) {
  // A copy is placed on the canvas, so the controller's template can serve again.
  Object& shown = effect->Copy(Object::FindAny("Canvas"));
  shown.SetLocalPos({0, -300});
  Tween::Delayed(shown, delay, [&shown] { shown.SetActive(true); });
}
}  // namespace

void GameManage::InitEffectBoost1() { ShowBooster(GameController::Instance->objEffectUseBoost1, 0); }
void GameManage::InitEffectBoost3(float time) {
  ShowBooster(GameController::Instance->objEffectUseBoost3, time);
}
void GameManage::InitEffectBoost26(float time) {
  ShowBooster(GameController::Instance->objEffectUseBoost26, time);
}

void GameManage::EffectBoost12() { Run(runEffectBoost12()); }

// The delay gives the level 2 s before both live music effects appear at the same place.
Sequence GameManage::runEffectBoost12() {
  co_await Seconds(2);
  for (const char* name : {EffectName::EffectLiveMusic1, EffectName::EffectLiveMusic2})
    EffectController::Instance->RunEffectRectTransForm({0, 400}, name);
}

// The helping hand. The display asks in every frame; it acts once somebody has been seated for 0.6 s, and
// then goes on: stations and plates ignore it while they have nothing.
void GameManage::CheckServeFoodUsingBoost() {
  const bool seated =
      std::ranges::any_of(lstBar, [](const auto& seat) { return bool(seat->ObjCustomerCurrent); });
  // Counts as long as any seat is occupied and falls back to 0 when all are empty. The 0.6 s are
  // not per customer: one who sits down beside another can be served at once.
  seatedFor_ = seated ? seatedFor_ + Clock::Delta() : 0;
  if (seatedFor_ < 0.6f) return;
  // Stations are numbered per kitchen; numbers beyond this template's list are skipped.
  for (int station : Kitchen::Current().helped)
    if (station < int(LstItemClick.size())) LstItemClick[station]->ServeReady();
  // The plates come after the stations and listen for their own event.
  EventDispatcher::instance.Dispatch(EventName::AutoServeStorage);
}
