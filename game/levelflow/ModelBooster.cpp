#include "game/levelflow/ModelBooster.h"

#include "engine/base/Text.h"
#include "engine/time/Tween.h"
#include "game/core/GameSupportUI.h"
#include "game/core/LevelProgress.h"
#include "game/data/DataManager.h"

COMPONENT(itemBoost, Component);
COMPONENT(ButtonBoot, Component);
COMPONENT(UIBoostHandle, Component);

void ModelBooster::Take(Object& slot) {
  imgBG = slot.Need<Image>();
  imgIcon = slot.FindDeep("Icon")->Need<Image>();
  imgLock = slot.FindDeep("Lock")->Need<Image>();
  Object& count = *slot.FindDeep("Count");
  imgQuanity = count.Need<Image>();
  txtQuantity = count.Need<Text>();
}

void ModelBooster::Show(const std::string& ground, bool locked, const std::string& badge, int quantity) {
  imgBG->SetSprite(ground);
  imgIcon->object().SetActive(true);
  imgLock->object().SetActive(locked);
  imgQuanity->object().SetActive(!locked);
  if (locked) return;
  imgQuanity->SetSprite(badge);
  txtQuantity->SetText(quantity > 0 ? Cat(quantity) : "");
}

void ModelBooster::ShowLockBoost(const BoosterSprite& sprites) { Show(sprites.sprBgLock, true, {}, 0); }
void ModelBooster::ShowUnlockBoost(const BoosterSprite& sprites, int quantity) {
  Show(sprites.sprBgNotUse, false, quantity > 0 ? sprites.sprCircleNomal : sprites.sprCircleAdd, quantity);
}
void ModelBooster::ShowUseBoost(const BoosterSprite& sprites) {
  Show(sprites.sprBgUse, false, sprites.sprCircleCheck, 0);
}

std::string WordsForUnlock(int lvUnlock) {
  const bool first = lvUnlock <= LevelCount(1);
  // "Level 5" of the next world would sound near.
  const bool here = first || GameSetting::IDWorldMap > 1;
  return Words::Get(here ? "New_Text_UnlockAt_Boost" : "Boost/NextWorld",
                    {{"", Cat(first ? lvUnlock : lvUnlock - LevelCount(1), "-1")},
                     {"", Words::Get(first ? "Map5" : "Map6")}});
}

void itemBoost::OnStarted() {
  constexpr int pictures[] = {0, 1, 5, 3, 4, 2};  // by type; the others keep what they have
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
  if (type <= BOOST_TYPE::BOOST3) slot.txtQuantity->SetText(Cat(Preferences::Int(counts[int(type)])));
}
