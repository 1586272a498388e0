#pragma once
// What moves or switches texts.
#include "engine/draw/Image.h"
#include "game/core/Singleton.h"

// Text that comes in from its beginning to its end. Others wait until it is all there.
class RollingTextFade : public Component {
 public:
  static inline bool isCompleteText = false;  // of the one that changed it last

  Ref<Text> txtContent;
  float FadeSpeed = 23;  // up to 25: a letter takes a quarter of a second less a hundredth of this
  int range = 3;         // steps from the first sight of a letter to its full strength
  FIELDS(RollingTextFade, isCompleteText, txtContent, FadeSpeed, range)

  void OnStarted() override { Run(FadeInText()); }
  void OnDisabled() override { isCompleteText = false; }

 private:
  Sequence FadeInText();
};

class CountTime : public SingletonPersistent<CountTime> {
 public:
  void CountTimeHeart(std::string_view strTime, Text& txtTime, int typeDate) {}
};
