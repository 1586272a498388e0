/*
 * Puts customers through a visit: taking a seat, losing patience, paying, giving likes, pausing
 * and leaving. Most tests set values in GameSetting, show the scene with Open and let game time
 * pass with Wait, while Serve takes the place of a kitchen. Seats are read through At, which gives
 * null until somebody sits there, so a test waits for the seat before it touches patience or mood.
 * One test enters a real level instead, because it needs the door and the drawn picture.
 */
#include "engine/draw/Screen.h"
#include "game/core/GameData.h"
#include "game/data/Common.h"
#include "game/data/DataManager.h"
#include "game/kitchen/KitchenEffects.h"
#include "tests/level/Shop.h"
#include "tests/play/Level.h"

class CustomerTest : public Shop {
 protected:
  static void Serve(int dish) {
    GameManage::Instance->ServeCustomer(dish, {}, {}, nullptr, false, false, true);
  }
  // Gives a reference, so a test can write timeTemp and skip the waiting. The seat must be taken,
  // as the result of At is used unchecked.
  static HeartTimeLest& PatienceAt(int seat) { return *At(seat)->StatusObj->TimeLest; }
  static int Achieved(int type) { return DataManager::GetDataAchievement().GetScoreAchiment(type); }
  static std::string Mood(int seat) { return At(seat)->ObjSkeleton->Current(); }
  // Until somebody sits there.
  void WaitFor(int seat) {
    // Each turn runs one frame of 1/60 second, so this gives up after about ten seconds of game
    // time.
    for (int tries = 0; !At(seat) && tries < 600; ++tries) Wait(0.01f);
    ASSERT_TRUE(At(seat)) << seat;
  }
};

TEST_F(CustomerTest, TakesTheFirstFreeSeatInTheOrderOfSight) {
  for (ModeMove way : {ModeMove::MOVE_HORIZONTAL, ModeMove::MOVE_OUTDOOR}) {
    GameSetting::_modeMoveCus = way;
    Open({{0, 1}});
    Wait(9);
    // Indexed by seat, with the number of the visit as value: the first customer goes to seat 1,
    // the second to seat 2, the third to seat 0 and the fourth to seat 3. That is why the tests
    // with a single customer look at seat 1.
    const int visits[] = {3, 1, 2, 4};
    for (int seat = 0; seat < 4; ++seat) {
      ASSERT_TRUE(At(seat)) << seat;
      EXPECT_EQ(At(seat)->IndexCustomer, visits[seat]) << seat;
      EXPECT_EQ(At(seat)->object().scale, (Vec2{1, 1}));
    }
  }
}

TEST_F(CustomerTest, IsSeenOutdoorsAndOpensTheDoorOfTheDonutShop) {
  EnterLevel(3, 1, [] { GameSetting::_modeMoveCus = ModeMove::MOVE_OUTDOOR; });
  Wait(0.1f);
  ASSERT_TRUE(DoorEffect::Intance);
  const Object& door = *DoorEffect::Intance->DoorRight;
  // Stops at the first frame in which the door has turned at all; the check below then wants the
  // turn to be positive.
  for (int frame = 0; frame < 900 && door.turn.y == 0; ++frame) Wait(0.01f);
  ASSERT_GT(door.turn.y, 0);

  Object& body = GameSetting::LstCustomerCreate.at(0)->ObjSkeleton->object();
  // The probed point lies 50 units above the origin of the body, converted to screen coordinates.
  const Vec2 face = Screen::ToScreen(body) * Vec2{0, 50}, size = Screen::Size();
  auto color = [&] {
    Screen::Draw();
    // The pixels are one flat array of rows, counted from the edge opposite to face.y. On a screen
    // of 1334 x 750 the point (600, 300) is in row 450, at index 450 * 1334 + 600 = 600900.
    return Screen::Pixels().at(size_t(size.y - face.y) * size_t(size.x) + size_t(face.x));
  };
  const uint32_t seen = color();
  // With the body switched off the same pixel must change. If something in front covered the
  // customer, both colours would be equal.
  body.SetActive(false);
  EXPECT_NE(color(), seen);
}

