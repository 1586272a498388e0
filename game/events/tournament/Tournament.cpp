/*
 * Judges the current tournament by the server's clock and keeps the player's part in it in
 * preferences whose keys end in the tournament's id. The loaders empty the shared board, ask the
 * server, and let TakeBoard fill it only if the answer still fits. NextNews derives from all this
 * what the map has to show, and ShowNews notes it as shown before it opens a popup.
 */
#include "game/events/tournament/Tournament.h"

#include "game/core/TimeUtils.h"
#include "game/data/DataLoginUtils.h"
#include "game/events/tournament/EventLeaderboard.h"
#include "game/events/tournament/PushScoreEvent.h"
#include "game/map/path/ManageLevel.h"
#include "game/net/APIServerManager.h"
#include "game/ui/popups/UIController.h"

namespace {
constexpr double countingTime = 300;  // seconds
constexpr auto resultsKey = "ShowResultsEvent";

// By the server's clock; 0 for a text that is no time.
double SecondsUntil(std::string_view text) {
  DateTime time;
  // Positive while the time lies ahead, negative once it has passed. The 0 of an unreadable text
  // satisfies neither CheckTimeEventFrom nor CheckTimeEvent.
  return Dates::TryParseExactFormat(text, time) ? time - TimeUtils::GetStableServerTime() : 0;
}

bool isBoardFinal = false;  // the last one was asked for when the results stood

void TakeBoard(int id, bool isFinal, const APIGetEventLeaderBResult& result) {
  // An answer is dropped if the tournament has changed since, or if a later request has asked for
  // the other kind of board.
  if (!result.IsSucessRequest() || id != GameSetting::EventInfo.id || isFinal != isBoardFinal) return;
  auto& board = GameSetting::ItemsLeaderB = result.itemLeaderboards;
  // Highest score first; rows with equal scores keep the order in which the server sent them.
  std::ranges::stable_sort(board, std::greater(), &DataItemLeaderBoard::score);
  if (std::ranges::none_of(board,
                           [](const auto& row) { return Tournament::IsOwn(row.user_id) && row.score > 0; }))
    return;
  // A row of the player's own with points proves that they take part, so both marks are set even
  // where this device has not stored them.
  Tournament::NoteScore();
  Tournament::Join();
}

template <class Request>
void LoadBoard(std::function<void()> then) {
  // Calling an empty std::function throws, so it is replaced by one that does nothing.
  if (!then) then = [] {};
  // The local copy travels with this request, while the shared flag tells what was asked for last;
  // TakeBoard compares the two.
  const bool isFinal = isBoardFinal = Tournament::IsFinal();
  GameSetting::ItemsLeaderB.clear();
  if (!APIServerManager::Instance) return then();
  const int id = GameSetting::EventInfo.id;
  Request request;
  request.AddField("event_id", id);
  APIServerManager::Instance->SendPostAPI(
      request,
      [=](const APIGetEventLeaderBResult& result) {
        TakeBoard(id, isFinal, result);
        then();
      },
      [then](long, std::string_view) { then(); });
}
}  // namespace

bool Dates::CheckTimeEventFrom() { return SecondsUntil(SharedCaches::EventInfo.time_from) < 0; }
bool Dates::CheckTimeEvent() { return SecondsUntil(SharedCaches::EventInfo.time_to) > 0; }
bool Dates::CheckTimeClaimEvent() { return SecondsUntil(SharedCaches::EventInfo.time_show_to) > 0; }

std::optional<DateTime> Tournament::End() {
  DateTime end;
  if (GameSetting::TryParseExactFormat(GameSetting::EventInfo.time_to, end)) return end;
  return {};
}

double Tournament::SecondsLeft() { return SecondsUntil(SharedCaches::EventInfo.time_to); }

// An unreadable end also gives 0 seconds left, so End() has to rule that out. At 300 seconds past
// the end this still holds; at 301 IsFinal takes over.
bool Tournament::IsBeingCounted() { return SecondsLeft() <= 0 && End() && !IsFinal(); }

bool Tournament::IsFinal() { return SecondsLeft() < -countingTime; }

// Also true if no board has been asked for yet, as the flag starts as false.
bool Tournament::IsBoardOutdated() { return IsFinal() && !isBoardFinal; }

std::string Tournament::Key(std::string_view stem) { return Cat(stem, GameSetting::EventInfo.id); }

bool Tournament::HasJoined() { return Preferences::Has(Key("ShowEvent")); }

void Tournament::Join() { Preferences::SetText(Key("ShowEvent"), "Ok"); }

bool Tournament::HasScore() { return Preferences::Has(Key("HaveScoreEvent")); }

void Tournament::NoteScore() { Preferences::SetText(Key("HaveScoreEvent"), "ok"); }

bool Tournament::IsOwn(int user_id) { return user_id == DataLoginUtils::SyncUserId; }

void Tournament::LoadRankingEvent(std::function<void()> then) {
  LoadBoard<APIGetListEventLeaderB>(std::move(then));
}

void Tournament::LoadRankingFinalEvent(std::function<void()> then) {
  LoadBoard<APIGetListEventLeaderBFinal>(std::move(then));
}

Tournament::News Tournament::NextNews() {
  const EventTournamentInfo& info = GameSetting::EventInfo;
  const bool locked = GameData::OnGetLevel(1) < GameSetting::LevelOpenEvent && GameSetting::IDWorldMap == 1;
  if (locked || info.id == 0 || info.status != 1) return News::None;
  // Results come up once, and again as long as a prize is waiting. A player without a score gets
  // none.
  if (IsFinal() && GameSetting::CheckTimeClaimEvent() && GameConstan::HasInternet())
    return HasScore() && (!Preferences::Has(Key(resultsKey)) || ItemLeaderboard::IsPrizeWaiting())
               ? News::Results
               : News::None;
  if (!GameSetting::isShowEvent || !GameSetting::CheckTimeEvent()) return News::None;
  if (GameSetting::CheckTimeEventFrom() && !HasJoined()) return News::Intro;
  // With a score, the board is news only when its rows have arrived; an empty one is not offered.
  if (HasScore()) return GameSetting::ItemsLeaderB.empty() ? News::None : News::Board;
  return PushScoreEvent::Unsent() > 0 ? News::None : News::Intro;  // who plays offline was invited already
}

void Tournament::ShowNews() {
  // This has to be asked before the marks below are set, because they feed into the answer: with
  // isShowEvent cleared, neither Board nor Intro would come.
  const News news = NextNews();
  if (HasJoined()) GameSetting::isShowEvent = false;
  if (news == News::Results) Preferences::SetText(Key(resultsKey), "ok");
  if (news == News::Intro) UIController::Instance->InitPopupTournament();
  else UIController::Instance->InitPopupLeaderBroad();
}

void Tournament::OpenNextLevel() {
  ManageLevel* path = ManageLevel::Instance.Get();
  if (!path) return;
  // A level that is already chosen is kept; only 0 is replaced by the player's level on this map.
  if (GameSetting::Num_LevelsTmp == 0) {
    GameSetting::Num_LevelsTmp = GameData::OnGetLevel(GameSetting::IDWorldMap);
    path->WantNextLevel();
  }
  path->CheckToShowAuto();
}
