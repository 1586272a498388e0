/*
 * Turns a tune's lines into timed notes. Read collects tempo, sections and their order; Arrange
 * then walks through the order bar by bar, picks the chord for each step and appends the notes to
 * the piece. Tempo and swing are applied only then, so they hold for the whole tune, wherever they
 * are written. Arrange also sets the loop's length, which lets the last notes ring on into the
 * beginning.
 */
#include "tools/sounds/Tune.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/base/Text.h"

Tune::Chord Tune::ReadChord(const Line& line, const std::string& text) {
  static const std::map<std::string, std::vector<int>> kinds = {
      {"", {0, 4, 7}},       {"m", {0, 3, 7}},        {"7", {0, 4, 7, 10}},
      {"m7", {0, 3, 7, 10}}, {"maj7", {0, 4, 7, 11}}, {"6", {0, 4, 7, 9}},
      {"sus", {0, 5, 7}},    {"dim", {0, 3, 6}},      {"5", {0, 7, 12}}};
  size_t length = 0;
  Chord chord;
  chord.root = KeyOf(text, &length);
  auto kind = kinds.find(text.substr(std::min(length, text.size())));
  // Tests length instead of root, since Cb has root -1 and is still a chord.
  if (length == 0 || kind == kinds.end()) line.Fail(Cat("\"", text, "\" is no chord"));
  chord.tones = kind->second;
  return chord;
}

Tune::Step Tune::ReadStep(const Line& line, const std::string& text) {
  Step step;
  if (text == ".") return step;
  if (text == "-") {
    step.held = true;
    return step;
  }
  step.accent = text.back() == '!';
  for (const std::string& part : Split(step.accent ? text.substr(0, text.size() - 1) : text, '+')) {
    Tone tone;
    if (part != "x" && !ReadNumber(part, tone.degree)) tone.key = KeyOf(part);
    if (part != "x" && tone.degree < 1 && tone.key < 0) line.Fail(Cat("\"", part, "\" can't be played"));
    step.tones.push_back(tone);
  }
  return step;
}

const Tune::Section& Tune::Find(const Line& line, std::string_view name) const {
  for (const Section& section : sections_)
    if (section.name == name) return section;
  line.Fail(Cat("there is no section \"", name, "\""));
}

void Tune::Read(Line& line, const Script& script) {
  if (line.Next("tempo")) {
    tempo_ = line.Number();
  } else if (line.Next("swing")) {
    swing_ = line.Number();
  } else if (line.Next("beats")) {
    beats_ = int(line.Number());
  } else if (line.Next("section")) {
    sections_.push_back({.name = line.Word()});
  } else if (line.Next("order")) {
    while (!line.Empty()) {
      std::vector<Section> together;
      // Sections are copied here, so they have to be complete before the order line; what is added
      // to them later isn't heard in it.
      for (const std::string& name : Split(line.Word(), '+')) together.push_back(Find(line, name));
      order_.push_back(std::move(together));
    }
  } else if (sections_.empty()) {
    line.Fail("a section should come first");
  } else if (line.Next("chords")) {
    while (!line.Empty()) {
      auto& bar = sections_.back().chords.emplace_back();
      for (const std::string& text : Split(line.Word(), ',')) bar.push_back(ReadChord(line, text));
    }
  } else {
    Part part{.voice = &script.FindVoice(line, line.Word())};
    while (!line.Next(":")) {
      if (line.Next("level")) part.level = line.Number();
      else if (line.Next("pan")) part.pan = line.Number();
      else if (line.Next("from")) part.lowest = KeyOf(line.Word());
      else if (line.Next("close")) part.close = true;
      else line.Fail(Cat("\"", line.Word(), "\" isn't known before the bars"));
    }
    // The first bar exists even with no steps behind the colon, so Arrange can take bar numbers
    // modulo the bars.
    part.bars.emplace_back();
    while (!line.Empty()) {
      if (line.Next("|")) part.bars.emplace_back();
      else part.bars.back().push_back(ReadStep(line, line.Word()));
    }
    sections_.back().parts.push_back(std::move(part));
  }
}

// Degrees count through the chord's tones and go on an octave higher. With lowest 48 and a G major
// chord, degree 3 is 55 + 7 = 62; a close part moves that tone itself near lowest, to 50. Degree 4
// is the root again, at 67.
int Tune::KeyIn(const Chord& chord, const Part& part, int degree) {
  auto above = [&](int key) { return part.lowest + ((key - part.lowest) % 12 + 12) % 12; };
  const int count = int(chord.tones.size()), octave = (degree - 1) / count;
  const int tone = chord.tones[(degree - 1) % count];
  return (part.close ? above(chord.root + tone) : above(chord.root) + tone) + 12 * octave;
}

float Tune::SecondsAt(float beat) const {
  float whole = std::floor(beat), part = beat - whole, middle = 0.5f + swing_;
  // The middle of a beat moves while its ends stay: at tempo 120 and swing 0.1, beat 1.5 falls on
  // 1.6 * 0.5 = 0.8 s instead of 0.75.
  part = part < 0.5f ? part * 2 * middle : middle + (part - 0.5f) * 2 * (1 - middle);
  return (whole + part) * 60 / tempo_;
}

// A band sits further apart than a clip's sounds do: the same numbers reach nearly to the sides.
static float Seat(float pan) { return std::clamp(pan * 3, -0.9f, 0.9f); }

void Tune::Arrange(Piece& piece) const {
  Dice dice(piece.name);
  size_t first = 0;  // bar
  for (const auto& together : order_) {
    // Sections that play together share the longest row of chords, the first on a tie. Parts with
    // fewer bars repeat theirs until it ends.
    const auto* chords = &together[0].chords;
    for (const Section& section : together)
      if (section.chords.size() > chords->size()) chords = &section.chords;
    for (const Section& section : together)
      for (const Part& part : section.parts) {
        size_t last = 0;  // the notes of this part that a "-" makes longer start here
        for (size_t bar = 0; bar < chords->size(); ++bar) {
          const auto& steps = part.bars[bar % part.bars.size()];
          const auto& harmony = (*chords)[bar];
          for (size_t i = 0; i < steps.size(); ++i) {
            const Step& step = steps[i];
            const float beat = (first + bar) * beats_ + float(i) * beats_ / steps.size();
            const float time = SecondsAt(beat), until = SecondsAt(beat + float(beats_) / steps.size());
            // Stretches the tones of the last step up to this step's end. After a rest there is
            // none to stretch, so it stays silent.
            if (step.held) {
              for (size_t j = last; j < piece.notes.size(); ++j)
                piece.notes[j].length = until - piece.notes[j].time;
              continue;
            }
            last = piece.notes.size();
            // Nobody plays like a clock.
            const float late = dice.Between(0, 0.007f),
                        force = dice.Between(0.85f, 1) * (step.accent ? 1.3f : 1);
            // Steps share out a bar's chords evenly: of 8 steps with 2 chords, the first 4 take
            // the first. A tone with neither key nor degree gets key 57, 440 Hz.
            for (const Tone& tone : step.tones) {
              int key = tone.key >= 0 ? tone.key
                        : tone.degree > 0
                            ? KeyIn(harmony[i * harmony.size() / steps.size()], part, tone.degree)
                            : 57;
              piece.notes.push_back({part.voice, time + late, PitchOfKey(key), (until - time) * 0.95f,
                                     part.level * force, Seat(part.pan)});
            }
          }
        }
      }
    first += chords->size();
  }
  // Whole beats aren't swung, so the loop ends on the bar: 8 bars of 4 beats at tempo 120 make 16
  // s.
  piece.loop = SecondsAt(float(first * beats_));
}
