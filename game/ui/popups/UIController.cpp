#include "game/ui/popups/UIController.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/controls/Taps.h"
#include "engine/objects/Templates.h"

COMPONENT(UIController, Component);

namespace {
// The component of this name that the scene has, shown or not.
Component* Find(std::string_view type) {
  const TypeInfo* info = FindComponentType(type);
  return info ? Object::FindAny(*info, true) : nullptr;
}

bool ShowAgain(std::string_view type) {
  Component* popup = Find(type);
  if (popup) popup->object().SetActive(true);
  return popup;
}
}  // namespace

void UIController::OnEnabled() {
  isLoadMapDone = false;
  Instance = this;
  RunState::STATUSGAME = _statusGame;
  Taps::manyFingers = _statusGame == STATUSGAME::SceneGamePlay;
}

void UIController::OnDisabled() {
  if (Instance == this) Instance = nullptr;
}

void UIController::OnFrame() {
#ifdef DEVELOPMENT
  if (Taps::IsKeyPressed("1")) InitSuperWelcomePack();
  if (Taps::IsKeyPressed("2")) InitWelcomeBack();
#endif
}

Object& UIController::Open(std::string_view path, Object* parent) {
  Log(Cat("opens ", path));
  if (!parent) parent = _parent ? _parent.Get() : &object();
  Object& popup = Templates::Create(path, parent);
  popup.SetActive(true);
  return popup;
}

#define NEW_Many true
#define NEW_One(Type) !Find(#Type)
#define NEW_Same(Type) !ShowAgain(#Type)
#define DEFINE(Operation, path, several) \
  void UIController::Operation() {       \
    if (NEW_##several) Open(path);       \
  }
POPUPS(DEFINE)

bool UIController::IsOpen(std::string_view component) {
  const TypeInfo* info = FindComponentType(component);
  return info && Object::FindAny(*info, false);
}
