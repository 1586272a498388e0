#pragma once
// What happens to the player's account and team, for those who want to know:
//   EventManager::onLogoutEvent.Add(*this, [this] { Forget(); });
#include <functional>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Clock.h"

struct MessageData;
struct TeamData;

// Calls its listeners in the order in which they came. They may come and go meanwhile.
template <class... Arguments>
class Signal {
 public:
  // Heard until its owner is removed or destroyed.
  void Add(Component& owner, std::function<void(Arguments...)> hear) {
    listeners_.push_back({owner, std::make_shared<Hear>(std::move(hear))});
  }
  void Remove(const Component& owner) {
    std::erase_if(listeners_, [&](const Listener& each) { return !each.owner || each.owner == &owner; });
  }
  bool IsHeard() {
    std::erase_if(listeners_, [](const Listener& each) { return !each.owner; });
    return !listeners_.empty();
  }
  void operator()(Arguments... arguments) {
    if (!IsHeard()) return;
    for (const Listener& each : std::vector(listeners_))
      if (each.owner && std::ranges::count(listeners_, each.hear, &Listener::hear))
        Guarded(*each.owner, "event", [&] { (*each.hear)(arguments...); });
  }

 private:
  using Hear = std::function<void(Arguments...)>;
  struct Listener {
    Ref<Component> owner;
    std::shared_ptr<Hear> hear;
  };
  std::vector<Listener> listeners_;
};

class EventManager {
 public:
  using Messages = std::vector<MessageData>;

  static inline Signal<> onBeforeLoginEvent;           // only before one through the social network
  static inline Signal<bool, bool> onAfterLoginEvent;  // result, loginCloud
  static inline Signal<> onBeforeChooseDataEvent;      // between this device's save and the server's
  static inline Signal<> onAfterChooseDataEvent, onLogoutEvent, onUserChangeProfile;
  static void RaiseBeforeLoginEvent() { onBeforeLoginEvent(); }
  static void RaiseAfterLoginEvent(bool result, bool loginCloud) { onAfterLoginEvent(result, loginCloud); }
  static void RaiseBeforeChooseDataEvent() { onBeforeChooseDataEvent(); }
  static void RaiseAfterChooseDataEvent() { onAfterChooseDataEvent(); }
  static void RaiseLogoutEvent() { onLogoutEvent(); }
  static void RaiseOnUserChangeProfileEvent() { onUserChangeProfile(); }

  static inline Signal<const TeamData*, const TeamData*> onTeamDataEvent;  // old and new; null: in no team
  static inline Signal<bool> onAcceptOrRejectEvent;                        // the player's request to join
  static inline Signal<> onTeamEditEvent;
  static void RaiseTeamDataEvent(const TeamData* oldData, const TeamData* newData) {
    onTeamDataEvent(oldData, newData);
  }
  static void RaiseAcceptOrRejectEvent(bool accept) { onAcceptOrRejectEvent(accept); }
  static void RaiseOnTeamEditEvent() { onTeamEditEvent(); }

  static inline Signal<const Messages&> onGetChatCurrentMsgEvent;
  static inline Signal<const MessageData&> onNewMsgRecieveEvent, onAcceptItemResultEvent;
  static inline Signal<const std::vector<int>&> onTeamHasRemoveEvent;  // ids of requests
  static inline Signal<DateTime, DateTime, DateTime> onGetRequestTimeEvent;
  // First asks the server what their senders are called now.
  static void RaiseGetChatCurrentMsgEvent(const Messages& datas);
  static void RaiseNewMsgRecieveEvent(const MessageData& datas);  // this and a removal wait for that
  static void RaiseAcceptItemEvent(const MessageData& datas) { onAcceptItemResultEvent(datas); }
  static void RaiseTeamHasRemoveEvent(const std::vector<int>& datas);
  static void RaiseGetTimeRequestEvent(DateTime boostExpriedTime, DateTime heartExpriedTime,
                                       DateTime serverTime) {
    onGetRequestTimeEvent(boostExpriedTime, heartExpriedTime, serverTime);
  }

  static inline Signal<> onRefreshPriceIAPEvent;  // the store has told its prices
  static void RaiseRefreshPriceIAPEvent() { onRefreshPriceIAPEvent(); }
};
