// Who comes into the restaurant, and when.
#include "tests/level/Shop.h"

class SpawnTest : public Shop {
 protected:
  // Those who sit at the counter leave at once.
  static void SendAway() {
    // Without free seats the four places would fill up and no further customer could come.
    for (const Ref<BarClick>& seat : GameManage::Instance->lstBar)
      if (seat->ObjCustomerCurrent) seat->ObjCustomerCurrent->ExitTimeLest(false);
  }
  static int Visits() { return GameManage::Instance->IndexCustomerWait; }
};

TEST_F(SpawnTest, OrdersGoOnFromTheSecondAfterTheLast) {
  struct Case {
    int orders;
    std::vector<int> given;
  };
  // With three orders the first is given only once: 1, 2, 3 and then 2, 3, 2. A single order has
  // no second, so it is repeated.
  for (const Case& one : {Case{3, {1, 2, 3, 2, 3, 2}}, Case{1, {1, 1, 1, 1, 1, 1}}}) {
    Open(std::vector<InfoCustomer>(size_t(one.orders), {0, 1}));
    std::vector<int> given;
    for (int tries = 0; given.size() < 6 && tries < 1000; ++tries) {
      Wait(0.1f);
      if (Visits() > int(given.size())) given.push_back(GameManage::Instance->CountCusTus);
      SendAway();
    }
    EXPECT_EQ(given, one.given);
  }
}

TEST_F(SpawnTest, SeatsThatWereTakenForLongAreFilledAtOnce) {
  Open({{0, 1}});
  // Patience of 100 seconds outlasts the wait of 40, so no seat becomes free by itself.
  GameSetting::TIME_CUS = 100;
  GameSetting::TimeCreateCustomer = 5;
  Wait(40);  // the fourth has come after 16.5 seconds
  ASSERT_EQ(Visits(), 4);
  for (int seat = 0; seat < 4; ++seat) {
    At(seat)->ExitTimeLest(false);
    Wait(0.2f);
    // With 5 seconds between customers a 0.2 second wait would normally bring nobody. The time
    // that passed while the counter was full already counts, for each of the four seats.
    EXPECT_EQ(Visits(), 5 + seat);
  }
}

TEST_F(SpawnTest, WaitsWhileAllCustomersAreInUse) {
  Open({{0, 1}});
  // Marks all customers as in use; one free again is enough for the next visit.
  for (const Ref<CustomerObject>& customer : UIGameplayManager::Instance->lstCustomer)
    customer->isActive = true;
  Wait(5);
  EXPECT_EQ(Visits(), 0);
  EXPECT_EQ(GameManage::Instance->CountCusInit, 0);
  UIGameplayManager::Instance->lstCustomer[7]->isActive = false;
  Wait(0.2f);
  EXPECT_EQ(Visits(), 1);
}
