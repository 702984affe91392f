// The kinds of ports that communication plug-ins support. Initially, none are registered.
#pragma once

#include "model/devices/ports/device_port.h"

namespace orv {

struct TzelDevicePortInformation {
  const TzelDevicePortClass* PortTypeClass;
  TzelDevicePortType DevicePortType;
};

// Returns the library's own class for the type, even if it is not registered, or null if there is
// none.
ZELOBJECTSDB_EXPORT const TzelDevicePortClass* PortClassOf(TzelDevicePortType type);
// Returns the class of a stored port, which is either registered or one of the library's own. So
// devices keep their port while the plug-in for it is disabled. Returns null for an unknown name.
const TzelDevicePortClass* StoredPortClass(const QString& className);

namespace TzelRegisterPortTypes {

// Returns false when the class is registered already, or when the type has no class.
ZELOBJECTSDB_EXPORT bool RegisterPortType(const TzelDevicePortClass& portClass);
ZELOBJECTSDB_EXPORT bool RegisterPortType(TzelDevicePortType type);
ZELOBJECTSDB_EXPORT void RegisterPortType(TzelDevicePortTypes types);
ZELOBJECTSDB_EXPORT void UnRegisterPortType(const TzelDevicePortClass& portClass);
ZELOBJECTSDB_EXPORT void Clear();

// These functions return null if the name is not registered.
ZELOBJECTSDB_EXPORT const TzelDevicePortClass* FindPortTypClass(const QString& className);
ZELOBJECTSDB_EXPORT const TzelDevicePortInformation* GetPortInformations(const QString& className);
// Returns the name of the first registered class for this type, or an empty text if there is none.
ZELOBJECTSDB_EXPORT QString GetPortName(TzelDevicePortType type);
ZELOBJECTSDB_EXPORT bool IsPortTypeRegistered(TzelDevicePortType type);

}  // namespace TzelRegisterPortTypes
}  // namespace orv
