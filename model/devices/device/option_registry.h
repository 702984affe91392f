// The classes of options, by their stored names, their families and their keys in the catalogue.
#pragma once

#include "model/devices/device/device_option.h"

namespace orv {

struct TzelDeviceOptionsInformation {
  const TzelDeviceOptionClass* DeviceOptionClass;
  int OptionID;  // 0 unless the class stands for one single option
  TzelDeviceOptionFamily OptionFamilyID;
};

namespace TzelRegisterDevicesOptions {

// False when the class is registered already.
ZELOBJECTSDB_EXPORT bool RegisterDeviceOption(const TzelDeviceOptionClass& optionClass);
ZELOBJECTSDB_EXPORT void UnRegisterDeviceOption(const TzelDeviceOptionClass& optionClass);
ZELOBJECTSDB_EXPORT void Clear();

// Finds the first registered class that fits, or null.
ZELOBJECTSDB_EXPORT const TzelDeviceOptionClass* FindOption(const QString& className);
ZELOBJECTSDB_EXPORT const TzelDeviceOptionClass* FindOption(TzelDeviceOptionFamily family);
// Finds the class that is registered for this one option, or else the class of its family.
ZELOBJECTSDB_EXPORT const TzelDeviceOptionClass* FindOption(int optionID);
// Finds the class for the option's family, which it asks the catalogue for. Throws EDataSetError.
ZELOBJECTSDB_EXPORT const TzelDeviceOptionClass* GetOptionFamily(int optionID);

// Sets the catalogue connection for GetOptionFamily. Device lists pass theirs on to it.
ZELOBJECTSDB_EXPORT void SetDBConnection(const QString& connection);

}  // namespace TzelRegisterDevicesOptions
}  // namespace orv
