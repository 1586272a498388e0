/*
 * Drives two audio sources and the mixer groups behind them. The player's switches act on the
 * groups and are stored as preferences, while clips are played whatever the switches say. A pause
 * silences the groups and notes which were on, and the resume uses those notes.
 */
#include "game/ui/AudioManage.h"

#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "game/core/LevelActions.h"

COMPONENT(AudioManage, Component);

namespace {
constexpr float on = 0, off = -80;  // decibels

// Whether it was on.
bool Silence(Mixer group) {
  // Compares with exactly 0, so a group at any other level counts as off and is not brought back
  // on resume.
  const bool wasOn = Sound::GetMixer(group) == on;
  Sound::SetMixer(group, off);
  return wasOn;
}

void NoteVersion() {
  if (Preferences::Text("CurrentVersion") == Device::version) return;
  Preferences::SetText("CurrentVersion", Device::version);
  Preferences::Delete("VersionDB");
}
}  // namespace

void AudioManage::OnCreated() {
  // Leaves before `instance` or the mixer is touched, so a later scene's copy does not disturb the
  // sound that is running.
  if (instance) return object().Destroy();
  instance = this;
  object().Survive();
  NoteVersion();
  InitSound();
}

void AudioManage::InitSound() {
  LevelActions::PlayAllAudio();
  isPlayMusic = LevelActions::isEnableMusic;
  isPlaySound = LevelActions::isEnableSound;
}

void AudioManage::SettingMusic(bool isPlay) {
  Preferences::SetInt("MusicVol", isPlay);
  Sound::SetMixer(Mixer::MusicVol, isPlay ? on : off);
}

void AudioManage::SettingSound(bool isPlay) {
  Preferences::SetInt("SoundVol", isPlay);
  Sound::SetMixer(Mixer::SoundVol, isPlay ? on : off);
}

void AudioManage::PlayMusic(const std::string& clip, bool loop, bool isPlay) {
  Music->clip = clip;
  Music->loop = loop;
  if (isPlay) Music->Play();
  else Music->Stop();
}

void AudioManage::PlayMusicMap() {
  // Starts over only if the music has stopped or another clip is set.
  if (!Music->IsPlaying() || Music->clip != "QK_Map_50Volume") PlayMusic("QK_Map_50Volume", true, true);
}

void AudioManage::StopSound() { _sound->Stop(); }
void AudioManage::PlayOnce(const std::string& clip) { _sound->PlayOneShot(clip); }

void AudioManage::PlayFireworkSound(bool play) {
  _sound->clip = play ? "FireworksSound" : "";
  _sound->loop = play;
  if (play) _sound->Play();
  else _sound->Stop();
}

void AudioManage::PlayComboSound(int id) {
  // Ids count from 0 and clips from 1: id 0 plays AUDIOALTER_Combo1. Other ids are silent.
  if (id >= 0 && id <= 7) PlayOnce(Cat("AUDIOALTER_Combo", id + 1));
}

void AudioManage::OnAppPaused() {
  // A second pause would find the groups silenced, note them as off and leave them silent after
  // the resume.
  if (inBackground_) return;
  inBackground_ = true;
  checkOpenMusic = Silence(Mixer::MusicVol);
  checkOpenSound = Silence(Mixer::SoundVol);
  wasCooking_ = Silence(Mixer::ClockVol);
  Clock::SetScale(0);
}

void AudioManage::OnAppResumed() {
  if (!inBackground_) return;
  inBackground_ = false;
  Clock::SetScale(1);
  isPlayMusic = Preferences::Int("MusicVol", 1);
  isPlaySound = Preferences::Int("SoundVol", 1);
  // Needs both: the stored switch is on and the group was heard before the pause.
  if (isPlayMusic && checkOpenMusic) Sound::SetMixer(Mixer::MusicVol, on);
  if (isPlaySound && checkOpenSound) Sound::SetMixer(Mixer::SoundVol, on);
  // The clock group has no switch of its own and follows that of the sound.
  if (isPlaySound && wasCooking_) Sound::SetMixer(Mixer::ClockVol, on);
  checkOpenMusic = checkOpenSound = false;
  ResumeScene();
}
