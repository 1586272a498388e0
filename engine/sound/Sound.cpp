#include "engine/sound/Sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <deque>
#include <future>
#include <map>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"
#include "engine/time/Clock.h"

namespace {
constexpr int channelCount = 32;
constexpr float longClip = 20;     // seconds; these are forgotten when others come, as they need much memory
constexpr double lateSeconds = 2;  // what Heard remembers

struct Clip {
  std::string file;
  float seconds = 0;
  std::future<Mix_Chunk*> decoding;
  Mix_Chunk* chunk = nullptr;
};
std::map<std::string, Clip, std::less<>> clips;

struct Started {
  std::string clip;
  double time;
};
std::deque<Started> started;

bool isOpen = false;
std::array<float, 3> decibels{};  // by Mixer
std::array<unsigned, channelCount> turns{};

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
  std::memcpy(&samples, content.data() + last + 6, sizeof samples);
  std::memcpy(&rate, content.data() + 40, sizeof rate);
  return rate && samples > 0 ? float(double(samples) / rate) : 0;
}

Clip& Find(std::string_view path) {
  const std::string_view name = NameOf(path);
  if (auto known = clips.find(name); known != clips.end()) return known->second;
  Clip& clip = clips[std::string(name)];
  clip.file = Files::Asset(Cat("sounds/", name, ".ogg"));
  if (!clip.file.empty()) clip.seconds = SecondsOf(clip.file);
  else if (!name.empty()) Log(Cat("there is no sound \"", name, "\""));
  return clip;
}

Mix_Chunk* Decode(const std::string& file) {
  Mix_Chunk* chunk = Mix_LoadWAV(file.c_str());
  SDL_TLSCleanup();  // SDL keeps errors for each thread
  return chunk;
}

void Forget(Clip& clip) {
  if (clip.decoding.valid()) clip.chunk = clip.decoding.get();
  if (clip.chunk) Mix_FreeChunk(clip.chunk);  // also stops it
  clip.chunk = nullptr;
}

bool IsOnChannel(const Mix_Chunk* chunk) {
  for (int i = 0; i < channelCount; ++i)
    if (Mix_Playing(i) && Mix_GetChunk(i) == chunk) return true;
  return false;
}

int Loudness(float volume, Mixer mixer) {
  const float level = decibels[size_t(mixer)];
  const float gain = level <= -80 ? 0 : Sound::listenerVolume * volume * std::pow(10.f, level / 20);
  return int(std::clamp(gain, 0.f, 1.f) * MIX_MAX_VOLUME + 0.5f);
}
}  // namespace

SHARED(Sound);

bool Sound::Open() {
  if (isOpen) return true;
  Mix_Init(MIX_INIT_OGG);
  // Small buffers: a tap should be heard at once.
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 ||
      Mix_OpenAudioDevice(44100, AUDIO_S16SYS, 2, 512, nullptr, 0) != 0) {
    Log(Cat("no sound: ", SDL_GetError()));
    Mix_Quit();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return false;
  }
  SDL_AudioCVT converter;  // the first one sets up what all threads share
  SDL_BuildAudioCVT(&converter, AUDIO_S16SYS, 1, 22050, AUDIO_S16SYS, 2, 44100);
  Mix_AllocateChannels(channelCount);
  return isOpen = true;
}

void Sound::Close() {
  if (!isOpen) return;
  isOpen = false;
  for (auto& [name, clip] : clips) Forget(clip);
  Mix_CloseAudio();
  Mix_Quit();
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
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
  Forget(clip->second);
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
  if (!clip.chunk) {
    if (!clip.decoding.valid()) clip.decoding = std::async(std::launch::async, Decode, clip.file);
    if (clip.decoding.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return {.waits = true};
    clip.chunk = clip.decoding.get();
    if (!clip.chunk) {
      Log(Cat(clip.file, " can't be decoded"));
      clip.seconds = 0;
      return {};
    }
    if (clip.seconds > longClip)
      for (auto& [other, old] : clips)
        if (&old != &clip && old.seconds > longClip && old.chunk && !IsOnChannel(old.chunk)) Forget(old);
  }
  const int index = Mix_PlayChannel(-1, clip.chunk, loop ? -1 : 0);
  if (index < 0) return {};  // too many at once
  Mix_Volume(index, Loudness(volume, mixer));
  return {.index = index, .turn = ++turns[size_t(index)]};
}

bool Sound::Channel::IsOn() const { return isOpen && index >= 0 && turns[size_t(index)] == turn; }

void Sound::SetVolume(const Channel& channel, float volume, Mixer mixer) {
  if (channel.IsOn()) Mix_Volume(channel.index, Loudness(volume, mixer));
}

void Sound::Hold(const Channel& channel, bool hold) {
  if (channel.IsOn()) (hold ? Mix_Pause : Mix_Resume)(channel.index);
}

void Sound::Stop(const Channel& channel) {
  if (channel.IsOn()) Mix_HaltChannel(channel.index);
}
