#pragma once
// The missions of a decorated place: up to three that can be built now, the way to the next big reward, and
// an inbox with a video, our address and news of an update.
#include "engine/controls/Button.h"
#include "engine/controls/Layout.h"
#include "engine/time/Tween.h"
#include "game/decoration/itemmission.h"
#include "game/ui/popups/PopupBase.h"

class MissionController : public PopupBase {
 public:
  static inline Ref<MissionController> Instance;
  static inline std::vector<ProcessMission> processMissions;  // of the place that was set up last
  static inline InteractionTrail UserinteractMission;         // what has moved the bar since it last showed
  static inline InteractionTrail UserClaimMSB;                // until the reward box closes

  Ref<Object> imgBlack;
  Ref<itemmission> rowTemplate;
  std::vector<Ref<itemmission>> lstItemmissionClone;
  Ref<Column> Viewport;
  Ref<Object> cardEffect;   // what a row lets fly
  bool FlyingCard = false;  // meanwhile nothing else can be built or claimed
  Ref<Text> txtProcessMSB, txtRestaurantCompleted, txtWatch, txtUpdateVersion;
  Ref<Image> imgBarMSB, imgAvarDecorate;
  Ref<Object> imgLight, glow;  // of a gift that can be claimed
  Ref<Button> btnClose, btnRewardMSB, btnToDo, btnInbox, btnWatchAds, btnContact, btnUpdateVersion;
  std::vector<std::string> lstSpritab;    // in front, behind
  std::vector<std::string> lstSpritebtn;  // a video can be watched, none is left
  std::vector<std::string> sprAvarDeco;
  std::vector<Ref<Object>> lstBtnTabInbox;  // the first is `itemWatchAds`
  Ref<Object> itemWatchAds;
  int indexCurrentMSB = 0;
  int _tabIndex = 0;  // 1 is the inbox
  bool showItemAds = false;
  FIELDS(MissionController, processMissions, imgBlack, rowTemplate, lstItemmissionClone, Viewport, cardEffect,
         FlyingCard, txtProcessMSB, txtRestaurantCompleted, txtWatch, txtUpdateVersion, imgBarMSB,
         imgAvarDecorate, imgLight, glow, btnClose, btnRewardMSB, btnToDo, btnInbox, btnWatchAds, btnContact,
         btnUpdateVersion, lstSpritab, lstSpritebtn, sprAvarDeco, lstBtnTabInbox, itemWatchAds,
         indexCurrentMSB, _tabIndex, showItemAds, SetTab, ClickToDo, ClickInbox, CheckShowWatchAds,
         ClickBtnWatch, ClaimMSB, clickBtnContact, ClickBtnUpdate)

  static constexpr size_t mostRows = 3;

  static ProcessMission& ProgressOf(int id);
  // Those of the phase that is being built; the first rows are on offer.
  static std::vector<MisionData> NotBuilt(const std::vector<ProcessMission>& progress,
                                          const std::map<int, MisionData>& missions);

  NamePopups GetNamePopup() const override { return NamePopups::MissionNew; }
  void Hide() override;
  void SetTab(int index);
  void ClickToDo();
  void ClickInbox();
  void CheckShowWatchAds();
  void ClickBtnWatch();
  void ClaimMSB();  // or shows what there will be
  void clickBtnContact();
  void ClickBtnUpdate();

  void OnCreated() override;
  void OnEnabled() override { UpdateUIMSB(); }

 private:
  std::vector<MisionData> MissionCurrentPhaseNotComplate;
  Tween rotionlight;

  void EventHide();
  void CheckProgress();
  void CaculatorMission();
  void InitnextItemMission(const MisionData& mission);
  void ClearLstCloneItemMission();
  void InitAdsMission();
  void UpdateUIbtn();
  void WatchAds();
  Sequence DelayRewardAds();
  void RewardAds();
  void SetActivebtnUpdate();
  void UpdateUIMSB();
  void ShowGift(bool ready);
};
