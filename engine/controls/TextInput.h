#pragma once
// A line or a page of text that people type. The field that has the focus gets all letters and keys.
#include "engine/controls/Control.h"

class Text;

class TextInput : public Control {
 public:
  Ref<Text> label;        // empty: the first text below
  Ref<Text> placeholder;  // shown while nothing is typed
  std::string text;
  int limit = 0;  // characters; 0: none
  bool password = false, manyLines = false;
  Event onChanged;  // people have typed
  Event onEndEdit;  // the focus has gone, also after a submit
  Event onSubmit;   // Return
  FIELDS(TextInput, label, placeholder, text, limit, password, manyLines, onChanged, onEndEdit, onSubmit,
         Focus, Unfocus, SetText)

  void Focus();
  void Unfocus();
  bool HasFocus() const { return Focused() == this; }
  static TextInput* Focused();
  size_t Caret() const { return size_t(caret_); }  // characters before it
  void SetText(std::string_view words);            // cut to the limit; no event

  void Type(std::string_view letters);  // at the caret
  void PressKey(std::string_view key);

  void OnCreated() override;
  void OnClicked(const Tap& tap) override;
  void OnLayout() override;
  void OnDraw(Painter& painter) override;
  void OnDisabled() override { Unfocus(); }

 private:
  int caret_ = 0;     // characters before it
  double typed_ = 0;  // real time of the last key, from which the caret blinks

  void Replace(int from, int to, std::string_view with);  // characters
};
