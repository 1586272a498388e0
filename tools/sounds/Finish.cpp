/*
 * Turns a dry mix into a finished file in three passes. AddRoom runs each side through parallel
 * feedback delays and then through blurring ones, in place; Level measures the result, scales it
 * and bends its peaks; Write encodes it and puts it under its final name only once it is complete.
 * Level has to come after AddRoom, since the echoes add to what it measures.
 */
#include "tools/sounds/Finish.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>

#include "engine/base/Text.h"

namespace {

// A delay that feeds back into itself; with `through` set it keeps all pitches equally loud and only blurs.
class Echo {
 public:
  Echo(float seconds, float back, bool through)
      : line_(size_t(seconds * SampleRate)), back_(back), through_(through) {}
  float Next(float in) {
    if (++at_ == line_.size()) at_ = 0;
    float& slot = line_[at_];
    float out = slot;
    if (through_) {
      slot = in + out * back_;
      // The new slot value, not the old one, is subtracted; that is what levels out the pitches.
      return out - slot * back_;
    }
    soft_ += 0.55f * (out - soft_);  // walls swallow the highs first
    slot = in + soft_ * back_;
    return out;
  }

 private:
  std::vector<float> line_;
  size_t at_ = 0;
  float back_, soft_ = 0;
  bool through_;
};

class HighPass {
 public:
  explicit HighPass(float pitch) : keep_(std::exp(-2 * 3.14159265f * pitch / SampleRate)) {}
  float Next(float in) {
    low_ += (1 - keep_) * (in - low_);
    return in - low_;
  }

 private:
  float keep_, low_ = 0;
};

// The loudest half second as an ear weighs it: lows count less, highs a little more.
float Loudness(const Samples& sound) {
  // A step is 2756 samples, and eight of them in a row make one window, so the window slides by an
  // eighth of its length.
  const size_t window = SampleRate / 2, step = window / 8;
  std::vector<double> energy(sound.Size() / step + 1);
  for (const auto* side : {&sound.left, &sound.right}) {
    HighPass low(90), high(1700);
    for (size_t i = 0; i < side->size(); ++i) {
      float heard = low.Next((*side)[i]);
      heard += 0.6f * high.Next(heard);
      energy[i / step] += heard * heard;
    }
  }
  // The floor keeps the logarithm finite: silence counts as -120 dB.
  double loudest = 1e-12;
  for (size_t i = 0; i < energy.size(); ++i) {
    double sum = 0;
    for (size_t j = i; j < std::min(i + 8, energy.size()); ++j) sum += energy[j];
    // Divides by a full window even when the sound is shorter, so a brief click reads as quieter
    // than a long tone of the same height.
    loudest = std::max(loudest, sum / window);
  }
  return float(10 * std::log10(loudest));
}

}  // namespace

void AddRoom(Samples& sound, float amount, bool loops) {
  for (auto* side : {&sound.left, &sound.right}) {
    // The right side's delays are 0.7 ms longer, so that both sides echo differently and even a
    // centred sound gets width.
    const float shift = side == &sound.left ? 0 : 0.0007f;
    std::vector<Echo> walls, blurs;
    for (float seconds : {0.0253f, 0.0269f, 0.0290f, 0.0307f, 0.0322f, 0.0353f})
      walls.emplace_back(seconds + shift, 0.80f, false);
    for (float seconds : {0.0126f, 0.0100f, 0.0051f}) blurs.emplace_back(seconds + shift, 0.5f, true);
    HighPass thin(220), clean(25);
    // A loop begins with the echoes of its own end.
    const size_t size = side->size(), early = loops ? std::min<size_t>(size, 2 * SampleRate) : 0;
    // For a loop the filters first hear up to two seconds of its dry end without writing; from i
    // == size on the results replace the samples. Otherwise i starts at size with empty filters.
    for (size_t i = size - early; i < size * 2; ++i) {
      float& sample = (*side)[i % size];
      float in = thin.Next(sample), wet = 0;
      for (Echo& wall : walls) wet += wall.Next(in);
      for (Echo& blur : blurs) wet = blur.Next(wet);
      float out = clean.Next(sample + wet * amount * 0.3f);
      if (i >= size) sample = out;
    }
  }
}

