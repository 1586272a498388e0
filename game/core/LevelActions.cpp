/*
 * Runs the small effects of a level: the bounce of a dish, muting, the dark behind popups, goal
 * icons and the time left of unlimited lives. The bounce lives in six shared tweens, so one dish
 * at a time can have it. Muting only lowers mixers, and the player's switches are read again when
 * the sound comes back. Asking for the time left can also write, as it moves the saved start and
 * clears it at the end.
 */
#include "game/core/LevelActions.h"

#include "engine/draw/Image.h"
#include "engine/sound/Sound.h"
#include "engine/time/Uptime.h"
#include "game/core/Dates.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/core/Stamp.h"
#include "game/data/DataManager.h"
#include "game/ui/rewards/Counters.h"

void LevelActions::AnimFood(Object& imgFood, float ValueAnim) {
  // An earlier bounce has to end before the resting place is read: a dish in mid-bounce has its
  // place half a height lower, and that would become its new rest.
  CompleteTween();
  Tween::Kill(imgFood);
  timeRoi = 0.3f;
  imgFood.pivot = {0.5f, 0.5f};
  imgFood.scale = {1, 1};
  const Vec2 rest = imgFood.pos;
  // It stands on its lower edge meanwhile.
  imgFood.pivot = {0.5f, 0};
  // The pivot went from the middle to the lower edge, so the place moves down by half the height
  // and the picture stays put: 100 with a height of 40 becomes 80.
  imgFood.pos.y -= imgFood.Size().y / 2;

  const float v = ValueAnim;
  const Vec2 scales[] = {{1.07f + v, 0.80189f - v}, {0.9682f + v, 1.097f - v}, {1.032f + v, 0.9594f - v},
                         {1.008f + v, 0.996f - v},  {0.989f + v, 1.0135f - v}, {1, 1}};
  Tween* steps[] = {&tween1, &tween2, &tween3, &tween4, &tween5, &tween6};
  float start = 0;
  for (int i = 0; i < 6; ++i) {
    // The steps follow one another by their delays: one of 0.075 seconds, then five of 0.06.
    const float seconds = timeRoi * (i == 0 ? 0.25f : 0.2f);
    *steps[i] = Tween::Scale(imgFood, scales[i], seconds).Delay(start);
    start += seconds;
  }
  tween6.OnEnd([food = Ref(imgFood), rest] {
    food->pivot = {0.5f, 0.5f};
    food->pos = rest;
  });
}

void LevelActions::ScaleFood(Object* Go) {
  if (!Go) return;
  const Vec2 scale = Go->scale;
  float start = 0;
  // These are factors of the scale at the call, not of the step before, so the last one restores
  // it.
  for (float by : {1.05f, 0.99f, 1.025f, 1.f}) {
    Tween::Scale(*Go, scale * by, 0.08f).Delay(start);
    start += 0.08f;
  }
}

void LevelActions::CompleteTween() {
  for (const Tween& tween : {tween1, tween2, tween3, tween4, tween5, tween6}) tween.Complete();
}

namespace {
constexpr float kSilent = -80;  // decibels
}

void LevelActions::StopAllAudio() {
  Sound::SetMixer(Mixer::MusicVol, kSilent);
  StopSoundClock();
}

void LevelActions::PlayAllAudio() {
  // A switch that was never saved counts as on. The clock follows the sound switch.
  isEnableSound = Preferences::Int("SoundVol", 1) == 1;
  isEnableMusic = Preferences::Int("MusicVol", 1) == 1;
  Sound::SetMixer(Mixer::MusicVol, isEnableMusic ? 0 : kSilent);
  Sound::SetMixer(Mixer::SoundVol, isEnableSound ? 0 : kSilent);
  Sound::SetMixer(Mixer::ClockVol, isEnableSound ? 0 : kSilent);
}

void LevelActions::StopSoundClock() { Sound::SetMixer(Mixer::ClockVol, kSilent); }
void LevelActions::PlaySoundClock() { Sound::SetMixer(Mixer::ClockVol, 0); }

// Both go on while the game's time stands still, as popups do.
void LevelActions::setAlphaBlack(Object& ob, float value) {
  Graphic& black = ob.Need<Graphic>();
  black.color.a = 0;
  Tween::Value(black, black.color.a, value == 0 ? 0.87f : value, 0.5f).RealTime();
}
// Fades from the darkness it finds, so closing a popup early makes no jump. The second argument
// has no effect.
void LevelActions::HideBlack(Object& ob, float) {
  Graphic& black = ob.Need<Graphic>();
  Tween::Value(black, black.color.a, 0, 0.2f).RealTime();
}

void LevelActions::ChangeUICoin(Image& imgCoin) {
  imgCoin.SetSprite(RunState::IDWorldMap == 1 ? "Ui_topbarmap_coin" : "Ui_topbarmap_coin2");
}

bool LevelActions::ShowGoal(Image& icon, int type) {
  constexpr const char* sprites[] = {"coin", "dish", "like"};
  if (type < 1 || type > 3) return false;
  icon.SetSprite(sprites[type - 1]);
  // The plain coin that was just set gives way to the coin of the world.
  if (type == 1) ChangeUICoin(icon);
  return true;
}

bool LevelActions::ShowCondition(Image& icon, int condition) {
  constexpr const char* sprites[] = {"no_trash", "no_fire", "no_leave"};
  if (condition < 1 || condition > 3) return false;
  icon.SetSprite(sprites[condition - 1]);
  return true;
}

void LevelActions::UpdateCoinGemEffect(const std::string& type, const std::string& desc, int coin, int gem,
                                       bool isAutoUpdateTopbar) {
  GameConstan::AddCoin(type, desc, desc, coin);
  GameConstan::AddGem(type, desc, desc, gem);
  if (isAutoUpdateTopbar) Counters::CountUp();
}

std::string LevelActions::OnGetGoalDescription(int type) {
  // By LEVEL_TYPE. They name the goal's amount as {0}.
  constexpr const char* terms[] = {"",           "Levscreen5", "Levscreen3", "Levscreen6",
                                   "Levscreen9", "Levscreen7", "Levscreen8"};
  return type > 0 && type < int(std::size(terms)) ? Words::Get(terms[type]) : std::string();
}

double LevelActions::ImmortalHeartLeft() {
  // A clock that is turned while the game runs takes the start along, so that no minute is won or lost.
  // Between two runs it cannot be told from a long absence.
  static TurnedClock clock;
  Saved<std::string>& since = DataManager::m_DataCurrency.TimeHeartInfinity;
  // When the clock is turned on by 3600 seconds, a start at 10:00 becomes 11:00, and the time
  // already used stays the same.
  const double turned = clock.Look();
  if (DateTime began; turned != 0 && Dates::TryParseExactFormat(since.Get(), began))
    since = Dates::ConvertTimeToString(began.AddSeconds(std::round(turned)));
  const Stamp start(since, DateTime::UtcNow);
  const double left = start.LeftOf(Preferences::Int("TIME_INFINITY_HEART") * 60.0);
  if (left > 0) return left;
  // Start and length are removed together, so that an old length cannot meet a later start.
  start.Clear();
  Preferences::Delete("TIME_INFINITY_HEART");
  return 0;
}
