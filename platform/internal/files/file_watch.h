// Determines whether a file has been changed or replaced since it was read.
#pragma once

#include <sys/stat.h>

#include <filesystem>

namespace platform {

class FileWatch {
 public:
  FileWatch() = default;
  FileWatch(const FileWatch&) = delete;
  FileWatch& operator=(const FileWatch&) = delete;
  ~FileWatch();

  // Stores the current state of the file, or that it does not exist. Must be called before reading
  // the file.
  void Remember(const std::filesystem::path& path);
  void Forget();
  bool IsCurrent(const std::filesystem::path& path) const;

 private:
  std::filesystem::path FPath;
  // The file remains open, so that a later file cannot get the same inode number.
  int FDescriptor = -1;
  struct stat FStatus {};
};

// The file's bytes; empty when it is missing. Throws std::system_error when it cannot be read.
std::string ReadIfThere(const std::filesystem::path& path);

}  // namespace platform
