#include "model/devices/list/device_registry.h"

#include "model/base/errors.h"
#include "model/devices/device/option_registry.h"
#include "model/devices/lasers/dpl_laser.h"
#include "model/devices/lasers/fl_laser.h"
#include "model/devices/options/cutters.h"
#include "model/devices/options/peel_off.h"
#include "model/devices/options/plain_options.h"
#include "model/devices/options/tear_off.h"
#include "model/devices/ports/port_registry.h"
#include "model/devices/printer/direct_printer.h"
#include "model/devices/system_printer/gdi_printer.h"

namespace orv {
namespace {

// The device classes in the order of the device types.
constexpr const TzelDeviceClass* kDeviceClasses[] = {
    &TzelGDIPrinterDevice::kClass, &TzelDirectPrinterDevice::kClass, &TzelFLLaserDevice::kClass,
    &TzelDPLLaserDevice::kClass};

// The first class of a family serves all of its options that have no class of their own.
constexpr const TzelDeviceOptionClass* kOptionClasses[] = {
    &TzelOptionTearOff::kClass,      &TzelOptionPeelOff::kClass,
    &TzelOptionApplicator::kClass,   &TzelOptionBeltApplicator::kClass,
    &TzelOptionCutter::kClass,       &TzelOptionPerforator::kClass,
    &TzelOptionVerifier::kClass,     &TzelOptionRibbonSaver::kClass,
    &TzelOptionRewinder::kClass,     &TzelOptionPauseAdapter::kClass,
    &TzelOptionMiscellanous::kClass, &TzelOptionDispensingModule::kClass,
    &TzelOptionLabelMarker::kClass,  &TzelOptionKelmM::kClass,
    &TzelOptionKelmBasic::kClass,    &TzelOptionKelm1::kClass,
    &TzelOptionKelm2::kClass};

constinit TClassRegistry<const TzelDeviceClass*> Registry;

}  // namespace

bool TzelRegisterDevices::RegisterDevice(const TzelDeviceClass& deviceClass) {
  return Registry.Add(deviceClass.Name, &deviceClass);
}

void TzelRegisterDevices::UnRegisterDevice(const TzelDeviceClass& deviceClass) {
  Registry.Remove(deviceClass.Name);
}

const TzelDeviceClass* TzelRegisterDevices::FindDevice(const QString& className) {
  const auto* const entry = Registry.Find(className);
  return entry ? *entry : nullptr;
}

const TzelDeviceClass& DeviceClassOf(TzelDeviceType type) {
  const auto index = static_cast<size_t>(type);
  if (index >= std::size(kDeviceClasses)) throw EzelOutOfRange();
  return *kDeviceClasses[index];
}

void RegisterDeviceClasses() {
  for (const auto* const device : kDeviceClasses) TzelRegisterDevices::RegisterDevice(*device);
  for (const auto* const option : kOptionClasses)
    TzelRegisterDevicesOptions::RegisterDeviceOption(*option);
}

void UnregisterDeviceClasses() {
  Registry.Clear();
  TzelRegisterDevicesOptions::Clear();
  TzelRegisterPortTypes::Clear();
}

}  // namespace orv
