/*
 * Sends a like flying from a counter line to the coin display. ShowLikeEffect picks the LikeEffect
 * of the line, gives it a start and a path that suit the restaurant and the screen, and switches
 * it on. Being enabled starts Fly, which moves the object, puts it back and hides it for the next
 * use.
 */
#include "game/gallery/ManageLike.h"

#include <algorithm>
#include <optional>

#include "engine/base/Text.h"
#include "game/core/GameSetting.h"
#include "game/level/TopBar.h"
#include "game/ui/AudioManage.h"
#include "game/ui/motion/Motion.h"

COMPONENT(LikeEffect, Component);
COMPONENT(ManageLike, Component);

namespace {
constexpr int kLikes = 3;  // the level's type

// Where a line differs from the first restaurant's.
struct Line {
  int restaurant, line;
  // Empty: the like starts where it already stands.
  std::optional<Vec2> start;
  int path;  // 0 to 3: that of this line; from 4 on the one of this number
};
constexpr Line kLines[] = {
    {2, 2, Vec2{194, 187.3f}, 2},
    {2, 3, Vec2{484.25f, 207.3f}, 3},

    {3, 0, Vec2{-390, 155}, 0},
    {3, 1, Vec2{-175, 155}, 1},
    {3, 2, Vec2{139.25f, 170}, 2},
    {3, 3, Vec2{459, 170}, 3},

    {4, 0, Vec2{-414.8f, 170}, 0},
    {4, 1, Vec2{-164.1f, 170}, 1},
    {4, 2, Vec2{176, 171}, 2},
    {4, 3, Vec2{176, 171}, 2},
    {4, 4, {}, 3},
    {4, 5, Vec2{456.5f, 186.7f}, 3},

    {5, 0, Vec2{-94, 179.5f}, 0},
    {5, 1, Vec2{164.7f, 179.5f}, 1},
    {5, 2, Vec2{-464.5f, 120.7f}, 2},
    {5, 3, Vec2{-527, -112}, 3},
    {5, 4, {}, 4},
    {5, 5, Vec2{-483, 134.9f}, 4},

    {7, 4, {}, 5},
    {7, 5, {}, 6},

    {8, 2, Vec2{-477.6f, 164.5f}, 2},
    {8, 3, Vec2{469, 165.3f}, 3},
    {8, 4, {}, 5},
    {8, 5, {}, 6},

    {9, 0, Vec2{-260.5f, 144}, 0},
    {9, 1, Vec2{26.7f, 144.6f}, 1},
    {9, 2, Vec2{408.3f, 227}, 2},
    {9, 3, Vec2{421.8f, 4.4f}, 3},
};

// On a tablet 0 gives Line1 and 2 gives CoinLine3; on a phone 0 gives CoinLine1 and 2 gives Line3.
// From 4 on the number goes in unchanged, so 5 is Line5 on both.
std::string PathOf(int number) {
  if (number > 3) return Cat("Line", number);
  // A tablet's lines and a phone's lie on different sides.
  return Cat(GameSetting::isSceneIPAD == (number < 2) ? "Line" : "CoinLine", number + 1);
}
}  // namespace

void ManageLike::ShowLikeEffect(int IndexLine) {
  if (GameSetting::Type_Level != kLikes) return;
  LikeEffect& like = *LstObjLikes.at(size_t(IndexLine));
  const int restaurant = GameSetting::IDRestaurant;
  const auto own = std::ranges::find_if(
      kLines, [&](const Line& line) { return line.restaurant == restaurant && line.line == IndexLine; });
  if (own != std::end(kLines)) {
    if (own->start) like.object().SetLocalPos(*own->start);
    like.path = PathOf(own->path);
  } else if (restaurant >= 1 && restaurant <= 9 && IndexLine < 4) {
    like.path = PathOf(IndexLine);
  }
  // Comes last, because enabling starts Fly, which reads the position and the path.
  like.object().SetActive(true);
}

Sequence LikeEffect::Fly() {
  // Kept for the end, as the path leaves the object elsewhere. The whole flight takes about 1.55
  // seconds: 0.2, 0.3, three times 0.2, and 0.45.
  const Vec2 start = object().LocalPos();
  co_await Tween::Scale(object(), 3, 0.2f);
  co_await Seconds(0.3);
  for (float size : {2.f, 3.f, 1.5f}) co_await Tween::Scale(object(), size, 0.2f);
  co_await Tween::FollowPath(object(), path, 0.45f).SetEase(Ease::Linear);
  AudioManage::Play(&AudioManage::PlayRunCoin);
  if (TopBar::instance) Swell(TopBar::instance->iconCoins->object());
  object().SetLocalPos(start);
  object().SetActive(false);
}
