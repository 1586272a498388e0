#pragma once
// Rows of lists, and records that scenes may carry.
#include <vector>

#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/TextInput.h"
#include "engine/draw/Image.h"
#include "game/ui/popups/PopupBase.h"

// A mission as a scene may carry it.
class MissionObj : public Component {
 public:
  int id = 0, phase = 0;
  std::string content;
  int pearl = 0, gem = 0, bundle = 0;
  FIELDS(MissionObj, id, phase, content, pearl, gem, bundle)

  MissionObj() = default;
  MissionObj(int id, int phase, std::string content, int pearl, int gem, int bundle)
      : id(id), phase(phase), content(std::move(content)), pearl(pearl), gem(gem), bundle(bundle) {}
};

// One picture of an item's looks, by its name.
class SpriteItemDecorate : public Component {
 public:
  int ID = 0, option = 1;
  std::string strNameSprite;
  FIELDS(SpriteItemDecorate, ID, option, strNameSprite, SetID, SetOption)

  void SetID(int id) { ID = id; }
  void SetOption(int look) { option = look; }
  Sprite Getsprite() const { return Sprites::Find(strNameSprite); }
};

// A list of pictures for a team's badge.
class SelectAvata : public Component {
 public:
  Ref<ScrollView> scrollAvatar;
  std::vector<Ref<Object>> lstCheck;
  int IDAvatar = 0;
  FIELDS(SelectAvata, scrollAvatar, lstCheck, IDAvatar, ShowPopup, OnSelectAvatar, ChoiceAvata, Close)

  void ShowPopup(int id);
  void OnSelectAvatar(int id);
  void ChoiceAvata();
  void Close();
};

class ParentAchieItem : public PopupBase {
 public:
  NamePopups GetNamePopup() const override { return NamePopups::ParentAchieItems; }
};

// A number of gems that rises and is gone.
class RewardGemAchi : public Component {
 public:
  int numReward = 0;
  FIELDS(RewardGemAchi, numReward, DestroyObj)

  void DestroyObj() { object().SetActive(false); }
  void OnEnabled() override;
};

// A small picture of a reward with its amount.
class ItemRewardMSB : public Component {
 public:
  Ref<Image> imgIcon;
  Ref<Text> txtNum;
  FIELDS(ItemRewardMSB, imgIcon, txtNum)
};

// A friend to pick: its tick keeps GameSetting::LstIDFriends and LstNameFriends.
class FriendsInfo : public Component {
 public:
  std::string ID, Name;
  Ref<Toggle> Checkbox;
  Ref<Image> ImgAvata;
  Ref<Text> txtName;
  FIELDS(FriendsInfo, Checkbox, ImgAvata, txtName, ShowInfo, ChangeListAsk)

  void ShowInfo(const std::string& name, const std::string& id);
  void ChangeListAsk();
};
