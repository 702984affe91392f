#include "container/engine/maintenance/host_files.h"

#include <fcntl.h>
#include <sys/stat.h>

#include "base/text.h"
#include "container/engine/directory/file_time.h"
#include "container/engine/element.h"
#include "container/engine/error.h"
#include "container/engine/host/volume.h"

namespace orv {

namespace fs = std::filesystem;

std::string EntryNameOf(const fs::path& name) {
  return base::EncodeBytes(base::ToUtf16(name.string()), base::kAnsiCodePage, '_');
}

fs::path HostNameOf(const std::string& entryName) {
  if (entryName.empty() || entryName == "." || entryName == ".." ||
      entryName.find_first_of("\\/") != std::string::npos)
    throw ESFSError("Error in TSingleFileSystem.ExportFiles - invalid name '" + entryName + "'.");
  return base::ToUtf8(base::DecodeBytes(entryName));
}

uint32_t HostAttributes(const fs::path& path) {
  uint32_t attributes = 0;
  if (fs::is_directory(path)) attributes |= faDirectory;
  if (IsReadOnlyFile(path.string())) attributes |= faReadOnly;
  if (path.filename().string().starts_with('.')) attributes |= faHidden;
  return attributes;
}

void SetHostAttributes(const fs::path& path, uint32_t attributes) {
  constexpr auto kWrite = fs::perms::owner_write | fs::perms::group_write | fs::perms::others_write;
  if (attributes & faReadOnly)
    fs::permissions(path, kWrite, fs::perm_options::remove);
  else
    fs::permissions(path, fs::perms::owner_write, fs::perm_options::add);
}

int64_t HostFileTime(const fs::path& path) {
  struct stat info {};
  return stat(path.c_str(), &info) == 0 ? FileTimeFromUnix(info.st_mtime) : FileTimeNow();
}

void SetHostFileTime(const fs::path& path, int64_t time) {
  const timespec changed{UnixFromFileTime(time), 0};
  const timespec times[] = {{0, UTIME_OMIT}, changed};
  utimensat(AT_FDCWD, path.c_str(), times, 0);
}

}  // namespace orv
