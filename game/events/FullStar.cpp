/*
 * Finds a restaurant with full stars and an empty reward mark, celebrates it and pays for it. Open
 * creates the popup and then dispatches the restaurant's number to it. A tap runs AddReward, which
 * opens the box, pays, and lets FillBox show the rewards and hide the popup; a popup destroyed
 * untapped pays from OnDestroyed. Both ways meet in Pay, where `isRewared` and the saved mark keep
 * the payment single.
 */
#include "game/events/FullStar.h"

#include "game/app/GameController.h"
#include "game/core/RestaurantFacts.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/BoxReward2020.h"

COMPONENT(FullStar, PopupBase);

namespace {
std::vector<Reward> Rewards() {
  using enum REWARD_TYPE;
  return {{Gems, GameSetting::GemFullStar},
          {HeartIntiny, GameSetting::HeartFullStar},
          {Cupcake, GameSetting::CupCakeFullStar},
          {DoubleCoins, GameSetting::BoostFullStar}};
}

void SetCamera(int size) { EventDispatcher::instance.Dispatch(EventName::ChangeSizeMainCamera, size); }
}  // namespace

// ---- From the win to the next map ----

int FullStar::Owed() {
  for (const RestaurantFacts& restaurant : RestaurantFacts::All())
    if (GameSetting::CheckFullStarRes(restaurant.id) &&
        DataManager::GetDataRes(restaurant.id).RewardFullStar.empty())
      return restaurant.id;
  return 0;
}

void FullStar::Open() {
  const int restaurant = Owed();
  if (GameController::Instance) GameController::Instance->ShowFullStar(restaurant);
  UIController::Instance->InitPopupFullStar();
  // The popup starts to listen in OnCreated, so this has to follow its creation. Sent earlier, it
  // would leave IDRes at 0, which RewardBackup does not pay.
  EventDispatcher::instance.Dispatch(EventName::InitFullStar, restaurant);
}

// ---- The popup ----

void FullStar::OnCreated() {
  if (!Instance) Instance = this;
  EventDispatcher::instance.AddListener(EventName::InitFullStar, {this, &FullStar::UpdateUI});
  PhaoHoa();
}

void FullStar::OnEnabled() { GameSetting::setAlphaBlack(*imgBlack); }

void FullStar::OnDestroyed() {
  SetCamera(GameSetting::MinSizeCamera);
  RewardBackup();
  if (GameController::Instance) GameController::Instance->ShowingFullStar = {};
}

void FullStar::UpdateUI(const Payload& restaurant) {
  IDRes = restaurant.As<int>();
  // Restaurants count from 1 and the list from 0: restaurant 3 takes entry 2.
  IconRes->SetSprite(LstIconRes.at(size_t(IDRes - 1)));
}

void FullStar::PhaoHoa() {
  SetCamera(GameSetting::MaxSizeCamera);
  for (const Ref<Particles>& firework : lstPhaohoa) firework->object().SetActive(true);
  After("PhaoHoa", 1, [this] {
    for (const Ref<Particles>& firework : lstPhaohoa) firework->rate = 0.3f;
  });
}

void FullStar::OffPhaoHoa() {
  for (const Ref<Particles>& firework : lstPhaohoa) firework->object().SetActive(false);
}

void FullStar::Pay() {
  isRewared = true;
  auto& mark = DataManager::GetDataRes(IDRes).RewardFullStar;
  if (!mark.empty()) return;
  // Groups the grant with its mark, so that the reward isn't saved as paid while the restaurant
  // still counts as owed.
  SaveTransaction together;
  GrantRewards(Rewards(), {"Reward_FullStar", "Reward_FullStar", "Reward_FullStar"});
  mark = "ok";
}

void FullStar::RewardBackup() {
  if (!isRewared && IDRes != 0) Pay();
}

// The box comes first, so that the counters show what was there before.
void FullStar::AddReward() {
  if (isRewared) return;
  UIController::Instance->InitBoxReward();
  Pay();
  OffPhaoHoa();
  Run(FillBox());
}

Sequence FullStar::FillBox() {
  co_await Seconds(0.2);
  for (const Reward& reward : Rewards()) BoxReward2020::Instance->CreateOneItems(reward.type, reward.amount);
  Hide();
}
