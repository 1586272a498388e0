#pragma once
// A short message that drifts away and is gone once it could be read; a tap or the next message closes it.
//
//   TipText::Create(&button, TipDirection::Up, "Full_Heart");
#include <functional>

#include "engine/time/Tween.h"
#include "game/ui/labels/I18nManager.h"

class Sorting;

ENUM(TipDirection, Up, Down, Left, Right)

class TipText : public Component {
 public:
  float deltaPos = 40;  // how far it drifts,
  float timeTween = 1;  // and for how many seconds at least
  Ref<Text> txtMsg;
  Ref<Sorting> canvasRenderer;
  FIELDS(TipText, deltaPos, timeTween, txtMsg, canvasRenderer, Show, Close)

  using Action = std::function<void()>;
  // Without a `worldPoint` it shows in the scene's "Canvas". Sizes of -1 leave those of the template; `onEnd`
  // is called when it is gone.
  static void Create(Object* worldPoint, TipDirection direction, const std::string& keyMulti,
                     Action onInit = {}, Action onEnd = {}, const I18nManager::Params& textParams = {},
                     float textWidth = -1, float textHeight = -1, float marginPosX = 0, float marginPosY = 0);
  // For network errors of the social features.
  static void CreateSocialError(Object* worldPoint, TipDirection direction, const std::string& keyMulti,
                                Action onInit = {}, Action onEnd = {},
                                const I18nManager::Params& textParams = {}, float textWidth = -1,
                                float textHeight = -1, float marginPosX = 0, float marginPosY = 0);
  // For scenes: another one, where this one waits.
  void Show(const std::string& keyMulti) { Create(object().Parent(), TipDirection::Up, keyMulti); }

  void Init(Object* worldPoint, TipDirection direction, const std::string& keyMulti, Action onEnd,
            const I18nManager::Params& textParams, Vec2 textSize, Vec2 marginPos);
  void Close() { drift_.Complete(); }

  static float SecondsToRead(std::string_view words);

 private:
  static inline Ref<TipText> shown_;
  Tween drift_;
};
