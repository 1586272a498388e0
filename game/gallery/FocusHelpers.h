#pragma once
// For pictures that bring a focus of their own, without the tutorials' overlay.
#include "engine/controls/Cover.h"
#include "game/kitchen/ItemClickBase.h"

// Shrinks the hole of a cover from the whole screen onto a picture.
class UIFocusHelper : public Component {
 public:
  Ref<Image> target;
  Ref<Cover> _coverImage;
  Vec2 center;
  float offsetX = 0, offsetY = 0;    // half the size of the hole at last,
  float currentX = 0, currentY = 0;  // and now
  FIELDS(UIFocusHelper, target, _coverImage, center, offsetX, offsetY, currentX, currentY)

  void FocusOn(const Object& targetRectTransform);
  void OnStarted() override { FocusOn(target->object()); }
  void OnFrame() override;

 protected:
  virtual float SmoothTime() const { return 0.001f; }

 private:
  float xVelocity = 0, yVelocity = 0;
};

class UIFocusHelper1 : public UIFocusHelper {
  float SmoothTime() const override { return 0.3f; }
};

// Moves a group over a button when it appears.
class TransformTus1 : public Component {
 public:
  Ref<Object> GroupFocus, btnFocus;
  bool isCupCake = false;
  FIELDS(TransformTus1, GroupFocus, btnFocus, isCupCake, setFocusButton, setPositionTus)

  virtual void setFocusButton();
  void setPositionTus() {}
  void OnEnabled() override { setFocusButton(); }
};

// The same; where no button is given, it chooses one by its flags.
class TransformTus : public TransformTus1 {
 public:
  ::TypeMovePos TypeMovePos = ::TypeMovePos::PAN1;
  Ref<Object> grouptext;
  bool isNMC = false;  // the offer of more customers; on the map, the button that buys an upgrade
  bool isNMT = false;  // the offer of more time
  bool isClaimDailyBonus = false;
  bool isUpgrade = false;  // not the level that owes its key
  bool cusLike = false, isClaimCupCake = false;
  FIELDS(TransformTus, TypeMovePos, grouptext, isNMC, isNMT, isClaimDailyBonus, isUpgrade, cusLike,
         isClaimCupCake)

  void setFocusButton() override;

 private:
  Object* Choose() const;
};
