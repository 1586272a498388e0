// Further things of the game that scenarios reach by name: `expect DataCurrency.Gems == 20`.
#include <deque>

#include "game/core/Dates.h"
#include "game/core/SharedCaches.h"
#include "game/core/TimeUtils.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/data/DataSyncUtils.h"
#include "game/events/tournament/PushScoreEvent.h"
#include "game/events/tournament/TournamentRecords.h"

namespace {
bool Share(std::string_view name, void (*list)(TypeInfo&)) {
  // A deque does not move its elements when it grows at the end, so references to types that were
  // shared earlier stay valid, and being static it outlives the call. A vector would break them.
  static std::deque<TypeInfo> types;
  TypeInfo& type = types.emplace_back();
  type.name = name;
  type.list = list;
  return AddSharedType(type);
}

// The server's time as a text, which scenarios can write and compare.
struct ServerTime {
  static std::string GetStableServerTime() {
    return Dates::ConvertTimeToString(TimeUtils::GetStableServerTime());
  }
  static std::string GetStableLocalTime() {
    return Dates::ConvertTimeToString(TimeUtils::GetStableLocalTime());
  }
  static void SyncServerTime(const std::string& text) {
    // A text that does not parse stops the scenario with an error and leaves the time
    // unsynchronised.
    if (DateTime time; Dates::TryParseExactFormat(text, time)) TimeUtils::SyncServerTime(time);
    else throw std::runtime_error(text + " is no date");
  }
  FIELDS(ServerTime, GetStableServerTime, GetStableLocalTime, SyncServerTime)
};

// Offers the score as a static call, fetching the achievement data anew each time instead of
// holding on to it.
struct Achieved {
  static int Score(int achievement) {
    return DataManager::GetDataAchievement().GetScoreAchiment(achievement);
  }
  FIELDS(Achieved, Score)
};

// CURRENCY(, Gems) becomes visit("Gems", &DataManager::GetDataCurrency().Gems), so a local called
// visit must exist where it is used. Type is ignored. The address is taken when the list is built,
// from the currency data as it is then.
#define CURRENCY(Type, name) visit(#name, &DataManager::GetDataCurrency().name);

// Initialising this array performs the registrations. The lambdas capture nothing, as Share takes
// plain function pointers, and the fields get listed when such a function is called.
const bool shared[] = {
    Share("TimeUtils", [](TypeInfo& type) { ServerTime::VisitFields(FieldLister{type}); }),
    Share("Achieved", [](TypeInfo& type) { Achieved::VisitFields(FieldLister{type}); }),
    Share("DataCurrency",
          [](TypeInfo& type) {
            // Has to be called visit, the name that CURRENCY expands to.
            FieldLister visit{type};
            FIELDS_EXPAND(FIELDS_8(
                CURRENCY, , Gems, Boost1, Boost2, Boost3, Boost4, Boost5, Boost6, Boost7, Boost8, Boost9,
                Boost10, Boost11, Boost12, Boost26, PlayerMaxHeart, TotalStars, TotalCard, CountPurchase,
                NewUser, TotalPurchases, TypeUser, NoAds, TimeActiveGame, TimeLoginGame, TimeHeart,
                TimeHeartInfinity, FPE_CODE, FPE_CONFIRM, FPE_CLAIM, Frame_puppy, Avartar_puppy_1,
                Avartar_puppy_2, Avartar_puppy_3, Emoji_puppy_1, Emoji_puppy_2, Emoji_puppy_3))
          }),
    Share("DataSyncUtils",
          [](TypeInfo& type) {
            FieldLister visit{type};
            // A member gets listed under its own name, so a scenario writes
            // DataSyncUtils.ChangeCount; renaming it in the class changes what scenarios must say.
            VISIT_FIELDS(DataSyncUtils, IsNeedSync, ChangeCount, ToJson, ToJsonLite, ClearSyncDatas, SaveData,
                         ReloadGameDatas)
          }),
    Share("PushScoreEvent",
          [](TypeInfo& type) {
            FieldLister visit{type};
            VISIT_FIELDS(PushScoreEvent, refusedEvent, Send)
          }),
    Share("SharedCaches",
          [](TypeInfo& type) {
            FieldLister visit{type};
            VISIT_FIELDS(SharedCaches, EventInfo)
          }),
    Share("ConnectDB", [](TypeInfo& type) {
      FieldLister visit{type};
      // Mostly functions, which a scenario can call like the code does, for instance GetKeyLevel
      // with a level and then its world.
      VISIT_FIELDS(ConnectDB, LoadDataGame, LoadFileJson, GetKeyLevel, GetCardLevel, GetPriceFood,
                   GetSlotMachine, GetGemRestConvert, CheckShowItTimeToUp, LoadFreeBoostAdsData,
                   LoadInfoTestButton, AutoAddDataRewardSSPOutDate, UnlockButton, DailyTaskRefresh)
    })};
}  // namespace
