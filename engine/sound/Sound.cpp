/*
 * Maps names to clips, decodes short ones in the background and turns volume and mixer level into
 * the loudness that Voices plays at. Start is the centre: it streams a long clip from its file,
 * plays a decoded one, or answers that the channel waits, whereupon the caller asks again later.
 * Lengths come from the file itself and need no device. The clip table belongs to the calling
 * thread; the background task gets only a file path.
 */
#include "engine/sound/Sound.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <deque>
#include <future>
#include <map>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/sound/Voices.h"
#include "engine/storage/Files.h"
#include "engine/time/Clock.h"

namespace {
constexpr float longClip = 20;      // seconds; these are decoded while they play
constexpr double idleSeconds = 60;  // after which a clip that is not played is let go
constexpr double lateSeconds = 2;   // what Heard remembers

struct Clip {
  std::string file;
  float seconds = 0;
  std::future<std::shared_ptr<const Decoded>> decoding;
  std::shared_ptr<const Decoded> decoded;
  double lastPlayed = 0;  // real time
  int times = 0;
};
std::map<std::string, Clip, std::less<>> clips;

struct Started {
  std::string clip;
  double time;
};
std::deque<Started> started;

bool isOpen = false;
std::array<float, 3> decibels{};  // by Mixer

// Without a slash, rfind gives npos, and adding 1 wraps it to 0: the whole name stays.
std::string_view NameOf(std::string_view path) { return path.substr(path.rfind('/') + 1); }

// The length of an Ogg Vorbis file: its last page counts the samples, its first one has their rate.
float SecondsOf(const std::string& file) {
  const std::string content = Files::Read(file).value_or("");
  const size_t last = content.rfind("OggS");
  if (content.size() < 44 || content.compare(28, 7, "\x01vorbis") != 0 || last + 14 > content.size()) {
    Log(Cat(file, " is no Ogg Vorbis sound"));
    return 0;
  }
  int64_t samples = 0;
  uint32_t rate = 0;
  // The count is 8 bytes at offset 6 of the page, hence the check for 14 above. 88200 samples at a
  // rate of 44100 are 2 seconds.
  std::memcpy(&samples, content.data() + last + 6, sizeof samples);
  std::memcpy(&rate, content.data() + 40, sizeof rate);
  return rate && samples > 0 ? float(double(samples) / rate) : 0;
}

Clip& Find(std::string_view path) {
  const std::string_view name = NameOf(path);
  if (auto known = clips.find(name); known != clips.end()) return known->second;
  // A missing sound gets an entry too, with length 0, so it is looked for and logged once.
  Clip& clip = clips[std::string(name)];
  clip.file = Files::Asset(Cat("sounds/", name, ".ogg"));
  if (!clip.file.empty()) clip.seconds = SecondsOf(clip.file);
  else if (!name.empty()) Log(Cat("there is no sound \"", name, "\""));
  return clip;
}

// Clips that did not play for a while are decoded anew when they do.
void ForgetIdle() {
  // A voice that still plays shares ownership of its samples, so dropping them here doesn't cut it
  // off.
  for (auto& [name, clip] : clips)
    if (clip.decoded && Clock::Real() - clip.lastPlayed > std::max<double>(idleSeconds, clip.seconds))
      clip.decoded = nullptr;
}

// What is heard again and again differs a little each time: steps of the golden ratio never fall into a
// round.
float Pitch(Clip& clip) {
  // The result lies within `varies` of 1. With 0.1, the first time gives 0.618 and so 1.024, the
  // second 0.236 and so 0.947. The clip must be decoded.
  const double turn = ++clip.times * 0.618034;
  return 1 + clip.decoded->varies * float(2 * (turn - std::floor(turn)) - 1);
}

float Loudness(float volume, Mixer mixer) {
  const float level = decibels[size_t(mixer)];
  // Decibels to a factor: 0 is 1, -20 is 0.1. From -80 down it is true silence.
  const float gain = level <= -80 ? 0 : Sound::listenerVolume * volume * std::pow(10.f, level / 20);
  return std::clamp(gain, 0.f, 1.f);
}
}  // namespace

SHARED(Sound);

// Opening again while open keeps the device.
bool Sound::Open() { return isOpen = isOpen || Voices::Open(); }

void Sound::Close() {
  isOpen = false;
  Voices::Close();
}

void Sound::SetMixer(Mixer value, float to) { decibels[size_t(value)] = to; }
float Sound::GetMixer(Mixer value) { return decibels[size_t(value)]; }

float Sound::Seconds(const std::string& clip) { return Find(clip).seconds; }

void Sound::AddClip(std::string_view name, const std::string& file) {
  RemoveClip(name);
  clips[std::string(NameOf(name))] = {.file = file, .seconds = SecondsOf(file)};
}

void Sound::RemoveClip(std::string_view name) {
  auto clip = clips.find(NameOf(name));
  if (clip == clips.end()) return;
  // The next Find of the name starts over with the game's own file. If the clip is just being
  // decoded, this waits for it, as the future of std::async does when destroyed.
  clips.erase(clip);
}

void Sound::Note(std::string_view clip) {
  while (!started.empty() && started.front().time < Clock::Now() - lateSeconds) started.pop_front();
  started.push_back({std::string(NameOf(clip)), Clock::Now()});
}

std::vector<std::string> Sound::Lately() {
  std::vector<std::string> names;
  for (const Started& one : started)
    if (one.time >= Clock::Now() - lateSeconds) names.push_back(one.clip);
  return names;
}

bool Sound::Heard(const std::string& clip) {
  const std::vector<std::string> names = Lately();
  return std::find(names.begin(), names.end(), NameOf(clip)) != names.end();
}

Sound::Channel Sound::Start(const std::string& name, bool loop, float volume, Mixer mixer) {
  if (!isOpen) return {};
  Clip& clip = Find(name);
  if (clip.seconds == 0) return {};
  clip.lastPlayed = Clock::Real();
  if (clip.seconds > longClip) return {.voice = Voices::Stream(clip.file, loop, Loudness(volume, mixer))};
  if (!clip.decoded) {
    if (!clip.decoding.valid()) {
      ForgetIdle();
      clip.decoding = std::async(std::launch::async, Voices::Decode, clip.file);
    }
    // Asks without waiting, so that no frame is held up.
    if (clip.decoding.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return {.waits = true};
    // Taking the result also empties the future, so a clip let go by ForgetIdle can be decoded
    // again.
    clip.decoded = clip.decoding.get();
    if (!clip.decoded) {
      Log(Cat(clip.file, " can't be decoded"));
      // From now on it counts as missing and isn't tried again.
      clip.seconds = 0;
      return {};
    }
  }
  return {.voice = Voices::Play(clip.decoded, loop, Loudness(volume, mixer), Pitch(clip))};
}

void Sound::SetVolume(const Channel& channel, float volume, Mixer mixer) {
  Voices::SetLoudness(channel.voice, Loudness(volume, mixer));
}

void Sound::Hold(const Channel& channel, bool hold) { Voices::Hold(channel.voice, hold); }
void Sound::Stop(const Channel& channel) { Voices::Stop(channel.voice); }
