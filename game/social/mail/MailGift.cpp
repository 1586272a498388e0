/*
 * Turns the JSON of a mail into a gift and grants it. An ordinary gift is the list of rewards
 * itself; a force-set one is an object with the lists "reward" and "map". The constructor of
 * MailGift drops what cannot be given, so its holders can show and grant the rest as it stands.
 * Grant writes progress first, then the rewards.
 */
#include "game/social/mail/MailGift.h"

#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/net/EventRecords.h"

std::vector<EmailData> SharedCaches::datas;

namespace {
constexpr int mostLevels = 9999;  // a level beyond the last means the last; beyond this it is a broken number

template <class T>
std::vector<T> ListIn(const Json& json) {
  std::vector<T> list;
  // When reading fails, entries already filled in are dropped too.
  return FromJson(json, list) ? list : std::vector<T>();
}

bool IsWorld(int world) { return world == 1 || world == 2; }

bool CanBeGiven(const GameRewardItem& item) {
  using enum REWARD_TYPE;
  const auto type = REWARD_TYPE(item.type);
  if ((type == Coins || type == keys) && !IsWorld(item.map_id)) return false;
  // The range follows the order of REWARD_TYPE: a kind added between HeartIntiny and Card can be
  // given unless it is excluded here.
  return type == HelpingHand ||
         (type >= HeartIntiny && type <= Card && type != CookDouble && type != MusicPlayer);
}
}  // namespace

std::vector<GameRewardItem> EmailData::ParseRewards() const {
  return IsForceSet() ? ParseRewardsForceSet() : TryParseGameRewardItem(gift);
}

std::vector<GameRewardItem> EmailData::ParseRewardsForceSet() const {
  return ListIn<GameRewardItem>(SoundRewards(Json::Parse(gift)["reward"]));
}

std::vector<GameRewardItem> EmailData::TryParseGameRewardItem(const std::string& json) {
  return ListIn<GameRewardItem>(SoundRewards(Json::Parse(json)));
}

std::vector<MapData> EmailData::ParseMapDatas() const {
  return ListIn<MapData>(IsForceSet() ? Json::Parse(gift)["map"] : Json());
}

DateTime EmailData::TryParseExpireTime() const {
  DateTime time;
  Dates::TryParseExactFormat(expire_time, time);
  return time;
}

MailGift::MailGift(const EmailData& mail) {
  for (const GameRewardItem& item : mail.ParseRewards())
    if (CanBeGiven(item)) rewards.push_back({REWARD_TYPE(item.type), item.quantity, item.map_id});
  int world = 0;
  for (const MapData& entry : mail.ParseMapDatas()) {
    hasWorlds = true;
    // An entry's world is its position in the list, so the count must go up before any test can
    // skip the entry. If world 2 had 300 levels, level 5000 in the second entry would become 300,
    // while 10000 is ignored. A third entry gives no progress.
    if (IsWorld(++world) && entry.unlock == 1 && entry.level >= 1 && entry.level <= mostLevels)
      progress.push_back({world, std::min(entry.level, LevelCount(world))});
  }
}

void MailGift::Grant() const {
  // Lives to the end of the method, so that all the changes below fall within it.
  SaveTransaction together;
  for (const auto& [world, level] : progress) {
    GameSetting::Reach(world, level);
    Preferences::SetInt("WorldMap", world);
  }
  for (const Reward& reward : rewards) {
    // With a list of worlds, 5 keys mean that the player then has 5; otherwise they go through
    // GrantRewards.
    if (reward.type == REWARD_TYPE::keys && hasWorlds)
      DataManager::SetWorldMapKeys(reward.world, reward.amount);
    else if (reward.type == REWARD_TYPE::Coins) DataManager::AddWorldmapCoins(reward.world, reward.amount);
    else GrantRewards({reward}, {"Email_Gift", "Email_Gift", "Email_Gift"});
  }
}
