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
  // The pages change from the key of one container to that of the other. Else they are copied as
  // they are stored.
  bool ChangesKey = false;
  // Pages that fail their check are copied as they are read.
  bool KeepsDamaged = false;
  std::function<void(double percentDone)> OnProgress = nullptr;

  // Copies the content of `source` to new pages of `target`, which forgets its former ones. Returns
  // an error code, and then `target` has no pages.
  int32_t Run(const TDirectoryElement& source, TDirectoryElement& target);

 private:
  int32_t CopyPage(int32_t from, int32_t to, std::span<uint8_t> data);
};

}  // namespace orv
