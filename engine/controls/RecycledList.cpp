/*
 * Shows a long list with few objects, which wander between shown_ and spare_. OnLayout finds the
 * indices in view, keeps the rows that already show them, has Show fill the missing ones and then
 * places all of them. SetCount first makes every shown row a spare, which forces a new filling.
 * Heights are guesses until a row is filled, so the content is resized before and after.
 */
#include "engine/controls/RecycledList.h"

COMPONENT(RecycledList, Component);

void RecycledList::OnCreated() {
  for (const Ref<Object>& row : rows) row->SetActive(false);
}

// A line is as high as its first cell. With 3 columns index 7 has two lines above it, those of
// cells 0 and 3.
float RecycledList::Top(int index) const {
  float top = padding.y;
  for (int i = 0; i + columns <= index; i += columns) top += heights_[size_t(i)] + gap.y;
  return top;
}

void RecycledList::SetCount(int count, bool fromStart) {
  count = std::max(0, count);
  // Heights already measured are kept; just the new cells start with their pattern's.
  heights_.resize(std::min(heights_.size(), size_t(count)));
  while (int(heights_.size()) < count)
    heights_.push_back(rows.at(size_t(PatternOf(int(heights_.size()))))->Size().y);
  for (Row& row : std::exchange(shown_, {})) spare_.push_back(row);
  OnLayout();
  if (fromStart) MoveTo(0);
}

void RecycledList::MoveTo(int index) {
  if (Count() == 0) return;
  // Rows on the way may turn out higher than their pattern, so the second look hits.
  for (int i = 0; i < 2; ++i) {
    Object& content = View().Content();
    float top =
        content.Convert({0, content.Bounds().max.y - Top(std::clamp(index, 0, Count() - 1))}, object()).y;
    View().MoveBy({0, object().Bounds().max.y - top});
    // Near the end the row cannot reach the top, so the content is pulled back to its limit.
    View().MoveBy(View().Overshoot());
    OnLayout();
  }
}

Object* RecycledList::RowOf(int index) const {
  for (const Row& row : shown_)
    if (row.index == index) return row.object.Get();
  return nullptr;
}

void RecycledList::Show(int index) {
  int pattern = PatternOf(index);
  // Rather the object that showed this index before.
  auto best = spare_.end();
  // The first spare of this pattern will do, unless a later one had the same index.
  for (auto row = spare_.begin(); row != spare_.end(); ++row)
    if (row->pattern == pattern && (best == spare_.end() || row->index == index)) best = row;
  Row row{index, pattern, nullptr};
  if (best != spare_.end()) {
    row.object = best->object;
    spare_.erase(best);
  }
  if (!row.object) row.object = rows.at(size_t(pattern))->Copy(&View().Content());
  row.object->SetActive(true);
  shown_.push_back(row);
  if (fill) fill(*row.object, index);
  // Measured after `fill`, which may have changed it.
  heights_[size_t(index)] = row.object->Size().y;
}

void RecycledList::OnLayout() {
  Object& content = View().Content();
  Rect view = object().Bounds();
  auto resize = [&] {  // its upper edge stays
    // The index is rounded up to count a last line that is not full: 7 cells in 3 columns ask for
    // Top(9), three lines.
    float height = Top(Count() + columns - 1) - (Count() ? gap.y : 0) + padding.y;
    float more = height - content.Size().y;
    if (more == 0) return;
    content.SetSize({content.Size().x, height});
    // A new size spreads around the pivot: with pivot 0.5 and 100 more, the edge would rise by 50.
    content.pos.y -= more * (1 - content.pivot.y) * content.scale.y;
  };
  resize();
  float upper = object().Convert(view.max, content).y, lower = object().Convert(view.min, content).y;
  float edge = content.Bounds().max.y;

  std::vector<Row> before = std::exchange(shown_, {});
  std::vector<int> missing;
  float top = padding.y;
  for (int first = 0; first < Count(); first += columns) {
    float height = heights_[size_t(first)];
    bool seen = edge - top > lower && edge - top - height < upper;
    for (int i = first; seen && i < std::min(first + columns, Count()); ++i) {
      auto row = std::find_if(before.begin(), before.end(), [&](const Row& has) { return has.index == i; });
      if (row != before.end() && row->object) {
        shown_.push_back(*row);
        heights_[size_t(i)] = row->object->Size().y;
        before.erase(row);
      } else {
        missing.push_back(i);
      }
    }
    top += height + gap.y;
  }
  // What is left has scrolled out of view. It is hidden after Show has taken what it needs, so
  // reused objects are not switched off and on.
  spare_.insert(spare_.end(), before.begin(), before.end());
  // What can be seen stays where it is when a row above it turns out higher than thought.
  int anchor = shown_.empty() ? -1 : shown_[0].index;
  float anchorTop = anchor < 0 ? 0 : Top(anchor);
  for (int index : missing) Show(index);
  for (const Row& row : spare_)
    if (row.object) row.object->SetActive(false);
  resize();
  if (anchor >= 0) content.pos.y += (Top(anchor) - anchorTop) * content.scale.y;

  Rect bounds = content.Bounds();
  // Includes one gap: 320 wide, padding 10, gap 20 and 2 columns give 160, so cells of 140 centred
  // at 80 and 240.
  float width = (bounds.Size().x - 2 * padding.x + gap.x) / float(columns);
  for (const Row& row : shown_) {
    Object& item = *row.object;
    float x = bounds.min.x + padding.x + width * (float(row.index % columns) + 0.5f) - gap.x / 2;
    Vec2 size = item.Size();
    item.SetLocalPos(
        {x + (item.pivot.x - 0.5f) * size.x, bounds.max.y - Top(row.index) - (1 - item.pivot.y) * size.y});
  }
}
