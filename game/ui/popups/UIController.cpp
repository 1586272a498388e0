/*
 * Creates popups from templates under a common parent and keeps Instance on the controller that
 * was enabled last. DEFINE turns each row of POPUPS into a method, whose NEW_ condition decides
 * whether a template is created at all. The feature types are only declared here, because their
 * type info is enough to look them up.
 */
#include "game/ui/popups/UIController.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/controls/Taps.h"
#include "engine/objects/Templates.h"

COMPONENT(UIController, Component);

class EventLeaderboard;
class DailyBonusController;
class SeasonPassControl;
class FoodFestController;

namespace {
// The component of this type that the scene has. Throws when there is no such component at all.
Component* Find(const TypeInfo& type, bool alsoInactive) {
  if (type.name.empty()) throw std::runtime_error("a popup is asked for that does not exist");
  return Object::FindAny(type, alsoInactive);
}

bool ShowAgain(const TypeInfo& type) {
  Component* popup = Find(type, true);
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
  // Another controller may have taken the place already, and must then keep it.
  if (Instance == this) Instance = nullptr;
}

void UIController::OnFrame() {
#ifdef DEVELOPMENT
  if (Taps::IsKeyPressed("1")) InitSuperWelcomePack();
  if (Taps::IsKeyPressed("2")) InitWelcomeBack();
#endif
}

Object& UIController::Open(std::string_view path, Object* parent, const std::function<void(Object&)>& tell) {
  Log(Cat("opens ", path));
  if (!parent) parent = _parent ? _parent.Get() : &object();
  Object& popup = Templates::Create(path, parent);
  if (tell) tell(popup);
  popup.SetActive(true);
  return popup;
}

#define NEW_Many true
// Searches inactive objects too, so a hidden popup also prevents a second one.
#define NEW_One(Type) !Find(typeInfo<Type>, true)
// The condition does the work itself: a popup that is found gets activated, and only a miss leads
// on to Open.
#define NEW_Same(Type) !ShowAgain(typeInfo<Type>)
#define DEFINE(Operation, path, several) \
  void UIController::Operation() {       \
    if (NEW_##several) Open(path);       \
  }
POPUPS(DEFINE)

bool UIController::IsOpen(const TypeInfo& popup) { return Find(popup, false); }
