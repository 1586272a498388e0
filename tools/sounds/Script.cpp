/*
 * Reads description files line by line and fills a Script with voices and pieces. Script::Read
 * looks at the first word to decide who takes the rest of the line: ReadVoice, ReadNotes or a
 * Tune, which gathers its lines until the next heading and then arranges them into notes. They
 * take words from the same Line, whose errors carry file and line. A voice has to be read before
 * the notes that name it, also across files.
 */
#include "tools/sounds/Script.h"

#include <cmath>
#include <fstream>
#include <map>
#include <optional>
#include <sstream>
#include <stdexcept>

#include "engine/base/Text.h"
#include "tools/sounds/Tune.h"

// A comment starts at a # after a space, so the # in C#4 stays. A line that opens with # loses its
// words and counts as empty.
Line::Line(std::string where, std::string_view text) : where_(std::move(where)) {
  std::istringstream in{std::string(text.substr(0, text.find(" #")))};
  for (std::string word; in >> word;) words_.push_back(word);
  if (!words_.empty() && words_[0][0] == '#') words_.clear();
}

bool Line::Next(std::string_view word) {
  if (Empty() || words_[at_] != word) return false;
  ++at_;
  return true;
}

std::string Line::Word() {
  if (Empty()) Fail("something is missing at the end");
  return words_[at_++];
}

float Line::Number() {
  double value = 0;
  std::string word = Word();
  if (!ReadNumber(word, value)) Fail(Cat("\"", word, "\" should be a number"));
  return float(value);
}

void Line::Fail(std::string_view what) const { throw std::runtime_error(Cat(where_, ": ", what)); }

// A letter's place in Letters is its semitone, with blanks for the black keys: Bb3 gives 11 - 1 +
// 36 = 46. With length given, no octave is read and the caller goes on behind the letter and its
// sign: F#m7 gives key 6 and length 2. On a wrong letter length stays untouched.
int KeyOf(std::string_view text, size_t* length) {
  static constexpr std::string_view Letters = "C D EF G A B";
  size_t key = text.empty() ? std::string_view::npos : Letters.find(text[0]);
  if (key == std::string_view::npos || text[0] == ' ') return -1;
  size_t at = 1;
  int shift = 0;
  if (at < text.size() && (text[at] == '#' || text[at] == 'b')) shift = text[at++] == '#' ? 1 : -1;
  if (length) *length = at;
  else if (at + 1 != text.size() || text[at] < '0' || text[at] > '9') return -1;
  else shift += 12 * (text[at] - '0');
  return int(key) + shift;
}

// Key 57 is A4: 9 semitones and four octaves above C0, tuned to 440 Hz.
float PitchOfKey(int key) { return 440 * std::exp2((key - 57) / 12.f); }

float PitchOf(const Line& line, std::string_view text) {
  double value = 0;
  if (ReadNumber(text, value) && value > 0) return float(value);
  int key = KeyOf(text);
  if (key < 0) line.Fail(Cat("\"", text, "\" is no pitch"));
  return PitchOfKey(key);
}

