// Deletes many entries at once.
#include "container/engine/directory/paths.h"
#include "container/engine/error.h"
#include "container/engine/file_system/single_file_system.h"

namespace orv {

bool TSingleFileSystem::IsFolderEmpty(const std::string& dir) const {
  const int32_t itemNo = FDirectory->FindByName(dir);
  return itemNo < kRootFolder || FDirectory->Items().IsEmptyFolder(itemNo);
}

int32_t TSingleFileSystem::DeleteFiles(const std::string& path, uint32_t attr, bool recursive) {
  const auto [folder, mask] = SplitSearchPath(path);
  int32_t deleted = 0;
  TSearchRec found;
  for (auto result = FindFirst(folder + "*.*", attr, found); result == kFound;
       result = FindNext(found)) {
    const std::string name = folder + found.Name;
    if (found.Attr & faDirectory) {
      if (recursive) deleted += DeleteFiles(name + "\\" + mask, attr, true);
      if (!RemoveDir(name))
        throw ESFSError("TSingleFileSystem.DeleteFiles - could not delete directory '" + name +
                        "'");
    } else if (IsStrMatchPattern(found.Name, mask) && DeleteFile(name)) {
      ++deleted;
    }
  }
  return deleted;
}

int32_t TSingleFileSystem::DeleteFolder(const std::string& dir) {
  if (!DirectoryExists(dir)) return 0;
  const int32_t deleted =
      IsFolderEmpty(dir) ? 0 : DeleteFiles(WithSeparator(dir) + "*.*", faAnyFile, true);
  RemoveDir(dir);
  return deleted;
}

}  // namespace orv