TEST_F(CustomerTest, BecomesSadThenAngryThenLeaves) {
  GameSetting::TimeCreateCustomer = 60;  // nobody else
  Open({{0, 1}, {0, 1}});
  WaitFor(1);
  // Kept as a reference because At(1) becomes null once the customer leaves, while the object is
  // still checked at the end.
  CustomerObject& customer = *At(1);
  // Patience starts at the 20 seconds set by Shop. After 9 seconds 11 are left and it is calm,
  // with 9 left it is sad, with 4 left angry, and after 21 seconds it has given up.
  Wait(9);
  EXPECT_FALSE(customer.isSad || customer.isAngry);
  Wait(2);
  EXPECT_TRUE(customer.isSad && !customer.isAngry);
  EXPECT_EQ(Mood(1), "sad");
  Wait(5);
  EXPECT_TRUE(customer.isAngry && !customer.isSad);
  EXPECT_EQ(Mood(1), "angry");
  EXPECT_FALSE(GameSetting::isHungry);
  Wait(5);
  EXPECT_TRUE(GameSetting::isHungry);
  EXPECT_FALSE(At(1));
  EXPECT_FALSE(GameManage::Instance->lstBar[1]->IsLock);
  EXPECT_EQ(GameManage::Instance->CountCusInit, 0);
  Wait(3);
  EXPECT_FALSE(customer.isActive);
  EXPECT_TRUE(GameSetting::LstCustomerCreate.empty());
}

TEST_F(CustomerTest, PartOfAnOrderGivesPatienceBack) {
  GameSetting::calExtraTime = 10;
  Open({{0, 1, 2}});
  WaitFor(1);
  PatienceAt(1).timeTemp = 4;
  Wait(0.1f);
  EXPECT_TRUE(At(1)->isAngry);
  Serve(2);
  // 4 seconds, less the 0.1 waited, plus the extra 10 make 13.9. The tolerance covers the rounding
  // of the wait to whole frames.
  EXPECT_NEAR(PatienceAt(1).timeTemp, 13.9f, 0.05f);
  EXPECT_FALSE(At(1)->isAngry || At(1)->isSad);
  PatienceAt(1).timeTemp = 15;
  PatienceAt(1).AddTimes(10);
  EXPECT_EQ(PatienceAt(1).timeTemp, 20);  // never more than it had
}

TEST_F(CustomerTest, BoostersFillItsPatience) {
  GameSetting::Type_Level = 3;
  for (bool cupcake : {true, false}) {
    Open({{0, 1}});
    WaitFor(1);
    HeartTimeLest& patience = PatienceAt(1);
    patience.timeTemp = 4;
    Wait(0.1f);
    patience.isCupcakeAnimationRunning = cupcake;
    if (cupcake) patience.AddTimesBoost10();
    else patience.AddTimesBoostPatience();
    // Compared exactly, without a tolerance, so even one frame of running time shows as a
    // difference.
    const float before = patience.timeTemp;
    Wait(0.3f);
    EXPECT_EQ(patience.timeTemp == before, cupcake);  // it stands still only for a cupcake
    Wait(1);
    EXPECT_GT(patience.timeTemp, 19);
    EXPECT_TRUE(patience.imgLike->object().IsShown());
    EXPECT_FALSE(At(1)->isAngry);
    EXPECT_EQ(Mood(1), "idle");
  }
}

TEST_F(CustomerTest, PaysByItsMood) {
  struct Case {
    int level;       // of the player
    float patience;  // seconds left of 20
    bool tips;
  };
  Common::DonutJuice_Price = 7;
  GameSetting::IDRestaurant = 1;
  // With a tip of zero the cases with and without tips would expect the same sum.
  ASSERT_GT(Common::GetCoinTips(1), 0);
  // Level 5 with 8 seconds left still brings a tip, although the customer is sad by then; with 4
  // left it is angry and pays only the price. At level 4 even full patience brings none.
  for (Case one : {Case{5, 20, true}, {5, 8, true}, {5, 4, false}, {4, 20, false}}) {
    GameData::OnSetLevelUnlock(1, one.level);
    Open({{0, 1}});
    WaitFor(1);
    PatienceAt(1).timeTemp = one.patience;
    // Gives the customer a few frames to take its mood from the patience just written, before it
    // is served.
    Wait(0.1f);
    Serve(1);
    EXPECT_EQ(GameSetting::Coin_New_DW, Common::GetPrice(1, 1));
    EXPECT_EQ(GameSetting::Current_Coins, Common::GetPrice(1, 1) + (one.tips ? Common::GetCoinTips(1) : 0))
        << one.level << ' ' << one.patience;
  }
}

