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
  // The same for all files in this folder and those inside it.
  static void RemoveLeftoversBelow(const std::filesystem::path& folder);

  // The file to write, which exists and is empty. The target's symbolic links stay links.
  const std::filesystem::path& Path() const { return FTemporary; }

  // It has the old file's owner, group and rights, unless it takes those of another one.
  void TakeRights(const std::filesystem::path& source);

  // Throws std::system_error when a byte could not be stored; the old file then stands as it was.
  void Write(std::string_view bytes);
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
