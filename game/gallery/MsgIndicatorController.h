#pragma once
// A bubble with a few words, which can be tapped.
#include "game/ui/labels/I18nManager.h"

class MsgIndicatorController : public Component {
 public:
  using Action = std::function<void()>;
  using OnLoad = std::function<void(MsgIndicatorController& bubble)>;

  Ref<Text> txtMsg;
  Action onClick, onHide;
  FIELDS(MsgIndicatorController, txtMsg, Click, OnShow, OnHide)

  // With the words themselves, and with a term and its values.
  static void Create(const std::string& msg, Action onClickCb, Action onHideCb, const OnLoad& onLoadCb,
                     Object* parent);
  static void CreateWithMulti(const std::string& msg, const I18nManager::Params& dic_multi, Action onClickCb,
                              Action onHideCb, const OnLoad& onLoadCb, Object* parent);
  void Init(const std::string& msg, Action click, Action hide);
  void InitMulti(const std::string& msg, const I18nManager::Params& dic_multi, Action click, Action hide);

  void OnShow(float time);  // for so many seconds
  void OnHide();
  void Click();
  void Dispose() { object().Destroy(); }
  void SetRectTransform(float x, float y) { object().pos = {x, y}; }
};
