/*
 * Connects the event bus with components named in scene files. Both classes look up their event
 * when enabled and listen until disabled. EventDataBinder also resolves its target then, so that
 * OnEvent only has to turn the payload into text, format it if wanted and write it.
 */
#include "game/ui/motion/EventBindings.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Text.h"

COMPONENT(EventListener, Component);
COMPONENT(EventDataBinder, Component);

namespace {
EventName KeyOf(std::string_view name) {
  EventName key;
  return FromName(name, key) ? key : EventName::NONE;
}

// 1234567.8 as 1,234,568.
std::string Grouped(double number) {
  std::string digits = ToText(std::llround(number));
  // Commas go in from the right: 1234568 becomes 1234,568 and then 1,234,568. A negative number
  // stops one place earlier, since the minus sign counts as a character; otherwise -123456 would
  // become -,123,456.
  for (size_t at = digits.size(); at > (number < 0 ? 4u : 3u); digits.insert(at, ",")) at -= 3;
  return digits;
}
}  // namespace

void EventListener::OnEnabled() {
  // The key is kept, so that OnDisabled removes the same listener even if `eventName` has changed
  // meanwhile.
  eventType_ = KeyOf(eventName);
  if (eventType_ != EventName::NONE)
    EventDispatcher::instance.AddListener(eventType_, {this, &EventListener::OnEvent});
}

void EventListener::OnDisabled() {
  if (eventType_ != EventName::NONE)
    EventDispatcher::instance.RemoveListener(eventType_, {this, &EventListener::OnEvent});
}

void EventDataBinder::OnEnabled() {
  key_ = KeyOf(eventName);
  if (key_ == EventName::NONE || !component || field.empty())
    return LogError("Either event type, component or target field is not valid");
  const TypeInfo& type = component->Info();
  // A field goes before an operation of the same name. Only one of `member_` and `setter_` is set,
  // and OnEvent chooses by that.
  member_ = type.FindField(field);
  setter_ = member_ ? nullptr : type.FindOperation(field);
  if (!member_ && !setter_)
    return LogError(
        Cat("Cannot find member: Cannot find field or property named \"", field, "\" of type ", type.name));
  if (setter_ && setter_->arguments != 1)
    return LogError(Cat("Cannot find member: Property \"", field, "\" of ", type.name, " is not writable"));
  // Reached only with a valid target; after each error above, the binder does not listen.
  EventDispatcher::instance.AddListener(key_, {this, &EventDataBinder::OnEvent});
}

void EventDataBinder::OnDisabled() {
  EventDispatcher::instance.RemoveListener(key_, {this, &EventDataBinder::OnEvent});
}

std::string EventDataBinder::Filter(std::string text) const {
  std::string filled = formatter;
  double number;
  // Text that is no number goes in unchanged. With "{0:N0} coins", 12000 gives "12,000 coins".
  ReplaceAll(filled, "{0:N0}", ReadNumber(text, number) ? Grouped(number) : text);
  ReplaceAll(filled, "{0}", text);
  return filled;
}

void EventDataBinder::OnEvent(const Payload& data) {
  // The target may have gone since the binder was enabled.
  if (!component) return;
  const std::string text = format ? Filter(data.Text()) : data.Text();
  if (setter_) setter_->call(component.Get(), text);
  else if (!member_->type->Read(member_->In(component.Get()), text, &object()))
    throw std::runtime_error(Cat("'", text, "' does not fit ", field));
}
