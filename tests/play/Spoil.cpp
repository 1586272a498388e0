// Steps that let the server's answers and packets arrive spoiled.
//   spoil 300 FILE NAME...  plays that file again and again, until so many have been spoiled, among them some
//                           of each protocol or event that is named. With THOROUGH=10 in the environment, ten
//                           times as many
//   spoiling                from here on every other one is
//   try STEP                a step that may fail, as its screen may never have come
//   honest                  ends it. Fails when the player has gained more meanwhile than the server gave
//                           away, or when a part of the save is unreadable. Also: honest but for 50 Gems
#include <random>

#include "engine/app/Scenario.h"
#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "server/GameServer.h"

namespace {
// Spoils one text in one way: a member is missing, of another type or huge, or the text is cut off. Texts
// that hold JSON are spoiled inside.
class Spoiler {
 public:
  explicit Spoiler(size_t seed) : dice_(seed) {}
  bool OneIn(size_t count) { return Pick(count) == 0; }

  void Spoil(std::string& text) {
    Json json = Json::Parse(text);
    if (json.Size() == 0 || OneIn(12)) return text.resize(Pick(text.size()));
    SpoilInside(json);
    text = json.Print();
  }

 private:
  std::mt19937_64 dice_;
  size_t Pick(size_t count) { return count ? dice_() % count : 0; }

  // What holds more is chosen more often.
  static size_t Weight(const Json& value) { return std::bit_width(value.Print().size() / 8 + 1); }

  void SpoilInside(Json& whole) {
    std::vector<size_t> lots;
    for (size_t i = 0; i < whole.Size(); ++i)
      lots.insert(lots.end(), Weight(whole.IsList() ? whole[i] : whole.Members()[i].second), i);
    const size_t chosen = lots[Pick(lots.size())];
    Json& part = whole.IsList() ? whole.Items()[chosen] : whole.Members()[chosen].second;
    if (std::string text = part.Text(); Json::Parse(text).Size() && !OneIn(8)) Spoil(text), part = text;
    else if (part.Size() && !OneIn(8)) SpoilInside(part);
    else if (whole.IsObject() && OneIn(4)) whole.Members().erase(whole.Members().begin() + long(chosen));
    else part = InPlaceOf(part);
  }

