#pragma once
// The camera of a decorated place: fingers and the wheel move it, and it never looks beyond the picture.
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/time/Tween.h"
#include "game/core/EventDispatcher.h"

class Camera2D : public Component {
 public:
  Ref<Object> Area;  // the picture of the place
  Ref<Image> Sprite;
  Vec2 Size, Offset;                               // of the area, in world units
  float Left = 0, Right = 0, Top = 0, Bottom = 0;  // how far the camera may go
  FIELDS(Camera2D, Area, Sprite, Size, Offset, Left, Right, Top, Bottom)

  void OnStarted() override;
  void OnLateFrame() override;

 private:
  void RefreshBounds();
};

class PichZoom : public Component {
 public:
  static inline Ref<PichZoom> instance;

  Ref<Camera> _cam;
  Vec2 touchStart;  // the point of the world that the finger holds
  float zoomOutMin = 13, zoomOutMax = 16;
  bool blockMove = false;
  float TouchZoomSpeed = 0.05f;  // for a pixel
  float MouseZoomSpeed = 8;      // for ten notches
  FIELDS(PichZoom, _cam, touchStart, zoomOutMin, zoomOutMax, blockMove, TouchZoomSpeed, MouseZoomSpeed,
         MoveCamera)

  void MoveCamera(float x, float y);

  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;

 private:
  Tween tmove;
  int fingers_ = 0;   // in the last frame,
  float spread_ = 0;  // and how far two of them were apart

  void Reset();
  void Pan();
  void Zoom(float increment, float speed);
  void SetsizeCameraEffect(const Payload& size);
};