TEST_F(CustomerTest, FinishesAnOrderOnceAlsoWhenItsLastDishesComeTogether) {
  // The numbers after the first are the dishes, so this customer wants dish 3 twice.
  Open({{0, 3, 3}});
  WaitFor(1);
  CustomerObject& customer = *At(1);
  // Less than one frame of 1/60 second: if patience went on after the order is complete, the next
  // frame would make the customer leave hungry.
  PatienceAt(1).timeTemp = 0.01f;  // and patience stops at once
  Serve(3);
  Serve(3);
  Serve(3);  // nobody wants a third one
  EXPECT_EQ(GameSetting::Current_Dishes, 2);
  Wait(1.3f);
  EXPECT_TRUE(customer.isServe);
  EXPECT_EQ(GameSetting::LstCusID, std::vector{1});
  EXPECT_EQ(Achieved(3), 1);
  EXPECT_EQ(Achieved(24), 2);
  Wait(1);
  EXPECT_FALSE(GameSetting::isHungry);
  EXPECT_EQ(customer.MoveTarget, CustomerTarget::DONTSERVE);
}

TEST_F(CustomerTest, GivesALikeOnlyWhileItIsCalm) {
  GameSetting::Type_Level = 3;
  for (bool calm : {true, false}) {
    Open({{0, 1}});
    WaitFor(1);
    EXPECT_TRUE(PatienceAt(1).imgLike->object().IsShown());
    // 9 of 20 seconds is already in the sad range, which costs the like.
    if (!calm) PatienceAt(1).timeTemp = 9;
    Wait(0.1f);
    EXPECT_EQ(PatienceAt(1).MaxLike, calm);
    EXPECT_EQ(PatienceAt(1).imgLike->object().IsShown(), calm);
    At(1)->ShowNumLikeTopbar(PatienceAt(1).MaxLike);
    // The second call must add nothing: the count stays at 1 for a calm customer and at 0 for the
    // other.
    At(1)->ShowNumLikeTopbar(PatienceAt(1).MaxLike);
    EXPECT_EQ(GameSetting::Current_Likes, calm);
  }
}

TEST_F(CustomerTest, StandsStillDuringAPauseAndThenWalksOn) {
  for (ModeMove way : {ModeMove::MOVE_HORIZONTAL, ModeMove::MOVE_OUTDOOR}) {
    GameSetting::_modeMoveCus = way;
    Open({{0, 1}});
    Wait(2.2f);
    ASSERT_FALSE(GameSetting::LstCustomerCreate.empty());
    CustomerObject& customer = *GameSetting::LstCustomerCreate[0];
    const Vec2 place = customer.object().pos;
    GameSetting::OnPauseGame();
    Wait(0.1f);  // shorter than a step
    EXPECT_EQ(customer.object().pos, place);
    GameSetting::UnPauseGame();
    // One step at a time: it never jumps, and arrives.
    Vec2 last = place;
    for (int frame = 0; frame < 400 && !customer.isOrder; ++frame) {
      Wait(0.01f);
      // On the way a frame may move it by less than 10 units. Only the frame in which it arrives,
      // when isOrder turns true, may move it further, up to 100.
      EXPECT_LT((customer.object().pos - last).Length(), customer.isOrder ? 100 : 10);
      last = customer.object().pos;
    }
    EXPECT_TRUE(customer.isOrder);
  }
}

TEST_F(CustomerTest, FreesItsSeatWhenItIsSentAwayOnItsWay) {
  Open({{0, 1}});
  Wait(1.8f);
  // The seat is locked while its customer is still walking, so At(1) is null although nobody else
  // can take it. Leaving at this point has to undo the lock as well.
  ASSERT_TRUE(GameManage::Instance->lstBar[1]->IsLock);
  ASSERT_FALSE(At(1));
  GameSetting::LstCustomerCreate[0]->ExitTimeLest(false);
  EXPECT_FALSE(GameManage::Instance->lstBar[1]->IsLock);
  Wait(1);
  ASSERT_TRUE(GameManage::Instance->lstBar[1]->IsLock);  // the next one has taken it
  GameSetting::DestroyAllCus();
  for (const auto& seat : GameManage::Instance->lstBar) EXPECT_FALSE(seat->IsLock);
}
