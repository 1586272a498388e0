#pragma once
// Likes that fly from the lines of the counter to the display, in levels that count likes. Scenes start them.
#include "engine/time/Tween.h"

class LikeEffect : public Component {
 public:
  std::string path;  // of the scene
  FIELDS(LikeEffect, path)

  void OnEnabled() override { Run(Fly()); }
  void OnDisabled() override { object().scale = {1, 1}; }

 private:
  Sequence Fly();
};

class ManageLike : public Component {
 public:
  static inline Ref<ManageLike> Instance;

  std::vector<Ref<LikeEffect>> LstObjLikes;  // one for each of six lines, hidden until it flies
  FIELDS(ManageLike, LstObjLikes, ShowLikeEffect)

  void ShowLikeEffect(int IndexLine);  // from 0
  void OnEnabled() override { Instance = this; }
  void OnDisabled() override { Instance = nullptr; }
};
