#pragma once
// What the player picks from or types in: the chat's line, its stickers, and the boosters to ask for.
#include "engine/controls/Button.h"
#include "engine/controls/TextInput.h"

// A line that may be longer than its field, and keeps the keys after Return. Its label is long, and lies in a
// mask.
class TMPInputFieldExtension : public TextInput {
 public:
  std::function<void()> onDoneAction;  // Return

  void OnCreated() override;
  void OnLayout() override;
};

class ItemSticker : public Component {
 public:
  int sticker_id = 0, _category = 0;  // both from 1
  FIELDS(ItemSticker, sticker_id, _category, SendSticker)

  void SendSticker();
};

// Three pages of stickers for all, and one of puppies for those who have won any.
class StickerController : public Component {
 public:
  static inline Ref<StickerController> Instane;  // while it is shown

  Ref<ItemSticker> sticker;  // the pattern; each category has as many as are drawn
  std::vector<Ref<Object>> btnCategory;
  Ref<Object> _content;  // of the open page
  FIELDS(StickerController, sticker, btnCategory, _content, StickerCatagory, CloseSticker)

  void StickerCatagory(int ID);
  void CloseSticker();

  void OnEnabled() override;
  void OnDisabled() override { Instane = nullptr; }

 private:
  void ShowPage(int category);
};

class ItemSelectBoost : public Component {
 public:
  int idBoost = 0;
  Ref<Object> objCheck;
  FIELDS(ItemSelectBoost, idBoost, objCheck, SelectBoost)

  void SelectBoost();
  void DisSelect() { objCheck->SetActive(false); }
};

class AskBoostController : public Component {
 public:
  static inline Ref<AskBoostController> Instance;  // while it is shown
  static inline int id_boost_select = 0;           // 0: none

  std::vector<Ref<ItemSelectBoost>> lstItemBoost;
  FIELDS(AskBoostController, lstItemBoost, AskBoost)

  void AskBoost();
  void Untick();

  void OnEnabled() override;
  void OnDisabled() override { Instance = nullptr; }
};
