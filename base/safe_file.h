// Saves a file without ever destroying the last good copy. The new content is written to a
// temporary file, which is then renamed.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace base {

// A new file that replaces `target` only after it was written completely to the disk.
class SafeFile {
 public:
  // Throws std::system_error if no file can be created in the target's folder.
  explicit SafeFile(std::filesystem::path target);
  SafeFile(const SafeFile&) = delete;
  SafeFile& operator=(const SafeFile&) = delete;
  // Deletes the new file if Commit was not called.
  ~SafeFile();

  // Removes temporary files of `target` that were left over when a program was killed. This reads
  // the whole folder, so it is only suitable for documents, and not for small files that are saved
  // frequently.
  static void RemoveLeftovers(const std::filesystem::path& target);
  // Removes all unfinished files that killed programs left in this folder and its subfolders.
  static void RemoveLeftoversBelow(const std::filesystem::path& folder);

  // The path of the temporary file, which exists and is empty. If the target is a symbolic link,
  // the file that it points to is replaced.
  const std::filesystem::path& Path() const { return FTemporary; }

  // Gives the new file the owner, group and access rights of `source` instead of those of the
  // replaced file.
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
