#pragma once
// How the tables of the configuration database look. Each is a JSON file of one row, of rows by number or
// name, of rows in order, or of lists of rows by number: a Row, std::map<int, Row>, std::vector<Row> …
#include "engine/base/Values.h"

// Whole numbers, which a table may also write as one text: "1,3,5", or as a single number.
struct Numbers : std::vector<int> {
  using vector::vector;
};

template <>
struct ValueTypeOf<Numbers> {
  static const ValueType& Get();
};

// Copies columns of a row to members of a shared type: "GemsPack#=Gems SavePack#=Bonus", # is the number.
void CopyColumns(std::string_view to, const Json& row, std::string_view columns, int number = 0);
template <class Row>
void CopyColumns(std::string_view to, const Row& row, std::string_view columns, int number = 0) {
  CopyColumns(to, ToJson(row), columns, number);
}
