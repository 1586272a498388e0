// Combos: dishes served one soon after the other.
#include "engine/objects/Templates.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/level/CoinsEffect.h"
#include "game/level/FlyEffectComobo.h"
#include "game/level/TopBar.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/tutorial/MoreTutorialBase.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/AudioManage.h"

namespace {
// Steps 1 and 2 only make a sound. Steps 3 to 8 pay, one row of kPaid each, found by step minus 3:
// step 5 uses row 2.
constexpr int kSteps = 8, kFirstPaid = 3;

struct Step {
  // A pointer, so that the amount is read from the settings when the combo is paid.
  const int* coins;
  Award achievement;
  float x;  // of the label with the coins
};
constexpr Step kPaid[] = {
    {&GameSetting::CoinCombo3, Award::Combos3, -1.5f}, {&GameSetting::CoinCombo4, Award::Combos4, 14},
    {&GameSetting::CoinCombo5, Award::Combos5, 30},    {&GameSetting::CoinCombo6, Award::Combos6, 46},
    {&GameSetting::CoinCombo7, Award::Combos7, 62},    {&GameSetting::CoinCombo8, Award::Combos8, 76}};
}  // namespace

void TopBar::UseBoost11() {
  // Starts from the plain setting every time, so the booster's factor doesn't pile up from level
  // to level.
  timeCombo = GameSetting::Time_Combo;
  if (!GameSetting::useBoost11) return;
  timeCombo *= GameSetting::valueBoost_11;
  GameSetting::UseBoost(11);
}

void TopBar::UpdateUIBoost11(const Payload& on) {
  const bool snow = on.As<bool>();
  if (imgSnow) imgSnow->SetActive(snow);
  if (EffectSnow) EffectSnow->SetActive(snow);
  imgBGCircle->SetSprite(snow ? "combo_back_snow" : "combo_back");
  imgBGProgressbar->SetSprite(snow ? "bar_back_light" : "bar_back");
}

void TopBar::UpdateClockCombo(Object& cus, Vec2 enpos) {
  // Counts from 1 to 8 and then starts over: 7 % 8 + 1 = 8, and 8 % 8 + 1 = 1.
  CountCombo = CountCombo % kSteps + 1;
  isCombo = true;
  // The clock is hidden at the last step, but isCombo stays true, so the time runs on unseen and a
  // dish served within it begins at step 1.
  ClockCombo->object().SetActive(CountCombo != kSteps);
  ClockCombo->fillAmount = 1;
  ShowMarks(CountCombo);
  if (CountCombo < kFirstPaid) {
    if (AudioManage::instance) AudioManage::instance->PlayComboSound(CountCombo - 1);
    return;
  }
  const int coins = *kPaid[CountCombo - kFirstPaid].coins;
  AddCoin(coins);
  if (enpos.y < 3) enpos.y += 0.5f;
  if (levelType == LEVEL_TYPE::LIKE) enpos.x += 0.35f;
  AnimCombo(cus, enpos, coins);
  if (CountCombo != kSteps) return;
  GameSetting::AddScoreDailyTask(DailyTask::LongestCombos, 1);
  if (CoinsEmitter* shower = object().GetBelow<CoinsEmitter>(); shower && levelType == LEVEL_TYPE::COIN) {
    GameSetting::ChangeUICoin(shower->_itemPrefab->Need<Image>());
    shower->CollectItem(coins, iconCoins->object(), "ComboLine");
  }
}

// Must only be called from step 3 on, since the row is found by the step.
void TopBar::AddCoin(int coin) {
  const Step& step = kPaid[CountCombo - kFirstPaid];
  GameSetting::Current_Coins += coin;
  GameSetting::Coins_Combo += coin;
  DataManager::GetDataAchievement().AddScoreAchiment(step.achievement, 1);

  Object& label = txtCoinCombo->object();
  // A label shown shortly before still has its hiding planned, which would switch off the new one
  // too early.
  Tween::Kill(label);
  txtCoinCombo->SetText(Cat("+", coin));
  label.SetLocalPos({step.x, label.LocalPos().y});
  label.scale = {0.7f, 0.7f};
  label.SetActive(true);
  Tween::Scale(label, 1, 0.1f).SetEase(Ease::OutBack);
  Tween::Scale(label, 0.7f, 0.1f).Delay(0.6f).OnEnd([&label] { label.SetActive(false); });

  // On coin levels the combo's coins count in the display at once, without waiting for any to fly
  // in.
  if (GameSetting::Type_Level == 1) updateProgress(coin);
}

static constexpr float kCounter = -0.17f;  // the middle of the counter, in the world's units

void TopBar::AnimCombo(Object& cus, Vec2 enpos, int coin) {
  Object& picture = Templates::Create(Cat("Prefab/Combo/ComboEffect", CountCombo), &cus);
  picture.Need<FlyEffectComobo>().numCombo = coin;
  picture.SetWorldPos(enpos);
  // On the counter, whichever dish it was: over the order it would hide the guest's face and praise.
  if (Object* burst = picture.Find("Burst")) burst->SetWorldPos({burst->WorldPos().x, kCounter});
  picture.SetActive(true);
  animMaxCombo = picture.GetBelow<Skeleton>();
  posCombo = animMaxCombo->object();
  animMaxCombo->Play(Cat("+", CountCombo));
  if (AudioManage::instance) AudioManage::instance->PlayComboSound(CountCombo - 1);
  if (CountCombo == kSteps && !GameSetting::HasTutorial("TUTORIAL_MAX_COMBO")) Run(WaitTusCombo());
}

// Lets the last picture play for half a second, then freezes it and the customers before the
// tutorial starts. The picture may be gone by then, so it is tested.
Sequence TopBar::WaitTusCombo() {
  co_await Seconds(0.5);
  if (TutorialManage::Instance) {
    TutorialManage::Instance->pauseTimeWaitCus = TutorialManage::Instance->DontMoveCus = true;
  }
  if (animMaxCombo) animMaxCombo->timeScale = 0;
  MoreTutorialBase::Start(TypeMoreTutorial::TutorialMaxCombo);
}

void TopBar::StepCombo() {
  if (!isCombo) return;
  // The clock goes from 1 to 0 in timeCombo seconds: with 4 seconds, a frame of 0.02 takes 0.005.
  ClockCombo->fillAmount -= Clock::Delta() / timeCombo;
  if (ClockCombo->fillAmount <= 0) EndCombo();
}

// Also run by RefreshUI, so that a level doesn't start with the steps of the last one.
void TopBar::EndCombo() {
  isCombo = false;
  CountCombo = 0;
  ClockCombo->object().SetActive(false);
  ShowMarks(0);
}

void TopBar::ShowMarks(int count) {
  for (int i = 0; i < int(LstItemCombo.size()); ++i) LstItemCombo[i]->SetActive(i < count);
}
