#include "model/devices/device/option_registry.h"

namespace orv::TzelRegisterDevicesOptions {
namespace {

using TEntry = TzelDeviceOptionsInformation;

constinit TClassRegistry<TEntry> Registry;
constinit QString Connection;

const TzelDeviceOptionClass* ClassOf(const TEntry* entry) {
  return entry ? entry->DeviceOptionClass : nullptr;
}

}  // namespace

bool RegisterDeviceOption(const TzelDeviceOptionClass& optionClass) {
  const auto sample = optionClass.Create(nullptr);
  return Registry.Add(optionClass.Name,
                      {&optionClass, sample->OptionID(), sample->OptionFamilyID()});
}

void UnRegisterDeviceOption(const TzelDeviceOptionClass& optionClass) {
  Registry.Remove(optionClass.Name);
}

void Clear() {
  Registry.Clear();
}

const TzelDeviceOptionClass* FindOption(const QString& className) {
  return ClassOf(Registry.Find(className));
}

const TzelDeviceOptionClass* FindOption(TzelDeviceOptionFamily family) {
  return ClassOf(Registry.FindBy(&TEntry::OptionFamilyID, family));
}

const TzelDeviceOptionClass* FindOption(int optionID) {
  const TEntry* const entry = Registry.FindBy(&TEntry::OptionID, optionID);
  return entry ? entry->DeviceOptionClass : GetOptionFamily(optionID);
}

const TzelDeviceOptionClass* GetOptionFamily(int optionID) {
  const TCatalogueRows rows(
      Connection,
      "SELECT OPTION_FAMILY.OPTIONFAMILY_ID\r\n"
      "FROM OPTIONS LEFT OUTER JOIN OPTION_FAMILY ON OPTIONS.OPTION_FAMILY = OPTION_FAMILY.ID\r\n"
      "WHERE OPTIONS.ID = :Option_ID\r\n",
      optionID);
  if (!rows.First()) return nullptr;
  return FindOption(rows.First().Ordinal<TzelDeviceOptionFamily>("OPTIONFAMILY_ID"));
}

void SetDBConnection(const QString& connection) {
  Connection = connection;
}

}  // namespace orv::TzelRegisterDevicesOptions
