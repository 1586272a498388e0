#pragma once
// The clips, the device that makes them heard, and the mixer with the loudness of each kind of sound.
//
// A clip has a name: "level_start" is assets/sounds/level_start.ogg. A folder before it doesn't count, so
// that "Sounds/level_start" is the same clip. One that is missing is silence. AudioSource plays them.
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Values.h"

// The values of the mixer. Each source plays through one of them. ClockVol is for all that sounds while it
// runs, such as a pan: it can fall silent while effects are still heard.
ENUM(Mixer, SoundVol, MusicVol, ClockVol)

class Sound {
 public:
  static bool Open();  // the device; without one everything goes its way unheard
  static void Close();

  static void SetMixer(Mixer value, float decibels);  // 0 is on, -80 is off
  static float GetMixer(Mixer value);
  static inline float listenerVolume = 1;  // over all of them, 0 to 1

  static float Seconds(const std::string& clip);  // its length, 0 when it is missing
  // Downloaded clips. One of the game's own that has the same name is back when they go.
  static void AddClip(std::string_view name, const std::string& file);
  static void RemoveClip(std::string_view name);

  // Whether a clip was started within the last two seconds of game time, muted or not; and all those, in
  // order.
  static bool Heard(const std::string& clip);
  static std::vector<std::string> Lately();
  FIELDS(Sound, listenerVolume, Seconds, Heard, Lately)

 private:
  friend class AudioSource;
  // A clip that is heard. It is decoded aside when it is first needed and starts as soon as that is done.
  struct Channel {
    unsigned voice = 0;  // see Voices
    bool waits = false;
  };
  static void Note(std::string_view clip);
  static Channel Start(const std::string& clip, bool loop, float volume, Mixer mixer);
  static void SetVolume(const Channel& channel, float volume, Mixer mixer);
  static void Hold(const Channel& channel, bool hold);
  static void Stop(const Channel& channel);
};
