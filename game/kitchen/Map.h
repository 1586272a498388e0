#pragma once
// The grid over the floor of a restaurant on which customers walk. Its measures stand in Common.
#include <vector>

#include "game/core/Singleton.h"

class Map : public Singleton<Map> {
 public:
  std::vector<Vec2> LstNodePostion;  // of node n = row * columns + column, in canvas units

  void OnCreated() override;
};

// A floor with blocked cells, and a search for a way through it that takes any turn it finds.
struct Node {
  std::vector<Node*> LstAdjacentNode;
  float PosX = 0, PosY = 0;
  Node* Parent = nullptr;  // from where the search came

  void Clear() { Parent = nullptr; }
};

class Graph {
 public:
  int Rows, Columns;
  std::vector<Node> LstNode;

  // By row, then column. 1 is blocked: such a cell can be entered, but not left.
  explicit Graph(const std::vector<std::vector<int>>& grid);
  Graph(const Graph&) = delete;
};

class Search {
 public:
  Graph& graph;
  std::vector<Node*> reachable, explored, path;  // `path` leads from start to goal once it was found
  Node* goalNode = nullptr;
  int iterations = 0;
  bool finished = false;  // with an empty path when there is no way

  explicit Search(Graph& _graph) : graph(_graph) {}
  void Start(Node& start, Node& goal);
  void Step();

 private:
  static bool FindNode(const Node& node, const std::vector<Node*>& list);
  Node& ChooseNode() const;
  void AddAdjacent(Node& node, Node& adjacent);
};
