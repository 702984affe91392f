#include "driver/ui/printer/printer_values.h"

#include "base/text.h"
#include "driver/modeldb/shared_names.h"
#include "driver/modeldb/storage/printer_data.h"

namespace thermui {

using platform::RegistryValue;

std::optional<int32_t> ReadPrinterSwitch(platform::Handle printer, const std::string& name) {
  // Under the key's plain name, a missing value would be asked of the language monitor.
  const auto value = ReadPrinterNumber(printer, std::string(kDriverDataKey) + '\\', name);
  return value ? std::optional(static_cast<int32_t>(*value)) : std::nullopt;
}

bool CanChangePrinterData(platform::Handle printer) {
  const char byte = 0;
  if (!WritePrinterRecord(printer, "dummy", "dummyData", &byte, sizeof byte)) return false;
  platform::DeletePrinterKeyW(printer, u"dummy");
  return true;
}

void PrinterDataChange::DeleteKey(std::string_view key) {
  FChange.DeletedKeys.push_back(base::ToUtf16(key));
}

void PrinterDataChange::SetSwitch(std::string_view name, int32_t value) {
  SetNumber(kDriverDataKey, name, value);
}

void PrinterDataChange::SetNumber(std::string_view key, std::string_view name, int32_t value) {
  Set(key, name, RegistryValue::Dword(static_cast<uint32_t>(value)));
}

void PrinterDataChange::SetText(std::string_view key, std::string_view name,
                                std::string_view text) {
  Set(key, name, RegistryValue::Text(base::DecodeBytes(text)));
}

void PrinterDataChange::SetRecord(std::string_view key, std::string_view name, const void* record,
                                  size_t size) {
  Set(key, name, RegistryValue::Binary(record, size));
}

uint32_t PrinterDataChange::Store(platform::Handle printer) const {
  return platform::ChangePrinterData(printer, FChange);
}

void PrinterDataChange::Set(std::string_view key, std::string_view name, RegistryValue value) {
  FChange.Writes.push_back({base::ToUtf16(key), base::ToUtf16(name), std::move(value)});
}

}  // namespace thermui
