/*
 * Covers the components that put words on a label: styles, typing and rolling effects, counting
 * numbers, lengths of time, translated terms, drifting tips and values bound to events. The
 * fixture offers one object with a Text, to which a test adds the component it is about.
 * Components that read their fields when they are shown are wired up while their object is
 * inactive. After that Pass advances the stage in steps of 10 ms, and the label is read at the
 * moments that matter.
 */
#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/core/EventDispatcher.h"
#include "game/gallery/Labels.h"
#include "game/gallery/UIEffect.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/labels/TextEffects.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/labels/TipText.h"
#include "game/ui/motion/EventBindings.h"

namespace {
class TextsTest : public testing::Test {
 protected:
  Object& object = Object::Create("Canvas");
  Text& label = object.Add<Text>();

  static void Pass(double seconds) {
    for (double t = 0; t < seconds - 0.001; t += 0.01) Stage::Frame(0.01);
  }
};
}  // namespace

TEST_F(TextsTest, ALabelKeepsItsColourAndWordsWhenTheLanguageChanges) {
  const std::string folder = Cat(testing::TempDir(), "french", int(getpid()));
  // An empty table is enough to make French a language that can be chosen; its folder is added
  // behind the existing ones, which stay in use.
  Files::Write(folder + "/texts/French.json", "{}");
  std::vector<std::string> folders = Files::AssetFolders();
  folders.push_back(folder);
  Files::UseAssetFolders(folders);
  auto& style = object.Add<TextStyle>();
  struct Case {
    TYPE_TEXT type;
    uint32_t english, french;
  };
  // The two header looks have a colour of their own for French, the other two keep theirs.
  for (const Case& look : {Case{TYPE_TEXT::Content, 0xbd5837, 0xbd5837},
                           {TYPE_TEXT::AchieComplete, 0xffee54, 0xffee54},
                           {TYPE_TEXT::HeaderSpecial, 0xffffff, 0xcb0940},
                           {TYPE_TEXT::HeaderMega, 0xffffff, 0x6722e2}}) {
    style.ChangeStyleText(look.type);
    style.ChangeContent("Given");
    EXPECT_EQ(label.Style().color, Color::Hex(look.english)) << NameOf(look.type);
    I18nManager::ChangeLanguage("French");
    // Changing the language does not reach the style by itself here; the event tells it to apply
    // its look again. The given words must survive that.
    EventDispatcher::instance.Dispatch(EventName::ChangeLanguage, false);
    EXPECT_EQ(label.Style().color, Color::Hex(look.french)) << NameOf(look.type);
    EXPECT_EQ(style.GetCurrentContent(), "Given");
    I18nManager::ChangeLanguage("English");
    EventDispatcher::instance.Dispatch(EventName::ChangeLanguage, true);
    EXPECT_EQ(label.Style().color, Color::Hex(look.english)) << NameOf(look.type);
  }
  Files::Remove(folder);
}

TEST_F(TextsTest, AnOwnColourGoesWithTheOutlineOfALook) {
  auto& style = object.Add<TextStyle>();
  // Set before the looks are applied, so that the last check can show that neither of them touches
  // the alpha.
  label.SetAlpha(0.5f);
  style.ChangeStyleTextCustomize(TextStyle::colorRank1, TYPE_OUTLINE_SHADOW::ScoreLB);
  EXPECT_EQ(label.Style().color, TextStyle::colorRank1);
  EXPECT_EQ(label.Style().outlineColor, Color::Hex(0x0d53fa));
  style.ChangeStyleTextCustomize(TextStyle::colorRank1, TYPE_OUTLINE_SHADOW::None);
  EXPECT_EQ(label.Style().outline, 0);
  EXPECT_EQ(label.color.a, 0.5f);
}

// Whatever is typed, the button that waits for it appears.
TEST_F(TextsTest, TypingBeginsWithNothingAndEndsWithTheButton) {
  // Includes marks, a bare < and line breaks, since the finished text must equal the input
  // character for character.
  for (const char* words : {"", "Hello ", "<b>Hello</b> you", "a < b", "two\nlines\n"}) {
    Object& line = Object::Create("Line");
    line.SetActive(false);
    auto& text = line.Add<Text>();
    text.SetText(words);
    auto& typing = line.Add<TextEffect>();
    typing.btnOK = Object::Create("OK");
    line.SetActive(true);
    // True only for empty words: with nothing to type, the button is there at once.
    EXPECT_EQ(typing.btnOK->IsActive(), !*words);
    // 0.3 s, enough for 20 letters at 0.015 s each; the longest of the words has 16 characters,
    // marks included.
    Pass(0.015 * 20);
    EXPECT_TRUE(typing.btnOK->IsActive()) << words;
    EXPECT_EQ(text.Shown(), words);
  }
}

