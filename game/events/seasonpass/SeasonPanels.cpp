/*
 * Plays the panels that lie over the season pass page by fading in their groups one after the
 * other. A panel calls ResetShow to make its groups invisible and then runs a sequence built from
 * ShowItem and FadeIn. The offer also swaps the top bar while it is open and starts the purchase.
 * TutSeasonpoint only fills in its texts.
 */
#include "game/events/seasonpass/SeasonPanels.h"

#include "engine/draw/Camera.h"
#include "game/events/seasonpass/PointSeasonPass.h"
#include "game/events/seasonpass/SeasonPassControl.h"
#include "game/shop/IAPControler.h"
#include "game/shop/PackLabels.h"
#include "game/ui/AudioManage.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(SeasonPanel, Component);
COMPONENT(IAPSeasonPass, SeasonPanel);
COMPONENT(HowDoesItWork, SeasonPanel);
COMPONENT(TutSeasonpoint, SeasonPanel);

void SeasonPanel::Hide() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  object().SetActive(false);
}

// Tweens of an earlier showing are killed on the group and on its alpha, or they would go on
// changing the values that are reset here.
void SeasonPanel::ResetShow(const std::vector<Ref<Object>>& groups) {
  GameSetting::setAlphaBlack(*imgBlack);
  for (const Ref<Object>& group : groups) {
    Tween::Kill(*group);
    Tween::Kill(group->Need<GroupAlpha>());
    group->scale = {1, 1};
    group->Need<GroupAlpha>().alpha = 0;
  }
}

void SeasonPanel::FadeIn(Object& group) {
  GroupAlpha& fade = group.Need<GroupAlpha>();
  Tween::Value(fade, fade.alpha, 1, 0.3f);
}

// Growth is cut off after 0.2 of its 0.25 seconds, so that it doesn't fight the shrinking over the
// scale. The shrinking isn't awaited: the caller goes on while the group settles.
Sequence SeasonPanel::ShowItem(Ref<Object> group) {
  FadeIn(*group);
  const Tween growth = Tween::Scale(*group, 1.08f, 0.25f);
  co_await Seconds(0.2);
  growth.Kill();
  Tween::Scale(*group, 1, 0.1f).SetEase(Ease::Linear);
}

// ---- The offer ----

void IAPSeasonPass::OnCreated() {
  PackLabels::WhenPricesCome(*this, [this] { UpdateUI(); });
}

void IAPSeasonPass::OnEnabled() {
  UpdateUI();
  MiniTopbar::Close(false);
  ResetShow({RWPet, RWGem, RWBox, RWBoost, RWCoin, SpecialBonus, btnBuy});
  Run(ShowAnim());
}

void IAPSeasonPass::Hide() {
  // SeasonPassControl::CountTime calls this at the season's end whether the offer is open or not.
  // A closed one must not click or open the top bar again.
  if (!IsOn()) return;
  SeasonPanel::Hide();
  MiniTopbar::Open(true, true, false, true);
}

void IAPSeasonPass::UpdateUI() {
  PackLabels::ShowPrices(*txtPriceSale, *txtPrice, GameConstan::IAP_SeasonPassSale,
                         GameConstan::IAP_SeasonPass);
  txtBonus->SetTerm("SSP/Bonus", {{"", Cat(GameSetting::GemsSeasonPass)}});
}

Sequence IAPSeasonPass::ShowAnim() {
  co_await ShowItem(RWPet);
  // Run doesn't wait, so the gems appear together with the box, and the boosters with the coins.
  Run(ShowItem(RWGem));
  co_await ShowItem(RWBox);
  Run(ShowItem(RWBoost));
  co_await ShowItem(RWCoin);
  co_await ShowSpecial();
  co_await ShowItem(btnBuy);
}

Sequence IAPSeasonPass::ShowSpecial() {
  FadeIn(*SpecialBonus);
  co_await Seconds(0.3);
}

void IAPSeasonPass::ClickbtnBuy() {
  if (SeasonRow::IsBought() || DataManager::dataModel.dataSeasonPass.HasEnded()) return Hide();
  IAPControler::Buy(GameConstan::IAP_SeasonPassSale, *this, [this] {
    SeasonPassControl::Instance->ActiveEfIconLevelAndBtnActive(false, false);
    Hide();
  });
}

// ---- The explanations ----

void HowDoesItWork::OnEnabled() {
  ResetShow(group);
  Run(ShowGroups());
}

Sequence HowDoesItWork::ShowGroups() {
  for (size_t i = 0; i < group.size(); ++i) {
    // Of five groups the last two are small and only fade. The second starts 0.6 seconds after the
    // first, the third 0.4 later, the small ones 0.3 apart. The first is never small, however
    // short the list.
    const bool isSmall = i > 0 && i + 2 >= group.size();
    if (i > 0) co_await Seconds((isSmall ? 0.3 : 0.4) + (i == 1 ? 0.2 : 0));
    if (isSmall) FadeIn(*group[i]);
    else Run(ShowItem(group[i]));
  }
}

void TutSeasonpoint::OnCreated() {
  constexpr int more[] = {0, 2, 3};
  // With PointGoc at 2 the texts read +2, +4 and +5.
  for (size_t i = 0; i < std::size(more); ++i)
    points.at(i)->SetText(Cat("+", PointSeasonPass::PointGoc + more[i]));
  txtTriple->SetTerm("SSP/Triple", {{"", Cat(ConnectDB::LasGiftSSPData.at(0).levelx3Point)}});
}
