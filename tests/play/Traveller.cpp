// An average person who plays the whole game, one sitting a day, and pays no money. Reads the
// game's state as a player reads the screen, but changes it by taps alone. With HASTE=1 in the environment
// it is one who taps whatever takes taps in its first moment.
#include <algorithm>

#include "engine/app/Inspection.h"
#include "engine/app/Lookup.h"
#include "engine/app/Scenario.h"
#include "engine/draw/Screen.h"
#include "engine/network/SocketIo.h"
#include "game/app/LoadingNew.h"
#include "game/level/GameManage.h"
#include "game/levelflow/ContinueOffer.h"
#include "game/levelflow/LevelScreen.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/Landmark.h"
#include "game/map/path/ManageLevel.h"
#include "game/map/path/MysteryGift.h"
#include "game/map/path/ObjectMap.h"
#include "game/rewards/achievementNotice.h"
#include "game/tutorial/MoreTutorialBase.h"
#include "game/tutorial/TutorialManage.h"
#include "game/upgrades/PopupUpgrade.h"
#include "tests/play/Claims.h"
#include "tests/play/Diary.h"
#include "tests/play/Finger.h"
#include "tests/play/Follow.h"
#include "tests/play/Level.h"
#include "tests/play/Player.h"

namespace {
// Seconds.
constexpr double kGlance = 0.4, kRead = 1.2;
constexpr double kCalm = 5;     // on the map, until nothing more is expected to open by itself
constexpr double kStuck = 600;  // without a level, a night or the goal

const bool hasty = std::getenv("HASTE");

constexpr int kSitting = 9;                               // attempts a day
constexpr int kEvening = 18;                              // o'clock, when it begins
constexpr int kHopeless = 12;                             // tries for one star
constexpr float kNearly = 0.8f;                           // of the goal: worth going on
constexpr double kPractice = 0.03, kMostPractice = 0.15;  // how much faster with each try of the same star

class Traveller {
 public:
  int starsUpTo = 0;    // level: once that is won, comes back for all stars
  bool drowsy = false;  // too slow to win

  // Plays, and sleeps between the sittings, until this holds on a calm map.
  void Travel(const std::function<bool()>& arrived) {
    arrived_ = arrived;
    Scenario::Do("limit 3000");
    Scenario::Do("speed 3");
    SocketIo::lockstepInterval = 5;  // nobody chats
    for (const int errors = ErrorCount(); !resting_;) {
      if (ErrorCount() > errors) throw std::runtime_error("an error was logged");
      if (Clock::Real() > progress_ + kStuck)
        throw std::runtime_error(Cat("stuck at ", front_ ? front_->object().Path() : Scenes::Current()));
      Step();
    }
    diary_.Save();
  }

  // Until the evening so many days later.
  void Sleep(int days) {
    const DateTime now = DateTime::Now();
    Scenario::Do("pause");
    Scenario::Do(Cat("later ", now.Date().AddDays(days + kEvening / 24.0) - now, " seconds"));
    Scenario::Do("resume");
    diary_.NoteNights(days);
    diary_.Save();
    progress_ = calm_ = Clock::Real();
    errands_ = 0;
  }

  static bool HasLife() { return GameConstan::GetHeart() > 0 || GameSetting::CheckImmortalHeart(); }

 private:
  enum Kind {
    Way,    // belongs to playing, or follows from a tap
    News,   // a gift or an event
    Offer,  // wants money, time or praise
    Board,  // of a tournament, which leads from each win to the next level
  };
  struct Known {
    std::string_view component;
    Kind kind;
    void (Traveller::*answer)(Object& screen) = &Traveller::Leave;
  };
  static const Known known[];

  // ---- Looking ----

  void Step() {
    if (!lesson_ && !learns_.empty())
      ++diary_.did[Cat(std::exchange(learns_, {}), " brings ", CountBoosters() - owned_)];
    if (TutorialManage::IsRunning() && !IsCooking()) return calm_ = Clock::Real(), Learn();
    const auto [component, screen] = Front();
    const bool isNew = std::exchange(front_, component) != component;
    if (screen) {
      if (isNew) return Meet(*component, *screen);
      (this->*screen->answer)(component->object());
    } else if (IsCooking()) {
      Cook();
    }
    if (screen || !ManageLevel::Instance || LoadingNew::isStartLoading || achievementNotice::Showing)
      calm_ = Clock::Real();
    else if (Clock::Real() > calm_ + kCalm || IsTempted()) OnMap(), calm_ = Clock::Real() - kCalm + kRead;
    Pause(kGlance);
  }

