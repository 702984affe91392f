#include "driver/modeldb/loading/printer_data.h"

#include "base/little_endian.h"
#include "base/text.h"
#include "platform/registry.h"
#include "platform/spooler.h"

namespace thermdrv {
namespace {

// The value's bytes when it has the type, at most as many as expected.
std::optional<std::string> Read(platform::Handle printer, const std::string& key,
                                const std::string& name, uint32_t wantedType, uint32_t largest) {
  if (!printer) return std::nullopt;
  std::string data(largest, '\0');
  uint32_t type = 0;
  uint32_t size = 0;
  const uint32_t result =
      platform::GetPrinterDataExW(printer, base::ToUtf16(key).c_str(), base::ToUtf16(name).c_str(),
                                  &type, data.data(), largest, &size);
  if (result != platform::ERROR_SUCCESS || type != wantedType || size > largest)
    return std::nullopt;
  data.resize(size);
  return data;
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
  const auto data = Read(printer, key, name, platform::REG_DWORD, sizeof(uint32_t));
  if (!data || data->size() != sizeof(uint32_t)) return std::nullopt;
  return base::LoadLe<uint32_t>(data->data());
}

std::optional<std::string> ReadPrinterText(platform::Handle printer, const std::string& key,
                                           const std::string& name) {
  constexpr uint32_t kLargest = 2048;
  const auto data = Read(printer, key, name, platform::REG_SZ, kLargest);
  if (!data) return std::nullopt;
  std::u16string text(data->size() / sizeof(char16_t), u'\0');
  std::memcpy(text.data(), data->data(), text.size() * sizeof(char16_t));
  return base::EncodeBytes(text.substr(0, text.find(u'\0')));
}

bool ReadPrinterRecord(platform::Handle printer, const std::string& key, const std::string& name,
                       void* record, uint32_t size) {
  const auto data = Read(printer, key, name, platform::REG_BINARY, size);
  if (!data || data->size() != size) return false;
  std::memcpy(record, data->data(), size);
  return true;
}

bool WritePrinterNumber(platform::Handle printer, const std::string& key, const std::string& name,
                        uint32_t value) {
  return Write(printer, key, name, platform::REG_DWORD, &value, sizeof value);
}

bool WritePrinterRecord(platform::Handle printer, const std::string& key, const std::string& name,
                        const void* record, uint32_t size) {
  return Write(printer, key, name, platform::REG_BINARY, record, size);
}

}  // namespace thermdrv
