#include "model/devices/lasers/laser_device.h"

#include "model/devices/basics/published_settings.h"

namespace orv {
namespace {

void Fields(auto& corrections, auto field) {
  field("PltCoefSizeX", corrections.PltCoefSizeX);
  field("PltCoefSizeY", corrections.PltCoefSizeY);
  field("TextShrinkX", corrections.TextShrinkX);
  field("TextShrinkY", corrections.TextShrinkY);
  field("OffsetX", corrections.OffsetX);
  field("OffsetY", corrections.OffsetY);
  field("GlobalShrinkX", corrections.GlobalShrinkX);
  field("GlobalShrinkY", corrections.GlobalShrinkY);
  field("ObjectTimeout", corrections.ObjectTimeout);
  field("ImageRotation", corrections.FieldRotation);
}

}  // namespace

void TzelLaserDevice::SetObjectTimeout(int value) {
  SetChecked(FCorrections.ObjectTimeout, value, std::max(value, 0));
}

bool TzelLaserDevice::IsLabelSensorAvailable(TzelDeviceLabelSensor sensor) const {
  using enum TzelDeviceLabelSensor;
  constexpr int kLabelMarker = 123;
  constexpr TSet kSensors{zellsContinuous, zellsReflexTop, zellsGap};
  const TzelCustomDeviceOption* const option =
      Options().OptionByFamilyID({TzelDeviceOptionFamily::zeloLaserPeripheral, FPeripherals});
  return option && option->OptionID() == kLabelMarker && kSensors.Contains(sensor);
}

void TzelLaserDevice::Assign(const TzelCustomDevice& source, bool statusCopy, bool copyID) {
  TzelCustomDevice::Assign(source, statusCopy, copyID);
  const auto* const laser = dynamic_cast<const TzelLaserDevice*>(&source);
  if (!laser) return;
  FCorrections = laser->FCorrections;
  if (statusCopy) AssignPaused(source);
}

void TzelLaserDevice::LoadFromXML(pugi::xml_node node) {
  TzelCustomDevice::LoadFromXML(node);
  Fields(FCorrections, xml::TReader{node});
}

void TzelLaserDevice::SaveToXML(pugi::xml_node node) const {
  TzelCustomDevice::SaveToXML(node);
  Fields(FCorrections, xml::TWriter{node});
}

const TPropertyTable& TzelLaserDevice::Published() const {
  using T = TzelLaserDevice;
  static constexpr TPublishedProperty kProperties[] = {
      PublishSetting<&T::PltCoefSizeX, &T::SetPltCoefSizeX>("PltCoefSizeX"),
      PublishSetting<&T::PltCoefSizeY, &T::SetPltCoefSizeY>("PltCoefSizeY"),
      PublishSetting<&T::TextShrinkX, &T::SetTextShrinkX>("TextShrinkX"),
      PublishSetting<&T::TextShrinkY, &T::SetTextShrinkY>("TextShrinkY"),
      PublishSetting<&T::GlobalShrinkX, &T::SetGlobalShrinkX>("GlobalShrinkX"),
      PublishSetting<&T::GlobalShrinkY, &T::SetGlobalShrinkY>("GlobalShrinkY"),
      PublishSetting<&T::OffsetX, &T::SetOffsetX>("OffsetX"),
      PublishSetting<&T::OffsetY, &T::SetOffsetY>("OffsetY"),
      PublishSetting<&T::ObjectTimeout, &T::SetObjectTimeout>("ObjectTimeout"),
  };
  static const TPropertyTable kTable{"TzelLaserDevice", kProperties,
                                     &TzelCustomDevice::Published()};
  return kTable;
}

}  // namespace orv
