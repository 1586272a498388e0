/*
 * Turns lengths of time into texts, draws a reward by weight, tells what a finish code asks for
 * and filters texts letter by letter. Time spans choose a format by their size and pass it to the
 * general filler. Both ways of telling how long ago something was share the same limits and differ
 * only in the clock. The text filters share one fixed locale, so their answers do not follow the
 * language of the device.
 */
#include "game/core/GameUtils.h"

#include <locale.h>
#include <wctype.h>

#include <algorithm>
#include <array>
#include <initializer_list>

#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Words.h"
#include "engine/objects/Scenes.h"
#include "game/core/TimeUtils.h"

namespace {
// Symbols and invisible marks among the letters that have at most four hexadecimal digits.
constexpr std::array<char16_t, 2> kSymbols[] = {
    {0xa6, 0xa6},     {0xa9, 0xa9},     {0xad, 0xae},     {0xb0, 0xb0},     {0x482, 0x482},
    {0x58d, 0x58e},   {0x600, 0x605},   {0x60e, 0x60f},   {0x61c, 0x61c},   {0x6dd, 0x6de},
    {0x6e9, 0x6e9},   {0x6fd, 0x6fe},   {0x70f, 0x70f},   {0x7f6, 0x7f6},   {0x890, 0x891},
    {0x8e2, 0x8e2},   {0x9fa, 0x9fa},   {0xb70, 0xb70},   {0xbf3, 0xbf8},   {0xbfa, 0xbfa},
    {0xc7f, 0xc7f},   {0xd4f, 0xd4f},   {0xd79, 0xd79},   {0xf01, 0xf03},   {0xf13, 0xf13},
    {0xf15, 0xf17},   {0xf1a, 0xf1f},   {0xf34, 0xf34},   {0xf36, 0xf36},   {0xf38, 0xf38},
    {0xfbe, 0xfc5},   {0xfc7, 0xfcf},   {0xfd5, 0xfd8},   {0x109e, 0x109f}, {0x1390, 0x1399},
    {0x166d, 0x166d}, {0x180e, 0x180e}, {0x1940, 0x1940}, {0x19de, 0x19ff}, {0x1b61, 0x1b6a},
    {0x1b74, 0x1b7c}, {0x200b, 0x200f}, {0x202a, 0x202e}, {0x2060, 0x206f}, {0x20e3, 0x20e3},
    {0x2100, 0x2101}, {0x2103, 0x2106}, {0x2108, 0x2109}, {0x2114, 0x2114}, {0x2116, 0x2117},
    {0x211e, 0x2123}, {0x2125, 0x2125}, {0x2127, 0x2127}, {0x2129, 0x2129}, {0x212e, 0x212e},
    {0x213a, 0x213b}, {0x214a, 0x214a}, {0x214c, 0x214d}, {0x214f, 0x214f}, {0x218a, 0x218b},
    {0x2195, 0x2199}, {0x219c, 0x219f}, {0x21a1, 0x21a2}, {0x21a4, 0x21a5}, {0x21a7, 0x21ad},
    {0x21af, 0x21cd}, {0x21d0, 0x21d1}, {0x21d3, 0x21d3}, {0x21d5, 0x21f3}, {0x2300, 0x2307},
    {0x230c, 0x231f}, {0x2322, 0x2328}, {0x232b, 0x237b}, {0x237d, 0x239a}, {0x23b4, 0x23db},
    {0x23e2, 0x244a}, {0x249c, 0x24e9}, {0x2500, 0x25b6}, {0x25b8, 0x25c0}, {0x25c2, 0x25f7},
    {0x2600, 0x266e}, {0x2670, 0x2767}, {0x2794, 0x27bf}, {0x2800, 0x28ff}, {0x2b00, 0x2b2f},
    {0x2b45, 0x2b46}, {0x2b4d, 0x2bff}, {0x2ce5, 0x2cea}, {0x2e50, 0x2e51}, {0x2e80, 0x2ffb},
    {0x3004, 0x3004}, {0x3012, 0x3013}, {0x3020, 0x3020}, {0x3036, 0x3037}, {0x303e, 0x303f},
    {0x3190, 0x3191}, {0x3196, 0x319f}, {0x31c0, 0x31e3}, {0x3200, 0x321e}, {0x322a, 0x3247},
    {0x3250, 0x3250}, {0x3260, 0x327f}, {0x328a, 0x32b0}, {0x32c0, 0x33ff}, {0x4dc0, 0x4dff},
    {0xa490, 0xa4c6}, {0xa828, 0xa82b}, {0xa836, 0xa837}, {0xa839, 0xa839}, {0xaa77, 0xaa79},
    {0xfd40, 0xfd4f}, {0xfdcf, 0xfdcf}, {0xfdfd, 0xfdff}, {0xfeff, 0xfeff}, {0xffe4, 0xffe4},
    {0xffe8, 0xffe8}, {0xffed, 0xfffd}};

locale_t Unicode() {
  static const locale_t locale = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  return locale;
}

// Letters beyond 0xffff all count as symbols, and so does what cannot be printed, such as a line
// break. The search finds the first range that ends at or after the letter, so the table must stay
// sorted and without overlaps: 0xae falls into {0xad, 0xae}, while 0xaf finds {0xb0, 0xb0}, which
// starts too late.
bool IsSymbol(char32_t letter) {
  if (letter > 0xffff || !iswprint_l(wint_t(letter), Unicode())) return true;
  auto range = std::ranges::lower_bound(kSymbols, letter, {}, [](const auto& symbols) { return symbols[1]; });
  return range != std::end(kSymbols) && letter >= (*range)[0];
}

// Months have 30 days and years 365, and the rest is dropped: 45 days are "a month ago". A count
// below two takes the form without a number, so a moment that lies ahead reads "a second ago".
std::string Ago(double seconds) {
  const int minutes = int(seconds / 60), hours = minutes / 60, days = hours / 24;
  auto text = [](int count, const char* one, const char* many) {
    return Words::Get(count < 2 ? one : many, {{"", Cat(count)}});
  };
  if (seconds < 60) return text(int(seconds), "a second ago", "{0} seconds ago");
  if (minutes < 60) return text(minutes, "a minute ago", "{0} minutes ago");
  if (hours < 24) return text(hours, "an hour ago", "{0} hours ago");
  if (seconds <= 30 * 86400) return text(days, "yesterday", "{0} days ago");
  if (seconds <= 365 * 86400) return text(days / 30, "a month ago", "{0} months ago");
  return text(days / 365, "a year ago", "{0} years ago");
}

bool IsOneOf(int code, std::initializer_list<int> codes) {
  return std::ranges::find(codes, code) != codes.end();
}
}  // namespace

