/*
 * Drives labels and bars over time and sets their text when they are enabled. Typing and counting
 * run as sequences that wait between steps, while the progress and loading bars move on in
 * OnFrame. Language changes reach labels through an event, and prices are copied from GameSetting.
 */
#include "game/gallery/Labels.h"

#include "engine/base/Text.h"
#include "engine/controls/Taps.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameSetting.h"

COMPONENT(TextEffect, Component);
COMPONENT(changeFont, Component);
COMPONENT(CountingLabel, Component);
COMPONENT(TimerLife, Component);
COMPONENT(UpdateProgress, Component);
COMPONENT(CameraCanvasInit, Component);
COMPONENT(BGipad, Component);
COMPONENT(IAPInfo, Component);
COMPONENT(LoadingIAP, Component);

void TextEffect::OnEnabled() {
  object().Need<Text>().ShowLetters(0);
  if (icon) icon->SetActive(false);
  if (btnOK) btnOK->SetActive(false);
  Run(PlayText());
}

Sequence TextEffect::PlayText() {
  Ref<Text> txt = object().Need<Text>();
  // The letter count is read again on each round, so text that changes meanwhile is typed to its
  // new end. A hundred letters take about 1.5 seconds.
  for (int count = 1; count <= int(txt->Written().LetterCount()); ++count) {
    txt->ShowLetters(count);
    co_await Seconds(0.015);
  }
  txt->ShowLetters(-1);
  if (icon) icon->SetActive(true);
  if (btnOK) btnOK->SetActive(true);
}

void changeFont::OnCreated() {
  EventDispatcher::instance.AddListener(EventName::ChangeLanguage, {this, &changeFont::ChangeFontSource});
}

void changeFont::ChangeFontSource() {
  const bool isEnglish = Words::Language() == "English";
  // The label is the parent object, so this component has to sit on a child of it.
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
  // A count still running is dropped without its onCountFinish, and the new one starts from the
  // value reached so far.
  Stop(count_);
  targetValue = target;
  // The minimum keeps the divisor in ICountLabel above zero.
  totalCountTime = std::max(timeCount, 0.1f);
  count_ = Run(ICountLabel(std::move(onCountFinish)));
}

Sequence CountingLabel::ICountLabel(std::function<void()> onCountFinish) {
  // From 0 to 50 in 1 second with steps of 0.1, the step is 5 and the tenth one ends the count. If
  // the value already equals the target, the count ends after one wait and still calls
  // onCountFinish.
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

void UpdateProgress::Display(float part, std::string_view words) {
  imgProgress->fillAmount = part;
  progressBar->value = part;
  txtTexprogress->SetText(words);
}

void UpdateProgress::OnEnabled() {
  Display(0, "0%");
  Instance = this;
}

void UpdateProgress::OnFrame() { Display(imgProgress1->fillAmount, txtTexprogress1->text); }

void IAPInfo::OnStarted() {
  intance = this;
  Taps::manyFingers = false;
}

void IAPInfo::OnEnabled() {
  for (const Ref<Text>& label : arrayCurrencyText)
    if (label) label->SetText(GameSetting::IAP_Currency);
  // Prices pair up by index as far as the shorter list goes; labels beyond it keep their text.
  for (size_t k = 0; k < std::min(arrayPriceText.size(), GameSetting::localPriceArray.size()); ++k) {
    arrayPriceText[k]->SetText(GameSetting::localPriceArray[k]);
    OnSetBestFit(*arrayPriceText[k]);
  }
}

void IAPInfo::OnSetBestFit(Text& label) {
  if (GameSetting::IAP_Currency != "$" && GameSetting::IAP_Currency != "€") label.smallest = 10;
}

void LoadingIAP::OnFrame() {
  // A round takes about two seconds; the frame that finds timeLeft above 2 resets it and leaves
  // the bar full.
  if (timeLeft > 2) timeLeft = 0;
  else LoadBar->fillAmount = (timeLeft += Clock::Delta()) / 2;
  timeCount += Clock::Delta();
  if (timeCount >= 7) object().SetActive(false);
}
