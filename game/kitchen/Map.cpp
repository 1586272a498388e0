/*
 * Lays a grid over the floor and looks for a way through it at random. Map must have filled its
 * positions before a Graph is built, as the nodes copy them. A Search is set up by Start and then
 * looks at one node per Step until `finished` is set.
 */
#include "game/kitchen/Map.h"

#include <algorithm>

#include "engine/time/Clock.h"
#include "game/data/Common.h"

COMPONENT(Map, Component);

void Map::OnCreated() {
  for (int row = 0; row < Common::sizeMapY; ++row)
    for (int column = 0; column < Common::sizeMapX; ++column)
      LstNodePostion.push_back(
          {Common::posX + Common::sizeWidth * column, Common::posY + Common::sizeHeight * row});
}

Graph::Graph(const std::vector<std::vector<int>>& grid)
    : Rows(Common::sizeMapY), Columns(Common::sizeMapX), LstNode(Rows * Columns) {
  const std::vector<Vec2>& places = Map::Instance()->LstNodePostion;
  for (int row = 0; row < Rows; ++row)
    for (int column = 0; column < Columns; ++column) {
      const int index = row * Columns + column;
      Node& node = LstNode[index];
      node.PosX = places[index].x, node.PosY = places[index].y;
      if (grid.at(row).at(column) == 1) continue;
      // These point into LstNode, which already has its full size and must not grow. The cell one
      // row on lies Columns nodes further.
      if (row < Rows - 1) node.LstAdjacentNode.push_back(&node + Columns);
      if (row > 0) node.LstAdjacentNode.push_back(&node - Columns);
      if (column < Columns - 1) node.LstAdjacentNode.push_back(&node + 1);
      if (column > 0) node.LstAdjacentNode.push_back(&node - 1);
    }
}

bool Search::FindNode(const Node& node, const std::vector<Node*>& list) {
  return std::ranges::count(list, &node) > 0;
}

void Search::Start(Node& start, Node& goal) {
  reachable = {&start};
  goalNode = &goal;
  explored.clear();
  path.clear();
  iterations = 0;
  finished = false;
  // Path building follows Parent until null, so none may be left from an earlier search.
  for (Node& node : graph.LstNode) node.Clear();
}

void Search::Step() {
  if (!path.empty()) return;
  if (reachable.empty()) {
    finished = true;
    return;
  }
  ++iterations;
  Node& node = ChooseNode();
  if (&node == goalNode) {
    for (Node* step = &node; step; step = step->Parent) path.push_back(step);
    std::reverse(path.begin(), path.end());
    finished = true;
    return;
  }
  std::erase(reachable, &node);
  explored.push_back(&node);
  for (Node* adjacent : node.LstAdjacentNode) AddAdjacent(node, *adjacent);
}

// Any reachable node may be next, so the way found need not be the shortest.
Node& Search::ChooseNode() const { return *reachable[Random::Range(0, int(reachable.size()))]; }

void Search::AddAdjacent(Node& node, Node& adjacent) {
  // A node is entered once and keeps its first Parent, so the chain back to the start cannot run
  // in a circle.
  if (FindNode(adjacent, explored) || FindNode(adjacent, reachable)) return;
  adjacent.Parent = &node;
  reachable.push_back(&adjacent);
}
