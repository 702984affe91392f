// The classes of options, by their stored names, their families and their keys in the catalogue.
#pragma once

#include "model/devices/device/device_option.h"

namespace orv {

struct TzelDeviceOptionsInformation {
  const TzelDeviceOptionClass* DeviceOptionClass;
  int OptionID;  // 0 unless the class is for a single option
  TzelDeviceOptionFamily OptionFamilyID;
};

namespace TzelRegisterDevicesOptions {

// Returns false if the class is already registered.
ZELOBJECTSDB_EXPORT bool RegisterDeviceOption(const TzelDeviceOptionClass& optionClass);
ZELOBJECTSDB_EXPORT void UnRegisterDeviceOption(const TzelDeviceOptionClass& optionClass);
ZELOBJECTSDB_EXPORT void Clear();

// Finds the first registered class that fits, or null.
ZELOBJECTSDB_EXPORT const TzelDeviceOptionClass* FindOption(const QString& className);
ZELOBJECTSDB_EXPORT const TzelDeviceOptionClass* FindOption(TzelDeviceOptionFamily family);
// Returns the class that is registered for this option, or else the class of its family.
ZELOBJECTSDB_EXPORT const TzelDeviceOptionClass* FindOption(int optionID);
// Returns the class for the option's family, which is read from the catalogue. Throws
// EDataSetError.
ZELOBJECTSDB_EXPORT const TzelDeviceOptionClass* GetOptionFamily(int optionID);

// Sets the catalogue connection for GetOptionFamily. Device lists pass theirs on to it.
ZELOBJECTSDB_EXPORT void SetDBConnection(const QString& connection);

}  // namespace TzelRegisterDevicesOptions
}  // namespace orv
