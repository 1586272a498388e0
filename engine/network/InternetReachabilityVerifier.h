#pragma once
// Tells when the connection goes and comes. How it was at the start is no change.
#include <functional>

#include "engine/objects/Component.h"

class InternetReachabilityVerifier : public Component {
 public:
  // A probe that fails, or that a foreign login page answers, is an Error or a Mismatch. Here none is sent.
  enum class Status { Offline, PendingVerification, Error, Mismatch, NetVerified };

  std::function<void(Status)> statusChanged;

  Status GetStatus() const;
  void ForceReverification() { pending_ = true; }  // is told again, whatever it was

  void OnCreated() override { told_ = GetStatus(); }
  void OnFrame() override;

 private:
  Status told_ = Status::Offline;
  bool pending_ = false;
};
