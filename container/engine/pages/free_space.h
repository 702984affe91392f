// Which pages of the container are in use. Small owners share mixed extents, larger ones get whole
// extents of their own, and the host file grows and shrinks with them.
#pragma once

#include "container/engine/arrays.h"
#include "container/engine/pages/page_bitmap.h"
#include "container/engine/pages/page_file.h"

namespace orv {

class ZELCORE02_EXPORT TFreeSpaceManager {
 public:
  // Throws when a bitmap page is missing or damaged.
  explicit TFreeSpaceManager(TPageFileManager& pageFile);

  // Fills `pages` with free pages that are in use from now on, the ones around `startPageNo` first.
  // `uniform` takes whole free extents. False, with nothing changed, when the container cannot
  // grow.
  bool GetPages(int32_t pageCount, int32_t startPageNo, bool uniform, TIntegerArray& pages);

  // Nothing stored may refer to these pages any more. Sorts them downwards. Throws nothing, since
  // the caller's own change is complete: what cannot be stored only wastes room.
  void FreePages(TIntegerArray& pages);

  // The bytes in wholly free extents.
  int64_t GetFreePageCount() const;

 private:
  struct TExtentState {
    int64_t Extent;
    bool Free;
    bool Mixed;
  };
  // The bitmap pages that differ from what is stored.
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
  TPageBitmap FSGAM;  // set: the extent lends single pages to anybody
  int64_t FExtentCount = 0;
  int64_t FFreeExtentCount = 0;
  int64_t FMixedExtentCount = 0;
};

}  // namespace orv
