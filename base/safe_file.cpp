#include "base/safe_file.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <random>
#include <system_error>

#include "base/scope_guard.h"

namespace base {
namespace {

[[noreturn]] void ThrowErrno(const std::filesystem::path& path) {
  throw std::system_error(errno, std::generic_category(), path.string());
}

std::filesystem::path ResolveLink(std::filesystem::path path) {
  constexpr int kMostLinks = 40;
  for (int i = 0; i < kMostLinks && std::filesystem::is_symlink(path); ++i)
    path = path.parent_path() / std::filesystem::read_symlink(path);
  return path;
}

// A new file with a name of its own. The system takes from `mode` what the user denies to new
// files; asking for that mask would mean to change it under the program's other threads.
int OpenBeside(const std::filesystem::path& target, mode_t mode, std::string& name) {
  constexpr unsigned kNames = 1'000'000;
  std::random_device random;
  int descriptor;
  do {
    name = target.string() + '.' + std::to_string(random() % kNames);
    descriptor = open(name.c_str(), O_RDWR | O_CREAT | O_EXCL | O_CLOEXEC, mode);
  } while (descriptor < 0 && errno == EEXIST);
  return descriptor;
}

// A rename lasts only when its folder is on the disk too.
void SyncFolder(const std::filesystem::path& folder) {
  const int descriptor =
      open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (descriptor < 0) return;
  fsync(descriptor);
  close(descriptor);
}

}  // namespace

SafeFile::SafeFile(std::filesystem::path target) : FTarget(ResolveLink(std::move(target))) {
  struct stat old {};
  const bool replaces = stat(FTarget.c_str(), &old) == 0;
  std::string name;
  FDescriptor = OpenBeside(FTarget, replaces ? 0600 : 0666, name);
  if (FDescriptor < 0) ThrowErrno(FTarget);
  FTemporary = name;
  if (!replaces) return;
  mode_t mode = old.st_mode & 07777;
  if (fchown(FDescriptor, old.st_uid, old.st_gid) != 0) mode &= 0777;
  fchmod(FDescriptor, mode);
}

SafeFile::~SafeFile() {
  if (FDescriptor < 0) return;
  close(FDescriptor);
  unlink(FTemporary.c_str());
}

void SafeFile::Write(std::string_view bytes) {
  while (!bytes.empty()) {
    const ssize_t written = write(FDescriptor, bytes.data(), bytes.size());
    if (written < 0 && errno == EINTR) continue;
    if (written < 0) ThrowErrno(FTarget);
    bytes.remove_prefix(written);
  }
}

void SafeFile::Commit() {
  if (fsync(FDescriptor) != 0) ThrowErrno(FTarget);
  if (rename(FTemporary.c_str(), FTarget.c_str()) != 0) ThrowErrno(FTarget);
  close(FDescriptor);
  FDescriptor = -1;
  SyncFolder(FTarget.parent_path());
}

void WriteFileSafely(const std::filesystem::path& path, std::string_view bytes) {
  SafeFile file(path);
  file.Write(bytes);
  file.Commit();
}

std::string ReadWholeFile(const std::filesystem::path& path) {
  const int descriptor = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  if (descriptor < 0) ThrowErrno(path);
  const ScopeGuard closer([&] { close(descriptor); });
  std::string bytes;
  constexpr size_t kStep = 1 << 16;
  for (size_t size = 0;;) {
    bytes.resize(size + kStep);
    const ssize_t got = read(descriptor, bytes.data() + size, kStep);
    if (got < 0 && errno == EINTR) continue;
    if (got < 0) ThrowErrno(path);
    size += got;
    if (got > 0) continue;
    bytes.resize(size);
    return bytes;
  }
}

}  // namespace base
