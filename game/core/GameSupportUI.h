#pragma once
// How popups come and go, and small helpers for what they show.
#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Math.h"

class Graphic;
class Text;

struct GameSupportUI {
  // Seconds.
  static constexpr float timeLoadFade = 2, timeLoadFill = 2, timeStart = 0.5f, timeStart1 = 0.13f,
                         timeStart2 = 0.2f, timeStart005 = 0.05f, timeStart15 = 0.15f, timeStart3 = 0.3f,
                         timeClose = 0.1f, timeClose15 = 0.15f, timeClose3 = 0.33f, timeFade = 0.4f,
                         timeFade1 = 1, timeChangeAlphaBlack = 0.5f;
  static constexpr float fadeAmount = 0.87f, fadeAmount0 = 0, fadeAmount1 = 1, fadeAmount2 = 0.75f,
                         fadeAmount3 = 0.5f, valueAlphaBlack = 0.87f;
  static constexpr Vec2 endScale{0.7f, 0.7f}, endScale09{0.9f, 0.9f}, endScale095{0.95f, 0.95f},
      startScale{1.02f, 1.02f}, startScale11{1.1f, 1.1f}, startScale1101{1, 1.01f},
      startScale10797{1.08f, 0.97f}, startScale085{0.85f, 0.85f}, startScale12{1.2f, 1.2f}, realScale{1, 1},
      realScale2{0.8f, 0.8f}, zezoScale{0, 0};

  // Counts a number in a text up or down, also while the game is paused.
  static void OnPlayCountEffect(int countFrom, int countTo, float timeCount, Text& txtCount,
                                std::string_view strLeft = {}, std::string_view strRight = {},
                                std::function<void()> callBack = {});
  static void OnSetAlphaImage(Graphic& img, float alpha);
  static bool OnGetNetworkStatus();
};

struct GetSpriteBoost {
  static std::string GetSprite(int i);  // the icon of a REWARD_TYPE
};
