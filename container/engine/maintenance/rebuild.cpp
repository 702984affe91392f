#include "container/engine/maintenance/rebuild.h"

#include "container/engine/error.h"
#include "container/engine/file_system/content_copy.h"

namespace orv {

std::unique_ptr<TSingleFileSystem> TContainerRebuild::CreateTarget(
    const std::string& targetName) const {
  const TSingleFileHeader& old = FSource.FPages->Header;
  TContainerOptions options;
  options.DefaultCompressionLevel = FSource.DefaultCompressionLevel();
  options.Geometry.PageSize = old.PageSize;
  options.Geometry.ExtentPageCount = old.ExtentPageCount;
  if (NewPassword) {
    options.Password = NewPassword->Password;
    options.Question = NewPassword->Question;
    options.Answer = NewPassword->Answer;
  }
  auto target = std::make_unique<TSingleFileSystem>(targetName, fmCreate, options);
  TPageFileManager& pages = *target->FPages;
  if (!NewPassword) {
    pages.Header.PasswordHeader = old.PasswordHeader;
    pages.Header.EncMethod = old.EncMethod;
    pages.CopyCipher(*FSource.FPages);
  }
  // The version determines how the copied entries count their offsets, so it must stay the same.
  pages.Header.Version = old.Version;
  target->FIsSFSRelativeOffsets = FSource.FIsSFSRelativeOffsets;
  if (!pages.SaveSFHeader())
    throw ESFSError("TSingleFileSystem.Repair - cannot write " + Quoted(targetName));
  return target;
}

// Returns whether the folder can be reached from the root. In damaged containers, folders may
// contain each other or be missing.
bool TContainerRebuild::IsReachable(int32_t folder) const {
  const TDIRArray& items = FSource.FDirectory->Items();
  for (int32_t steps = 0; steps <= items.ItemCount(); ++steps) {
    if (folder == kRootFolder) return true;
    if (folder < 0 || folder >= items.ItemCount()) return false;
    const TDirectoryElement& item = items.ReadItem(folder);
    if (!item.IsFolder || item.IsDeleted) return false;
    folder = item.ParentID;
  }
  return false;
}

// Returns the new numbers of the existing folders, which come first in the new directory.
TIntegerArray TContainerRebuild::NumberFolders() const {
  const TDIRArray& items = FSource.FDirectory->Items();
  TIntegerArray numbers(items.ItemCount(), kRootFolder);
  int32_t count = 0;
  for (int32_t i = 0; i < items.ItemCount(); ++i)
    if (items.ReadItem(i).IsFolder && !items.ReadItem(i).IsDeleted) numbers[i] = count++;
  return numbers;
}

bool TContainerRebuild::Run(const std::string& targetName, std::string& log) {
  const auto target = CreateTarget(targetName);
  const TDIRArray& items = FSource.FDirectory->Items();
  const TIntegerArray folders = NumberFolders();
  int32_t done = 0;
  for (const bool isFolder : {true, false}) {
    for (int32_t i = 0; i < items.ItemCount(); ++i) {
      TDirectoryElement item = items.ReadItem(i);
      if ((item.IsFolder != 0) != isFolder) continue;
      if (OnProgress && !OnProgress(100.0 * done++ / items.ItemCount())) return false;
      if (item.IsDeleted) continue;
      if (item.ParentID == kRootFolder && Skips && Skips(std::string(item.Name()))) continue;
      // An entry whose folder cannot be reached moves to the root folder.
      item.ParentID = IsReachable(item.ParentID) && item.ParentID != kRootFolder
                          ? folders.at(item.ParentID)
                          : kRootFolder;
      if (!isFolder)
        CopyFile(*target, i, item, log);
      else if (target->FDirectory->AddItem(item) < 0)
        throw ESFSError("Not enough space");
    }
  }
  target->FlushFileBuffers();
  return true;
}

void TContainerRebuild::CopyFile(TSingleFileSystem& target, int32_t itemNo, TDirectoryElement item,
                                 std::string& log) {
  TContentCopy copy{*FSource.FPages, *FSource.FMaps, *target.FPages, *target.FMaps};
  // Entries with their own password keep their key.
  copy.ChangesKey = NewPassword && item.EncMethod == 0;
  copy.KeepsDamaged = !DeleteCorruptedFiles;
  const int32_t error = copy.Run(FSource.FDirectory->ReadItem(itemNo), item);
  const std::string path = FSource.FDirectory->GetFullFilePath(itemNo);
  if (DeleteCorruptedFiles && (error == kMapNotRead || error == kPageNotRead)) {
    log += "File " + Quoted(path) + " deleted. \r\n";
    return;
  }
  if (error == kMapNotRead || error == kPageNotRead)
    throw ESFSError("File " + Quoted(path) + " cannot be read");
  if (error != kNoError || target.FDirectory->AddItem(item) < 0)
    throw ESFSError("Not enough space");
}

}  // namespace orv