  static void Pause(double seconds) { hasty ? Scenario::Frame() : Scenario::Wait(seconds); }

  // The journey goes on from a calm map, whoever makes it.
  bool IsTempted() const {
    return hasty && !arrived_() &&
           Inspection::TakesTap(ManageLevel::Instance->grid->GetAbove<ScrollView>()->object());
  }

  // The diary tells when a lesson came, and how many boosters it brought.
  void Learn() {
    if (const auto& lessons = TutorialManage::Instance->lessons; !lesson_ && !lessons.empty())
      if ((lesson_ = dynamic_cast<MoreTutorialBase*>(lessons[0].Get())))
        learns_ = Cat(NameOf(lesson_->type), " at ", GameData::OnGetLevel()), owned_ = CountBoosters();
    FollowHand();
  }

  static int CountBoosters() {
    int count = 0;
    for (int booster = 1; booster <= 26; ++booster)
      if (BOOST_TYPE type; FindBooster(booster, type)) count += DataManager::m_DataCurrency.GetBooster(type);
    return count;
  }

  // What covers the middle of the screen.
  static std::pair<Component*, const Known*> Front();

  void Meet(Component& component, const Known& screen) {
    std::erase_if(seen_, [](const Ref<Component>& one) { return !one || !one->object().IsShown(); });
    if (!std::ranges::count(seen_, &component, &Ref<Component>::Get)) {
      seen_.push_back(component);
      const std::string name(component.Info().name);
      if (screen.kind == Way || std::exchange(asked_, false)) ++diary_.did[name];
      else if (screen.kind == Board) ++diary_.Here().boards;
      else diary_.NotePopup(name, screen.kind == Offer);
    }
    Pause(kRead);
    Draw();
  }

  // Drawing takes longer than playing. A level a day shows all kitchens and most popups.
  void Draw() const {
    if (diary_.attemptsToday == 1) Screen::Draw();
  }

  bool IsDone() const { return arrived_() || diary_.attemptsToday >= kSitting || !HasLife(); }

  // ---- The map ----

  int NextLevel() const {
    const int world = GameSetting::IDWorldMap;
    for (int level = 1; level <= starsUpTo && starsUpTo < GameData::OnGetLevel(); ++level)
      if (DataManager::GetLevelStage(world, level) < 3) return level;
    return KeyGates::LevelForKey();
  }

  void OnMap() {
    asked_ = false;
    if (IsDone()) {
      if (RunErrand()) return;
      if (!HasLife()) ++diary_.did["ran out of lives"];
      if (arrived_()) return void(resting_ = true);
      return Sleep(1);
    }
    ObjectMap& places = *ObjectMap::Instance;
    const int world = GameSetting::IDWorldMap, level = NextLevel();
    const KeyGate* gate = KeyGates::Next();
    if (!level || DataManager::GetWorldMapKeys(world) == LevelCount(world))
      return void(Finger::ScrollAndTap(places.btnNextWorld->object()));
    if (gate && gate->level == level && !gate->restaurant)
      if (Landmark* landmark = places.GetLandmark(gate->landmark); landmark && landmark->btnLandMark->IsOn())
        return void(Finger::ScrollAndTap(landmark->btnLandMark->object()));
    for (const Ref<Object>& button : places.lstDownloadBtn)
      if (button && button->IsShown()) return void(Finger::ScrollAndTap(button));
    Finger::ScrollAndTap(ManageLevel::Instance->Node(level - 1)->btnClick->object());
  }

