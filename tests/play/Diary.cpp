/*
 * Records how a playthrough goes and judges its balance. The Note methods add to the last entry of
 * stays, the current restaurant, while popups gather in sinceLevel until an attempt or a night
 * ends the break. One shared Diary is read from the data folder on first use; notes change it in
 * memory, and Save must be called before they reach the file. The scenario prints each stay and
 * throws when a bound is exceeded.
 */
#include "tests/play/Diary.h"

#include <algorithm>
#include <cstdio>

#include "engine/app/Scenario.h"
#include "engine/storage/Files.h"
#include "game/upgrades/UpgradeItem.h"

namespace {
constexpr int kLevelsBetweenSame = 5;  // popup, on average

std::string Path() { return Files::Data() + "/diary.json"; }

std::string Told(const std::vector<std::string>& names) {
  // Two names A and B give "2: A, B", and an empty list gives "0". Comparing addresses finds the
  // first entry even when a name occurs twice.
  std::string text = Cat(names.size());
  for (const std::string& name : names) text += Cat(&name == &names[0] ? ": " : ", ", name);
  return text;
}

std::string Told(const std::map<std::string, int>& counts) {
  std::string text;
  for (const auto& [name, count] : counts) text += Cat(text.empty() ? "" : ", ", name, " ", count);
  return text;
}

struct PriceList {
  int steps = 0, coins = 0, bought = 0;

  explicit PriceList(int restaurant) {
    // Each level below the full one is a step, priced by the row that follows it. An item now at
    // level 3 adds two bought steps, from 1 to 2 and from 2 to 3.
    for (const UpgradeItem& item : UpgradeItem::Of(restaurant))
      for (int level = 1; !item.IsFullAt(level); ++level)
        ++steps, coins += item.RowsAt(level).next->Price, bought += level < item.Level();
  }
};

void Print(int restaurant, const Diary::Stay& stay) {
  const PriceList prices(restaurant);
  std::printf(
      "Restaurant %d: arrives on day %d with %d coins and %d gems; buys %d of %d upgrades, which cost %d\n"
      "  %d attempts, %d lost, %d continued, at most %d for a star\n"
      "  %d popups, %d of them offers; and %d times the tournament's board\n"
      "  most between two levels %s\n"
      "  most before a day's first level %s\n",
      restaurant, stay.day, stay.coins, stay.gems, stay.upgrades, prices.steps, prices.coins, stay.attempts,
      stay.lost, stay.continued, stay.mostTries, stay.popups, stay.offers, stay.boards,
      Told(stay.worstBreak).c_str(), Told(stay.worstStart).c_str());
}

std::string FaultsOf(int restaurant, const Diary::Stay& stay) {
  const PriceList prices(restaurant);
  const double worth = stay.coins + stay.gems * ConnectDB::LstGemMapConvert.at(restaurant).Value;
  // As a double it keeps the shares below from being cut to whole numbers. With no attempts and
  // nothing lost, 0 / 0 is NaN, which exceeds no bound.
  const double attempts = stay.attempts;
  // A value equal to its limit still passes: 5 lost of 20 attempts is 0.25 and fine, 6 is 0.3 and
  // a fault. The limit of 1 for the first restaurant cannot be exceeded, since bought steps are a
  // part of all steps.
  const struct {
    const char* what;
    double is, most;
  } bounds[] = {
      {"stuck: tries for one star", double(stay.mostTries), 4},
      {"stuck: share of the attempts that are lost", stay.lost / attempts, 0.25},
      {"stuck: share of the upgrades that stay out of reach", 1 - double(stay.upgrades) / prices.steps, 0.5},
      {"rich: share of all prices that the coins pay on arrival", double(stay.coins) / prices.coins, 0.3},
      {"rich: the same with all gems", worth / prices.coins, 0.6},
      // The donut shop is played for all stars.
      {"rich: share of the upgrades that are bought", double(stay.upgrades) / prices.steps,
       restaurant == 1 ? 1 : 0.9},
      {"pestered: popups between two levels", double(stay.worstBreak.size()), 5},
      {"pestered: popups before a day's first level", double(stay.worstStart.size()), 7},
      {"pestered: popups a level", stay.popups / attempts, 1.4},
      {"pestered: offers a level", stay.offers / attempts, 0.9}};  // some come by chance
  std::string faults;
  for (const auto& [what, is, most] : bounds)
    if (is > most) faults += Cat("\n  restaurant ", restaurant, ", ", what, ": ", is, ", at most ", most);
  return faults;
}
}  // namespace

