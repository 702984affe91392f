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
  FNamePrefixes.push_back(0);
  AddToIndexes(ItemCount() - 1);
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
  FNamePrefixes.assign(FItems.size(), 0);
  const TNameCollation& collation = UserCollation();
  for (int32_t i = 0; i < ItemCount(); ++i) {
    if (FItems[i].IsDeleted) {
      FDeleted.insert(FDeleted.end(), i);
      continue;
    }
    FNamePrefixes[i] = collation.TextPrefix(FItems[i].Name());
    FNameIndex.push_back(i);
  }
  FParentIndex = FNameIndex;
  std::ranges::stable_sort(FParentIndex, {},
                           [&](int32_t i) { return int32_t{FItems[i].ParentID}; });
  std::ranges::sort(FNameIndex, [&](int32_t a, int32_t b) {
    const int order = CompareName(a, FNamePrefixes[b], FItems[b].Name(), FItems[b].ParentID);
    return order != 0 ? order < 0 : a < b;
  });
}

int TDIRArray::CompareName(int32_t itemNo, uint64_t prefix, std::string_view name,
                           int32_t folder) const {
  if (FNamePrefixes[itemNo] != prefix) return FNamePrefixes[itemNo] < prefix ? -1 : 1;
  const TDirectoryElement& item = FItems[itemNo];
  if (const int order = Q_AnsiPCompText(item.Name(), name)) return order;
  return item.ParentID < folder ? -1 : item.ParentID > folder;
}

TIntegerArray::iterator TDIRArray::PlaceByName(int32_t itemNo) {
  const TDirectoryElement& item = FItems[itemNo];
  return std::ranges::partition_point(FNameIndex, [&](int32_t other) {
    const int order = CompareName(other, FNamePrefixes[itemNo], item.Name(), item.ParentID);
    return order != 0 ? order < 0 : other < itemNo;
  });
}

TIntegerArray::iterator TDIRArray::PlaceByParent(int32_t itemNo) {
  const auto key = [&](int32_t i) { return std::pair(int32_t{FItems[i].ParentID}, i); };
  return std::ranges::lower_bound(FParentIndex, key(itemNo), {}, key);
}

void TDIRArray::AddToIndexes(int32_t itemNo) {
  if (FItems[itemNo].IsDeleted) {
    FDeleted.insert(itemNo);
    return;
  }
  FNamePrefixes[itemNo] = UserCollation().TextPrefix(FItems[itemNo].Name());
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
  const uint64_t prefix = UserCollation().TextPrefix(name);
  const auto found = std::ranges::partition_point(
      FNameIndex, [&](int32_t item) { return CompareName(item, prefix, name, folder) < 0; });
  const bool same = found != FNameIndex.end() && CompareName(*found, prefix, name, folder) == 0;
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
  // Damaged folders may lie in each other.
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
      FParentIndex, folder, {}, [&](int32_t i) { return int32_t{FItems[i].ParentID}; });
  return {first, last};
}

bool TDIRArray::IsEmptyFolder(int32_t folder) const {
  return !std::ranges::binary_search(FParentIndex, folder, {},
                                     [&](int32_t i) { return int32_t{FItems[i].ParentID}; });
}

}  // namespace orv
