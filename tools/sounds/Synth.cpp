/*
 * Plays notes by adding them to a buffer. Play first works out the bend and loudness that all
 * partials of a note share, then adds up its tones and filtered noises and mixes the sum to both
 * sides. SecondsOf sets how many samples that takes; both get a partial's decay from DecayOf, so
 * they agree. Noise draws from the caller's dice, so the order of notes changes the sound.
 */
#include "tools/sounds/Synth.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

constexpr float Pi = 3.14159265f;

class Tone {
 public:
  float Next(float pitch) {
    turn_ += pitch * (1.f / SampleRate);
    if (turn_ >= 1) turn_ -= 1;
    return Sine(turn_);
  }

  static float Sine(float turn) {  // 0 to 1
    // 4096 steps for a turn and two spare entries, because a turn of exactly 1 reads 4096 and its
    // neighbour 4097.
    static const std::array<float, 4098> table = [] {
      std::array<float, 4098> made{};
      for (size_t i = 0; i < made.size(); ++i) made[i] = float(std::sin(i * 2.0 * M_PI / 4096));
      return made;
    }();
    const float at = turn * 4096;
    const int index = int(at);
    return table[index] + (at - float(index)) * (table[index + 1] - table[index]);
  }

 private:
  float turn_ = 0;
};

// With damp 0.4, a decay of 1 s at 440 Hz shrinks to 0.76 s at 880 Hz. Callers pass the note's
// pitch, so all partials of a note shrink alike.
float DecayOf(const Voice& voice, const Partial& partial, float pitch) {
  return partial.decay * std::pow(440 / std::max(pitch, 20.f), voice.damp);
}

// White noise through a filter that lets a band around one pitch pass.
class Band {
 public:
  float Next(float white, float pitch, float width) {
    if (pitch != pitch_) step_ = std::tan(Pi * std::min(pitch, SampleRate * 0.45f) / SampleRate);
    pitch_ = pitch;
    const float band = (band_ + step_ * (white - low_)) / (1 + step_ * (step_ + width));
    const float low = low_ + step_ * band;
    band_ = 2 * band - band_;
    low_ = 2 * low - low_;
    return band * std::sqrt(width);
  }

 private:
  float pitch_ = 0, step_ = 0, low_ = 0, band_ = 0;
};

}  // namespace

float SecondsOf(const Note& note) {
  float longest = 0;
  for (const auto* partials : {&note.voice->tones, &note.voice->noises})
    for (const Partial& partial : *partials)
      longest = std::max(longest, partial.decay > 0 ? DecayOf(*note.voice, partial, note.pitch) * 1.2f
                                                    : note.length + note.voice->release);
  return longest + note.voice->attack;
}

void Play(const Note& note, bool loops, Dice& dice, Samples& to) {
  const Voice& voice = *note.voice;
  const size_t start = size_t(std::max(0.f, note.time) * SampleRate);
  const size_t count = size_t(SecondsOf(note) * SampleRate);
  const float attack = std::max(1.f, voice.attack * SampleRate);
  const size_t end = size_t((note.length + voice.attack) * SampleRate);
  const float release = std::max(1.f, voice.release * SampleRate);

  auto wave = [](float turns) { return Tone::Sine(turns - std::floor(turns)); };
  // What all partials share: how the pitch bends, and how loud the note is at each moment.
  std::vector<float> bend(count, 1), shape(count, 1);
  for (size_t i = 0; i < count; ++i) {
    float time = float(i) / SampleRate;
    // The exponent falls from 1 to about 0.05 within glideTime: a glide of 2 starts an octave up
    // and is then 3.5% sharp.
    if (voice.glide != 1) bend[i] = std::pow(voice.glide, std::exp(-3 * time / voice.glideTime));
    if (voice.vibrato > 0)
      bend[i] *= std::exp2(voice.vibrato / 12 * std::min(1.f, time * 4) * wave(time * voice.vibratoRate));
    if (voice.tremolo > 0) shape[i] = 1 - voice.tremolo * (0.5f + 0.5f * wave(time * voice.tremoloRate));
    if (i < attack) shape[i] *= 0.5f - 0.5f * std::cos(Pi * i / attack);
    if (i + attack > count) shape[i] *= float(count - i) / attack;
  }

  std::vector<float> sum(count);
  auto add = [&](const Partial& partial, auto sample) {
    const float pitch = note.pitch * partial.ratio;
    float level = partial.level;
    const float fade =
        partial.decay > 0 ? std::pow(0.001f, 1 / (DecayOf(voice, partial, note.pitch) * SampleRate)) : 1;
    for (size_t i = 0; i < count && level > partial.level * 0.0002f; ++i) {
      float held = partial.decay > 0 || i < end ? 1 : std::max(0.f, 1 - (i - end) / release);
      sum[i] += sample(pitch * bend[i]) * level * held;
      if (i >= attack) level *= fade;
    }
  };
  for (const Partial& tone : voice.tones) {
    // Tones above 17640 Hz are left out, as they come close to half the sample rate, beyond which
    // they would fold back as wrong pitches.
    if (note.pitch * tone.ratio > SampleRate * 0.4f) continue;
    Tone sine;
    add(tone, [&](float pitch) { return sine.Next(pitch); });
  }
  for (const Partial& noise : voice.noises) {
    Band band;
    add(noise, [&](float pitch) { return band.Next(dice.Roll(), pitch, noise.width); });
  }

  // The squares of both gains add up to the level squared, so a sound keeps its power wherever it
  // sits; pan has to stay within -1 and 1 for the roots.
  const float left = note.level * std::sqrt(0.5f - note.pan / 2),
              right = note.level * std::sqrt(0.5f + note.pan / 2);
  for (size_t i = 0; i < count; ++i) {
    size_t at = start + i;
    if (at >= to.Size()) {
      if (!loops) break;
      at %= to.Size();
    }
    to.left[at] += sum[i] * shape[i] * left;
    to.right[at] += sum[i] * shape[i] * right;
  }
}
