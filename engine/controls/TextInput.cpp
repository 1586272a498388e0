/*
 * Edits a text by characters, with one focused field at a time. Letters and deletions that people
 * type end in Replace, which moves the caret and invokes onChanged; SetText goes past it and stays
 * silent. OnLayout copies the result to the label, whose letter boxes serve OnClicked to place the
 * caret and OnDraw to show it.
 */
#include "engine/controls/TextInput.h"

#include "engine/base/Text.h"
#include "engine/controls/Taps.h"
#include "engine/draw/Image.h"
#include "engine/time/Clock.h"

COMPONENT(TextInput, Control);

namespace {

Ref<TextInput> focused;

// Where a character begins in the text.
size_t PlaceOf(std::string_view text, int letter) {
  // Letters can take several bytes, so it walks there; past the end it gives the size, below 0 the
  // beginning.
  size_t at = 0;
  while (letter-- > 0 && at < text.size()) NextLetter(text, at);
  return at;
}

}  // namespace

TextInput* TextInput::Focused() { return focused.Get(); }

void TextInput::Focus() {
  if (!interactable || HasFocus()) return;
  if (focused) focused->Unfocus();
  focused = this;
  caret_ = int(CountLetters(text));
  typed_ = Clock::Real();
}

void TextInput::Unfocus() {
  if (!HasFocus()) return;
  focused = nullptr;
  onEndEdit.Invoke();
}

void TextInput::SetText(std::string_view words) {
  text = words.substr(0, limit > 0 ? PlaceOf(words, limit) : words.size());
  caret_ = int(CountLetters(text));
}

void TextInput::Replace(int from, int to, std::string_view with) {
  std::string before = text;
  size_t start = PlaceOf(text, from);
  // Replacing 1 to 3 of "abcd" with "x" gives "axd" and the caret 1 + 1 = 2.
  text.replace(start, PlaceOf(text, to) - start, with);
  caret_ = from + int(CountLetters(with));
  typed_ = Clock::Real();
  if (text != before) onChanged.Invoke();
}

void TextInput::Type(std::string_view letters) {
  std::string fitting;
  // With a limit of 10 and 8 characters there, two more fit and the rest is dropped. Control
  // characters that are skipped use up no room.
  size_t room = limit > 0 ? size_t(std::max(0, limit - int(CountLetters(text)))) : SIZE_MAX;
  for (size_t at = 0; at < letters.size() && room > 0;) {
    char32_t letter = NextLetter(letters, at);
    if (letter < 32 && !(manyLines && letter == '\n')) continue;
    AddLetter(fitting, letter);
    --room;
  }
  if (!fitting.empty()) Replace(caret_, caret_, fitting);
}

void TextInput::PressKey(std::string_view key) {
  int count = int(CountLetters(text));
  // `text` is public and may have become shorter than the caret without it.
  caret_ = std::min(caret_, count);
  typed_ = Clock::Real();
  if (key == "Backspace" && caret_ > 0) Replace(caret_ - 1, caret_, {});
  else if (key == "Delete" && caret_ < count) Replace(caret_, caret_ + 1, {});
  else if (key == "Left") caret_ = std::max(0, caret_ - 1);
  else if (key == "Right") caret_ = std::min(count, caret_ + 1);
  else if (key == "Home") caret_ = 0;
  else if (key == "End") caret_ = count;
  else if (key == "Escape") Unfocus();
  else if (key == "Return" && manyLines) Type("\n");
  else if (key == "Return") {
    // The handler may destroy the field, so `self` is asked before the field is used again.
    Ref<TextInput> self = this;
    onSubmit.Invoke();
    if (self) Unfocus();
  }
}

void TextInput::OnCreated() {
  if (!label) label = object().GetBelow<Text>();
  SetText(text);
}

void TextInput::OnClicked(const Tap& tap) {
  Focus();
  if (!HasFocus() || !label) return;
  // The caret goes to the gap next to the finger.
  const Writing& writing = label->Written();
  Vec2 point = tap.In(label->object()) - label->object().Bounds().Center();
  int count = int(CountLetters(text));
  float nearest = INFINITY;
  for (int i = 0; i <= count; ++i) {
    Rect box = writing.LetterBox(size_t(i));
    // Height counts four times, so the finger's own line tends to win: a gap 15 to the side on
    // that line costs 15, one straight below with its box 5 away costs 20.
    float away =
        std::abs(box.min.x - point.x) + 4 * std::max({0.f, box.min.y - point.y, point.y - box.max.y});
    if (away < nearest) nearest = away, caret_ = i;
  }
}

void TextInput::OnLayout() {
  if (label) {
    std::string shown = text;
    if (password) {
      shown.clear();
      // One dot for a character keeps the count, so caret_ fits the label's boxes here too.
      for (size_t i = CountLetters(text); i > 0; --i) AddLetter(shown, U'•');
    }
    if (label->text != shown) label->SetText(shown);
  }
  if (placeholder) placeholder->object().SetActive(text.empty());
}

void TextInput::OnDraw(Painter& painter) {
  // Shown in the first half of each second since typed_: 0.3 shows it, 1.7 leaves 0.7 and hides
  // it.
  if (!HasFocus() || !label || std::fmod(Clock::Real() - typed_, 1) > 0.5) return;
  Object& place = label->object();
  Rect box = label->Written().LetterBox(size_t(caret_));
  Vec2 middle = place.Bounds().Center();
  Vec2 low = place.Convert(box.min + middle, object());
  Vec2 high = place.Convert({box.min.x + middle.x, box.max.y + middle.y}, object());
  painter.DrawBox({low - Vec2{1.5f, 0}, high + Vec2{1.5f, 0}}, label->Style().color);
}
