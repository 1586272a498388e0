/*
 * Chooses clips by a manager's family and the current restaurant, and plays them as pans and
 * machines start and finish. CheckPlaySound plays the opening clip and leaves the working sound to
 * the sequence PlayAudio. CheckStopSound plays the closing clip and ends the working sound once no
 * clock of the family cooks. Managers enter themselves in `instances` when created, where Of and
 * StopAll find them.
 */
#include "game/kitchen/ManageSound.h"

#include <algorithm>
#include <utility>

#include "engine/base/Text.h"
#include "game/kitchen/Kitchen.h"

COMPONENT(ManageSound, Component);
COMPONENT(ManageSoundPan1, ManageSound);
COMPONENT(ManageSoundPan2, ManageSound);
COMPONENT(ManageSoundPan3, ManageSound);
COMPONENT(ManageSoundPan4, ManageSound);
COMPONENT(ManageSoundJuice, ManageSound);

namespace {
// Clips by family and restaurant; an empty name is silence.
struct Clips {
  CookSound family;
  std::vector<int> restaurants;
  const char *begin = "", *works = "", *end = "", *burnt = "";
  enum { Follows, AtOnce, Looped } how = Follows;  // when `works` plays: after `begin`, or instead of it
};
constexpr auto kOvenBegin = "snd_qk_OvenBegin", kOvenWorks = "snd_qk_OvenWorking",
               kOvenEnd = "snd_qk_OvenEnd", kOvenBurnt = "snd_qk_OvenBurnt",
               kPanBegin = "snd_qk_FryingPanBegin", kPanWorks = "snd_qk_FryingPanWorking",
               kPanEnd = "snd_qk_FryingPanEnd", kPanBurnt = "snd_qk_FryingPanBurnt",
               kDone = "snd_OrderFinish";
// Each pair of family and restaurant stands here at most once. Clips left out at the end of a row
// stay silent, such as the burnt one of Pan2 in restaurant 1.
const std::vector<Clips> allClips = {
    {CookSound::Pan1, {1, 3}, kOvenBegin, kOvenWorks, kOvenEnd, kOvenBurnt},
    {CookSound::Pan1, {8}, kOvenBegin, "PizzaOven", kOvenEnd, kOvenBurnt},
    {CookSound::Pan1, {2, 4, 5, 6, 7}, kPanBegin, kPanWorks, kOvenEnd, kPanBurnt},
    {CookSound::Pan2, {1}, kPanBegin, kPanWorks, kPanEnd},
    {CookSound::Pan2, {2}, kPanBegin, kPanWorks, "qk_waffle_complete", kPanBurnt},
    {CookSound::Pan2, {3}, "qk_SeapotBegin", "qk_SeapotWork", kPanEnd, "qk_SeapotBurnt"},
    {CookSound::Pan2, {4, 6, 7}, kPanBegin, kPanWorks, kPanEnd, kPanBurnt},
    {CookSound::Pan2, {5}, kOvenBegin, "snd_qk_OvenFish", kPanEnd, kPanBurnt},
    {CookSound::Pan2, {8}, kOvenBegin, kPanWorks, kPanEnd, kPanBurnt},
    {CookSound::Pan3, {2, 4, 5, 6, 7}, "", kOvenWorks, kDone, "", Clips::AtOnce},
    {CookSound::Pan3, {3}, "", "qk_MachineBegin", "qk_MachineEnd", "", Clips::AtOnce},
    {CookSound::Pan4, {6}, "", "Cut_Fruit", kDone, "", Clips::Looped},
    {CookSound::Pan4, {7}, "", kOvenWorks, kDone, "", Clips::Looped},
    {CookSound::Pan4, {8}, "", "CutMeat", kDone, "", Clips::Looped},
    {CookSound::Juice, {2}, "", "qk_LemonadeWork", "snd_qk_DrinkEnd"},
    {CookSound::Juice, {1, 3, 4, 5, 6, 7, 8}, "snd_qk_DrinkBegin", "snd_qk_DrinkWorking", "snd_qk_DrinkEnd"},
};

const Clips& ClipsOf(CookSound family) {
  // Static, so the reference stays valid for a pair that has no row, and callers need no check for
  // null.
  static const Clips none{};
  for (const Clips& clips : allClips)
    if (clips.family == family && std::ranges::count(clips.restaurants, GameSetting::IDRestaurant))
      return clips;
  return none;
}

void PlayOnce(const char* clip) {
  if (*clip && AudioManage::instance) AudioManage::instance->PlayOnce(clip);
}
}  // namespace

void ManageSound::OnCreated() { instances[int(Family())] = this; }

void ManageSound::OnEnabled() { audioSource = object().Get<AudioSource>(); }

ManageSound* ManageSound::Of(CookSound family) {
  // None has the value 5, one past the end of the array, so it must not be used as an index.
  return family == CookSound::None ? nullptr : instances[int(family)].Get();
}

void ManageSound::StopAll() {
  for (const Ref<ManageSound>& manager : instances)
    if (manager) manager->StopAudio();
}

void ManageSound::CheckPlaySound() {
  const Clips& clips = ClipsOf(Family());
  // Heard at each start, even when one of the next two lines returns.
  PlayOnce(clips.begin);
  // Sets isPlay and yields its old value: the first start begins the loop, and later ones leave it
  // alone until StopAudio clears the flag.
  if (clips.how == Clips::Looped && std::exchange(isPlay, true)) return;
  if (clips.how == Clips::Follows && GameSetting::isUsingFaskcook) return;  // it will be done in a moment
  Run(PlayAudio(Sound::Seconds(clips.begin)));
}

Sequence ManageSound::PlayAudio(float time) {
  if (time > 0) co_await Seconds(time);
  const Clips& clips = ClipsOf(Family());
  if (!audioSource || !*clips.works) co_return;
  audioSource->loop = clips.how == Clips::Looped;
  audioSource->clip = clips.works;
  audioSource->Play();
  MoveMachine(true);
}

void ManageSound::CheckStopSound() {
  PlayOnce(ClipsOf(Family()).end);
  // Against its name, isStop is true while another clock still cooks. The one that is done must no
  // longer count as cooking when this is called, or the sound would run on.
  isStop = std::ranges::any_of(lstClockPan, [](const Ref<ClockBase>& clock) { return clock->IsCooking(); });
  if (!isStop) StopAudio();
}

void ManageSound::PlayBurnedSound() { PlayOnce(ClipsOf(Family()).burnt); }

void ManageSound::StopAudio() {
  // Without this, a PlayAudio still waiting for the opening clip to end would start the sound
  // after the stop.
  StopSequences();
  isPlay = false;
  if (audioSource) audioSource->Stop();
  MoveMachine(false);
}

void ManageSound::Hold(bool hold) {
  if (!audioSource) return;
  audioSource->mute = hold;
  hold ? audioSource->Pause() : audioSource->Resume();
}

void ManageSound::MoveMachine(bool works) {
  if (!animCook) return;
  // In restaurant 3 the machine stays in view and turns idle; elsewhere it is hidden when the work
  // ends. At level 2 the animations are "lv2-active" and "lv2-idle".
  const bool stays = GameSetting::IDRestaurant == 3;
  const int level = stays ? GameSetting::Res3_MachineJuice_Up : GameSetting::Res5_JuiceMachine_Up;
  animCook->SetActive(works || stays);
  if (Skeleton* picture = animCook->GetBelow<Skeleton>())
    picture->Play(Cat("lv", level, works ? "-active" : "-idle"), true);
}
