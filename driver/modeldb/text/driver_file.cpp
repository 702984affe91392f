#include "driver/modeldb/text/driver_file.h"

#include <filesystem>
#include <system_error>

#include "base/safe_file.h"
#include "base/text.h"
#include "platform/files.h"

namespace thermdrv {
namespace {

std::filesystem::path NativePath(std::string_view path) {
  return platform::NativePath(base::ToUtf16(path));
}

}  // namespace

std::string_view FolderPart(std::string_view path) {
  const size_t slash = path.find_last_of("\\/");
  return slash == std::string_view::npos ? std::string_view() : path.substr(0, slash + 1);
}

bool DriverFileExists(std::string_view path) {
  std::error_code error;
  return std::filesystem::is_regular_file(NativePath(path), error);
}

std::optional<std::string> ReadDriverFile(std::string_view path) {
  constexpr uintmax_t kLargest = 4 << 20;
  const std::filesystem::path native = NativePath(path);
  std::error_code error;
  if (!std::filesystem::is_regular_file(native, error)) return std::nullopt;
  if (std::filesystem::file_size(native, error) > kLargest || error) return std::nullopt;
  try {
    return base::ReadWholeFile(native);
  } catch (const std::system_error&) {
    return std::nullopt;
  }
}

}  // namespace thermdrv
