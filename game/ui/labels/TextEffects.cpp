#include "game/ui/labels/TextEffects.h"

#include "engine/base/Text.h"
#include "game/core/EventDispatcher.h"

COMPONENT(TextEffect, Component);
COMPONENT(RollingTextFade, Component);
COMPONENT(changeFont, Component);
COMPONENT(CountingLabel, Component);
COMPONENT(CountTime, Component);
COMPONENT(TimerLife, Component);

void TextEffect::OnEnabled() {
  object().Need<Text>().ShowLetters(0);
  if (icon) icon->SetActive(false);
  if (btnOK) btnOK->SetActive(false);
  Run(PlayText());
}

Sequence TextEffect::PlayText() {
  Ref<Text> txt = object().Need<Text>();
  for (int count = 1; count <= int(txt->Written().LetterCount()); ++count) {
    txt->ShowLetters(count);
    co_await Seconds(0.015);
  }
  txt->ShowLetters(-1);
  if (icon) icon->SetActive(true);
  if (btnOK) btnOK->SetActive(true);
}

Sequence RollingTextFade::FadeInText() {
  isCompleteText = false;
  const int fading = std::max(range, 1) - 1;
  for (int count = 1; count <= int(txtContent->Written().LetterCount()) + fading; ++count) {
    txtContent->ShowLetters(count, fading);
    co_await Seconds(0.25f - 0.01f * FadeSpeed);
  }
  txtContent->ShowLetters(-1);
  isCompleteText = true;
}

void changeFont::OnCreated() {
  EventDispatcher::instance.AddListener(EventName::ChangeLanguage, {this, &changeFont::ChangeFontSource});
}

void changeFont::ChangeFontSource() {
  const bool isEnglish = Words::Language() == "English";
  Object& label = *object().Parent();
  Text& text = label.Need<Text>();
  if (font.size() > 1) text.style = font[isEnglish ? 0 : 1];
  if (!isHeartTopbar) return;
  text.size = isEnglish ? 17 : 32;
  text.color = isEnglish ? Color() : Color::Hex(0x83352e);
  label.SetLocalPos({label.LocalPos().x, isEnglish ? 5.7f : 2.7f});
}

void CountingLabel::OnStarted() {
  if (!lbCount) lbCount = object().Need<Text>();
}

void CountingLabel::SetValue(int value) {
  countValue_ = float(targetValue = value);
  Label().SetText(ToText((long long)value));
}

void CountingLabel::CountTo(int target, float timeCount, std::function<void()> onCountFinish) {
  Stop(count_);
  targetValue = target;
  totalCountTime = std::max(timeCount, 0.1f);
  count_ = Run(ICountLabel(std::move(onCountFinish)));
}

Sequence CountingLabel::ICountLabel(std::function<void()> onCountFinish) {
  const float step = (float(targetValue) - countValue_) * stepTime / totalCountTime;
  for (float time = stepTime;; time += stepTime) {
    co_await Seconds(stepTime);
    countValue_ += step;
    // Steps of 0.1 s don't add up to whole seconds exactly.
    const bool finished = countValue_ == float(targetValue) || time > totalCountTime - 0.001f;
    if (finished) countValue_ = float(targetValue);
    Label().SetText(ToText((long long)countValue_));
    if (finished) break;
  }
  if (onCountFinish) onCountFinish();
}
