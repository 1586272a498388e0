#pragma once
// What the game server answers. That an answer came does not mean that the server agreed: ask
// IsSucessRequest. What cannot be read is logged and keeps its initial value.
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/time/Clock.h"
#include "game/events/tournament/TournamentRecords.h"
#include "game/net/EventRecords.h"
#include "game/social/EmailData.h"
#include "game/social/TeamRecords.h"

// The envelope of every answer.
struct APIResultBase {
  std::string status, msg;
  std::string data, msg_params;   // JSON
  Json dataResponse, dataJArray;  // `data` as an object or as a list; the other one is null
  std::map<std::string, std::string> msg_params_dict;

  virtual ~APIResultBase() = default;
  APIResultBase& Parse(std::string_view json);
  bool IsSucessRequest() const { return status == "0"; }
  // A record of the type that belongs to this protocol.
  static std::unique_ptr<APIResultBase> _Parse(std::string_view json, std::string_view protocol);

 private:
  virtual void ReadData() {}  // what a protocol adds
  void ReadEnvelope(std::string_view json);
};

// ---- The account ----

// A save that the server holds and that does not read is neither chosen nor taken.
struct APISaveResult : APIResultBase {
  int showChoicePopup = 0;  // 1: the save in allDatas comes from elsewhere, choose one
  int needPull = 0;         // 1: take allDatas, unasked
  std::string allDatas;
  bool isUnreadable = false;  // allDatas is, and both of the above are 0

 protected:
  void ReadSave();
};

struct APILoginResult : APISaveResult {
  int needForcePush = 0;  // 1: push the whole save
  int pushNumber = 0;     // of this device's newest push
  int userId = 0;
  std::string fullName, syncLastTime;
  int needCreateNewDeviceId = 0, firstLoginCloud = 0, reloginAsNew = 0;
  int avatar_id = 0;
  std::string avatar_url, ref_code, start_version;
  DateTime serverTime = DateTime::UtcNow();
  int avatar_frame = 0;
  void ReadData() override;
};

struct APIPushDataResult : APISaveResult {
  int needReLogin = 0;
  std::string lastTimeSync, fullName;
  int avatarId = 0;
  void ReadData() override;
};

struct APIUserUpdateResult : APIResultBase {
  std::optional<UpdateAvailableData> datas;
  void ReadData() override;
};

struct APIUserGetTimeResult : APIResultBase {
  std::optional<TimeServerGet> datas;
  void ReadData() override;
};

struct APIUserInfoGetListResult : APIResultBase {
  std::map<int, MemberData> memberData;
  void ReadData() override;
};

struct APIUserInfoGetListFBResult : APIResultBase {
  std::vector<std::pair<std::string, InfoFriends>> _userInfoList;  // in the server's order
  void ReadData() override;
};

// ---- Tournaments, the festival, mail ----

struct APIGetEventTournament : APIResultBase {
  std::vector<EventTournamentInfo> eventTournamentInfos;
  void ReadData() override;
};

struct APIGetEventRewardResult : APIResultBase {
  std::optional<EventRewardInfo> eventRewardInfos;
  void ReadData() override;
};

struct APIGetEventLeaderBResult : APIResultBase {
  std::vector<DataItemLeaderBoard> itemLeaderboards;
  void ReadData() override;
};

struct APIGetUserRankResult : APIResultBase {
  std::optional<DataItemLeaderBoard> itemLeaderboards;
  void ReadData() override;
};

struct APIEventGetUserDataResult : APIResultBase {
  std::optional<EventUserData> datas;
  void ReadData() override;
};

// Reading it begins a new week of the festival on this device, when one is due: see
// game/events/festival/FestivalWeek.cpp.
struct APIGetEventInfoResult : APIResultBase {
  std::optional<EventFoodFest> eventTournamentInfos;
  static void TakeWeek(const EventFoodFest& week);
  static void SetKeyFoodFest(int openff, const std::string& TimeFoodFest);
  void ReadData() override;
};

struct APIGetListEmailResult : APIResultBase {
  std::vector<EmailData> datas;
  void ReadData() override;
};

struct APIHasMailResult : APIResultBase {
  int mailCount = 0;
  void ReadData() override { mailCount = dataResponse["has_email"].Int(); }
};

// ---- Teams ----

struct APITeamGetInfoResult : APIResultBase {
  std::vector<MemberData> memberDatas;
  std::optional<TeamData> teamDatas;  // none for "{}"
  void ReadData() override;
};

struct APITeamInfoGetListResult : APIResultBase {
  std::map<int, TeamData> teamDatas;
  void ReadData() override;  // throws when it is unreadable, so that nobody is called back
};

struct APITeamSearchResult : APIResultBase {
  std::vector<TeamData> teamDatas;
  void ReadData() override;
};

// Answers that look like another one.
using APIGetEventLeaderBFinalResult = APIGetEventLeaderBResult;
using APITeamMeResult = APITeamGetInfoResult;
using APITeamOfferJoinResult = APITeamSearchResult;
using APITeamTopCountryResult = APITeamSearchResult;
using APITeamTopGlobalResult = APITeamSearchResult;

// Answers that are the envelope alone.
using APIGetDataUserResult = APIResultBase;
using APIUserChangeProfileResult = APIResultBase;
using APISendScoreResult = APIResultBase;
using APISetUserClaimEventResult = APIResultBase;
using APIEmailReadResult = APIResultBase;
using APIUserClaimGiftResult = APIResultBase;
using APICreateTeamResult = APIResultBase;
using APITeamEditResult = APIResultBase;
using APITeamJoinResult = APIResultBase;
using APITeamLeaveResult = APIResultBase;
using APITeamCancelResult = APIResultBase;
using APITeamRequestAcceptResult = APIResultBase;
using APITeamRequestRejectResult = APIResultBase;

struct DateTimeUtils {
  // "2024/03/05 07:08:09". Any other text leaves the value as it is.
  static void TryParseExact(std::string_view time, DateTime& returnValue);
  static DateTime GetTomorrowTimeStamp();  // the last second of today
};
