/*
 * Loads a small figure from XML, plays its animations and compares which pictures are drawn where.
 * A recording painter stands in for the screen, and time passes only through Stage::Frame, so
 * seconds of animation need no waiting. The fixture writes the file and registers blank pictures
 * before it initializes the skeleton, which needs both. The last test has an Animator move
 * ordinary objects by the same file.
 */
#include "engine/controls/Skeleton.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"

// Notes which pictures are drawn where.
class Notes : public Painter {
 public:
  struct Drawn {
    std::string name;
    Vec2 middle;
    float alpha;
  };
  std::vector<Drawn> drawn;

  void Draw(Sprite sprite, const Rect& to, Color tint, const Fill&) override {
    // The centre is taken through the current turn, so the tests see places as the whole figure
    // has them and not relative to a part.
    drawn.push_back({sprite->name, turn_ * to.Center(), tint.a});
  }
  void Draw(const Writing&, Vec2, Color) override {}
  void DrawBox(const Rect&, Color, float) override {}
  void DrawCover(const Rect&, Color, const std::vector<Hole>&) override {}
  // Replaces the turn before it and does not add to it.
  void Turn(const Affine& by) override { turn_ = by; }

 private:
  Affine turn_;
};

class SkeletonTest : public testing::Test {
 protected:
  std::string folder = testing::TempDir() + "skeletons" + std::to_string(getpid());
  Skeleton* skeleton = nullptr;

  void SetUp() override {
    Files::UseAssetFolders({folder});
    // What the star matches in an animation's name goes into {*}: Lv3_song shows raw3 and then
    // done3. The three values of y are spread evenly over the length of 2, so the lid is highest
    // at 1.
    Files::Write(folder + "/skeletons/Pan.xml", R"(
      <Skeleton size="100 100" skin="1">
        <Part name="pan" sprite="pan{skin}" pos="0 10">
          <Part name="lid" sprite="lid" pos="0 20" order="-1"/>
        </Part>
        <Animation name="lv*_song|lv*_chin" length="2">
          <lid y="0 40 0" ease="Linear"/>
          <pan sprite="raw{*} done{*}" alpha="0.5"/>
          <Event name="half" at="1"/>
        </Animation>
        <Animation name="open" length="0.5" then="lv1_song"/>
      </Skeleton>)");
    // 400 bytes are 10 by 10 pixels of four bytes. There is no picture for skin fashion-4, which a
    // test below relies on.
    for (const char* name : {"pan1", "pan2", "lid", "raw3", "done3", "raw1", "done1"})
      Sprites::Add(name, 10, 10, std::vector<uint8_t>(400, 255));
    skeleton = &Object::Create("Pan").Add<Skeleton>();
    skeleton->data = "Pan";
    skeleton->Initialize();
  }
  void TearDown() override {
    Stage::Clear();
    Files::Remove(folder);
  }
  std::vector<Notes::Drawn> Draw() {
    Notes notes;
    skeleton->OnDraw(notes);
    return notes.drawn;
  }
  static void Play(float seconds) {
    // The bound of 0.01 swallows rounding: what repeated subtraction leaves over does not cause an
    // extra frame.
    for (; seconds > 0.01f; seconds -= 0.05f) Stage::Frame(0.05);
  }
};

TEST_F(SkeletonTest, PartsMoveWithTheirParents) {
  auto still = Draw();
  ASSERT_EQ(still.size(), 2u);
  EXPECT_EQ(still[0].name, "lid");  // drawn first, as its order says
  // 10 of the pan and 20 of the lid within it.
  EXPECT_EQ(still[0].middle, (Vec2{0, 30}));
  EXPECT_EQ(still[1].name, "pan1");

  skeleton->Play("Lv3_song");
  Play(0.5f);
  auto moved = Draw();
  // After 0.5 of the first second the lid has gone half of its 40 up: 30 + 20 = 50. It also takes
  // on the alpha of its parent.
  EXPECT_NEAR(moved[0].middle.y, 50, 0.1f);
  EXPECT_FLOAT_EQ(moved[0].alpha, 0.5f);
  EXPECT_EQ(moved[1].name, "raw3");
  // At 1.1 seconds the second of the two pictures has its turn, as each gets half of the length.
  Play(0.6f);
  EXPECT_EQ(Draw()[1].name, "done3");
}

