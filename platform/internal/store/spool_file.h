// The data of a job while its program writes it.
#pragma once

#include <cstdint>
#include <cstdio>
#include <filesystem>
#include <memory>

namespace platform {

class SpoolFile {
 public:
  // Makes the file and holds it, so that others see that the program lives. Throws
  // std::system_error.
  explicit SpoolFile(const std::filesystem::path& path);

  // Throws std::system_error when the data cannot be stored; the job is then worth nothing.
  void Write(const void* data, size_t size);
  // Stores what is still in memory. Throws std::system_error as well.
  void Finish();
  uint64_t Size() const { return FSize; }

 private:
  [[noreturn]] void Throw() const;

  std::filesystem::path FPath;
  std::unique_ptr<std::FILE, int (*)(std::FILE*)> FFile;
  uint64_t FSize = 0;
};

}  // namespace platform
