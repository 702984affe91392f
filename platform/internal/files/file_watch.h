// Tells whether a file that was read is still the one on disk.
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

  // Remembers the file as it is now, or that there is none. Call it before reading the file.
  void Remember(const std::filesystem::path& path);
  void Forget();
  bool IsCurrent(const std::filesystem::path& path) const;

 private:
  std::filesystem::path FPath;
  // Stays open, so that the file's inode number cannot be given to a later file.
  int FDescriptor = -1;
  struct stat FStatus {};
};

// The file's bytes; empty when it is missing. Throws std::system_error when it cannot be read.
std::string ReadIfThere(const std::filesystem::path& path);

}  // namespace platform
