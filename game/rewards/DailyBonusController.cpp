/*
 * Hands out a reward for each day of a seven-day cycle. Opening the popup works out which day is
 * due from the stored next day and the date of the last claim, then gives the cells their look for
 * claimed, today or coming. A claim saves the rewards, the claim date and the following day
 * together. After that the rewards fly to the counters or, on the last day, go to the gift box.
 * Popup and cells both read their amounts through RewardsOf, so what is shown and what is granted
 * agree.
 */
#include "game/rewards/DailyBonusController.h"

#include "engine/base/Text.h"
#include "game/core/GameSetting.h"
#include "game/core/GameSupportUI.h"
#include "game/core/Stamp.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/rewards/Presents.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/rewards/BoxReward2020.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(DailyBonusController, PopupBase);
COMPONENT(ItemDailyBonus, Component);

namespace {
Preference<int> nextDay{"DailyBonus"};

Stamp LastClaim() { return Stamp(DataManager::m_DataCurrency.TimeLoginGame); }
}  // namespace

int DailyBonusController::CheckTimeLogin() { return LastClaim().Days().value_or(0); }
bool DailyBonusController::IsDue() { return !LastClaim().IsToday(); }

std::vector<Reward> DailyBonusController::RewardsOf(int day) {
  // Days count from 1 and the tables from 0, so day must be at least 1; day 0 would wrap round to
  // a huge index.
  const size_t i = size_t(day - 1);
  return {{REWARD_TYPE::Coins, GameSetting::CoinDaily[i]},
          {REWARD_TYPE::Gems, GameSetting::GemDaily[i]},
          {REWARD_TYPE::HeartIntiny, GameSetting::intHeartDaily[i]}};
}

void DailyBonusController::OnCreated() {
  if (!Instance) Instance = this;
  btnClose->onClick.Add(*this, [this] { OnclickBtnClose(); });
}

void DailyBonusController::OnEnabled() {
  ConnectDB::LoadDailyBonus();
  // A gap of more than one date, or a stored day outside 1 to 7, starts over at day 1. With 4
  // stored, a last claim yesterday opens day 4, and one two dates ago opens day 1.
  idToday = nextDay < 1 || nextDay > days || CheckTimeLogin() > 1 ? 1 : nextDay;
  for (const Ref<ItemDailyBonus>& cell : itemDailyBonus) {
    if (cell->id < idToday) cell->SetUIClaimed();
    else if (cell->id == idToday) cell->SetUIToday();
    else cell->SetUINormal();
  }
  ShowMinitopbar(idToday);
  Show();
  EventDispatcher::instance.Dispatch(EventName::ShowHand, 1.f);
}

void DailyBonusController::ShowMinitopbar(int day) { Presents::OpenCounters(RewardsOf(day)); }

void DailyBonusController::Show() {
  PopupBase::Show();
  GameSetting::setAlphaBlack(*imgBlack);
  MapBars::Hide();
}

void DailyBonusController::OnclickBtnClaim() {
  // The button goes inactive at the first click, so a second click cannot grant the day again.
  if (!btnClaim->IsActive() || BoxReward2020::Instance) return;
  btnClaim->SetActive(false);
  Click();
  const std::vector<Reward> rewards = RewardsOf(idToday);
  {
    SaveTransaction together;
    GrantRewards(rewards, {"DailyBonus_Reward", "DailyBonus_Reward", "DailyBonus_Reward"});
    LastClaim().SetNow();
    // Day 3 leads to 4, and day 7 gives 7 % 7 + 1, back to 1.
    nextDay = idToday % days + 1;
  }
  if (idToday == days) return CreateDataBoxReward(rewards);
  // The cell is found by position here but by id in OnEnabled, so the list must be in the order of
  // the days.
  itemDailyBonus.at(size_t(idToday - 1))->Tick();
  const Object& icon = itemDailyBonus.at(size_t(idToday - 1))->imgReward->object();
  for (const Reward& reward : rewards)
    if (reward.amount > 0) Presents::Fly(*this, reward.type, icon, 0.2f, [this] { Run(IEHIDE(1)); });
}

// The box takes over the counters, and gives them back.
void DailyBonusController::CreateDataBoxReward(const std::vector<Reward>& rewards) {
  BoxReward2020::Present(rewards);
  GameSetting::isShowEvent = true;
  Hide();
}

Sequence DailyBonusController::IEHIDE(float seconds) {
  co_await Seconds(seconds);
  Close();
}

void DailyBonusController::OnclickBtnClose() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  Close();
}

void DailyBonusController::Close() {
  MiniTopbar::Close();
  Hide();
}

// ---- A day ----

void ItemDailyBonus::OnCreated() { txtDay->SetTerm(Cat("Daily", id)); }

void ItemDailyBonus::SetUINormal() { Show(Day::Coming); }
void ItemDailyBonus::SetUIClaimed() { Show(Day::Claimed); }

void ItemDailyBonus::SetUIToday() {
  // Show comes first, since it kills the tween and resets the scale.
  Show(Day::Today);
  tween = Tween::Scale(imgBg->object(), 1.05f, 1).Loop(-1, true).RealTime();
}

void ItemDailyBonus::Show(Day day) {
  const bool today = day == Day::Today, coming = day == Day::Coming;
  tween.Kill();
  imgBg->object().scale = {1, 1};
  imgBg->SetSprite(coming ? sprBgNormal : sprBgToday);
  content->SetActive(true);
  imgLight->SetActive(today);
  objToday->SetActive(today);
  objLight->SetActive(!coming);
  objNomalDay->SetActive(coming || (today && id == DailyBonusController::days));
  imgCheck->SetActive(day == Day::Claimed);
  SetTypeReward(today);
}

// The first reward of the day stands for all. The last day shows its box.
void ItemDailyBonus::SetTypeReward(bool runAnim) {
  if (id == DailyBonusController::days) return;
  const std::vector<Reward> rewards = DailyBonusController::RewardsOf(id);
  const auto shown = std::ranges::find_if(rewards, [](const Reward& reward) { return reward.amount > 0; });
  // Today's text starts blank because AnimTextReward counts it up from 0.
  txtReward->SetText(runAnim ? "" : shown == rewards.end() ? "0" : Presents::Amount(*shown));
  if (shown == rewards.end()) return;
  imgReward->SetSprite(GetSpriteBoost::GetSprite(int(shown->type)));
  // The reward goes in by value: the list it was found in is gone when the sequence resumes.
  if (runAnim) Run(AnimTextReward(*shown));
}

Sequence ItemDailyBonus::AnimIcon(Ref<Object> image) {
  double pause = 0.2;
  for (float scale : {1.2f, 0.9f, 1.1f, 0.95f, 1.05f, 1.f}) {
    Tween::Scale(*image, scale, 0.1f);
    // The first wait is 0.2 seconds and the next five are 0.1, so the six steps take 0.7 seconds.
    co_await Seconds(std::exchange(pause, 0.1));
  }
}

Sequence ItemDailyBonus::AnimTextReward(Reward reward) {
  co_await AnimIcon(imgReward->object());
  Tween::Count(*txtReward, 0, float(reward.amount), 0.8f, [this, type = reward.type](float amount) {
    txtReward->SetText(Presents::Amount({type, int(std::lround(amount))}));
  }).RealTime();
  RotionLight();
}

void ItemDailyBonus::Tick() {
  imgCheck->SetActive(true);
  Run(AnimIcon(imgCheck));
}

void ItemDailyBonus::RotionLight() { Tween::Spin(*imgLight, -360, 18).SetEase(Ease::Linear).Loop(200); }
