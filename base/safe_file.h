// Saving that never destroys the last good copy: write beside it, then rename.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace base {

// A new file that takes the place of `target` only when it is whole and on the disk.
class SafeFile {
 public:
  // Throws std::system_error when no file can be made beside the target.
  explicit SafeFile(std::filesystem::path target);
  SafeFile(const SafeFile&) = delete;
  SafeFile& operator=(const SafeFile&) = delete;
  // Without Commit the new file is thrown away.
  ~SafeFile();

  // Removes the unfinished files that killed programs left beside `target`. It reads the whole
  // folder, so it is for documents and not for small files that are saved all the time.
  static void RemoveLeftovers(const std::filesystem::path& target);
  // Removes all unfinished files that killed programs left in this folder and its subfolders.
  static void RemoveLeftoversBelow(const std::filesystem::path& folder);

  // The file to write, which exists and is empty. The target's symbolic links stay links.
  const std::filesystem::path& Path() const { return FTemporary; }

  // Gives the new file the owner, group and rights of `source` instead of the old file's.
  void TakeRights(const std::filesystem::path& source);

  // Write and Commit throw std::system_error when the bytes cannot be stored.
  void Write(std::string_view bytes);
  // Replaces the target by the new file, once that is on the disk.
  void Commit();

 private:
  std::filesystem::path FTarget;
  std::filesystem::path FTemporary;
  int FDescriptor = -1;
};

void WriteFileSafely(const std::filesystem::path& path, std::string_view bytes);

// The whole file. Throws std::system_error when it cannot be read.
std::string ReadWholeFile(const std::filesystem::path& path);

}  // namespace base
