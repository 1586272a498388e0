#pragma once
// Brings a popup in: its board grows, and each button and page comes in a way of its own.
//
//   <EFPopupBtn>
//     <Btn Btn="#Play" MoveType="MoveDownToUp"/>
//     <Page page="#List" MoveType="Show" duration="0.2"/>
//   </EFPopupBtn>
//
// How everything stands at rest is noted before the first entrance and restored whenever the popup is hidden.
#include <vector>

#include "engine/draw/Image.h"
#include "engine/time/Tween.h"

ENUM(MoveType, MoveLeftToRight, MoveRightToLeft, MoveUpToDown, MoveDownToUp, None, Scale, Show,
     MoveLeftToRNoScale, MoveRightToLNoScale, MoveUptoDNocale, MoveDownToUNoscale, Rotion, FaceIn_Out,
     PageScrollLeftR, PageScrollRighttL, PageScrollUptD, PageScrollDowtU, ShowAndScale)

// `duration` is a wait or a fade, by the kind of movement; after ReCallShowPopup, Show takes
// `durationShowFull`.
struct ButtonEF {
  float duration = 0, durationShowFull = 0;
  Ref<Object> Btn;
  ::MoveType MoveType = ::MoveType::MoveLeftToRight;
  FIELDS(ButtonEF, duration, durationShowFull, Btn, MoveType)
};
struct ButtonTrigerEF {
  float duration = 0, durationShowFull = 0;
  Ref<Object> BtnEvenTriger;
  ::MoveType MoveType = ::MoveType::MoveLeftToRight;
  FIELDS(ButtonTrigerEF, duration, durationShowFull, BtnEvenTriger, MoveType)
};
struct GameObjectEF {
  float duration = 0, durationShowFull = 0;
  Ref<Object> page;
  ::MoveType MoveType = ::MoveType::MoveLeftToRight;
  FIELDS(GameObjectEF, duration, durationShowFull, page, MoveType)
};
// A strip of light that sweeps over a button every four seconds.
struct Light {
  float duration = 0, durationShowFull = 0;  // waits before it
  Ref<Image> LightEfBtn;
  FIELDS(Light, duration, durationShowFull, LightEfBtn)
};

class EFPopupBtn : public Component {
 public:
  std::vector<ButtonEF> Btn;
  std::vector<ButtonTrigerEF> EventTriggers;
  std::vector<GameObjectEF> Page;
  std::vector<Light> LightBtn;
  float TimeWaitBeforeShowBtn = 0.1f;  // elements stay out of sight until then
  float TimeBack = 0.4f;               // the time of all steps
  float Range = 50, Rangesmall = 10;   // how far elements come, and by how much they overshoot
  Vec2 scalePopup{0.99f, 0.99f};       // of the board, when an element bumps into it
  Vec2 scaleSmall{0.9f, 0.9f}, scaleSmall1{0.95f, 0.95f}, scaleBig{1.1f, 1.1f}, ScaleBig1{1.05f, 1.05f},
      scaleDefaul{1, 1};           // of elements
  bool AcceptScalePopup = true;    // the board gives way to elements
  bool ScaleWhenShowPopup = true;  // three ways for the board to grow,
  bool ScalePopupSlow = false, ScalePopupGradenScape = false;
  bool popuptaty = false;  // in place of these it breathes, and elements are seen from the start
  bool RunLightBtn = false;
  float RangeRunLight = 450, timerunLight = 1;
  FIELDS(EFPopupBtn, Btn, EventTriggers, Page, LightBtn, TimeWaitBeforeShowBtn, TimeBack, Range, Rangesmall,
         scalePopup, scaleSmall, scaleSmall1, scaleBig, ScaleBig1, scaleDefaul, AcceptScalePopup,
         ScaleWhenShowPopup, ScalePopupSlow, ScalePopupGradenScape, popuptaty, RunLightBtn, RangeRunLight,
         timerunLight, ReCallShowPopup)

  void ReCallShowPopup();  // the elements come in again

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  // An element, the board or a strip of light, as it is at rest.
  struct Rest {
    Ref<Object> object;
    Place place;
    float alpha = 1;  // of its group
  };
  struct Element {
    Ref<Object> object;
    ::MoveType kind;
    float duration, durationShowFull;
  };
  std::vector<Rest> rests_;
  std::vector<Tween> tweens_;
  bool ShowPageFull = false, CompleteCorotine = true;

  std::vector<Element> Elements() const;
  void GetPosDefaul(Object& object);
  const Place& RestOf(const Object& object) const;
  void SetPosDefaul();
  Tween Keep(Tween tween);  // until the popup is hidden
  Tween ScaleTo(Object& object, Vec2 scale, float seconds, float delay = 0);

  Sequence ShowAfterFrame();
  void Eable();
  void ScalePopup();
  void MoveBtnAndAddEvent();
  void LightbtnEF();
  void RunEffectClose();

  Sequence MoveBtn(::MoveType kind, Ref<Object> element, float duration, float durationShowFull);
  void BounceIn(Object& element);
  void Fade(Object& object, float from, float to, float seconds);
  void ScalePopupWhenRunbtnMove();
  Sequence ScalePopupWhenBtnRunSlow();
};