TEST_F(TextsTest, AStoryCallsThePlayerByName) {
  // The name carries a mark on purpose: it has to appear as typed and must not turn the rest of
  // the story bold.
  Preferences::SetText("fullName", "<b>Zoë");
  object.SetActive(false);
  auto& story = object.Add<UIEffect>();
  story.txtComplete = object.Add<TextStyle>();
  story.textutorial = Object::Create("Source").Add<TextStyle>();
  Text& source = story.textutorial->object().Add<Text>();
  story.btnNext = Object::Create("Next");
  story.btnNext->SetActive(false);
  // Whatever the label held before has to vanish on showing, before the first letter is typed.
  label.SetText("left over");
  object.SetActive(true);
  EXPECT_EQ(label.Shown(), "");
  source.SetText(Words::Get("TusDecorate11"));  // in the moment after it appeared
  Pass(5);
  EXPECT_TRUE(story.btnNext->IsActive());
  const std::string name = "<b>Zoë";
  const std::string expected = Words::Fill(source.text, {{"", name}});
  EXPECT_EQ(label.Written().LetterCount(), CountLetters(expected) + 1);  // the mark is shown as it was typed
}

TEST_F(TextsTest, RollingTextTellsWhenItIsAllThere) {
  label.SetText("Thank you");
  auto& rolling = object.Add<RollingTextFade>();
  rolling.txtContent = label;
  Pass(0.1);
  EXPECT_FALSE(RollingTextFade::isCompleteText);
  Pass(0.3);
  EXPECT_TRUE(RollingTextFade::isCompleteText);
  // The flag belongs to the class and not to one label, so hiding has to reset it; otherwise the
  // next text would count as complete from the start.
  object.SetActive(false);
  EXPECT_FALSE(RollingTextFade::isCompleteText);
}

TEST_F(TextsTest, NumbersCountToTheirTarget) {
  auto& counter = object.Add<CountingLabel>();
  counter.SetValue(100);
  int finished = 0;
  counter.CountTo(200, 1, [&] { ++finished; });
  // A count from 100 to 200 in 1 s is expected at 150 here, not at 155.
  Pass(0.55);
  EXPECT_EQ(label.text, "150");
  // The label does not jump at the call but gets to 50 within 0.15 s. The count it replaces never
  // reports, so finished ends at 1 and not at 2.
  counter.CountTo(50, 0, [&] { ++finished; });  // in place of the count before, and never in no time
  EXPECT_EQ(label.text, "150");
  Pass(0.15);
  EXPECT_EQ(label.text, "50");
  Pass(1);
  EXPECT_EQ(label.text, "50");
  EXPECT_EQ(finished, 1);
  // The target is already on the label, so the count ends early instead of taking its 3 s, and
  // still reports.
  counter.CountTo(50, 3, [&] { ++finished; });
  Pass(0.15);
  EXPECT_EQ(finished, 2);
}

TEST(Times, ARestAndALengthOfTimeReadTheSameEverywhere) {
  constexpr int minute = 60, hour = 60 * minute, day = 24 * hour;
  // Negative rests read as zero. Below an hour the short form drops the hours, so 3599 gives
  // 00:59:59 and 59:59; from a full day on both forms name days. The no-break space keeps number
  // and word on one line.
  for (auto [seconds, text, shortText] : {std::tuple{-5, "00:00:00", "00:00"},
                                          {hour - 1, "00:59:59", "59:59"},
                                          {hour, "01:00:00", "01:00:00"},
                                          {day - 1, "23:59:59", "23:59:59"},
                                          {day, "1\u00a0day", "1\u00a0day"},
                                          {2 * day, "2\u00a0days", "2\u00a0days"}}) {
    EXPECT_EQ(Countdown::Text(seconds), text);
    EXPECT_EQ(Countdown::Short(seconds), shortText);
  }
  // The second argument adds whole days: one day in seconds and 1 more make 2.
  EXPECT_EQ(Countdown::Text(day, 1), "2\u00a0days");
  // Hours are used only where they come out even, so 90 minutes stay 90m, and a day is written as
  // 24h.
  for (auto [seconds, text] : {std::pair{0, "0s"},
                               {6, "6s"},
                               {30 * minute, "30m"},
                               {90 * minute, "90m"},
                               {hour, "1h"},
                               {day, "24h"}})
    EXPECT_EQ(Countdown::Length(seconds), text);
}

