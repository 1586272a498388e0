/*
 * Draws pictures and texts into the bounds of their objects. The fields are public and may change
 * without a setter, so each component remembers what its cached result was made from and compares
 * that when the result is wanted. A picture is looked up again when its name differs, a text is
 * laid out again when a hash of its inputs does.
 */
#include "engine/draw/Image.h"

COMPONENT(Graphic, Component);
COMPONENT(Image, Graphic);
COMPONENT(Text, Graphic);

void Image::SetSprite(std::string_view name) { sprite = name; }

Sprite Image::GetSprite() const {
  // A name that finds nothing is remembered as well and not looked up again until it changes.
  if (shown_ != sprite) {
    shown_ = sprite;
    picture_ = sprite.empty() ? nullptr : Sprites::Find(sprite);
  }
  return picture_;
}

void Image::SetNativeSize() {
  if (Sprite picture = GetSprite()) object().SetSize({picture->sizeX, picture->sizeY});
}

void Image::OnCreated() {
  if (object().size == Vec2{} && object().anchorMin == object().anchorMax) SetNativeSize();
}

void Image::OnDraw(Painter& painter) {
  Sprite picture = GetSprite();
  if (!picture) return;
  if (repeats) return DrawRepeated(painter, {picture->sizeX, picture->sizeY});
  Rect to = object().Bounds();
  if (keepShape && picture->sizeX > 0 && picture->sizeY > 0) {
    // In a room of 200 by 100 a picture of 50 by 50 gets the scale min(4, 2) = 2 and is drawn 100
    // by 100 in the middle.
    Vec2 room = to.Size();
    float scale = std::min(room.x / picture->sizeX, room.y / picture->sizeY);
    Vec2 half = Vec2{picture->sizeX, picture->sizeY} * (scale / 2), middle = to.Center();
    to = {middle - half, middle + half};
  }
  painter.Draw(picture, to, color, {Fill::Kind(fill), fillAmount, clockwise});
}

void Image::DrawRepeated(Painter& painter, Vec2 size) const {
  constexpr Vec2 overlap{0.5f, 0.5f};  // else gaps would show where a copy does not measure whole pixels
  const Rect all = object().Bounds();
  const Vec2 middle = all.Center(), half = size / 2;
  // Copies on each side of the middle one: bounds 500 wide and a picture 100 wide give 2, so 5
  // columns. At 510 it is 2.05, rounded up to 3, and the outer copies reach past the bounds.
  const int columns = int(std::ceil(all.Size().x / size.x / 2 - 0.5f)),
            rows = int(std::ceil(all.Size().y / size.y / 2 - 0.5f));
  for (int row = -rows; row <= rows; ++row)
    for (int column = -columns; column <= columns; ++column) {
      const Vec2 at = middle + size * Vec2{float(column), float(row)};
      painter.Draw(picture_, {at - half - overlap, at + half + overlap}, color);
    }
}

// Without a colour of its own a text has that of its style; its alpha counts all the same.
Text::Text() { color = {-1, -1, -1, 1}; }

void Text::SetText(std::string_view words) {
  text = words;
  // Shown prefers a term, so one left here would hide the new words.
  term.clear();
}

void Text::SetTerm(std::string_view name, Terms values) {
  term = name;
  values_ = std::move(values);
  // Forces a new lookup even if the name is the same, since the values may differ.
  language_ = -1;
}

const std::string& Text::Shown() const {
  if (term.empty()) return text;
  if (language_ != Words::Changes() || term_ != term) {
    language_ = Words::Changes();
    term_ = term;
    shown_ = Words::Get(term, values_);
  }
  return shown_;
}

TextLook Text::Style() const {
  TextLook look = TextStyles::Get(style);
  if (!colors.empty()) {
    const TextLook& other = TextStyles::Get(colors);
    // Outline and shadow are measured for the other look's size: an outline of 2 at size 20
    // becomes 4 at size 40.
    const float larger = look.size / other.size;
    look.color = other.color;
    look.outline = other.outline * larger;
    look.outlineColor = other.outlineColor;
    look.shadow = other.shadow * larger;
    look.shadowColor = other.shadowColor;
  }
  if (size > 0) {
    look.outline *= size / look.size;
    look.size = size;
  }
  if (int(align) >= 0) look.align = align;
  if (smallest > 0) look.smallest = smallest;
  if (color.r >= 0) look.color = color.WithAlpha(1);
  return look;
}

const Writing& Text::Written() const {
  const std::string& words = Shown();
  const Vec2 box = object().Size();
  // Alpha is left out because OnDraw applies it as a tint, so fading a text does not lay it out
  // again.
  const float numbers[] = {size, smallest, float(align), color.r, color.g, color.b, box.x, box.y};
  size_t made = std::hash<std::string_view>()(words);
  made = made * 31 + std::hash<std::string_view>()(style);
  made = made * 31 + std::hash<std::string_view>()(colors);
  made = made * 31 + std::hash<std::string_view>()({reinterpret_cast<const char*>(numbers), sizeof numbers});
  if (made != set_ || !writing_.GetData()) {
    set_ = made;
    const TextLook look = Style();
    shift_ = look.shift;
    writing_ = Writing(words, look,
                       {std::max(0.f, box.x - 2 * look.margin.x), std::max(0.f, box.y - 2 * look.margin.y)});
    // The new Writing knows nothing of an earlier ShowLetters, so its count is applied again.
    if (letters_ >= 0) writing_.ShowLetters(size_t(letters_), size_t(fading_));
  }
  return writing_;
}

void Text::ShowLetters(int count, int fading) {
  letters_ = count;
  fading_ = fading;
  writing_.ShowLetters(count < 0 ? SIZE_MAX : size_t(count), size_t(fading));
}

void Text::OnDraw(Painter& painter) {
  // Has to come before `shift_` is read, which Written sets along with the layout.
  const Writing& writing = Written();
  painter.Draw(writing, object().Bounds().Center() + shift_, {1, 1, 1, color.a});
}
