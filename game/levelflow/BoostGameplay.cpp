/*
 * Handles the three boosters that are tapped during a level: one serves the waiting customers, one
 * helps the patience of them all, and one that of a single customer. A tap goes through CanUse and
 * Waiting, then Spend takes the booster while a picture flies off, and the effect follows when it
 * lands. Customers may have left by then, so the targets are tested on arrival. Buttons, looks and
 * tables share slots 0 to 2, which stand for boosters 4, 5 and 10. At the end, boosters chosen
 * beforehand fly to their marks in the top bar.
 */
#include "game/levelflow/BoostGameplay.h"

#include <algorithm>

#include "engine/objects/Templates.h"
#include "engine/time/Tween.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/level/CustomerObject.h"
#include "game/level/GameManage.h"
#include "game/level/StatusObject.h"
#include "game/level/TopBar.h"
#include "game/levelflow/UIBoostInfo.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/map/hub/UIWarningHandle.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"

COMPONENT(BoostGameplay, Component);
COMPONENT(BoostpriceEffect, Component);

namespace {
constexpr int boosters[] = {4, 5, 10};  // by slot
constexpr BOOST_TYPE types[] = {BOOST_TYPE::BOOST4, BOOST_TYPE::BOOST5, BOOST_TYPE::BOOST10};

// Gives -1 for boosters without a button here, which must not be used as an index.
int SlotOf(int booster) { return booster == 4 ? 0 : booster == 5 ? 1 : booster == 10 ? 2 : -1; }
int Owned(int slot) { return DataManager::m_DataCurrency.GetBooster(types[slot]); }
int UnlockLevel(int slot) { return GameSetting::LevelUnlockBoost[size_t(boosters[slot])]; }
bool WasTaught(int slot) { return GameSetting::HasTutorial(Cat("TUTORIAL_BOOST_", boosters[slot])); }

// The first one opens once in the game, the others after a level of their world.
bool IsOpen(int slot) {
  // Once its tutorial is recorded, a booster stays open whatever level is played.
  if (WasTaught(slot)) return true;
  // With an unlock level of 6, the second and third are still closed in level 6 and open from 7
  // on, unless their tutorial was seen.
  return slot == 0 ? GameData::CheckUnlockLevel(UnlockLevel(0)) : GameSetting::Num_Levels > UnlockLevel(slot);
}
}  // namespace

// ---- How it looks ----

ModelBooster& BoostGameplay::View(int slot) {
  ModelBooster* views[] = {&modelBooster4, &modelBooster5, &modelBooster10};
  return *views[slot];
}
Object& BoostGameplay::Marker(int slot) {
  Ref<Object>* markers[] = {&objUnlockBoost4, &objUnlockBoost5, &objUnlockBoost10};
  return **markers[slot];
}

// Done once, because the shift in x starts from the present place and would add up if it were
// repeated.
void BoostGameplay::OnCreated() {
  for (int slot = 0; slot < 3; ++slot) View(slot).Take(LstItemBoost.at(size_t(slot))->object());
  const bool longScreen = GameSetting::isIphoneX;
  const float scale = longScreen ? 1.1f : 0.9f;
  object().scale = {scale, scale};
  object().SetLocalPos({object().LocalPos().x - (longScreen ? 30.f : 10.f), longScreen ? 70.f : 148.f});
}

// Flights and locks of an earlier level must not block taps in this one.
void BoostGameplay::OnEnabled() {
  Instance = this;
  flashes_.clear();
  LetTap(true);
  CheckShowBoost();
  ChangeUIHardLevel();
}

void BoostGameplay::CheckShowBoost() {
  for (int slot = 0; slot < 3; ++slot) {
    const bool open = IsOpen(slot);
    // Markers start hidden; CheckUnlockBoost shows those that are due.
    Marker(slot).SetActive(false);
    if (open) View(slot).ShowUnlockBoost(boosterSprite, Owned(slot));
    else View(slot).ShowLockBoost(boosterSprite);
    if (slot > 0) View(slot).imgIcon->SetSprite(Cat(open ? "boost_" : "BoostLock_", boosters[slot]));
  }
}

// Unlike IsOpen this includes the unlock level itself, so the marker shows in the level where the
// booster is introduced.
void BoostGameplay::CheckUnlockBoost() {
  for (int slot = 0; slot < 3; ++slot)
    if (GameSetting::Num_Levels >= UnlockLevel(slot) && !WasTaught(slot)) Marker(slot).SetActive(true);
}

void BoostGameplay::ChangeUIHardLevel() {
  if (GameSetting::isHardLevel) {
    // A hard level with a smaller reward keeps the sprite it has.
    if (GameSetting::RewardHardLevel >= 2) imgBG->SetSprite("panel_pink");
  } else {
    imgBG->SetSprite(GameSetting::isSuperHard ? "panel_gold" : "panel_cream");
  }
}

// Closed boosters are left out, as ShowUnlockBoost would give them the look of open ones.
void BoostGameplay::ResetNumBoost() {
  for (int booster : boosters)
    if (IsOpen(SlotOf(booster))) ShowUnlockBoost(booster);
}