TEST_F(TextsTest, TermsTakeValuesByNameAndUnknownOnesShowAsTheyAre) {
  I18nManager::SetLabelTerm(label, "ContentUnlockSocial");
  EXPECT_EQ(label.Shown(), "Teams and friends open at level {0}.");
  // Announces the error beforehand, so it has to stand before the call that raises it.
  ExpectError("No such term");
  I18nManager::SetLabelTerm(label, "No such term");
  EXPECT_EQ(label.Shown(), "No such term");
  I18nManager::SetLabelTerm(label, "");
  EXPECT_EQ(label.Shown(), "");
  // A name without a value keeps its braces, which makes a forgotten value visible on the screen.
  EXPECT_EQ(Words::Fill("Level {[lv]} of {[all]}", {{"lv", "5"}}), "Level 5 of {[all]}");
}

TEST_F(TextsTest, ATipDriftsAwayAndTellsThatItIsGone) {
  int gone = 0;
  // No parent is given, and the tip ends up under the fixture's object. The 300 at the end is the
  // width of its message.
  TipText::Create(nullptr, TipDirection::Up, "Popup/OK", {}, [&] { ++gone; }, {}, 300);
  ASSERT_EQ(object.ChildCount(), 1u);
  Object& message = *object.Child(0).FindDeep("Message");
  const float y = message.pos.y, height = message.Size().y;
  EXPECT_EQ(message.Size().x, 300);
  EXPECT_EQ(message.Need<Text>().Shown(), "OK");
  // By 0.9 s the message has risen more than 30 without changing its height. By 1.05 s the tip has
  // reported and is removed.
  Pass(0.9);
  EXPECT_GT(message.pos.y, y + 30);
  EXPECT_EQ(message.Size().y, height);
  EXPECT_EQ(gone, 0);
  Pass(0.15);
  EXPECT_EQ(gone, 1);
  EXPECT_EQ(object.ChildCount(), 0u);
}

TEST_F(TextsTest, ATipStaysUntilItCouldBeReadOrIsTapped) {
  // Left alone, this longer text stays past 2.7 s and is gone by 2.9 s. In the second round a tap
  // at 0.5 s ends it within the click, with no frame in between.
  for (double until : {2.7, 0.5}) {
    int gone = 0;
    TipText::Create(nullptr, TipDirection::Up, "Tutorial/InfinityHeart2", {}, [&] { ++gone; });
    Pass(until);
    EXPECT_EQ(gone, 0);
    if (until < 1) object.Child(0).FindDeep("Message")->Need<Button>().Click();
    else Pass(0.2);
    EXPECT_EQ(gone, 1);
  }
}

TEST_F(TextsTest, ScenesShowWhatEventsCarry) {
  object.SetActive(false);
  auto& binder = object.Add<EventDataBinder>();
  binder.eventName = "ChangeTextNumMail";
  binder.component = label;
  binder.field = "text";
  object.SetActive(true);
  struct Case {
    const char* formatter;
    int sent;
    const char* shown;
  };
  // Without a formatter the bare number is shown. N0 groups the thousands, so 1234567 becomes
  // 1,234,567, while -123 needs no comma.
  for (const Case& mail : {Case{"", 3, "3"},
                           {"{0} letters", 3, "3 letters"},
                           {"{0:N0}", 1234567, "1,234,567"},
                           {"{0:N0}", -123, "-123"}}) {
    // The first character serves as the switch: it is zero only for an empty formatter.
    binder.format = *mail.formatter;
    binder.formatter = mail.formatter;
    EventDispatcher::instance.Dispatch(EventName::ChangeTextNumMail, mail.sent);
    EXPECT_EQ(label.text, mail.shown);
  }
  // A hidden binder must not listen any more, so the 9 is ignored and the last value stays.
  object.SetActive(false);
  EventDispatcher::instance.Dispatch(EventName::ChangeTextNumMail, 9);
  EXPECT_EQ(label.text, "-123");
}
