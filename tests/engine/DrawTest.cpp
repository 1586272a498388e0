/*
 * Draws small scenes and checks single pixels, and often what a tap at the same place would hit.
 * The Drawing fixture makes a canvas and two pictures of known colours; a test puts objects on it,
 * calls Show to run frames and draw, and then asks Pixel and Top. The Writing tests need no canvas
 * and look at how text is broken, shrunk and placed. Towards the end come translated labels, the
 * redrawing of changed parts, a window under SDL's dummy driver and the sampling of bitmap rows.
 */
#include <SDL.h>
#include <gtest/gtest.h>
#include <zstd.h>

#include <filesystem>
#include <fstream>

#include "engine/app/Inspection.h"
#include "engine/app/Window.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/controls/Cover.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Compositor.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/draw/WritingData.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"

namespace {
constexpr uint32_t red = 0xff0000, green = 0x00ff00, blue = 0x0000ff, white = 0xffffff, black = 0;

// A canvas on a screen whose pixels are as large as its units, and plain pictures to put on it.
struct Drawing : testing::Test {
  Object& canvas = Object::Create("Canvas");

  Drawing() {
    Screen::SetSize(1334, 750);
    canvas.Add<Canvas>();
    // Two by two pixels of four bytes, all 255: opaque white, so the colour given to Put is what
    // shows.
    Sprites::Add("plain", 2, 2, std::vector<uint8_t>(16, 255));
    // Red, green, blue, white: upper left, upper right, lower left, lower right.
    std::vector<uint8_t> quarters;
    for (int y = 0; y < 40; ++y)
      for (int x = 0; x < 40; ++x) {
        uint32_t color = y < 20 ? (x < 20 ? red : green) : (x < 20 ? blue : white);
        for (int shift : {16, 8, 0}) quarters.push_back(uint8_t(color >> shift));
        quarters.push_back(255);
      }
    Sprites::Add("quarters", 40, 40, quarters);
  }

  ~Drawing() override { Stage::Clear(); }

  // Position and size are in units of the canvas. The picture takes taps, so that Top can find it.
  Image& Put(std::string_view sprite, Vec2 pos, Vec2 size, uint32_t color = white, Object* in = nullptr) {
    Object& object = Object::Create(sprite, in ? in : &canvas);
    object.pos = pos, object.size = size;
    auto& image = object.Add<Image>();
    image.sprite = sprite;
    image.color = Color::Hex(color);
    image.takesTaps = true;
    return image;
  }
  // Two frames: what rests is drawn in another way than what appears.
  void Show() {
    for (int i = 0; i < 2; ++i) Stage::Frame(0.01), Screen::Draw();
  }
  static uint32_t Pixel(Vec2 onCanvas) {  // from the middle of the screen
    Vec2 size = Screen::Size();
    float unit = Camera::PixelsPerUnit();
    // On the canvas y goes up, in the pixels down, hence the minus. On a screen of 1334 by 750 the
    // point 10 30 is column 677 of row 345.
    int x = int(size.x / 2 + onCanvas.x * unit), y = int(size.y / 2 - onCanvas.y * unit);
    return Screen::Pixels()[size_t(y) * size_t(size.x) + size_t(x)] & 0xffffff;
  }
  static Component* Top(Vec2 onCanvas) {
    auto hits = Screen::At(Screen::Size() * 0.5f + onCanvas * Camera::PixelsPerUnit());
    return hits.empty() ? nullptr : hits.front().Get();
  }
};
}  // namespace

TEST_F(Drawing, LayerThenOrderThenTreeDecideWhatIsOnTopAndIsTapped) {
  struct Case {
    SortingLayer firstLayer;
    int firstOrder;
    SortingLayer secondLayer;
    int secondOrder;
    bool secondWins;
  };
  using enum SortingLayer;
  // On a tie the later one in the tree wins, else the higher order, so -1 loses to 0. The layer
  // comes before the order: 900 in Default stays below Popup, and -9 in Warning is above -5 in
  // Tutorial.
  for (const Case& c : {Case{Default, 0, Default, 0, true}, Case{Default, 1, Default, 0, false},
                        Case{Default, 0, Default, -1, false}, Case{Popup, 0, Default, 900, false},
                        Case{Tutorial, -5, Warning, -9, true}}) {
    Image& first = Put("plain", {}, {50, 50}, red);
    Image& second = Put("plain", {}, {50, 50}, green);
    auto& a = first.object().Add<Sorting>();
    auto& b = second.object().Add<Sorting>();
    a.layer = c.firstLayer, a.order = c.firstOrder, b.layer = c.secondLayer, b.order = c.secondOrder;
    Show();
    EXPECT_EQ(Pixel({}), c.secondWins ? green : red);
    EXPECT_EQ(Top({}), c.secondWins ? &second : &first);
    first.object().Destroy();
    second.object().Destroy();
  }
}

