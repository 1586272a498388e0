#pragma once
// How many keys the next gate has and needs, below its node.
#include "game/ui/TextStyle.h"

class Infokey : public Component {
 public:
  static inline Ref<Infokey> Instance;

  Ref<TextStyle> txtCurrentKey;
  FIELDS(Infokey, txtCurrentKey)

  void OnUpdateKey(int maxKey);
  void MoveInfoKey(int index);  // below the node of that place, or out of sight where there is no gate
  void Refresh();

  void OnCreated() override { Instance = this; }
  void OnStarted() override { Refresh(); }
};
