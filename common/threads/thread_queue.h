// A queue through which threads pass work items: first in, first out.
#pragma once

#include <queue>
#include <stdexcept>

#include "common/threads/critical_section.h"

namespace orv {

template <typename T>
class TzelThreadQueue {
 public:
  T Push(T item) {
    const auto lock = FLock.Enter();
    FItems.push(item);
    return item;
  }

  // Throws std::out_of_range if the queue is empty, so call AtLeast first.
  T Pop() {
    const auto lock = FLock.Enter();
    T item = Peek();
    FItems.pop();
    return item;
  }
  T Peek() {
    const auto lock = FLock.Enter();
    if (FItems.empty()) throw std::out_of_range("The queue is empty");
    return FItems.front();
  }

  bool AtLeast(size_t count) { return Count() >= count; }
  size_t Count() {
    const auto lock = FLock.Enter();
    return FItems.size();
  }

 private:
  TzelIntfCriticalSection FLock;
  std::queue<T> FItems;
};

}  // namespace orv
