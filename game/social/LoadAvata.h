#pragma once
// A friend's picture, from behind which a tap slides out their name.
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"

class LoadAvata : public Component {
 public:
  std::string fb_ID;  // on the social network
  std::string strName;
  Ref<Image> avata;
  Ref<Text> txtNameFriend;
  Ref<Object> _rectname;
  Ref<Mask> _mask;
  bool isHideName = false;  // the name is out, and the next tap hides it
  FIELDS(LoadAvata, fb_ID, strName, avata, txtNameFriend, _rectname, _mask, isHideName, ShowName)

  void ShowName();
  void OnEnabled() override;
};
