#pragma once
// A car that drives down the street again and again.
#include "engine/controls/Skeleton.h"

class Careffect : public Component {
 public:
  Ref<Skeleton> _Objskeleton;
  Ref<Object> RtfCar;
  Vec2 startPonit;
  float endPoint = 0;                      // its x
  float _scaleBegin = 50, _scaleEnd = 30;  // it becomes smaller on its way; percent
  FIELDS(Careffect, _Objskeleton, RtfCar, startPonit, endPoint, _scaleBegin, _scaleEnd)

  void OnEnabled() override;
  void OnDisabled() override { object().Destroy(); }

 private:
  Sequence MoveCar();
};
