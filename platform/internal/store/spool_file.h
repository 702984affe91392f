// The data of a job while its program writes it.
#pragma once

#include <cstdint>
#include <cstdio>
#include <filesystem>
#include <memory>

namespace platform {

class SpoolFile {
 public:
  // Creates the file and keeps it locked, so that other programs know that this one is still
  // running. Throws std::system_error.
  explicit SpoolFile(const std::filesystem::path& path);

  // Throws std::system_error when the data cannot be stored. The job must then be discarded.
  void Write(const void* data, size_t size);
  // Writes buffered data and closes the file. Throws std::system_error on failure.
  void Finish();
  uint64_t Size() const { return FSize; }

 private:
  [[noreturn]] void Throw() const;

  std::filesystem::path FPath;
  std::unique_ptr<std::FILE, int (*)(std::FILE*)> FFile;
  uint64_t FSize = 0;
};

}  // namespace platform
