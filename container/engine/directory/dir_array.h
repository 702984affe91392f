// All elements of the directory in memory, found by name and by folder.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "container/engine/arrays.h"
#include "container/engine/element.h"
#include "zelcore02_export.h"

namespace orv {

class ZELCORE02_EXPORT TDIRArray {
 public:
  int32_t ItemCount() const { return static_cast<int32_t>(FItems.size()); }
  // These functions throw an exception if there is no element with this number.
  const TDirectoryElement& ReadItem(int32_t itemNo) const;
  void UpdateItem(const TDirectoryElement& value, int32_t itemNo);
  void AppendItem(const TDirectoryElement& value);
  void RemoveLastItem();

  // Replaces all elements.
  void Assign(std::vector<TDirectoryElement> items);

  // Returns the elements as an array, in the form in which directory pages contain them.
  const TDirectoryElement* Items() const { return FItems.data(); }
  // The first deleted element, or kNotFound.
  int32_t FirstDeleted() const { return FDeleted.empty() ? kNotFound : *FDeleted.begin(); }

  // Returns an element number, kRootFolder, kInvalidPath or kNotFound.
  int32_t FindFileByName(std::string_view path, int32_t startDir) const;
  // Returns a path such as "\Folder\File.txt", or "\" if there is no element with this number.
  std::string GetFullFilePath(int32_t itemNo) const;
  // Returns the elements that are directly in the folder.
  TIntegerArray ItemsOfFolder(int32_t folder) const;
  bool IsEmptyFolder(int32_t folder) const;
  // Returns whether `itemNo` is the folder itself, or is in the folder or one of its subfolders.
  bool IsInFolder(int32_t itemNo, int32_t folder) const;

 private:
  int32_t ParentOf(int32_t itemNo) const;
  int32_t FindInFolder(std::string_view name, int32_t folder) const;
  int CompareName(int32_t itemNo, std::string_view name, int32_t folder) const;
  void SortNames();
  TIntegerArray::iterator PlaceByName(int32_t itemNo);
  TIntegerArray::iterator PlaceByParent(int32_t itemNo);
  void AddToIndexes(int32_t itemNo);
  void RemoveFromIndexes(int32_t itemNo);

  std::vector<TDirectoryElement> FItems;
  std::set<int32_t> FDeleted;
  TIntegerArray FNameIndex;    // live elements by name, then folder, then number
  TIntegerArray FParentIndex;  // live elements by folder, then number
};

}  // namespace orv
