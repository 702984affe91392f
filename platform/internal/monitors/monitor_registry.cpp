#include "platform/internal/monitors/monitor_registry.h"

#include <cstring>

#include "platform/names.h"
#include "platform/registry.h"

namespace platform {
namespace {

struct MonitorKeyHandle {
  std::u16string Path;
};

const std::u16string& PathOf(Handle key) {
  return static_cast<MonitorKeyHandle*>(key)->Path;
}

std::u16string Below(Handle key, const char16_t* subKey) {
  return PathOf(key) + u'\\' + std::u16string(View(subKey));
}

uint32_t CreateKey(Handle key, const char16_t* subKey, uint32_t, uint32_t, Handle* result,
                   uint32_t* disposition, Handle) {
  enum : uint32_t { Created = 1, Opened = 2 };
  if (!key || !result) return ERROR_INVALID_PARAMETER;
  std::u16string path = Below(key, subKey);
  const bool there = RegistryKeyExists(path);
  if (disposition) *disposition = there ? Opened : Created;
  if (const uint32_t error = there ? ERROR_SUCCESS : CreateRegistryKey(path)) return error;
  *result = OpenMonitorKey(std::move(path));
  return ERROR_SUCCESS;
}

uint32_t OpenKey(Handle key, const char16_t* subKey, uint32_t, Handle* result, Handle) {
  if (!key || !result) return ERROR_INVALID_PARAMETER;
  std::u16string path = Below(key, subKey);
  if (!RegistryKeyExists(path)) return ERROR_FILE_NOT_FOUND;
  *result = OpenMonitorKey(std::move(path));
  return ERROR_SUCCESS;
}

uint32_t CloseKey(Handle key, Handle) {
  CloseMonitorKey(key);
  return ERROR_SUCCESS;
}

uint32_t DeleteKey(Handle key, const char16_t* subKey, Handle) {
  if (!key || View(subKey).empty()) return ERROR_INVALID_PARAMETER;
  return DeleteRegistryKey(Below(key, subKey));
}

uint32_t EnumKey(Handle key, uint32_t index, char16_t* name, uint32_t* nameSize, Handle) {
  if (!key || !name || !nameSize) return ERROR_INVALID_PARAMETER;
  const auto names = RegistrySubkeys(PathOf(key));
  if (index >= names.size()) return ERROR_NO_MORE_ITEMS;
  const std::u16string& found = names[index];
  if (found.size() >= *nameSize) return ERROR_MORE_DATA;
  std::memcpy(name, found.c_str(), (found.size() + 1) * sizeof(char16_t));
  *nameSize = static_cast<uint32_t>(found.size());
  return ERROR_SUCCESS;
}

uint32_t SetValue(Handle key, const char16_t* name, uint32_t type, const void* data, uint32_t size,
                  Handle) {
  if (!key || (!data && size > 0)) return ERROR_INVALID_PARAMETER;
  RegistryValue value{type, {}};
  if (size > 0) value.Data.assign(static_cast<const char*>(data), size);
  return WriteRegistry(PathOf(key), View(name), std::move(value));
}

uint32_t QueryValue(Handle key, const char16_t* name, uint32_t* type, void* data, uint32_t* size,
                    Handle) {
  if (!key || (data && !size)) return ERROR_INVALID_PARAMETER;
  const auto value = ReadRegistry(PathOf(key), View(name));
  if (!value) return ERROR_FILE_NOT_FOUND;
  if (type) *type = value->Type;
  const uint32_t room = size ? *size : 0;
  if (size) *size = static_cast<uint32_t>(value->Data.size());
  if (!data) return ERROR_SUCCESS;
  if (value->Data.size() > room) return ERROR_MORE_DATA;
  std::memcpy(data, value->Data.data(), value->Data.size());
  return ERROR_SUCCESS;
}

uint32_t DeleteValue(Handle key, const char16_t* name, Handle) {
  return key ? DeleteRegistryValue(PathOf(key), View(name)) : ERROR_INVALID_PARAMETER;
}

}  // namespace

MONITORREG MonitorRegistry() {
  return {sizeof(MONITORREG), CreateKey,  OpenKey,    CloseKey, DeleteKey, EnumKey,
          SetValue,           QueryValue, DeleteValue};
}

Handle OpenMonitorKey(std::u16string path) {
  return new MonitorKeyHandle{std::move(path)};
}

void CloseMonitorKey(Handle key) {
  delete static_cast<MonitorKeyHandle*>(key);
}

}  // namespace platform
