/*
 * Shows the piggy bank's gems and sells them once the minimum is reached, and keeps its map button
 * up to date. The collected gems and the end time are stored in Preferences. The popup copies the
 * gems to GemPiggy and the end to timeCount when it is enabled, so both must be set before
 * UpdateUI and SetTimeAndIAP. The map button reads the stored values itself, and its clock runs
 * until the bank is bought. PiggyContent explains the bank and opens it again when closed.
 */
#include "game/shop/PiggyBankManage.h"

#include <cmath>

#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/path/ManageLevel.h"
#include "game/rewards/achievementNotice.h"
#include "game/shop/AddScorePiggy.h"
#include "game/shop/IAPControler.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/popups/UIController.h"

COMPONENT(PiggyBankManage, Offer);
COMPONENT(PiggyContent, PopupBase);

namespace {
using G = GameSetting;

int Collected() { return Preferences::Int(AddScorePiggy::GEMPIGGYBANK_COLLECT); }
bool CanBeBought() { return G::GemPiggy >= G::GemPiggyMin; }
std::string GemsText(int gems) { return gems == G::GemPiggyMax ? Words::Get("PiggyBank/Full") : Cat(gems); }

// One that lies too far away is shown as nearer, and stays: the clock may be wrong for a moment only.
DateTime End() {
  const DateTime now = DateTime::UtcNow(), latest = now.AddSeconds(G::TimePiggy * 3600.0);
  DateTime end;
  const bool runs = G::TryParseExactFormat(Preferences::Text(AddScorePiggy::endKey), end);
  // Without a readable end the time begins now and is stored, so merely asking starts the clock.
  // An end 60 hours away with TimePiggy at 48 is shown as 48, but the stored text is left alone.
  return runs ? std::min(end, latest) : PackLabels::Begin(AddScorePiggy::endKey, now, G::TimePiggy);
}

// What the map has not told yet.
std::vector<const char*> News() {
  // Uses the stored gems, since GemPiggy is only filled when the popup opens. Several reasons can
  // hold at once: a bank filled to its maximum gives the minimum as well.
  const std::pair<const char*, bool> reasons[] = {{"Open_Piggy_fisrt", Preferences::Has("unlock_piggy")},
                                                  {"Open_Piggy_min", Collected() >= G::GemPiggyMin},
                                                  {"Open_Piggy_max", Collected() >= G::GemPiggyMax}};
  std::vector<const char*> news;
  for (auto [key, holds] : reasons)
    if (holds && !Preferences::Has(key)) news.push_back(key);
  return news;
}
}  // namespace

bool PiggyBankManage::HasNews() {
  DateTime end;
  // Reads the end directly instead of through End, so that a mere question does not start the
  // clock.
  return IAPControler::CanBuy() && GameData::OnGetLevel(1) >= G::LEVEL_UNLOCK_PIGGY_BANK &&
         !Preferences::Has(AddScorePiggy::boughtKey) &&
         G::TryParseExactFormat(Preferences::Text(AddScorePiggy::endKey), end) && end > DateTime::UtcNow() &&
         !News().empty();
}

void PiggyBankManage::ShowNews() {
  // Marks all reasons that hold now, so one opening of the popup covers them together.
  for (const char* key : News()) Preferences::SetText(key, "Ok");
  UIController::Instance->InitPiggyBank();
}

void PiggyBankManage::OnCreated() {
  Offer::OnCreated();
  Bind(btnTut, &PiggyBankManage::ShowPopupTut);
  // Decided at the tap: with too few gems the button explains the bank instead of selling it.
  buttonBuy->onClick.Add(*this, [this] { CanBeBought() ? buyIAP() : ShowPopupTut(); });
}

void PiggyBankManage::OnEnabled() {
  // Gives way to a notice that is showing. This comes before the counters open and the map bars
  // hide, so there is nothing to undo.
  if (achievementNotice::Showing) {
    achievementNotice::count = 10;
    return object().SetActive(false);
  }
  Instance = this;
  G::GemPiggy = Collected();
  timeCount = End();
  UpdateUI();
  ShowPopup();
  SetTimeAndIAP();
  FadeInBlack();
}

void PiggyBankManage::ShowPopup() {
  OpenCounters(false);
  MapBars::Hide();
}

void PiggyBankManage::UpdateUI() {
  constexpr int barWidth = 464;
  // At least 1, because it divides the fill and the landmark's place below.
  const int most = std::max(G::GemPiggyMax, 1);
  const bool full = G::GemPiggy == most;
  txtGemUnlock->SetText(Cat(G::GemPiggyMin));
  txtGemMax->SetText(Cat(most));
  txtGemsCollect->SetText(GemsText(G::GemPiggy));
  txtContent->SetTerm(full ? "PiggyBank/PiggyContentFull" : "PiggyBank/PigContent",
                      {{"", Cat(G::GemPiggyMin)}});
  btnBuy->SetSprite(CanBeBought() ? imgBtnUnlock : imgBtnLock);
  txtPrice->ChangeStyleText(CanBeBought() ? TYPE_TEXT::ButtonGreen : TYPE_TEXT::ButtonGrey);
  imgFill->fillAmount = float(G::GemPiggy) / float(most);
  // Measured from the middle of the bar: with a maximum of 400 and a minimum of 100 it is 232 -
  // 300 * 464 / 400 = -116, a quarter of the way along. Multiplying first keeps the whole-number
  // division from losing the fraction.
  imgLandmark1->SetLocalPos({float(barWidth / 2 - (most - G::GemPiggyMin) * barWidth / most), 0});
  imgLandmark1->SetActive(!full);
}

