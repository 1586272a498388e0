#pragma once
// Reads the descriptions in assets/sounds: voices, clips and tunes. assets/sounds/voices.txt says how they
// are written.
#include <list>
#include <string>
#include <string_view>
#include <vector>

#include "tools/sounds/Synth.h"

// Words of one line, taken from the front. Whatever doesn't fit throws a text that names file and line.
class Line {
 public:
  Line(std::string where, std::string_view text);
  bool Empty() const { return at_ == words_.size(); }
  bool Next(std::string_view word);  // takes the word if it comes next
  std::string Word();
  float Number();
  [[noreturn]] void Fail(std::string_view what) const;

 private:
  std::string where_;
  std::vector<std::string> words_;
  size_t at_ = 0;
};

struct Piece {
  std::string name;
  float loudness = -19;  // decibels
  float room = 0.15f;
  float loop = 0;  // seconds after which it repeats; 0 ends when it has rung out
  bool stereo = false;
  float varies = 0;  // by how much its pitch differs each time it is played
  std::vector<Note> notes;
};

struct Script {
  std::list<Voice> voices;  // notes point to them
  std::vector<Piece> pieces;

  void Read(const std::string& file);
  const Voice& FindVoice(const Line& line, std::string_view name) const;
};

// "C#4", "Bb3" or a number of Hz.
float PitchOf(const Line& line, std::string_view text);
float PitchOfKey(int key);                                   // semitones above C0
int KeyOf(std::string_view text, size_t* length = nullptr);  // the other way round, -1 when it is no note
