/*
 * Animates a number inside a text and supplies icons and small facts to popups. The count is a
 * tween from 0 to 1 that writes the whole text anew at each step.
 */
#include "game/core/GameSupportUI.h"

#include <cmath>

#include "engine/base/Text.h"
#include "engine/draw/Image.h"
#include "engine/time/Tween.h"
#include "game/core/GameConstan.h"
#include "game/core/RunState.h"
#include "game/data/Rewards.h"

void GameSupportUI::OnPlayCountEffect(int countFrom, int countTo, float timeCount, Text& txtCount,
                                      std::string_view strLeft, std::string_view strRight,
                                      std::function<void()> callBack) {
  // The strings are copied because the views may end long before the tween does.
  auto show = [=, text = Ref(txtCount), left = std::string(strLeft),
               right = std::string(strRight)](float part) {
    // Taking the difference in double keeps wide ranges from overflowing int. From 10 to 20, a
    // part of 0.25 shows 10 + 3 = 13.
    text->SetText(Cat(left, countFrom + std::llround((double(countTo) - countFrom) * part), right));
  };
  Tween count = Tween::Count(txtCount, 0, 1, timeCount, show).RealTime();
  if (callBack) count.OnEnd(std::move(callBack));
}

void GameSupportUI::OnSetAlphaImage(Graphic& img, float alpha) { img.SetAlpha(alpha); }
bool GameSupportUI::OnGetNetworkStatus() { return GameConstan::HasInternet(); }

std::string GetSpriteBoost::GetSprite(int i) {
  const REWARD_TYPE type = REWARD_TYPE(i);
  if (type == REWARD_TYPE::HeartIntiny) return "Icon_INFINITYHEART";
  if (type == REWARD_TYPE::Heart) return "Icon_HEARTONE";
  if (type == REWARD_TYPE::Coins)
    return RunState::IDWorldMap == 1 ? "Ui_topbarmap_coin" : Cat("Ui_topbarmap_coin", RunState::IDWorldMap);
  if (type == REWARD_TYPE::DoubleCoins || type == REWARD_TYPE::NMC) return Cat("boost_", i, "b");
  if (i >= 1 && i <= 11) return Cat("boost_", i);
  return "Ui_topbarmap_gem";
}