void BoostGameplay::ShowUnlockBoost(int id) {
  if (const int slot = SlotOf(id); slot >= 0) View(slot).ShowUnlockBoost(boosterSprite, Owned(slot));
}

// The first slot stays open to taps, because UsingBoost4 uses flashes_ to sort out double ones.
void BoostGameplay::LetTap(bool on) {
  for (size_t slot : {1, 2}) LstItemBoost[slot]->interactable = on;
}

// ---- Taps ----

bool BoostGameplay::CanUse(int slot) {
  Click();
  if (slot == 0 && TutorialManage::IsRunning()) return true;  // its tutorial gives none
  const bool open = IsOpen(slot) || (slot > 0 && GameSetting::IDWorldMap != 1);
  if (!open) ShowInfoBoost(slot);
  else if (Owned(slot) < 1) InitPopupInfoBoost(boosters[slot]);
  else return true;
  return false;
}

void BoostGameplay::ShowInfoBoost(int slot) {
  if (UIWarningHandle::Instance) return;
  UIGameplayManager::Instance->initPopUpWarning(1, LstItemBoost[size_t(slot)]->object(),
                                                WordsForUnlock(UnlockLevel(slot)), {-55, 75});
}

void BoostGameplay::InitPopupInfoBoost(int id) {
  // The popup is created at the first need and used again after that.
  if (!uiBoostInfo)
    uiBoostInfo = Templates::Create("Prefabs/UIBoostInfo", UIGameplayManager::Instance->_canvasScaler.Get())
                      .Get<UIBoostInfo>();
  uiBoostInfo->object().SetActive(true);
  uiBoostInfo->ShowUIBoostInfo();
  uiBoostInfo->ShowInfoBoost(id);
}

// Doesn't check the stock, so CanUse has to come first. The button is redrawn after the stock has
// changed, or it would show the old number.
void BoostGameplay::Spend(int slot) {
  const int booster = boosters[slot];
  DataManager::m_DataCurrency.AddBooster(types[slot], -1);
  GameSetting::UseBoost(booster);
  if (booster == 5) GameSetting::AddScoreDailyTask(DailyTask::PatienceBoosters, 1);
  if (booster == 10) GameSetting::AddScoreDailyTask(DailyTask::Cupcakes, 1);
  ShowUnlockBoost(booster);
  MyFirebaseTracking::UserBoost();
  MyFirebaseTracking::UseBoost(booster);
  if (slot > 0)
    GameSetting::OnLogEvent(Cat("Use_Boost_", booster, "_v", GameSetting::strVersion),
                            GameSetting::Num_Levels);
}

void BoostGameplay::Use(int booster) {
  if (booster == 4) UsingBoost4();
  if (booster == 5) UsingBoost5();
  if (booster == 10) UsingBoost10();
}

// Customers who have ordered and aren't served yet. The callers use StatusObj without a test and
// rely on the one here.
std::vector<Ref<CustomerObject>> BoostGameplay::Waiting() {
  std::vector<Ref<CustomerObject>> waiting;
  for (const Ref<CustomerObject>& customer : GameSetting::LstCustomerCreate)
    if (customer && customer->isOrder && !customer->isServe && customer->StatusObj)
      waiting.push_back(customer);
  return waiting;
}

// ---- 4: everybody is served ----

void BoostGameplay::UsingBoost4() {
  auto customers = Waiting();
  // Leaves out customers whose flash is still flying. If three wait and two have a flash, a new
  // tap spends a booster on the third alone.
  const bool isOnItsWay =
      std::erase_if(customers, [this](const auto& one) { return std::ranges::count(flashes_, one); });
  // After the last booster was spent, going on to CanUse would open the info popup for a mere
  // double click.
  if (customers.empty() && isOnItsWay) return;  // the second tap of a double click
  // CanUse comes first, so that a closed or missing booster is explained even when nobody waits.
  // With nobody to serve, nothing is spent.
  if (!CanUse(0) || customers.empty()) return;
  // All are noted before the first flash starts, since the later ones leave 0.1 seconds apart and
  // a tap could fall in between.
  flashes_.insert(flashes_.end(), customers.begin(), customers.end());
  Spend(0);
  ++GameSetting::Count_FastService;
  Run(ServeAll(customers));
}

// Takes the list by value, because the sequence goes on after UsingBoost4 has returned. Customers
// can leave between two flashes.
Sequence BoostGameplay::ServeAll(std::vector<Ref<CustomerObject>> customers) {
  for (const Ref<CustomerObject>& customer : customers) {
    if (!customer) continue;
    Serve(*customer);
    co_await Seconds(0.1);
  }
}

