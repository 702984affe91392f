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

// Each gives the first class that fits, or null.
ZELOBJECTSDB_EXPORT const TzelDeviceOptionClass* FindOption(const QString& className);
ZELOBJECTSDB_EXPORT const TzelDeviceOptionClass* FindOption(TzelDeviceOptionFamily family);
// The class of that very option, or else that of its family.
ZELOBJECTSDB_EXPORT const TzelDeviceOptionClass* FindOption(int optionID);
// Asks the catalogue for the option's family. Throws EDataSetError.
ZELOBJECTSDB_EXPORT const TzelDeviceOptionClass* GetOptionFamily(int optionID);

// Device lists hand theirs on.
ZELOBJECTSDB_EXPORT void SetDBConnection(const QString& connection);

}  // namespace TzelRegisterDevicesOptions
}  // namespace orv