void PiggyBankManage::SetTimeAndIAP() {
  // Once the time is over, the timer keeps its last text; the price is still refreshed each frame,
  // so the wheel follows an order.
  if (const double left = timeCount - DateTime::UtcNow(); left > 0)
    txtTimer->SetText(Countdown::Text(left, 1));
  PackLabels::ShowPrice(txtPrice->object().Need<Text>(), GameConstan::IAP_PiggyBank);
}

void PiggyBankManage::ShowPopupTut() {
  Click();
  UIController::Instance->InitPopupTutPiggy();
  // Unlike HideObject, this leaves the map bars hidden, because closing the explanation leads back
  // to the bank.
  CloseCounters(false);
  Hide();
}

void PiggyBankManage::buyIAP() {
  // The last argument is run by IAPControler when the purchase is complete, not by this call.
  IAPControler::Buy(GameConstan::IAP_PiggyBank, *this, [this] { BuyCompletePiggyBank(); });
}

void PiggyBankManage::BuyCompletePiggyBank() {
  if (G::STATUSGAME == STATUSGAME::SceneMap) Clock::SetScale(1);
  BG->SetActive(false);
}

void PiggyBankManage::ClickBtnClose() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  HideObject();
}

void PiggyBankManage::HideObject() {
  CloseCounters();
  MapBars::Show();
  Hide();
}

// ---- How it works ----

void PiggyContent::OnEnabled() {
  Instance = this;
  Run(AnimShow());
  G::setAlphaBlack(*imgBlack);
}

Sequence PiggyContent::AnimShow() {
  co_await Seconds(0.1);
  // The steps come on together, after the one short wait.
  for (const Ref<Object>& step : group) step->SetActive(true);
}

void PiggyContent::ClickBtnClose() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  UIController::Instance->InitPiggyBank();
  Hide();
}

// ---- Its button on the map ----

void ButtonMap::ShowGemPiggy() {
  // While new gems are still to be counted in, the figure is the one before them: 120 collected
  // with 20 new shows 100. UpdateTextGemPiggy counts on from there.
  if (txtGemPiggy)
    txtGemPiggy->ChangeContent(G::CollectPiggy ? Cat(Collected() - G::GemCollectPiggy)
                                               : GemsText(Collected()));
}

void ButtonMap::SetDataPiggyBank() {
  // The level matters in world 1 only; in other worlds the button goes on to the checks below.
  if (!btnPiggyBank || (G::IDWorldMap == 1 && GameData::OnGetLevel(1) < G::LEVEL_UNLOCK_PIGGY_BANK)) return;
  btnPiggyBank->object().SetActive(false);
  // Stops the earlier clock, so that repeated calls do not leave several running on one button.
  Stop(piggyClock_);
  if (G::OpenPiggy != 0 || Preferences::Has(AddScorePiggy::endKey)) piggyClock_ = Run(UpdateTimePiggy());
}

// Also after its end, which a clock that is set right may take back.
Sequence ButtonMap::UpdateTimePiggy() {
  // Looks for the purchase anew each frame, so the button goes away without a further call. The
  // first round runs at once, before any wait.
  for (; !Preferences::Has(AddScorePiggy::boughtKey); co_await NextFrame()) {
    const double left = End() - DateTime::UtcNow();
    btnPiggyBank->object().SetActive(left > 0 && G::STATUSGAME != STATUSGAME::SceneDecorate);
    if (txtTimePiggy) txtTimePiggy->ChangeContent(Countdown::Text(left, 1));
  }
  btnPiggyBank->object().SetActive(false);
}

void ButtonMap::UpdateTextGemPiggy(const Payload& gems) {
  const int total = gems.As<int>();
  // Counts from 100 to 120 in half a second when 20 of 120 gems are new, in real time even if the
  // game's clock is slowed.
  Tween::Count(*this, float(total - G::GemCollectPiggy), float(total), 0.5f,
               [this](float shown) {
                 if (txtGemPiggy) txtGemPiggy->ChangeContent(Cat(int(shown)));
               })
      .RealTime()
      .OnEnd([this] {
        if (EffectController::Instance) EffectController::Instance->RunEffectPiggy = false;
        // Must be cleared before ShowGemPiggy, which would otherwise go back to the figure without
        // the new gems. That call also puts the word for a full bank where the count left a
        // number.
        G::CollectPiggy = false;
        ShowGemPiggy();
        if (ManageLevel::Instance) ManageLevel::Instance->ReUpdateUI();
      });
}
