/*
 * Keeps a list of rounds being played, each with its end in game time and a channel of Sound.
 * Begin adds a round and Hear gives it a voice; OnLateFrame then renews loops, retries clips still
 * being decoded, passes on the volume and drops what has ended. Timing rests on the clock alone,
 * so rounds also end without a device.
 */
#include "engine/sound/AudioSource.h"

#include <algorithm>

#include "engine/objects/Object.h"
#include "engine/time/Clock.h"

COMPONENT(AudioSource, Component);

void AudioSource::OnEnabled() {
  if (playOnEnable) Play();
}

void AudioSource::Play() {
  // Only the source's own clip starts over; one-shots play on.
  std::erase_if(playing_, [](const Playing& one) {
    if (one.own) Sound::Stop(one.channel);
    return one.own;
  });
  // Has to come before Begin, which would otherwise start the clip held.
  Resume();
  Begin(clip, true);
}

void AudioSource::PlayOneShot(const std::string& name) { Begin(name, false); }

void AudioSource::Begin(const std::string& name, bool own) {
  if (name.empty() || !object().IsShown() || !IsEnabled()) return;
  Sound::Note(name);
  const float seconds = Sound::Seconds(name);
  if (seconds == 0) return;
  // While paused, ends are counted from the pause, since Resume moves them all by its length:
  // paused at 10, a clip of 3 seconds ends at 13, and resuming at 15 makes that 18.
  const double now = paused_ ? pausedAt_ : Clock::Now();
  // What ends at the same moment is heard once: twice would only be louder.
  constexpr float together = 0.05f;
  if (!own && std::ranges::any_of(playing_, [&](const Playing& one) {
        return !one.own && one.clip == name && one.end > now + seconds - together;
      }))
    return;
  playing_.push_back({.clip = name, .seconds = seconds, .end = now + seconds, .own = own});
  Hear(playing_.back());
}

void AudioSource::Hear(Playing& one) {
  one.endless = one.own && loop;
  one.channel = Sound::Start(one.clip, one.endless, Volume(), mixer);
  if (paused_) Sound::Hold(one.channel, true);
}

void AudioSource::OnLateFrame() {
  if (paused_) return;
  for (Playing& one : playing_) {
    if (one.own && loop && one.end <= Clock::Now()) {
      while (one.end <= Clock::Now()) one.end += one.seconds;
      // Needed when `loop` was turned on during the round: that voice doesn't repeat by itself.
      if (!one.endless) Hear(one);
    }
    if (one.channel.waits) Hear(one);
    Sound::SetVolume(one.channel, Volume(), mixer);
  }
  std::erase_if(playing_, [](const Playing& one) {
    if (one.end > Clock::Now()) return false;
    Sound::Stop(one.channel);
    return true;
  });
}

void AudioSource::Stop() {
  for (const Playing& one : playing_) Sound::Stop(one.channel);
  playing_.clear();
  paused_ = false;
}

void AudioSource::Pause() {
  if (paused_) return;
  paused_ = true;
  pausedAt_ = Clock::Now();
  Hold(true);
}

void AudioSource::Resume() {
  if (!paused_) return;
  paused_ = false;
  for (Playing& one : playing_) one.end += Clock::Now() - pausedAt_;
  Hold(false);
}

bool AudioSource::IsPlaying() const {
  return !paused_ && std::any_of(playing_.begin(), playing_.end(), [&](const Playing& one) {
    return (one.own && loop) || one.end > Clock::Now();
  });
}

void AudioSource::Hold(bool hold) {
  // Leaves `paused_` alone, so the app's own pause doesn't undo the player's.
  for (const Playing& one : playing_) Sound::Hold(one.channel, hold);
}