// Goes from days down to seconds. A unit keeps only what the next larger one leaves over if that
// one stands in the format: "%hh:%mm" of 3725 seconds has 62 % 60 = 2 minutes and gives "01:02".
std::string GameUtils::GetTimeString(std::string_view format, int seconds) {
  struct Unit {
    const char* mark;
    int seconds, inNext;  // how long it is, and how many make the next larger one
  };
  std::string text(format);
  bool larger = false;  // the next larger unit stands in the text
  for (const Unit& unit :
       {Unit{"%d", 86400, 0}, Unit{"%h", 3600, 24}, Unit{"%m", 60, 60}, Unit{"%s", 1, 60}}) {
    int count = seconds / unit.seconds;
    if (larger) count %= unit.inNext;
    const std::string two = Cat(unit.mark, unit.mark[1]);
    // The doubled mark is looked for first, because "%h" is also found inside "%hh" and replacing
    // it there would leave a stray letter.
    const bool padded = text.find(two) != text.npos;
    larger = padded || text.find(unit.mark) != text.npos;
    ReplaceAll(text, padded ? two : unit.mark, Cat(padded && count <= 9 ? "0" : "", count));
  }
  return text;
}

// Parts that are zero are left out: 3605 seconds are "1h5s", and 0 gives an empty text.
std::string GameUtils::GetTimeString(int seconds) {
  std::string text;
  if (int hours = seconds / 3600) text += Cat(hours, "h");
  if (int minutes = seconds % 3600 / 60) text += Cat(minutes, "m");
  if (int rest = seconds % 60) text += Cat(rest, "s");
  return text;
}

