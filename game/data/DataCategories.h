#pragma once
// The small categories of the player's save: season pass, social network, decoration.
#include "game/data/DataKey.h"
#include "game/data/DataManagerBase.h"
#include "game/data/Rewards.h"

class DataSeasonPass : public DataManagerBase {
  // True while a certain text stands under the key.
  struct MarkSource {
    using Type = bool;
    SavedSource<std::string> text;
    const char* mark;

    MarkSource(DataManagerBase& of, std::string name, const char* marked = "OK")
        : text(of, std::move(name), ""), mark(marked) {}
    bool Get() const { return text.Get() == mark; }
    void Set(bool marked) { text.Set(marked ? mark : ""); }
  };

 public:
  using Mark = Property<MarkSource>;

  DataSeasonPass() : DataManagerBase(DataKey::DataCategory::SeasonPass) {}

  Saved<int> SSP_POINT{*this, "SSP_POINT", 0};
  Saved<std::string> SSP_PURCHASE{*this, "SSP_PURCHASE", ""};      // "OK"
  Saved<std::string> SSP_TIME_START{*this, "SSP_TIME_START", ""};  // UTC
  Saved<int> SSP_LEVEL_WHEN_STARTGAME{*this, "SSP_LEVEL_WHEN_STARTGAME", 0};
  // "OK" once the season's end has paid what was reached, until more is.
  Saved<std::string> SSP_CLAIMED_OUTTIME{*this, "SSP_CLAIMED_OUTTIME", ""};

  // Whether the rewards of a level of the pass were claimed.
  Mark Claimed(int passLevel, bool premium) {
    return Mark(*this, Cat(premium ? "SSP_CLAIM_BUY_" : "SSP_CLAIM_FREE_", passLevel), "CLAIMED");
  }

  // What has happened on a level of the game, at each of its stages.
  struct Plays {
    Mark first, second, firstWin, firstLoss, secondWin, secondLoss;
    Plays(DataSeasonPass& pass, const std::string& level)
        : first(pass, "SSP_FIRST_PLAY_LEVEL" + level),
          second(pass, "SSP_SECOND_PLAYER_LEVEL" + level),
          firstWin(pass, "SSP_WIN_FIRST" + level),
          firstLoss(pass, "SSP_LOSE_FIRST" + level),
          secondWin(pass, "SSP_WIN_SECOND" + level),
          secondLoss(pass, "SSP_LOSE_SECOND" + level) {}
  };
  static constexpr int extraStage = 4;  // of an extra job
  Plays Of(int world, int level, int stage) { return Plays(*this, Cat(world, "_", level, stage)); }

  // A save has one season, of 30 days from when the player first sees it. Before that it neither runs nor has
  // ended. Only the calendar ends it: after a clock that stood ahead it goes on.
  void Begin();
  // Also for a receipt that another save has lost. Returns what it brings at once: of a season that is over,
  // the premium rewards of the reached levels.
  std::vector<Reward> Buy();  // see game/events/seasonpass/PointSeasonPass.cpp
  bool IsRunning() { return SecondsLeft() > 0; }
  bool HasEnded();
  double SecondsLeft();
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
