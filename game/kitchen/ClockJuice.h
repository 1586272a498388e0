#pragma once
// The timer of a drink machine. It stops when the drink is ready; a drink never burns. A dispenser moves its
// arm from one empty cup to the next by itself.
#include "game/kitchen/ClockBase.h"

ENUM(TypeJuice, Type1, Type2, Type3)  // a dispenser; a machine; a machine that is one moving picture

struct LevelName;

class ClockJuice : public ClockBase {
 public:
  ::TypeJuice TypeJuice = TypeJuice::Type2;
  // Where the arm of a dispenser (ImgProduct, else ObjProduct) stands over its cups when there are one, two
  // or three of them.
  Vec2 PosCup1_lv1, PosCup1_lv2, PosCup2_lv2, PosCup1_lv3, PosCup2_lv3, PosCup3_lv3;
  Vec2 rest;  // of the arm
  FIELDS(ClockJuice, TypeJuice, PosCup1_lv1, PosCup1_lv2, PosCup2_lv2, PosCup1_lv3, PosCup2_lv3, PosCup3_lv3,
         rest, PlayAnimRot)

  void OnFrame() override;
  void SetData() override;
  void Cooking() override;
  void GetFood() override;
  void EmptyCup(int cup) override;
  void PlayAnimRot() override;  // on to the next empty cup, unless one is being filled

 private:
  Skeleton* Cup(int cup) const;
  void Fill(Skeleton* picture);  // it plays for as long as the drink takes
  void ShowPicture(const LevelName& sprite);
  void EnableAnimRot(int cups);  // the arm is over its cup, and pours
  void DisableAnimRot();         // the cup is full
  void MoveArm(Vec2 to, float turn, std::function<void()> then);
};
