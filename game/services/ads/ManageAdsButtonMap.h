#pragma once
// Bubbles that float over the map and promise coins or gems for one of the day's videos.
#include <functional>
#include <vector>

#include "engine/controls/EventTrigger.h"
#include "engine/draw/Image.h"

class AdsButton : public Component {
 public:
  int typeReward = 0;  // 0 coins, 1 gems
  Ref<Image> imgReward;
  Ref<EventTrigger> eventTrigger;
  Ref<Object> txtCoin, txtGem;
  FIELDS(AdsButton, typeReward, imgReward, eventTrigger, txtCoin, txtGem, ClickBtnWatch)

  void ClickBtnWatch();
  void SetReward();
  void AnimBubble() {}
  void OnEnabled() override;

 private:
  void DetroyAdsButton();  // the next video that pays takes all that were tapped
};

// Places are those in ManageLevel::objLvBg.
class ManageAdsButtonMap : public Component {
 public:
  static inline Ref<ManageAdsButtonMap> Instance;

  std::vector<Ref<Object>> keepClear;  // no bubble floats above or below these
  Ref<Object> cloneAdsButton1, cloneAdsButton2;
  std::vector<Ref<Object>> lstClonebtnAds;  // also those that are gone
  FIELDS(ManageAdsButtonMap, keepClear, cloneAdsButton1, cloneAdsButton2, lstClonebtnAds)

  void Refill() { Run(WaitForPath()); }  // two, when there are none
  void InitAdsButton();                  // two
  void ClearlstCloneAdsBtn();
  void DestroyAllAdsButton();

  // Near the newest level, and where `fits` agrees, if a number of draws finds such a place.
  Vec2 SetPositionAdsButton(const std::function<bool(Vec2)>& fits = {}) const;
  bool CheckPositionAdsButton(float posX, float posY) const;

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override { ClearlstCloneAdsBtn(); }

 private:
  Sequence WaitForPath();
  void ReplaceAdsButton();
  Object& Release(bool gems, Vec2 place);
};
