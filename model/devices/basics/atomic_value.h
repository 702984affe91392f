// Values that one thread can write while another one is reading them. Unlike std::atomic, they can
// be copied.
#pragma once

#include <atomic>

namespace orv {

// Reads and writes are atomic, and need no lock.
template <typename T>
class TAtomicValue {
 public:
  TAtomicValue(T value = {}) : FValue(value) {}
  TAtomicValue(const TAtomicValue& other) : FValue(other) {}
  TAtomicValue& operator=(const TAtomicValue& other) { return *this = T(other); }
  TAtomicValue& operator=(T value) {
    FValue = value;
    return *this;
  }

  operator T() const { return FValue; }

 private:
  std::atomic<T> FValue;
};

}  // namespace orv
