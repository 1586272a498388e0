#pragma once
// How many keys the next gate has and needs, below its node. A tap opens the gate, or tells where to look.
#include "game/ui/labels/TextStyle.h"

class Infokey : public Component {
 public:
  static inline Ref<Infokey> Instance;

  Ref<TextStyle> txtCurrentKey;
  Ref<Object> hand;  // points at a gate that can be opened, unless a landmark has a hand of its own
  FIELDS(Infokey, txtCurrentKey, hand, ClickSign)

  void OnUpdateKey(int maxKey);
  void MoveInfoKey(int index);  // below the node of that place, or out of sight where there is no gate
  void Refresh();
  void ClickSign();

  void OnCreated() override { Instance = this; }
  void OnStarted() override { Refresh(); }
};
