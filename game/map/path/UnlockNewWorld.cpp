/*
 * Fills the popup for the current world, with one half for missing keys and one for a complete
 * set, and pays out the world's reward. Enabling it sets the texts and halves, then LoadData fills
 * rewards_, which Claim later grants, so LoadData has to run first. After the grant come the
 * flying rewards, a pause and the call to OnShowUnlockWorld. The key count is read anew at each
 * check.
 */
#include "game/map/path/UnlockNewWorld.h"

#include "engine/time/Tween.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/ObjectMap.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/rewards/RewardFlight.h"

COMPONENT(UnlockNewWorld, KeyPopup);

namespace {
constexpr int lastWorld = 2;  // the next one is only coming soon

bool HasAllKeys() {
  return DataManager::GetWorldMapKeys(GameSetting::IDWorldMap) >= LevelCount(GameSetting::IDWorldMap);
}

// Ids 0 and 2 fail here, as does anything above 9, so such a booster gets neither a cell nor a
// grant.
bool IsWorldBooster(int id) { return id == 1 || (id >= 3 && id <= 9); }
}  // namespace

void UnlockNewWorld::OnEnabled() {
  KeyPopup::OnEnabled();
  const int world = GameSetting::IDWorldMap;
  ShowKeys(LevelCount(world));
  imgWorldMap->SetSprite(Cat("world_", world));
  const std::string name = Cat("Mapname_", world);
  if (world < lastWorld) {
    txtTitleNewWorld->SetTerm("Unlock New World");
    txtThank->SetTerm(HasAllKeys() ? "Map1_New" : "Map2_New",
                      {{"", Words::Get(name)}, {"", Words::Get(Cat("Mapname_", world + 1))}});
  } else {
    txtTitleNewWorld->SetTerm(name);
    txtThank->SetTerm(HasAllKeys() ? "Keys/WorldFound" : "Keys/WorldFind", {{"", Words::Get(name)}});
  }
  ObjFind->SetActive(!HasAllKeys());
  ObjUnlock->SetActive(HasAllKeys());
  tabHand->SetActive(HasAllKeys());
  LoadData();
  AudioManage::Play(&AudioManage::PlayButtonClick);
}

void UnlockNewWorld::LoadData() {
  ConnectDB::LoadRewardWorld(GameSetting::IDWorldMap);
  rewards_ = {{REWARD_TYPE::Coins, GameSetting::World_RewardCoin},
              {REWARD_TYPE::Gems, GameSetting::World_RewardGem},
              {REWARD_TYPE::HeartIntiny, GameSetting::World_RewardHeart}};
  for (int booster :
       {GameSetting::World_RewardBoost1, GameSetting::World_RewardBoost2, GameSetting::World_RewardBoost3})
    if (IsWorldBooster(booster)) rewards_.push_back({REWARD_TYPE(booster), 1});
  // Three fixed rewards and two accepted boosters make five entries, so a sixth cell is hidden.
  // Claim sends off the cells that are active, so this also decides what flies.
  for (size_t i = 0; i < lstReward.size(); ++i) {
    lstReward[i]->object().SetActive(i < rewards_.size());
    if (i < rewards_.size()) lstReward[i]->SetReward(rewards_[i].type, rewards_[i].amount);
  }
}

void UnlockNewWorld::ClickFindKey() {
  if (HasAllKeys()) ClickUnlock();
  else KeyPopup::ClickFindKey();
}

void UnlockNewWorld::ClickUnlock() {
  // Claim sets RewardWorld, so a later click goes to the world map instead of granting the reward
  // again.
  if (DataManager::GetDataWorld(GameSetting::IDWorldMap).RewardWorld)
    return UIMapHandle::Instance->OnShowWorldMap();
  if (HasAllKeys()) Claim();
}

void UnlockNewWorld::Claim() {
  {
    // The flag and the rewards change inside one transaction, whose scope closes before the
    // animation starts.
    SaveTransaction together;
    DataManager::GetDataWorld(GameSetting::IDWorldMap).RewardWorld = 1;
    GrantRewards(rewards_, {"Reward_World", "Reward_World", "Reward_World"});
  }
  Click();
  for (const Ref<ItemRewardIAP2020>& cell : lstReward)
    if (cell->object().IsActive()) RewardFlight::Send(*cell, object());
  // A fade still running would write its own alpha over the zero set next.
  Tween::Kill(*imgBlack);
  imgBlack->SetAlpha(0);
  BG->SetActive(false);
  if (ObjectMap::Instance) ObjectMap::Instance->SetActiveAnimhandNewWord();
  Run(PlayeEffect());
}

Sequence UnlockNewWorld::PlayeEffect() {
  co_await Seconds(1.4);
  Hide();
  UIMapHandle::Instance->OnShowUnlockWorld();
}

void UnlockNewWorld::OnDestroyed() {
  if (ObjectMap::Instance) ObjectMap::Instance->ResetClickNextWorld();
}
