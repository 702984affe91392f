// Tracks which pages of the container are in use. Small entries share mixed extents, and larger
// ones have their own extents. The size of the host file is adapted to the used pages.
#pragma once

#include "container/engine/arrays.h"
#include "container/engine/pages/page_bitmap.h"
#include "container/engine/pages/page_file.h"

namespace orv {

class ZELCORE02_EXPORT TFreeSpaceManager {
 public:
  // Throws when a bitmap page is missing or damaged.
  explicit TFreeSpaceManager(TPageFileManager& pageFile);

  // Allocates pages, preferably near `startPageNo`. With `uniform`, allocates whole free extents.
  // If the container cannot grow, returns false without any changes.
  bool GetPages(int32_t pageCount, int32_t startPageNo, bool uniform, TIntegerArray& pages);

  // Releases pages to which no stored data may refer any more. Sorts them in descending order. Does
  // not throw, because the caller's own change is already complete. If the release cannot be
  // stored, the pages only waste space.
  void FreePages(TIntegerArray& pages);

  // Returns the number of free bytes, not pages. Only extents without any used page count.
  int64_t GetFreePageCount() const;

 private:
  struct TExtentState {
    int64_t Extent;
    bool Free;
    bool Mixed;
  };
  // The bitmap pages that have changed since they were stored.
  struct TChanges {
    std::vector<bool> Pfs;
    std::vector<bool> Gam;
  };

  int64_t PfsPageNo(size_t number) const;
  int64_t GamPageNo(size_t number) const;
  bool IsBitmapPage(int64_t page) const;
  void Load();
  void SetExtent(const TExtentState& state, TChanges& changes);
  void TakePages(int64_t extent, size_t pageCount, bool uniform, TIntegerArray& pages,
                 std::vector<TExtentState>& before, TChanges& changes);
  bool AddExtents(int64_t missing, bool uniform, TChanges& changes);
  int64_t AddBitmapPages(bool withGam, bool uniform, TChanges& changes);
  bool WriteBitmapPage(int64_t pageNo, TPageType type, std::span<const uint8_t> bits);
  void Save(const TChanges& changes);
  TChanges NoChanges() const;

  TPageFileManager& FPageFile;
  const int64_t FExtentPageCount;
  const int64_t FPFSPageSize;
  const int64_t FPFSExtentsPerPage;
  const int64_t FGAMPageSize;
  const int64_t FGAMExtentsPerPage;
  TPageBitmap FPFS;   // set: the page is free
  TPageBitmap FGAM;   // set: all pages of the extent are free
  TPageBitmap FSGAM;  // set: the extent is mixed and may have free pages
  int64_t FExtentCount = 0;
  int64_t FFreeExtentCount = 0;
  int64_t FMixedExtentCount = 0;
};

}  // namespace orv
