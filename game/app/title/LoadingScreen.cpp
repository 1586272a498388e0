#include "game/app/title/LoadingScreen.h"

#include "engine/base/Text.h"
#include "engine/time/Tween.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataUtils.h"
#include "game/map/hub/UIMapHandle.h"

COMPONENT(ControlLoading, Component);
COMPONENT(LoadingAnimation, Component);
COMPONENT(RandomFoodLoading, Component);

void ControlLoading::OnEnabled() {
  ran = Random::Range(1, tipCount + 1);
  Instance = this;
  ShowTextTip();
}

void ControlLoading::ShowTextTip() { tip->SetTerm(Cat("Tips/Tip", ran)); }

void LoadingAnimation::OnEnabled() {
  if (Object* firework = Object::FindAny("Canvas/Firework")) firework->SetActive(false);
}

void LoadingAnimation::OnFrame() {
  loadingTxt->SetAlpha(float(1 - std::abs(std::fmod(Clock::Now(), 2) - 1)));
}

void LoadingAnimation::beginAnimLoading() {
  Animation();
  Every("Animation", 3, 3, [this] { Animation(); });
  animSlider();
}

void LoadingAnimation::animSlider() {
  Tween::Count(*this, 0, 0.97f, timeLoad, [this](float part) { changeVals(part); }).OnEnd([this] {
    if (doing) doing->SetActive(false);
  });
}

void LoadingAnimation::changeVals(float val) {
  slider->fillAmount = val;
  sliderText->SetText(Cat(int(val * 100), "%"));
}

void LoadingAnimation::Animation() {
  object().SetWorldPos({});
  Tween::MoveX(*disk, disk->pos.x, 0.4f).From(-1000);
  for (float delay = 0.5f; const Ref<Object>& one : item) {
    Tween::MoveY(*one, one->pos.y, 0.4f).From(600).Delay(delay);
    delay += 0.2f;
  }
}

namespace {
// A dish that is new shows once, on the map before its level; from then on it is among those that are drawn.
int DishOfTheCafe(int level) {
  constexpr int newAt[] = {4, 18, 25};
  int known = 3;
  while (known > 0 && !Preferences::Has(Cat("key", known))) --known;
  if (known == 3) return Random::Range(0, 5);
  if (level != newAt[known] || !UIMapHandle::Instance) return Random::Range(0, known + 1);
  DataUtils::SetInt(Cat("key", known + 1), 1);
  return known + 1;
}

int DishOfTheDiner(int level) {
  if (level >= 42) return Random::Range(2, level >= 44 ? 9 : 8);
  constexpr int early[] = {2, 3, 6, 7};
  return early[level >= 34 ? Random::Range(0, 4) : 0];
}
}  // namespace

void RandomFoodLoading::OnStarted() {
  if (GameSetting::IDRestaurant == 2) rand = DishOfTheCafe(GameData::OnGetLevel());
  if (GameSetting::IDRestaurant == 4) rand = DishOfTheDiner(GameData::OnGetLevel());
  // Where a restaurant's dish 0 stands in the lists; the diner begins with its dish 2.
  constexpr int first[] = {0, 0, 1, 6, 5, 14, 15, 16, 17};
  const size_t dish = size_t(first[std::clamp(GameSetting::IDRestaurant, 0, 8)] + rand);
  ListFoodRandom.at(dish)->SetActive(true);
  icon->SetSprite(ListIconFood.at(dish));
  icon->SetNativeSize();
}

void RandomFoodLoading::OnSetDataPanel(int panel, const std::vector<std::string>& sprites) {
  Object& boxes = *ListFoodRandom.at(size_t(panel));
  boxes.SetActive(true);
  for (size_t i = 0; i < std::min(boxes.ChildCount(), sprites.size()); ++i)
    boxes.Child(i).Need<Image>().SetSprite(sprites[i]);
}
