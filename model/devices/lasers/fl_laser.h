// A fibre laser. Its marking field can only be turned by quarter turns.
#pragma once

#include "model/devices/lasers/fl_status.h"
#include "model/devices/lasers/laser_device.h"

namespace orv {

enum class TzelFLLaserGeneration { zeleFL, zeleFLPlus };

class ZELOBJECTSDB_EXPORT TzelFLLaserDevice : public TzelLaserDevice {
 public:
  static const TzelDeviceClass kClass;

  TzelFLLaserDevice();
  const TzelDeviceClass& GetDeviceClass() const override { return kClass; }
  TzelFLLaserDeviceStatus* GetDeviceStatus() const override { return &FLaserStatus; }
  TzelFLLaserDeviceStatus& LaserStatus() const { return FLaserStatus; }

  TzelFLLaserGeneration Generation() const;
  // A stored angle that is no quarter turn reads as 0 degrees.
  TzelDevicesRotations FieldRotation() const;
  void SetFieldRotation(TzelDevicesRotations value);
  int FieldRotationAsInteger() const;

  void Assign(const TzelCustomDevice& source, bool statusCopy, bool copyID) override;
  const TPropertyTable& Published() const override;

 private:
  mutable TzelFLLaserDeviceStatus FLaserStatus{this};
};

}  // namespace orv