TEST_F(SkeletonTest, SkinsChangePicturesAndUnknownNamesNothing) {
  skeleton->skin = "2";
  EXPECT_EQ(Draw()[1].name, "pan2");
  skeleton->skin = "fashion-4";  // has no pictures
  // A skin without pictures falls back to the one that the file names.
  EXPECT_EQ(Draw()[1].name, "pan1");
  skeleton->Play("lv1_song", true);
  skeleton->Play("no such thing");
  EXPECT_EQ(skeleton->Current(), "lv1_song");
  EXPECT_FLOAT_EQ(skeleton->Length("no such thing"), 0);
  EXPECT_FLOAT_EQ(skeleton->Length("lv2_chin"), 2);
}

TEST_F(SkeletonTest, EventsComeOncePerRoundAndOneAnimationFollowsAnother) {
  int events = 0;
  skeleton->onEvent = [&](std::string_view name) { events += name == "half"; };
  // At double speed a round of 2 takes one second and the event at 1 comes after half of it: at
  // 0.5, 1.5 and 2.5, so three times in 3.2 seconds.
  skeleton->Play("lv1_song", true, 2);  // a round a second
  Play(3.2f);
  EXPECT_EQ(events, 3);
  skeleton->timeScale = 0;
  Play(2);
  EXPECT_EQ(events, 3);

  skeleton->timeScale = 1;
  skeleton->Play("open");
  EXPECT_TRUE(skeleton->IsPlaying());
  Play(0.6f);
  EXPECT_EQ(skeleton->Current(), "lv1_song");
  // Played without a loop this time, so it is over after its 2 seconds.
  skeleton->Play("lv1_song");
  Play(2.2f);
  EXPECT_FALSE(skeleton->IsPlaying());
}

TEST_F(SkeletonTest, FilesBuildOnOthersAndNameTheirFaults) {
  Files::Write(folder + "/skeletons/Pan2.xml", R"(
      <Skeleton like="Pan" skin="2">
        <Part name="lid" pos="0 50"/>
        <Animation name="open" length="9"/>
        <Animation name="odd">
          <handle turn="0 1"/>
        </Animation>
      </Skeleton>)");
  // The text starts with a line break, which makes the handle's line the sixth.
  ExpectError("Pan2.xml:6: no part 'handle'");
  skeleton->data = "Pan2";
  auto drawn = (skeleton->Initialize(), Draw());
  EXPECT_EQ(OpenExpectedErrors(), 0);
  // The new place of the lid replaces the old one, while the pan keeps its 10 from the other file:
  // 10 + 50.
  EXPECT_EQ(drawn[0].middle, (Vec2{0, 60}));
  EXPECT_EQ(drawn[1].name, "pan2");
  EXPECT_FLOAT_EQ(skeleton->Length("open"), 9);
  EXPECT_FLOAT_EQ(skeleton->Length("lv1_song"), 2);
}

TEST_F(SkeletonTest, AnAnimatorMovesObjectsFromWhereTheyStand) {
  Object& stove = Object::Create("Stove");
  Object& lid = Object::Create("lid", &stove);
  lid.pos = {7, 100};
  lid.Add<Image>().color.a = 0.25f;
  Animator& animator = stove.Add<Animator>();
  animator.data = "Pan";
  animator.Trigger("lv1_song");
  Play(1);
  EXPECT_NEAR(lid.pos.x, 7, 0.01f);
  // The highest point, 40 above where the lid stood. Its x stays, as the animation has none.
  EXPECT_NEAR(lid.pos.y, 140, 0.1f);
  // The alpha of 0.5 belongs to the pan, which has no object here, so the lid keeps its own.
  EXPECT_EQ(lid.Need<Image>().color.a, 0.25f);
  Play(1.2f);
  EXPECT_NEAR(lid.pos.y, 100, 0.01f);
}
