/*
 * Checks the path search on the floor grid, the way from a touch to a grid node, and the
 * passers-by who cross the street. A Graph is built from rows in which 1 blocks a cell, and its
 * nodes are numbered row by row, 28 to a row. A Search must be started and then stepped until it
 * is finished, which Finish does with a limit, while Pass lets time run for whatever moves by
 * frames.
 */
#include <gtest/gtest.h>

#include "engine/controls/Taps.h"
#include "engine/draw/Camera.h"
#include "engine/objects/Stage.h"
#include "game/data/Common.h"
#include "game/gallery/InputController.h"
#include "game/kitchen/KitchenEffects.h"
#include "game/kitchen/Map.h"

namespace {
std::vector<std::vector<int>> EmptyFloor() {
  return std::vector(size_t(Common::sizeMapY), std::vector<int>(size_t(Common::sizeMapX)));
}
void Finish(Search& search) {
  for (int step = 0; !search.finished && step < 1000; ++step) search.Step();
  EXPECT_TRUE(search.finished);
}
void Pass(float seconds) {
  for (; seconds > 0; seconds -= 0.05f) Stage::Frame(0.05);
}
}  // namespace

TEST(Floor, AWayLeadsAroundBlockedCells) {
  auto floor = EmptyFloor();
  // Start and goal are both in row 0, on either side of column 10, so the only way leads through
  // node 7 * 28 + 10 = 206.
  for (int row = 0; row < Common::sizeMapY; ++row) floor[size_t(row)][10] = row != 7;  // a wall with a door
  Graph graph(floor);
  Search search(graph);
  search.Start(graph.LstNode[0], graph.LstNode[27]);
  Finish(search);
  ASSERT_FALSE(search.path.empty());
  EXPECT_EQ(search.path.front(), &graph.LstNode[0]);
  EXPECT_EQ(search.path.back(), &graph.LstNode[27]);
  EXPECT_TRUE(std::ranges::count(search.path, &graph.LstNode[7 * 28 + 10]));
  // Each step of the path must lead to a direct neighbour, so a path that jumps the wall fails.
  for (size_t i = 1; i < search.path.size(); ++i)
    EXPECT_TRUE(std::ranges::count(search.path[i - 1]->LstAdjacentNode, search.path[i]));

  // With the door shut the search still has to finish, but with an empty path. It needs a new
  // Graph built from the changed floor.
  floor[7][10] = 1;
  Graph closed(floor);
  Search none(closed);
  none.Start(closed.LstNode[0], closed.LstNode[27]);
  Finish(none);
  EXPECT_TRUE(none.path.empty());
}

TEST(Floor, ATouchFindsItsNode) {
  Object& canvas = Object::Create("Floor");
  canvas.Add<Canvas>();
  auto& floor = canvas.Add<InputController>();
  Stage::Frame(0.01);
  const auto touch = [&](Vec2 place) {
    Tap tap;
    // A tap carries a screen point, so the place on the canvas goes to world space first and
    // through the camera after that.
    tap.point = Camera::Main().ScreenPoint(canvas.ToWorld() * place);
    floor.OnPressed(tap);
    return floor.node;
  };
  const Vec2 first{Common::posX, Common::posY}, cell{Common::sizeWidth, Common::sizeHeight};
  EXPECT_EQ(touch(first + cell * Vec2{3, 2}), 2 * 28 + 3);
  // A touch 0.4 of a cell off still belongs to column 3 and row 2, which is node 59.
  EXPECT_EQ(touch(first + cell * Vec2{3.4f, 2.4f}), 2 * 28 + 3);
  EXPECT_EQ(touch(first - cell), -1);
}

TEST(Street, PassersByWalkEachTimeTheyAreShown) {
  Object& left = Object::Create("Left");
  Object& right = Object::Create("Right");
  left.pos = {-500, 0}, right.pos = {500, 0};
  Object& passer = Object::Create("Passer");
  passer.SetActive(false);
  auto& walk = passer.Add<CusAI>();
  walk.targetBegin = left, walk.targetEnd = right;
  for (int time = 0; time < 4; ++time) {
    passer.SetActive(true);
    // Read after the passer is shown, since it tells at which end this walk has begun.
    const bool back = walk.spawnIndex;
    EXPECT_EQ(passer.WorldPos(), (back ? right : left).WorldPos());
    EXPECT_TRUE(walk.timeWalk >= 15 && walk.timeWalk <= 19);
    // The passer is still there 0.4 seconds after the walk's time and gone by 0.7, so these two
    // waits enclose the moment of hiding.
    Pass(walk.timeWalk + 0.4f);
    EXPECT_TRUE(passer.IsActive());
    Pass(0.3f);
    EXPECT_FALSE(passer.IsActive());
    EXPECT_EQ(passer.WorldPos(), (back ? left : right).WorldPos());
  }
}
