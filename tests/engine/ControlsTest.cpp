/*
 * Drives buttons, lists, fields, layouts and other controls with one simulated finger, then reads
 * back their state and the events they raised. SetUp makes Taps::Step the stage's input, so what
 * is given to Taps takes effect when a frame runs; that is why the finger's helpers end with one.
 * Make puts a control on the canvas, Count listens to an event, and Frames lets time pass at 0.02
 * s a frame, which glides, double clicks and particles depend on.
 */
#include <gtest/gtest.h>

#include "engine/controls/Button.h"
#include "engine/controls/Cover.h"
#include "engine/controls/EventTrigger.h"
#include "engine/controls/Layout.h"
#include "engine/controls/Particles.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/RecycledList.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/Taps.h"
#include "engine/controls/TextInput.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Stage.h"
#include "engine/time/Clock.h"

// A canvas of 1334 by 750 whose middle is 0 0, and one finger.
class ControlsTest : public testing::Test {
 protected:
  Object& canvas = Object::Create("Canvas");

  void SetUp() override {
    Screen::SetSize(1334, 750);
    canvas.Add<Canvas>();
    Stage::input = Taps::Step;
    Frames(16);
  }

  template <class T>
  T& Make(std::string_view name, Vec2 pos, Vec2 size, Object* parent = nullptr) {
    Object& object = Object::Create(name, parent ? parent : &canvas);
    object.pos = pos;
    object.SetSize(size);
    return object.Add<T>();
  }
  static void Frames(int count) {
    while (count-- > 0) Stage::Frame(0.02);
  }
  // Half of 1334 by 750 is added, so the canvas's 0 0 is 667 375 on the screen, with y going up on
  // both.
  static Vec2 At(Vec2 point) { return point + Vec2{667, 375}; }
  static void Press(Vec2 point) { Taps::Press(0, At(point)), Frames(1); }
  static void Move(Vec2 point) { Taps::Move(0, At(point)), Frames(1); }
  static void Release() { Taps::Release(0), Frames(1); }
  static void Click(Vec2 point) { Frames(16), Press(point), Release(); }  // no part of a double click
};

struct Count {
  int times = 0;
  // The listener holds this Count's address, so it must neither move nor end while the event can
  // still fire.
  void Of(Event& event) {
    event.Add([this] { ++times; });
  }
};

TEST_F(ControlsTest, TheTopmostButtonTakesTheTap) {
  Count lower, upper;
  lower.Of(Make<Button>("Lower", {}, {300, 300}).onClick);
  Button& over = Make<Button>("Upper", {}, {100, 100});
  upper.Of(over.onClick);

  Click({});
  EXPECT_EQ(upper.times, 1);
  EXPECT_EQ(lower.times, 0);

  over.interactable = false;  // still in the way
  Click({});
  EXPECT_EQ(upper.times + lower.times, 1);

  over.object().SetActive(false);
  Click({});
  EXPECT_EQ(lower.times, 1);
}

TEST_F(ControlsTest, AClickEndsWhereItBegan) {
  Count clicks, releases;
  Button& button = Make<Button>("Button", {}, {100, 100});
  clicks.Of(button.onClick);
  releases.Of(button.onReleased);

  // The button reaches to 50, so 200 is off it: a release but no click.
  Press({});
  Move({200, 0});
  Release();
  EXPECT_EQ(clicks.times, 0);
  EXPECT_EQ(releases.times, 1);

  Press({-40, 0});  // a clumsy finger is no drag
  Move({40, 10});
  Release();
  EXPECT_EQ(clicks.times, 1);

  // A cancelled tap counts as released, the third time here, but clicks nothing.
  Press({});
  Taps::Cancel();
  Frames(1);
  EXPECT_EQ(clicks.times, 1);
  EXPECT_EQ(releases.times, 3);
}

TEST_F(ControlsTest, BlockedTapsReachNothing) {
  Count clicks;
  clicks.Of(Make<Button>("Button", {}, {100, 100}).onClick);
  // Blocks are counted: two of them and one Unblock leave one in force.
  Taps::Block();
  Taps::Block();
  Taps::Unblock();
  Click({});
  EXPECT_EQ(clicks.times, 0);
  Taps::Unblock();
  Click({});
  EXPECT_EQ(clicks.times, 1);
}

TEST_F(ControlsTest, AButtonMayDestroyItselfAndItsNeighboursInAClick) {
  Button& button = Make<Button>("Button", {}, {100, 100});
  // The canvas takes the button down with it while the button's own event is being raised. The
  // canvas member must not be used afterwards.
  button.onClick.Add([this] { canvas.Destroy(); });
  Click({});
  EXPECT_EQ(Object::FindAny("Button"), nullptr);
}

