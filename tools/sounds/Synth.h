#pragma once
// Turns notes into sound. A voice is a sum of ringing tones and filtered noises; everything from a marimba to
// a sizzling pan is made of these.
#include <cstdint>
#include <string>
#include <vector>

constexpr int SampleRate = 44100;

struct Partial {
  float ratio = 1;  // its pitch, as a multiple of the note's
  float level = 1;
  float decay = 0;  // seconds until it has faded by 60 dB at 440 Hz; 0 lasts as long as the note
  float width = 1;  // noise only: 0.1 whistles, 2 hisses
};

struct Voice {
  std::string name;
  std::vector<Partial> tones, noises;
  float attack = 0.002f, release = 0.06f;  // seconds
  float glide = 1, glideTime = 0.05f;  // starts at this multiple of the pitch, arrives after about this time
  float vibrato = 0, vibratoRate = 5;  // depth in semitones
  float tremolo = 0, tremoloRate = 5;  // depth from 0 to 1
  float damp = 0.4f;                   // how much sooner high notes fade
};

struct Note {
  const Voice* voice = nullptr;
  float time = 0, pitch = 440, length = 0.2f, level = 1, pan = 0;  // seconds, Hz
};

struct Samples {
  std::vector<float> left, right;
  explicit Samples(size_t samples) : left(samples), right(samples) {}
  size_t Size() const { return left.size(); }
};

// Repeatable random numbers from -1 to 1.
class Dice {
 public:
  explicit Dice(const std::string& seed) {
    for (char letter : seed) state_ = (state_ ^ uint8_t(letter)) * 16777619u;
  }
  float Roll() {
    state_ = state_ * 1664525u + 1013904223u;
    return float(int32_t(state_)) / 2147483648.f;
  }
  float Between(float low, float high) { return low + (high - low) * (Roll() * 0.5f + 0.5f); }

 private:
  uint32_t state_ = 2166136261u;
};

float SecondsOf(const Note& note);  // until it can no longer be heard
// Adds the note. What passes the end of the sound goes on at its start when it loops, else it is cut.
void Play(const Note& note, bool loops, Dice& dice, Samples& to);
