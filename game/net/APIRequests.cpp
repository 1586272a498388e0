/*
 * Builds the forms for the game server, sends them and turns the answers into records.
 * Constructing a request runs InitPostData, so the fields of its family come first and later
 * AddField calls append to them. POST and GET both go through Send, which lets _Parse pick the
 * record type by protocol name and hands the result to the success callback. That callback means a
 * readable HTTP answer, not that the server agreed.
 */
#include "game/net/APIRequests.h"

#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/network/Http.h"
#include "game/core/PlayerProfile.h"
#include "game/core/Tuning.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"

std::string APIConstants::API_SOCKET_URL() { return Settings::Get().ChatAddress(); }

void APIBase::AddField(std::string_view name, int value) { AddField(name, Cat(value)); }

// Values are copied into the form at construction, so a request built before a login keeps the old
// user id. Family::User gives device_id, user_id, username, login_type, in that order.
void APIBase::InitPostData(Family family) {
  const std::string device = DataLoginUtils::GetDeviceID();
  const DataSocial& social = DataManager::m_DataSocial;
  AddField("device_id", device);
  if (family == Family::Device) return;
  if (family == Family::DeviceLogin) {
    AddField("username", device);
    // So that the server doesn't take it for a logout, which would have taken the token along.
    if (DataSyncUtils::IsDamaged() && !social.fbToken.empty()) AddField("has_lost_user", 1);
  }
  if (family == Family::SocialLogin) {
    AddField("login_type", 1);
    AddField("username", social.fbId.Get());
    AddField("fullname", social.fbName.Get());
    AddField("token", social.fbToken.Get());
    AddField("avatar_url", social.fbAvatarUrl.Get());
  }
  AddField("user_id", DataLoginUtils::SyncUserId.Get());
  if (family == Family::User) {
    AddField("username", DataLoginUtils::SyncUserName.Get());
    AddField("login_type", DataLoginUtils::SyncLoginType.Get());
  } else if (family != Family::Id) {
    // Just the two login families get this far.
    AddClientInfo();
  }
}

void APIBase::AddClientInfo() {
  AddField("client_info", DataLoginUtils::ClientDataToJson());
  AddField("basic_info", DataLoginUtils::BasicDataToJson());
}

// The base form has already added device_id and user_id. The client info goes along when
// forceUpdateField is 1, and push_number is left out while it is 0.
APIPushData::APIPushData(std::string_view dataSync, int forceUpdateField) {
  AddField("username", DataLoginUtils::GetUserName());
  AddField("login_type", DataLoginUtils::SyncLoginType.Get());
  AddField("data_sync", dataSync);
  AddField("last_time_sync", DataLoginUtils::SyncLastTime.Get());
  AddField("is_force_update", forceUpdateField);
  if (forceUpdateField == 1) AddClientInfo();
  if (const int number = DataLoginUtils::PushNumber; number > 0) AddField("push_number", number);
}

APIForceAvarID::APIForceAvarID() {
  // The bool takes the int overload and is sent as 1 or 0.
  AddField("need_force", IsForced());
  AddField("version", Device::version);
}
bool APIForceAvarID::IsForced() {
  return Device::version == "1.2.6" || Device::version == "1.2.7" || Device::version == "1.2.8";
}

std::string APIChangeProfile::ConvertNewProfileTojson(const ChangeProfileParam& profileParam) {
  return PlayerProfile::ConvertNewProfileTojson(profileParam);
}
std::string APIGetDataUser::ConvertListIDToJson(const std::vector<int>& ListID) {
  return ToJson(ListID).Print();
}

// PROTOCOLS expands to one comparison per row, so a new row there is enough to have its answer
// type chosen here. A protocol without a row keeps the plain envelope. Parse then reaches the
// chosen type through the virtual ReadData.
std::unique_ptr<APIResultBase> APIResultBase::_Parse(std::string_view json, std::string_view protocol) {
  std::unique_ptr<APIResultBase> result = std::make_unique<APIResultBase>();
#define CHOOSE(Request, name, family, Answer) \
  if (protocol == name) result = std::make_unique<Answer>();
  PROTOCOLS(CHOOSE)
#undef CHOOSE
  result->Parse(json);
  return result;
}

namespace {
void Send(Component& host, const std::string& protocol, HttpRequest request,
          APIExtensions::OnSuccess onSuccess, APIExtensions::OnFailed onFailed) {
  // Without a server the address stays empty, and the request fails without being sent.
  if (const std::string base = Tuning::SERVER_API_BASE_URL(); !base.empty())
    request.address = base + protocol;
  request.timeout = 30;
  request.limit = 16 << 20;
  // The lambda copies the protocol and both callbacks, because the answer comes after the caller's
  // references may have ended.
  Http::Send(host, std::move(request), [=](const Http& answer) {
    if (!answer.Ok() || answer.Status() != 200 || answer.Body().empty()) {
      if (onFailed) onFailed(answer.Status(), answer.Error());
      return;
    }
    std::unique_ptr<APIResultBase> result;
    // A record that throws while it is read ends in the log, and neither callback runs.
    // APITeamInfoGetListResult uses this on purpose.
    try {
      result = APIResultBase::_Parse(answer.Body(), protocol);
    } catch (const std::runtime_error& unreadable) {
      return Log(unreadable.what());
    }
    if (onSuccess) onSuccess(*result);
  });
}
}  // namespace

void APIExtensions::SendPostAPI(Component& host, const std::string& protocol, const APIBase::Form& data,
                                OnSuccess onSuccess, OnFailed onFailed) {
  Send(host, protocol,
       {.method = HttpRequest::Method::Post, .form = data, .headers = {"Accept: application/json"}},
       std::move(onSuccess), std::move(onFailed));
}

void APIExtensions::SendGetAPI(Component& host, const std::string& protocol, OnSuccess onSuccess,
                               OnFailed onFailed) {
  Send(host, protocol, {.headers = {"Content-Type: application/json"}}, std::move(onSuccess),
       std::move(onFailed));
}
