// An entry of a listing, which FindFirst and FindNext return.
#pragma once

#include <string>

#include "container/engine/arrays.h"

namespace orv {

struct TSearchRec {
  int32_t Time = 0;  // the last modification as a DOS date and time, or -1 if it is invalid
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
