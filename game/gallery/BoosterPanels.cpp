/*
 * Fills in booster pictures and counts, and animates the panels that sell packs. The slot
 * functions of UIBoostHandle switch a slot's parts on and off for each state. The shop makes
 * itself the Instance when it is enabled, writes the current totals, then grows into view; on
 * closing it shrinks first and is deactivated when that tween ends.
 */
#include "game/gallery/BoosterPanels.h"

#include "engine/base/Text.h"
#include "engine/time/Tween.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSupportUI.h"
#include "game/data/DataManager.h"
#include "game/levelflow/GameLost.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/map/hub/TopBarMap.h"
#include "game/ui/UIUtils.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(itemBoost, Component);
COMPONENT(ButtonBoot, Component);
COMPONENT(UIBoostHandle, Component);
COMPONENT(BoostShopController, Component);
COMPONENT(StarterPackControler, Component);

void itemBoost::OnStarted() {
  constexpr int pictures[] = {0, 1, 5, 3, 4, 2};  // by type; the others keep what they have
  // The table covers types 0 to 5, so NMT, which is 6, and the types after it must return here.
  // TIME_COOK, which is 2, takes picture 5; `at` throws if boostImage is too short for that.
  if (typeBoost >= TYPE_BOOST::NMT) return;
  boost->SetSprite(boostImage.at(size_t(pictures[int(typeBoost)])));
  numberBoost->SetText("2");
}

void ButtonBoot::OnEnabled() {
  Instance = this;
  UpdateBoot(false);
}

void ButtonBoot::UpdateBoot(bool playEffect) {
  const int total = DataManager::m_DataCurrency.TotalBoost();
  if (playEffect) GameSupportUI::OnPlayCountEffect(IntOf(txtBoot->Shown()), total, 0.5f, *txtBoot);
  else txtBoot->SetText(Cat(total));
}

void ButtonBoot::ShowButtonBoot(float y, float time) {
  Tween::MoveLocal(object(), {object().LocalPos().x, y}, time).RealTime();
}

void UIBoostHandle::OnShowLockItem(ModelBooster& slot) {
  slot.imgLock->object().SetActive(true);
  slot.imgIcon->object().SetActive(false);
  slot.imgQuanity->object().SetActive(false);
}

void UIBoostHandle::OnShowUseItem(ModelBooster& slot) {
  slot.imgLock->object().SetActive(false);
  slot.imgQuanity->object().SetActive(false);
}

void UIBoostHandle::OnShowBuyItem(ModelBooster& slot) {
  slot.txtQuantity->SetText("");
  slot.imgQuanity->object().SetActive(true);
}

void UIBoostHandle::OnShowUnUseItem(ModelBooster& slot, BOOST_TYPE type) {
  slot.imgLock->object().SetActive(false);
  slot.imgQuanity->object().SetActive(true);
  constexpr const char* counts[] = {"BossterNofire", "BossterPrice", "BossterTimer"};
  // Types after BOOST3 have no key in the table, so their label keeps its text.
  if (type <= BOOST_TYPE::BOOST3) slot.txtQuantity->SetText(Cat(Preferences::Int(counts[int(type)])));
}

void BoostShopController::OnEnabled() {
  Instance = this;
  UpdateCoinGemShop(false);
  ShowShop(TAB_IAP::BOOST);
}

// The panel grows from nothing to 1.1 in 0.5 seconds and settles at 1 in another 0.2. The backdrop
// is active from the start but invisible, and fades in to 0.87 only when the first tween has
// ended.
void BoostShopController::ShowShop(TAB_IAP) {
  object().SetLocalPos({});
  object().scale = {};
  imgBlack->object().SetActive(true);
  imgBlack->SetAlpha(0);
  Tween::Scale(object(), 1.1f, 0.5f).SetEase(Ease::OutBack).RealTime().OnEnd([this] {
    Tween::Scale(object(), 1, 0.2f).RealTime();
    Tween::Value(*imgBlack, imgBlack->color.a, 0.87f, 0.4f).RealTime();
  });
}

void BoostShopController::HideShop() {
  imgBlack->object().SetActive(false);
  // An opening that is still under way would otherwise pull the scale against the shrinking below.
  Tween::Kill(object());
  Tween::Scale(object(), 0.7f, 0.1f).RealTime().OnEnd([this] { HideComplete(); });
}

void BoostShopController::closeButton() {
  // After a lost level, closing the shop replays that level. The flag is cleared last, so that the
  // next close goes to CheckBackMap instead.
  if (GameConstan::_gameLostShow && GameLost::Instance) {
    HideShop();
    GameLost::Instance->Replay();
    GameConstan::_gameLostShow = false;
  } else if (UIGameplayManager::Instance) {
    UIGameplayManager::Instance->CheckBackMap();
  }
}

void BoostShopController::UpdateCoinGemShop(bool playEffectCount) {
  // Counts only if asked to and if the number has changed: a label at 100 with 150 owned runs from
  // 100 to 150, while equal numbers are simply written.
  auto show = [&](Text& label, int now) {
    const int shown = IntOf(label.text);
    if (playEffectCount && shown != now) UIUtils::OnPlayCountAnimation(shown, now, 1, label);
    else label.SetText(Cat(now));
  };
  show(*txtGems, GameConstan::GetGem());
  show(*txtCoins, GameConstan::GetCoin());
  if (TopBarMap::Instance) TopBarMap::Instance->UpdateCoinsGemEffect();
}

void StarterPackControler::closeStarterPack() {
  // The object is destroyed only at the end of the tween, which needs it until then.
  Tween::Scale(object(), 0, 0.2f).SetEase(Ease::InBack).RealTime().OnEnd([this] { object().Destroy(); });
}