TEST_F(Drawing, WhatHasShrunkToNothingIsNotDrawn) {
  Put("plain", {}, {50, 50}, red);
  // Turned and without width it is a slanted line with no area, and must leave the red below as it
  // is.
  Put("quarters", {}, {0, 50}).object().turn.z = 30;
  Show();
  EXPECT_EQ(Pixel({}), red);
}

TEST_F(Drawing, ALaterCameraDrawsOverAllOfAnEarlierOne) {
  Camera& near = Object::Create("Near").Add<Camera>();
  // The depth outweighs tree and layer: the green canvas is put first in the tree and the red
  // picture into a high layer, yet green is on top. A canvas goes along with its camera, so its
  // middle is the middle of the screen although the camera stands at 50.
  near.depth = 3;
  near.object().pos = {50, 0};
  Object::Create("Main").Add<Camera>();
  Object& above = Object::Create("Above");
  above.Add<Canvas>().camera = near;
  above.SetIndex(0);
  Put("plain", {}, {50, 50}, red).object().Add<Sorting>().layer = SortingLayer::Warning;
  Image& seen = Put("plain", {}, {50, 50}, green, &above);
  Show();
  EXPECT_EQ(Pixel({}), green);
  EXPECT_EQ(Top({}), &seen);
  Vec2 middle = Screen::Bounds(seen.object()).Center();
  EXPECT_NEAR(middle.x, 667, 0.01);
  EXPECT_NEAR(middle.y, 375, 0.01);
}

TEST_F(Drawing, ACanvasIsNeverSmallerThanAPhones) {
  Image& corner = Put("plain", {-5, -5}, {10, 10}, green);
  corner.object().anchorMin = corner.object().anchorMax = {1, 1};
  // The scale is the smaller of width / 1334 and height / 750, and the canvas grows along the
  // other side. 1024 by 768 gives 0.7676, and 768 / 0.7676 is about 1000.5; 3500 by 1500 gives 2
  // and so 1750 by 750.
  for (auto [screen, size] : {std::pair{Vec2{1334, 750}, Vec2{1334, 750}},
                              {{1024, 768}, {1334, 1000.5f}},
                              {{3500, 1500}, {1750, 750}},
                              {{667, 667}, {1334, 1334}}}) {
    Screen::SetSize(int(screen.x), int(screen.y));
    Show();
    EXPECT_NEAR(canvas.Size().x, size.x, 0.01);
    EXPECT_NEAR(canvas.Size().y, size.y, 0.01);
    EXPECT_EQ(Pixel(size / 2 - Vec2{5, 5}), green) << screen.x;
    EXPECT_EQ(Top(size / 2 - Vec2{5, 5}), &corner) << screen.x;
    const Camera& camera = Camera::Main();
    EXPECT_NEAR(camera.WorldPoint(screen).y, camera.ViewSize().y / 2, 0.001);
    // 75 units of the canvas are one of the world, so a height of 750 is a view of 10.
    EXPECT_NEAR(camera.ViewSize().y, size.y / 75, 0.001);
  }
}

TEST_F(Drawing, APictureRepeatsFromTheMiddleUntilItsBoundsAreCovered) {
  // The middle tile lies from -20 to 20 and its neighbours reach to 60 on either side. They are
  // not cut at the bounds of 50, so the pixel at 50 is still green; above 20 there is no second
  // row.
  Put("quarters", {}, {100, 40}).repeats = true;
  Show();
  for (auto [x, color] :
       {std::pair{-50.f, red}, {-30, green}, {-10, red}, {10, green}, {30, red}, {50, green}})
    EXPECT_EQ(Pixel({x, 10}), color) << x;
  EXPECT_EQ(Pixel({10, 30}), black);
}

