#pragma once
// A friend's picture and name.
#include "engine/objects/Object.h"

class LoadAvata : public Component {
 public:
  std::string fb_ID;  // on the social network
  std::string strName;
};
