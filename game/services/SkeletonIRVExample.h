#pragma once
// Knows whether the internet can be reached. When it is back, store, adverts and login get another try.
#include "engine/network/Http.h"
#include "engine/network/InternetReachabilityVerifier.h"
#include "game/core/Singleton.h"

class SkeletonIRVExample : public SingletonPersistent<SkeletonIRVExample> {
 public:
  using Status = InternetReachabilityVerifier::Status;
  static inline Ref<InternetReachabilityVerifier> internetReachabilityVerifier;  // on the same object

  bool HasInternet() const { return isNetVerified() || Network::IsReachable(); }
  static bool isNetVerified();
  void forceReverification() { internetReachabilityVerifier->ForceReverification(); }

  void OnEnabled() override;

 private:
  static void netStatusChanged(Status newStatus);
};
