// The folders of the directory, and the search for entries in them.
#include "container/engine/directory/dir_manager.h"
#include "container/engine/directory/file_time.h"
#include "container/engine/directory/paths.h"
#include "container/engine/error.h"

namespace orv {

bool TDIRManager::CreateDir(const std::string& dir) {
  FLastError = kNoError;
  if (FindByName(dir) >= 0) return false;
  TDirectoryElement item;
  item.Attributes = faDirectory;
  item.IsFolder = 1;
  return FileCreate(dir, item) >= 0;
}

bool TDIRManager::ForceDirectories(const std::string& dir) {
  FLastError = kNoError;
  if (dir.empty()) return false;
  if (DirectoryExists(dir)) return true;
  std::string folder;
  std::string last;
  if (ExtractPathAndPattern(dir, folder, last) && !DirectoryExists(folder) &&
      !ForceDirectories(folder))
    throw ESFSError("TDIRManager.ForceDirectories - ForceDirectories error!");
  return CreateDir(dir);
}

bool TDIRManager::RemoveDir(const std::string& dir) {
  const int32_t itemNo = FindByName(dir);
  if (itemNo < 0 || !IsFolder(itemNo) || !FDIR.IsEmptyFolder(itemNo)) return false;
  TDirectoryElement item = FDIR.ReadItem(itemNo);
  item.IsDeleted = 1;
  item.LastModifiedTime = item.LastAccessTime = FileTimeNow();
  if (FCurrentDir == itemNo) FCurrentDir = kRootFolder;
  WriteItem(itemNo, item);
  return true;
}

bool TDIRManager::DirectoryExists(const std::string& name) const {
  return name == "." || IsFolder(FindByName(name));
}

bool TDIRManager::SetCurrentDir(const std::string& dir) {
  const int32_t itemNo = FindByName(dir);
  if (!IsFolder(itemNo)) return false;
  FCurrentDir = itemNo;
  return true;
}

TSearchResult TDIRManager::FindFirst(const std::string& path, uint32_t attr,
                                     TSearchRec& found) const {
  found = {};
  int32_t folder = FCurrentDir;
  std::string folderName;
  std::string pattern = path;
  if (ExtractPathAndPattern(path, folderName, pattern))
    folder = FindByName(folderName);
  else if (!path.empty() && IsSeparator(path.front()))
    folder = kRootFolder;
  if (folder < kRootFolder) return kNoSuchFolder;
  const uint32_t excluded = kOnlyWhenAsked & ~attr;
  for (const int32_t itemNo : FDIR.ItemsOfFolder(folder)) {
    const TDirectoryElement& item = FDIR.ReadItem(itemNo);
    if ((item.Attributes & excluded) == 0 && IsStrMatchPattern(item.Name(), pattern))
      found.FFoundItems.push_back(itemNo);
  }
  return Fill(found);
}

TSearchResult TDIRManager::FindNext(TSearchRec& found) const {
  if (found.FFoundItems.empty()) return kSearchClosed;
  ++found.FCurrentItem;
  return Fill(found);
}

TSearchResult TDIRManager::Fill(TSearchRec& found) const {
  // Skips elements that were deleted since the search began.
  while (found.FCurrentItem < found.FFoundItems.size() &&
         FDIR.ReadItem(found.FFoundItems[found.FCurrentItem]).IsDeleted)
    ++found.FCurrentItem;
  if (found.FCurrentItem >= found.FFoundItems.size()) return kNothingFound;
  const TDirectoryElement& item = FDIR.ReadItem(found.FFoundItems[found.FCurrentItem]);
  found.Time = FileTimeToDosDateTime(item.LastModifiedTime).value_or(-1);
  found.Size = item.FileSize;
  found.Attr = item.Attributes;
  found.Name = item.Name();
  found.CreationTime = item.CreationTime;
  found.LastAccessTime = item.LastAccessTime;
  found.LastModifiedTime = item.LastModifiedTime;
  return kFound;
}

}  // namespace orv
