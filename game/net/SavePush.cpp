// Keeps the server's copy of the save current. A push carries the journal of changes; whenever it is not sure
// that one has arrived, SyncAllDatas makes the next carry everything.
#include "game/core/GameConstan.h"
#include "game/data/DataLoginUtils.h"
#include "game/net/APIServerManager.h"

namespace {
using Account = DataLoginUtils;
constexpr auto timer = "DoSyncData";

void PushAllNext() {
  if (Account::SyncAllDatas != 1) Account::SyncAllDatas = 1;
}

// By then another device may have pushed, so nothing is replaced without asking the server anew.
void TryLater() {
  PushAllNext();
  if (Account::SyncForceLastDeviceId != 0) Account::SyncForceLastDeviceId = 0;
}
}  // namespace

void APIServerManager::DoSyncAfterSeconds() {
  if (HasTimer(timer) || isRetryPushData || doChooseDataCb) return;
  Every(timer, 0, APIConstants::DEFAULT_TIME_SCHEDULE, [this] { DoSyncData(); });
}

void APIServerManager::StopSyncAfterSeconds() {
  StopTimer(timer);
  isRetryPushData = false;
}

void APIServerManager::DoSyncData() {
  if (Account::SyncLoginType == -1 || isPushing_) return;
  const bool hasChanges = DataSyncUtils::IsNeedSync();  // also finds those that an earlier run left
  if (!GameConstan::HasInternet()) return TryLater();
  const int isForced = Account::SyncForceLastDeviceId, isWhole = isForced == 1 || Account::SyncAllDatas == 1;
  if (!isWhole && !hasChanges) return;
  DataSyncUtils::PackDay();
  SendAPIPushData(isWhole, isForced);
  DataSyncUtils::ClearSyncDatas();
}

void APIServerManager::SendAPIPushData(int allData, int forceLastDeviceId) {
  const std::string save = allData == 1 ? DataSyncUtils::ToJson() : DataSyncUtils::ToJsonLite();
  if (DataSyncUtils::IsDamaged()) {  // which may have shown only now
    StopSyncAfterSeconds();
    return DoLogin();
  }
  isPushing_ = true;
  Account::PushNumber += 1;
  const int epoch = saveEpoch_, changes = DataSyncUtils::ChangeCount();
  // Its answer does not count for another account or save; what it carried may then be missing there.
  auto isStale = [=, this] {
    isPushing_ = false;
    if (epoch != saveEpoch_) PushAllNext();
    return epoch != saveEpoch_;
  };
  SendPostAPI(
      APIPushData(save, forceLastDeviceId),
      [=, this](const APIPushDataResult& result) {
        if (isStale()) return;
        ResetRetryPushData();
        if (!result.IsSucessRequest()) return OnPushRefused(result);
        loginsAnew_ = 0;
        Preferences::Transaction together;
        if (allData == 1) Account::SyncAllDatas = 0;
        if (forceLastDeviceId == 1) Account::SyncForceLastDeviceId = 0;
        DataSyncUtils::Accepted(changes);
        Account::SyncLastTime = result.lastTimeSync;
        Account::SaveUserId = Account::SyncUserId;
        DoSyncAfterSeconds();
      },
      [=, this](long code, std::string_view) {
        if (!isStale()) OnPushFailed(code);
      });
}

void APIServerManager::OnPushRefused(const APIPushDataResult& result) {
  TryLater();
  if (result.showChoicePopup == 1) {
    DoMultipleDeviceLogin(result.allDatas, result.dataResponse);
  } else if (result.isUnreadable) {
    BeginChoice(ServerSave(result), [] {}, false);
  } else if (result.needReLogin == 1) {
    StopSyncAfterSeconds();
    LoginAnew();
  } else {
    DoSyncAfterSeconds();
  }
}

void APIServerManager::OnPushFailed(long code) {
  TryLater();
  constexpr long unreachable[] = {0, 404, 408, 502, 504};
  if (std::ranges::count(unreachable, code)) DoRetryPushData();
  else DoSyncAfterSeconds();
}

// The retry is the first step of a new schedule, so that pushing goes on whatever becomes of it.
void APIServerManager::DoRetryPushData() {
  StopTimer(timer);
  isRetryPushData = true;
  Every(timer, APIConstants::RetryDelay(pushDataRetryTimes++), APIConstants::DEFAULT_TIME_SCHEDULE, [this] {
    isRetryPushData = false;
    DoSyncData();
  });
}

void APIServerManager::ResetRetryPushData() {
  isRetryPushData = false;
  pushDataRetryTimes = 0;
}

bool APIServerManager::IsSaveOnServer() const {
  return isLogin && !isPushing_ && !doChooseDataCb && !DataSyncUtils::IsNeedSync() &&
         Account::SyncAllDatas == 0 && Account::SyncForceLastDeviceId == 0;
}
