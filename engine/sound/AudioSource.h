#pragma once
// Plays clips: one of its own, which can loop, and any others once on top of it.
//
//   <AudioSource clip="QK_Map_50Volume" mixer="MusicVol" loop="true" playOnEnable="true"/>
//
// The game's clock tells how long a clip plays, so that all goes the same way with and without a device.
#include "engine/objects/Component.h"
#include "engine/sound/Sound.h"

class AudioSource : public Component {
 public:
  // May change while it plays, but for `clip`, which counts from the next Play.
  std::string clip;
  float volume = 1;  // 0 to 1
  Mixer mixer = Mixer::SoundVol;
  bool loop = false, mute = false;
  bool playOnEnable = false;
  FIELDS(AudioSource, clip, volume, mixer, loop, mute, playOnEnable, Play, PlayOneShot, Stop, Pause, Resume,
         IsPlaying)

  void Play();                                // from the start; nothing while its object is inactive
  void PlayOneShot(const std::string& name);  // over whatever plays
  void Stop();                                // all it plays; so does deactivation
  void Pause();
  void Resume();
  bool IsPlaying() const;  // anything, and not paused

  void OnEnabled() override;
  void OnLateFrame() override;
  void OnDisabled() override { Stop(); }
  void OnAppPaused() override { Hold(true); }
  void OnAppResumed() override { Hold(paused_); }

 private:
  struct Playing {
    std::string clip;
    float seconds;
    double end;            // of this round, in game time
    bool own;              // loops when the source does
    bool endless = false;  // the device repeats it by itself
    Sound::Channel channel = {};
  };
  std::vector<Playing> playing_;
  bool paused_ = false;
  double pausedAt_ = 0;

  void Begin(const std::string& name, bool own);
  void Hear(Playing& one);
  void Hold(bool hold);
  float Volume() const { return mute ? 0 : volume; }
};
