#include "model/devices/lasers/dpl_status.h"

namespace orv {

using enum TDPLLaserConnectionState;

bool TzelDPLLaserDeviceStatus::GetOnline() const {
  return ConnectionState() == dplcsReady;
}

void TzelDPLLaserDeviceStatus::SetOnline(bool value) {
  SetConnectionState(value ? dplcsReady : dplcsDisconnected);
}

void TzelDPLLaserDeviceStatus::SetConnectionState(TDPLLaserConnectionState value) {
  const auto lock = EnterCriticalSection();
  FConnectionState = value;
  if (value <= dplcsDisconnected) FLaserState = TDPLLaserState::dpllsOff;
}

void TzelDPLLaserDeviceStatus::SetLaserState(TDPLLaserState value) {
  const auto lock = EnterCriticalSection();
  FLaserState = value;
  if (value == TDPLLaserState::dpllsReady)
    FConnectionState = std::max(FConnectionState, dplcsReady);
}

}  // namespace orv
