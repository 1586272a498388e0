#pragma once
// Coins that fly out of what was found or earned in a level.
#include "game/level/CoinsEffect.h"

class CoinsEffect1 : public CoinsEmitter {};
class CoinsEffect2 : public CoinsEmitter {};
class CoinsEffect3 : public CoinsEmitter {};
class CoinsEffect4 : public CoinsEmitter {};
class CoinsEffect6 : public CoinsEffect5 {};

// Flies along a path as soon as it is there.
class DestroyObject : public Component {
 public:
  std::string path;
  Ref<Object> _target;
  FIELDS(DestroyObject, path, _target)
  void OnStarted() override;
};

// Rises and is gone.
class BonusController : public Component {
 public:
  void OnStarted() override;
};

// A heap of coins that follows the path "movecoins".
class CoinEffects : public Component {
 public:
  FIELDS(CoinEffects, DestroyConis)
  void DestroyConis();
};