void Level(Samples& sound, float decibels) {
  const float gain = std::pow(10.f, (decibels - Loudness(sound)) / 20);
  constexpr float Knee = 0.6f, Room = 0.28f;  // the peak stays below 0.88: Vorbis may add a little
  for (auto* side : {&sound.left, &sound.right})
    for (float& sample : *side) {
      sample *= gain;
      // Up to 0.6 a sample passes unchanged; above that tanh squeezes the rest into 0.28. A sample
      // of 1.0 is 0.4 over and ends at about 0.85.
      if (float over = std::abs(sample) - Knee; over > 0)
        sample = std::copysign(Knee + Room * std::tanh(over / Room), sample);
    }
}

bool Write(const Samples& sound, const Piece& piece, const std::string& file) {
  const bool stereo = piece.stereo;
  // The name with .part keeps an older file intact until the new one is whole.
  const std::string part = file + ".part";
  FILE* out = std::fopen(part.c_str(), "wb");
  if (!out) return false;
  vorbis_info info;
  vorbis_info_init(&info);
  vorbis_encode_init_vbr(&info, stereo ? 2 : 1, SampleRate, 0.25f);
  vorbis_comment comment;
  vorbis_comment_init(&comment);
  if (piece.varies > 0) vorbis_comment_add_tag(&comment, "VARIES", Cat(piece.varies).c_str());
  vorbis_dsp_state state;
  vorbis_analysis_init(&state, &info);
  vorbis_block block;
  vorbis_block_init(&state, &block);
  ogg_stream_state stream;
  ogg_stream_init(&stream, 1);

  bool fine = true;
  auto writePages = [&](bool all) {
    ogg_page page;
    while (all ? ogg_stream_flush(&stream, &page) : ogg_stream_pageout(&stream, &page)) {
      fine &= std::fwrite(page.header, 1, page.header_len, out) == size_t(page.header_len);
      fine &= std::fwrite(page.body, 1, page.body_len, out) == size_t(page.body_len);
    }
  };
  ogg_packet heads[3];
  vorbis_analysis_headerout(&state, &comment, &heads[0], &heads[1], &heads[2]);
  for (ogg_packet& head : heads) ogg_stream_packetin(&stream, &head);
  // Vorbis wants its audio to begin on a fresh page, so the three headers are flushed out first.
  writePages(true);

  // The <= allows one more round with nothing left, which marks the end: 10000 samples go as 4096,
  // 4096, 1808 and 0.
  for (size_t at = 0, count; at <= sound.Size(); at += count) {
    count = std::min<size_t>(4096, sound.Size() - at);
    float** buffer = vorbis_analysis_buffer(&state, 4096);
    for (size_t i = 0; i < count; ++i) {
      buffer[0][i] = stereo ? sound.left[at + i] : (sound.left[at + i] + sound.right[at + i]) / 2;
      if (stereo) buffer[1][i] = sound.right[at + i];
    }
    vorbis_analysis_wrote(&state, int(count));  // none left says that this is the end
    while (vorbis_analysis_blockout(&state, &block) == 1) {
      vorbis_analysis(&block, nullptr);
      vorbis_bitrate_addblock(&block);
      for (ogg_packet packet; vorbis_bitrate_flushpacket(&state, &packet);)
        ogg_stream_packetin(&stream, &packet);
      writePages(false);
    }
    if (count == 0) break;
  }
  writePages(true);

  ogg_stream_clear(&stream);
  vorbis_block_clear(&block);
  vorbis_dsp_clear(&state);
  vorbis_comment_clear(&comment);
  vorbis_info_clear(&info);
  fine &= std::fclose(out) == 0;
  std::error_code error;
  if (fine) std::filesystem::rename(part, file, error);
  else std::filesystem::remove(part, error);
  return fine && !error;
}
