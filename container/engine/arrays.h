// The lists that the engine's layers keep.
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

namespace orv {

// Page numbers, element numbers and change flags.
using TIntegerArray = std::vector<int32_t>;

// Owns objects, and keeps them in the order of their numbers.
template <typename T>
class TSortedPtrArray {
 public:
  // Returns the next automatic key: 0, 1, 2 and so on. No key is returned twice.
  int32_t GetNextKeyValue() { return FNextKey++; }

  T* Find(int32_t key) const {
    const auto found = FItems.find(key);
    return found == FItems.end() ? nullptr : found->second.get();
  }
  T& Insert(int32_t key, std::unique_ptr<T> value) { return *(FItems[key] = std::move(value)); }
  // Does nothing for a number that is not in the list.
  void Delete(int32_t key) { FItems.erase(key); }
  void Clear() { FItems.clear(); }
  size_t ItemCount() const { return FItems.size(); }

 private:
  std::map<int32_t, std::unique_ptr<T>> FItems;
  int32_t FNextKey = 0;
};

}  // namespace orv
