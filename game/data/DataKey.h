/*
 * Gives the texts of the save's storage keys as compile-time constants, grouped by the part of the
 * save they belong to. They are part of stored and synced data: a value saved under an old text is
 * not found under a changed one.
 */
#pragma once
// The names under which the player's save keeps its categories and values.

struct DataKey {
  // DataCurrency passes Currency on as its fixed name, so "cr" becomes the stored keys cr_i, cr_f
  // and cr_s. DataSyncUtils.cpp writes out names such as "cr_i" and "world1_i" as literals, which
  // have to change along with these.
  struct DataCategory {
    static constexpr auto Currency = "cr", Achievement = "achi", Restaurant = "res", WorldMap = "world",
                          Upgrade = "upgr", LevelStage = "lvlstg", Social = "social",
                          DailyBonus = "daily_bonus", Lollipop = "Lollipop", DailyTask = "daily_task",
                          Decorate = "decorate", Tutorial = "tutorial", SeasonPass = "season_pass_1",
                          KeyCard = "keycard";
  };
  struct WorldmapKey {
    static constexpr auto UnlockState = "unlock", KeyUnlock = "level_key_lock", TotalKeys = "total_keys",
                          Coins = "map_coin", RewardWorld = "RewardWorld", Levels = "lvl",
                          LevelStage = "lvl_stg", FIRSTPLAYMAP2 = "FIRSTPLAYMAP2_1", WorldmapId = "worldid",
                          LevelStageDatas = "lvlstg", LastLevel = "last_lvl", LastStage = "last_stg",
                          Stars = "stars";
  };
  struct RestaurantKey {
    static constexpr auto RestaurantId = "rid", UnlockRes = "unlockstate", PlayLevelBeginRes = "level_begin",
                          RewardFullStar = "reward_fullstar";
  };

  // The ending "Id" matters: InReach leaves such keys alone, while DataSyncUtils::Examine cuts
  // other stored numbers down to 100,000,000.
  struct DataLoginKey {
    static constexpr auto SyncUserId = "SyncUserId", SyncDeviceId = "SyncDeviceId",
                          SyncLoginType = "SyncLoginType", SyncUserName = "SyncUserName",
                          SyncFullName = "SyncFullName", SyncTeamId = "SyncTeamId",
                          SyncLastTime = "SyncLastTime", SyncAllDatas = "SyncAllDatas",
                          SyncForceLastDeviceId = "SyncForceLastDeviceId";
  };
};
