#include "container/engine/directory/dir_array.h"

#include <algorithm>
#include <tuple>

#include "container/engine/directory/name_collation.h"
#include "container/engine/directory/paths.h"
#include "container/engine/error.h"

namespace orv {

const TDirectoryElement& TDIRArray::ReadItem(int32_t itemNo) const {
  if (itemNo < 0 || itemNo >= ItemCount())
    throw ESFSError("TDIRArray.ReadItem - invalid itemNo = " + std::to_string(itemNo));
  return FItems[itemNo];
}

void TDIRArray::AppendItem(const TDirectoryElement& value) {
  FItems.push_back(value);
  AddToIndexes(ItemCount() - 1);
}

void TDIRArray::RemoveLastItem() {
  RemoveFromIndexes(ItemCount() - 1);
  FItems.pop_back();
}

void TDIRArray::UpdateItem(const TDirectoryElement& value, int32_t itemNo) {
  if (itemNo < 0 || itemNo >= ItemCount())
    throw ESFSError("TDIRArray.UpdateItem - invalid itemNo = " + std::to_string(itemNo));
  TDirectoryElement& item = FItems[itemNo];
  const bool moves = item.IsDeleted != value.IsDeleted || item.ParentID != value.ParentID ||
                     item.Name() != value.Name();
  if (moves) RemoveFromIndexes(itemNo);
  item = value;
  if (moves) AddToIndexes(itemNo);
}

void TDIRArray::Assign(std::vector<TDirectoryElement> items) {
  FItems = std::move(items);
  FDeleted.clear();
  FNameIndex.clear();
  for (int32_t i = 0; i < ItemCount(); ++i) {
    if (FItems[i].IsDeleted)
      FDeleted.insert(FDeleted.end(), i);
    else
      FNameIndex.push_back(i);
  }
  FParentIndex = FNameIndex;
  const auto parent = [&](int32_t i) { return FItems[i].ParentID; };
  if (!std::ranges::is_sorted(FParentIndex, {}, parent))
    std::ranges::stable_sort(FParentIndex, {}, parent);
  SortNames();
}

// Sorts the names. For speed, it mostly compares numbers that are made of the first characters in
// which the names differ.
void TDIRArray::SortNames() {
  struct TKey {
    uint64_t Start;
    int32_t ItemNo;
  };
  const TNameCollation& collation = UserCollation();
  size_t common = TDirectoryElement::kLongestName;
  std::vector<std::string_view> names;
  names.reserve(FNameIndex.size());
  for (const int32_t i : FNameIndex) {
    names.push_back(FItems[i].Name());
    common = std::min(common, collation.CommonLength(names.front(), names.back()));
  }
  std::vector<TKey> keys;
  keys.reserve(names.size());
  for (size_t i = 0; i < names.size(); ++i)
    keys.push_back({collation.TextPrefix(names[i].substr(common)), FNameIndex[i]});
  std::ranges::sort(keys, [&](const TKey& a, const TKey& b) {
    if (a.Start != b.Start) return a.Start < b.Start;
    const int order = CompareName(a.ItemNo, FItems[b.ItemNo].Name(), FItems[b.ItemNo].ParentID);
    return order != 0 ? order < 0 : a.ItemNo < b.ItemNo;
  });
  std::ranges::transform(keys, FNameIndex.begin(), &TKey::ItemNo);
}

int TDIRArray::CompareName(int32_t itemNo, std::string_view name, int32_t folder) const {
  const TDirectoryElement& item = FItems[itemNo];
  if (const int order = Q_AnsiPCompText(item.Name(), name)) return order;
  return item.ParentID < folder ? -1 : item.ParentID > folder;
}

TIntegerArray::iterator TDIRArray::PlaceByName(int32_t itemNo) {
  const TDirectoryElement& item = FItems[itemNo];
  return std::ranges::partition_point(FNameIndex, [&](int32_t other) {
    const int order = CompareName(other, item.Name(), item.ParentID);
    return order != 0 ? order < 0 : other < itemNo;
  });
}

TIntegerArray::iterator TDIRArray::PlaceByParent(int32_t itemNo) {
  const auto key = [&](int32_t i) { return std::pair(FItems[i].ParentID, i); };
  return std::ranges::lower_bound(FParentIndex, key(itemNo), {}, key);
}

void TDIRArray::AddToIndexes(int32_t itemNo) {
  if (FItems[itemNo].IsDeleted) {
    FDeleted.insert(itemNo);
    return;
  }
  FNameIndex.insert(PlaceByName(itemNo), itemNo);
  FParentIndex.insert(PlaceByParent(itemNo), itemNo);
}

void TDIRArray::RemoveFromIndexes(int32_t itemNo) {
  if (FItems[itemNo].IsDeleted) {
    FDeleted.erase(itemNo);
    return;
  }
  FNameIndex.erase(PlaceByName(itemNo));
  FParentIndex.erase(PlaceByParent(itemNo));
}

int32_t TDIRArray::ParentOf(int32_t itemNo) const {
  if (itemNo < 0 || itemNo >= ItemCount()) return kRootFolder;
  const int32_t parent = FItems[itemNo].ParentID;
  return parent >= 0 && parent < ItemCount() && parent != itemNo ? parent : kRootFolder;
}

int32_t TDIRArray::FindInFolder(std::string_view name, int32_t folder) const {
  name = name.substr(0, TDirectoryElement::kLongestName);
  const auto found = std::ranges::partition_point(
      FNameIndex, [&](int32_t item) { return CompareName(item, name, folder) < 0; });
  const bool same = found != FNameIndex.end() && CompareName(*found, name, folder) == 0;
  return same ? *found : kNotFound;
}

int32_t TDIRArray::FindFileByName(std::string_view path, int32_t startDir) const {
  if (path.empty() || startDir < kRootFolder) return kInvalidPath;
  int32_t folder = startDir;
  if (IsSeparator(path.front())) {
    folder = kRootFolder;
    path.remove_prefix(1);
  }
  while (!path.empty()) {
    const size_t end = std::min(path.find_first_of("\\/"), path.size());
    if (end == 0) return kInvalidPath;
    const std::string_view name = path.substr(0, end);
    path.remove_prefix(std::min(end + 1, path.size()));
    folder = name == ".." ? ParentOf(folder) : FindInFolder(name, folder);
    if (folder == kNotFound) return kNotFound;
  }
  return folder;
}

std::string TDIRArray::GetFullFilePath(int32_t itemNo) const {
  if (itemNo < 0 || itemNo >= ItemCount()) return "\\";
  std::vector<std::string_view> names;
  // The number of steps is limited, because damaged folders may contain each other.
  for (int32_t steps = 0; itemNo != kRootFolder && steps < ItemCount(); ++steps) {
    names.push_back(FItems[itemNo].Name());
    itemNo = ParentOf(itemNo);
  }
  std::string path;
  for (size_t i = names.size(); i-- > 0;) path.append("\\").append(names[i]);
  return path;
}

bool TDIRArray::IsInFolder(int32_t itemNo, int32_t folder) const {
  for (int32_t steps = 0; itemNo != kRootFolder && steps <= ItemCount(); ++steps) {
    if (itemNo == folder) return true;
    itemNo = ParentOf(itemNo);
  }
  return false;
}

TIntegerArray TDIRArray::ItemsOfFolder(int32_t folder) const {
  const auto [first, last] = std::ranges::equal_range(
      FParentIndex, folder, {}, [&](int32_t i) { return FItems[i].ParentID; });
  return {first, last};
}

bool TDIRArray::IsEmptyFolder(int32_t folder) const {
  return !std::ranges::binary_search(FParentIndex, folder, {},
                                     [&](int32_t i) { return FItems[i].ParentID; });
}

}  // namespace orv