Diary& Diary::Get() {
  // The initialiser runs once, so later changes to the file by others go unnoticed. Without a file
  // the diary starts from the defaults of its fields.
  static Diary diary = [] {
    Diary read;
    if (Files::Exists(Path())) FromJson(Json::Parse(*Files::Read(Path())), read);
    return read;
  }();
  return diary;
}

void Diary::Save() { Files::Write(Path(), ToJson(*this).Print()); }

Diary::Stay& Diary::Here() {
  // The first stay opens at the first note and takes the coins and gems held at that moment as
  // those on arrival.
  if (stays.empty()) stays.push_back({day, GameConstan::GetCoin(), GameConstan::GetGem()});
  return stays.back();
}

void Diary::NotePopup(const std::string& name, bool offer) {
  Log(Cat("diary: meets ", name));
  ++met[name], ++Here().popups, Here().offers += offer;
  sinceLevel.push_back(name);
}

void Diary::EndBreak() {
  // Relies on attemptsToday as it was during the break: zero means that the day's first level was
  // still to come. A break of equal length does not replace the earlier one.
  auto& worst = attemptsToday ? Here().worstBreak : Here().worstStart;
  if (sinceLevel.size() > worst.size()) worst = sinceLevel;
  sinceLevel.clear();
}

void Diary::NoteNights(int count) {
  // Has to precede the reset of attemptsToday, or popups after the day's last level would count as
  // popups before a first one.
  EndBreak();
  day += count, attemptsToday = 0;
}

void Diary::NoteAttempt(bool awake) {
  // Has to precede the increment, or the break before the day's first level would be filed under
  // worstBreak.
  EndBreak();
  ++attemptsToday;
  // A drowsy attempt ends the break and counts for the day, but leaves the stay and the tries
  // untouched.
  if (!awake) return void(++did["drowsy attempts"]);
  Stay& stay = Here();
  const std::string name = Cat(GameSetting::IDWorldMap, "-", GameSetting::LevelName());
  // The same name three times in a row gives 3 tries; a different name in between starts again at
  // 1.
  if (std::exchange(star, name) != name) tries = 0;
  ++tries;
  ++stay.attempts;
  stay.mostTries = std::max(stay.mostTries, tries);
  // The number of stays is the number of the current restaurant; Here has made sure that it is at
  // least 1.
  stay.upgrades = PriceList(int(stays.size())).bought;
  Log(Cat("diary: day ", day, ", level ", name, ", ", GameConstan::GetCoin(), " coins, ",
          GameConstan::GetGem(), " gems, ", GameConstan::GetHeart(), " lives, ", stay.upgrades, " upgrades"));
}

// diary: prints it, and fails where the traveller was stuck, rich beyond need or pestered.
// diary tells of WelcomeBack, ran out of lives: expects these in it.
static const bool added = Scenario::Add("diary", [](const std::string& rest) {
  const Diary& diary = Diary::Get();
  // This form checks that each listed name was met or done, and returns without judging the
  // balance.
  if (constexpr std::string_view tells = "tells of "; rest.starts_with(tells)) {
    for (const std::string& one : Split(rest.substr(tells.size()), ','))
      if (const std::string name(Trim(one)); !diary.met.contains(name) && !diary.did.contains(name))
        throw std::runtime_error("the diary tells nothing of " + name);
    return;
  }
  std::string faults;
  int attempts = 0;
  for (int restaurant = 1; const Diary::Stay& stay : diary.stays) {
    Print(restaurant, stay);
    faults += FaultsOf(restaurant++, stay);
    attempts += stay.attempts;
  }
  std::puts(Cat("Came unasked: ", Told(diary.met), "\nBesides: ", Told(diary.did)).c_str());
  // With 40 attempts a popup may come 8 times, as 8 * 5 is not above 40; the ninth is a fault.
  for (const auto& [name, count] : diary.met)
    if (count * kLevelsBetweenSame > attempts)
      faults += Cat("\n  pestered: ", name, " came ", count, " times in ", attempts, " attempts");
  // Flushed before the throw, so that the report is out by the time the error is handled.
  std::fflush(stdout);
  if (!faults.empty()) throw std::runtime_error("the balance is off:" + faults);
});
