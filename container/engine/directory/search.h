// One entry of a listing, as FindFirst and FindNext fill it.
#pragma once

#include <string>

#include "container/engine/arrays.h"

namespace orv {

struct TSearchRec {
  int32_t Time = 0;  // of the last modification, as a DOS date and time; -1 when it is none
  int64_t Size = 0;
  uint32_t Attr = 0;
  std::string Name;
  int64_t CreationTime = 0;
  int64_t LastAccessTime = 0;
  int64_t LastModifiedTime = 0;

 private:
  friend class TDIRManager;
  TIntegerArray FFoundItems;
  size_t FCurrentItem = 0;
};

// The results of FindFirst and FindNext.
enum TSearchResult : int32_t {
  kFound = 0,
  kNoSuchFolder = -2,
  kSearchClosed = -4,
  kNothingFound = -5
};

}  // namespace orv
