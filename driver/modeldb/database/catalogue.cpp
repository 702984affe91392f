#include "driver/modeldb/database/catalogue.h"

namespace thermdrv {

Catalogue::Catalogue(std::string_view file) {
  const auto* const entries = reinterpret_cast<const CatalogueEntry*>(file.data());
  for (size_t i = 0; i < FBlocks.size(); ++i) {
    FTable[i] = &FBlocks[i];
    FBlocks[i] = {
        .Name = "", .Pool = "", .Sections = nullptr, .SectionCount = 0, .KeyOffsets = nullptr};
    if (entries[i].Name == 0) continue;
    const CatalogueEntry& entry = entries[i];
    FBlocks[i] = {
        .Name = file.data() + entry.Name,
        .Pool = file.data() + entry.Pool,
        .Sections = reinterpret_cast<const CDatSection*>(file.data() + entry.Sections),
        .SectionCount = static_cast<int32_t>(entry.SectionCount),
        .KeyOffsets = reinterpret_cast<const uint32_t*>(file.data() + entry.KeyOffsets),
    };
  }
}

}  // namespace thermdrv
