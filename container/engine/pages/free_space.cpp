#include "container/engine/pages/free_space.h"

#include <algorithm>
#include <functional>

#include "base/scope_guard.h"
#include "container/engine/error.h"

namespace orv {
namespace {

// Returns how many bytes of a bitmap page are used. Their bits must be a multiple of `group`.
int64_t StoredLength(int64_t dataSize, int64_t group) {
  const int64_t bits = 8 * dataSize;
  return (bits - bits % group) / 8;
}

}  // namespace

TFreeSpaceManager::TFreeSpaceManager(TPageFileManager& pageFile)
    : FPageFile(pageFile),
      FExtentPageCount(pageFile.Header.ExtentPageCount),
      FPFSPageSize(StoredLength(pageFile.PageDataSize(), FExtentPageCount)),
      FPFSExtentsPerPage(8 * FPFSPageSize / FExtentPageCount),
      FGAMPageSize(StoredLength(pageFile.PageDataSize(), FPFSExtentsPerPage)),
      FGAMExtentsPerPage(8 * FGAMPageSize),
      FPFS(FPFSPageSize, FPFSExtentsPerPage * FExtentPageCount),
      FGAM(FGAMPageSize, FGAMExtentsPerPage),
      FSGAM(FGAMPageSize, FGAMExtentsPerPage),
      FExtentCount((pageFile.Header.TOTALPageCount - 1) / FExtentPageCount) {
  Load();
}

int64_t TFreeSpaceManager::PfsPageNo(size_t number) const {
  return 1 + number * FPFSExtentsPerPage * FExtentPageCount;
}

int64_t TFreeSpaceManager::GamPageNo(size_t number) const {
  return 2 + number * FGAMExtentsPerPage * FExtentPageCount;
}

bool TFreeSpaceManager::IsBitmapPage(int64_t page) const {
  const int64_t inGamInterval = (page - 1) % (FGAMExtentsPerPage * FExtentPageCount);
  return (page - 1) % (FPFSExtentsPerPage * FExtentPageCount) == 0 || inGamInterval == 1 ||
         inGamInterval == 2;
}

void TFreeSpaceManager::Load() {
  const TSingleFileHeader& header = FPageFile.Header;
  if (header.PFSPageCount * FPFSExtentsPerPage < FExtentCount)
    throw ESFSError("TFreeSpaceManager.Create - PFSPageCount * FPageSize < FExtentCount!");
  if (header.GAMPageCount * FGAMExtentsPerPage < FExtentCount)
    throw ESFSError("TFreeSpaceManager.Create - GAMPageCount * FPageSize < FExtentCount!");

  const auto load = [&](int64_t pageNo, TPageBitmap& bitmap, const char* text, int64_t named) {
    TPageHeader page;
    if (pageNo >= header.TOTALPageCount ||
        !FPageFile.ReadPage(static_cast<int32_t>(pageNo), page, bitmap.AppendPage(false)))
      throw ESFSError(text + std::to_string(named));
  };
  for (int32_t i = 0; i < header.PFSPageCount; ++i)
    load(PfsPageNo(i), FPFS,
         "TFreeSpaceManager.LoadPFS - can not load page, pageNo = ", PfsPageNo(i));
  for (int32_t i = 0; i < header.GAMPageCount; ++i) {
    const int64_t pageNo = GamPageNo(i);
    load(pageNo, FGAM, "TFreeSpaceManager.LoadGAM - can not load page, pageNo = ", pageNo);
    load(pageNo + 1, FSGAM,
         "TFreeSpaceManager.LoadGAM - can not load SGAM page, pageNo = ", pageNo);
  }
  for (int64_t extent = 0; extent < FExtentCount; ++extent) {
    FFreeExtentCount += FGAM.Get(extent);
    FMixedExtentCount += FSGAM.Get(extent);
  }
}

int64_t TFreeSpaceManager::GetFreePageCount() const {
  return FFreeExtentCount * FExtentPageCount * FPageFile.PageDataSize();
}

TFreeSpaceManager::TChanges TFreeSpaceManager::NoChanges() const {
  return {std::vector<bool>(FPageFile.Header.PFSPageCount),
          std::vector<bool>(FPageFile.Header.GAMPageCount)};
}

void TFreeSpaceManager::SetExtent(const TExtentState& state, TChanges& changes) {
  FFreeExtentCount += int{state.Free} - int{FGAM.Get(state.Extent)};
  FMixedExtentCount += int{state.Mixed} - int{FSGAM.Get(state.Extent)};
  FGAM.Set(state.Extent, state.Free);
  FSGAM.Set(state.Extent, state.Mixed);
  changes.Gam[FGAM.PageOf(state.Extent)] = true;
}

void TFreeSpaceManager::TakePages(int64_t extent, size_t pageCount, bool uniform,
                                  TIntegerArray& pages, std::vector<TExtentState>& before,
                                  TChanges& changes) {
  TExtentState state{extent, FGAM.Get(extent), FSGAM.Get(extent)};
  const TExtentState old = state;
  const size_t had = pages.size();
  const int64_t first = extent * FExtentPageCount;
  for (int64_t i = 0; i < FExtentPageCount && pages.size() < pageCount; ++i) {
    if (!FPFS.Get(first + i)) continue;
    FPFS.Set(first + i, false);
    pages.push_back(static_cast<int32_t>(1 + first + i));
    if (i == 0 || state.Free) state = {extent, false, !uniform};
    if (i == FExtentPageCount - 1) state = {extent, false, false};
  }
  if (pages.size() == had) return;
  before.push_back(old);
  changes.Pfs[FPFS.PageOf(first)] = true;
  if (state.Free != old.Free || state.Mixed != old.Mixed) SetExtent(state, changes);
}

bool TFreeSpaceManager::GetPages(int32_t pageCount, int32_t startPageNo, bool uniform,
                                 TIntegerArray& pages) {
  pages.clear();
  const size_t wanted = pageCount;
  TChanges changes = NoChanges();
  std::vector<TExtentState> before;
  base::ScopeGuard giveBack([&] {
    for (const int32_t page : pages) FPFS.Set(page - 1, true);
    for (const TExtentState& state : before) SetExtent(state, changes);
    pages.clear();
  });
  const auto take = [&](int64_t extent) {
    TakePages(extent, wanted, uniform, pages, before, changes);
  };
  const auto scan = [&](int64_t extent) {
    for (; extent < FExtentCount && pages.size() < wanted; ++extent) {
      if (FGAM.Get(extent) || (!uniform && FSGAM.Get(extent))) take(extent);
    }
  };

  const int64_t start = (startPageNo - 1) / FExtentPageCount;
  if (start >= 0 && start < FExtentCount) take(start);
  if (FFreeExtentCount > 0 || (!uniform && FMixedExtentCount > 0)) scan(0);
  if (pages.size() < wanted) {
    const int64_t oldCount = FExtentCount;
    if (!AddExtents(wanted - pages.size(), uniform, changes)) return false;
    scan(oldCount);
    if (pages.size() < wanted)
      throw ESFSError("TFreeSpaceManager.GetPages - AddExtents appends too small pages.");
  }
  Save(changes);
  giveBack.Dismiss();
  return true;
}

bool TFreeSpaceManager::AddExtents(int64_t missing, bool uniform, TChanges& changes) {
  TSingleFileHeader& header = FPageFile.Header;
  const TSingleFileHeader oldHeader = header;
  const int64_t oldSize = FPageFile.StoredPageCount();
  const int64_t oldCount = FExtentCount;
  const int64_t oldFree = FFreeExtentCount;
  const int64_t oldMixed = FMixedExtentCount;
  // If the file cannot grow, all counters are restored. Otherwise they would no longer match the
  // bitmap pages.
  base::ScopeGuard restore([&] {
    header = oldHeader;
    FExtentCount = oldCount;
    FFreeExtentCount = oldFree;
    FMixedExtentCount = oldMixed;
    FPFS.SetPageCount(header.PFSPageCount);
    FGAM.SetPageCount(header.GAMPageCount);
    FSGAM.SetPageCount(header.GAMPageCount);
    changes.Pfs.resize(header.PFSPageCount);
    changes.Gam.resize(header.GAMPageCount);
    try {
      FPageFile.CutHostFile(oldSize);
    } catch (const std::exception&) {
      // If this fails, the file stays longer than necessary, which readers ignore.
    }
  });

  for (int64_t gained = 0; gained < missing;) {
    const bool needsPfs = FExtentCount == header.PFSPageCount * FPFSExtentsPerPage;
    const bool needsGam = FExtentCount == header.GAMPageCount * FGAMExtentsPerPage;
    // Containers with unusual extent sizes cannot grow beyond this point, because their bitmap
    // pages would collide.
    if (needsGam && !needsPfs) return false;
    if (needsPfs) {
      gained += AddBitmapPages(needsGam, uniform, changes);
      continue;
    }
    // The bits of the new extent were set when its bitmap pages were created.
    ++FExtentCount;
    ++FFreeExtentCount;
    gained += FExtentPageCount;
  }
  const int64_t total = oldHeader.TOTALPageCount + (FExtentCount - oldCount) * FExtentPageCount;
  if (!FPageFile.ReservePages(total)) return false;
  for (int32_t i = oldHeader.PFSPageCount; i < header.PFSPageCount; ++i)
    if (!WriteBitmapPage(PfsPageNo(i), TPageType::Pfs, FPFS.Page(i))) return false;
  for (int32_t i = oldHeader.GAMPageCount; i < header.GAMPageCount; ++i)
    if (!WriteBitmapPage(GamPageNo(i), TPageType::Gam, FGAM.Page(i)) ||
        !WriteBitmapPage(GamPageNo(i) + 1, TPageType::Sgam, FSGAM.Page(i)))
      return false;
  header.TOTALPageCount = static_cast<int32_t>(total);
  if (!FPageFile.SaveSFHeader()) return false;
  restore.Dismiss();
  return true;
}

int64_t TFreeSpaceManager::AddBitmapPages(bool withGam, bool uniform, TChanges& changes) {
  TSingleFileHeader& header = FPageFile.Header;
  FPFS.AppendPage(true);
  changes.Pfs.push_back(true);
  ++header.PFSPageCount;
  if (withGam) {
    FGAM.AppendPage(true);
    FSGAM.AppendPage(false);
    changes.Gam.push_back(true);
    ++header.GAMPageCount;
  }
  const int64_t systemPages = withGam ? 3 : 1;
  for (int64_t i = 0; i < systemPages; ++i) FPFS.Set(FExtentCount * FExtentPageCount + i, false);
  const int64_t extents = (systemPages + FExtentPageCount - 1) / FExtentPageCount;
  const int64_t inLast = systemPages % FExtentPageCount;
  for (int64_t i = 0; i < extents; ++i, ++FExtentCount) {
    const bool mixed = i == extents - 1 && inLast != 0;
    FGAM.Set(FExtentCount, false);
    FSGAM.Set(FExtentCount, mixed);
    FMixedExtentCount += mixed;
    changes.Gam[FGAM.PageOf(FExtentCount)] = true;
  }
  return uniform || inLast == 0 ? 0 : FExtentPageCount - inLast;
}

void TFreeSpaceManager::FreePages(TIntegerArray& pages) {
  std::ranges::sort(pages, std::greater());
  TChanges changes = NoChanges();
  int64_t lastExtent = -1;
  const auto closeExtent = [&] {
    if (lastExtent < 0) return;
    const int64_t first = lastExtent * FExtentPageCount;
    for (int64_t i = 0; i < FExtentPageCount; ++i)
      if (!FPFS.Get(first + i)) return;
    SetExtent({lastExtent, true, false}, changes);
  };
  for (const int32_t page : pages) {
    const int64_t extent = (page - 1) / FExtentPageCount;
    if (page < 1 || extent >= FExtentCount || IsBitmapPage(page)) continue;
    if (extent != lastExtent) closeExtent();
    lastExtent = extent;
    FPFS.Set(page - 1, true);
    changes.Pfs[FPFS.PageOf(page - 1)] = true;
  }
  closeExtent();
  try {
    Save(changes);
    // Page 0 and the last used page are kept.
    FPageFile.CutHostFile(FPFS.LastClear(FExtentCount * FExtentPageCount - 1) + 2);
  } catch (const std::exception&) {
    // If this fails, some free pages remain marked as used.
  }
}

bool TFreeSpaceManager::WriteBitmapPage(int64_t pageNo, TPageType type,
                                        std::span<const uint8_t> bits) {
  TPageHeader header;
  header.PageType = type;
  return FPageFile.RewritePage(static_cast<int32_t>(pageNo), header, bits);
}

// Writes the bitmaps. Pages are marked as used before anything refers to them, and until nothing
// does any more. So a crash in between wastes space at most.
void TFreeSpaceManager::Save(const TChanges& changes) {
  for (size_t i = 0; i < changes.Pfs.size(); ++i) {
    if (changes.Pfs[i] && !WriteBitmapPage(PfsPageNo(i), TPageType::Pfs, FPFS.Page(i)))
      throw ESFSError("TFreeSpaceManager.SavePFS - can not save page, pageNo = " +
                      std::to_string(PfsPageNo(i)));
  }
  for (size_t i = 0; i < changes.Gam.size(); ++i) {
    if (!changes.Gam[i]) continue;
    if (!WriteBitmapPage(GamPageNo(i), TPageType::Gam, FGAM.Page(i)))
      throw ESFSError("TFreeSpaceManager.SaveGAM - can not save page, pageNo = " +
                      std::to_string(GamPageNo(i)));
    if (!WriteBitmapPage(GamPageNo(i) + 1, TPageType::Sgam, FSGAM.Page(i)))
      throw ESFSError("TFreeSpaceManager.SaveGAM - can not save SGAM page, pageNo = " +
                      std::to_string(GamPageNo(i)));
  }
}

}  // namespace orv
