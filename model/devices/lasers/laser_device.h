// The base class of both kinds of laser markers, with settings that correct the marked geometry.
// Lasers can be configured and stored, but there is no communication with them, so they are always
// offline.
#pragma once

#include "model/devices/device/custom_device.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelLaserDevice : public TzelCustomDevice {
 public:
  // All setters call OnParamChanged.
  double PltCoefSizeX() const { return FCorrections.PltCoefSizeX; }
  void SetPltCoefSizeX(double value) { Set(FCorrections.PltCoefSizeX, value); }
  double PltCoefSizeY() const { return FCorrections.PltCoefSizeY; }
  void SetPltCoefSizeY(double value) { Set(FCorrections.PltCoefSizeY, value); }
  double TextShrinkX() const { return FCorrections.TextShrinkX; }
  void SetTextShrinkX(double value) { Set(FCorrections.TextShrinkX, value); }
  double TextShrinkY() const { return FCorrections.TextShrinkY; }
  void SetTextShrinkY(double value) { Set(FCorrections.TextShrinkY, value); }
  double GlobalShrinkX() const { return FCorrections.GlobalShrinkX; }
  void SetGlobalShrinkX(double value) { Set(FCorrections.GlobalShrinkX, value); }
  double GlobalShrinkY() const { return FCorrections.GlobalShrinkY; }
  void SetGlobalShrinkY(double value) { Set(FCorrections.GlobalShrinkY, value); }
  double OffsetX() const { return FCorrections.OffsetX; }
  void SetOffsetX(double value) { Set(FCorrections.OffsetX, value); }
  double OffsetY() const { return FCorrections.OffsetY; }
  void SetOffsetY(double value) { Set(FCorrections.OffsetY, value); }
  // The rotation of the marking field in degrees.
  double GetFieldRotation() const { return FCorrections.FieldRotation; }
  void SetFieldRotation(double value) { Set(FCorrections.FieldRotation, value); }
  // A negative timeout becomes 0.
  int ObjectTimeout() const { return FCorrections.ObjectTimeout; }
  void SetObjectTimeout(int value);

  // Only a laser with a label marker has sensors.
  bool IsLabelSensorAvailable(TzelDeviceLabelSensor sensor) const override;

  void Assign(const TzelCustomDevice& source, bool statusCopy, bool copyID) override;
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 protected:
  // `peripherals` is the family of the options that only this kind of laser has.
  TzelLaserDevice(TzelDeviceType type, TzelDeviceOptionFamily peripherals)
      : TzelCustomDevice(type), FPeripherals(peripherals) {}

 private:
  struct TCorrections {
    double PltCoefSizeX = 1;
    double PltCoefSizeY = 1;
    double TextShrinkX = 1;
    double TextShrinkY = 1;
    double GlobalShrinkX = 1;
    double GlobalShrinkY = 1;
    double OffsetX = 0;
    double OffsetY = 0;
    double FieldRotation = 0;
    int ObjectTimeout = 10000;
  };

  TzelDeviceOptionFamily FPeripherals;
  TCorrections FCorrections;
};

}  // namespace orv
