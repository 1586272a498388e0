/*
 * Shows what the player would lose besides the level and passes on the decision. Stakes::Now
 * gathers the points and the festival flag from the running events, OnCreated fills the two rows
 * with the points, and the two ways out differ in one thing: giving up also tells the waiting
 * offers that they have lost.
 */
#include "game/levelflow/DontGiveUp.h"

#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/events/festival/FoodFest.h"
#include "game/events/tournament/Tournament.h"
#include "game/level/GameManage.h"
#include "game/levelflow/ContinueOffer.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(DontGiveUp, PopupBase);

namespace {
int SeasonPoints() {
  const bool runs = GameData::OnGetLevel(1) >= GameSetting::LEVEL_UNLOCK_SSP &&
                    DataManager::dataModel.dataSeasonPass.SecondsLeft() > 0;
  return runs ? GameManage::CheckLevelPoint().second : 0;
}

int TournamentPoints() {
  const EventTournamentInfo& event = GameSetting::EventInfo;
  const bool runs = GameData::OnGetLevel(1) >= GameSetting::LevelOpenEvent && event.id && event.status == 1 &&
                    GameSetting::CheckTimeEvent() && Tournament::HasJoined();
  // The row shows the whole score, not only this level's part: with ScorePlus 5 and 20 stored
  // under the event's id it reads 25.
  return runs ? GameSetting::ScorePlus + Preferences::Int(Cat("Score_Event", event.id)) : 0;
}

bool HasFestival() { return FoodFest::Counts() && FoodFest::Score() > FoodFest::Kept(); }
}  // namespace

Stakes Stakes::Now() { return {std::max(SeasonPoints(), 0), std::max(TournamentPoints(), 0), HasFestival()}; }

void DontGiveUp::OnCreated() {
  Instance = this;
  MiniTopbar::Open(false, false, false, false);
  const Stakes stakes = Stakes::Now();
  for (auto [row, text, points] :
       {std::tuple{&objSSP, &txtSore, stakes.season}, {&objEvent, &txtScoreEvent, stakes.tournament}}) {
    // A row left unset is passed over, as the next lines would dereference it.
    if (!*row) continue;
    (*row)->SetActive(points > 0);
    (*text)->SetText(Cat(points));
  }
}

void DontGiveUp::KeepPlay() {
  Click();
  MiniTopbar::Close();
  // Calls the base directly, because this class's own Hide would give up the level.
  PopupBase::Hide();
}

void DontGiveUp::Hide() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  MiniTopbar::Close();
  PopupBase::Hide();
  // The first of them ends the level.
  for (const Ref<ContinueOffer>& offer :
       {Ref<ContinueOffer>(NeedBuyTimes::intance), Ref<ContinueOffer>(NeedBuyCus::intance),
        Ref<ContinueOffer>(UIChanceHandle::Instance)})
    if (offer) offer->Lose();
}
