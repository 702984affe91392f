#include "container/engine/directory/dir_manager.h"

#include <algorithm>
#include <cstring>

#include "base/scope_guard.h"
#include "container/engine/directory/file_time.h"
#include "container/engine/directory/paths.h"
#include "container/engine/error.h"

namespace orv {
namespace {

constexpr int32_t kMostMixedPages = 8;

[[noreturn]] void ThrowPageError(const char* text, int32_t pageNo) {
  throw ESFSError(std::string("TDIRManager.") + text + std::to_string(pageNo));
}

}  // namespace

TDIRManager::TDIRManager(TPageFileManager& pageFile, TFreeSpaceManager* freeSpace)
    : FPageFile(pageFile),
      FFreeSpace(freeSpace),
      FDIRElementsPerPage(pageFile.PageDataSize() / int32_t{sizeof(TDirectoryElement)}) {
  Load();
}

void TDIRManager::Load() {
  constexpr const char* kText = "Load - can not load page, pageNo = ";
  const TSingleFileHeader& stored = FPageFile.Header;
  std::vector<TDirectoryElement> items;
  items.reserve(std::min<int64_t>(stored.DIRPageCount, FPageFile.StoredPageCount()) *
                FDIRElementsPerPage);
  int32_t pageNo = stored.DIRFirstPageNo;
  for (int32_t i = 0; i < stored.DIRPageCount; ++i) {
    items.resize(items.size() + FDIRElementsPerPage);
    const std::span<uint8_t> bytes(
        reinterpret_cast<uint8_t*>(&items[items.size() - FDIRElementsPerPage]),
        FDIRElementsPerPage * sizeof(TDirectoryElement));
    TPageHeader header;
    // Damaged pages may refer to each other in a circle, which would never end.
    if (!FPageFile.IsPageNo(pageNo) || i >= FPageFile.StoredPageCount() ||
        !FPageFile.ReadPage(pageNo, header, bytes))
      ThrowPageError(kText, pageNo);
    FDIRPageMap.push_back(pageNo);
    pageNo = header.NextPageNo;
  }
  TIntegerArray sorted = FDIRPageMap;
  std::ranges::sort(sorted);
  if (const auto twice = std::ranges::adjacent_find(sorted); twice != sorted.end())
    ThrowPageError(kText, *twice);
  items.resize(stored.DIRElementsCount);
  FDIR.Assign(std::move(items));
  FOpenedFiles.assign(FDIR.ItemCount(), 0);
}

void TDIRManager::WriteDirPage(size_t page) {
  const size_t first = page * FDIRElementsPerPage;
  const size_t used = std::min<size_t>(FDIRElementsPerPage, FDIR.ItemCount() - first);
  std::vector<uint8_t> slots(FDIRElementsPerPage * sizeof(TDirectoryElement));
  std::memcpy(slots.data(), FDIR.Items() + first, used * sizeof(TDirectoryElement));
  TPageHeader header;
  header.PageType = TPageType::Directory;
  header.EncType = FPageFile.Header.EncMethod;
  if (page + 1 < FDIRPageMap.size()) header.NextPageNo = FDIRPageMap[page + 1];
  if (!FPageFile.RewritePage(FDIRPageMap[page], header, slots))
    ThrowPageError("WriteItem - can not save page, pageNo = ", FDIRPageMap[page]);
}

void TDIRManager::WriteItem(int32_t itemNo, const TDirectoryElement& item) {
  const TDirectoryElement old = FDIR.ReadItem(itemNo);
  FDIR.UpdateItem(item, itemNo);
  base::ScopeGuard restore([&] { FDIR.UpdateItem(old, itemNo); });
  WriteDirPage(itemNo / FDIRElementsPerPage);
  restore.Dismiss();
  if (item.IsDeleted) FOpenedFiles[itemNo] = 0;
}

int32_t TDIRManager::AddItem(const TDirectoryElement& item) {
  if (const int32_t free = FDIR.FirstDeleted(); free != kNotFound) {
    WriteItem(free, item);
    return free;
  }
  const size_t slots = FDIRPageMap.size() * FDIRElementsPerPage;
  if (static_cast<size_t>(FDIR.ItemCount()) == slots && !AppendDirPage()) return -1;
  TSingleFileHeader& header = FPageFile.Header;
  FDIR.AppendItem(item);
  base::ScopeGuard restore([&, oldHeader = header] {
    header = oldHeader;
    FDIR.RemoveLastItem();
  });
  const size_t page = FDIRPageMap.size() - 1;
  const bool isNewPage = page == static_cast<size_t>(header.DIRPageCount);
  WriteDirPage(page);
  if (isNewPage && page > 0) WriteDirPage(page - 1);
  // The page count and the element count must not change before the pages exist.
  header.DIRPageCount = static_cast<int32_t>(FDIRPageMap.size());
  header.DIRFirstPageNo = FDIRPageMap.front();
  header.DIRElementsCount = FDIR.ItemCount();
  if (!FPageFile.SaveSFHeader()) ThrowPageError("AddItem - can not save page, pageNo = ", 0);
  restore.Dismiss();
  FOpenedFiles.push_back(0);
  return FDIR.ItemCount() - 1;
}

bool TDIRManager::AppendDirPage() {
  const int32_t start = FDIRPageMap.empty() ? 1 : FDIRPageMap.back();
  const bool uniform = static_cast<int32_t>(FDIRPageMap.size()) > kMostMixedPages;
  TIntegerArray pages;
  if (!FFreeSpace || !FFreeSpace->GetPages(1, start, uniform, pages)) {
    FLastError = kContainerFull;
    return false;
  }
  FDIRPageMap.push_back(pages.front());
  return true;
}

bool TDIRManager::IsFolder(int32_t itemNo) const {
  return itemNo == kRootFolder || (itemNo >= 0 && FDIR.ReadItem(itemNo).IsFolder != 0);
}

std::optional<TDIRManager::TTarget> TDIRManager::FindTarget(std::string path) const {
  if (!path.empty() && IsSeparator(path.back())) path.pop_back();
  TTarget target{FCurrentDir, path};
  std::string folder;
  if (ExtractPathAndPattern(path, folder, target.Name)) target.Folder = FindByName(folder);
  const bool canBeFound = !target.Name.empty() && target.Name != ".." &&
                          target.Name.find_first_of("\\/") == std::string::npos;
  if (!canBeFound || !IsFolder(target.Folder)) return std::nullopt;
  return target;
}

int32_t TDIRManager::FileCreate(const std::string& fileName, TDirectoryElement item) {
  FLastError = kNoError;
  const auto target = FindTarget(fileName);
  if (!target) return -1;
  item.ParentID = target->Folder;
  item.SetFileName(target->Name);
  item.CreationTime = item.LastModifiedTime = item.LastAccessTime = FileTimeNow();
  return AddItem(item);
}

int32_t TDIRManager::FileOpen(const std::string& fileName) {
  const int32_t itemNo = FindByName(fileName);
  if (itemNo < 0 || IsFolder(itemNo)) return -1;
  if (!FPageFile.ReadOnly()) {
    TDirectoryElement item = FDIR.ReadItem(itemNo);
    item.LastAccessTime = FileTimeNow();
    if (item.LastAccessTime != FDIR.ReadItem(itemNo).LastAccessTime) WriteItem(itemNo, item);
  }
  AddOpenFile(itemNo);
  return itemNo;
}

void TDIRManager::FileClose(int32_t itemNo) {
  if (GetOpenFiles(itemNo) > 0) --FOpenedFiles[itemNo];
}

int32_t TDIRManager::GetOpenFiles(int32_t itemNo) const {
  return itemNo >= 0 && itemNo < FDIR.ItemCount() ? FOpenedFiles[itemNo] : -1;
}

bool TDIRManager::RenameFile(const std::string& oldName, const std::string& newName) {
  const int32_t itemNo = FindByName(oldName);
  if (itemNo < 0 || GetOpenFiles(itemNo) != 0) return false;
  if (const int32_t existing = FindByName(newName); existing >= 0 && existing != itemNo)
    return false;
  std::string folder;
  std::string last;
  if (ExtractPathAndPattern(newName, folder, last) && FindByName(folder) == kNotFound)
    ForceDirectories(folder);
  const auto target = FindTarget(newName);
  // A folder inside itself could never be reached again.
  if (!target || FDIR.IsInFolder(target->Folder, itemNo)) return false;
  TDirectoryElement item = FDIR.ReadItem(itemNo);
  item.ParentID = target->Folder;
  item.SetFileName(target->Name);
  item.LastModifiedTime = item.LastAccessTime = FileTimeNow();
  WriteItem(itemNo, item);
  return true;
}

}  // namespace orv
