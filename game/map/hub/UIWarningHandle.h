#pragma once
// A speech bubble that explains what was tapped. It comes out of that, and goes at a tap, once it could be
// read, when another one comes, or when something covers what it explains.
#include "engine/controls/Button.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

class UIWarningHandle : public PopupBase {
 public:
  static inline Ref<UIWarningHandle> Instance;

  Ref<Object> objMain, objText;
  Ref<Image> imgBg;
  Ref<Object> tail;  // points at what is explained
  Ref<TextStyle> txtContent;
  bool completeShow = false;  // it stands, and takes no other words
  FIELDS(UIWarningHandle, objMain, objText, imgBg, tail, txtContent, completeShow, Hide)

  NamePopups GetNamePopup() const override { return NamePopups::UIWarningHandle; }

  // `idType`: 1 above what it explains, 2 below, 3 large. `endPos` counts from there; `timeHide` in seconds,
  // more for many words.
  void ShowWarning(int idType, Object& objPos, std::string_view strContent, Vec2 endPos, float timeHide);
  void Hide() override;

  void OnCreated() override;
  void OnFrame() override;

 private:
  Ref<Object> explained_;
  Ref<Component> touched_;

  Ref<Component> Touched() const;  // by a tap on that, were there no bubble
};
