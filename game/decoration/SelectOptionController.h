#pragma once
// A book with the three looks of an item. It only tells which one is tried or wanted; the item names the
// price and takes it.
#include "engine/controls/Button.h"
#include "game/decoration/DecorateRecords.h"
#include "game/ui/popups/PopupBase.h"

class SelectOptionController : public PopupBase {
 public:
  static constexpr const char* videosKey = "ADS_SELECTOPTION_DECO";  // looks that videos paid for, ever
  static inline Ref<SelectOptionController> Instance;
  static inline int IDMission = 0;                        // set before it is opened
  static inline InteractionTrail UserinteractDoitChoose;  // the way from a mission's row to its item
  static inline InteractionTrail UserinteractRewardAds;   // a video has paid

  bool isShowBupbleGem = false;  // the look has a price,
  bool isShowBupbleAds = false;  // which is a video
  Ref<Button> btnClose, btnChoose, btnOption1, btnOption2, btnOption3;
  Ref<Image> imgOption1, imgOption2, imgOption3;
  int Option = 2;
  bool AutoReshowMission = false;
  int Proti = 1;
  Ref<Object> bupbleGem, RectBG;
  Ref<Text> txtnumGem;
  Ref<Image> imgIconGemBupble;
  std::vector<Ref<Image>> lstImgBGOption;   // the pages
  std::vector<std::string> lstSprBGOption;  // plain, chosen
  std::string sprBiasach;                   // the back of a page
  std::vector<Ref<Object>> ticks;           // on looks that are owned
  std::vector<std::string> lstSprIcon;      // gem, video
  int countAds = 0;
  bool checkTut = false;  // a look has been tried
  FIELDS(SelectOptionController, IDMission, isShowBupbleGem, isShowBupbleAds, btnClose, btnChoose, btnOption1,
         btnOption2, btnOption3, imgOption1, imgOption2, imgOption3, Option, AutoReshowMission, Proti,
         bupbleGem, RectBG, txtnumGem, imgIconGemBupble, lstImgBGOption, lstSprBGOption, sprBiasach, ticks,
         lstSprIcon, countAds, checkTut, SetOption, ChooseOption, SetAutoReShowMission)

  NamePopups GetNamePopup() const override { return NamePopups::SelectOption; }
  int GetPriority() const override { return Proti; }
  void LoadAtlast(int bundlepack, int IDAtlas);  // the pictures of that item
  void SetOption(int option);
  void SetNumGemOption(int numgem);
  void ChooseOption();
  void SetAutoReShowMission();
  void Show() override;
  void Hide() override;

  void OnCreated() override;
  void OnEnabled() override { Show(); }

 private:
  OptionChoice ID_Option_Choose;
  bool showsBack_[3] = {};

  void SetDefaulOption();
  void Setpos();
  void SetactiveBupblGem();
  void Confirm();
  void WatchAds();
  Sequence DelayRewardAds();
  void UpdateUITick();
  void PaintPages();
  Sequence AnimBook();
  Tween TurnPage(size_t index, Angles from, float delay);
};
