/*
 * Sells a pack of one booster while the level is paused. ShowUIBoostInfo pauses the game and its
 * audio, and ShowInfoBoost picks the booster and fills in the texts. BuyBoost and Close both
 * resume the game before HideUIBoostInfo closes the popup and leads back. The offers table decides
 * what can be sold: a booster not in it has price 0 and is not handed out.
 */
#include "game/levelflow/UIBoostInfo.h"

#include "engine/time/Tween.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/core/GameSupportUI.h"
#include "game/data/DataManager.h"
#include "game/levelflow/BoostGameplay.h"
#include "game/levelflow/BoosterPurchase.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(UIBoostInfo, PopupBase);

namespace {
constexpr int kPack = 3;  // boosters

struct Offer {
  int booster;
  const char* words;
};
constexpr Offer offers[] = {{1, "Buy_SuperCook_GP"},
                            {3, "Shop8"},
                            {4, "Text_boost_info_FastServe"},
                            {5, "Tus27"},
                            {6, "Tus28"},
                            {10, "Text_boost_info_Candy"},
                            {11, "Test_boost_info_EazyCombo"},
                            {26, "Text_boost_info_HelpingHand"}};

const Offer* Find(int booster) {
  for (const Offer& offer : offers)
    if (offer.booster == booster) return &offer;
  return nullptr;
}

// These are put to use straight after the purchase when BoostGameplay is there.
bool IsForTheBar(int booster) { return booster == 4 || booster == 5 || booster == 10; }
}  // namespace

void UIBoostInfo::OnDisabled() {
  if (Instance == this) Instance = nullptr;
}

void UIBoostInfo::ShowUIBoostInfo() {
  object().SetLocalPos({});
  imgBlack->object().SetActive(true);
  imgBlack->SetAlpha(0);
  // Runs in real time because the game is paused right after.
  Tween::Value(*imgBlack, imgBlack->color.a, GameSupportUI::fadeAmount, GameSupportUI::timeFade).RealTime();
  GameSetting::OnPauseGame();
  GameSetting::StopAllAudio();
  // The top bar is opened only on the first call; open_ stays true until HideUIBoostInfo clears
  // it, so showing the popup again meanwhile opens no second bar.
  if (!std::exchange(open_, true)) MiniTopbar::Open(false, true, true, false);
}

void UIBoostInfo::ShowInfoBoost(int ID) {
  IDBoost = ID;
  txtBoostName->SetTerm(Cat("Boost_", ID));
  const Offer* offer = Find(ID);
  // For an unknown booster only the name changes; text, picture and price label stay as they were.
  if (!offer) return;
  txtContent->ChangeContent(Words::Get(offer->words));
  ImgBoost->SetSprite(Cat("reward_", ID));
  txtPrice3->SetText(Cat("<sprite=gem> ", Price()));
}

int UIBoostInfo::Price() const {
  // A PriceBoost_ value of 20 makes the pack cost 60 gems.
  return Find(IDBoost) ? kPack * GameSetting::Member<int>(Cat("PriceBoost_", IDBoost)) : 0;
}

void UIBoostInfo::BuyBoost() {
  Click();
  const int price = Price(), gems = GameConstan::GetGem();
  // Returns with the popup still open and the level still paused, so the player can come back from
  // the shop and buy.
  if (gems < price) return UIController::Instance->InitShopAI(price - gems);
  BOOST_TYPE type;
  const bool sold = Find(IDBoost) && FindBooster(IDBoost, type);
  if (sold) {
    // Groups the booster and its payment into one save, so that neither is stored without the
    // other.
    SaveTransaction together;
    DataManager::m_DataCurrency.AddBooster(type, kPack);
    DataManager::m_DataCurrency.CostGem(price);
  }
  // Comes after the booster is added, because SendTrack works back from the new count, and before
  // the popup is hidden, because it asks IsFromPause.
  if (sold) SendTrack(IsForTheBar(IDBoost) || IDBoost == 6);
  Resume();
  if (MiniTopbar::Instance) MiniTopbar::Instance->UpdateTopbar(false, true, false, false);
  // Copied so that nothing below depends on the popup's own fields once it is hidden.
  const int booster = IDBoost;
  HideUIBoostInfo();
  if (!IsForTheBar(booster) || !BoostGameplay::Instance) return;
  BoostGameplay::Instance->ShowUnlockBoost(booster);
  BoostGameplay::Instance->Use(booster);
}

void UIBoostInfo::Resume() {
  GameSetting::UnPauseGame();
  GameSetting::PlayAllAudio();
}

void UIBoostInfo::Close() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  Resume();
  HideUIBoostInfo();
}

void UIBoostInfo::HideUIBoostInfo() {
  open_ = false;
  imgBlack->object().SetActive(false);
  MiniTopbar::Close(false);
  object().SetActive(false);
  GoBack();
}

void UIBoostInfo::SendTrack(bool is_Use) const {
  BOOST_TYPE type;
  // Relies on the caller having checked that the number is known; otherwise type would hold no
  // value.
  FindBooster(IDBoost, type);
  const int count = DataManager::m_DataCurrency.GetBooster(type);
  const std::string location = IsFromPause() ? "Gamepause" : std::string(NameOf(GameSetting::STATUSGAME));
  // The count already includes the pack: 5 now means 2 before, 3 bought, 5 after.
  BoosterPurchase{location, IDBoost, count - kPack, kPack, count, Price(), is_Use}.Track();
}
