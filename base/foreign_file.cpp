#include "base/foreign_file.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <system_error>

#include "base/scope_guard.h"

namespace base {
namespace {

constexpr off_t kLargestSize = 1 << 30;

[[noreturn]] void Throw(int error, const std::filesystem::path& path) {
  throw std::system_error(error, std::generic_category(), path.string());
}

size_t SizeOf(const std::filesystem::path& path) {
  struct stat status {};
  if (stat(path.c_str(), &status) != 0) Throw(errno, path);
  if (S_ISDIR(status.st_mode)) Throw(EISDIR, path);
  if (!S_ISREG(status.st_mode)) Throw(ENOTSUP, path);
  if (status.st_size > kLargestSize) Throw(EFBIG, path);
  return status.st_size;
}

}  // namespace

std::string ReadForeignFile(const std::filesystem::path& path) {
  std::string bytes(SizeOf(path), '\0');
  // Non-blocking, because a pipe may have replaced the file in the meantime, and opening it would
  // wait for a writer.
  const int descriptor = open(path.c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK);
  if (descriptor < 0) Throw(errno, path);
  const ScopeGuard closer([&] { close(descriptor); });
  size_t size = 0;
  while (size < bytes.size()) {
    const ssize_t got = read(descriptor, bytes.data() + size, bytes.size() - size);
    if (got < 0 && errno == EINTR) continue;
    if (got < 0) Throw(errno, path);
    if (got == 0) break;
    size += got;
  }
  bytes.resize(size);
  return bytes;
}

}  // namespace base
