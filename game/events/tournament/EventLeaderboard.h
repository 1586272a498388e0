#pragma once
// The ranks of a tournament. The player's own row stays in sight, and claims the prize when they are final.

#include "engine/controls/Button.h"
#include "game/events/EventPrizes.h"
#include "game/events/tournament/TournamentRecords.h"
#include "game/social/TeamRecords.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

class ItemLeaderboard : public Component {
 public:
  int user_id = 0, score = 0, rank = 0, is_claimed = 0;
  Ref<TextStyle> txtRank, Score, txtName;
  Ref<Image> imgStar, imgAvatar, imgFrame;
  Ref<Button> btnGift;
  Ref<Object> iconClaimed;
  std::vector<std::string> spriteRank, sprGift;  // medals; gifts by tier
  FIELDS(ItemLeaderboard, user_id, score, rank, is_claimed, txtRank, Score, txtName, imgStar, imgAvatar,
         imgFrame, btnGift, iconClaimed, spriteRank, sprGift, ButtonGift)

  void UpdateUI();
  void ButtonGift();             // shows what its rank wins, or claims that
  static bool IsPrizeWaiting();  // by GameSetting::ItemsLeaderB

 private:
  static size_t TierOf(int rank);  // the number of tiers for a rank that wins nothing
  size_t Tier() const { return TierOf(rank); }
  bool IsClaimed() const;
  bool CanClaim() const;
  void SendUserDataClaim();
  void ShowUIReward(const EventPrizes& prizes);
};

class EventLeaderboard : public PopupBase {
 public:
  static inline Ref<EventLeaderboard> Instance;

  Ref<Object> btnPlay, btnTut;
  Ref<Text> txtTime;
  std::vector<std::string> LstcacheBoder;  // of a row: anybody's, the own, the pinned one
  std::vector<std::string> LstCacheFrame, cacheAvar;
  Ref<Object> rowTemplate, content, viewport;
  Ref<Object> BGLoadding, nobody;  // instead of the rows
  Ref<Object> ParentMeClone;
  std::vector<Ref<ItemLeaderboard>> LstItemLeadbTemp;
  Ref<ItemLeaderboard> Me, MeClone;
  bool isCompleteInitItems = false;
  FIELDS(EventLeaderboard, btnPlay, btnTut, txtTime, LstcacheBoder, LstCacheFrame, cacheAvar, rowTemplate,
         content, viewport, BGLoadding, nobody, ParentMeClone, LstItemLeadbTemp, Me, MeClone,
         isCompleteInitItems, Play, PlayNotMax, ShowTut, GetdataEvent)

  void Play();
  void PlayNotMax();
  void ShowTut();
  void GetdataEvent() { Init(); }
  void ShowReward(const EventPrizes& prizes);  // that were claimed

  NamePopups GetNamePopup() const override { return NamePopups::EventLeaderboard; }
  void Hide() override;
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override { CountTime(); }
  void OnDestroyed() override;

 private:
  bool click = false;

  void Init();
  void InitIteamLeaderBoard();
  void GetAvatarAndNameUser(const UserIDs& userIDs);
  void UpdateAvartarAndName(const std::map<int, MemberData>& memberData);
  void ShowMember(ItemLeaderboard& row, const MemberData& member);
  void LoadAvar(int idAvar, Image& image) const;
  void InitMeClone(const ItemLeaderboard& item);
  void SetMask();
  bool checkInvi() const;  // the own row can be seen
  void DelayLoading();
  void CountTime();
  void AnimBtnGift();
  void DestroyEffectGift() { AnimBtnGift(); }  // a claimed gift no longer beckons
  void ChangeInterractableBtnGift(const Payload& interactable);
};
