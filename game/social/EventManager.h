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

  using OnBeforeLoginEvent = Signal<>;           // only before one through the social network
  using OnAfterLoginEvent = Signal<bool, bool>;  // result, loginCloud
  using OnBeforeChooseDataEvent = Signal<>;      // between this device's save and the server's
  using OnAfterChooseDataEvent = Signal<>;
  using OnLogoutEvent = Signal<>;
  using OnUserChangeProfile = Signal<>;
  using OnTeamDataEvent = Signal<const TeamData*, const TeamData*>;  // old and new; null: in no team
  using OnAcceptOrRejectEvent = Signal<bool>;                        // the player's request to join
  using OnTeamEditEvent = Signal<>;
  using OnGetChatCurrentMsgEvent = Signal<const Messages&>;
  using OnNewMsgRecieveEvent = Signal<const MessageData&>;
  using OnMsgRefusedEvent = Signal<>;  // the player's own
  using OnAcceptItemResultEvent = Signal<const MessageData&>;
  using OnTeamHasRemoveEvent = Signal<const std::vector<int>&>;  // ids of requests
  using OnGetRequestTimeEvent = Signal<DateTime, DateTime, DateTime>;
  using RefreshPriceIAP = Signal<>;  // the store has told its prices

  static inline OnBeforeLoginEvent onBeforeLoginEvent;
  static inline OnAfterLoginEvent onAfterLoginEvent;
  static inline OnBeforeChooseDataEvent onBeforeChooseDataEvent;
  static inline OnAfterChooseDataEvent onAfterChooseDataEvent;
  static inline OnLogoutEvent onLogoutEvent;
  static inline OnUserChangeProfile onUserChangeProfile;
  static void RaiseBeforeLoginEvent() { onBeforeLoginEvent(); }
  static void RaiseAfterLoginEvent(bool result, bool loginCloud) { onAfterLoginEvent(result, loginCloud); }
  static void RaiseBeforeChooseDataEvent() { onBeforeChooseDataEvent(); }
  static void RaiseAfterChooseDataEvent() { onAfterChooseDataEvent(); }
  static void RaiseLogoutEvent() { onLogoutEvent(); }
  static void RaiseOnUserChangeProfileEvent() { onUserChangeProfile(); }

  static inline OnTeamDataEvent onTeamDataEvent;
  static inline OnAcceptOrRejectEvent onAcceptOrRejectEvent;
  static inline OnTeamEditEvent onTeamEditEvent;
  static void RaiseTeamDataEvent(const TeamData* oldData, const TeamData* newData) {
    onTeamDataEvent(oldData, newData);
  }
  static void RaiseAcceptOrRejectEvent(bool accept) { onAcceptOrRejectEvent(accept); }
  static void RaiseOnTeamEditEvent() { onTeamEditEvent(); }

  static inline OnGetChatCurrentMsgEvent onGetChatCurrentMsgEvent;
  static inline OnNewMsgRecieveEvent onNewMsgRecieveEvent;
  static inline OnMsgRefusedEvent onMsgRefusedEvent;
  static inline OnAcceptItemResultEvent onAcceptItemResultEvent;
  static inline OnTeamHasRemoveEvent onTeamHasRemoveEvent;
  static inline OnGetRequestTimeEvent onGetRequestTimeEvent;
  // First asks the server what their senders are called now.
  static void RaiseGetChatCurrentMsgEvent(const Messages& datas);
  static void RaiseNewMsgRecieveEvent(const MessageData& datas);  // this and a removal wait for that
  static void RaiseMsgRefusedEvent() { onMsgRefusedEvent(); }
  static void RaiseAcceptItemEvent(const MessageData& datas) { onAcceptItemResultEvent(datas); }
  static void RaiseTeamHasRemoveEvent(const std::vector<int>& datas);
  static void RaiseGetTimeRequestEvent(DateTime boostExpriedTime, DateTime heartExpriedTime,
                                       DateTime serverTime) {
    onGetRequestTimeEvent(boostExpriedTime, heartExpriedTime, serverTime);
  }

  static inline RefreshPriceIAP onRefreshPriceIAPEvent;
  static void RaiseRefreshPriceIAPEvent() { onRefreshPriceIAPEvent(); }
};
