#include "platform/mapped_file.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>

#include "base/file_lock.h"
#include "base/root_folder.h"
#include "base/scope_guard.h"
#include "base/text.h"
#include "platform/names.h"
#include "platform/types.h"

namespace platform {
namespace {

std::nullopt_t Fail() {
  SetLastError(ErrorFromErrno(errno));
  return std::nullopt;
}

std::filesystem::path SharedMemoryPath(std::u16string_view name) {
  std::string file = base::ToUtf8(FoldName(name));
  for (char& letter : file)
    if (letter == '/' || letter == '\\' || letter == '\0') letter = '_';
  return base::RootFolder() / "shared" / (file + ".block");
}

}  // namespace

std::optional<Mapping> Mapping::Map(int descriptor, bool writable) {
  struct stat status {};
  if (fstat(descriptor, &status) != 0) return Fail();
  if (!S_ISREG(status.st_mode)) {
    errno = EACCES;
    return Fail();
  }
  const size_t size = status.st_size;
  if (size == 0) return Mapping(nullptr, 0);
  void* const data =
      mmap(nullptr, size, PROT_READ | (writable ? PROT_WRITE : 0), MAP_SHARED, descriptor, 0);
  if (data == MAP_FAILED) return Fail();
  return Mapping(static_cast<uint8_t*>(data), size);
}

Mapping& Mapping::operator=(Mapping&& other) noexcept {
  std::swap(FData, other.FData);
  std::swap(FSize, other.FSize);
  return *this;
}

Mapping::~Mapping() {
  if (FData) munmap(FData, FSize);
}

std::optional<MappedFile> MappedFile::Open(const std::filesystem::path& path) {
  // O_NONBLOCK prevents waiting if the path leads to a pipe.
  const int descriptor = open(path.c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK);
  if (descriptor < 0) return Fail();
  const base::ScopeGuard closer([&] { close(descriptor); });
  auto mapping = Mapping::Map(descriptor, false);
  if (!mapping) return std::nullopt;
  return MappedFile(std::move(*mapping));
}

std::optional<SharedMemory> SharedMemory::Create(std::u16string_view name, size_t size) {
  const std::filesystem::path path = SharedMemoryPath(name);
  std::optional<base::FileLock> lock;
  try {
    lock.emplace(path.parent_path() / "lock");
  } catch (const std::system_error& failure) {
    SetLastError(ErrorOf(failure));
    return std::nullopt;
  }
  if (Open(name, Access::Read)) {
    SetLastError(ERROR_ALREADY_EXISTS);
    return std::nullopt;
  }
  // The old file is deleted instead of truncated, because truncating it would crash programs that
  // still use its memory.
  unlink(path.c_str());
  const int descriptor = open(path.c_str(), O_RDWR | O_CREAT | O_EXCL | O_CLOEXEC, 0666);
  if (descriptor < 0) return Fail();
  base::ScopeGuard undo([&] {
    unlink(path.c_str());
    close(descriptor);
  });
  if (flock(descriptor, LOCK_EX) != 0 || ftruncate(descriptor, size) != 0) return Fail();
  auto mapping = Mapping::Map(descriptor, true);
  if (!mapping) return std::nullopt;
  undo.Dismiss();
  return SharedMemory(std::move(*mapping), descriptor, path);
}

std::optional<SharedMemory> SharedMemory::Open(std::u16string_view name, Access access) {
  const bool writable = access == Access::Write;
  const int descriptor =
      open(SharedMemoryPath(name).c_str(), (writable ? O_RDWR : O_RDONLY) | O_CLOEXEC);
  if (descriptor < 0) return Fail();
  const base::ScopeGuard closer([&] { close(descriptor); });
  // The lock is free, so the program that created the file has ended.
  if (flock(descriptor, LOCK_SH | LOCK_NB) == 0) {
    SetLastError(ERROR_FILE_NOT_FOUND);
    return std::nullopt;
  }
  auto mapping = Mapping::Map(descriptor, writable);
  if (!mapping) return std::nullopt;
  return SharedMemory(std::move(*mapping), -1, {});
}

SharedMemory::SharedMemory(SharedMemory&& other) noexcept
    : FMapping(std::move(other.FMapping)),
      FCreated(std::exchange(other.FCreated, -1)),
      FPath(std::move(other.FPath)) {}

SharedMemory& SharedMemory::operator=(SharedMemory&& other) noexcept {
  std::swap(FMapping, other.FMapping);
  std::swap(FCreated, other.FCreated);
  std::swap(FPath, other.FPath);
  return *this;
}

SharedMemory::~SharedMemory() {
  if (FCreated < 0) return;
  unlink(FPath.c_str());
  close(FCreated);
}

}  // namespace platform
