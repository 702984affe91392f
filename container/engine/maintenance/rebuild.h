// Copies the contents of a container to a new one. The pages of entries are copied unchanged, or
// enciphered again with another container password.
#pragma once

#include <functional>
#include <string>

#include "container/engine/file_system/single_file_system.h"

namespace orv {

struct TNewPassword {
  std::string Password;
  std::string Question;
  std::string Answer;
};

class TContainerRebuild {
 public:
  explicit TContainerRebuild(TSingleFileSystem& source) : FSource(source) {}

  const TNewPassword* NewPassword = nullptr;
  bool DeleteCorruptedFiles = false;
  // Returns whether a top-level entry is left out of the copy.
  std::function<bool(const std::string& name)> Skips = nullptr;
  // Called with the progress. Returns whether to continue.
  std::function<bool(double percentDone)> OnProgress = nullptr;

  // Writes the new host file. Returns false if the user has stopped that, and throws an exception
  // if it fails. `log` lists the entries that were removed.
  bool Run(const std::string& targetName, std::string& log);

 private:
  std::unique_ptr<TSingleFileSystem> CreateTarget(const std::string& targetName) const;
  TIntegerArray NumberFolders() const;
  bool IsReachable(int32_t folder) const;
  void CopyFile(TSingleFileSystem& target, int32_t itemNo, TDirectoryElement item,
                std::string& log);

  TSingleFileSystem& FSource;
};

}  // namespace orv
