#pragma once
// The live line to the player's team: chat, stickers and requests for help. It is built anew after each login
// and each choice of a save. Screens send through the operations here and hear the results from EventManager.
#include <memory>

#include "engine/network/SocketIo.h"
#include "game/core/Singleton.h"

class GameSocketManager : public SingletonPersistent<GameSocketManager> {
 public:
  std::shared_ptr<SocketIo> socialSocket;  // none until the first login
  bool IsOpen() const { return socialSocket && socialSocket->GetState() == SocketIo::State::Open; }
  FIELDS(GameSocketManager, IsOpen, SendChatMsg, SendRequestHearts, SendRequestBoost, AcceptRequestHeart,
         AcceptRequestBoost)

  // For the player's team; without one they send nothing.
  void EmitTeamGetCurrentMsg();
  void EmitGetUserRequestTime();
  void SendChatMsg(const std::string& msg);
  void SendStickerMsg(int idsticker, int cateId);
  void SendRequestHearts();
  void SendRequestBoost(int boostId);
  void AcceptRequestHeart(int requestId);
  void AcceptRequestBoost(int requestId);

  void InitSocket();
  void DisconnectSocket();  // tells the server that the account goes; the line stays
  void ShutDownAllEvents();
  void CloseSocket();
  void SubscribeSocialEvent();
  void UnsubscribeSocialEvent();
  void NeedJoinOrLeaveTopic();
  void EmitTeamJoinTopic();
  void EmitTeamLeaveTopic();  // of the team before
  void EmitSocket(std::string_view eventName, std::vector<Json> args);
  static std::string GetConnectData();

  void OnStarted() override;
  void OnDestroyed() override;

 private:
  Sequence ReturnFromOpenChoice();
  void CatchUp();
  void EmitToTeam(std::string_view eventName, std::vector<Json::Member> more = {});
};
