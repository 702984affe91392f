#include "model/devices/lasers/fl_laser.h"

#include <cmath>

namespace orv {
namespace {

double DegreesOf(TzelDevicesRotations rotation) {
  return 90.0 * static_cast<int>(rotation);
}

}  // namespace

const TzelDeviceClass TzelFLLaserDevice::kClass =
    TzelDeviceClass::Of<TzelFLLaserDevice>("TzelFLLaserDevice");

TzelFLLaserDevice::TzelFLLaserDevice()
    : TzelLaserDevice(TzelDeviceType::zeldtFLLaser, TzelDeviceOptionFamily::zeloFLLaserPeripheral) {
}

TzelFLLaserGeneration TzelFLLaserDevice::Generation() const {
  return Rows(TzelOpenDatasetKind::zelodsElectronic)
      ->First()
      .Ordinal<TzelFLLaserGeneration>("ELECTRONIC_ID");
}

TzelDevicesRotations TzelFLLaserDevice::FieldRotation() const {
  using enum TzelDevicesRotations;
  for (const auto rotation : {zelPRot90degrees, zelPRot180degrees, zelPRot270degrees})
    if (GetFieldRotation() == DegreesOf(rotation)) return rotation;
  return zelPRot0degrees;
}

void TzelFLLaserDevice::SetFieldRotation(TzelDevicesRotations value) {
  TzelLaserDevice::SetFieldRotation(DegreesOf(value));
}

int TzelFLLaserDevice::FieldRotationAsInteger() const {
  return static_cast<int>(std::lrint(GetFieldRotation()));
}

void TzelFLLaserDevice::Assign(const TzelCustomDevice& source, bool statusCopy, bool copyID) {
  TzelLaserDevice::Assign(source, statusCopy, copyID);
  if (statusCopy && source.GetDeviceStatus()) FLaserStatus.Assign(*source.GetDeviceStatus());
}

const TPropertyTable& TzelFLLaserDevice::Published() const {
  using T = TzelFLLaserDevice;
  static constexpr const char* kGenerations[] = {"zeleFL", "zeleFLPlus"};
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::FieldRotation, &T::SetFieldRotation>("FieldRotation", "TzelDevicesRotations", "",
                                                       kDevicesRotationNames),
      Publish<&T::Generation>("Generation", "TzelFLLaserGeneration", "", kGenerations)};
  static const TPropertyTable kTable{kClass.Name, kProperties, &TzelLaserDevice::Published()};
  return kTable;
}

}  // namespace orv
