/*
 * Plays the scene that follows a purchase: fireworks, rewards that pop in, and their flight to the
 * counters. CreateOneItems has to fill Clones within a second of opening; GetPosItemGrip then
 * keeps the places the grid gave the cells and starts one of two entrances. Either entrance sets
 * compShowitem, which lets the continue button appear. Hide starts the flight, and the first
 * reward that needs no more waiting starts the closing, which also deals with the offers behind.
 * flying_ and closing_ keep those two steps from running twice.
 */
#include "game/shop/RewardIAP2020.h"

#include "engine/controls/Layout.h"
#include "engine/draw/Camera.h"
#include "game/core/GameSetting.h"
#include "game/map/hub/TopBarMap.h"
#include "game/shop/HelperPack.h"
#include "game/shop/IAPLimitedOffer.h"
#include "game/shop/PiggyBankManage.h"
#include "game/shop/ShopController.h"
#include "game/shop/TablePacks.h"
#include "game/ui/AudioManage.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/labels/TextEffects.h"
#include "game/ui/rewards/Counters.h"
#include "game/ui/rewards/MiniTopbar.h"
#include "game/ui/rewards/RewardFlight.h"

COMPONENT(RewardIAP2020, PopupBase);

namespace {
constexpr float timeDelayitem[] = {0.1f, 0.25f, 0.4f, 0.55f, 0.7f};  // and again from the first
constexpr float flight = 0.35f;                                      // seconds

// Starts from the alpha the group has now, so an object that is to appear must be set to 0 before.
Tween FadeIn(Object& object, float seconds) {
  GroupAlpha& group = object.Need<GroupAlpha>();
  return Tween::Value(group, group.alpha, 1, seconds);
}
bool IsInLevel() { return GameSetting::STATUSGAME == STATUSGAME::SceneGamePlay; }
bool IsLives(REWARD_TYPE type) { return type == REWARD_TYPE::Heart || type == REWARD_TYPE::HeartIntiny; }
void SetCamera(int size) { EventDispatcher::instance.Dispatch(EventName::ChangeSizeMainCamera, size); }
}  // namespace

void RewardIAP2020::OnCreated() {
  if (!Instance) Instance = this;
  PhaoHoa();
  BindContinue();
}

void RewardIAP2020::OnEnabled() {
  AudioManage::Play(&AudioManage::PlayIapSound);
  Run(GetPosItemGrip());
}

void RewardIAP2020::OnDestroyed() {
  DeleteItemsReward();
  if (!flying_ && AudioManage::instance) AudioManage::instance->PlayFireworkSound(false);
  EventDispatcher::instance.Dispatch(EventName::DisableNoAdsIcon);
}

// ---- Fireworks ----

void RewardIAP2020::PhaoHoa() {
  Run(PlayFireworkSound());
  SetCamera(GameSetting::MaxSizeCamera);
  for (const Ref<Particles>& firework : lstPhaohoa) {
    firework->rate = 1;
    firework->object().SetActive(true);
  }
  Run(ReSetRatePhaohoa());
}

Sequence RewardIAP2020::PlayFireworkSound() {
  co_await Seconds(0.75);
  // The rewards may have started to leave during the wait; Hide has then stopped the sound, and
  // this would start it again.
  if (!flying_ && AudioManage::instance) AudioManage::instance->PlayFireworkSound(true);
}

Sequence RewardIAP2020::ReSetRatePhaohoa() {
  co_await Seconds(1);
  for (const Ref<Particles>& firework : lstPhaohoa) firework->rate = 0.3f;
}

void RewardIAP2020::OffPhaoHoa() {
  SetCamera(GameSetting::MinSizeCamera);
  for (const Ref<Particles>& firework : lstPhaohoa) firework->object().SetActive(false);
}

// ---- The rewards come ----

void RewardIAP2020::CreateOneItems(REWARD_TYPE type, int value) {
  auto& cell = Prefab->object().Copy(Parent.Get()).Need<ItemRewardIAP2020>();
  cell.SetReward(type, value);
  cell.SetColorLine();
  cell.txtNumber->object().SetActive(false);
  // Both entrances tween scale and alpha up from zero. The cell is active all the same, so that
  // the grid gives it a place for GetPosItemGrip to read.
  cell.txtNumber->object().scale = cell.object().scale = {};
  cell.object().Need<GroupAlpha>().alpha = 0;
  cell.object().SetActive(true);
  Clones.push_back(cell);
}

void RewardIAP2020::DeleteItemsReward() {
  for (const Ref<ItemRewardIAP2020>& cell : std::exchange(Clones, {}))
    if (cell) cell->object().Destroy();
}

