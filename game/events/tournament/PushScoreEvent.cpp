#include "game/events/tournament/PushScoreEvent.h"

#include "game/events/tournament/Tournament.h"
#include "game/net/APIServerManager.h"

namespace {
std::string UnsentKey() { return Tournament::Key("Score_Event"); }
}  // namespace

void PushScoreEvent::PushScore() {
  if (GameSetting::IDWorldMap == 1 && GameData::OnGetLevel(1) < GameSetting::LevelOpenEvent) return;
  if (GameSetting::EventInfo.id == 0 || !GameSetting::CheckTimeEvent()) {
    GameSetting::ScorePlus = 0;
    return;
  }
  GameSetting::isShowEvent = true;
  if (!Tournament::HasJoined()) return;
  Preferences::SetInt(UnsentKey(), Unsent() + GameSetting::ScorePlus);
  if (GameConstan::HasInternet()) Send();
}

int PushScoreEvent::Unsent() { return Preferences::Int(UnsentKey()); }

void PushScoreEvent::Send() {
  if (!APIServerManager::Instance || std::exchange(pushing, true)) return;
  const ScroreEventInfo sent{GameSetting::EventInfo.id, Unsent()};
  APISendScoreEvent request;
  request.AddField("list_score", ToJson(sent).Print());
  APIServerManager::Instance->SendPostAPI(
      request,
      [sent](const APISendScoreResult& result) {
        if (!result.IsSucessRequest()) return;
        pushing = false;
        Preferences::Transaction together;
        Preferences::SetInt(UnsentKey(), std::max(Unsent() - sent.score, 0));
        Tournament::NoteScore();
        Tournament::LoadRankingEvent();
      },
      [](long, std::string_view) {
        pushing = false;
        Log("fail");
      });
}
