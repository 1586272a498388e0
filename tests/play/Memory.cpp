// Whether the program grows as it is played.
#include <malloc.h>

#include "engine/app/Scenario.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Screen.h"
#include "tests/play/Diary.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

namespace {
constexpr int kIdle = 1000;  // frames, after which no picture is kept that does not show
constexpr int kSizes = 100;  // of a font; fewer stay open, and which ones is a matter of what was read last
constexpr double kGrowth = 1.1;

size_t BytesInUse() {
#if __has_feature(address_sanitizer)
  return __sanitizer_get_current_allocated_bytes();
#else
  const struct mallinfo2 heap = mallinfo2();
  return heap.uordblks + heap.hblkhd;
#endif
}
}  // namespace

// memory: the first time notes how much is in use; later, also after a restart, expects at most a tenth more.
// The pictures that show are most of it and would hide a leak, so the rest is judged by itself too.
static const bool added = Scenario::Add("memory", [](const std::string&) {
  for (int frame = 0; frame < kIdle; ++frame) Pictures::NextFrame();
  for (int size = 1; size <= kSizes; ++size) Fonts::Draw(0, ".", float(size), 0, false);
  for (int frame = 0; frame < 3; ++frame) Scenario::Frame(), Screen::Draw();
  const int all = int(BytesInUse() / 1024), rest = all - int(Pictures::Bytes() / 1024);
  Diary& diary = Diary::Get();
  if (!diary.firstMemory) diary.firstMemory = all, diary.firstRest = rest, diary.Save();
  const std::string told =
      Cat("Memory after ", int(Clock::Real() / 60), " minutes without a restart: ", all,
          " kB, without pictures ", rest, "; at first ", diary.firstMemory, " and ", diary.firstRest);
  Log(told);
  if (all > diary.firstMemory * kGrowth || rest > diary.firstRest * kGrowth) throw std::runtime_error(told);
});
