/*
 * Plays through the reward popups: the bar with its counters, the box that hands out rewards, the
 * entrance of boards, flying icons and the sound manager. The fixture creates the prefabs these
 * share, and Pass moves the stage on to the moments at which a state is checked. Several checks
 * look at the interval between a change of the balance and its appearance on the bar. Others
 * interrupt an animation halfway and expect the resting state to come back exactly.
 */
#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "engine/draw/Camera.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/ui/AudioManage.h"
#include "game/ui/popups/EFPopupBtn.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/BoxReward2020.h"
#include "game/ui/rewards/CoinGemEffect.h"
#include "game/ui/rewards/MiniTopbar.h"

class RewardsTest : public testing::Test {
 protected:
  Object& sounds = Templates::Create("Prefabs/AudioManage");
  Object& effects = Templates::Create("Prefabs/EffectController");
  MiniTopbar& bar = Templates::Create("Prefabs/MiniTopbar").Need<MiniTopbar>();

  // One test switches to world 2, and this setting outlives the fixture, so it is set afresh for
  // each test.
  RewardsTest() { GameSetting::IDWorldMap = 1; }
  // Counts down in frames of 20 ms. The limit of 0.001 swallows rounding leftovers that would
  // otherwise cost an extra frame.
  static void Pass(double seconds) {
    for (; seconds > 0.001; seconds -= 0.02) Stage::Frame(0.02);
  }
  // Lists the visible counters in the fixed order of the loop, each name followed by a blank,
  // hence the blank at the end of the expected strings.
  std::string Counters() const {
    std::string shown;
    for (const Ref<Object>& each : {bar.objCoin, bar.objGem, bar.objBoost, bar.objHeart})
      if (each->IsShown()) shown += each->Name() + " ";
    return shown;
  }
};

TEST_F(RewardsTest, EachPopupGetsItsCountersAndGivesThemBack) {
  bar.onHide(true);  // there was nothing to give back
  bar.onShow(true, true, true, false);
  EXPECT_EQ(Counters(), "Coins Gems ");
  EXPECT_EQ(bar.object().pos.y, -60);
  // A second request replaces the counters on view but remembers the earlier ones, so the next
  // hide returns to them and only the one after that closes the bar.
  bar.onShow(false, true, false, true);
  EXPECT_EQ(Counters(), "Gems Lives ");
  bar.onHide(true);
  EXPECT_EQ(Counters(), "Coins Gems ");
  EXPECT_TRUE(bar.show);
  bar.onHide(true);
  EXPECT_FALSE(bar.show);
  Pass(0.2);
  // The slide out is 0.2 s old here. It must be stopped, or it would still carry the bar off to
  // 135 after this call.
  bar.onShow(true, false, false, false);  // while it slides away
  Pass(1);
  EXPECT_EQ(bar.object().pos.y, -60);
  EXPECT_EQ(bar.objCoin->scale, Vec2(1, 1));
  bar.Hide();
  Pass(0.5);
  EXPECT_EQ(bar.object().pos.y, 135);
}

TEST_F(RewardsTest, CountersCountFromWhatTheyShow) {
  // Adding the difference brings the balance to exactly 100, whatever earlier tests left in it.
  GameConstan::AddGem("test", "", "", 100 - GameConstan::GetGem());
  bar.onShow(true, true, false, true);
  // The bar now shows 80 gems while the balance is 100. The update is asked for coins only, yet
  // the gems have to climb from 80 to 100 as well.
  bar.SetCurrentCoinGemBoost(GameConstan::GetCoin(), 80, 0, 5);
  Clock::SetScale(0);
  bar.UpdateTopbar(true, false, false, false);  // the gems count too
  // Still under way after 0.24 s, hence a range instead of a number. The game clock is at zero, so
  // the counting cannot depend on it.
  Pass(0.24);
  EXPECT_GT(std::stoi(bar.txtGem->text), 85);
  EXPECT_LT(std::stoi(bar.txtGem->text), 99);
  Pass(0.4);
  EXPECT_EQ(bar.txtGem->text, "100");
}

