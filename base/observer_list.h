// A list of observers in the order in which they were added. The list does not own them. It may
// change during ForEach, which then skips removed observers and also calls added ones.
#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "base/scope_guard.h"

namespace base {

template <typename T>
class ObserverList {
 public:
  // Returns false when the list already has the observer.
  bool Add(T& observer) {
    if (Contains(observer)) return false;
    FObservers.push_back(&observer);
    return true;
  }

  bool Remove(T& observer) {
    const auto found = std::ranges::find(FObservers, &observer);
    if (found == FObservers.end()) return false;
    // ForEach uses indexes, so the position is kept by a null pointer while it is running.
    if (FWalks > 0) {
      *found = nullptr;
      FHasGaps = true;
    } else {
      FObservers.erase(found);
    }
    return true;
  }

  bool Contains(const T& observer) const {
    return std::ranges::find(FObservers, &observer) != FObservers.end();
  }
  int Count() const {
    return static_cast<int>(FObservers.size() - std::ranges::count(FObservers, nullptr));
  }
  // Returns the observer, or null for an invalid index.
  T* At(int index) const {
    for (T* const observer : FObservers) {
      if (observer && index-- == 0) return observer;
    }
    return nullptr;
  }

  template <typename F>
  void ForEach(F tell) {
    ++FWalks;
    const ScopeGuard done([this] {
      if (--FWalks == 0 && std::exchange(FHasGaps, false)) std::erase(FObservers, nullptr);
    });
    for (size_t i = 0; i < FObservers.size(); ++i) {
      if (FObservers[i]) tell(*FObservers[i]);
    }
  }

 private:
  std::vector<T*> FObservers;
  int FWalks = 0;
  bool FHasGaps = false;
};

}  // namespace base