Sequence RewardIAP2020::GetPosItemGrip() {
  co_await Until([this, last = Clock::Now() + 1] { return !Clones.empty() || Clock::Now() > last; });
  if (Clones.empty()) co_return Hide();
  if (Clones.size() > 12) {  // there is room for two rows
    // A grid 900 wide becomes 1200 but is drawn at 0.8, so it looks 960 wide: a third more cells
    // in a row for little more space.
    Parent->size.x *= 4 / 3.f;
    Parent->scale = Parent->scale * 0.8f;
  }
  // Gives the grid time to set out the cells. Their places must be read before it is switched off
  // and the entrances move them.
  co_await Seconds(0.2);
  for (const Ref<ItemRewardIAP2020>& cell : Clones) {
    LstPosGripItems.push_back(cell->object().LocalPos());
    cell->object().SetActive(false);
  }
  Parent->Need<Grid>().SetEnabled(false);
  if (oneByOne) Run(IEkickban2());
  else IEkichban3();
}

void RewardIAP2020::IEkichban3() {
  for (size_t i = 0; i < Clones.size(); ++i) {
    // From the sixth cell on the delays repeat: the seventh, i = 6, takes entry 6 % 5 = 1 and
    // waits 0.25 s.
    Run(IEShowItem(timeDelayitem[i % std::size(timeDelayitem)], Clones[i]));
    Clones[i]->object().SetLocalPos(LstPosGripItems[i]);
  }
  compShowitem = true;
}

Sequence RewardIAP2020::IEShowItem(float delay, Ref<ItemRewardIAP2020> cell) {
  co_await Seconds(delay);
  cell->object().SetActive(true);
  cell->RunEffectStar();
  FadeIn(cell->object(), 0.5f).SetEase(Ease::Linear);
  co_await Tween::Scale(cell->object(), 1.1f, 0.25f).SetEase(Ease::Linear);
  Tween::Scale(cell->object(), 1, 0.25f);
  // NoAds shows no amount, and once the rewards leave, Fly hides the number, which must not come
  // back.
  if (cell->Type == REWARD_TYPE::NoAds || flying_) co_return;
  cell->txtNumber->object().SetActive(true);
  Tween::Scale(cell->txtNumber->object(), 1, 0.25f);
}

Sequence RewardIAP2020::IEkickban2() {
  constexpr float speed = 0.3f;
  for (size_t i = 0; i < LstPosGripItems.size(); ++i) {
    const Ref<ItemRewardIAP2020> cell = Clones[i];
    if (i > 0) cell->object().SetLocalPos({});
    cell->object().SetActive(true);
    Tween::Turn(cell->object(), 0.f, speed);
    Tween::Scale(cell->object(), 1, speed);
    Tween::MoveLocal(cell->object(), LstPosGripItems[i], speed);
    cell->RunEffectBG(true);
    // Only the fade is awaited. Turn, scale and move take the same 0.3 s, so a cell has arrived
    // before the next one starts; four cells take 1.2 s.
    co_await FadeIn(cell->object(), speed);
    cell->txtNumber->object().SetActive(true);
    Tween::Scale(cell->txtNumber->object(), 1, speed / 2);
  }
  compShowitem = true;
}

void RewardIAP2020::BindContinue() {
  btnTaptocontinue->onClick.Add(*this, [this] { Hide(); });
  btnTaptocontinue->object().SetActive(false);
  btnTaptocontinue->interactable = false;
  Run(IEDelayShowBtn());
}

Sequence RewardIAP2020::IEDelayShowBtn() {
  co_await Until([] { return RollingTextFade::isCompleteText; });
  co_await Until([this] { return compShowitem; });
  ShowContinue();
}

void RewardIAP2020::ShowContinue() {
  btnTaptocontinue->object().SetActive(true);
  btnTaptocontinue->interactable = true;
  FadeIn(btnTaptocontinue->object(), 0.5f);
}

// ---- They leave ----

void RewardIAP2020::Hide() {
  // Further taps during the flight change nothing. FlyItemReward sets the flag, and tests it again
  // in case two runs were started before that.
  if (flying_) return;
  if (AudioManage::instance) AudioManage::instance->PlayFireworkSound(false);
  OffPhaoHoa();
  Run(FlyItemReward());
}

Sequence RewardIAP2020::FlyItemReward() {
  if (std::exchange(flying_, true)) co_return;
  // Fly reads the world positions of picture and target just once, so the camera that OffPhaoHoa
  // sets back must have reached its small size first.
  co_await Until([] { return GameSetting::isMinSizeCamera; });
  co_await NextFrame();  // the canvas has followed its camera
  for (const Ref<ItemRewardIAP2020>& cell : Clones) Fly(*cell);
  if (Clones.empty()) Run(IEHide(0));
}

