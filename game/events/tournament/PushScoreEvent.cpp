/*
 * Adds the points of a win to a count saved per tournament and sends that whole count as one
 * errand. When the server accepts it, Take subtracts only what was sent, so points won meanwhile
 * wait for the next Send. A refusal is noted in refusedEvent, which Send checks first.
 */
#include "game/events/tournament/PushScoreEvent.h"

#include "game/events/tournament/Tournament.h"
#include "game/net/Errands.h"

namespace {
std::string UnsentKey() { return Tournament::Key("Score_Event"); }

ScroreEventInfo SentWith(const Errand& errand) {
  ScroreEventInfo sent;
  FromJson(Json::Parse(errand.subject), sent);
  return sent;
}

void Take(const Errand& errand, const APIResultBase& answer) {
  const auto [event, score] = SentWith(errand);
  if (!answer.IsSucessRequest()) {
    PushScoreEvent::refusedEvent = event;
    return;
  }
  // The key comes from the errand, since the current tournament may have changed since it was
  // sent. With 50 saved and 30 sent, 20 stay; the floor of 0 keeps the count from going negative.
  const std::string unsent = Cat("Score_Event", event);
  Preferences::SetInt(unsent, std::max(Preferences::Int(unsent) - score, 0));
  Preferences::SetText(Cat("HaveScoreEvent", event), "ok");
}

void Show(const Errand& errand, const APIResultBase& answer) {
  if (answer.IsSucessRequest() && SentWith(errand).event_id == GameSetting::EventInfo.id)
    Tournament::LoadRankingEvent();
}

const bool added = Errands::Add<APISendScoreEvent>("list_score", Take, Show);
}  // namespace

void PushScoreEvent::PushScore() {
  if (GameSetting::IDWorldMap == 1 && GameData::OnGetLevel(1) < GameSetting::LevelOpenEvent) return;
  const bool runs = GameSetting::EventInfo.id != 0 && GameSetting::CheckTimeEvent();
  if (runs) GameSetting::isShowEvent = true;
  if (!runs || !Tournament::HasJoined()) {
    GameSetting::ScorePlus = 0;  // what does not count is not shown
    return;
  }
  Preferences::SetInt(UnsentKey(), Unsent() + GameSetting::ScorePlus);
  if (GameConstan::HasInternet()) Send();
}

int PushScoreEvent::Unsent() { return Preferences::Int(UnsentKey()); }

void PushScoreEvent::Send() {
  const int event = GameSetting::EventInfo.id;
  // One score errand at a time: a second one would carry the same unsent points again.
  if (event == refusedEvent || !Errands::Open<APISendScoreEvent>().empty()) return;
  Errands::Send<APISendScoreEvent>(ToJson(ScroreEventInfo{event, Unsent()}).Print());
}
