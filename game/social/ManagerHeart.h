#pragma once
// The player's lives: one comes back every half hour, until they are full. It also says how counters show
// them, by the second. Lives are added, spent and made unlimited for a while through GameConstan.
#include <string>

#include "game/core/Singleton.h"

class ManagerHeart : public SingletonPersistent<ManagerHeart> {
 public:
  // What counters show: the icon of unlimited lives, or how many there are and a way to get more.
  bool isActiveinfinityHeart = false, isActivetxtHeart = true, isActiveBtnAddHeart = false;
  std::string strNumHeart;
  std::string strTimeHeart;  // until the next life or the end of unlimited ones, "29:59"
  FIELDS(ManagerHeart, isActiveinfinityHeart, isActivetxtHeart, isActiveBtnAddHeart, strNumHeart,
         strTimeHeart, updateHeart)

  void updateHeart();  // adds the lives that have come back
  void PlusHeart();    // lives have arrived at their counter, which bounces

  void OnCreated() override;
  void OnStarted() override { Run(CountDownTime()); }
  void OnDestroyed() override;

 private:
  Sequence CountDownTime();
  int Refill();  // seconds until the next life, 0 when they are full
  void Show();
};
