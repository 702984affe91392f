#include "container/engine/host/replacement.h"

#include <libintl.h>

#include <filesystem>

#include "container/engine/error.h"
#include "container/engine/host/file_names.h"
#include "container/engine/host/volume.h"

namespace orv {
namespace {

void RemoveLaterParts(const std::vector<std::string>& names) {
  std::error_code ignored;
  for (size_t i = 1; i < names.size(); ++i) std::filesystem::remove(names[i], ignored);
}

std::vector<std::string> PartsOf(const std::string& fileName) {
  TSFSHugeFile file(fileName, true, false);
  return file.Open(false, true) ? file.PartNames() : std::vector<std::string>{};
}

}  // namespace

THostFileReplacement::THostFileReplacement(const std::string& target, const TSFSHugeFile* writer)
    : FTarget(target), FWriter(writer), FOldFile(target, false, false), FFile(target) {
  if (std::filesystem::exists(target) &&
      (IsReadOnlyFile(target) || (!writer && !FOldFile.Open(false))))
    throw ESFSError(target + ": " + gettext("The file is read-only or in use."));
}

THostFileReplacement::~THostFileReplacement() {
  if (!FCommitted) RemoveLaterParts(PartsOf(Path()));
}

void THostFileReplacement::CopyFrom(const TSFSHugeFile& source) {
  TSFSHugeFile copy(Path(), false, true, false, source.FPartitionSize);
  copy.FStubSize = source.FStubSize;
  for (size_t i = 0; i < source.FParts.size(); ++i) {
    const std::string name = i == 0 ? Path() : FreePartName(Path(), i);
    if (i > 0 && !copy.WriteHeader(i - 1, name))
      throw ESFSError("TSFSHugeFile.CopyFile - Stream write error");
    copy.FParts.push_back(copy.NewPart(name, false));
    if (!copy.FParts.back()->Open(true))
      throw ESFSError("TSFSHugeFile.CopyFile - cannot create " + name);
    copy.FParts.back()->CopyFrom(*source.FParts[i]);
  }
}

void THostFileReplacement::Commit() {
  const std::vector<std::string> replaced = FWriter ? FWriter->PartNames() : PartsOf(FTarget);
  {
    TSFSHugeFile file(Path(), false, true);
    if (!file.Open(false) || !file.RenameLaterParts(FTarget))
      throw ESFSError("TSFSHugeFile.CopyFile - Stream write error");
    file.FlushBuffers();
  }
  FFile.Commit();
  FCommitted = true;
  RemoveLaterParts(replaced);
}

}  // namespace orv
