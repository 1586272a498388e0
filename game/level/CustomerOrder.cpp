// What a customer orders, and what happens when it gets it.
#include <algorithm>

#include "engine/base/Text.h"
#include "game/app/GameController.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/data/LevelTables.h"
#include "game/level/CustomerObject.h"
#include "game/level/StatusObject.h"
#include "game/levelflow/TableEffects.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/AudioManage.h"
#include "game/ui/motion/SpineAnimations.h"

namespace {
constexpr int kFirstTips = 5;  // levels of world 1 that a player needs for tips

void CountAchievement(Award award) { DataManager::GetDataAchievement().AddScoreAchiment(award, 1); }

bool IsTournamentOn() {
  // World 1 also asks for a level reached there; in other worlds the event's time alone decides.
  return (GameSetting::IDWorldMap != 1 || GameData::OnGetLevel(1) >= GameSetting::LevelOpenEvent) &&
         GameSetting::CheckTimeEventFrom();
}
}  // namespace

void CustomerObject::LoadInfoOrder() {
  // Customers count from 1 and the table's keys from 0: customer 1 has key 0. Without a row the
  // dish numbers stay as they were.
  const auto order = GameSetting::_infoCusLevel.find(ID_Cus - 1);
  if (order != GameSetting::_infoCusLevel.end()) {
    ID_Food1 = order->second.IDFood1;
    ID_Food2 = order->second.IDFood2;
    ID_Food3 = order->second.IDFood3;
  }
  // Zeros leave no gap: dishes 5, 0 and 7 become {5, 7}, so 7 is in slot 1.
  for (int dish : {ID_Food1, ID_Food2, ID_Food3})
    if (dish != 0) ProductID.push_back(dish);
  LstIDFoodTemp = ProductID;
}

// An angry customer gives no tips. The others give those for all dishes with the last one.
void CustomerObject::SaveCoinServe(bool isSad, bool isAngry) {
  // The dish must have left ProductID before this call, or the last one isn't recognised. A sad
  // customer still tips, but doesn't count as happy.
  const bool satisfied = ProductID.empty() && !isAngry;
  if (satisfied && !isSad) GameSetting::AddScoreDailyTask(DailyTask::HappyCustomers, 1);
  GameSetting::Current_Coins += PriceFood;
  GameSetting::Coin_New_DW += PriceFood;
  // The exchange stands last so that the tips are marked as given only when they really are.
  if (!satisfied || GameData::OnGetLevel(1) < kFirstTips || std::exchange(isAddCoinTips, true)) return;
  GameSetting::AddScoreDailyTask(DailyTask::Tips, coinTipDW);
  GameSetting::Current_Coins += coinTipDW;
  const Vec2 place = StatusObj->TimeLest->CoinEffect->WorldPos() + Vec2{-1.1f, -1.3f};
  EventDispatcher::instance.Dispatch(EventName::InitCoinTips, CoinTips{coinTipDW, place, IndexLine == 3});
}

void CustomerObject::ServeProductDone(int id, int NumPriceFood, bool isPriceFood) {
  const auto served = std::ranges::find(LstIDFoodTemp, id);
  if (served == LstIDFoodTemp.end()) return;
  // Runs before the slot is marked, so that it still matches. With dishes {4, 4} both slots play
  // the effect, but only slot 0 becomes -1; the next 4 then finds slot 1. Marking instead of
  // erasing keeps the slots in line with the bubble.
  for (size_t slot = 0; slot < LstIDFoodTemp.size(); ++slot)
    if (LstIDFoodTemp[slot] == id) StatusObj->_dish[slot]->Need<HandEffect>().OnPlayEffectFood();
  *served = -1;
  const int slot = int(served - LstIDFoodTemp.begin());
  StatusObj->ActiveDoneOrder(slot, NumPriceFood, isPriceFood);
  Run(HideDish(slot));
  // After the last dish there is no bite; CusHappyDone has its own animation and sound.
  if (ProductID.empty()) return;
  Enjoy("eat");
  PlayClip(1);
}

// The dish is gulped down.
Sequence CustomerObject::HideDish(int slot) {
  const Ref<Object> dish = StatusObj->_dish[size_t(slot)];
  co_await Seconds(0.2);
  for (float size : {1.08f, 0.8f, 1.25f}) co_await Tween::Scale(*dish, size, 0.1f);
  co_await Tween::Scale(*dish, 0, 0.4f);
  GameSetting::AddScoreDailyTask(DailyTask::Dishes, 1);
  if (IsTournamentOn()) ++GameSetting::ScorePlus;
  CountAchievement(Award::Dishes);
  co_await Seconds(0.2);
  dish->SetActive(false);
}

void CustomerObject::ShowNumLikeTopbar(int numLike) {
  // However large the number is, one like is added, and once a visit.
  if (numLike <= 0 || std::exchange(isFlyLike, true)) return;
  ++GameSetting::Current_Likes;
  EventDispatcher::instance.Dispatch(EventName::FlyLikeGameplay, Ref(StatusObj->TimeLest->imgLike->object()));
  After("like", 1.9f, [] {
    CountAchievement(Award::Likes);
    GameSetting::AddScoreDailyTask(DailyTask::Likes, 1);
  });
}

void CustomerObject::CusHappyDone() {
  // The flag also keeps a CheckStateAnim left from an earlier dish from replacing the "happy"
  // loop.
  if (std::exchange(isServe, true)) return;
  if (GameSetting::IDRestaurant <= 2)
    MyFirebaseTracking::TrackServerCus(1, GameSetting::Num_Levels, IndexCustomer,
                                       Cat(ID_Food1, "_", ID_Food2, "_", ID_Food3));
  AudioManage::Play(&AudioManage::PlayOrderFinishSound);
  PlayClip(2);
  if (MoveTarget != Target::GOTOBAR) return;
  StopIdleCorotine();
  AnimationPlay("happy", true);
  if (PlayYummy* praise = object().GetBelow<PlayYummy>(); praise && !isSad && !isAngry) praise->PlayAnim();
  Run(ReceiveFoodDone());
}

Sequence CustomerObject::ReceiveFoodDone() {
  co_await Seconds(1.1);
  GameSetting::LstCusID.push_back(ID_Cus);
  CountAchievement(Award::Customers);
  isOrder = false;
  // It may have turned away during the wait. It is counted as a customer all the same, but doesn't
  // go on to payment from here.
  if (MoveTarget != Target::GOTOBAR) co_return;
  isPayment = true;
  PaymentEndTime();
}

void CustomerObject::PaymentEndTime() { Run(PaymentClick()); }

Sequence CustomerObject::PaymentClick() {
  co_await Seconds(0.6);
  // Without a tutorial this passes at once; otherwise the customer stays until the tutorial lets
  // it go.
  co_await Until([] { return !TutorialManage::Instance || !TutorialManage::Instance->DontMoveCus; });
  DoneLest();
}
