/*
 * Runs the shop card of one booster: locked or open, its price in gems, the purchase and the
 * effect that follows. OnCreated sets what stays the same, and OnEnabled draws the card anew,
 * since a level or tutorial may have unlocked it meanwhile. A tap goes to OnclickBuyBoost, which
 * pays, adds the pack, plays the effect, refreshes the counters elsewhere and tracks a paid pack.
 * The texts for numbers and prices come from GameSetting, under a stem followed by the booster's
 * id.
 */
#include "game/shop/ItemShopBoost.h"

#include "engine/draw/Camera.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/gallery/BoosterPanels.h"
#include "game/levelflow/BoostGameplay.h"
#include "game/levelflow/BoosterPurchase.h"
#include "game/levelflow/ModelBooster.h"
#include "game/levelflow/UIBoostInfo.h"
#include "game/map/hub/UIWarningHandle.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/Counters.h"

COMPONENT(ItemEffectBuyBooster, Component);
COMPONENT(ItemShopBoost, Component);

namespace {
constexpr auto freePack = "FREEBOOST_X2_COINS";  // a tutorial's key
}

// Boosters 1 to 6 have terms of their own, so 4 gives Tus26; 7 falls through to BoostInfo_7.
std::string ItemShopBoost::InfoBoost(int booster) {
  constexpr const char* terms[] = {"Shop6", "Shop7", "Shop8", "Tus26", "Tus27", "Tus28"};
  return Words::Get(booster >= 1 && booster <= 6 ? terms[booster - 1] : Cat("BoostInfo_", booster));
}

int ItemShopBoost::GetCurrentBoost(int booster) {
  BOOST_TYPE type;
  return FindBooster(booster, type) ? DataManager::m_DataCurrency.GetBooster(type) : 0;
}

int ItemShopBoost::Value(std::string_view stem) const { return GameSetting::Member<int>(Cat(stem, int(id))); }

// Kinds from NMC to ndChance pass without a tutorial key, which unlocks them at any level. The
// others need their key, or the level that IsUnlocked asks for.
bool ItemShopBoost::CheckKeyTutorial() const {
  const bool untaught = id >= REWARD_TYPE::NMC && id <= REWARD_TYPE::ndChance;
  return untaught || GameSetting::HasTutorial(Cat("TUTORIAL_BOOST_", int(id)));
}

bool ItemShopBoost::IsUnlocked() const {
  return CheckKeyTutorial() || GameData::CheckUnlockLevel(Value("lvUnlockBoost_"));
}

bool ItemShopBoost::IsFree() const {
  return id == REWARD_TYPE::Cupcake && !GameSetting::HasTutorial(freePack);
}

void ItemShopBoost::OnCreated() {
  txtNameBoost->SetTerm(Cat("Boost_", int(id)));
  imgBoost->SetSprite(Cat("reward_", int(id)));
  // The bonus comes off the whole pack, not off each piece: 10 gems apiece, 3 in a pack and a
  // bonus of 5 make 25. This is worked out once, so a later change in GameSetting does not reach
  // the card.
  priceBoost = Value("PriceBoost_") * GetQuantityBoost() - GetBonusX3Boost();
  btnBuy->onClick.Add(*this, [this] { OnclickBuyBoost(); });
  btnInfo->onClick.Add(*this, [this] { OnclickBtnInfo(); });
  EventDispatcher::instance.AddListener(EventName::UpdateQuatinyBoost,
                                        {this, &ItemShopBoost::UpdateQuantityBoost});
}

void ItemShopBoost::OnEnabled() { IsUnlocked() ? SetUiUnlock() : SetUiLock(); }

void ItemShopBoost::ShowLock(bool locked) {
  objLock->SetActive(locked);
  for (Object* part : {&imgBoost->object(), objBgContainer.Get(), &btnBuy->object()})
    part->SetActive(!locked);
}

void ItemShopBoost::SetUiUnlock() {
  ShowLock(false);
  txtBuyQuantity->SetText(Cat("x", GetQuantityBoost()));
  UpdateQuantityBoost();
  objFree->SetActive(IsFree());
  objGroupPrice->SetActive(!IsFree());
  txtPrice->SetText(Cat(priceBoost));
}

void ItemShopBoost::UpdateQuantityBoost() {
  // A booster that FindBooster doesn't know counts as 0, and a negative number is shown as 0 too.
  txtCurrentQuantity->SetTerm("YouhaveBoost", {{"", Cat(std::max(GetCurrentBoost(int(id)), 0))}});
}

void ItemShopBoost::OnclickBtnInfo() {
  if (UIWarningHandle::Instance) return;
  ShopController::Explain(object(),
                          IsUnlocked() ? InfoBoost(int(id)) : WordsForUnlock(Value("lvUnlockBoost_")));
}

// ---- Buying ----