void RewardIAP2020::Fly(ItemRewardIAP2020& cell) {
  const REWARD_TYPE type = cell.Type;
  PlaySoundClick(type);
  cell.txtNumber->object().SetActive(false);
  cell.OnActiveEffectLine();
  cell.OffEffectStar();
  cell.OffEffectBG();
  Tween::Scale(cell.Icon->object(), 0.3f, flight).SetEase(Ease::Linear);
  Run(IEHideFake(flight, cell));

  Object* target = GetPosEnd(type);
  // With nowhere to fly, the counters count up at once and the closing waits for no arrival.
  if (!target || !EffectController::Instance) {
    Counters::CountUp();
    return StartClosing();
  }
  if (btnBackpackfake == target) target->SetActive(true);
  Object& picture = cell.Picture().object();
  // A reward whose picture is not its Icon, such as a frame, is not counted by Land, so it starts
  // the closing itself as soon as it leaves.
  const bool cosmetic = &picture != &cell.Icon->object();
  if (type == REWARD_TYPE::Frame_puppy) cell.OnActiveEffectFrame();
  else if (cosmetic) cell.OnActiveEffectAvar();
  EffectController::Instance->MoveFood(
      picture, picture.WorldPos(), target->WorldPos(), -3, flight,
      [popup = Ref(*this), type, cosmetic] {
        popup->PlaySoundRun(type);
        if (!cosmetic) popup->Land(type);
      },
      false);
  if (cosmetic) StartClosing();
}

Sequence RewardIAP2020::IEHideFake(float time, Ref<ItemRewardIAP2020> cell) {
  if (txtPur) txtPur->SetActive(false);
  co_await Seconds(time / 4);
  Graphic& picture = cell->Picture();
  Tween::Value(picture, picture.color.a, 0, 0.3f).SetEase(Ease::Linear);
  if (!IsInLevel()) imgBlack->SetActive(false);
  btnTaptocontinue->object().SetActive(false);
}

// The backpack is a target even while hidden, as Fly turns it on. Lives without a shown counter go
// to the heart of the map's top bar, or else where a Cupcake would go; that is no life, so the
// call repeats once at most.
Object* RewardIAP2020::GetPosEnd(REWARD_TYPE type) const {
  Object* counter = RewardFlight::CounterOf(type, btnBackpackfake.Get());
  if (counter && (counter->IsShown() || btnBackpackfake == counter)) return counter;
  if (!IsLives(type)) return nullptr;
  if (TopBarMap::Instance && TopBarMap::Instance->Showing) return TopBarMap::Instance->imgHeart.Get();
  return GetPosEnd(REWARD_TYPE::Cupcake);  // as boosters
}

// Coins sound for each coin reward, everything else once together: coins, gems and two boosters
// give one coin sound and one gem sound. PlaySoundRun does the same on arrival with its own flag.
void RewardIAP2020::PlaySoundClick(REWARD_TYPE type) {
  if (type == REWARD_TYPE::Coins) AudioManage::Play(&AudioManage::PlayClickCoin);
  else if (!std::exchange(playSoundClickGem, true)) AudioManage::Play(&AudioManage::PlayClickGem);
}

void RewardIAP2020::PlaySoundRun(REWARD_TYPE type) {
  if (type == REWARD_TYPE::Coins) AudioManage::Play(&AudioManage::PlayRunCoin);
  else if (!std::exchange(playSoundRunGem, true)) AudioManage::Play(&AudioManage::PlayRunGem);
}

void RewardIAP2020::Land(REWARD_TYPE type) {
  RewardFlight::Count(type);
  EventDispatcher::instance.Dispatch(EventName::UpdateQuatinyBoost);
  StartClosing();
}

// Many rewards call this, but only the first call counts. Its 1.5 s leave the others time for
// their flight of 0.35 s.
void RewardIAP2020::StartClosing() {
  if (!std::exchange(closing_, true)) Run(IEHide(1.5f));
}

Sequence RewardIAP2020::IEHide(float time) {
  co_await Seconds(time);
  CheckBackMap();
  CheckBuySSP();
  PopupBase::Hide();
}

void RewardIAP2020::CheckBackMap() {
  if (PiggyBankManage::Instance) PiggyBankManage::Instance->HideObject();
  // With the shop open the feature pack stays and loads again, since the purchase may have moved
  // it on to the next pack.
  if (FeaturePackController* pack = FeaturePackController::instance.Get())
    ShopController::Instance ? pack->LoadDataAndUI() : pack->Close();
  if (NoAdsController::instance) NoAdsController::instance->ClosePopup();
  if (IAPLimitedOffer::instance) IAPLimitedOffer::instance->Close();
  if (HelperPack::instance && HelperPack::instance->IsSold()) HelperPack::instance->Close();
  if (afterwards || GameSetting::BuyIAPMerry) MiniTopbar::Close();
  GoBack();
}
