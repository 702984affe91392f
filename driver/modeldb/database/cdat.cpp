#include "driver/modeldb/database/cdat.h"

#include <algorithm>
#include <bitset>
#include <cstring>

#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/text/driver_file.h"
#include "driver/modeldb/text/fields.h"

namespace thermdrv {
namespace {

// The blocks that one lookup has searched, so that blocks which refer to each other cause no
// endless recursion.
using SearchedBlocks = std::bitset<kCDatBlockCount>;

std::strong_ordering CompareSigned(std::string_view wanted, const char* name) {
  for (const char c : wanted) {
    const auto order = static_cast<signed char>(c) <=> static_cast<signed char>(*name);
    if (order != 0) return order;
    if (c == '\0') return std::strong_ordering::equal;
    ++name;
  }
  return '\0' <=> static_cast<signed char>(*name);
}

// The index in [first, end) whose name is the wanted one, or `end`.
template <typename NameAt>
int32_t SearchNames(int32_t first, int32_t end, std::string_view wanted, NameAt nameAt) {
  int32_t high = end;
  while (first < high) {
    const int32_t middle = first + (high - first) / 2;
    const auto order = CompareSigned(wanted, nameAt(middle));
    if (order == 0) return middle;
    (order < 0 ? high : first) = order < 0 ? middle : middle + 1;
  }
  return end;
}

std::string_view ValueAt(const CDatBlock& block, int32_t key) {
  const char* const record = block.Pool + block.KeyOffsets[key];
  const size_t size = block.KeyOffsets[key + 1] - block.KeyOffsets[key];
  const size_t name = std::strlen(record) + 1;
  return {record + name, size > name ? size - name - 1 : 0};
}

std::optional<std::string_view> FindInBlock(std::string_view section, std::string_view key,
                                            int index, SearchedBlocks& searched) {
  if (index < 0 || index >= kCDatBlockCount || searched[index]) return std::nullopt;
  searched.set(index);
  const CDatTable table = ModelBlocks();
  const CDatBlock& block = *table[index];
  const int32_t at = SearchNames(0, block.SectionCount, section,
                                 [&](int32_t i) { return block.Pool + block.Sections[i].Name; });
  if (at == block.SectionCount) return std::nullopt;

  const CDatSection& found = block.Sections[at];
  const auto keyName = [&](int32_t i) { return block.Pool + block.KeyOffsets[i]; };
  const int32_t record = SearchNames(found.FirstKey, found.EndKey, key, keyName);
  if (record != found.EndKey) return ValueAt(block, record);

  for (int32_t i = found.FirstKey; i < found.EndKey; ++i) {
    if (*keyName(i) != '#') continue;
    const std::string_view name = ValueAt(block, i);
    const auto* const next =
        std::find_if(table, table + kCDatBlockCount - 1,
                     [&](const CDatBlock* other) { return other->Name == name; });
    if (next == table + kCDatBlockCount - 1) continue;
    const auto value = FindInBlock(section, key, static_cast<int>(next - table), searched);
    if (value) return value;
  }
  return std::nullopt;
}

}  // namespace

std::optional<std::string_view> FindCDatValue(std::string_view section, std::string_view key,
                                              int block, CDatSearch search) {
  const auto find = [&](int index) {
    SearchedBlocks searched;
    return FindInBlock(section, key, index, searched);
  };
  switch (search) {
    case CDatSearch::ThisBlock:
      return find(block);
    case CDatSearch::Overridden:
      if (const auto value = find(kCDatBlockCount - 1)) return value;
      [[fallthrough]];
    case CDatSearch::ModelBlock:
      return find(block - 1);
  }
  return std::nullopt;
}

int32_t ReadCDatValue(std::string_view section, std::string_view key, int block,
                      std::span<char> buffer, CDatSearch search) {
  const auto value = FindCDatValue(section, key, block, search);
  if (!value) return 0;
  const size_t length = std::min(value->size() + 1, buffer.size());
  if (length > 0) {
    std::memcpy(buffer.data(), value->data(), length - 1);
    buffer[length - 1] = '\0';
  }
  return static_cast<int32_t>(length) + 1;
}

int FindCDatBlockByName(std::string_view name) {
  if (name.empty()) return 0;
  const CDatTable table = ModelBlocks();
  for (int i = 0; i < kCDatBlockCount - 1; ++i)
    if (CompareNoCase(table[i]->Name, name) == 0) return i + 1;
  return 0;
}

int FindCDatBlockForFile(std::string_view path) {
  constexpr size_t kLongestName = 31;
  const std::string_view name = NamePart(path).substr(0, kLongestName);
  return FindCDatBlockByName(name.substr(0, name.find('.')));
}

}  // namespace thermdrv
