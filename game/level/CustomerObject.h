#pragma once
// A customer: takes a seat, orders, waits, gets its dishes, pays and leaves. A level has nine of them, who
// come again and again.
#include <string>
#include <vector>

#include "engine/controls/Skeleton.h"
#include "engine/draw/Camera.h"
#include "engine/sound/AudioSource.h"
#include "engine/time/Tween.h"
#include "game/core/LevelState.h"

class BarClick;
class StatusObject;

// Where a customer is heading. It is still GOTOBAR while it sits there.
ENUM(CustomerTarget, GOTOBAR, PAYMENT, DONTSERVE, COMPLETE, START)

class CustomerObject : public Component {
 public:
  using Target = CustomerTarget;

  int cusNumber = 1;  // its look, 1 to 9
  Ref<Skeleton> ObjSkeleton;
  Ref<Object> ObjBG;  // turned to where it walks
  Ref<Sorting> ObjMeshRenderer;
  Ref<Object> StatusPopup;  // its order and patience, shown while it sits
  Ref<StatusObject> StatusObj;
  Ref<AudioSource> _audio;
  std::vector<std::string> _audioClip;  // its steps, a bite, and when it has got all

  // This visit.
  int IndexCustomer = 0;  // counts the visits of a level, from 1
  int ID_Cus = 0;         // the row of the order table, from 1
  int ID_Food1 = 0, ID_Food2 = 0, ID_Food3 = 0;
  std::vector<int> ProductID;      // dishes that are still wanted
  std::vector<int> LstIDFoodTemp;  // the dish of each slot of the bubble, -1 once it was served
  std::vector<int> lstOrder;       // slots to which a dish has been sent
  Target MoveTarget = Target::GOTOBAR;
  Ref<BarClick> _barClick;  // its seat, from the moment it comes in until it leaves
  int IndexLine = 0;        // which one, from 0
  bool isActive = false;    // in the level
  bool IsMoving = false;    // on its way to the seat
  bool isOrder = false;     // sits with an open order
  bool isServe = false;     // has got all that it ordered
  bool DoneSever = false;   // will have it in a moment: patience has stopped
  bool isPayment = false, isLeave = false;
  bool isfollow = false;  // came along with another one and has no bubble
  bool isSad = false, isAngry = false;
  bool isPlusHeart = false;          // its like is lost, but can be brought back
  int PriceFood = 0, coinTipDW = 0;  // of the dish that it gets; of all its dishes so far

  FIELDS(CustomerObject, cusNumber, ObjSkeleton, ObjBG, ObjMeshRenderer, StatusPopup, StatusObj, _audio,
         _audioClip, IndexCustomer, ID_Cus, ID_Food1, ID_Food2, ID_Food3, ProductID, LstIDFoodTemp, lstOrder,
         MoveTarget, _barClick, IndexLine, isActive, IsMoving, isOrder, isServe, DoneSever, isPayment,
         isLeave, isfollow, isSad, isAngry, isPlusHeart, PriceFood, coinTipDW, CusHappy, CusHappyCusDouble,
         StateAnimation, PlaySoundWalk, SetChangeBubble, Sitting, AnimationStatePopup)

  // Walks in with the order of this number; or sits there at once, for tutorials.
  void InitDataCustomerObject(int indexCus, int idCus, bool isFollow);
  void InitDataCusTus2(int indexPos, int indexCus, int idCus, int currentIndexTouch);

  // A dish was served: it pays, then the bubble shows it.
  void SaveCoinServe(bool isSad, bool isAngry);
  void ServeProductDone(int id, int NumPriceFood, bool isPriceFood);
  // It was the last one.
  void ShowNumLikeTopbar(int numLike);
  void CusHappyDone();

  // The level's time is up, and it has got all or not. The latter also when its patience ends.
  void PaymentEndTime();
  void ExitTimeLest(bool isLeave);

  void OnPauseAnimation();
  void UnPauseAnimation();
  void StartActionMoveCustomer();  // walks on after a pause

  void AnimationPlay(std::string_view AnimName, bool loop, float speed = 1);
  void StopIdleCorotine() { Stop(idle_); }  // it is no longer calm

  // For scenes.
  void CusHappy() { Enjoy("happy"); }
  void CusHappyCusDouble();
  void StateAnimation() { Run(CheckStateAnim(0)); }
  void PlaySoundWalk();
  void SetChangeBubble(bool activeStatus, bool activeImgproduct);
  void Sitting(float x, float y);
  void AnimationStatePopup();

  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

 private:
  bool isAddCoinTips = false, isFlyLike = false;  // given
  Running idle_, mood_;

  // Its way. Outdoors it walks from node to node of the floor, else straight.
  bool isCusMove = false;  // straight
  Vec2 walkPos;
  std::vector<int> LstPositionMove;
  int indexPos = -1;
  ModeMove _currentModeMove = ModeMove::MOVE_HORIZONTAL;
  Tween step_;

  void Begin(int indexCus, int idCus);
  void LoadInfoOrder();
  void Face(bool left);
  void SetLayerMeshRender(SortingLayer layer, int order);
  void StartPostionRes();  // takes a seat, if one is free
  void InitPostion();      // outside, on the side of its seat
  void MoveCustomer();     // to its target
  void TakeSeat(int index);
  void FreeSeat();
  void WalkTo(Vec2 place);
  void GenerateListPosition();
  void ActionMove();
  Sequence ScaleCus(float seconds, Ease ease);
  void CheckTargetAction();
  void SetCusBar();  // sits down
  void SetLayerBubble();
  void LoaddingProduct();  // shows its order
  void DoneLest();
  void MoveDoneServe();

  void PlayClip(size_t number);
  void Enjoy(std::string_view animation);  // for a moment
  void SetAnimationCus();                  // as it sits down
  void RandomAnimIdle();
  Sequence RunNextAnim(float seconds);
  Sequence CheckStateAnim(float delay);

  Sequence HideDish(int slot);
  Sequence ReceiveFoodDone();
  Sequence PaymentClick();
};
