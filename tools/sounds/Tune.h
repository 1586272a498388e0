#pragma once
// Music as it is written down: sections of bars, played one after another and on top of each other.
#include "tools/sounds/Script.h"

class Tune {
 public:
  void Read(Line& line, const Script& script);  // a line that belongs to it
  void Arrange(Piece& piece) const;             // adds its notes and the length of its loop

 private:
  struct Chord {
    int root = 0;            // semitones above C
    std::vector<int> tones;  // semitones above the root
  };
  struct Tone {
    int key = -1;    // written as a note, else
    int degree = 0;  // counted up the chord from 1; 0 is the voice's own pitch, for drums
  };
  struct Step {
    std::vector<Tone> tones;  // none is a rest
    bool held = false, accent = false;
  };
  struct Part {
    const Voice* voice = nullptr;
    float level = 1, pan = 0;
    int lowest = 48;     // chords are counted from here
    bool close = false;  // keeps them within the octave above
    std::vector<std::vector<Step>> bars;
  };
  struct Section {
    std::string name;
    std::vector<std::vector<Chord>> chords;  // for each bar
    std::vector<Part> parts;
  };

  static Chord ReadChord(const Line& line, const std::string& text);
  static Step ReadStep(const Line& line, const std::string& text);
  static int KeyIn(const Chord& chord, const Part& part, int degree);
  const Section& Find(const Line& line, std::string_view name) const;
  float SecondsAt(float beat) const;  // swings

  float tempo_ = 100, swing_ = 0;
  int beats_ = 4;
  std::vector<Section> sections_;
  std::vector<std::vector<Section>> order_;
};
