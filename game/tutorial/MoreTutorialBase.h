#pragma once
// Explains one feature.
#include "engine/base/Log.h"
#include "engine/objects/Object.h"

ENUM(TypeMoreTutorial, NONE, TutorialBurn, TutorialTips, TutorialMaxCombo, TutorialCondition,
     TutorialNeedMoreTime, TutorialNeedMoreCus, TutorialLevel2, TutorialInfinityHeart, TutorialShop,
     TutorialUpgrade, TutorialCupcake, TutorialBoot3, TutorialBootPatience, TutorialReplay, TutorialBoot1,
     TutorialFastCooking, TutorialNSC, TutorialSocial, TutorialAskHeartSocial, TutorialDecorate,
     TutorialDailyTask, TutorialNewCoin, TutorialBoot11, TutorialBoot4, TutorialDailyWeeklyGift,
     TutorialLevel11, TutorialSSP, TutorialBoot26)

class MoreTutorialBase : public Component {
 public:
  static bool Knows(TypeMoreTutorial kind) { return false; }  // that of the map's; none is there yet
  virtual void InitStep(TypeMoreTutorial kind);
};