TEST_F(ControlsTest, ADoubleClickThatClosesSomethingMissesWhatLiesBeneath) {
  Count lower;
  lower.Of(Make<Button>("Lower", {}, {300, 300}).onClick);
  Button& close = Make<Button>("Close", {}, {100, 100});
  close.onClick.Add([&close] { close.object().SetActive(false); });

  Click({});
  // No wait here: the second tap lands where Close just was and is dropped, not handed to Lower.
  // The next one is 100 away, off Close but still on Lower, which reaches to 150, and counts.
  Press({}), Release();
  EXPECT_EQ(lower.times, 0);
  Press({100, 0}), Release();
  EXPECT_EQ(lower.times, 1) << "elsewhere";
  Click({});
  EXPECT_EQ(lower.times, 2) << "later";
}

TEST_F(ControlsTest, ADragInsideAButtonMovesTheListAroundIt) {
  ScrollView& view = Make<ScrollView>("View", {}, {400, 300});
  Object& content = Object::Create("Content", &view.object());
  content.SetSize({400, 900});
  Button& button = Make<Button>("Button", {}, {100, 100}, &content);
  Count clicks, scrolls;
  clicks.Of(button.onClick);
  scrolls.Of(view.onScrolled);
  Frames(1);
  // At half way the middle of the content lies in the middle of the view, which puts the button
  // under the finger and leaves 300 to scroll on either side.
  view.SetPart(0.5f);
  Frames(1);
  scrolls.times = 0;
  float before = content.pos.y;

  Press({});
  Move({0, 60});
  EXPECT_NEAR(content.pos.y, before + 60, 0.01f);
  EXPECT_GT(scrolls.times, 0);
  Release();
  EXPECT_EQ(clicks.times, 0);

  Frames(200);  // it glides on and comes to rest inside
  EXPECT_GT(content.pos.y, before + 60);
  EXPECT_EQ(view.Overshoot(), Vec2());

  view.SetPart(0);
  // Part 0 is the lower end, so a drag upwards pulls the content past it; let go, it springs back.
  Press({});
  Move({0, 500});
  EXPECT_NE(view.Overshoot(), Vec2());
  Release();
  Frames(200);
  EXPECT_FLOAT_EQ(view.Part(), 0);

  view.ScrollTo(1, 0.1f);
  Frames(10);
  EXPECT_FLOAT_EQ(view.Part(), 1);
}

TEST_F(ControlsTest, ADragAcrossAListMovesThePageAroundIt) {
  ScrollView& page = Make<ScrollView>("Page", {}, {400, 300});
  page.horizontal = true;
  page.vertical = false;
  Object& pages = Object::Create("Pages", &page.object());
  pages.SetSize({1200, 300});
  ScrollView& list = Make<ScrollView>("List", {}, {1200, 300}, &pages);
  Object& rows = Object::Create("Rows", &list.object());
  rows.SetSize({1200, 900});
  Frames(1);
  float start = list.Part();

  // The finger starts on the list but goes more sideways than up, so the page gets the drag. The
  // page can scroll by 1200 - 400 = 800, hence 100 / 800.
  Press({});
  Move({-100, 10});
  EXPECT_NEAR(page.Part(), 100 / 800.f, 0.001f);
  EXPECT_FLOAT_EQ(list.Part(), start);
  Release();
  Frames(200);
  float left = page.Part();
  EXPECT_GT(left, 100 / 800.f);  // it glides on
  Press({});
  Move({-10, 100});
  EXPECT_FLOAT_EQ(page.Part(), left);
  EXPECT_LT(list.Part(), start);
}

TEST_F(ControlsTest, OneToggleOfAGroupIsOn) {
  // The toggles are not told of the group; it is enough that it sits on the canvas above them.
  canvas.Add<ToggleGroup>();
  Toggle& left = Make<Toggle>("Left", {-100, 0}, {100, 100});
  Toggle& right = Make<Toggle>("Right", {100, 0}, {100, 100});
  Click({-100, 0});
  EXPECT_TRUE(left.isOn);
  Click({100, 0});
  EXPECT_TRUE(right.isOn);
  EXPECT_FALSE(left.isOn);
  Click({100, 0});
  EXPECT_TRUE(right.isOn);
}

