// The registry of device classes by their stored names.
#pragma once

#include "model/devices/device/custom_device.h"

namespace orv {

namespace TzelRegisterDevices {

// Returns false if the class is already registered.
ZELOBJECTSDB_EXPORT bool RegisterDevice(const TzelDeviceClass& deviceClass);
ZELOBJECTSDB_EXPORT void UnRegisterDevice(const TzelDeviceClass& deviceClass);
// Finds a class by its name in any letter case; null when it is not registered.
ZELOBJECTSDB_EXPORT const TzelDeviceClass* FindDevice(const QString& className);

}  // namespace TzelRegisterDevices

const TzelDeviceClass& DeviceClassOf(TzelDeviceType type);

// Registers the library's own classes of devices and options. The classes of ports are registered
// elsewhere.
void RegisterDeviceClasses();
// Empties the registries of devices, options and ports.
void UnregisterDeviceClasses();

}  // namespace orv
