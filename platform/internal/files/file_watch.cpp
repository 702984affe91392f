#include "platform/internal/files/file_watch.h"

#include <fcntl.h>
#include <unistd.h>

#include <system_error>
#include <utility>

#include "base/safe_file.h"

namespace platform {
namespace {

bool SameFile(const struct stat& a, const struct stat& b) {
  return a.st_dev == b.st_dev && a.st_ino == b.st_ino && a.st_size == b.st_size &&
         a.st_mtim.tv_sec == b.st_mtim.tv_sec && a.st_mtim.tv_nsec == b.st_mtim.tv_nsec;
}

}  // namespace

FileWatch::~FileWatch() {
  Forget();
}

void FileWatch::Forget() {
  FPath.clear();
  if (FDescriptor >= 0) close(std::exchange(FDescriptor, -1));
}

void FileWatch::Remember(const std::filesystem::path& path) {
  Forget();
  FDescriptor = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  if (FDescriptor >= 0 && fstat(FDescriptor, &FStatus) != 0) close(std::exchange(FDescriptor, -1));
  FPath = path;
}

bool FileWatch::IsCurrent(const std::filesystem::path& path) const {
  if (FPath.empty() || path != FPath) return false;
  struct stat now {};
  if (stat(path.c_str(), &now) != 0) return FDescriptor < 0;
  return FDescriptor >= 0 && SameFile(now, FStatus);
}

std::string ReadIfThere(const std::filesystem::path& path) {
  try {
    return base::ReadWholeFile(path);
  } catch (const std::system_error& error) {
    if (error.code() == std::errc::no_such_file_or_directory) return {};
    throw;
  }
}

}  // namespace platform
