#pragma once
// Lets scenes react to the event bus without code.
#include "engine/objects/Event.h"
#include "game/core/EventDispatcher.h"

// Calls what hangs on it at each event of a name.
class EventListener : public Component {
 public:
  std::string eventName;
  Event handler;
  FIELDS(EventListener, eventName, handler)

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  EventName eventType_ = EventName::NONE;
  void OnEvent() { handler.Invoke(); }
};

// Writes what an event carries into a component: into a field, or through an operation that takes one value.
//
//   <EventDataBinder eventName="ChangeTextNumMail" component="#Count" field="text"/>
class EventDataBinder : public Component {
 public:
  std::string eventName;
  Ref<Component> component;
  std::string field;
  bool format = false;
  std::string formatter = "{0}";  // the payload takes the place of {0}; {0:N0} groups the digits of a number
  FIELDS(EventDataBinder, eventName, component, field, format, formatter)

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  EventName key_ = EventName::NONE;
  const Field* member_ = nullptr;
  const Operation* setter_ = nullptr;
  void OnEvent(const Payload& data);
  std::string Filter(std::string text) const;
};
