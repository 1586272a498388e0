/*
 * Mixes all voices into one stereo stream that SDL fetches on its own thread by calling Mix. Play
 * and Stream put a voice into the shared list; SetLoudness, Hold and Stop only set what it should
 * do, and the voice glides there while it mixes, so that nothing clicks. The list is touched under
 * the device's lock, which SDL also holds during Mix. A short clip is shared samples, decoded
 * beforehand by Decode; a long one owns a Reader and decodes block after block inside the mixing.
 */
#include "engine/sound/Voices.h"

#include <SDL.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <string_view>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"

namespace {
constexpr int deviceRate = 44100;
constexpr size_t most = 32;            // voices at once
constexpr float clickless = 0.004f;    // seconds from silence to full loudness
constexpr float musicFade = 0.2f;      // the same for long clips
constexpr size_t blockSamples = 4096;  // that a long clip decodes at a time

// A Vorbis file in memory, so that the device's thread never waits for a disk.
class Reader {
 public:
  explicit Reader(const std::string& path) : bytes_(Files::Read(path).value_or("")) {
    constexpr ov_callbacks fromMemory{Read, nullptr, nullptr, nullptr};
    constexpr ov_callbacks seekable{Read, Seek, nullptr, Tell};
    isOpen_ = ov_open_callbacks(this, &file_, nullptr, 0, bytes_.empty() ? fromMemory : seekable) == 0;
  }
  ~Reader() {
    if (isOpen_) ov_clear(&file_);
  }
  // vorbisfile keeps the address of this object for its callbacks, so it must stay where it is.
  Reader(const Reader&) = delete;
  Reader& operator=(const Reader&) = delete;

  bool IsOpen() const { return isOpen_; }
  // At least 1, as others divide by it.
  int Channels() { return std::max(ov_info(&file_, -1)->channels, 1); }
  int Rate() { return int(std::max(ov_info(&file_, -1)->rate, 1L)); }
  float Varies() {
    const char* tag = vorbis_comment_query(ov_comment(&file_, -1), "VARIES", 0);
    return tag ? std::clamp(float(std::atof(tag)), 0.f, 0.5f) : 0;
  }
  // Fewer than asked for are no end; 0 is.
  size_t Read(int16_t* to, size_t count) {
    for (;;) {
      const long got = ov_read(&file_, reinterpret_cast<char*>(to), int(count * 2), 0, 2, 1, nullptr);
      // A hole is a gap in the data, after which reading can go on; any other error counts as the
      // end. The result is in samples over all channels, not frames.
      if (got != OV_HOLE) return got > 0 ? size_t(got) / 2 : 0;
    }
  }
  bool Restart() { return ov_pcm_seek(&file_, 0) == 0; }

 private:
  const std::string bytes_;
  size_t at_ = 0;
  OggVorbis_File file_{};
  bool isOpen_ = false;

  static size_t Read(void* to, size_t size, size_t count, void* self) {
    auto& me = *static_cast<Reader*>(self);
    // At the end this copies 0 bytes, which vorbisfile takes for the end of the file.
    const size_t bytes = std::min(size * count, me.bytes_.size() - me.at_);
    std::memcpy(to, me.bytes_.data() + me.at_, bytes);
    me.at_ += bytes;
    return size ? bytes / size : 0;
  }
  static int Seek(void* self, ogg_int64_t by, int from) {
    auto& me = *static_cast<Reader*>(self);
    const ogg_int64_t start = from == SEEK_CUR ? me.at_ : from == SEEK_END ? me.bytes_.size() : 0;
    if (start + by < 0 || start + by > ogg_int64_t(me.bytes_.size())) return -1;
    me.at_ = size_t(start + by);
    return 0;
  }
  static long Tell(void* self) { return long(static_cast<Reader*>(self)->at_); }
};

struct Voice {
  Voices::Id id = 0;
  std::shared_ptr<const Decoded> clip;  // whole, or the block of a long one that plays now
  std::unique_ptr<Reader> rest;         // of a long one
  bool loop = false, isHeld = false, isEnding = false;
  double at = 0, step = 1;  // in frames of the clip
  float loudness = 1, heard = 0;

  // Mixes itself into frames of left and right. False when it has ended.
  bool Add(float* to, size_t frames) {
    const float goal = isHeld || isEnding ? 0 : loudness;
    // The change per frame: 1 / 176.4 for a short clip, so full loudness takes about 177 frames,
    // and 1 / 8820 for a long one.
    const float glide = 1 / (deviceRate * (rest ? musicFade : clickless));
    for (size_t i = 0; i < frames; ++i, at += step) {
      heard = heard < goal ? std::min(heard + glide, goal) : std::max(heard - glide, goal);
      // Silent and meant to be: an ending voice is removed, while a held or muted one stays in the
      // list without moving on.
      if (heard == 0 && goal == 0) return !isEnding;
      const int channels = clip->channels;
      // Also starts a streamed voice, whose first block is empty.
      while (at >= double(clip->samples.size() / size_t(channels)))
        if (!GoOn()) return false;
      const size_t frame = size_t(at), last = clip->samples.size() / size_t(channels) - 1;
      // Between two frames it takes a share of each: at 10.25, three quarters of frame 10 and one
      // quarter of frame 11. The last frame stands for its own successor.
      const float part = float(at - double(frame));
      const int16_t* now = &clip->samples[frame * size_t(channels)];
      const int16_t* next = frame < last ? now + channels : now;
      for (int side = 0; side < 2; ++side) {
        // Mono goes to both sides; of more than two channels the first two are heard.
        const int from = std::min(side, channels - 1);
        to[i * 2 + size_t(side)] += heard * (float(now[from]) + part * float(next[from] - now[from]));
      }
    }
    return true;
  }