void ItemShopBoost::OnclickBuyBoost() {
  Click();
  const int gems = GameSetting::Current_Gems_Temp = GameConstan::GetGem();
  // Kept from before the pack is given: SetTutorial makes IsFree false, yet the steps below still
  // need the old answer.
  const bool free = IsFree();
  // Passes on the shortfall, not the price: 25 gems to pay with 10 in hand asks for 15.
  if (!free && gems < priceBoost) return OnCheckBuyGem(priceBoost - gems);
  {
    // Taking the gems, or using up the free pack, belongs in one transaction with adding the
    // boosters. The closing brace ends it before the effect and the labels.
    SaveTransaction together;
    const std::string what = "Buy_boost_" + Words::InEnglish(Cat("Boost_", int(id)));
    if (free) GameSetting::SetTutorial(freePack, 1);
    else GameConstan::AddGem("BoostShop", what, what, -priceBoost);
    SetQuantityBoost(free ? 3 : GetQuantityBoost());
  }
  EffectBuyBoost();
  Refresh();
  // The free pack is used up now, so the card has to be drawn again with its price.
  if (free) SetUiUnlock();
  else Track();
}

void ItemShopBoost::OnCheckBuyGem(int gems) { UIController::Instance->InitShopAI(gems); }

void ItemShopBoost::SetQuantityBoost(int quantity) {
  if (BOOST_TYPE type; FindBooster(int(id), type)) DataManager::m_DataCurrency.AddBooster(type, quantity);
}

void ItemShopBoost::Track() const {
  using G = GameSetting;
  MyFirebaseTracking::ClickBuyItem(Cat("boost_pack_", int(id)),
                                   "Boost_" + Words::InEnglish(Cat("Boost_", int(id))), false);
  std::string Location = NameOf(G::STATUSGAME);
  if (G::STATUSGAME == STATUSGAME::SceneGamePlay) {
    Log("Buy boost success");
    const bool paused = UIBoostInfo::Instance && UIBoostInfo::Instance->IsFromPause();
    Location = paused ? "Gamepause" : "GameLose";
  }
  const bool played = G::Num_LevelsTmp != 0;
  if (!played) G::SetLevelStartEndGroup(0);
  const int level = played ? G::Num_LevelsTmp : G::LevelFindKey;
  // A played level adds 1 to the stage, because true counts as 1: restaurant 2, stage 1 and level
  // 7 give Res2_2_7.
  const std::string LastlevelPlayed =
      Cat("Res", played ? G::IDRestaurant : G::IDResTracking, "_",
          DataManager::GetLevelStage(G::IDWorldMap, level) + played, "_", level);
  // Read after the pack was added, so the number before it is a difference: 5 owned and a pack of
  // 3 mean 2 before. Track must therefore stay behind SetQuantityBoost.
  const int owned = GetCurrentBoost(int(id)), pack = GetQuantityBoost();
  BoosterPurchase{Location, int(id), owned - pack, pack, owned, priceBoost, false, LastlevelPlayed}.Track();
}

void ItemShopBoost::Refresh() {
  UpdateQuantityBoost();
  Counters::CountUp();
  // The card may be used with either of these screens absent, hence both checks.
  if (BoostShopController::Instance) BoostShopController::Instance->UpdateCoinGemShop(true);
  if (BoostGameplay::Instance) BoostGameplay::Instance->ResetNumBoost();
}

void ItemShopBoost::EffectBuyBoost() {
  auto& effect = templateEffectBoost->object().Copy(&object()).Need<ItemEffectBuyBooster>();
  effect.imgIconboost->SetSprite(imgBoost->sprite);
  effect.imgIconboost->object().SetSize(imgBoost->object().Size());
  effect.txtQantity->SetText(txtBuyQuantity->text);
  // World positions lay the copy over the icon and the quantity, whatever their parents are.
  effect.object().SetWorldPos(imgBoost->object().WorldPos() + Vec2{0.15f, 0});
  effect.txtQantity->object().SetWorldPos(txtBuyQuantity->object().WorldPos());
  lstCloneEffectBoost.push_back(effect.object());
  Run(EffectBoost(effect.object(), 0.5f));
}

Sequence ItemShopBoost::EffectBoost(Ref<Object> effect, float seconds) {
  effect->SetActive(true);
  GroupAlpha& group = effect->Need<GroupAlpha>();
  Tween::Value(group, group.alpha, 0, seconds).SetEase(Ease::Linear);
  // Only the rise is awaited; the fade beside it takes just as long, so both are done when the
  // effect goes.
  co_await Tween::MoveY(*effect, effect->pos.y + 100, seconds).SetEase(Ease::Linear);
  // The card may have been disabled during the wait, and DestroyEffectBuyBoost has then removed
  // the effect already.
  if (effect) effect->Destroy();
}

void ItemShopBoost::DestroyEffectBuyBoost() {
  // Effects that ran to their end are still listed here, hence the check before destroying.
  for (const Ref<Object>& effect : std::exchange(lstCloneEffectBoost, {}))
    if (effect) effect->Destroy();
}