TEST_F(Drawing, PicturesAreMovedTurnedMirroredAndScaled) {
  struct Case {
    Vec2 scale;
    Angles turn;
    uint32_t upperLeft, upperRight;
  };
  for (Vec2 screen : {Vec2{1334, 750}, Vec2{2001, 1125}, Vec2{600, 375}}) {
    Screen::SetSize(int(screen.x), int(screen.y));
    // The colours are those 10 left and 10 right of the middle, in the upper half. A turn of 90
    // goes against the clock, so the upper right comes to the upper left; 180 about y mirrors like
    // a scale of -1.
    for (const Case& c :
         {Case{{1, 1}, {}, red, green}, Case{{-1, 1}, {}, green, red}, Case{{1, -1}, {}, blue, white},
          Case{{1, 1}, {0, 0, 90}, green, white}, Case{{1, 1}, {0, 180, 0}, green, red},
          Case{{2.5f, 2.5f}, {0, 0, 180}, white, blue}}) {
      Object& object = Put("quarters", {100, -60}, {40, 40}).object();
      object.scale = c.scale, object.turn = c.turn;
      Show();
      EXPECT_EQ(Pixel({90, -50}), c.upperLeft);
      EXPECT_EQ(Pixel({110, -50}), c.upperRight);
      EXPECT_EQ(Pixel({100 + 20 * std::abs(c.scale.x) + 3, -60}), black);
      object.Destroy();
    }
  }
}

// Also at the size at which its pixels, two for a unit, would fit as they are.
TEST_F(Drawing, ABorderIsAsWideAtAnySize) {
  const std::string folder = testing::TempDir() + "border";
  std::filesystem::create_directories(folder);
  std::vector<uint32_t> pixels(40 * 40, ~0u);  // white around green
  // The green leaves a border of 10 pixels, which are 5 units. So at each size 3 units from the
  // edge is white and 7 is green; a border that grew with the picture would be 15 wide at 60.
  for (size_t y = 10; y < 30; ++y) std::fill_n(&pixels[y * 40 + 10], 20, 0xff00ff00);
  std::string packed(ZSTD_compressBound(pixels.size() * 4), '\0');
  packed.resize(ZSTD_compress(packed.data(), packed.size(), pixels.data(), pixels.size() * 4, 1));
  // The streams are temporaries that close at the end of their statements, so both files are
  // complete when Sprites opens the folder.
  std::ofstream(folder + "/ui.pixels") << packed;
  std::ofstream(folder + "/ui.sprites")
      << Cat("0 ", packed.size(), " 40 40 20 20 0 0 20 20 5 5 5 5 framed\n");
  Sprites::Open(folder);
  for (float size : {20.f, 40.f, 60.f}) {
    Object& object = Put("framed", {}, {size, size}).object();
    Show();
    EXPECT_EQ(Pixel({0, size / 2 - 3}), white) << size;
    EXPECT_EQ(Pixel({0, size / 2 - 7}), green) << size;
    object.Destroy();
  }
  Sprites::Close();
  std::filesystem::remove_all(folder);
}

TEST_F(Drawing, AMaskCutsWhatIsBelowItForEyesAndFingers) {
  Object& mask = Object::Create("Mask", &canvas);
  mask.size = {60, 60};
  mask.Add<Mask>();
  // The mask ends at 30 and the child reaches from -20 to 80, so 20 lies in both and 40 in the
  // child alone.
  Image& child = Put("plain", {30, 0}, {100, 20}, red, &mask);
  Show();
  EXPECT_EQ(Pixel({20, 0}), red);
  EXPECT_EQ(Pixel({40, 0}), black);
  EXPECT_EQ(Top({20, 0}), &child);
  EXPECT_EQ(Top({40, 0}), nullptr);

  std::vector<uint8_t> ring(40 * 40 * 4, 255);  // its left half is clear
  // i / 4 % 40 is the column. With the child later moved to -50 up to 50, the mask's clear pixels
  // alone decide, for the drawing and for taps.
  for (size_t i = 0; i < ring.size(); i += 4)
    if (i / 4 % 40 < 20) ring[i + 3] = 0;
  Sprites::Add("half", 40, 40, ring);
  mask.Get<Mask>()->sprite = "half";
  child.object().pos = {};
  Show();
  EXPECT_EQ(Pixel({-20, 0}), black);
  EXPECT_EQ(Pixel({20, 0}), red);
  EXPECT_EQ(Top({-20, 0}), nullptr);
  EXPECT_EQ(Top({20, 0}), &child);
}