  // Before leaving: a look behind each button that has a badge.
  bool RunErrand() {
    constexpr const char* buttons[] = {"Tasks", "SeasonPass", "Festival", "Achievements"};
    while (errands_ < std::size(buttons)) {
      const std::string name = buttons[errands_];
      if (name == "Achievements" && !Lookup::Find(name) && Lookup::Find("Menu/Badge"))
        return Finger::Tap(Lookup::Find("Menu")), true;
      ++errands_;
      if (Object* badge = Lookup::Find(name + "/Badge"); badge && Finger::Tap(badge->Parent()))
        return asked_ = true;
    }
    return false;
  }

  // ---- Levels ----

  void Prepare(Object& screen) {
    const LevelChoice& level = screen.GetBelow<LevelScreen>()->about;
    const bool wanted = !ManageLevel::Instance || level.level == NextLevel();
    if (IsDone() || !wanted) return Leave(screen);
    if (size_t(level.Restaurant()) > diary_.stays.size())
      diary_.stays.push_back({diary_.day, GameConstan::GetCoin(), GameConstan::GetGem()});
    if (!CanBuyUpgrade(level.Restaurant()) || !Finger::Tap(screen, {"Upgrade"}))
      Finger::Tap(screen, {"Play"});
  }

  void Upgrade(Object& screen) {
    if (CanBuyUpgrade(PopupUpgrade::Instance->restaurant)) Scenario::Do("shop");
    else Leave(screen);
  }

  static bool IsCooking() {
    return GameManage::Instance && GameSetting::isStartGame && !GameManage::Instance->_endGame &&
           !LoadingNew::isStartLoading;
  }

  void Cook() {
    if (std::exchange(kitchen_, GameManage::Instance) != GameManage::Instance) {
      diary_.NoteAttempt(!drowsy);
      if (diary_.tries > kHopeless) throw std::runtime_error("stuck at level " + diary_.star);
      player_.person = Person(drowsy ? kDrowsy : kAverage, unsigned(Random::Range(0, 1 << 20)));
      player_.person.practice = std::min(kMostPractice, kPractice * (diary_.tries - 1));
      progress_ = Clock::Real();
      continued_ = false;
    }
    constexpr float between = 20;  // seconds, of two pictures
    player_.Play(between, [] { return GameSetting::isOnPause && Object::FindAny<ContinueOffer>(); });
    Draw();
  }

  // Once, and only when little is missing.
  void GoOnOrGiveUp(Object& screen) {
    const bool nearly = float(GameSetting::GoalCount()) >= kNearly * float(GameSetting::GOAL);
    const bool affordable = GameConstan::GetGem() >= GameSetting::PriceBoost_7;
    if (nearly && !drowsy && !continued_ &&
        (Finger::Tap(screen, {"Use"}) || (affordable && Finger::Tap(screen, {"Buy"}))))
      continued_ = true, ++diary_.Here().continued;
    else Leave(screen);
  }

  void Lose(Object& screen) {
    Log(Cat("diary: lost with ", GameSetting::GoalCount(), " of ", GameSetting::GOAL));
    if (Finger::Tap(screen, {IsDone() ? "Close" : "Retry"})) diary_.Here().lost += !drowsy;
  }

  // ---- Popups ----

  void Leave(Object& screen) {
    Finger::Tap(screen, {"TapBox", "Continue", "Close", "Leave", "OK", "GiveUp", "CloseUpgrades",
                         "CloseTeams", "Go"});
  }
  void Take(Object& screen) { Finger::Tap(screen, {"Accept", "Claim", "Unlock"}); }
  void Await(Object&) {}
  void Astray(Object&) { throw std::runtime_error("the map has led to a gate that can't be opened"); }
  void PutOff(Object& screen) { Finger::Tap(screen, {"Later"}); }

  void OpenBox(Object& screen) {
    if (MysteryGift::Instance->FreeClaim) Finger::Tap(screen, {"Open"});
    else if (!MysteryGift::Instance->Rewarding) Leave(screen);
  }

  void ClaimAll(Object& screen) {
    if (Finger::Tap(screen, {"Continue"})) return;  // an explanation
    Button* due = NextClaim(screen);
    if (!due) return Leave(screen);
    const std::string what = Cat("claimed at ", front_->Info().name);
    if (Finger::ScrollAndTap(due->object())) ++diary_.did[what];
    Pause(kRead);
  }