std::string GameUtils::GetTimeStringByTimeSpan(double seconds) {
  if (seconds < 1) return {};
  // Of three equal letters, two belong to the mark and the third stays as the unit. Exactly 86400
  // seconds still take the hours, as "24h00m".
  const char* format = seconds > 86400   ? "%ddd%hhh"
                       : seconds >= 3600 ? "%hhh%mmm"
                       : seconds >= 60   ? "%mmm%sss"
                                         : "%sss";
  return GetTimeString(format, int(seconds));
}

std::string GameUtils::TimeAgo(DateTime when) { return Ago(DateTime::Now() - when); }
std::string GameUtils::TimeAgo2(DateTime when) { return Ago(TimeUtils::GetStableServerTime() - when); }

// Weights are shares of a hundred. With weights 20 and 30, a draw of 35 leaves 15 after the first
// and falls below zero at the second; a draw of 50 or more wins nothing.
GameRewards GameUtils::RandomByWeight(const GameRewards& rewards) {
  int draw = Random::Range(0, 100);
  for (const GameRewardItem& item : rewards.config)
    if ((draw -= item.weight) < 0) return {{item}};
  return {};
}

// Gives the first match as a pointer into the caller's vector, which holds only until that vector
// changes, or null.
const GameRewardItem* GameUtils::FindGameRewardItem(const std::vector<GameRewardItem>& items,
                                                    REWARD_TYPE type) {
  auto found = std::ranges::find(items, int(type), &GameRewardItem::type);
  return found == items.end() ? nullptr : &*found;
}

// One code carries a goal and its conditions together, so several of these can hold at once: 20 is
// hard, timed, no burnt and no trash, yet none of coin, dish or like.
bool GameUtils::IsLevelCoin(int code) { return (code >= 1 && code <= 8) || (code >= 15 && code <= 18); }
bool GameUtils::IsLevelDish(int code) { return code >= 21 && code <= 32; }
bool GameUtils::IsLevelLike(int code) { return code >= 33 && code <= 44; }
bool GameUtils::IsHardLevel(int code) { return code >= 15 && code <= 20; }
bool GameUtils::IsLevelTimer(int code) {
  return IsOneOf(code, {2, 4, 5, 6, 10, 13, 14, 17, 18, 20, 22, 24, 25, 26, 31, 32, 34, 36, 37, 38, 43, 44});
}
bool GameUtils::IsLevelNoBurnt(int code) {
  return IsOneOf(code, {4, 8, 11, 13, 15, 18, 19, 20, 24, 28, 29, 32, 36, 40, 41, 44});
}
bool GameUtils::IsLevelNoTrash(int code) {
  return IsOneOf(code, {5, 7, 12, 14, 16, 17, 19, 20, 25, 27, 30, 31, 37, 39, 42, 43});
}
bool GameUtils::IsLevelNoCustomerLeave(int code) {
  return IsOneOf(code, {3, 6, 15, 16, 17, 18, 23, 26, 29, 30, 31, 32, 35, 38, 41, 42, 43, 44});
}

std::string GameUtils::GetCurrentScene() { return Scenes::Current(); }
// Width over height, for a screen that lies on its side: 4:3 is 1.33 and counts, 16:9 is 1.78 and
// does not.
bool GameUtils::IsScreenIpad() {
  const Vec2 screen = Camera::ScreenSize();
  return screen.x / screen.y < 1.65f;
}

std::string GameUtils::RemoveEmoji(std::string_view text) {
  std::string kept;
  // NextLetter moves the position on, so the loop needs no step of its own.
  for (size_t at = 0; at < text.size();)
    if (char32_t letter = NextLetter(text, at); !IsSymbol(letter)) AddLetter(kept, letter);
  return kept;
}

bool GameUtils::HasSpecialChars(std::string_view text) {
  for (size_t at = 0; at < text.size();) {
    const wint_t letter = wint_t(NextLetter(text, at));
    // The no-break space is named because iswspace_l need not count it as a blank.
    const bool isBlank = iswspace_l(letter, Unicode()) || letter == 0xa0;
    if (letter > 0xffff || (!isBlank && !iswalnum_l(letter, Unicode()))) return true;
  }
  return false;
}
