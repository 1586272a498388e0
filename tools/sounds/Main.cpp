// Makes the game's sounds from their descriptions: sounds FOLDER VOICES [DESCRIPTIONS...]
#include <algorithm>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <future>

#include "engine/base/Text.h"
#include "tools/sounds/Finish.h"
#include "tools/sounds/Script.h"

namespace {

// A loop keeps its given length; anything else lasts until its last note has rung out, plus 1.5 s
// for each unit of room, so the default 0.15 adds 0.225 s. The dice start from the piece's name,
// so a piece sounds the same whichever others are made along with it.
Samples Render(const Piece& piece) {
  float seconds = piece.loop;
  if (piece.loop == 0) {
    for (const Note& note : piece.notes) seconds = std::max(seconds, note.time + SecondsOf(note));
    seconds += piece.room * 1.5f;
  }
  Samples sound(size_t(seconds * SampleRate));
  Dice dice(piece.name);
  for (const Note& note : piece.notes) Play(note, piece.loop > 0, dice, sound);
  if (piece.room > 0) AddRoom(sound, piece.room, piece.loop > 0);
  Level(sound, piece.loudness);
  return sound;
}

}  // namespace

int main(int count, char** arguments) {
  try {
    const std::string folder = count > 1 ? arguments[1] : ".";
    std::filesystem::create_directories(folder);
    Script script;
    for (int i = 2; i < count; ++i) script.Read(arguments[i]);
    std::vector<std::future<void>> made;  // side by side
    for (const Piece& piece : script.pieces)
      made.push_back(std::async(std::launch::async, [&] {
        std::string file = Cat(folder, "/", piece.name, ".ogg");
        if (!Write(Render(piece), piece, file)) throw std::runtime_error(Cat(file, ": can't be written"));
      }));
    // get passes on what a thread threw. The futures left over still wait for their threads, which
    // read script.pieces, before that is destroyed.
    for (auto& piece : made) piece.get();
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