TEST_F(Drawing, AGroupFadesAndCanKeepTapsOut) {
  Object& group = Object::Create("Group", &canvas);
  auto& alpha = group.Add<GroupAlpha>();
  Image& inside = Put("plain", {}, {50, 50}, white, &group);
  alpha.alpha = 0.5f;
  Show();
  EXPECT_NEAR(Pixel({}) & 255, 128, 1);
  // At 0 the group is unseen but still in the way of taps, until takesTaps is switched off; that
  // needs no further frame.
  alpha.alpha = 0;
  Show();
  EXPECT_EQ(Pixel({}), black);
  EXPECT_EQ(Top({}), &inside);
  alpha.takesTaps = false;
  EXPECT_EQ(Top({}), nullptr);
}

TEST_F(Drawing, AFillShowsItsPart) {
  Image& image = Put("plain", {}, {100, 100}, red);
  image.fillAmount = 0.3f;
  struct Case {
    FillKind fill;
    bool clockwise;
    Vec2 seen, hidden;
  };
  // 0.3 of 100 is a strip of 30, from 50 to 20 off the middle: 25 is in it and 15 is not. Of a
  // round it is 108 degrees, which takes in one upper quarter but not the other, depending on the
  // direction.
  for (const Case& c :
       {Case{FillKind::FromLeft, true, {-25, 0}, {-15, 0}}, Case{FillKind::FromRight, true, {25, 0}, {15, 0}},
        Case{FillKind::FromTop, true, {0, 25}, {0, 15}}, Case{FillKind::FromBottom, true, {0, -25}, {0, -15}},
        Case{FillKind::Round, true, {20, 20}, {-20, 20}},
        Case{FillKind::Round, false, {-20, 20}, {20, 20}}}) {
    image.fill = c.fill, image.clockwise = c.clockwise;
    Show();
    EXPECT_EQ(Pixel(c.seen), red) << NameOf(c.fill);
    EXPECT_EQ(Pixel(c.hidden), black) << NameOf(c.fill);
  }
}

struct TestCover : Component {
  void OnDraw(Painter& painter) override {
    painter.DrawCover(
        object().Bounds(), {1, 1, 1, 1},
        {{{-100, 0}, {80, 80}, true}, {{100, 0}, {80, 40}, false}, {{0, 200}, {120, 40}, true}});
  }
};
COMPONENT(TestCover, Component);

TEST_F(Drawing, ACoverIsOpenWhereItsHolesAre) {
  Object& cover = Object::Create("Cover", &canvas);
  cover.size = {1334, 750};
  cover.Add<TestCover>();
  Show();
  EXPECT_EQ(Pixel({}), white);
  EXPECT_EQ(Pixel({-100, 0}), black);
  // 35 to the side and 35 up is 49.5 away, past the radius of 40 though within the square around
  // it. Likewise for the ellipse at 50 215: 50/60 squared plus 15/20 squared is 1.26, over 1 and
  // so outside.
  EXPECT_EQ(Pixel({-65, 35}), white);  // outside of the circle
  EXPECT_EQ(Pixel({100, 0}), black);
  EXPECT_EQ(Pixel({100, 30}), white);
  EXPECT_EQ(Pixel({55, 200}), black);
  EXPECT_EQ(Pixel({0, 225}), white);  // above the ellipse
  EXPECT_EQ(Pixel({50, 215}), white);
}

TEST_F(Drawing, AMissingPictureIsAChipWithItsName) {
  ExpectError("no picture \"nowhere\"");
  Put("nowhere", {}, {100, 60});
  Show();
  EXPECT_NE(Pixel({-45, 0}), black);
}

TEST(Writing, WrapsAndShrinksToFitItsBox) {
  TextLook style;
  style.size = 40;
  const std::string text = "A sentence that is far too long for one line of such a narrow box";
  Writing wide(text, style), wrapped(text, style, {300, 0});
  EXPECT_GT(wide.Size().x, 1000);
  EXPECT_LE(wrapped.Size().x, 300.5f);
  EXPECT_GT(wrapped.Size().y, 3 * wide.Size().y);
  // From here on the size may fall from 40 to 10. Over 60 high in a box of 100 shows that the
  // shrinking stops soon after the text fits.
  style.smallest = 10;
  Writing fitted(text, style, {300, 100});
  EXPECT_LE(fitted.Size().x, 300.5f);
  EXPECT_LE(fitted.Size().y, 100.5f);
  EXPECT_GT(fitted.Size().y, 60);  // no smaller than needed
  // Who types Korean often leaves the blanks out.
  EXPECT_EQ(Writing("우리팀Zestoria최고에요같이하실분오세요", style, {240, 400}).GetData()->shrink, 1);
}

