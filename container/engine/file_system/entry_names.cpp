// Operations that find entries and folders by their names.
#include "container/engine/directory/file_time.h"
#include "container/engine/error.h"
#include "container/engine/file_system/content_copy.h"
#include "container/engine/file_system/single_file_system.h"

namespace orv {

const TDirectoryElement* TSingleFileSystem::FindItem(const std::string& fileName) const {
  const int32_t itemNo = FDirectory->FindByName(fileName);
  return itemNo >= 0 ? &FDirectory->ReadItem(itemNo) : nullptr;
}

bool TSingleFileSystem::FileExists(const std::string& fileName) const {
  return FindItem(fileName) != nullptr;
}

// Removes all pages from the entry. The caller frees them after it has stored the entry without
// them.
TIntegerArray TSingleFileSystem::TakeAllPages(TDirectoryElement& item) {
  TIntegerArray pages;
  try {
    pages = FMaps->Shrink(item, 0);
  } catch (const ESFSError&) {
    // With a damaged page map it is unknown which pages belong to the entry, so they remain in use.
    item.FirstMapPageNo = -1;
  }
  return pages;
}

void TSingleFileSystem::DeleteItem(int32_t itemNo) {
  TDirectoryElement item = FDirectory->ReadItem(itemNo);
  TIntegerArray pages = TakeAllPages(item);
  item.IsDeleted = 1;
  item.FileSize = 0;
  item.LastModifiedTime = item.LastAccessTime = FileTimeNow();
  FDirectory->WriteItem(itemNo, item);
  FMaps->Release(item, pages);
}

bool TSingleFileSystem::DeleteFile(const std::string& fileName) {
  const int32_t itemNo = FDirectory->FindByName(fileName);
  if (itemNo < 0 || FReadOnly || FDirectory->GetOpenFiles(itemNo) > 0) return false;
  if (FDirectory->ReadItem(itemNo).IsFolder) return FDirectory->RemoveDir(fileName);
  DeleteItem(itemNo);
  return true;
}

bool TSingleFileSystem::RenameFile(const std::string& oldName, const std::string& newName) {
  return !FReadOnly && FDirectory->RenameFile(oldName, newName);
}

int32_t TSingleFileSystem::PutContent(const std::string& fileName,
                                      const TDirectoryElement& content) {
  const int32_t itemNo = FDirectory->FindByName(fileName);
  if (itemNo < 0) {
    const int32_t created = FDirectory->FileCreate(fileName, content);
    if (created < 0) Fail(FDirectory->LastError());
    return created;
  }
  TDirectoryElement item = FDirectory->ReadItem(itemNo);
  TIntegerArray replaced = TakeAllPages(item);
  item.FirstMapPageNo = content.FirstMapPageNo;
  item.FileSize = content.FileSize;
  item.PasswordHeader = content.PasswordHeader;
  item.EncMethod = content.EncMethod;
  item.Attributes = content.Attributes;
  item.LastModifiedTime = FileTimeNow();
  FDirectory->WriteItem(itemNo, item);
  if (!replaced.empty()) FFreeSpace->FreePages(replaced);
  return itemNo;
}

bool TSingleFileSystem::CopyFile(const std::string& oldName, const std::string& newName,
                                 const std::string& password) {
  const int32_t from = FDirectory->FindByName(oldName);
  const int32_t to = FDirectory->FindByName(newName);
  if (from < 0 || from == to || FReadOnly || FDirectory->ReadItem(from).IsFolder) return false;
  if (to >= 0 && (FDirectory->ReadItem(to).IsFolder || FDirectory->GetOpenFiles(to) > 0))
    return false;
  std::string accepted = password;
  const TDirectoryElement source = FDirectory->ReadItem(from);
  if (!AcceptPassword(oldName, source, accepted)) return false;

  // The pages are copied unchanged, because both entries are encrypted with the same data key.
  TContentCopy copy{*FPages, *FMaps, *FPages, *FMaps};
  copy.OnProgress = [&](double percent) {
    if (OnFileProgress) OnFileProgress(percent, newName);
  };
  TDirectoryElement content = source;
  if (const int32_t error = copy.Run(source, content); error != kNoError) return Fail(error);
  if (PutContent(newName, content) >= 0) return true;
  FMaps->Discard(content);
  return false;
}

bool TSingleFileSystem::MoveFile(const std::string& oldName, const std::string& newName,
                                 const std::string& password) {
  return CopyFile(oldName, newName, password) && DeleteFile(oldName);
}

uint32_t TSingleFileSystem::FileGetAttr(const std::string& fileName) const {
  const TDirectoryElement* const item = FindItem(fileName);
  return item ? item->Attributes : 0;
}

int32_t TSingleFileSystem::FileSetAttr(const std::string& fileName, uint32_t attr) {
  const int32_t itemNo = FDirectory->FindByName(fileName);
  if (itemNo < 0 || FReadOnly) return -1;
  TDirectoryElement item = FDirectory->ReadItem(itemNo);
  item.Attributes = attr;
  FDirectory->WriteItem(itemNo, item);
  return 0;
}

int32_t TSingleFileSystem::FileAge(const std::string& fileName) const {
  const TDirectoryElement* const item = FindItem(fileName);
  return item ? FileTimeToDosDateTime(item->LastModifiedTime).value_or(-1) : -1;
}

int32_t TSingleFileSystem::FileGetDate(int32_t handle) const {
  const TUserFileHandle* const found = FHandles.Find(handle);
  return found ? FileTimeToDosDateTime(ItemOf(*found).LastModifiedTime).value_or(-1) : -1;
}

int32_t TSingleFileSystem::FileSetDate(int32_t handle, int32_t age) {
  TUserFileHandle* const found = FHandles.Find(handle);
  const auto time = DosDateTimeToFileTime(age);
  if (!found || !time || FReadOnly) return -1;
  TDirectoryElement item = ItemOf(*found);
  item.LastModifiedTime = *time;
  StoreItem(*found, item);
  return 0;
}

TSearchResult TSingleFileSystem::FindFirst(const std::string& path, uint32_t attr,
                                           TSearchRec& found) const {
  return FDirectory->FindFirst(path, attr, found);
}
TSearchResult TSingleFileSystem::FindNext(TSearchRec& found) const {
  return FDirectory->FindNext(found);
}
void TSingleFileSystem::FindClose(TSearchRec& found) const {
  FDirectory->FindClose(found);
}

std::string TSingleFileSystem::CurrentDir() const {
  return FDirectory->GetCurrentDir();
}
bool TSingleFileSystem::SetCurrentDir(const std::string& dir) {
  return FDirectory->SetCurrentDir(dir);
}
bool TSingleFileSystem::DirectoryExists(const std::string& name) const {
  return FDirectory->DirectoryExists(name);
}

bool TSingleFileSystem::CreateDir(const std::string& dir) {
  if (FReadOnly) return false;
  return FDirectory->CreateDir(dir) || Fail(FDirectory->LastError());
}

bool TSingleFileSystem::ForceDirectories(const std::string& dir) {
  if (FReadOnly) return DirectoryExists(dir);
  return FDirectory->ForceDirectories(dir) || Fail(FDirectory->LastError());
}

bool TSingleFileSystem::RemoveDir(const std::string& dir) {
  return !FReadOnly && FDirectory->RemoveDir(dir);
}

}  // namespace orv
