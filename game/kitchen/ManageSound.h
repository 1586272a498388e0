#pragma once
// The sound of all that cooks at the same time: one manager for each family of pans and machines. It begins
// with the first of them and ends when none cooks any more.
#include <array>
#include <vector>

#include "engine/sound/AudioSource.h"
#include "game/kitchen/ClockBase.h"

enum class CookSound { Pan1, Pan2, Pan3, Pan4, Juice, None };

class ManageSound : public Component {
 public:
  std::vector<Ref<ClockBase>> lstClockPan;  // the family
  Ref<Object> animCook;                     // moves while drinks are made
  bool isPlay = false, isStop = false;
  FIELDS(ManageSound, lstClockPan, animCook, isPlay, isStop, CheckPlaySound, CheckStopSound, PlayBurnedSound,
         StopAudio)

  static ManageSound* Of(CookSound family);  // null when the scene has none
  static void StopAll();

  void CheckPlaySound();  // one begins
  void CheckStopSound();  // one is done
  void PlayBurnedSound();
  void StopAudio();
  void Hold(bool hold);  // silent while the kitchen stands still

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override { StopAudio(); }

 protected:
  static inline std::array<Ref<ManageSound>, 5> instances;  // of the current scene
  virtual CookSound Family() const = 0;

 private:
  Ref<AudioSource> audioSource;
  Sequence PlayAudio(float time);
  void MoveMachine(bool works);
};

template <CookSound family>
class ManageSoundOf : public ManageSound {
 public:
  static inline Ref<ManageSound>& Instance = instances[int(family)];

 private:
  CookSound Family() const override { return family; }
};
class ManageSoundPan1 : public ManageSoundOf<CookSound::Pan1> {};
class ManageSoundPan2 : public ManageSoundOf<CookSound::Pan2> {};
class ManageSoundPan3 : public ManageSoundOf<CookSound::Pan3> {};
class ManageSoundPan4 : public ManageSoundOf<CookSound::Pan4> {};
class ManageSoundJuice : public ManageSoundOf<CookSound::Juice> {};
