#pragma once
// The overlay through which tutorials speak, one after the other. Its flags tell the game what has to hold
// still meanwhile. A tap goes to a hole that has an action, else to the bubble, else to the block.
#include "game/tutorial/TutorialItems.h"

class Lesson;

class TutorialManage : public Component {
 public:
  using Action = ItemTutorialBase::Action;
  enum Item { Circle1, Circle2, ButtonFrame, Hand, TimeWait };
  static inline Ref<TutorialManage> Instance;  // of the current scene

  Ref<Object> panelBlock;  // takes all taps
  Ref<Object> parent;      // holds all that it shows
  Ref<TargetTutorial> targetTutorial;
  std::vector<Ref<PositionTarget>> positionTargets;  // by Item
  Ref<ConversationTutorial> conversationTutorial;
  Ref<Skeleton> handEffect;
  Action callback;                // of the block
  bool isTutorial = false;        // the level and its customers stand still
  bool TutorialBurn = false;      // the clocks of the kitchen, too
  bool DontMoveCus = false;       // who has paid stays at the counter
  bool pauseTimeWaitCus = false;  // patience stands still
  FIELDS(TutorialManage, panelBlock, parent, targetTutorial, positionTargets, conversationTutorial,
         handEffect, isTutorial, TutorialBurn, DontMoveCus, pauseTimeWaitCus, OnClick, OnClear, IsTutorial,
         CreateCusTut, InitFoodStorge1, InitFoodStorge2)

  std::vector<Ref<Lesson>> lessons;  // the one that speaks, and those that wait

  static bool IsRunning() { return Instance && Instance->isTutorial; }
  bool IsTutorial() const { return isTutorial; }

  // For those who are no tutorial: these leave the overlay alone while one speaks.
  void SetBlockInput(bool isBlock);
  void Release();  // clears it, and `isTutorial`

  struct Blocking {  // for as long as it lives, where there is an overlay
    Blocking() { Set(true); }
    ~Blocking() { Set(false); }
    void Set(bool isBlock) const {
      if (overlay) overlay->SetBlockInput(isBlock);
    }
    const Ref<TutorialManage> overlay = Instance;
  };

  TutorialManage& SetBlockInput(bool isBlock, Action action);
  TutorialManage& SetTarget(UIFocusTypeCT uIFocusTypeCT, Action action = {});
  // These set `isTutorial`.
  TutorialManage& SetHand(PosTarget posTarget, int i = 1);  // it taps so many times
  TutorialManage& SetCircle1(Vec2 scale, PosTarget posTarget) { return Show(Circle1, scale, posTarget); }
  TutorialManage& SetCircle2(Vec2 scale, PosTarget posTarget) { return Show(Circle2, scale, posTarget); }
  TutorialManage& SetButton(Vec2 scale, PosTarget posTarget);  // a very wide one has no rim
  TutorialManage& SetTimeWait(Vec2 scale, PosTarget posTarget) { return Show(TimeWait, scale, posTarget); }
  TutorialManage& SetConversation(Vec2 position, const std::string& message, float dir, bool show,
                                  Action action = {});
  // The highlight that belongs to the kind, and the dark around it.
  TutorialManage& SetFocus(UIFocusTypeCT kind, Vec2 scale, PosTarget posTarget, Action action = {});

  // None of these clears a flag.
  void ClearHand() { Clear(Hand); }
  void ClearCircle1() { Clear(Circle1); }
  void ClearCircle2() { Clear(Circle2); }
  void ClearButton() { Clear(ButtonFrame); }
  void ClearTimeWait() { Clear(TimeWait); }
  void ClearConverstaion() { conversationTutorial->OnClear(); }
  void OnClear();

  void OnClick();  // on the block

  // For the scripts of levels. A seat or a plate that is not there changes nothing.
  static void CreateCusTut(int posBar);
  static void InitFoodStorge1(int idFood1) { FillPlate(0, idFood1); }
  static void InitFoodStorge2(int idFood2) { FillPlate(1, idFood2); }
  static void FillPlate(int plate, int dish);

  void OnCreated() override;
  void OnLayout() override;

 private:
  TutorialManage& Show(Item item, Vec2 scale, PosTarget posTarget);
  void Clear(Item item);
};
