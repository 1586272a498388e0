// The question whether the player likes the game, and the mail of who does not.
#include "engine/base/Text.h"
#include "engine/draw/Writing.h"
#include "engine/network/Http.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "game/app/RateScript.h"
#include "game/app/SupportMail.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataLoginUtils.h"
#include "game/services/SkeletonIRVExample.h"
#include "game/ui/popups/UIController.h"

#include <gtest/gtest.h>

// The brace list holds one row per tap: the method, whether the network is on, whether "Rate" ends
// up stored as OK, and whether the prompt stays open. Rating offline is the row that changes
// nothing and leaves the prompt up, while the mail counts as an answer even offline. NoThanks and
// HideRate close the prompt but store nothing.
TEST(RateScript, OnlyAnAnswerEndsTheAsking) {
  TextStyles::Load();
  Object& scene = Object::Create("scene");
  scene.Add<UIController>();
  scene.Add<SkeletonIRVExample>();
  struct Case {
    void (RateScript::*answer)();
    bool online, done, open;
  };
  for (auto [answer, online, done, open] : {Case{&RateScript::Rate, true, true, false},
                                            {&RateScript::Rate, false, false, true},
                                            {&RateScript::SendEmail, true, true, false},
                                            {&RateScript::SendEmail, false, true, false},
                                            {&RateScript::NoThanks, true, false, false},
                                            {&RateScript::HideRate, true, false, false}}) {
    // Cleared for each row, since an OK kept from the row before would spoil those that expect
    // nothing stored.
    Preferences::Delete("Rate");
    Network::SwitchOn(online);
    RateScript& prompt = Templates::Create("UI/Gameplay/Rate", &scene).Need<RateScript>();
    (prompt.*answer)();
    EXPECT_EQ(Preferences::Text("Rate"), done ? "OK" : "");
    EXPECT_EQ(prompt.object().IsActive(), open);
  }
  Network::SwitchOn(true);
  Stage::Clear();
}

TEST(SupportMail, TellsWhoWrites) {
  DataLoginUtils::SyncFullName = "Ana";
  GameSetting::IDWorldMap = 2;
  GameData::OnSetLevelUnlock(2, 17);
  const std::string mail = SupportMail::Feedback();
  EXPECT_NE(mail.find("[UserID:]0 --  -- Ana\n[User:]KM\n[Current Level:]17\n[Current World:]2\n"), mail.npos)
      << mail;
  // With Num_Levels at 5 the mail names 5, although world 2 is still unlocked up to 17.
  GameSetting::Num_Levels = 5;
  EXPECT_NE(SupportMail::Feedback().find("[Current Level:]5\n"), mail.npos);
}
