// A lock that processes and threads share through a file. The system drops it when its holder dies.
#pragma once

#include <chrono>
#include <filesystem>
#include <optional>

namespace base {

class FileLock {
 public:
  enum class Mode { Shared, Exclusive };

  // Waits for the lock, creating the file and its folders when they are missing.
  // Throws std::system_error when the file cannot be opened.
  explicit FileLock(const std::filesystem::path& path, Mode mode = Mode::Exclusive);

  // Waits at most `wait` for the lock. Returns nullopt when another holder still has it then.
  static std::optional<FileLock> Try(const std::filesystem::path& path, Mode mode = Mode::Exclusive,
                                     std::chrono::milliseconds wait = {});

  FileLock(FileLock&& other) noexcept;
  FileLock& operator=(FileLock&& other) noexcept;
  ~FileLock();

 private:
  explicit FileLock(int descriptor) : FDescriptor(descriptor) {}

  int FDescriptor = -1;
};

}  // namespace base