TEST(Writing, EndsLinesWhereTheScriptAllows) {
  struct Case {
    const char *text, *fits;  // a line is as wide as this,
    std::vector<std::string> lines;
  };
  const TextLook style;
  // The width is measured on a beginning that stops where no break may be, so the line has to end
  // earlier. After できあが the next line would begin with the small っ, so が moves down too; and an
  // opening bracket may not end a line.
  for (const Case& each :
       {Case{"แตะที่นี่\u200bเพื่อเสิร์ฟ", "แตะที่นี่เพื่", {"แตะที่นี่\u200b", "เพื่อเสิร์ฟ"}},
        {"サニーベイとメープルヒルズ", "サニーベイとメープ", {"サニーベイと", "メープルヒルズ"}},
        {"フード・フェスト", "フード・フェス", {"フード・", "フェスト"}},
        {"できあがった", "できあが", {"できあ", "がった"}},
        {"멋진 보상을 받으세요", "멋진 보상을 받으", {"멋진 보상을 ", "받으세요"}},
        {"もう「はい」だ", "もう「はい", {"もう「は", "い」だ"}},
        {"もう「はい」だ", "もう「", {"もう", "「は", "い」だ"}},
        {"剩余时间还有29\u00a0天可以领取", "剩余时间还有29\u00a0", {"剩余时间还有", "29\u00a0天可以领取"}}}) {
    const Writing writing(each.text, style, {Writing(each.fits, style).Size().x, 0});
    std::vector<std::string> lines;
    float baseline = 0;
    for (const Writing::Data::Piece& piece : writing.GetData()->pieces) {
      // Pieces on one baseline are one line, however many there are; the first one starts a line
      // even at baseline 0.
      if (lines.empty() || piece.baseline != baseline) lines.emplace_back();
      baseline = piece.baseline;
      lines.back() += piece.text;
    }
    EXPECT_EQ(lines, each.lines);
  }
}

TEST(Writing, ASignIsAsBoldAsTheWordBeforeIt) {
  // The face of the last piece, which holds the closing sign. What stands right before the sign
  // decides: "안녕 7!" contains Korean, but the digit makes its sign thin.
  const auto ends = [](const char* text) { return Writing(text, {}).GetData()->pieces.back().face; };
  const int thin = Fonts::Face("");
  for (const char* text : {"Привет!", "สวัสดี!!", "안녕…"}) EXPECT_NE(ends(text), thin) << text;
  for (const char* text : {"Hello!", "안녕 7!", "(안녕)!", "😀!"}) EXPECT_EQ(ends(text), thin) << text;
}

// People send hundreds, which would draw a line across the window.
TEST(Writing, ALetterKeepsTheMarksOfAnyLanguageAndNoTowerOfThem) {
  const auto drawn = [](const Writing& writing) {
    std::string text;
    for (const Writing::Data::Piece& piece : writing.GetData()->pieces) text += piece.text;
    return text;
  };
  const TextLook style;
  for (const char* word : {"Vie\u0323\u0302t", "ที่นี้", "हिन्दी", "हज़्‍र", "שָּׁ֖לוֹם", "اللّٰهُ",
                           "👩🏽‍❤️‍👩🏿", "🏴󠁧󠁢󠁥󠁮󠁧󠁿"})
    EXPECT_EQ(drawn(Writing(word, style)), word);

  // The last two piles put an unseen sign between the marks, so counting marks in a row would not
  // be enough.
  for (const std::string pile :
       {"\u0301", "\u0323", "\u1dc4", "\u0e49", "\u064e", "\u0301\u200c", "\u0301\u200b"}) {
    std::string text = "a";
    for (int i = 0; i < 440; ++i) text += pile;
    const Writing writing(text + "bc", style);
    EXPECT_LT(writing.GetData()->Draw(1, 1).bitmap->height, 3 * style.size) << pile;
    // These are b and c: c must begin where b ends, so the pile has not upset the letters after
    // it.
    const size_t last = writing.LetterCount() - 1;
    EXPECT_EQ(writing.LetterBox(last).min.x, writing.LetterBox(last - 1).max.x) << pile;
  }
}

