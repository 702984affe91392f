// Walks observers that may come and go while they are told.
#pragma once

#include <algorithm>
#include <vector>

namespace orv {

template <typename T, typename F>
void TellObservers(const std::vector<T*>& observers, F tell) {
  for (T* const observer : std::vector<T*>(observers))
    if (std::ranges::find(observers, observer) != observers.end()) tell(*observer);
}

}  // namespace orv
