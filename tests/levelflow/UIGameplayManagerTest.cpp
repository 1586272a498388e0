// The way back to the map when a level is over.
#include "game/levelflow/UIGameplayManager.h"

#include <gtest/gtest.h>

#include "engine/draw/Writing.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "game/app/LoadingNew.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/services/SkeletonIRVExample.h"
#include "game/shop/WelcomeOffers.h"
#include "game/ui/popups/UIController.h"

// The host stands alone on the stage, without a shop or customers, since only the steps after a
// level are tested.
class UIGameplayManagerTest : public testing::Test {
 protected:
  UIGameplayManagerTest() {
    TextStyles::Load();
    Scenes::SetNames({"", "Demo", "Look"});
    GameSetting::IDWorldMap = 1;
  }
  ~UIGameplayManagerTest() override { Stage::Clear(); }

  // A level's host without a restaurant.
  UIGameplayManager& Open() {
    // Open is also called inside loops, so popups and covers of the case before have to go first.
    Stage::Clear();
    // This mark is static and does not go with the stage; a way to the map begun in one case would
    // otherwise still show in the next.
    LoadingNew::isStartLoading = false;
    // Open resets the restaurant, so a test that needs one must set it after this call.
    GameSetting::IDRestaurant = 0;
    Object& level = Object::Create("level");
    level.Add<UIController>();
    Templates::Create("Prefab/LoadingNew", &level);
    UIGameplayManager& host = level.Add<UIGameplayManager>();
    // The host's own object serves as the place for popups, which therefore appear as its
    // children.
    host._canvasScaler = level;
    return host;
  }
};

TEST_F(UIGameplayManagerTest, OffersAPackNowAndThenBeforeTheMap) {
  struct Case {
    const char* why;
    int restaurant, reached, ends;  // levels that ended since the last offer
    bool seen, bought;
    int secondsLeft;  // of the mega pack
    bool offer;
    bool online = true;
  };
  GameSetting::SP_On = 1;
  // Four levels have to end between two offers: 3 are too few, 4 are enough.
  GameSetting::SP_Num = 4;
  // Each row that gets no offer fails on one condition. In restaurant 2 the first offer comes at
  // reached level 11 even with no level ended, as it was not seen before. In restaurant 3 two
  // packs are bought, so only the mega pack's remaining seconds decide.
  for (const Case& c : {Case{"the first restaurant has none", 1, 30, 9, false, false, 100, false},
                        {"it opens at a level", 2, 10, 9, false, false, 100, false},
                        {"the first time", 2, 11, 0, false, false, 100, true},
                        {"too early for another one", 2, 30, 3, true, false, 100, false},
                        {"time for another one", 2, 30, 4, true, false, 100, true},
                        {"it can't be bought now", 2, 30, 4, true, false, 100, false, false},
                        {"one is left", 3, 30, 4, true, true, 100, true},
                        {"all are bought or over", 3, 30, 4, true, true, 0, false}}) {
    UIGameplayManager& host = Open();
    GameSetting::IDRestaurant = c.restaurant;
    GameSetting::_showSP = c.ends;
    GameData::OnSetLevelUnlock(1, c.reached);
    auto set = [&](const char* key, bool on, const std::string& value) {
      // Preferences outlive a case, so a key that is off must be deleted and not just left
      // unwritten.
      if (on) Preferences::SetText(Cat(key, c.restaurant), value);
      else Preferences::Delete(Cat(key, c.restaurant));
    };
    set("FIRST_SHOW_WELCOME_PACK_", c.seen, "Ok");
    set("BUY_STARTER_PACK_", c.bought, "Ok");
    set("BUY_SPECIAL_OFFER_", c.bought, "Ok");
    set("COUNT_DOWN_TIMER_MEGA_PACK_1_", true,
        GameSetting::ConvertTimeToString(DateTime::Now().AddSeconds(c.secondsLeft)));
    host.object().Add<SkeletonIRVExample>();
    GameSetting::isLoadIAPDone = true;
    Network::SwitchOn(c.online);
    host.CheckShowWelcomePack();
    EXPECT_EQ(bool(Object::FindAny<WelcomeOffer>()), c.offer) << c.why;
    // Exactly one of two things happens: the offer opens, or the way to the map begins.
    EXPECT_EQ(LoadingNew::isStartLoading, !c.offer) << c.why;
  }
}

TEST_F(UIGameplayManagerTest, CountsReturnsUpToTheOfferWithoutAdverts) {
  GameSetting::showNoAds = true;
  // A count of 3 goes on to 4, while 10 is past the limit and starts again from 0.
  for (auto [before, after] : {std::pair{10, 0}, {0, 0}, {3, 4}}) {
    GameSetting::NoAdsCount = before;
    Open().CheckBackMap();
    EXPECT_EQ(GameSetting::NoAdsCount, after);
  }
}

TEST_F(UIGameplayManagerTest, KeepsItsPopupsUntilTheyGo) {
  UIGameplayManager& host = Open();
  auto count = [&] { return host.object().ChildCount(); };
  const size_t before = count();
  host.onShowWarningLose();
  host.onShowWarningLose();
  // The second call finds the popup still open and adds no other.
  EXPECT_EQ(count(), before + 1);
  // The new popup is the child at index before, as it was added last. Once it is gone, the host
  // must notice that and make another.
  host.object().Child(before).Destroy();
  host.onShowWarningLose();
  EXPECT_EQ(count(), before + 1);
}