// Anybody can send one, and it must not stop the game. It takes a second; when each line measured all that
// was left of the word, it took many minutes.
TEST(Writing, BreaksAWordWithoutEndInNoTime) {
  TextLook style;
  style.smallest = 20;
  const std::clock_t start = std::clock();
  // So many letters cannot fit the height even at the smallest size, so the checks are for the
  // width and that no letter is lost.
  const Writing endless(std::string(400000, 'm'), style, {600, 400});
  EXPECT_LT(double(std::clock() - start) / CLOCKS_PER_SEC, 60);
  EXPECT_LE(endless.Size().x, 600.5f);
  EXPECT_EQ(endless.LetterCount(), 400000u);
}

TEST(Writing, CountsAndPlacesLettersWithoutMarks) {
  TextLook style;
  Writing writing("a<b>b</b> <color=#ff0000>c</color>\nd", style, {400, 0});
  // a, b, the blank, c, the line break and d; the tags do not count. Box 6, one past the last
  // letter, stands at that letter's end.
  ASSERT_EQ(writing.LetterCount(), 6u);
  EXPECT_LT(writing.LetterBox(0).min.x, writing.LetterBox(1).min.x);
  EXPECT_NEAR(writing.LetterBox(0).max.x, writing.LetterBox(1).min.x, 1);
  EXPECT_LT(writing.LetterBox(5).max.y, writing.LetterBox(3).min.y + 1);
  EXPECT_EQ(writing.LetterBox(6).min.x, writing.LetterBox(5).max.x);

  Writing arabic("مرحبا بكم", style, {400, 0});
  // Right to left: the first letter stands to the right of the last, which has index 8.
  EXPECT_GT(arabic.LetterBox(0).min.x, arabic.LetterBox(8).min.x);
}

TEST(Writing, HasLettersOfAllLanguagesAndSignsOfAllCurrencies) {
  const std::string text =
      "ẮạẪơŽçñßøĐЖщΩญ์हिक語汉한あア€£¥₫₹₽฿₩₺₴₦₪₱₡₲₸₼₾₵₭₮៛৳₨﷼₿¢"
      "😀";
  for (size_t at = 0; at < text.size();) {
    char32_t letter = NextLetter(text, at);
    EXPECT_TRUE(Fonts::Has(Fonts::FaceFor(letter, 0), letter)) << std::hex << uint32_t(letter);
  }
}

// All scenarios rely on it.
TEST_F(Drawing, AnInspectionFindsCutLabelsAndMissingPictures) {
  const struct {
    Vec2 pos, size;
    const char* flaw;
    float smallest = 0;
  } cases[] = {{{0, 0}, {600, 60}, ""},
               {{0, 0}, {30, 20}, "does not fit its box"},
               {{0, 0}, {170, 30}, "", 10},
               {{0, 0}, {120, 30}, "is too small to read", 10},
               {{667, 0}, {600, 60}, "is cut off by the screen's edge"}};
  auto& label = Object::Create("Label", &canvas).Add<Text>();
  label.SetText("Fresh from the oven");
  for (const auto& [pos, size, flaw, smallest] : cases) {
    label.object().pos = pos, label.object().size = size;
    label.smallest = smallest;
    // Any text ends with an empty one, so for a label without a flaw this check is the one that
    // counts; the next tells which flaw was found. At 667 the label's middle lies on the right
    // edge of the screen.
    EXPECT_EQ(Inspection::CutLabels().empty(), !*flaw);
    EXPECT_TRUE(Inspection::CutLabels().ends_with(flaw));
  }

  Image& picture = Put("plain", {}, {40, 40});
  EXPECT_EQ(Inspection::MissingPictures(), "");
  picture.SetSprite("undrawn");
  EXPECT_NE(Inspection::MissingPictures().find("undrawn"), std::string::npos);
}

