#pragma once
// The hand that shows an idle player what to tap next, and the one that shows what has to come first when a
// tap did nothing. Neither blocks anything. Both work in any kitchen.
#include <vector>

#include "engine/objects/Object.h"
#include "game/core/EventDispatcher.h"

class CustomerObject;
class ItemClickBase;

class AutoTutorial : public Component {
 public:
  static inline Ref<AutoTutorial> Instance;

  Ref<Object> autoTutorial;  // the template of both hands
  std::vector<int> hinted;   // restaurants that have both,
  std::vector<int> helped;   // and those that have only the second; in others it removes itself

  float timeShowAT = 5;    // seconds until the hint
  bool showAT = false;     // it was given, with a hand or without
  bool showError = false;  // the other hand is up
  Ref<Object> hand, handError;
  Ref<ItemClickBase> itemclick;  // the station at which the hint pointed last
  Ref<CustomerObject> minCus;    // whom it is about,
  int idFood = 0;                // and which dish
  int id = 0;                    // the station or plate of the other hand
  FIELDS(AutoTutorial, autoTutorial, hinted, helped, timeShowAT, showAT, showError, hand, handError,
         itemclick, minCus, idFood, id, destroyHand, resetTime)

  void destroyHand();
  void destroyHandWhenCusMove();  // a customer leaves
  void resetTime() { Restart(4); }
  void SetHandEvent(int index, bool isStorage, int idJuice);

  void OnCreated() override;
  void OnFrame() override;
  void OnDestroyed() override;

 private:
  bool down_ = false;  // a finger was on the screen in the last frame

  void Restart(float seconds);
  void DropHands();
  void findMinCus();
  void showAutoTutorial();
  void showFirstStep();
  void setHand(Component& target, int idJuice);  // on that cup of it; -1: on itself
  Object& PutHand(Object& on) const;
  void SetHandError(const Payload& error);
  void Destroy();
};
