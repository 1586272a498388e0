#pragma once
// What the sound device plays, mixed on its own thread: short clips that are kept decoded, and long ones that
// are decoded while they play. Loudness glides, so that nothing clicks and music fades in and out.
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// An Ogg Vorbis sound, decoded whole.
struct Decoded {
  int channels = 1, rate = 44100;
  float varies = 0;  // by how much its pitch may differ each time, as its file says: 0.03 is half a semitone
  std::vector<int16_t> samples;
};

class Voices {
 public:
  using Id = unsigned;  // 0 is none; no voice gets the number of an earlier one

  static bool Open();  // the device
  static void Close();

  static std::shared_ptr<const Decoded> Decode(const std::string& file);  // null when it can't be
  static Id Play(std::shared_ptr<const Decoded> clip, bool loop, float loudness, float pitch = 1);
  static Id Stream(const std::string& file, bool loop, float loudness);

  // Of a voice that still plays; nothing for others.
  static void SetLoudness(Id voice, float loudness);
  static void Hold(Id voice, bool hold);
  static void Stop(Id voice);
};
