#pragma once
// Shows one reward: its picture and how much of it there is.
#include <string>
#include <vector>

#include "engine/controls/Particles.h"
#include "engine/controls/Skeleton.h"
#include "game/data/Rewards.h"

class ItemRewardPopup : public Component {
 public:
  Ref<Image> Icon;
  Ref<Text> txtNumber;
  REWARD_TYPE Type = REWARD_TYPE::HeartIntiny;
  std::vector<std::string> cacheImgIcon = Icons();  // a picture for each kind
  Ref<Skeleton> Frame_Avar, Avar_Anim;              // for frames and faces that move
  FIELDS(ItemRewardPopup, Icon, txtNumber, Type, cacheImgIcon, Frame_Avar, Avar_Anim, SetRewardType, SetIcon,
         SetValueReward)

  void SetRewardType(REWARD_TYPE type) { Type = type; }
  std::string SetIcon(REWARD_TYPE type);           // the picture that is shown
  Graphic& Picture() const;                        // the one of the three that is shown
  virtual std::string SetValueReward(int amount);  // after Type is set; unlimited lives in seconds

 protected:
  std::string ShowAmount(int amount);  // unlimited lives in minutes

 private:
  static std::vector<std::string> Icons();
};

// The cell of reward boxes, with its glow and the trail that it leaves when it flies.
class ItemRewardIAP2020 : public ItemRewardPopup {
 public:
  Ref<Image> RangeLight;  // the icon again, as a glow behind it
  Ref<Object> LightIcon;  // sweeps over it
  Vec2 PosLightDefaul;
  std::vector<Ref<Particles>> effects, effectBG;
  Ref<Object> GroupEffectBG;
  std::vector<Ref<Particles>> effectline;  // the trail
  Ref<Particles> effecrStar;
  std::vector<Ref<Object>> lstEffectSkeleton;
  Ref<Particles> EffectAvar, EffectFrame;
  FIELDS(ItemRewardIAP2020, RangeLight, LightIcon, PosLightDefaul, effects, effectBG, GroupEffectBG,
         effectline, effecrStar, lstEffectSkeleton, EffectAvar, EffectFrame, RunEffect, RunEffectBG,
         RunLightIcon)

  std::string SetValueReward(int value) override { return ShowAmount(value); }  // in minutes

  void SetReward(REWARD_TYPE type, int amount);  // all that the cell shows
  void SetColorLine();
  void ColorLine(REWARD_TYPE type, Particles& particle);
  void SetRangeLight();
  void RunLightIcon(float timeRun);
  void RunEffect();
  void RunEffectBG(bool isIAP);  // a part of it
  void OffEffectBG();
  void OnActiveEffectLine();
  void OnActiveEffectAvar();
  void OnActiveEffectFrame();
  void RunEffectStar();
  void OffEffectStar();
  void OffEffectSkeleton();
};
