/*
 * Shows a text letter by letter and tells others through a shared flag when it is complete.
 */
#include "game/ui/labels/TextEffects.h"

COMPONENT(RollingTextFade, Component);
COMPONENT(CountTime, Component);

Sequence RollingTextFade::FadeInText() {
  isCompleteText = false;
  // The extra steps let the last letter reach full strength: with a range of 3, ten letters take
  // 12 steps, each 0.02 seconds at the default FadeSpeed.
  const int fading = std::max(range, 1) - 1;
  for (int count = 1; count <= int(txtContent->Written().LetterCount()) + fading; ++count) {
    txtContent->ShowLetters(count, fading);
    co_await Seconds(0.25f - 0.01f * FadeSpeed);
  }
  txtContent->ShowLetters(-1);
  isCompleteText = true;
}
