/*
 * Compares the connection's status with the one last told in each frame, and reports a difference.
 */
#include "engine/network/InternetReachabilityVerifier.h"

#include "engine/network/Http.h"

COMPONENT(InternetReachabilityVerifier, Component);

InternetReachabilityVerifier::Status InternetReachabilityVerifier::GetStatus() const {
  if (pending_) return Status::PendingVerification;
  return Network::IsReachable() ? Status::NetVerified : Status::Offline;
}

void InternetReachabilityVerifier::OnFrame() {
  // Read before pending_ is cleared: a forced check tells PendingVerification, and the real status
  // one frame later.
  const Status status = GetStatus();
  pending_ = false;
  if (std::exchange(told_, status) != status && statusChanged) statusChanged(status);
}
