#pragma once
// Place the active children of their object, or fit its size to what is in it. Scales don't count, so that
// things can pop in.
#include "engine/objects/Object.h"

class Layout : public Component {
 public:
  virtual void Fit() = 0;                    // everything inside is placed already
  void OnEnabled() override { OnLayout(); }  // it may be drawn before its first frame
  void OnLayout() override;
  static void Arrange(Object& object);  // with all that is inside
};

class Lines : public Layout {
 public:
  Vec2 padding, gap;
  Vec2 align{0.5f, 0.5f};  // 0 0 is the lower left, 1 1 the upper right
  bool fit = false;        // the object becomes as long as its content
  FIELDS(Lines, padding, gap, align, fit)

 protected:
  std::vector<Object*> Items() const;
  Rect Room() const;  // inside the padding
  static void Put(Object& item, Vec2 lowerLeft);
};

class Row : public Lines {  // from the left
 public:
  void Fit() override;
};

class Column : public Lines {  // from above
 public:
  void Fit() override;
};

// Equal cells, line after line from above.
class Grid : public Lines {
 public:
  int columns = 0;         // 0: as many as there is room for
  Vec2 cell;               // 0 0: as large as the first child
  bool alignLast = false;  // a last line that is not full stands as `align` says, not at the left
  FIELDS(Grid, columns, cell, alignLast)
  void Fit() override;
};

// Gives an object the size of its text.
class FitText : public Layout {
 public:
  Vec2 padding;
  float maxWidth = 0;  // longer text is broken into lines; 0: never
  bool width = true, height = true;
  FIELDS(FitText, padding, maxWidth, width, height)
  void Fit() override;

 private:
  std::string shown_;
  float letterSize_ = 0;
  Vec2 size_;
};
