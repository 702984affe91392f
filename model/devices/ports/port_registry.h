// The kinds of port that a communication plug-in serves. None is registered at the start.
#pragma once

#include "model/devices/ports/device_port.h"

namespace orv {

struct TzelDevicePortInformation {
  const TzelDevicePortClass* PortTypeClass;
  TzelDevicePortType DevicePortType;
};

// The library's own class for the type, registered or not. Null for a type that has none.
ZELOBJECTSDB_EXPORT const TzelDevicePortClass* PortClassOf(TzelDevicePortType type);
// The class of a stored port: a registered one, or one of the library's own. Devices keep such a
// port while the plug-in that serves it is switched off. Null for an unknown name.
const TzelDevicePortClass* StoredPortClass(const QString& className);

namespace TzelRegisterPortTypes {

// Returns false when the class is registered already, or when the type has no class.
ZELOBJECTSDB_EXPORT bool RegisterPortType(const TzelDevicePortClass& portClass);
ZELOBJECTSDB_EXPORT bool RegisterPortType(TzelDevicePortType type);
ZELOBJECTSDB_EXPORT void RegisterPortType(TzelDevicePortTypes types);
ZELOBJECTSDB_EXPORT void UnRegisterPortType(const TzelDevicePortClass& portClass);
ZELOBJECTSDB_EXPORT void Clear();

// Both give null for a name that is not registered.
ZELOBJECTSDB_EXPORT const TzelDevicePortClass* FindPortTypClass(const QString& className);
ZELOBJECTSDB_EXPORT const TzelDevicePortInformation* GetPortInformations(const QString& className);
// The name of the first registered class for that type; empty when there is none.
ZELOBJECTSDB_EXPORT QString GetPortName(TzelDevicePortType type);
ZELOBJECTSDB_EXPORT bool IsPortTypeRegistered(TzelDevicePortType type);

}  // namespace TzelRegisterPortTypes
}  // namespace orv
