#pragma once
// Members that share a name but for the number: `static inline int NAMES_3(SavePack);` declares SavePack1 to
// SavePack3, and FIELDS takes the same. What follows the name follows the number: NAMES_3(CoinsPack, Sales).
#include "engine/base/Fields.h"

#define NAMES_2(name, ...) name##1##__VA_ARGS__, name##2##__VA_ARGS__
#define NAMES_3(name, ...) NAMES_2(name, __VA_ARGS__), name##3##__VA_ARGS__
#define NAMES_4(name, ...) NAMES_3(name, __VA_ARGS__), name##4##__VA_ARGS__
#define NAMES_5(name, ...) NAMES_4(name, __VA_ARGS__), name##5##__VA_ARGS__
#define NAMES_6(name, ...) NAMES_5(name, __VA_ARGS__), name##6##__VA_ARGS__
#define NAMES_7(name, ...) NAMES_6(name, __VA_ARGS__), name##7##__VA_ARGS__
#define NAMES_8(name, ...) NAMES_7(name, __VA_ARGS__), name##8##__VA_ARGS__
#define NAMES_9(name, ...) NAMES_8(name, __VA_ARGS__), name##9##__VA_ARGS__
#define NAMES_12(name, ...) \
  NAMES_9(name, __VA_ARGS__), name##10##__VA_ARGS__, name##11##__VA_ARGS__, name##12##__VA_ARGS__
#define NAMES_18(name, ...)                                                                         \
  NAMES_12(name, __VA_ARGS__), name##13##__VA_ARGS__, name##14##__VA_ARGS__, name##15##__VA_ARGS__, \
      name##16##__VA_ARGS__, name##17##__VA_ARGS__, name##18##__VA_ARGS__
#define NAMES_BOOSTERS(name) NAMES_12(name), name##26  // there are thirteen, the last is number 26

// FIELDS for lists that are longer than it takes.
#define MANY_FIELDS(Type, ...)                                    \
  template <class Visitor>                                        \
  static void VisitFields(Visitor&& visit) {                      \
    FIELDS_EXPAND(FIELDS_EXPAND(VISIT_FIELDS(Type, __VA_ARGS__))) \
  }
