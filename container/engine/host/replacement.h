// A host file that is built beside another and takes its place, with all its parts, only when it is
// whole and on the disk. Until then the old one stands, whatever happens to this process.
#pragma once

#include <string>

#include "base/safe_file.h"
#include "container/engine/host/huge_file.h"

namespace orv {

class ZELCORE02_EXPORT THostFileReplacement {
 public:
  // Throws when the target exists and may not be written, or when another writer has it open.
  // `writer` is the one that replaces its own file, and has to open the new one afterwards.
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
