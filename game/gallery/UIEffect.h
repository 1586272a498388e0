#pragma once
// Types a story letter by letter and then shows the button that goes on.
#include "game/ui/labels/TextStyle.h"

class UIEffect : public Component {
 public:
  static inline Ref<UIEffect> instance;  // the one that was shown last

  Ref<TextStyle> txtComplete;  // where it is typed,
  Ref<TextStyle> textutorial;  // and where it is taken from
  bool completetext = false;
  Ref<Object> btnNext, btnSkip;
  FIELDS(UIEffect, txtComplete, textutorial, completetext, btnNext, btnSkip)

  void OnEnabled() override;

 private:
  Sequence PlayText();
};
