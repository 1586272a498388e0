#pragma once
// The small categories of the player's save: season pass, social network, decoration.
#include "game/data/DataKey.h"
#include "game/data/DataManagerBase.h"

// Values "per" something need DataSeasonPassKey::change_key: "_" and the pass level, or world "_" level
// stage.
class DataSeasonPass : public DataManagerBase {
 public:
  DataSeasonPass() : DataManagerBase(DataKey::DataCategory::SeasonPass) {}

  Saved<int> SSP_POINT{*this, "SSP_POINT", 0};
  Saved<std::string> SSP_PURCHASE{*this, "SSP_PURCHASE", ""};             // "OK"
  Saved<std::string> SSP_CLAIM_BUY{*this, "SSP_CLAIM_BUY", "", &suffix};  // per pass level: "CLAIMED"
  Saved<std::string> SSP_CLAIM_FREE{*this, "SSP_CLAIM_FREE", "", &suffix};
  Saved<std::string> SSP_FIRST_PLAY_LEVEL{*this, "SSP_FIRST_PLAY_LEVEL", "", &suffix};  // per level: "OK"
  Saved<std::string> SSP_SECOND_PLAYER_LEVEL{*this, "SSP_SECOND_PLAYER_LEVEL", "", &suffix};
  Saved<std::string> SSP_PLUS_POINT_LEVEL{*this, "SSP_PLUS_POINT_LEVEL", "", &suffix};
  Saved<std::string> SSP_WIN_FIRST{*this, "SSP_WIN_FIRST", "", &suffix};
  Saved<std::string> SSP_LOSE_FIRST{*this, "SSP_LOSE_FIRST", "", &suffix};
  Saved<std::string> SSP_WIN_SECOND{*this, "SSP_WIN_SECOND", "", &suffix};
  Saved<std::string> SSP_LOSE_SECOND{*this, "SSP_LOSE_SECOND", "", &suffix};
  Saved<std::string> SSP_TIME_START{*this, "SSP_TIME_START", ""};  // UTC
  Saved<int> SSP_LEVEL_WHEN_STARTGAME{*this, "SSP_LEVEL_WHEN_STARTGAME", 0};
  // "OK" once an old season was paid out.
  Saved<std::string> SSP_CLAIMED_OUTTIME{*this, "SSP_CLAIMED_OUTTIME", ""};

  // A save has one season, of 30 days from when the player first sees it. Before that it neither runs nor has
  // ended.
  void Begin();
  bool IsRunning() const;
  bool HasEnded() const;
  double SecondsLeft() const;  // of its countdown, which runs a month

 private:
  static constexpr const std::string& suffix = DataKey::DataSeasonPassKey::change_key;
};

// Stays on the device.
class DataSocial : public DataManagerBase {
  struct TokenSource {
    using Type = std::string;
    DataManagerBase& owner;
    explicit TokenSource(DataManagerBase& of) : owner(of) {}
    std::string Get() const;
    void Set(const std::string& token);
  };

 public:
  DataSocial() : DataManagerBase(DataKey::DataCategory::Social) {}

  Saved<std::string> fbId{*this, "fbId", ""}, fbName{*this, "fbName", ""};
  Saved<std::string> avatarUrl{*this, "avatarUrl", ""};
  Saved<std::string>& fbAvatarUrl = avatarUrl;
  Saved<int> avatarId{*this, "avatarId", 0}, avatarTeamId{*this, "avatarTeamId", 0};
  Saved<int> changeProfile{*this, "changeProfile", 0};  // 1 once the player changed the profile
  Saved<std::string> deviceId{*this, "deviceId", ""}, teamName{*this, "teamName", ""};

  // The access token of the signed-in player. It is a secret and lies apart from the save.
  Property<TokenSource> fbToken{*this};
};

// Texts that the decoration scenes write and read.
class DataDecorateSync : public DataManagerBase {
 public:
  DataDecorateSync() : DataManagerBase(DataKey::DataCategory::Decorate) {}

  Saved<std::string> DecorateData{*this, "DecorateData", ""}, Decorate2Data{*this, "Decorate2Data", ""};
  Saved<std::string> MissionDecorateProcess{*this, "MissionDecorateProcess", ""},
      MissionDecorate2Process{*this, "MissionDecorate2Process", ""};
  Saved<std::string> Processmsb{*this, "Processmsb", ""}, Processmsb2{*this, "Processmsb2", ""};
  Saved<int> NumAdsDecoMissionWatched{*this, "NumAdsDecoMissionWatched", 0};  // today
};
