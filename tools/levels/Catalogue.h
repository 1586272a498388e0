#pragma once
// All tables of the configuration database: how they look and the names that their readers know.
#include <string>
#include <vector>

enum class Shape {
  Object,      // one row
  IdMap,       // rows by number
  TextMap,     // rows or plain values by name
  List,        // rows in order
  GroupedMap,  // lists of rows by number
};

struct Table {
  std::string name;
  Shape shape;
  std::string needed;  // keys that must exist: names, or numbers as in 1-8
  // Columns of a row, whole numbers unless a sign follows: $ text, % fraction, ? flag, * list, & record.
  std::string fields;
  bool optional = false;
};

const std::vector<Table>& Catalogue();
