// The built-in printer models as the driver libraries hand them to each other: one block a model,
// the compiled form of a text of sections and keys. Names are sorted in the order of signed bytes.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string_view>

namespace thermdrv {

struct CDatSection {
  uint32_t Name;     // offset in the pool
  int32_t FirstKey;  // index in the key offsets
  int32_t EndKey;
};
static_assert(sizeof(CDatSection) == 12);

struct CDatBlock {
  const char* Name;
  // The section names, then a record for each key: its name, a NUL, its value and a NUL.
  const char* Pool;
  const CDatSection* Sections;
  int32_t SectionCount;
  const uint32_t* KeyOffsets;  // one for each key and one for the end
};

// The number of blocks: one for each model, and an empty one at the end. A block in that place
// would override all models.
inline constexpr int kCDatBlockCount = 104;
using CDatTable = const CDatBlock* const*;

enum class CDatSearch {
  ThisBlock = 1,   // only the block with the given 0-based index
  Overridden = 2,  // the overriding last block, then as ModelBlock
  ModelBlock = 3,  // only the block with the given 1-based number
};

// Finds the value of a key. The view points into the block, where a NUL follows the value. A
// section may name further blocks to search, in the values of keys that begin with '#'.
std::optional<std::string_view> FindCDatValue(std::string_view section, std::string_view key,
                                              int block,
                                              CDatSearch search = CDatSearch::Overridden);

// Copies the value with a NUL behind it into the buffer, and cuts it if it does not fit. Returns 0
// if the key does not exist. Otherwise returns the number of copied bytes, including the NUL, plus
// 1, so that the result is not 0 even if the buffer is empty.
int32_t ReadCDatValue(std::string_view section, std::string_view key, int block,
                      std::span<char> buffer, CDatSearch search = CDatSearch::Overridden);

// The 1-based number of the model with this name, letter case apart, or 0.
int FindCDatBlockByName(std::string_view name);

// The 1-based number of the model whose name is the file's name up to its first '.', or 0.
int FindCDatBlockForFile(std::string_view path);

}  // namespace thermdrv
