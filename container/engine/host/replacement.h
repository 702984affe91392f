// A new host file that replaces an existing one with all its parts, but only after it was written
// completely to the disk. If the process ends before that, the old file remains unchanged.
#pragma once

#include <string>

#include "base/safe_file.h"
#include "container/engine/host/huge_file.h"

namespace orv {

class ZELCORE02_EXPORT THostFileReplacement {
 public:
  // Throws an exception if the target exists and is read-only, or if another writer has opened it.
  // `writer` is the object that replaces its own file, and must open the new one afterwards.
  explicit THostFileReplacement(const std::string& target, const TSFSHugeFile* writer = nullptr);
  ~THostFileReplacement();

  // The file to create or change.
  std::string Path() const { return FFile.Path().string(); }
  // Gives the new file the access rights of `source`.
  void TakeRights(const std::string& source) { FFile.TakeRights(source); }
  // Fills the new file with a copy of an open host file, stub and parts included.
  void CopyFrom(const TSFSHugeFile& source);
  // The new host file must be closed by now.
  void Commit();

 private:
  std::string FTarget;
  const TSFSHugeFile* FWriter;
  TSFSDiskFile FOldFile;
  base::SafeFile FFile;
  bool FCommitted = false;
};

}  // namespace orv
