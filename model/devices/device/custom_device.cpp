#include "model/devices/device/custom_device.h"

#include "common/text/translate.h"
#include "model/base/errors.h"
#include "model/devices/basics/published_settings.h"
#include "model/devices/device/device_status.h"
#include "model/devices/device/option_registry.h"
#include "model/devices/ports/port_registry.h"

namespace orv {

void TzelCustomDevice::SetModelID(int value) {
  SetModel(DevicesDBConnection(), value);
  FBasics.InternalStatus = TzelDeviceIntStatus::zeldisNew;
  InitDefaultDBValues();
  const int option = GetDefaultEmbeddedOption();
  if (option < 0) return;
  FDeviceOptions.Add(TzelRegisterDevicesOptions::FindOption(GetDeviceOptionFamilyID(option)),
                     option);
}

void TzelCustomDevice::SetBidir(bool value) {
  if (value == FBidir) return;
  Fire(OnDeviceChanging);
  FBidir = value;
  DoBiDir(value);
  FBasics.PortParamsChanged = true;
  Changed();
  Fire(OnDeviceChanged);
}

TzelDeviceLabelSensor TzelCustomDevice::GetLabelSensor() const {
  if (FBasics.LabelSensor == TzelDeviceLabelSensor::zellsDefault)
    FBasics.LabelSensor = GetDefaultLabelSensor();
  return FBasics.LabelSensor;
}

void TzelCustomDevice::SetLabelSensor(TzelDeviceLabelSensor value) {
  if (value == FBasics.LabelSensor) return;
  const TItemUpdate update(*this);
  FBasics.LabelSensor = IsLabelSensorAvailable(value) ? value : GetDefaultLabelSensor();
  Changed();
}

TzelDeviceLabelSensor TzelCustomDevice::GetDefaultLabelSensor() const {
  return TzelDeviceLabelSensor::zellsDefault;
}

bool TzelCustomDevice::GetOnline() const {
  const TzelDeviceStatus* const status = GetDeviceStatus();
  return status && status->GetOnline();
}

void TzelCustomDevice::CreateDevicePortType(TzelDevicePortType type) {
  FPort.reset();
  const TzelDevicePortClass* const portClass = PortClassOf(type);
  if (!portClass || type == TzelDevicePortType::zeldptFile)
    throw EzelException(Tr("This kind of port is not supported"));
  CreatePort(*portClass);
}

void TzelCustomDevice::CreateDevicePortType(const QString& className) {
  Fire(OnDeviceChanging);
  if (const auto* const portClass = TzelRegisterPortTypes::FindPortTypClass(className))
    CreatePort(*portClass);
}

void TzelCustomDevice::CreatePort(const TzelDevicePortClass& portClass) {
  FPort = portClass.Create(this);
  FPort->OnPortChanging = [this](TzelCustomDevicePort&) { Fire(OnDeviceChanging); };
  FPort->OnPortChanged = [this](TzelCustomDevicePort&) {
    FBasics.PortParamsChanged = true;
    Fire(OnDeviceChanged);
  };
}

QString TzelCustomDevice::HintValue() const {
  QString hint = GetDeviceDesc();
  if (!FPort) return hint;
  if (!hint.isEmpty()) hint += u"  - ";
  return hint + FPort->HintValue();
}

void TzelCustomDevice::Assign(const TzelCustomDevice& source, bool /*statusCopy*/, bool copyID) {
  if (&source == this) return;
  if (source.FPort) {
    if (!FPort || FPort->PortType() != source.FPort->PortType())
      CreatePort(source.FPort->GetPortClass());
    FPort->Assign(*source.FPort);
  } else {
    FPort.reset();
  }
  if (copyID) SetID(source.ID());
  SetModel(source.DevicesDBConnection(), source.ModelID());
  FDeviceType = source.FDeviceType;
  FBasics = source.FBasics;
  FDeviceOptions.CopyFrom(source.FDeviceOptions);
}

void TzelCustomDevice::AssignSettings(const TzelCustomDevice& source) {
  const std::unique_ptr<TzelCustomDevice> own = GetDeviceClass().Create();
  own->Assign(*this, true, false);
  std::unique_ptr<TzelCustomDevicePort> port = std::move(FPort);
  Assign(source, false, false);
  FPort = std::move(port);
  FBasics.Enabled = own->Enabled();
  AssignBidir(*own);
  if (TzelDeviceStatus* const status = GetDeviceStatus()) status->Assign(*own->GetDeviceStatus());
}

void TzelCustomDevice::AssignBidir(const TzelCustomDevice& source) {
  FBidir = source.FBidir;
  // Resets the status of a printer that no longer reports it. Otherwise its last error would remain
  // for ever.
  DoBiDir(FBidir);
}

void TzelCustomDevice::DoChanged() {
  Fire(OnParamChanged);
}

const TPropertyTable& TzelCustomDevice::Published() const {
  using T = TzelCustomDevice;
  using TOptionsGetter = TzelDeviceOptions& (T::*)();
  static constexpr TPublishedProperty kProperties[] = {
      PublishSetting<&T::Enabled, &T::SetDeviceEnabled>("Enabled"),
      Publish<TOptionsGetter{&T::Options}>("Options", "TzelDeviceOptions")};
  static constexpr TPropertyTable kTable{"TzelCustomDevice", kProperties};
  return kTable;
}

}  // namespace orv
