#include "game/social/EventManager.h"

#include "game/core/PlayerProfile.h"
#include "game/core/SharedCaches.h"
#include "game/net/APIServerManager.h"

// Whatever the server answers, the chat gets its history: at worst with the names that it came with.
void EventManager::RaiseGetChatCurrentMsgEvent(const Messages& datas) {
  if (!onGetChatCurrentMsgEvent.IsHeard()) return;
  std::vector<int> senders;
  for (const MessageData& message : datas)
    if (!std::ranges::count(senders, message.user_id)) senders.push_back(message.user_id);
  APIGetDataUser request;
  request.AddField("user_ids", APIGetDataUser::ConvertListIDToJson(senders));
  APIServerManager::Instance->SendPostAPI(
      request,
      [messages = datas](const APIResultBase& result) mutable {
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
        onGetChatCurrentMsgEvent(messages);
      },
      [datas](long, std::string_view) {
        Log("fail");
        onGetChatCurrentMsgEvent(datas);
      });
}
