#include "driver/modeldb/storage/printer_data.h"

#include "base/text.h"
#include "platform/registry.h"
#include "platform/spooler.h"

namespace thermdrv {
namespace {

// Reads a value of at most `largest` bytes; nullopt when it is missing or larger.
std::optional<platform::RegistryValue> Read(platform::Handle printer, const std::string& key,
                                            const std::string& name, uint32_t largest) {
  if (!printer) return std::nullopt;
  platform::RegistryValue value{0, std::string(largest, '\0')};
  uint32_t size = 0;
  const uint32_t result =
      platform::GetPrinterDataExW(printer, base::ToUtf16(key).c_str(), base::ToUtf16(name).c_str(),
                                  &value.Type, value.Data.data(), largest, &size);
  if (result != platform::ERROR_SUCCESS || size > largest) return std::nullopt;
  value.Data.resize(size);
  return value;
}

bool Write(platform::Handle printer, const std::string& key, const std::string& name, uint32_t type,
           const void* data, uint32_t size) {
  return platform::SetPrinterDataExW(printer, base::ToUtf16(key).c_str(),
                                     base::ToUtf16(name).c_str(), type, data,
                                     size) == platform::ERROR_SUCCESS;
}

}  // namespace

std::optional<uint32_t> ReadPrinterNumber(platform::Handle printer, const std::string& key,
                                          const std::string& name) {
  const auto value = Read(printer, key, name, sizeof(uint32_t));
  return value ? value->AsDword() : std::nullopt;
}

std::optional<std::string> ReadPrinterText(platform::Handle printer, const std::string& key,
                                           const std::string& name) {
  constexpr uint32_t kLargest = 2048;
  const auto value = Read(printer, key, name, kLargest);
  const auto text = value ? value->AsText() : std::nullopt;
  return text ? std::optional(base::EncodeBytes(*text)) : std::nullopt;
}

bool ReadPrinterRecord(platform::Handle printer, const std::string& key, const std::string& name,
                       void* record, uint32_t size) {
  const auto value = Read(printer, key, name, size);
  if (!value || value->Type != platform::REG_BINARY || value->Data.size() != size) return false;
  std::memcpy(record, value->Data.data(), size);
  return true;
}

bool WritePrinterRecord(platform::Handle printer, const std::string& key, const std::string& name,
                        const void* record, uint32_t size) {
  return Write(printer, key, name, platform::REG_BINARY, record, size);
}

}  // namespace thermdrv
