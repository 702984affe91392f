#include "model/devices/lasers/fl_status.h"

namespace orv {

using enum TFLLaserConnectionState;

TzelFLLaserDeviceStatus::TzelFLLaserDeviceStatus(TzelCustomDevice* device)
    : TzelDeviceStatus(device) {
  SetLastUpdate(QDateTime::currentDateTime());
}

bool TzelFLLaserDeviceStatus::GetOnline() const {
  return ConnectionState() == flcsReady;
}

void TzelFLLaserDeviceStatus::SetOnline(bool value) {
  SetConnectionState(value ? flcsReady : flcsDisconnected);
}

void TzelFLLaserDeviceStatus::SetRegValue(uint32_t value) {
  FRegValue = value;
  SetLastUpdate(QDateTime::currentDateTime());
}

void TzelFLLaserDeviceStatus::Assign(const TzelDeviceStatus& source) {
  const auto* const laser = dynamic_cast<const TzelFLLaserDeviceStatus*>(&source);
  if (!laser) return;
  SetLocked(FValues, laser->Locked(laser->FValues));
  FRegValue = laser->StatusValue();
}

}  // namespace orv
