/*
 * Gives the chat its history with fresh sender profiles and keeps newer events from overtaking it.
 * RaiseGetChatCurrentMsgEvent() marks a History as the latest and asks the server for the
 * profiles; meanwhile new messages and removals queue in it. Show() raises the history first, then
 * the queued events in the order in which they came.
 */
#include "game/social/EventManager.h"

#include "game/core/PlayerProfile.h"
#include "game/core/SharedCaches.h"
#include "game/net/APIServerManager.h"

namespace {
// A history on its way to the chat. It will replace all that is shown, so what is newer has to come after it.
struct History {
  std::vector<std::function<void()>> newer;
  static inline std::weak_ptr<History> latest;

  void Show(const EventManager::Messages& messages) {
    // A later request has taken over, and its answer is the one to show.
    if (latest.lock().get() != this) return;
    // Reset before anything is raised: an event that a listener sets off now goes straight out,
    // instead of growing the list while it is walked.
    latest.reset();
    EventManager::onGetChatCurrentMsgEvent(messages);
    for (const auto& raise : newer) raise();
  }
  static void After(std::function<void()> raise) {
    if (const auto history = latest.lock()) history->newer.push_back(std::move(raise));
    else raise();
  }
};
}  // namespace

void EventManager::RaiseNewMsgRecieveEvent(const MessageData& datas) {
  History::After([datas] { onNewMsgRecieveEvent(datas); });
}

void EventManager::RaiseTeamHasRemoveEvent(const std::vector<int>& datas) {
  History::After([datas] { onTeamHasRemoveEvent(datas); });
}

// Whatever the server answers, the chat gets its history: at worst with the names that it came with.
void EventManager::RaiseGetChatCurrentMsgEvent(const Messages& datas) {
  if (!onGetChatCurrentMsgEvent.IsHeard()) return;
  std::vector<int> senders;
  // Asks for each sender once: messages from 7, 9 and 7 give the list 7, 9.
  for (const MessageData& message : datas)
    if (!std::ranges::count(senders, message.user_id)) senders.push_back(message.user_id);
  const auto history = std::make_shared<History>();
  // Set before the request goes out, so that nothing slips in between.
  History::latest = history;
  APIGetDataUser request;
  request.AddField("user_ids", APIGetDataUser::ConvertListIDToJson(senders));
  APIServerManager::Instance->SendPostAPI(
      request,
      [history, messages = datas](const APIResultBase& result) mutable {
        std::map<int, ChangeProfileParam> profiles;
        if (result.IsSucessRequest() && FromJson(result.dataResponse, profiles))
          SharedCaches::DicProfile = profiles;
        for (MessageData& message : messages) {
          const auto found = profiles.find(message.user_id);
          if (found == profiles.end()) continue;
          message.avatar_id = found->second.avatar_id;
          message.avatar_frame = found->second.avatar_frame;
          message.fullname = found->second.fullname;
          message.avatar_url = found->second.avatar_url;
        }
        history->Show(messages);
      },
      [history, datas](long, std::string_view) {
        Log("fail");
        history->Show(datas);
      });
}