TEST_F(Drawing, LettersFadeInOneAfterTheOther) {
  Object& object = Object::Create("Label", &canvas);
  auto& text = object.Add<Text>();
  text.size = 200;
  text.color = {};
  text.SetText("IIII");
  auto brightness = [&](size_t letter) {
    const Rect box = text.Written().LetterBox(letter);
    uint32_t most = 0;
    // The brightest pixel on the middle line, as the stem fills just a part of the box.
    for (float x = box.min.x; x < box.max.x; ++x) most = std::max(most, Pixel({x, box.Center().y}) & 255);
    return float(most) / 255;
  };
  struct Case {
    int count;
    float strength[4];
  };
  // With a fade of 3, letter i has the strength (count - i) / 4, held between 0 and 1. A count of
  // 2 gives 0.5, 0.25, 0 and 0; at 7 the last letter has 4 / 4 and all are full.
  for (const Case& moment : {Case{2, {0.5f, 0.25f, 0, 0}}, {4, {1, 0.75f, 0.5f, 0.25f}}, {7, {1, 1, 1, 1}}}) {
    text.ShowLetters(moment.count, 3);
    Show();
    for (size_t i = 0; i < 4; ++i) EXPECT_NEAR(brightness(i), moment.strength[i], 0.02) << i;
  }
}

TEST_F(Drawing, ALabelFollowsItsTermTheLanguageAndItsFields) {
  const std::string folder = testing::TempDir() + "words";
  Files::Write(folder + "/texts/English.json", R"({"Hi":"Hello {[name]}, {0} of {1}!","Only":"English"})");
  Files::Write(folder + "/texts/German.json", R"({"Hi":"Hallo {[name]}, {0} von {1}!","Only":""})");
  Files::UseAssetFolders({folder});
  EXPECT_EQ(Words::Languages(), (std::vector<std::string>{"English", "German"}));

  auto& label = Object::Create("Label", &canvas).Add<Text>();
  // Fields without a name are numbered in their order, so {0} becomes 1 and {1} becomes the text
  // {0}, which is not filled in a second time.
  label.SetTerm("Hi", {{"", "1"}, {"name", "Ann"}, {"", "{0}"}});
  EXPECT_EQ(label.Shown(), "Hello Ann, 1 of {0}!");
  Words::SetLanguage("German");
  // An unknown language leaves German in use. Below, a German text that is empty gives way to the
  // English one, and an unknown term is shown as its own name.
  Words::SetLanguage("Klingon");
  EXPECT_EQ(label.Shown(), "Hallo Ann, 1 von {0}!");
  EXPECT_EQ(Words::Get("Only"), "English");
  ExpectError("Nothing/Here");
  EXPECT_EQ(Words::Get("Nothing/Here"), "Nothing/Here");
  EXPECT_FALSE(Words::Has("Nothing/Here"));

  const float width = label.Written().Size().x;
  label.size = 72;
  EXPECT_NEAR(label.Written().Size().x, 2 * width, 2);
}

TEST_F(Drawing, OnlyWhatChangedIsDrawnAgainAndNothingIsMissed) {
  Image& picture = Put("quarters", {-300, 100}, {80, 80});
  Image& other = Put("plain", {-280, 100}, {80, 80}, green);
  Object& frame = Object::Create("Frame", &canvas);
  frame.size = {100, 100};
  auto& mask = frame.Add<Mask>();
  Put("quarters", {}, {200, 200}, white, &frame);
  auto& label = Object::Create("Label", &canvas).Add<Text>();
  label.object().pos = {300, 200}, label.object().size = {200, 60};
  label.SetText("10");
  Object& dark = Object::Create("Dark", &canvas);
  dark.pos = {300, -200}, dark.size = {200, 200};
  auto& cover = dark.Add<Cover>();
  cover.holes = {{.center = {}, .size = {50, 50}}};
  auto isAlike = [](uint32_t a, uint32_t b) {  // a sampled row rounds from where it begins
    return std::ranges::all_of(std::array{0, 8, 16}, [&](int shift) {
      return std::abs(int(a >> shift & 255) - int(b >> shift & 255)) <= 2;
    });
  };
  auto shape = [](uint8_t alpha) { Sprites::Add("shape", 2, 2, std::vector<uint8_t>(16, alpha)); };

  // Run in this order on one scene: the mask's pixels need the sprite set one step before, and the
  // green picture is not to be used after the last.
  const std::pair<const char*, std::function<void()>> changes[] = {
      {"place", [&] { picture.object().pos.x -= 70.5f; }},
      {"rest", [] {}},
      {"turn", [&] { picture.object().turn.z = 20; }},
      {"tint", [&] { other.color = Color::Hex(blue); }},
      {"order", [&] { other.object().SetIndex(0); }},
      {"pixels", [] { Sprites::Add("plain", 2, 2, std::vector<uint8_t>(16, 100)); }},
      {"text", [&] { label.SetText("01"); }},
      {"mask", [&] { shape(200), mask.sprite = "shape"; }},
      {"mask's pixels", [&] { shape(90); }},
      {"hole", [&] { cover.holes[0].center.x = 30; }},
      {"gone", [&] { other.object().Destroy(); }}};
  for (const auto& [what, change] : changes) {
    // The scene has to rest first. TakeChanges empties what has gathered, so that a Draw without a
    // change reports nothing and what comes later belongs to the change.
    Show(), Show();
    Screen::TakeChanges();
    Screen::Draw();
    EXPECT_TRUE(Screen::TakeChanges().empty()) << "before " << what;
    change();
    Stage::Frame(0.01);
    Screen::Draw();
    for (const PixelRect& part : Screen::TakeChanges()) EXPECT_LT(part.right - part.left, 400) << what;
    Show();
    // A copy, since the same scene is then drawn whole, forced by a size that differs by one
    // column, and compared with it.
    const std::vector<uint32_t> patched = Screen::Pixels();
    Screen::SetSize(1335, 750), Screen::Draw(), Screen::SetSize(1334, 750);  // which draws all anew
    Show();
    EXPECT_TRUE(std::ranges::equal(patched, Screen::Pixels(), isAlike)) << what;
  }
}