TEST_F(ControlsTest, ATextFieldCountsCharactersAndKeepsItsKeys) {
  TextInput& field = Make<TextInput>("Field", {}, {300, 60});
  field.limit = 5;
  Count changes, ends, submits;
  changes.Of(field.onChanged);
  ends.Of(field.onEndEdit);
  submits.Of(field.onSubmit);

  Taps::Type("lost");  // nobody has the focus
  Click({});
  // Four letters in seven bytes. Left puts the caret before the w, where one of the next two signs
  // still fits within the limit of 5. The two texts make two changes.
  Taps::Type("Żółw");
  Taps::PressKey("Left");
  Taps::Type("日本");
  Frames(1);
  EXPECT_EQ(field.text, "Żół日w");
  EXPECT_EQ(changes.times, 2);
  Taps::PressKey("Backspace");
  Taps::PressKey("Escape");
  Frames(1);
  EXPECT_EQ(field.text, "Żółw");
  // The Escape that ends the editing is used up by the field; pressed without the focus, further
  // down, it is seen.
  EXPECT_FALSE(Taps::IsKeyPressed("Escape"));
  EXPECT_EQ(ends.times, 1);

  Click({});
  Taps::PressKey("Return");
  Frames(1);
  EXPECT_EQ(submits.times, 1);
  EXPECT_EQ(ends.times, 2);
  Taps::PressKey("Escape");
  Frames(1);
  EXPECT_TRUE(Taps::IsKeyPressed("Escape"));

  Click({});
  Click({0, 200});
  EXPECT_EQ(ends.times, 3);
}

TEST_F(ControlsTest, ACoverLetsTapsThroughItsHoles) {
  Button& shown = Make<Button>("Shown", {200, 100}, {100, 100});
  Count clicks, others;
  clicks.Of(shown.onClick);
  others.Of(Make<Button>("Other", {-200, 100}, {100, 100}).onClick);
  Cover& cover = Make<Cover>("Cover", {}, {1334, 750});
  cover.around = {shown.object()};
  Frames(1);

  Click({200, 100});
  Click({-200, 100});
  EXPECT_EQ(clicks.times, 1);
  EXPECT_EQ(others.times, 0);
  cover.open = false;
  Click({200, 100});
  EXPECT_EQ(clicks.times, 1);
}

TEST_F(ControlsTest, CollidersTakeTapsInTheirShape) {
  Collider& area = Make<Collider>("Area", {}, {200, 200});
  auto takes = [&](Vec2 point) { return !Screen::At(At(point)).empty(); };
  struct {
    ColliderShape shape;
    bool corner, side, notch;  // taken at 90 90, at 90 0 and at 0 -60
  } cases[] = {{ColliderShape::Box, true, true, true},
               {ColliderShape::Circle, false, true, true},
               {ColliderShape::Polygon, true, true, false}};
  // A square of 200 with a notch cut from its lower edge up to the middle. At a height of -60 the
  // notch is 120 wide, so 0 -60 lies outside. The circle has a radius of 100, and 90 90 is 127
  // from its middle.
  area.points = {{-100, -100}, {0, 0}, {100, -100}, {100, 100}, {-100, 100}};
  for (const auto& expected : cases) {
    area.shape = expected.shape;
    EXPECT_EQ(takes({90, 90}), expected.corner) << NameOf(expected.shape);
    EXPECT_EQ(takes({90, 0}), expected.side) << NameOf(expected.shape);
    EXPECT_EQ(takes({0, -60}), expected.notch) << NameOf(expected.shape);
    EXPECT_FALSE(takes({101, 0})) << NameOf(expected.shape);
  }
}

TEST_F(ControlsTest, ASliderFollowsTheFingerInSteps) {
  Slider& slider = Make<Slider>("Slider", {}, {200, 40});
  // Four steps are quarters. On a track from -100 to 100 a finger at 10 stands at 0.55 and gives
  // 0.5, at 55 it is 0.775 and gives 0.75, and past the end the value stays at 1.
  slider.steps = 4;
  Count changes;
  changes.Of(slider.onChanged);
  Press({10, 0});
  EXPECT_FLOAT_EQ(slider.value, 0.5f);
  Move({55, 0});
  EXPECT_FLOAT_EQ(slider.value, 0.75f);
  Move({900, 300});
  EXPECT_FLOAT_EQ(slider.value, 1);
  Release();
  EXPECT_EQ(changes.times, 3);
}

