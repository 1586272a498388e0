/*
 * Cleans a chat text in up to four passes, one for each bit set in `checkers`. A pass uses
 * ChangeRuns to cut the text into runs of one class of characters and swaps each run for what its
 * function returns; everything between the runs is copied as it is. Only the pass for bad words
 * needs the tables that Init loads.
 */
#include "game/social/chat/WordFilterManager.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/data/ConnectDB.h"

namespace {
constexpr size_t mostCapitals = 4, mostMarks = 3;  // in a row

bool IsCapital(char c) { return c >= 'A' && c <= 'Z'; }
bool IsMark(char c) { return std::string_view("!?.,;:").find(c) != std::string_view::npos; }
// The high bit marks the bytes of letters beyond ASCII in UTF-8, so such letters don't split a
// word. Digits do.
bool IsInWord(char c) { return IsCapital(c) || (c >= 'a' && c <= 'z') || (c & 0x80); }
bool IsInAddress(char c) { return c != ' '; }

std::string Stars(std::string_view word) { return std::string(CountLetters(word), '*'); }

// Hands each longest run of such characters to `change`.
std::string ChangeRuns(std::string_view text, bool (*belongs)(char),
                       std::string (*change)(std::string_view)) {
  std::string changed;
  for (auto at = text.begin(); at != text.end();) {
    const auto end = std::find_if_not(at, text.end(), belongs);
    if (end == at) changed += *at++;
    else changed += change({std::exchange(at, end), end});
  }
  return changed;
}

std::string HideAddress(std::string_view word) {
  const std::string lower = Lower(word);
  bool isAddress = lower.find("://") != lower.npos || lower.starts_with("www.");
  for (std::string_view ending : {".com", ".net", ".org", ".info", ".io", ".gg", ".ly", ".de", ".ru", ".fr"})
    for (size_t at = 1; (at = lower.find(ending, at)) != lower.npos; at += ending.size())
      isAddress |= lower[at - 1] != '.' && !IsInWord(lower[at + ending.size()]);
  return isAddress ? Stars(word) : std::string(word);
}

std::string HideBadWord(std::string_view word) {
  const std::string lower = Lower(word);
  for (const std::string& source : WordFilterManager::listFilterWords)
    for (std::string_view bad : WordFilterManager::listFilterSources[source])
      if (bad.ends_with('*') ? lower.starts_with(bad.substr(0, bad.size() - 1)) : lower == bad)
        return Stars(word);
  return std::string(word);
}

// Five capitals in a row, as in "HELLO", become small; the four of "STOP" stay.
std::string Calm(std::string_view run) { return run.size() > mostCapitals ? Lower(run) : std::string(run); }
std::string Shorten(std::string_view run) { return std::string(run.substr(0, mostMarks)); }
}  // namespace

void WordFilterManager::Init() {
  if (listFilterSources.empty()) listFilterSources = ConnectDB::Load<decltype(listFilterSources)>("BadWords");
  // Names already listed are skipped, so calling Init again adds no duplicates.
  for (const auto& [name, words] : listFilterSources)
    if (!std::ranges::count(listFilterWords, name)) listFilterWords.push_back(name);
}

std::string WordFilterManager::Replace(std::string_view text, int checkers) {
  std::string clean(text);
  // Addresses are judged on everything between two spaces, and the whole piece turns to stars. A
  // star belongs to none of the later classes, so the other passes leave it alone.
  if (checkers & DomManager) clean = ChangeRuns(clean, IsInAddress, HideAddress);
  if (checkers & BadwordManager) clean = ChangeRuns(clean, IsInWord, HideBadWord);
  if (checkers & CapsManager) clean = ChangeRuns(clean, IsCapital, Calm);
  if (checkers & PuncManager) clean = ChangeRuns(clean, IsMark, Shorten);
  return clean;
}
