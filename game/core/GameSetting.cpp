/*
 * Finds a shared member by name and throws unless its type is exactly the one asked for, so that
 * Member's cast fits.
 */
#include "game/core/GameSetting.h"

#include <stdexcept>

#include "engine/base/Text.h"

SHARED(GameSetting);

void* GameSetting::Find(std::string_view name, const ValueType& type) {
  const Field* field = typeInfo<GameSetting>.FindField(name);
  if (!field || field->type != &type) throw std::runtime_error(Cat("GameSetting has no such member: ", name));
  return field->shared;
}
