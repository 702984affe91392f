// Copies an entry's pages, within a container or into another of the same page size.
#pragma once

#include <functional>

#include "container/engine/pages/page_map.h"

namespace orv {

struct TContentCopy {
  TPageFileManager& SourceFile;
  TUserFilePageMapManager& SourceMaps;
  TPageFileManager& TargetFile;
  TUserFilePageMapManager& TargetMaps;
  // Whether the pages are enciphered again, because the two containers have different keys.
  // Otherwise they are copied unchanged.
  bool ChangesKey = false;
  // Pages that fail their check are copied as they are read.
  bool KeepsDamaged = false;
  std::function<void(double percentDone)> OnProgress = nullptr;

  // Copies the content of `source` to new pages of `target`, which no longer refers to its previous
  // pages. If that fails, returns an error code, and `target` has no pages.
  int32_t Run(const TDirectoryElement& source, TDirectoryElement& target);

 private:
  int32_t CopyPage(int32_t from, int32_t to, std::span<uint8_t> data);
};

}  // namespace orv
