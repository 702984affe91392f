#include "container/engine/host/file_names.h"

#include <fcntl.h>
#include <stdio.h>

#include <cerrno>
#include <filesystem>

#include "base/text.h"

namespace orv {

std::string NameOfPath(const std::string& path) {
  return path.substr(path.rfind('/') + 1);
}

std::string FolderOfPath(const std::string& path) {
  return path.substr(0, path.rfind('/') + 1);
}

std::string StorableName(const std::string& name) {
  const std::string stored = base::EncodeBytes(base::ToUtf16(name), base::kAnsiCodePage, '_');
  return base::ToUtf8(base::DecodeBytes(stored));
}

std::string FreePartName(const std::string& hostName, size_t number) {
  const std::string base = FolderOfPath(hostName) + StorableName(NameOfPath(hostName));
  for (;; ++number) {
    const std::string name = base + std::to_string(number);
    std::error_code error;
    if (!std::filesystem::exists(std::filesystem::symlink_status(name, error))) return name;
  }
}

bool RenameWithoutReplacing(const std::string& from, const std::string& to) {
  if (renameat2(AT_FDCWD, from.c_str(), AT_FDCWD, to.c_str(), RENAME_NOREPLACE) == 0) return true;
  if (errno != EINVAL && errno != ENOSYS) return false;
  // Some file systems do not support this flag.
  std::error_code ignored;
  return !std::filesystem::exists(std::filesystem::symlink_status(to, ignored)) &&
         rename(from.c_str(), to.c_str()) == 0;
}

}  // namespace orv
