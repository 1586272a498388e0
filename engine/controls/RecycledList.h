#pragma once
// Hundreds of rows in a scroll view, made of the few objects that can be seen. Stands on the scroll view's
// object.
//
//   list.fill = [this](Object& row, int index) { row.Need<FriendRow>().Show(friends[index]); };
//   list.SetCount(int(friends.size()));
#include "engine/controls/ScrollView.h"

class RecycledList : public Component {
 public:
  std::vector<Ref<Object>> rows;  // the patterns, which are hidden
  int columns = 1;                // cells side by side; more than one wants rows of equal height
  Vec2 gap, padding;
  FIELDS(RecycledList, rows, columns, gap, padding, Refresh)

  // Shows what belongs to an index. May change the row's height.
  std::function<void(Object& row, int index)> fill;
  std::function<int(int index)> patternOf;  // unless all rows look like the first pattern

  void SetCount(int count, bool fromStart = false);  // also fills the rows that can be seen anew
  int Count() const { return int(heights_.size()); }
  void Refresh() { SetCount(Count()); }
  void MoveTo(int index);          // to the top, as far as the list reaches
  Object* RowOf(int index) const;  // null while it cannot be seen

  void OnCreated() override;
  void OnLayout() override;

 private:
  struct Row {
    int index, pattern;
    Ref<Object> object;
  };
  std::vector<Row> shown_, spare_;
  std::vector<float> heights_;  // of cells; a pattern's until they are filled

  ScrollView& View() const { return object().Need<ScrollView>(); }
  int PatternOf(int index) const { return patternOf ? patternOf(index) : 0; }
  float Top(int index) const;  // from the content's upper edge
  void Show(int index);
};
