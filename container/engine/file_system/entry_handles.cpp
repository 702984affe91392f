// Reading and writing entries through their handles.
#include <algorithm>
#include <cstring>

#include "container/engine/directory/file_time.h"
#include "container/engine/error.h"
#include "container/engine/file_system/single_file_system.h"

namespace orv {
namespace {

std::span<uint8_t> Bytes(void* buffer, int64_t count) {
  return {static_cast<uint8_t*>(buffer), static_cast<size_t>(count)};
}

std::span<const uint8_t> Bytes(const void* buffer, int64_t count) {
  return {static_cast<const uint8_t*>(buffer), static_cast<size_t>(count)};
}

}  // namespace

const TDirectoryElement& TSingleFileSystem::ItemOf(const TUserFileHandle& handle) const {
  return handle.Detached ? *handle.Detached : FDirectory->ReadItem(handle.FileID);
}

void TSingleFileSystem::StoreItem(TUserFileHandle& handle, const TDirectoryElement& item) {
  if (handle.Detached)
    handle.Detached = item;
  else
    FDirectory->WriteItem(handle.FileID, item);
}

int32_t TSingleFileSystem::FileCreate(const std::string& fileName, const std::string& password,
                                      const std::string& question, const std::string& answer) {
  if (FReadOnly) return -1;
  TDirectoryElement item;
  // An invalid password throws here, before the old entry is deleted.
  SetPassword(item, password, question, answer);
  if (FileExists(fileName) && !DeleteFile(fileName)) {
    Fail(kEntryInUse);
    return kEntryInUse;
  }
  const int32_t created = FDirectory->FileCreate(fileName, item);
  if (created < 0) Fail(FDirectory->LastError());
  return created;
}

int32_t TSingleFileSystem::FileOpen(const std::string& fileName, uint32_t mode,
                                    const std::string& password, const std::string& question,
                                    const std::string& answer) {
  std::string accepted = password;
  if (mode == fmCreate) {
    if (const int32_t created = FileCreate(fileName, password, question, answer); created < 0)
      return created;
  }
  const TDirectoryElement* const item = FindItem(fileName);
  if (!item || item->IsFolder || !AcceptPassword(fileName, *item, accepted)) {
    Fail(kNoAccess);
    return kNoAccess;
  }
  auto handle = std::make_unique<TUserFileHandle>();
  if (item->EncMethod != 0) {
    std::vector<uint8_t> key;
    CheckPassword(item->PasswordHeader, accepted, key);
    handle->Cipher.emplace(key);
  }
  handle->Mode = mode;
  handle->FileID = FDirectory->FileOpen(fileName);
  const int32_t number = FHandles.GetNextKeyValue();
  FHandles.Insert(number, std::move(handle));
  return number;
}

void TSingleFileSystem::FileClose(int32_t handle) {
  TUserFileHandle* const found = FHandles.Find(handle);
  if (!found) return;
  if (found->Detached) FMaps->Discard(*found->Detached);
  FDirectory->FileClose(found->FileID);
  FHandles.Delete(handle);
}

int64_t TSingleFileSystem::FileSize(int32_t handle) const {
  const TUserFileHandle* const found = FHandles.Find(handle);
  return found ? int64_t{ItemOf(*found).FileSize} : 0;
}

int64_t TSingleFileSystem::FileSeek(int32_t handle, int64_t offset, TSeekOrigin origin) {
  TUserFileHandle* const found = FHandles.Find(handle);
  if (!found) return 0;
  if (origin == TSeekOrigin::Current) offset += found->Position;
  if (origin == TSeekOrigin::End) offset += FileSize(handle);
  return found->Position = offset;
}

bool TSingleFileSystem::ReadPart(const TUserFileHandle& handle, int32_t pageNo, size_t offset,
                                 std::span<uint8_t> part) {
  const ContainerCipher* const cipher = handle.Cipher ? &*handle.Cipher : nullptr;
  const size_t whole = FPages->PageDataSize();
  TPageHeader header;
  if (part.size() == whole) return FPages->ReadPage(pageNo, header, part, cipher);
  std::vector<uint8_t> page(whole);
  if (!FPages->ReadPage(pageNo, header, page, cipher)) return false;
  std::memcpy(part.data(), page.data() + offset, part.size());
  return true;
}

bool TSingleFileSystem::WritePart(const TUserFileHandle& handle, int32_t pageNo, size_t offset,
                                  std::span<const uint8_t> part, bool isNew) {
  const ContainerCipher* const cipher = handle.Cipher ? &*handle.Cipher : nullptr;
  const size_t whole = FPages->PageDataSize();
  TPageHeader header;
  std::vector<uint8_t> page;
  if (part.size() != whole) {
    page.resize(whole);
    if (!isNew && !FPages->ReadPage(pageNo, header, page, cipher)) return false;
    std::memcpy(page.data() + offset, part.data(), part.size());
    part = page;
  }
  header = {};
  header.PageType = TPageType::EntryData;
  header.EncType = std::max(ItemOf(handle).EncMethod, FPages->Header.EncMethod);
  return isNew ? FPages->WritePage(pageNo, header, part, cipher)
               : FPages->RewritePage(pageNo, header, part, cipher);
}

int64_t TSingleFileSystem::FileRead(int32_t handle, void* buffer, int64_t count) {
  FLastError = kNoError;
  TUserFileHandle* const found = FHandles.Find(handle);
  if (!found || found->Position < 0) return 0;
  const TDirectoryElement& item = ItemOf(*found);
  const int64_t pageSize = FPages->PageDataSize();
  const int64_t wanted = std::min(count, item.FileSize - found->Position);
  if (wanted <= 0) return 0;
  const TIntegerArray& pages = FMaps->DataPages(item);
  if (static_cast<int64_t>(pages.size()) * pageSize < found->Position + wanted)
    throw ESFSError("TSingleFileSystem.FileRead - no pages were found by UFM.");
  int64_t done = 0;
  while (done < wanted) {
    const int64_t offset = found->Position % pageSize;
    const int64_t part = std::min(pageSize - offset, wanted - done);
    if (!ReadPart(*found, pages[found->Position / pageSize], offset,
                  Bytes(buffer, wanted).subspan(done, part))) {
      Fail(FPages->LastError());
      break;
    }
    done += part;
    found->Position += part;
  }
  return done;
}

int64_t TSingleFileSystem::FileWrite(int32_t handle, const void* buffer, int64_t count) {
  FLastError = kNoError;
  TUserFileHandle* const found = FHandles.Find(handle);
  if (!found || count <= 0 || found->Position < 0 || FReadOnly) return 0;
  TDirectoryElement item = ItemOf(*found);
  const int64_t pageSize = FPages->PageDataSize();
  const int64_t start = found->Position;
  const size_t oldPages = FMaps->DataPages(item).size();
  if (!FMaps->Grow(item, start + count, start, start + count)) {
    Fail(FMaps->LastError());
    return 0;
  }
  const TIntegerArray& pages = FMaps->DataPages(item);
  int64_t done = 0;
  while (done < count) {
    const size_t index = found->Position / pageSize;
    const int64_t offset = found->Position % pageSize;
    const int64_t part = std::min(pageSize - offset, count - done);
    if (!WritePart(*found, pages[index], offset, Bytes(buffer, count).subspan(done, part),
                   index >= oldPages)) {
      Fail(FPages->LastError());
      break;
    }
    done += part;
    found->Position += part;
  }
  item.FileSize = std::max<int64_t>(item.FileSize, done > 0 ? found->Position : 0);
  item.LastModifiedTime = FileTimeNow();
  // These pages were allocated for data that could not be written.
  TIntegerArray unused = FMaps->Shrink(item, item.FileSize);
  StoreItem(*found, item);
  FMaps->Release(item, unused);
  return done;
}

int64_t TSingleFileSystem::FileSetSize(int32_t handle, int64_t size) {
  TUserFileHandle* const found = FHandles.Find(handle);
  if (!found || size < 0 || FReadOnly) return kUnknownHandle;
  TDirectoryElement item = ItemOf(*found);
  if (!FMaps->Grow(item, size)) {
    Fail(FMaps->LastError());
    return FLastError;
  }
  const bool shrinks = size < item.FileSize;
  TIntegerArray unused = FMaps->Shrink(item, size);
  item.FileSize = size;
  item.LastModifiedTime = FileTimeNow();
  StoreItem(*found, item);
  FMaps->Release(item, unused);
  if (shrinks) ClearBehindEnd(*found, item);
  return found->Position = size;
}

// Clears the rest of the last page. Otherwise removed data would reappear when the entry grows
// again.
void TSingleFileSystem::ClearBehindEnd(const TUserFileHandle& handle,
                                       const TDirectoryElement& item) {
  const int64_t pageSize = FPages->PageDataSize();
  const int64_t offset = item.FileSize % pageSize;
  if (offset == 0) return;
  const std::vector<uint8_t> zeros(pageSize - offset);
  WritePart(handle, FMaps->DataPages(item).back(), offset, zeros, false);
}

int32_t TSingleFileSystem::OpenDetached(const TDirectoryElement& like,
                                        const std::optional<ContainerCipher>& cipher) {
  auto handle = std::make_unique<TUserFileHandle>();
  handle->Cipher = cipher;
  handle->Detached = like;
  handle->Detached->FirstMapPageNo = -1;
  handle->Detached->FileSize = 0;
  const int32_t number = FHandles.GetNextKeyValue();
  FHandles.Insert(number, std::move(handle));
  return number;
}

void TSingleFileSystem::AttachContent(int32_t handle, const std::string& fileName) {
  TUserFileHandle& found = *FHandles.Find(handle);
  const TDirectoryElement content = *found.Detached;
  // If storing the entry throws, the directory on the disk may still refer to these pages, so they
  // remain in use.
  found.Detached->FirstMapPageNo = -1;
  const int32_t itemNo = PutContent(fileName, content);
  if (itemNo < 0) {
    found.Detached = content;
    throw ESFSError("TSFSUserFileStream.Create - unable to open file " + Quoted(fileName));
  }
  found.Detached.reset();
  found.FileID = itemNo;
  FDirectory->AddOpenFile(itemNo);
}

}  // namespace orv
