#pragma once
// Lists that several features share in this run. Part of GameSetting. Each is defined beside its rows' type,
// by the feature that fills it.
#include <map>
#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/draw/Sprites.h"
#include "engine/objects/Object.h"

struct AdsDecoMission;
struct ChangeProfileParam;
struct DailyTaskObj;
struct DataItemLeaderBoard;
struct EmailData;
struct EventRewardInfo;
struct EventTournamentInfo;
struct GiftboxLandmarkData;
struct InfoFriends;
struct ItemExchanceCoinData;
struct MisionData;
struct MissionBigData;
struct RequetsInfo;
struct StepTut;

struct SharedCaches {
  // The store's prices by product, see getIAPPriceText.
  static inline std::vector<std::string> localPriceArray;
  static inline std::map<std::string, std::string> localPriceDictionary;
  static inline std::map<std::string, float> _priceDictionary;

  // The current tournament, see game/events/tournament/TournamentRecords.cpp.
  static EventTournamentInfo EventInfo;
  static EventRewardInfo rewardInfos;
  static std::vector<DataItemLeaderBoard> ItemsLeaderB;

  // Friends, teams and mail, see game/net and game/social.
  static std::map<int, ChangeProfileParam> DicProfile;  // by user; empty until the server sent some
  static std::map<std::string, InfoFriends> _lstInfoFriends, infoHeightscore;
  static inline std::map<std::string, Sprite> _lstAvataFriends;  // their pictures
  static std::map<std::string, RequetsInfo> LstInfoAsk, LstInfoSend;
  static inline std::vector<std::string> lstfbidRequest, LstIDSendHeart, LstIDRequestSendHeart, LstIDFriends,
      LstNameFriends, LstLinkGoodglePlay, LstAppName;
  static inline std::vector<Ref<Object>> lstObjSend, lstObjAsk;  // rows of the inbox
  static std::vector<EmailData> datas;                           // the mailbox

  // Tables, see game/data.
  static std::vector<ItemExchanceCoinData> itemExchanceCoinDatas;
  static std::vector<GiftboxLandmarkData> _GiftboxLandmarkData;
  static std::vector<AdsDecoMission> _AdsDecoMission;
  // See game/decoration/DecorateController.cpp.
  static std::map<int, MisionData> _MissionDecorateData;
  static std::map<int, MissionBigData> _MissionBigData;

  // See game/rewards/DailyTasks.cpp.
  static std::vector<DailyTaskObj> LstDailyObj;  // today's tasks, the furthest first
  static std::map<int, std::vector<DailyTaskObj>> lstTaskAllGroup;
  static inline std::map<int, std::vector<int>> lstIDSelectedDailytask;

  // What the level tutorials say, see game/tutorial/TutorialProgress.cpp.
  static std::vector<StepTut> Tutorial;

  FIELDS(SharedCaches, localPriceArray, localPriceDictionary, _priceDictionary, lstfbidRequest,
         LstIDSendHeart, LstIDRequestSendHeart, LstIDFriends, LstNameFriends, LstLinkGoodglePlay, LstAppName,
         lstIDSelectedDailytask)
};
