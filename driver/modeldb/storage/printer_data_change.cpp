#include "driver/modeldb/storage/printer_data_change.h"

#include "base/text.h"
#include "driver/modeldb/storage/printer_data.h"

namespace thermdrv {

using platform::RegistryValue;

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

}  // namespace thermdrv