TEST_F(Drawing, AWindowWithoutAGraphicsCardShowsTheScreenBetweenBars) {
  // Has to be set before SDL starts its video; the dummy driver needs no display.
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  ASSERT_TRUE(Window::Open("Test", 640, 600, false));
  // SDL counts windows from 1, so this relies on no window having been opened in the process
  // before.
  SDL_Window* window = SDL_GetWindowFromID(1);
  auto shown = [&](int x, int y) {
    Window::Listen(), Show(), Window::Show();
    // Fetched each time, as a new window size makes the old surface invalid. The pitch is in
    // bytes, hence the division by 4.
    const SDL_Surface& surface = *SDL_GetWindowSurface(window);
    return static_cast<const uint32_t*>(surface.pixels)[y * surface.pitch / 4 + x] & 0xffffff;
  };
  Put("plain", {}, {2000, 2000}, blue);
  Image& dot = Put("plain", {}, {40, 40}, red);
  EXPECT_EQ(shown(320, 300), red);
  // The bar ends between rows 40 and 50, so the picture is 500 to 520 high. In a window 100 higher
  // each bar grows by 50, and row 100 takes the place of row 50.
  EXPECT_EQ(shown(320, 40), black);
  EXPECT_EQ(shown(320, 50), blue);
  dot.color = Color::Hex(green);
  EXPECT_EQ(shown(320, 300), green);
  SDL_SetWindowSize(window, 640, 700);  // the picture stays as it is
  EXPECT_EQ(shown(320, 350), green);
  EXPECT_EQ(shown(320, 100), blue);
  Window::Close();
}

TEST(Sampling, ARowThatOnlySlidesIsWhatItsSinglePixelsAre) {
  Bitmap noise(23, 3);
  // An odd factor gives each pixel a different value, so a wrong neighbour shows.
  for (size_t i = 0; i < noise.pixels.size(); ++i) noise.pixels[i] = uint32_t(i + 1) * 2654435761u;
  for (int x : {-200'000, -30'000, 0, 20'000, 700'000, 1'600'000})
    for (int y : {-9'000, 0, 80'000, 200'000}) {
      uint32_t row[30], single;
      // 65536 is one pixel: the row steps by just that in x and not in y, while the single samples
      // are placed at x + i * 65536. The starts lie before, in and beyond the 23 by 3 bitmap:
      // -200000 is about 3 pixels before it, 1600000 is about 24 along. All but 0 fall between two
      // pixels.
      SampleRow(row, noise.View(), x, y, 1 << 16, 0, 30);
      for (int i = 0; i < 30; ++i) {
        SampleRow(&single, noise.View(), x + i * 65536, y, 0, 0, 1);
        ASSERT_EQ(row[i], single) << x << " " << y << " " << i;
      }
    }
}
