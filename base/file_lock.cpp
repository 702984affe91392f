#include "base/file_lock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <system_error>
#include <thread>
#include <utility>

namespace base {
namespace {

int OpenLockFile(const std::filesystem::path& path) {
  std::error_code ignored;
  std::filesystem::create_directories(path.parent_path(), ignored);
  const int descriptor = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0666);
  if (descriptor < 0) throw std::system_error(errno, std::generic_category(), path.string());
  return descriptor;
}

int Operation(FileLock::Mode mode) {
  return mode == FileLock::Mode::Shared ? LOCK_SH : LOCK_EX;
}

bool Acquire(int descriptor, int operation) {
  int result;
  do {
    result = flock(descriptor, operation);
  } while (result != 0 && errno == EINTR);
  return result == 0;
}

}  // namespace

FileLock::FileLock(const std::filesystem::path& path, Mode mode) : FDescriptor(OpenLockFile(path)) {
  if (Acquire(FDescriptor, Operation(mode))) return;
  const int error = errno;
  close(FDescriptor);
  throw std::system_error(error, std::generic_category(), path.string());
}

std::optional<FileLock> FileLock::Try(const std::filesystem::path& path, Mode mode,
                                      std::chrono::milliseconds wait) {
  constexpr std::chrono::milliseconds kPause(10);
  FileLock lock(OpenLockFile(path));
  const auto end = std::chrono::steady_clock::now() + wait;
  while (!Acquire(lock.FDescriptor, Operation(mode) | LOCK_NB)) {
    if (std::chrono::steady_clock::now() >= end) return std::nullopt;
    std::this_thread::sleep_for(kPause);
  }
  return lock;
}

FileLock::FileLock(FileLock&& other) noexcept : FDescriptor(std::exchange(other.FDescriptor, -1)) {}

FileLock& FileLock::operator=(FileLock&& other) noexcept {
  std::swap(FDescriptor, other.FDescriptor);
  return *this;
}

FileLock::~FileLock() {
  if (FDescriptor >= 0) close(FDescriptor);
}

}  // namespace base
