#pragma once
// The opening of a restaurant: a ribbon is cut, and the popup of the new restaurant follows.
#include <vector>

#include "engine/controls/Button.h"
#include "engine/controls/Particles.h"
#include "engine/controls/Skeleton.h"

class Khaitruong : public Component {
 public:
  int IDRes = 0;
  bool tapping = false;  // it is shown: the restaurant opens already
  Ref<Skeleton> AnimKhaitruong;
  std::vector<Ref<Particles>> lstEffect;
  Ref<Button> btnKhaitruong;
  bool click = false;  // the ribbon is being cut
  FIELDS(Khaitruong, IDRes, tapping, AnimKhaitruong, lstEffect, btnKhaitruong, click, SetIDRes, Playeffect,
         ClickbtnKhaitruong)

  void SetIDRes(int idRes) { IDRes = idRes; }
  void Playeffect();
  void ClickbtnKhaitruong();

  void OnCreated() override;
  void OnEnabled() override;
  void OnDestroyed() override;

 private:
  Sequence AnimHide();
  void Download();
  void OnInitNewRes(int idRes, int level);
  Sequence IEInitNewRes();
};