  Json InPlaceOf(const Json& value) {
    if (value.IsText() && OneIn(6)) return value.Text().substr(0, Pick(value.Text().size()));
    if (value.IsList() && value.Size() && OneIn(3)) return Json::List(std::vector(1000, value[0]));
    if (OneIn(400)) return std::string(2 << 20, 'W');
    Json nested;
    for (int depth = 0; depth < 300; ++depth) nested = Json::List({std::move(nested)});
    const Json others[] = {{},
                           true,
                           0.5,
                           -1,
                           INT32_MAX,
                           INT32_MIN,
                           1LL << 62,
                           1e300,
                           "",
                           "<b>{0}",
                           "99999999999999999999",
                           std::string(20'000, 'W'),
                           Json::List(),
                           Json::Object(),
                           Json::List({value}),
                           Json::Object({{"data", value}}),
                           nested};
    return others[Pick(std::size(others))];
  }
};

using Amounts = std::map<std::string, long long>;

Amounts Holdings() {
  DataCurrency& has = DataManager::m_DataCurrency;
  Amounts all = {{NameOf(REWARD_TYPE::Gems), has.Gems},
                 {NameOf(REWARD_TYPE::Card), has.TotalCard},
                 {NameOf(REWARD_TYPE::Heart), GameConstan::GetHeart()},
                 {NameOf(REWARD_TYPE::HeartIntiny), GameSetting::CheckImmortalHeart()},
                 {NameOf(REWARD_TYPE::NoAds), !has.NoAds.empty()}};
  for (int id = 1; id <= int(REWARD_TYPE::HelpingHand); ++id)
    if (BOOST_TYPE booster; FindBooster(id, booster)) all[NameOf(REWARD_TYPE(id))] = has.GetBooster(booster);
  for (int world : {1, 2}) {
    all[NameOf(REWARD_TYPE::Coins)] += DataManager::GetWorldmapCoins(world);
    all[NameOf(REWARD_TYPE::keys)] += DataManager::GetWorldMapKeys(world);
    all["levels"] += DataManager::GetWorldmapLevels(world);
  }
  return all;
}

// Of the server's thread while it is spoiling.
struct {
  std::map<std::string, int> seen, spoiled;
  int all = 0;
  std::vector<Json> prizes;  // of tournaments, as the server has paid them
} record;
Amounts before;

GameServer& Server() { return *GameServer::inside; }

void Tamper(std::string_view protocol, std::string& text) {
  const size_t json = protocol.empty() ? text.find_first_of("[{") : 0;
  if (json == text.npos) return;  // a ping or a pong
  std::string body = text.substr(json);
  const Json sent = Json::Parse(body);
  record.prizes.push_back(Json::Parse(sent["data"]["reward_gift"].Text()));
  const std::string name = protocol.empty() ? sent[0].AsText("handshake") : std::string(protocol);
  // Seeded by name, so that it does not matter in which order posts and packets meet.
  Spoiler spoiler(std::hash<std::string>()(Cat(name, record.seen[name]++)));
  if (!spoiler.OneIn(name == "handshake" ? 10 : 2)) return;  // without one nothing else comes
  spoiler.Spoil(body);
  text.replace(json, text.npos, body);
  ++record.spoiled[name], ++record.all;
}

void Begin(const std::string&) {
  Server().Do([](ServerState& state) {
    state.sql.RunAll(R"(CREATE TEMP TABLE IF NOT EXISTS claimed (gift TEXT); DELETE FROM claimed;
      CREATE TEMP TRIGGER IF NOT EXISTS claim AFTER DELETE ON mails
      BEGIN INSERT INTO claimed VALUES (old.gift); END)");
  });
  before = Holdings();
  Server().Tamper(Tamper);
}

void End(const std::string& butFor) {
  Server().Tamper(nullptr);
  Scenario::Wait(1);
  std::vector<Json> gifts = std::exchange(record.prizes, {});
  Server().Do([&](ServerState& state) {
    for (const Json& row : state.sql.Rows("SELECT gift FROM claimed"))
      gifts.push_back(Json::Parse(row["gift"].Text()));
  });
  static Amounts owed;  // by claims without a good answer, which are repeated and paid later
  Amounts fair = before;
  for (const auto& [what, amount] : owed) fair[what] += amount;
  for (const Json& gift : gifts) {
    for (const Json& item : (gift.IsList() ? gift : gift["reward"]).Items())
      fair[NameOf(REWARD_TYPE(item["type"].Int()))] += item["quantity"].Int();
    fair["levels"] = std::max(fair["levels"], gift["map"][0]["level"].Long());
  }
  if (const std::vector<std::string> words = Split(butFor, ' '); words.size() == 4)
    fair[words[3]] += IntOf(words[2]);
  for (const auto& [what, amount] : Holdings()) {
    if (amount > fair[what])
      throw std::runtime_error(Cat(what, " went from ", before[what], " to ", amount, ", not ", fair[what]));
    if (what != "levels") owed[what] = fair[what] - amount;
  }
  for (const std::string& key : Preferences::Keys())
    if (key.find("_unreadable") != key.npos) throw std::runtime_error("the save holds " + key);
  Screen::Draw();
}

void Repeat(const std::string& rest) {
  const std::vector<std::string> words = Split(rest, ' ');
  const char* thorough = std::getenv("THOROUGH");
  const int times = thorough ? IntOf(thorough, 1) : 1;
  Scenario::Do(Cat("limit ", 600 * times));
  const auto isShort = [&](const std::string& name) { return record.spoiled[name] < 2 * times; };
  while (record.all < IntOf(words[0]) * times || std::any_of(words.begin() + 2, words.end(), isShort))
    Scenario::Do("include " + words[1]);
  for (const auto& [name, count] : record.spoiled) Log(Cat("spoiled ", count, " ", name));
}

void Try(const std::string& step) {
  try {
    Scenario::Do(step);
  } catch (const std::exception& problem) {
    if (std::string_view(problem.what()).starts_with("the screen has flaws")) throw;
  }
}

const bool added = Scenario::Add("spoil", Repeat) && Scenario::Add("spoiling", Begin) &&
                   Scenario::Add("honest", End) && Scenario::Add("try", Try);
}  // namespace