void BoostGameplay::Serve(CustomerObject& customer) {
  Object& flash = EffectLineBoost->Copy(object().Parent());
  flash.SetWorldPos(modelBooster4.imgIcon->object().WorldPos());
  flash.SetActive(true);
  Tween::MoveWorld(flash, customer.StatusPopup->WorldPos(), 0.5f)
      .SetEase(Ease::InBack)
      .OnEnd(*this, [this, flash = Ref(flash), customer = Ref(customer)] {
        std::erase(flashes_, customer);
        // The flash is made invisible but lives on for half a second, as its place is still read
        // for the dishes below.
        flash->DestroyAfter(0.5f);
        if (Image* picture = flash->Get<Image>()) picture->SetAlpha(0);
        if (!customer || !GameManage::Instance) return;
        // A copy, since serving may change the customer's list while the loop runs.
        const std::vector<int> dishes = customer->ProductID;
        for (int dish : dishes)
          GameManage::Instance->ServeCustomer(dish, flash->WorldPos(), {}, nullptr, false, false, false,
                                              customer.Get());
      });
}

// ---- 5 and 10: patience ----

void BoostGameplay::Send(const Ref<Object>& gift, int slot, HeartTimeLest& bar, float fade,
                         std::function<void()> arrived) {
  Object& flying = gift->Copy(object().Parent());
  flying.SetWorldPos(LstItemBoost[size_t(slot)]->object().WorldPos());
  flying.SetActive(true);
  flying.scale = {1.5f, 1.5f};
  Tween::Scale(flying, 1, 0.4f);
  if (Image* picture = flying.Get<Image>())
    Tween::Value(*picture, picture->color.a, 0, fade).SetEase(Ease::InQuart);
  Tween::Jump(flying, bar.object().WorldPos(), 2, 1, 0.4f)
      .OnEnd([flying = Ref(flying), arrived = std::move(arrived)] {
        // Only the picture lingers; the effect comes at once on landing, 0.4 seconds after the
        // start.
        flying->DestroyAfter(1.5f);
        arrived();
      });
}

void BoostGameplay::UsingBoost5() {
  if (!CanUse(1)) return;
  const auto customers = Waiting();
  // Without anybody waiting the booster is kept.
  if (customers.empty()) return;
  LetTap(false);
  for (const Ref<CustomerObject>& customer : customers) {
    const Ref<HeartTimeLest> bar = customer->StatusObj->TimeLest;
    Send(ImgPrefab, 1, *bar, 0.4f, [bar] {
      if (bar) bar->AddTimesBoostPatience();
    });
  }
  // The buttons are locked for 2.4 seconds, so a quick second tap can't spend another booster.
  After("LetTap", 2.4f, [this] { LetTap(true); });
  After("Heard", 1.3f, [] { AudioManage::Play(&AudioManage::PlayUseBoostSound); });
  // One booster pays for all the customers, however many there are.
  Spend(1);
  ++GameSetting::Count_Pacitence;
}

void BoostGameplay::UsingBoost10() {
  if (!CanUse(2)) return;
  const auto customers = Waiting();
  if (customers.empty()) return;
  // Looks for the bar with the smallest timeTemp: of 12, 5 and 8 it takes the second. The first
  // customer is the starting point even with isfollow set; later ones with it are passed over, and
  // a tie keeps the earlier bar.
  Ref<HeartTimeLest> bar = customers[0]->StatusObj->TimeLest;
  for (const Ref<CustomerObject>& customer : customers) {
    const Ref<HeartTimeLest>& other = customer->StatusObj->TimeLest;
    if (!customer->isfollow && other->timeTemp < bar->timeTemp) bar = other;
  }
  // Tests and marks the bar in one step. If a cupcake is already on its way there, the tap ends
  // without spending one.
  if (std::exchange(bar->isCupcakeAnimationRunning, true)) return;
  LetTap(false);
  Send(imgBoost10, 2, *bar, 0.35f, [this, bar] {
    // Comes before the test, so the buttons work again even if the customer has left.
    LetTap(true);
    if (bar) bar->AddTimesBoost10();
  });
  After("Heard", 1.3f, [] { AudioManage::Play(&AudioManage::PlayUseBoostSound); });
  Spend(2);
}

// ---- Boosters chosen before the level ----

void BoostpriceEffect::OnStarted() {
  // Other numbers have no mark in the top bar, and the index below would leave the array.
  if (ID < 1 || ID > 3) return;
  const TopBar& display = *TopBar::instance;
  const Ref<Object>* marks[] = {&display.x2Coin, &display.noFire, &display.Boost26};
  const Ref<Object> mark = *marks[ID - 1];
  // Several stand side by side, and leave one after the other.
  object().pos.x += 130 * float(2 - ID);
  // An ID of 1 is shifted by 130 and leaves at once, 2 stays in place and leaves after 0.2
  // seconds, and 3 is shifted by -130 and leaves after 0.4.
  Tween::Follow(object(), {object().WorldPos(), {6.24f, -1.47f}, mark->WorldPos()}, 1, false)
      .SetEase(Ease::InQuad)
      .Delay(0.2f * float(ID - 1))
      .OnEnd([this, mark] {
        mark->SetActive(true);
        object().SetActive(false);
      });
}
