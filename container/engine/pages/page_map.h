// Which pages hold an entry's bytes, in order. The map is a chain of pages of its own.
#pragma once

#include "container/engine/arrays.h"
#include "container/engine/element.h"
#include "container/engine/pages/free_space.h"

namespace orv {

class ZELCORE02_EXPORT TUserFilePageMapManager {
 public:
  // Without free space, that is in a read-only container, entries can only be read.
  TUserFilePageMapManager(TPageFileManager& pageFile, TFreeSpaceManager* freeSpace);

  // The entry's data pages. Throws when its map is damaged.
  const TIntegerArray& DataPages(const TDirectoryElement& entry);

  // Makes the entry own the pages of `newSize` bytes. New pages are written as zeros, but for those
  // that lie between the bytes `writtenFrom` and `writtenTo`, which the caller writes. False, with
  // nothing changed and the code in LastError, when there is no room. The caller stores the entry.
  bool Grow(TDirectoryElement& entry, int64_t newSize, int64_t writtenFrom = 0,
            int64_t writtenTo = 0);

  // Takes the pages behind `newSize` bytes from the entry. The caller stores the entry, and only
  // then gives them back with Release: until it is stored, they are in use.
  [[nodiscard]] TIntegerArray Shrink(TDirectoryElement& entry, int64_t newSize);
  void Release(const TDirectoryElement& entry, TIntegerArray& pages);

  // Gives back all pages of content that nothing stored refers to. When that fails they stay in
  // use, so that a drive that is gone does not end the clean-up of whoever lost it.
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
