#include "model/devices/device/device_option.h"

#include "common/text/translate.h"
#include "model/base/errors.h"
#include "model/devices/device/custom_device.h"

namespace orv {

TzelCustomDeviceOption::TzelCustomDeviceOption(TzelDeviceOptions* owner,
                                               TzelDeviceOptionFamily family,
                                               TzelDeviceTypes supported, int optionID)
    : TzelBaseOwner(owner),
      FOptionID(optionID),
      FOptionFamilyID(family),
      FDeviceTypesSupported(supported) {}

TzelCustomDevice* TzelCustomDeviceOption::GetDevice() const {
  return Owner() ? Owner()->Owner() : nullptr;
}

TzelCustomDevice& TzelCustomDeviceOption::Device() const {
  if (TzelCustomDevice* const device = GetDevice()) return *device;
  throw EzelException(Tr("The option is not fitted to a device"));
}

QString TzelCustomDeviceOption::OptionName() const {
  return Device().GetDeviceOptionName(FOptionID);
}

QString TzelCustomDeviceOption::FamilyName() const {
  return Device().GetDeviceOptionFamilyName(FOptionFamilyID);
}

const TPicture* TzelCustomDeviceOption::OptionPicture() const {
  return FOptionPicture.Get(
      [&](TPicture& picture) { Device().GetDeviceOptionPicture(FOptionID, picture); });
}

void TzelCustomDeviceOption::Assign(const TzelCustomDeviceOption& source) {
  FOptionID = source.FOptionID;
  FOptionFamilyID = source.FOptionFamilyID;
  FDeviceTypesSupported = source.FDeviceTypesSupported;
  FEnabled = source.FEnabled;
  FOptionPicture = source.FOptionPicture;
}

void TzelCustomDeviceOption::LoadFromXML(pugi::xml_node node) {
  TzelBase::LoadFromXML(node);
  FOptionID = xml::ReadInteger(node, "OptionID", FOptionID);
  FEnabled = xml::ReadBool(node, "Enabled", FEnabled);
}

void TzelCustomDeviceOption::SaveToXML(pugi::xml_node node) const {
  TzelBase::SaveToXML(node);
  xml::Write(node, "OptionID", FOptionID);
  xml::Write(node, "Enabled", FEnabled);
}

void TzelCustomDeviceOption::DoChanged() {
  if (Owner()) Owner()->DoOptionChange(this);
}

void TzelCustomDeviceOption::ReportToDevice() const {
  const TItemUpdate update(Device());
  Device().Changed();
}

}  // namespace orv
