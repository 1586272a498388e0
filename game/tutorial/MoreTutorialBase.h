#pragma once
// Explains one feature when the player first meets it. Each tutorial is a sequence, in LevelLessons.cpp,
// MapLessons.cpp or ScreenLessons.cpp; its words and measures stand in the table "MoreTutorialGP".
#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "game/tutorial/Lesson.h"

ENUM(TypeMoreTutorial, NONE, TutorialBurn, TutorialTips, TutorialMaxCombo, TutorialCondition,
     TutorialNeedMoreTime, TutorialNeedMoreCus, TutorialLevel2, TutorialInfinityHeart, TutorialShop,
     TutorialUpgrade, TutorialCupcake, TutorialBoot3, TutorialBootPatience, TutorialReplay, TutorialBoot1,
     TutorialFastCooking, TutorialNSC, TutorialSocial, TutorialAskHeartSocial, TutorialDecorate,
     TutorialDailyTask, TutorialNewCoin, TutorialBoot11, TutorialBoot4, TutorialDailyWeeklyGift,
     TutorialLevel11, TutorialSSP, TutorialBoot26)

enum class PosTarget;
enum class UIFocusTypeCT;

struct StepTutorial {
  int ShowConverstion = 0;  // 1: the bubble shows as soon as the step is loaded
  double converPosx = 0;    // from the camera, in the world's units
  float converPosy = 0;
  std::string Text;  // a term
  float dir = 1;
  double ScaleTarget1x = 1, ScaleTarget1y = 1;
  FIELDS(StepTutorial, ShowConverstion, converPosx, converPosy, Text, dir, ScaleTarget1x, ScaleTarget1y)
};

struct MyArray {
  std::string Type;  // the name of a TypeMoreTutorial
  std::vector<::StepTutorial> StepTutorial;
  FIELDS(MyArray, Type, StepTutorial)
};

struct MoreTutorial {
  std::vector<::MyArray> MyArray;
};

class MoreTutorialBase : public Lesson {
 public:
  TypeMoreTutorial type = TypeMoreTutorial::NONE;
  std::string KeyTut;  // the flag that says that it was seen
  MoreTutorial myDeserializedCla;
  MyArray Tutorial;
  // Of the step that was loaded last.
  int step = 0;
  std::string Text;
  int showconversion = 0;
  Vec2 converPos;  // in the overlay
  Vec2 scaleCircel;
  float dir = 1;
  FIELDS(MoreTutorialBase, type, KeyTut, step, Text, showconversion, converPos, scaleCircel, dir)

  static void Start(TypeMoreTutorial Type);          // on the anchor of the scene
  static std::string FlagOf(TypeMoreTutorial Type);  // that of the condition is the running level's

  virtual void InitStep(TypeMoreTutorial Type);  // nothing happens when it was seen, or is due already
  void LoadTutorials(TypeMoreTutorial Type);
  void continueTut();  // the decoration's, in the decorated place

 private:
  bool tapped_ = false;
  int picks_ = 0;  // how often the decoration has told of a tap

  void Begin() override;
  Sequence Teach();
  Sequence Steps();
  void Store() const;

  // ---- What tutorials are made of. They throw when they can't go on, which ends the tutorial. ----
  [[noreturn]] static void Leave(const std::string& reason);  // the game is not as it needs it
  void LoadDataStep();
  void Load(int number);
  void Say(bool anyTap);  // `anyTap` goes on
  std::function<void()> Tap();
  std::function<void()> Read();  // the same for a text, which takes a moment
  Sequence Tapped();             // the overlay is empty and blocks afterwards
  Sequence Expect(std::function<bool()> there, std::string what);
  Sequence Await(PosTarget target);
  // Show a step and wait: for a tap on its target, to which the hand points, or for any tap.
  Sequence Press(int number, UIFocusTypeCT kind, PosTarget target, float scale = 1);
  Sequence Explain(int number, UIFocusTypeCT kind, PosTarget target);
  Sequence Explain(int number);

  // ---- In a level ----
  void OweToLevel();
  Sequence TutorialBurn();
  Sequence TutorialTips();
  Sequence TutorialMaxCombo();
  Sequence TutorialCondition();
  Sequence TutorialNeedMoreTime();
  Sequence TutorialNeedMoreCus();
  Sequence ShowTutNSC();
  template <class Offer>
  Sequence UseOffer(int number, PosTarget button, const Ref<Offer>* offer);

  // ---- On the map ----
  Sequence TutorialLevel2();
  Sequence TutorialInfinityHeart();
  Sequence TutoralClaimBootGPinMap(PosTarget posTarget1, int i);
  Sequence TutorialBoot(int i, PosTarget posTarget1, PosTarget posTarget2);
  Sequence TutorialReplay();
  Sequence TutorialSocial();
  Sequence TutorialAskHeartSocial();
  Sequence TutorialNewCoin();
  void Give(int booster, bool some) const;  // with the flag, so that neither is saved without the other
  void ClaimBoot(int i) const;
  void ClickTutBOOSTStep1(int i) const;
  void ClickTutIFStep1() const;

  // ---- On screens ----
  Sequence TutorialShop();
  Sequence TutorialUpgrade();
  Sequence BuyUpgrade(int number, float wait);
  Sequence TutorialDailyTask();
  Sequence TutorialDailyWeeklyGift();
  Sequence TutorialLevel11();
  Sequence TutorialSSP();
  Sequence TutorialDecorate();
  Sequence DecoratePlace();
  Sequence AskName();
  Sequence LetPick(int number);
  void SellectOption() { ++picks_; }
};
