#pragma once
// Tells before a level what has to be reached, in which time, and what must not happen. Then its three icons
// fly to their places on the level's display, and the level starts.
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "game/core/EventName.h"
#include "game/ui/popups/PopupBase.h"

class GoalController : public PopupBase {
 public:
  Ref<GroupAlpha> GroupType, GroupMode, GroupCondition;  // rows
  Ref<Image> imgTypeLevel, imgModeLevel, ConditionLevel;
  Ref<Text> txtKeyTypeLevel, txtKeyModeLevel, txtKeyCondition;
  Ref<Object> groupScale;  // bounces
  Ref<Object> imgLineMode, imgLineCondition;
  Ref<Object> imgBlack;
  Ref<GroupAlpha> imgBG, imgMC;  // the banner and who holds it
  FIELDS(GoalController, GroupType, GroupMode, GroupCondition, imgTypeLevel, imgModeLevel, ConditionLevel,
         txtKeyTypeLevel, txtKeyModeLevel, txtKeyCondition, groupScale, imgLineMode, imgLineCondition,
         imgBlack, imgBG, imgMC)

  void OnCreated() override { Fill(); }
  void OnEnabled() override { Run(ShowGoal()); }

 private:
  int flying_ = 0;  // icons on their way

  void Fill();
  Sequence ShowGoal();
  void Fly(Image& icon, const Image& to, EventName arrived);
};
