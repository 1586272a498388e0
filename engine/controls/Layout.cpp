/*
 * Arranges children in rows, columns and grids, and sizes objects to their text. Arrange goes down
 * to the children first and calls Fit on the way back, so a parent places children whose own
 * layouts have already set their size. Row, Column and Grid share the list of active children, the
 * padded room and the placing from Lines.
 */
#include "engine/controls/Layout.h"

#include "engine/draw/Image.h"

COMPONENT(Layout, Component);
COMPONENT(Lines, Layout);
COMPONENT(Row, Lines);
COMPONENT(Column, Lines);
COMPONENT(Grid, Lines);
COMPONENT(FitText, Layout);

void Layout::OnLayout() {
  // The outermost one arranges all.
  if (!object().Parent() || !object().Parent()->GetAbove<Layout>()) Arrange(object());
}

void Layout::Arrange(Object& object) {
  for (Object* child : object.Children())
    if (child->IsActive()) Arrange(*child);
  object.EachComponent([](Component& component) {
    if (component.IsEnabled() && component.Info().Is(typeInfo<Layout>)) static_cast<Layout&>(component).Fit();
  });
}

std::vector<Object*> Lines::Items() const {
  std::vector<Object*> items;
  for (Object* child : object().Children())
    if (child->IsActive()) items.push_back(child);
  return items;
}

Rect Lines::Room() const {
  Rect bounds = object().Bounds();
  return {bounds.min + padding, bounds.max - padding};
}

// The position is that of the pivot: at 0.5, an item 40 wide sits 20 right of its left edge.
void Lines::Put(Object& item, Vec2 lowerLeft) { item.SetLocalPos(lowerLeft + item.pivot * item.Size()); }

void Row::Fit() {
  std::vector<Object*> items = Items();
  // Starts one gap short, as n items have n - 1 gaps: two of 30 with a gap of 10 make 70.
  float length = -gap.x;
  for (Object* item : items) length += item->Size().x + gap.x;
  length = std::max(0.f, length);
  // Before Room, which reads the new size.
  if (fit) object().SetSize({length + 2 * padding.x, object().Size().y});
  Rect room = Room();
  float x = room.min.x + (room.Size().x - length) * align.x;
  for (Object* item : items) {
    Put(*item, {x, room.min.y + (room.Size().y - item->Size().y) * align.y});
    x += item->Size().x + gap.x;
  }
}

void Column::Fit() {
  std::vector<Object*> items = Items();
  float length = -gap.y;
  for (Object* item : items) length += item->Size().y + gap.y;
  length = std::max(0.f, length);
  if (fit) object().SetSize({object().Size().x, length + 2 * padding.y});
  Rect room = Room();
  // Runs from the top down. With 40 to spare, an align.y of 1 starts at the top and 0.5 starts 20
  // below it.
  float y = room.max.y - (room.Size().y - length) * (1 - align.y);
  for (Object* item : items) {
    y -= item->Size().y;
    Put(*item, {room.min.x + (room.Size().x - item->Size().x) * align.x, y});
    y -= gap.y;
  }
}

void Grid::Fit() {
  std::vector<Object*> items = Items();
  if (items.empty()) return;
  Vec2 one = cell == Vec2() ? items[0]->Size() : cell;
  Vec2 step = one + gap;
  int count = int(items.size());
  // The last column needs no gap, so one is added to the room: 320 with steps of 110 and a gap of
  // 10 holds 3. The 0.01 makes up for rounding.
  int across =
      columns > 0 ? columns : std::max(1, int((Room().Size().x + gap.x + 0.01f) / std::max(1.f, step.x)));
  // Rounded up: 7 items, 3 across, take 3 rows.
  int down = (count + across - 1) / across;
  if (fit) object().SetSize({object().Size().x, down * step.y - gap.y + 2 * padding.y});
  Rect room = Room();
  Vec2 length{float(std::min(across, count)) * step.x - gap.x, float(down) * step.y - gap.y};
  Vec2 corner{room.min.x + (room.Size().x - length.x) * align.x,
              room.max.y - (room.Size().y - length.y) * (1 - align.y)};
  for (int i = 0; i < count; ++i) {
    // Met once, at the last row's first item, and the shift holds for the rest of the row. With 2
    // of 3 places empty, steps of 110 and align.x 0.5, it is 110.
    if (alignLast && down > 1 && i == (down - 1) * across)
      corner.x += float(down * across - count) * step.x * align.x;
    Vec2 middle{corner.x + float(i % across) * step.x + one.x / 2,
                corner.y - float(i / across) * step.y - one.y / 2};
    Put(*items[size_t(i)], middle - items[size_t(i)]->Size() / 2);
  }
}

void FitText::Fit() {
  Text* text = object().Get<Text>();
  if (!text) return;
  TextLook style = text->Style();
  // Measuring is repeated only when the words or the letter size change.
  if (shown_ != text->Shown() || letterSize_ != style.size) {
    shown_ = text->Shown();
    letterSize_ = style.size;
    style.smallest = 0;
    Writing writing(shown_, style);
    // Measured on one line first, so a text narrower than maxWidth keeps its own width.
    if (maxWidth > 0 && writing.Size().x > maxWidth) writing = Writing(shown_, style, {maxWidth, 0});
    size_ = writing.Size();
  }
  Vec2 now = object().Size(), wanted = size_ + (padding + style.margin) * 2;
  object().SetSize({width ? wanted.x : now.x, height ? wanted.y : now.y});
}