  // Past the end of what is decoded.
  bool GoOn() {
    // Keeps the fraction, so that a loop has no jump: 100.4 in a clip of 100 frames goes on at
    // 0.4.
    at -= double(clip->samples.size() / size_t(clip->channels));
    if (!rest) return loop;
    // A new block each time, since what `clip` points to is const.
    auto block = std::make_shared<Decoded>(Decoded{.channels = clip->channels, .rate = clip->rate});
    block->samples.resize(blockSamples);
    size_t got = rest->Read(block->samples.data(), blockSamples);
    if (!got && loop && rest->Restart()) got = rest->Read(block->samples.data(), blockSamples);
    block->samples.resize(got);
    clip = std::move(block);
    return got > 0;
  }
};

SDL_AudioDeviceID device = 0;
std::vector<Voice>& voices = *new std::vector<Voice>;  // only while the device is locked; outlives an exit
Voices::Id lastId = 0;

// While one of these exists, Mix doesn't run. A voice from Find may be used only that long,
// because Mix moves voices when it erases. Id 0 stands for no voice and finds nothing.
struct Locked {
  Locked() { SDL_LockAudioDevice(device); }
  ~Locked() { SDL_UnlockAudioDevice(device); }
  Voice* Find(Voices::Id id) const {
    auto voice = std::ranges::find(voices, id, &Voice::id);
    return id && voice != voices.end() ? &*voice : nullptr;
  }
};

void Mix(void*, Uint8* bytes, int size) {
  static auto& mix = *new std::vector<float>;
  mix.assign(size_t(size) / sizeof(int16_t), 0);
  // Sizes are in bytes: 2048 of them are 1024 samples, or 512 frames of left and right.
  std::erase_if(voices, [](Voice& voice) { return !voice.Add(mix.data(), mix.size() / 2); });
  auto* to = reinterpret_cast<int16_t*>(bytes);
  // Clamped only after all are added up: 30000 and 10000 would not fit and become 32767.
  for (float sample : mix) *to++ = int16_t(std::lround(std::clamp(sample, -32768.f, 32767.f)));
}

Voices::Id Begin(Voice voice) {
  const Locked locked;
  // When all places are taken the new sound is dropped, and its id 0 makes later calls do nothing.
  if (voices.size() >= most) return 0;
  voice.id = ++lastId;
  voices.push_back(std::move(voice));
  return lastId;
}
}  // namespace

bool Voices::Open() {
  // Small buffers: a tap should be heard at once.
  SDL_AudioSpec wanted{};
  wanted.freq = deviceRate, wanted.format = AUDIO_S16SYS, wanted.channels = 2, wanted.samples = 512;
  wanted.callback = Mix;
  // The last 0 allows SDL no changes: it converts for the hardware itself, and Mix can count on
  // the format asked for.
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  if (device == 0) {
    Log(Cat("no sound: ", SDL_GetError()));
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return false;
  }
  // SDL opens a device paused.
  SDL_PauseAudioDevice(device, 0);
  return true;
}

void Voices::Close() {
  if (device == 0) return;
  // Closing ends the callback, so the list can then be cleared without the lock.
  SDL_CloseAudioDevice(std::exchange(device, 0));
  voices.clear();
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

std::shared_ptr<const Decoded> Voices::Decode(const std::string& path) {
  Reader file(path);
  if (!file.IsOpen()) return nullptr;
  auto clip = std::make_shared<Decoded>();
  clip->channels = file.Channels(), clip->rate = file.Rate(), clip->varies = file.Varies();
  std::vector<int16_t> block(blockSamples);
  while (const size_t got = file.Read(block.data(), block.size()))
    clip->samples.insert(clip->samples.end(), block.begin(), block.begin() + std::ptrdiff_t(got));
  clip->samples.shrink_to_fit();
  // Less than one frame is a failure: looping over an empty clip, Add would never get past its
  // end.
  return clip->samples.size() < size_t(clip->channels) ? nullptr : clip;
}

Voices::Id Voices::Play(std::shared_ptr<const Decoded> clip, bool loop, float loudness, float pitch) {
  // Frames of the clip per frame of the device: a clip at 22050 moves by 0.5 at pitch 1.
  const double step = double(clip->rate) / deviceRate * pitch;
  // Its own attack is its beginning: only what changes later glides.
  return Begin(
      {.clip = std::move(clip), .loop = loop, .step = step, .loudness = loudness, .heard = loudness});
}

Voices::Id Voices::Stream(const std::string& path, bool loop, float loudness) {
  auto file = std::make_unique<Reader>(path);
  if (!file->IsOpen()) return 0;
  auto nothing = std::make_shared<Decoded>(Decoded{.channels = file->Channels(), .rate = file->Rate()});
  const double step = double(nothing->rate) / deviceRate;
  // `heard` stays 0, unlike in Play, so a long clip fades in.
  return Begin({.clip = std::move(nothing),
                .rest = std::move(file),
                .loop = loop,
                .step = step,
                .loudness = loudness});
}

void Voices::SetLoudness(Id id, float loudness) {
  const Locked locked;
  if (Voice* voice = locked.Find(id)) voice->loudness = loudness;
}

void Voices::Hold(Id id, bool hold) {
  const Locked locked;
  if (Voice* voice = locked.Find(id)) voice->isHeld = hold;
}

void Voices::Stop(Id id) {
  const Locked locked;
  // Only marks it. Mix lets it fade and then removes it.
  if (Voice* voice = locked.Find(id)) voice->isEnding = true;
}
