#pragma once
// The upgrades of a restaurant, on a page for its kitchen and one for its food. Opens on the map
// and over a lost level.
#include <vector>

#include "engine/controls/Button.h"
#include "engine/sound/AudioSource.h"
#include "game/ui/popups/PopupBase.h"
#include "game/upgrades/ItemUpgradeBase.h"

// The two pages with their tiles.
class ManageItemUpgrade : public Component {
 public:
  static inline Ref<ManageItemUpgrade> Instance;  // while it shows

  Ref<Object> tile, wideTile;  // the templates
  Ref<Object> GroupCook, GroupCarrot;
  std::vector<Ref<ItemUpgradeBase>> LstItemTabCook, LstItemTabCarrot;
  bool playSound = false;  // boxes that open together are heard once
  FIELDS(ManageItemUpgrade, tile, wideTile, GroupCook, GroupCarrot, LstItemTabCook, LstItemTabCarrot,
         playSound)

  ItemUpgradeBase* Find(int id) const;
  void PlaySoundOpenFood();

  void OnCreated() override;
  void OnEnabled() override { Instance = this; }
  void OnDisabled() override { Instance = nullptr; }

 private:
  void FillPage(Object& page, bool cook, std::vector<Ref<ItemUpgradeBase>>& views);
};

// The next step of an item.
struct Recommend {
  int value = 0;  // 1 to 39 count, and the lowest wins
  int idTab = 0;  // 1: the kitchen's
  int LevelUnlock = 0;
};

class PopupUpgrade : public PopupBase {
 public:
  static inline Ref<PopupUpgrade> Instance;

  int restaurant = 0;
  Ref<Object> MainPopup, BGItem, Info;
  Ref<Button> btnClose, tabCook, tabCarrot;
  Ref<Text> txtTitle;
  Ref<AudioSource> _AudioUpgrade;
  Ref<ManageItemUpgrade> upgRes;
  bool isTabCook = false, isClosePopup = false;
  int index = 0;  // of what is recommended: among all items until a tab shows, then among its tiles
  int min = 0;    // its number; 40 when nothing is recommended
  FIELDS(PopupUpgrade, restaurant, MainPopup, BGItem, Info, btnClose, tabCook, tabCarrot, txtTitle,
         _AudioUpgrade, upgRes, isTabCook, isClosePopup, index, min, ClickTabCook, ClickTabCarrot,
         OnClickCloseInfo, OnClickCloseButton)

  void ClickTabCook() { ShowTab(true); }
  void ClickTabCarrot() { ShowTab(false); }
  void UpdateItem(int IDItem) { Run(PlayRecommend(IDItem)); }  // it was bought
  void OnClickCloseInfo();
  void OnClickCloseButton();

  NamePopups GetNamePopup() const override { return NamePopups::Upgrade; }
  void Hide() override;
  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override;
  void OnDisabled() override;

 private:
  std::vector<Recommend> LstRecommend;  // by item
  bool taught_ = false;                 // the tutorial was asked for,
  bool blocks_ = false;                 // and taps are blocked until it begins

  void InitObjectUpgrade();
  Sequence DelayShowTab();
  void GetRecommendUpgrade();
  void CheckshowTab();
  void ShowTab(bool cook);
  void Consider(int place, int value, int levelUnlock);
  void CheckRecomend();
  Sequence CheckRecomendNew();
  Sequence WaitOpenDone();
  Sequence PlayRecommend(int IDItem);
  void HidePopup(bool isShowTopbar);
  Sequence Shrink();
};