namespace {

// ratio:level:decay:width, from the left as far as needed
Partial ReadPartial(const Line& line, const std::string& text) {
  // Fields left out keep their defaults: 2:0.5 sets ratio and level only. A fifth one fails.
  Partial partial;
  float* const fields[] = {&partial.ratio, &partial.level, &partial.decay, &partial.width};
  size_t index = 0;
  for (const std::string& part : Split(text, ':')) {
    double value = 0;
    if (index == 4 || !ReadNumber(part, value)) line.Fail(Cat("\"", text, "\" is no partial"));
    *fields[index++] = float(value);
  }
  return partial;
}

void ReadVoice(Line& line, Voice& voice) {
  static const std::map<std::string, std::vector<float Voice::*>> settings = {
      {"attack", {&Voice::attack}},
      {"release", {&Voice::release}},
      {"damp", {&Voice::damp}},
      {"glide", {&Voice::glide, &Voice::glideTime}},
      {"vibrato", {&Voice::vibrato, &Voice::vibratoRate}},
      {"tremolo", {&Voice::tremolo, &Voice::tremoloRate}}};
  while (!line.Empty()) {
    std::string word = line.Word();
    if (word == "tones" || word == "noises") {
      // Takes the rest of the line, so a setting has to stand before tones or noises or on a line
      // of its own.
      while (!line.Empty())
        (word == "tones" ? voice.tones : voice.noises).push_back(ReadPartial(line, line.Word()));
    } else if (auto setting = settings.find(word); setting != settings.end()) {
      for (float Voice::* field : setting->second) voice.*field = line.Number();
    } else {
      line.Fail(Cat("a voice has no \"", word, "\""));
    }
  }
}

// TIME VOICE PITCHES and how they are played
void ReadNotes(Line& line, const Script& script, Piece& piece, Dice& dice) {
  Note note;
  note.time = line.Number();
  note.voice = &script.FindVoice(line, line.Word());
  std::vector<std::string> pitches;
  float every = 0, fade = 1, rate = 0, over = 1;
  const std::map<std::string, float*> settings = {
      {"every", &every},     {"fade", &fade},        {"rate", &rate},   {"over", &over},
      {"for", &note.length}, {"level", &note.level}, {"pan", &note.pan}};
  while (!line.Empty()) {
    std::string word = line.Word();
    if (auto setting = settings.find(word); setting != settings.end()) *setting->second = line.Number();
    else pitches.push_back(word);
  }
  if (pitches.empty()) line.Fail("which pitch?");

  auto add = [&](Note one, const std::string& chord) {
    for (const std::string& text : Split(chord, '+')) {
      size_t dots = text.find("..");
      if (dots == std::string::npos) {
        one.pitch = PitchOf(line, text);
      } else {
        float low = PitchOf(line, text.substr(0, dots)), high = PitchOf(line, text.substr(dots + 2));
        // Draws evenly by interval, not by Hz: halfway from 200 to 800 lies 400.
        one.pitch = low * std::pow(high / low, dice.Between(0, 1));
      }
      piece.notes.push_back(one);
    }
  };
  if (rate > 0) {  // a shower of single sounds
    const float start = note.time, level = note.level;
    // The gaps average 1 / rate seconds, so rate 20 over 1 gives about 20 sounds. Here fade is the
    // factor per second; in a plain row below it is per step.
    for (float time = 0; time < over; time += dice.Between(0.2f, 1.8f) / rate) {
      note.time = start + time;
      note.level = level * dice.Between(0.35f, 1) * std::pow(fade, time);
      add(note, pitches[size_t(dice.Between(0, pitches.size() - 0.001f))]);
    }
  } else {
    for (const std::string& pitch : pitches) {
      // A dot sounds nothing but takes its time and fade: with every 0.1 and fade 0.5, the E4 in
      // C4 . E4 comes at 0.2 s with level 0.25.
      if (pitch != ".") add(note, pitch);
      note.time += every;
      note.level *= fade;
    }
  }
}

}  // namespace

const Voice& Script::FindVoice(const Line& line, std::string_view name) const {
  for (const Voice& voice : voices)
    if (voice.name == name) return voice;
  line.Fail(Cat("there is no voice \"", name, "\""));
}

void Script::Read(const std::string& file) {
  std::ifstream in(file);
  if (!in) throw std::runtime_error(Cat(file, ": can't be read"));
  enum class In { Nothing, Voice, Clip, Tune } inside = In::Nothing;
  std::optional<Tune> tune;
  Dice dice("");
  // Has to run before another piece is added, because Arrange writes to the last one.
  auto finish = [&] {
    if (tune) tune->Arrange(pieces.back());
    tune.reset();
  };
  int number = 0;
  for (std::string text; std::getline(in, text);) {
    Line line(Cat(file, ":", ++number), text);
    if (line.Empty()) continue;
    if (line.Next("voice")) {
      finish();
      voices.push_back({.name = line.Word()});
      ReadVoice(line, voices.back());
      inside = In::Voice;
    } else if (line.Next("clip")) {
      finish();
      pieces.push_back({.name = line.Word()});
      // Seeded by the clip's name, so changes in one clip leave the chance in others as it was.
      dice = Dice(pieces.back().name);
      inside = In::Clip;
    } else if (line.Next("tune")) {
      finish();
      pieces.push_back({.name = line.Word(), .loudness = -20, .stereo = true});
      tune.emplace();
      inside = In::Tune;
    } else if (inside == In::Voice) {
      ReadVoice(line, voices.back());
    } else if (inside == In::Nothing) {
      line.Fail("a voice, clip or tune should come first");
    } else if (line.Next("room")) {
      pieces.back().room = line.Number();
    } else if (line.Next("louder")) {
      pieces.back().loudness += line.Number();
    } else if (line.Next("varies")) {
      pieces.back().varies = line.Number();
    } else if (inside == In::Tune) {
      // The words above belong to clips and tunes alike and are tried first; a tune gets whatever
      // is left.
      tune->Read(line, *this);
    } else if (line.Next("loop")) {
      pieces.back().loop = line.Number();
    } else {
      ReadNotes(line, *this, pieces.back(), dice);
    }
  }
  finish();
}
