/*
 * Fills a drawer with a dish and its ingredients and slides it between an inner and an outer
 * place. A held dish comes in through OnSetData, the handle through OnClickInstructionButton, and
 * both end in Move, whose finish clears isLock. UIHoldHandle reaches the drawer through Instance
 * and does nothing while that is empty.
 */
#include "game/levelflow/UIInstructionHandle.h"

#include "engine/storage/Preferences.h"
#include "engine/time/Tween.h"
#include "game/data/LevelTables.h"
#include "game/kitchen/Kitchen.h"
#include "game/ui/Click.h"

COMPONENT(UIInstructionHandle, Component);
COMPONENT(UIHoldHandle, Component);

namespace {
constexpr int kUsualIngredients = 3;    // that the drawer has room for as it is
constexpr float kIngredientWidth = 66;  // with its plus
}  // namespace

void UIInstructionHandle::OnCreated() {
  imgBar->pos = startBarPosX;
  OnSetInstruction(spriteQuestion, {});
  // The first customer of a level orders what is new.
  if (const auto first = GameSetting::_infoCusLevel.find(0); first != GameSetting::_infoCusLevel.end())
    ShowRecipe(first->second.IDFood1);
  btnBar->onClick.Add(*this, [this] { OnClickInstructionButton(); });
}
void UIInstructionHandle::OnEnabled() {
  // The first one enabled keeps the place, and OnDisabled clears it only for its own object.
  if (!Instance) Instance = this;
}
void UIInstructionHandle::OnDisabled() {
  if (Instance == this) Instance = nullptr;
}

void UIInstructionHandle::OnSetData(int idFood) {
  ShowRecipe(idFood);
  OnMoveOut();
}

// An id without a recipe here leaves the drawer as it was.
void UIInstructionHandle::ShowRecipe(int idFood) {
  for (const Recipe& recipe : Kitchen::Current().recipes)
    if (recipe.dish == idFood) {
      std::vector<std::string> ingredients;
      for (const LevelName& ingredient : recipe.ingredients) ingredients.push_back(ingredient.Get());
      OnSetInstruction(recipe.Picture(), ingredients);
    }
}

void UIInstructionHandle::OnSetInstruction(const std::string& dish,
                                           const std::vector<std::string>& ingredients) {
  imgItem->SetSprite(dish);
  // The drawer grows to the left, where it is hidden.
  const float more = kIngredientWidth * float(std::max(int(ingredients.size()) - kUsualIngredients, 0));
  // Only the difference to the last recipe is applied: five ingredients need 2 * 66 = 132 more,
  // and four after them need 66, so grown is -66.
  const float grown = more - std::exchange(more_, more);
  imgBar->size.x += grown;
  imgBar->pos.x -= grown;
  startBarPosX.x -= grown;
  for (size_t i = 0; i < imgIngredient.size(); ++i) {
    imgIngredient[i]->object().SetActive(i < ingredients.size());
    if (i < ingredients.size()) imgIngredient[i]->SetSprite(ingredients[i]);
    // Three ingredients show two pluses, as i + 1 < 3 holds for 0 and 1 only.
    if (i < imgPlus.size()) imgPlus[i]->SetActive(i + 1 < ingredients.size());
  }
}

void UIInstructionHandle::Move(Vec2 to, bool out, std::function<void()> then) {
  // Otherwise an older move would go on pulling at the bar.
  Tween::Kill(*imgBar);
  Tween::Move(*imgBar, to, 0.5f).SetEase(out ? Ease::OutQuad : Ease::OutBack).OnEnd([this, then] {
    isLock = false;
    if (then) then();
  });
}

void UIInstructionHandle::OnMoveOut() {
  // While the handle moves the bar, a held dish changes the recipe but starts no move.
  if (!isLock) Move(endBarPosX, true);
}
void UIInstructionHandle::OnMoveIn() { Move(startBarPosX, false); }

void UIInstructionHandle::OnClickInstructionButton() {
  if (std::exchange(isLock, true)) return;
  Click();
  if (imgBar->pos.x < endBarPosX.x)
    Move(endBarPosX, true, [this] { After("OnMoveIn", 2, [this] { OnMoveIn(); }); });
  else Move(startBarPosX, false);
}

void UIHoldHandle::OnHeld(const Tap&) {
  if (!UIInstructionHandle::Instance) return;
  held_ = true;
  UIInstructionHandle::Instance->OnSetData(dish);
}

void UIHoldHandle::OnReleased(const Tap&) {
  // The exchange comes first, so held_ is cleared even when the drawer has gone meanwhile.
  if (!std::exchange(held_, false) || !UIInstructionHandle::Instance) return;
  UIInstructionHandle::Instance->OnMoveIn();
  constexpr auto learnt = "INSTRUCTION_DISH_TUTORIAL";
  if (!Preferences::Has(learnt)) Preferences::SetInt(learnt, 1);
}