  Diary& diary_ = Diary::Get();
  Player player_;
  std::function<bool()> arrived_;
  Ref<Component> front_;
  std::vector<Ref<Component>> seen_;                // and still open
  Ref<MoreTutorialBase> lesson_;                    // of the map
  std::string learns_;                              // from it
  int owned_ = 0;                                   // boosters, before it
  Ref<GameManage> kitchen_;                         // of the last attempt
  double calm_ = Clock::Real(), progress_ = calm_;  // since when the map is free; the last attempt or night
  size_t errands_ = 0;                              // that were run today
  bool asked_ = false;                              // for the next popup
  bool continued_ = false, resting_ = false;
};

// The first row that fits counts.
const Traveller::Known Traveller::known[] = {{"PolycyControl", Way, &Traveller::Take},
                                             {"LevelScreen", Way, &Traveller::Prepare},
                                             {"PopupUpgrade", Way, &Traveller::Upgrade},
                                             {"GameWin", Way},
                                             {"ContinueOffer", Way, &Traveller::GoOnOrGiveUp},
                                             {"DontGiveUp", Way},
                                             {"LevelFailed", Way, &Traveller::Lose},
                                             {"GoalController", Way, &Traveller::Await},
                                             {"IAPAds", Way},
                                             {"UIProfile", Way},
                                             {"SelfDestroy", Way, &Traveller::Await},
                                             {"DownloadPopup", Way, &Traveller::Await},
                                             {"UnlockNewWorld", Way, &Traveller::Take},
                                             {"FindKey", Way, &Traveller::Astray},
                                             {"NewRestaurant", Way},
                                             {"MysteryGift", Way, &Traveller::OpenBox},
                                             {"WelcomeBack", News},
                                             {"FoodTournamentReward", News},
                                             {"BoxReward2020", Way},
                                             {"RewardPopupSSP", Way},
                                             {"BoxRewardSSP", Way},
                                             {"TutorialReplayPopup", Way},
                                             {"ShopController", Way},
                                             {"UISocialHandle", Way},
                                             {"DailyBonusController", News, &Traveller::Take},
                                             {"DailyTaskController", News, &Traveller::ClaimAll},
                                             {"SeasonPassControl", News, &Traveller::ClaimAll},
                                             {"FoodFestController", News, &Traveller::ClaimAll},
                                             {"AchievementControl", News, &Traveller::ClaimAll},
                                             {"FoodTournament", News},
                                             {"EventLeaderboard", Board},
                                             {"FullStar", News},
                                             {"ServiceCard", Offer, &Traveller::Await},
                                             {"RateScript", Offer, &Traveller::PutOff},
                                             {"PopupBase", Offer}};

std::pair<Component*, const Traveller::Known*> Traveller::Front() {
  const std::vector<Ref<Component>> hits = Screen::At(Screen::Size() * 0.5f);
  for (const Known& screen : known) {
    const TypeInfo* type = FindComponentType(screen.component);
    if (!type) throw std::runtime_error(Cat("there is no component ", screen.component));
    if (Component* found = hits.empty() ? nullptr : hits[0]->object().GetAbove(*type))
      return {found, &screen};
  }
  return {};
}
}  // namespace

// travel 1 30: until all keys up to level 30 of world 1 are won. With `stars` at the end, all stars too.
// travel drowsy: until no life is left.
static const bool travel = Scenario::Add("travel", [](const std::string& rest) {
  std::vector<std::string> words = Split(rest, ' ');
  words.resize(3);
  const int world = IntOf(words[0]), last = IntOf(words[1]);
  Traveller traveller;
  traveller.drowsy = words[0] == "drowsy";
  traveller.starsUpTo = words[2] == "stars" ? last : 0;
  traveller.Travel([&] {
    if (traveller.drowsy) return !Traveller::HasLife();
    for (int level = 1; level <= traveller.starsUpTo; ++level)
      if (DataManager::GetLevelStage(world, level) < 3) return false;
    return DataManager::GetWorldMapKeys(world) >= last;
  });
});

// sleep 5: until the evening five days later.
static const bool sleeps =
    Scenario::Add("sleep", [](const std::string& days) { Traveller().Sleep(IntOf(days, 1)); });
