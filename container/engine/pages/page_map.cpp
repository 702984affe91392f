#include "container/engine/pages/page_map.h"

#include <algorithm>
#include <cstring>
#include <limits>

#include "container/engine/error.h"

namespace orv {
namespace {

constexpr size_t kMostCachedMaps = 100;
constexpr int64_t kMostPagesUnasked = 1 << 20;

int64_t DivideUp(int64_t value, int64_t by) {
  return (value + by - 1) / by;
}

[[noreturn]] void ThrowInvalidMap(const char* reason) {
  throw ESFSError(std::string("TUserFilePageMapManager.GetMaps - ") + reason);
}

}  // namespace

TUserFilePageMapManager::TUserFilePageMapManager(TPageFileManager& pageFile,
                                                 TFreeSpaceManager* freeSpace)
    : FPageFile(pageFile), FFreeSpace(freeSpace), FPagesPerMapPage(pageFile.PageDataSize() / 4) {}

int64_t TUserFilePageMapManager::GetCoverPageCount(int64_t size) const {
  return DivideUp(size, FPageFile.PageDataSize());
}

const TIntegerArray& TUserFilePageMapManager::DataPages(const TDirectoryElement& entry) {
  static const TIntegerArray none;
  return entry.FirstMapPageNo == -1 ? none : GetMaps(entry).DataPages;
}

TUserFilePageMapManager::TPageMap& TUserFilePageMapManager::GetMaps(
    const TDirectoryElement& entry) {
  if (!FPageFile.IsPageNo(entry.FirstMapPageNo))
    ThrowInvalidMap("Invalid parameter FileRec.FirstMapPageNo");
  if (TPageMap* const known = FMaps.Find(entry.FirstMapPageNo)) return *known;
  if (FMaps.ItemCount() > kMostCachedMaps) FMaps.Clear();
  auto map = std::make_unique<TPageMap>();
  LoadMap(entry, *map);
  return FMaps.Insert(entry.FirstMapPageNo, std::move(map));
}

void TUserFilePageMapManager::LoadMap(const TDirectoryElement& entry, TPageMap& map) {
  const int64_t dataCount = GetCoverPageCount(entry.FileSize);
  // An entry with more pages than the file has would make the loop below run in circles.
  if (entry.FileSize < 0 || dataCount >= FPageFile.StoredPageCount())
    ThrowInvalidMap("Invalid file size.");
  std::vector<int32_t> numbers(FPagesPerMapPage);
  const std::span<uint8_t> bytes(reinterpret_cast<uint8_t*>(numbers.data()),
                                 FPageFile.PageDataSize());
  map.MapPages.push_back(entry.FirstMapPageNo);
  for (int64_t missing = dataCount; missing > 0;) {
    TPageHeader header;
    if (!FPageFile.ReadPage(map.MapPages.back(), header, bytes))
      ThrowInvalidMap("Error on reading map page.");
    const int64_t count = std::min<int64_t>(missing, FPagesPerMapPage);
    for (int64_t i = 0; i < count; ++i) {
      if (!FPageFile.IsPageNo(numbers[i])) ThrowInvalidMap("Invalid page No in map chain.");
      map.DataPages.push_back(numbers[i]);
    }
    missing -= count;
    if (missing == 0) break;
    if (!FPageFile.IsPageNo(header.NextPageNo)) ThrowInvalidMap("Invalid page No in map chain.");
    map.MapPages.push_back(header.NextPageNo);
  }
}

bool TUserFilePageMapManager::TakePages(const TPageMap& map, int32_t count, TIntegerArray& mapPages,
                                        TIntegerArray& dataPages) {
  const int64_t total = map.DataPages.size() + count;
  const auto moreMaps =
      static_cast<int32_t>(DivideUp(total, FPagesPerMapPage) - int64_t(map.MapPages.size()));
  const auto behind = [](const TIntegerArray& pages) {
    return pages.empty() ? 1 : pages.back() + 1;
  };
  if (moreMaps > 0 && !FFreeSpace->GetPages(moreMaps, behind(map.MapPages), false, mapPages))
    return false;
  const bool uniform = total > FPageFile.Header.ExtentPageCount;
  if (FFreeSpace->GetPages(count, behind(map.DataPages), uniform, dataPages)) return true;
  FFreeSpace->FreePages(mapPages);
  return false;
}

bool TUserFilePageMapManager::Grow(TDirectoryElement& entry, int64_t newSize, int64_t writtenFrom,
                                   int64_t writtenTo) {
  TPageMap newMap;
  const bool isNew = entry.FirstMapPageNo == -1;
  TPageMap& map = isNew ? newMap : GetMaps(entry);
  const int64_t count = GetCoverPageCount(newSize) - int64_t(map.DataPages.size());
  if (count <= 0) return true;

  TIntegerArray mapPages;
  TIntegerArray dataPages;
  // Sizes that exceed the drive are refused before any bitmaps are created for them.
  const bool absurd =
      count > kMostPagesUnasked && count > FPageFile.DiskFree() / FPageFile.Header.PageSize;
  if (!FFreeSpace || absurd || count > std::numeric_limits<int32_t>::max() ||
      !TakePages(map, static_cast<int32_t>(count), mapPages, dataPages)) {
    FLastError = kContainerFull;
    return false;
  }
  const size_t oldMaps = map.MapPages.size();
  const size_t oldData = map.DataPages.size();
  map.MapPages.insert(map.MapPages.end(), mapPages.begin(), mapPages.end());
  map.DataPages.insert(map.DataPages.end(), dataPages.begin(), dataPages.end());
  const size_t skipFrom = std::max<size_t>(oldData, writtenFrom / FPageFile.PageDataSize());
  const size_t skipTo = std::max<size_t>(skipFrom, GetCoverPageCount(writtenTo));
  const bool stored = SaveMapPages(map, oldMaps == 0 ? 0 : oldMaps - 1) &&
                      WriteZeros(map, oldData, skipFrom) &&
                      WriteZeros(map, skipTo, map.DataPages.size());
  if (!stored) {
    FLastError = FPageFile.LastError();
    map.MapPages.resize(oldMaps);
    map.DataPages.resize(oldData);
    mapPages.insert(mapPages.end(), dataPages.begin(), dataPages.end());
    FFreeSpace->FreePages(mapPages);
    return false;
  }
  if (isNew) {
    entry.FirstMapPageNo = map.MapPages.front();
    FMaps.Insert(entry.FirstMapPageNo, std::make_unique<TPageMap>(std::move(newMap)));
  }
  return true;
}

bool TUserFilePageMapManager::SaveMapPages(const TPageMap& map, size_t first) {
  std::vector<uint8_t> data(FPageFile.PageDataSize());
  for (size_t i = first; i < map.MapPages.size(); ++i) {
    TPageHeader header;
    header.PageType = TPageType::PageMap;
    if (i + 1 < map.MapPages.size()) header.NextPageNo = map.MapPages[i + 1];
    const size_t from = i * FPagesPerMapPage;
    const size_t count = std::min<size_t>(FPagesPerMapPage, map.DataPages.size() - from);
    std::ranges::fill(data, 0);
    std::memcpy(data.data(), map.DataPages.data() + from, count * sizeof(int32_t));
    if (!FPageFile.RewritePage(map.MapPages[i], header, data)) return false;
  }
  return true;
}

bool TUserFilePageMapManager::WriteZeros(const TPageMap& map, size_t from, size_t to) {
  const std::vector<uint8_t> zeros(FPageFile.PageDataSize());
  for (size_t i = from; i < std::min(to, map.DataPages.size()); ++i) {
    TPageHeader header;
    header.PageType = TPageType::EntryData;
    if (!FPageFile.WritePage(map.DataPages[i], header, zeros)) return false;
  }
  return true;
}

TIntegerArray TUserFilePageMapManager::Shrink(TDirectoryElement& entry, int64_t newSize) {
  TIntegerArray released;
  if (entry.FirstMapPageNo == -1) return released;
  const TPageMap& map = GetMaps(entry);
  const auto cut = [&](const TIntegerArray& pages, size_t keep) {
    if (keep < pages.size()) released.insert(released.end(), pages.begin() + keep, pages.end());
  };
  const size_t keep = GetCoverPageCount(newSize);
  cut(map.DataPages, keep);
  cut(map.MapPages, DivideUp(keep, FPagesPerMapPage));
  // In other cases the map is shortened when the entry is stored, because the entry may grow again
  // before that.
  if (keep == 0) {
    FMaps.Delete(entry.FirstMapPageNo);
    entry.FirstMapPageNo = -1;
  }
  return released;
}

void TUserFilePageMapManager::Release(const TDirectoryElement& entry, TIntegerArray& pages) {
  if (pages.empty()) return;
  if (entry.FirstMapPageNo != -1) {
    TPageMap& map = GetMaps(entry);
    map.DataPages.resize(GetCoverPageCount(entry.FileSize));
    map.MapPages.resize(DivideUp(map.DataPages.size(), FPagesPerMapPage));
    SaveMapPages(map, map.MapPages.size() - 1);
  }
  FFreeSpace->FreePages(pages);
}

void TUserFilePageMapManager::Discard(TDirectoryElement& entry) noexcept {
  try {
    TIntegerArray pages = Shrink(entry, 0);
    Release(entry, pages);
  } catch (const std::exception&) {
    // If this fails, pages are wasted but no content is lost.
  }
}

}  // namespace orv