TEST_F(RewardsTest, AmountsAreWrittenByTheirKind) {
  auto& plain = Templates::Find("Prefab/EventRewardPopup")->FindDeep("Cell")->Copy().Need<ItemRewardPopup>();
  auto& boxed = Templates::Create("Prefabs/ItemRewardIAP2020").Need<ItemRewardIAP2020>();
  struct Case {
    REWARD_TYPE type;
    int amount;
    const char *plain, *boxed;
  };
  // The plain cell reads the amount of a heart reward as seconds: 3600 becomes 1h and 1800 becomes
  // 30m. Cards get an x in front, coins and gems stand bare.
  for (const Case& reward : {Case{REWARD_TYPE::Coins, 500, "500", "500"},
                             {REWARD_TYPE::Gems, 50, "50", "50"},
                             {REWARD_TYPE::HeartIntiny, 3600, "1h", "60h"},
                             {REWARD_TYPE::HeartIntiny, 1800, "30m", "30h"},
                             {REWARD_TYPE::Card, 1, "x1", "x1"}}) {
    plain.Type = boxed.Type = reward.type;
    EXPECT_EQ(plain.SetValueReward(reward.amount), reward.plain);
    EXPECT_EQ(boxed.SetValueReward(reward.amount), reward.boxed);
  }
  GameSetting::IDWorldMap = 2;
  EXPECT_EQ(plain.SetIcon(REWARD_TYPE::Coins), "Ui_topbarmap_coin2");
  // An avatar has an animation in place of a still picture, so the icon is switched off.
  plain.SetIcon(REWARD_TYPE::Avar_puppy_2);
  EXPECT_FALSE(plain.Icon->object().IsActive());
  EXPECT_EQ(plain.Avar_Anim->Current(), "avt2");
}

TEST_F(RewardsTest, ABoxSendsItsRewardsToTheirCounters) {
  Object::Create("Popups").Add<UIController>();
  const int before = GameConstan::GetGem();
  // From here on the fixture's bar must not be used; Open provides another, which is reached
  // through Instance.
  bar.object().Destroy();
  MiniTopbar::Open(true, true, false, true);
  const std::vector<Reward> rewards{{REWARD_TYPE::Gems, 20}, {REWARD_TYPE::Cupcake, 1}};
  // The gems are in the balance before the box appears. The bar still shows the old number until
  // they have flown there, so it lags behind the balance on purpose.
  GrantRewards(rewards, {});
  BoxReward2020::Present(rewards);
  Ref<BoxReward2020> box = BoxReward2020::Instance;
  Pass(1.5);
  box->btnBox->Click();
  Pass(2.5);
  const Text& gems = *MiniTopbar::Instance->txtGem;
  EXPECT_EQ(gems.text, Cat(before));
  box->btnTaptocontinue->Click();
  // 0.4 s after the tap the number is unchanged, at 1 s it has risen by 20, and at 1.1 s box and
  // bar are closed.
  Pass(0.4);
  EXPECT_EQ(gems.text, Cat(before));  // still on their way
  Pass(0.6);
  EXPECT_EQ(gems.text, Cat(before + 20));
  EXPECT_TRUE(MiniTopbar::Instance->show);
  Pass(0.1);
  EXPECT_FALSE(box);
  EXPECT_FALSE(MiniTopbar::Instance->show);
}

TEST_F(RewardsTest, AnEmptyBoxCloses) {
  Ref<BoxReward2020> box = Templates::Create("Prefabs/BoxReward").Need<BoxReward2020>();
  EXPECT_EQ(BoxReward2020::Instance, box);
  Pass(1.5);
  // The box takes clicks only after its entrance, so this makes sure that 1.5 s were enough.
  ASSERT_TRUE(box->btnBox->interactable);
  box->btnBox->Click();
  Pass(2.5);
  box->btnTaptocontinue->Click();
  Pass(0.7);
  EXPECT_FALSE(box);
  EXPECT_FALSE(BoxReward2020::Instance);
}

TEST_F(RewardsTest, WhatComesWhileABoxEmptiesGetsABoxOfItsOwn) {
  Object::Create("Popups").Add<UIController>();
  std::vector<Ref<BoxReward2020>> boxes;
  for (int i = 0; i < 3; ++i) {
    BoxReward2020::Present({{REWARD_TYPE::Cupcake, 1}});
    boxes.push_back(BoxReward2020::Instance);
    // Only the first box is on its way out, so the second reward needs a new box. The third joins
    // the second, which nobody has opened yet.
    if (i == 0) boxes[0]->Hide();
  }
  EXPECT_NE(boxes[0], boxes[1]);
  EXPECT_EQ(boxes[1], boxes[2]);  // not yet opened
}

