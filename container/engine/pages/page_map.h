// The list of the pages that contain an entry's bytes. It is stored in its own chain of pages.
#pragma once

#include "container/engine/arrays.h"
#include "container/engine/element.h"
#include "container/engine/pages/free_space.h"

namespace orv {

class ZELCORE02_EXPORT TUserFilePageMapManager {
 public:
  // `freeSpace` is null for a read-only container, in which entries can only be read.
  TUserFilePageMapManager(TPageFileManager& pageFile, TFreeSpaceManager* freeSpace);

  // The entry's data pages. Throws when its map is damaged.
  const TIntegerArray& DataPages(const TDirectoryElement& entry);

  // Enlarges an entry to `newSize` bytes. New pages are filled with zeros, except those between the
  // bytes `writtenFrom` and `writtenTo`, which the caller will write. If there is not enough space,
  // returns false without any changes, and sets LastError. The caller must store the entry.
  bool Grow(TDirectoryElement& entry, int64_t newSize, int64_t writtenFrom = 0,
            int64_t writtenTo = 0);

  // Shortens an entry to `newSize` bytes, and returns the pages that it no longer needs. The caller
  // must store the entry first, and then call Release for these pages, because they are in use
  // until then.
  [[nodiscard]] TIntegerArray Shrink(TDirectoryElement& entry, int64_t newSize);
  void Release(const TDirectoryElement& entry, TIntegerArray& pages);

  // Releases all pages of content to which no stored data refers. If that fails, for instance
  // because the drive was removed, the pages remain in use, and no exception interrupts the
  // caller's clean-up.
  void Discard(TDirectoryElement& entry) noexcept;

  int64_t GetCoverPageCount(int64_t size) const;
  int32_t LastError() const { return FLastError; }

 private:
  struct TPageMap {
    TIntegerArray MapPages;
    TIntegerArray DataPages;
  };

  TPageMap& GetMaps(const TDirectoryElement& entry);
  void LoadMap(const TDirectoryElement& entry, TPageMap& map);
  bool TakePages(const TPageMap& map, int32_t count, TIntegerArray& mapPages,
                 TIntegerArray& dataPages);
  bool SaveMapPages(const TPageMap& map, size_t first);
  bool WriteZeros(const TPageMap& map, size_t from, size_t to);

  TPageFileManager& FPageFile;
  TFreeSpaceManager* FFreeSpace;
  const int32_t FPagesPerMapPage;
  TSortedPtrArray<TPageMap> FMaps;  // by the first map page
  int32_t FLastError = kNoError;
};

}  // namespace orv
