/*
 * Gives the Text beside it a named look and a colour. The public setters store their choice and
 * then call SetStyleText, which works everything out again from the fields. A change of language
 * takes the same way through ConvertText.
 */
#include "game/ui/labels/TextStyle.h"

COMPONENT(TextStyle, Component);

void TextStyle::OnCreated() {
  if (!NoReplaceText)
    EventDispatcher::instance.AddListener(EventName::ChangeLanguage, {this, &TextStyle::ConvertText});
}

void TextStyle::OnStarted() {
  if (customize || TypeText != TYPE_TEXT::None) SetStyleText();
}

// Relies on the order of TYPE_TEXT: whatever is added behind HeaderSpecial gets an English colour,
// too.
bool TextStyle::HasOwnEnglishColor() const {
  return TypeText >= TYPE_TEXT::HeaderSpecial && !NoReplaceText && Words::Language() == "English";
}

// Earlier looks do not depend on the language and need no new styling.
void TextStyle::ConvertText() {
  if (TypeText >= TYPE_TEXT::HeaderSpecial) SetStyleText();
}

void TextStyle::ChangeStyleText(TYPE_TEXT type) {
  customize = false;
  TypeText = type;
  SetStyleText();
}

void TextStyle::ChangeStyleTextCustomize(Color color, TYPE_OUTLINE_SHADOW type) {
  customize = true;
  textColor = color;
  TypeOutlineShadow = type;
  SetStyleText();
}

void TextStyle::SetStyleText() {
  Text* label = Label();
  if (!label) return;
  label->colors = customize ? NameOf(TypeOutlineShadow) : NameOf(TypeText);
  // The colours set below bring their own alpha, so the label's is kept and put back; a faded
  // label stays faded.
  const float alpha = label->color.a;
  // Asked before `customize`, so in English these looks win over a custom colour as well.
  if (HasOwnEnglishColor()) label->color = TypeText == TYPE_TEXT::FPE ? Color::Hex(0xfeea00) : Color();
  else if (customize) label->color = textColor;
  else label->color = {-1, -1, -1};  // the look's own
  label->SetAlpha(alpha);
}

void TextStyle::ChangeContent(std::string_view content) {
  if (Text* label = Label()) label->SetText(content);
}

void TextStyle::AddContent(std::string_view content) {
  if (Text* label = Label()) label->SetText(label->Shown() + std::string(content));
}

std::string TextStyle::GetCurrentContent() const {
  Text* label = Label();
  return label ? label->Shown() : "";
}