TEST_F(RewardsTest, APopupComesBackAsItWasHoweverItWasClosed) {
  // Ten combinations: both speeds with five moments of closing, from two frames after opening to
  // long after the movement has ended.
  for (bool slow : {false, true})
    for (double closed : {0.04, 0.12, 0.3, 0.7, 3.}) {
      Object& board = Object::Create("Board");
      // Scale and position are set while the board is inactive, so the entrance starts from 0.8
      // and (30, -40) and has to return to them.
      board.SetActive(false);
      board.scale = {0.8f, 0.8f};
      Object& button = Object::Create("Button", &board);
      button.pos = {30, -40};
      auto& entrance = board.Add<EFPopupBtn>();
      entrance.ScalePopupSlow = slow;
      entrance.ScalePopupGradenScape = true;
      entrance.Btn.push_back({.Btn = button, .MoveType = MoveType::MoveDownToUp});
      // Repeated because an entrance that took a half-finished state for the resting one would
      // drift further with every round.
      for (int round = 0; round < 3; ++round) {
        board.SetActive(true);
        Pass(closed);
        board.SetActive(false);
      }
      board.SetActive(true);
      Pass(3);
      EXPECT_EQ(board.scale, Vec2(0.8f, 0.8f)) << closed;
      EXPECT_EQ(button.pos, Vec2(30, -40)) << closed;
      EXPECT_EQ(button.scale, Vec2(1, 1)) << closed;
    }
}

TEST_F(RewardsTest, AnIconThatFlewAwayIsBackWhenItIsShownAgain) {
  Object& from = Object::Create("near");
  Object& to = Object::Create("far");
  from.pos = {2, 2};
  to.pos = {5, 5};
  for (double shownAgain : {0.5, 1.5, 1.9, 3.}) {
    Object& icon = Object::Create("icon");
    icon.pos = {1, 1};
    auto& effect = icon.Add<CoinGemEffect>();
    effect.JumpEffect(from, &to);
    Pass(shownAgain);
    icon.SetActive(false);
    icon.SetActive(true);
    EXPECT_EQ(icon.pos, Vec2(1, 1)) << shownAgain;
    EXPECT_EQ(icon.scale, Vec2(1, 1)) << shownAgain;
    // A leftover tween would move or hide the icon within this second.
    Pass(1);
    EXPECT_TRUE(icon.IsActive());
    EXPECT_EQ(icon.pos, Vec2(1, 1)) << shownAgain;
  }
}

TEST_F(RewardsTest, SoundIsSilentInTheBackgroundAndComesBackAsThePlayerWantsIt) {
  auto& audio = *AudioManage::instance;
  audio.SettingMusic(false);
  // If the second pause saved the current values again, it would store -80 and a scale of 0, and
  // Resume would restore silence and standstill.
  for (int notice = 0; notice < 2; ++notice) Stage::Pause();  // a second one changes nothing
  for (Mixer group : {Mixer::SoundVol, Mixer::ClockVol}) EXPECT_EQ(Sound::GetMixer(group), -80);
  EXPECT_EQ(Clock::Scale(), 0);
  Stage::Resume();
  for (Mixer group : {Mixer::SoundVol, Mixer::ClockVol}) EXPECT_EQ(Sound::GetMixer(group), 0);
  // Music was off before the pause, so it stays at -80 while the other groups return to 0.
  EXPECT_EQ(Sound::GetMixer(Mixer::MusicVol), -80);
  EXPECT_EQ(Clock::Scale(), 1);
}

TEST(AudioManage, AnotherVersionOfTheGameLoadsItsTablesAnew) {
  struct Case {
    const char *before, *now;
    bool keeps;
  };
  // "1.2.10" begins with "1.2.1", so versions have to be compared whole and not by their
  // beginning.
  for (const Case& version :
       {Case{"1.2.1", "1.2.1", true}, {"1.2.1", "1.2.10", false}, {"", "1.2.1", false}}) {
    Preferences::SetText("CurrentVersion", version.before);
    Preferences::SetText("VersionDB", "7");
    // The version must be in place before the prefab is created, because the check of the tables
    // happens by the time Create returns.
    Device::version = version.now;
    Templates::Create("Prefabs/AudioManage");
    EXPECT_EQ(Preferences::Has("VersionDB"), version.keeps) << version.now;
    EXPECT_EQ(Preferences::Text("CurrentVersion"), version.now);
    Stage::Clear();
  }
}
