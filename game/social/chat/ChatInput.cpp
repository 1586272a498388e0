/*
 * Takes what the player types or picks in the chat and hands it on. The field passes Return to its
 * `onDoneAction`, while stickers and boosters go to the socket from here. A sticker is sent as
 * soon as it is tapped; a booster is only marked in `id_boost_select`, and AskBoost sends it. The
 * items reach their screen through its static pointer, which is set only while that screen is
 * shown.
 */
#include "game/social/chat/ChatInput.h"

#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/social/GameSocketManager.h"
#include "game/social/SocialResouces.h"
#include "game/social/SocialScreen.h"
#include "game/ui/Click.h"
#include "game/ui/Offline.h"
#include "game/ui/UIUtils.h"

COMPONENT(TMPInputFieldExtension, TextInput);
COMPONENT(ItemSticker, Component);
COMPONENT(StickerController, Component);
COMPONENT(ItemSelectBoost, Component);
COMPONENT(AskBoostController, Component);

void TMPInputFieldExtension::OnCreated() {
  TextInput::OnCreated();
  onSubmit.Add(*this, [this] {
    if (onDoneAction) onDoneAction();
    // The focus is taken back only after the submit has run its course, and not if that has
    // switched the field off.
    After("Focus", 0, [this] {
      if (IsOn()) Focus();
    });
  });
}

// The line moves as little as keeps the caret in sight.
void TMPInputFieldExtension::OnLayout() {
  TextInput::OnLayout();
  Object& line = label->object();
  const float room = line.Parent()->Size().x;
  // Letters are measured from the middle of the line; half its width makes that a distance from
  // its left end.
  auto place = [&](size_t letter) { return label->Written().LetterBox(letter).min.x + line.Size().x / 2; };
  const float caret = text.empty() ? 0 : place(Caret()), end = text.empty() ? 0 : place(CountLetters(text));
  // With room for 100 and the caret at the end, 250, the line goes to -150. Moving the caret to 50
  // shifts it only to -50. Text shorter than the field stays at 0.
  line.pos.x = std::min(0.f, std::clamp(std::max(line.pos.x, room - end), -caret, room - caret));
}

// ---- Stickers ----

namespace {
constexpr int puppies = 4;  // their category

bool IsOwned(int category, int number) {
  const DataCurrency& has = DataManager::m_DataCurrency;
  const Saved<std::string>* emoji[] = {&has.Emoji_puppy_1, &has.Emoji_puppy_2, &has.Emoji_puppy_3};
  // Numbers count from 1, and a puppy beyond the third is never owned; the size is tested before
  // the array is read.
  return category != puppies || (size_t(number) <= std::size(emoji) && *emoji[number - 1] == "owned");
}
}  // namespace

void ItemSticker::SendSticker() {
  Click();
  if (!RequireInternet()) return;
  GameSocketManager::Instance->SendStickerMsg(sticker_id, _category);
  MyFirebaseTracking::TeamChatSticker(DataLoginUtils::SyncTeamId, sticker_id, _category);
  if (StickerController::Instane) StickerController::Instane->object().SetActive(false);
}

void StickerController::OnEnabled() {
  Instane = this;
  btnCategory.at(puppies - 1)->SetActive(IsOwned(puppies, 1) || IsOwned(puppies, 2) || IsOwned(puppies, 3));
  ShowPage(1);
}

void StickerController::ShowPage(int category) {
  for (int each = 1; const Ref<Object>& tab : btnCategory)
    tab->Need<Image>().SetSprite(each++ == category ? "slot_chosen" : "slot_normal");
  UIUtils::Destroy(_content.Get());
  // The first number without a sprite ends the page, so the numbers of a category must have no
  // gaps. A puppy not yet won is only skipped.
  for (int number = 1;; ++number) {
    const std::string sprite = SocialResouces::GetStickerSprite(category, number);
    if (sprite.empty()) break;
    if (!IsOwned(category, number)) continue;
    auto& item = SocialScreen::AddRow<ItemSticker>(sticker->object(), *_content);
    item.sticker_id = number;
    item._category = category;
    item.object().Need<Image>().SetSprite(sprite);
  }
}

void StickerController::StickerCatagory(int ID) {
  Click();
  ShowPage(ID);
}

void StickerController::CloseSticker() {
  Click();
  object().SetActive(false);
}

// ---- Boosters ----

void ItemSelectBoost::SelectBoost() {
  Click();
  // Untick also sets the choice to 0, so it has to come before the new one is stored.
  AskBoostController::Instance->Untick();
  AskBoostController::id_boost_select = idBoost;
  objCheck->SetActive(true);
}

void AskBoostController::OnEnabled() {
  Instance = this;
  // The choice is static and outlives the screen, so each opening starts without one.
  Untick();
}

void AskBoostController::Untick() {
  id_boost_select = 0;
  for (const Ref<ItemSelectBoost>& choice : lstItemBoost) choice->DisSelect();
}

void AskBoostController::AskBoost() {
  Click();
  if (!RequireInternet()) return;
  // With nothing ticked the screen just closes.
  if (id_boost_select != 0) {
    GameSocketManager::Instance->SendRequestBoost(id_boost_select);
    MyFirebaseTracking::TeamAskBoost(DataLoginUtils::SyncTeamId, id_boost_select);
  }
  object().SetActive(false);
}