TEST_F(ControlsTest, LayoutsFitAroundWhatIsInside) {
  Column& column = Make<Column>("Column", {}, {300, 10});
  column.fit = true;
  column.gap = {0, 10};
  column.padding = {0, 5};
  Row& row = Make<Row>("Row", {}, {0, 50}, &column.object());
  row.fit = true;
  row.gap = {20, 0};
  Object& left = Make<Button>("Left", {}, {40, 40}, &row.object()).object();
  Object& right = Make<Button>("Right", {}, {60, 40}, &row.object()).object();
  Object& last = Make<Button>("Last", {}, {100, 70}, &column.object()).object();
  Make<Button>("Hidden", {}, {100, 70}, &column.object()).object().SetActive(false);
  Frames(1);
  // 40 + 20 + 60 wide. The hidden button takes neither room nor a gap.
  EXPECT_EQ(row.object().Size(), (Vec2{120, 50}));
  EXPECT_EQ(column.object().Size(), (Vec2{300, 140}));  // 5 + 50 + 10 + 70 + 5
  EXPECT_EQ(left.LocalPos(), (Vec2{-40, 0}));
  EXPECT_EQ(right.LocalPos(), (Vec2{30, 0}));
  // Counted from the column's middle, with its top at 70: 70 - 5 - 25 is 40, and 70 - 5 - 50 - 10
  // - 35 is -30.
  EXPECT_EQ(row.object().LocalPos(), (Vec2{0, 40}));
  EXPECT_EQ(last.LocalPos(), (Vec2{0, -30}));
}

TEST_F(ControlsTest, AGridBreaksIntoLines) {
  Grid& grid = Make<Grid>("Grid", {}, {230, 10});
  grid.fit = true;
  grid.gap = {10, 10};
  std::vector<Object*> items;
  for (int i = 0; i < 5; ++i) items.push_back(&Make<Button>("Item", {}, {70, 50}, &grid.object()).object());
  Frames(1);
  // Three items and two gaps, 210 + 20, just fill the width of 230, so five make two lines: 50 +
  // 10 + 50. The second line starts at the left like the first, which puts its second item at 0.
  EXPECT_EQ(grid.object().Size(), (Vec2{230, 110}));
  EXPECT_EQ(items[0]->LocalPos(), (Vec2{-80, 30}));
  EXPECT_EQ(items[2]->LocalPos(), (Vec2{80, 30}));
  EXPECT_EQ(items[4]->LocalPos(), (Vec2{0, -30}));
}

TEST_F(ControlsTest, HundredsOfRowsShareAFewObjects) {
  ScrollView& view = Make<ScrollView>("View", {}, {400, 300});
  Object& content = Object::Create("Content", &view.object());
  content.SetSize({400, 100});
  Object& pattern = Object::Create("Pattern", &content);
  pattern.SetSize({400, 50});
  RecycledList& list = view.object().Add<RecycledList>();
  list.rows = {pattern};
  std::map<Object*, int> shows;
  list.fill = [&](Object& row, int index) {
    // Keeps the index an object was last filled with; the number of keys is the number of objects
    // ever used.
    shows[&row] = index;
    row.SetSize({400, index == 3 ? 120.f : 50.f});  // one is higher than its pattern
  };
  pattern.SetActive(false);
  list.SetCount(500, true);
  Frames(2);
  EXPECT_FLOAT_EQ(content.Size().y, 500 * 50 + 70);
  // How far the row's top lies below the view's top, or -1 when no object shows that row.
  auto topOf = [&](int index) {
    Object* row = list.RowOf(index);
    return row ? view.object().Bounds().max.y - row->Convert({0, row->Bounds().max.y}, view.object()).y : -1;
  };
  EXPECT_NEAR(topOf(0), 0, 0.01f);
  EXPECT_NEAR(topOf(4), 270, 0.01f);

  list.MoveTo(300);
  Frames(2);
  EXPECT_NEAR(topOf(300), 0, 0.01f);
  EXPECT_EQ(shows[list.RowOf(300)], 300);
  EXPECT_EQ(list.RowOf(0), nullptr);
  view.SetPart(0);
  Frames(2);
  EXPECT_NEAR(topOf(499), 250, 0.01f);
  EXPECT_LT(shows.size(), 20u);

  // The view stands at the end of 500 rows when 498 of them go, so it has to come back to the two
  // that are left.
  list.SetCount(2);
  Frames(200);
  EXPECT_NEAR(topOf(1), 50, 0.01f);
  EXPECT_EQ(list.RowOf(499), nullptr);
}

TEST_F(ControlsTest, ParticlesComeAndGo) {
  Particles& smoke = Make<Particles>("Smoke", {}, {});
  smoke.Stop();
  smoke.sprites = {"puff"};
  Sprites::Add("puff", 1, 1, {255, 255, 255, 255});
  smoke.loop = false;
  smoke.duration = 0.5f;
  smoke.rate = 20;
  smoke.burst = 3;
  smoke.lifetime = {0.3f, 0.3f};
  smoke.Play();
  EXPECT_EQ(smoke.Count(), 3u);
  Frames(20);
  EXPECT_NEAR(float(smoke.Count()), 6, 1);  // 0.3 s of them; those of the burst are gone
  // 1 s in all, past the 0.5 s of sending out and the 0.3 s that the last ones live.
  Frames(30);
  EXPECT_FALSE(smoke.IsPlaying());
}
