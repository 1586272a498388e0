/*
 * Reads number lists in their several spellings and copies table columns into shared members by
 * name.
 */
#include "game/data/Tables.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"

const ValueType& ValueTypeOf<Numbers>::Get() {
  struct Type : ValueTypeOf<std::vector<int>>::Type {
    // "1,3,5" is read as "1 3 5", and a lone 7 as "7".
    bool FromJson(void* list, const Json& json) const override {
      if (json.IsList()) return ListType::FromJson(list, json);
      std::string text = json.AsText();
      ReplaceAll(text, ",", " ");
      return Read(list, text, nullptr);
    }
  };
  static const Type type;
  return type;
}

// With number 2, "GemsPack#=Gems" copies column Gems to GemsPack2. A pair that fails is logged and
// the others still go through.
void CopyColumns(std::string_view to, const Json& row, std::string_view columns, int number) {
  const TypeInfo* members = FindSharedType(to);
  std::string numbered(columns);
  ReplaceAll(numbered, "#", Cat(number));
  for (const std::string& pair : Split(numbered, ' ')) {
    if (pair.empty()) continue;
    size_t equals = pair.find('=');
    const Field* member = members ? members->FindField(pair.substr(0, equals)) : nullptr;
    if (!member || !member->type->FromJson(member->shared, row[pair.substr(equals + 1)]))
      LogError(Cat("cannot copy ", pair, " to ", to));
  }
}
