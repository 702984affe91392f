// The compiled printer models as one piece of memory, with the blocks that point into it. The file
// is made at build time by the program in compiler/.
#pragma once

#include <array>
#include <cstdint>
#include <string_view>

#include "driver/modeldb/database/cdat.h"

namespace thermdrv {

// Offsets are from the start of the file.
struct CatalogueEntry {
  uint32_t Name;
  uint32_t Pool;
  uint32_t Sections;
  uint32_t SectionCount;
  uint32_t KeyOffsets;
};

// The file begins with one entry for each block; the blocks of empty entries stay empty.
class Catalogue {
 public:
  explicit Catalogue(std::string_view file);
  Catalogue(const Catalogue&) = delete;
  Catalogue& operator=(const Catalogue&) = delete;

  CDatTable Blocks() const { return FTable.data(); }

 private:
  std::array<CDatBlock, kCDatBlockCount> FBlocks{};
  std::array<const CDatBlock*, kCDatBlockCount> FTable{};
};

std::string_view BuiltInCatalogue();

}  // namespace thermdrv
