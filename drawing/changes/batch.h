// Building blocks of batches and locks: a nesting counter, and a guard that holds one open.
#pragma once

#include <exception>

namespace orv {

// Counts how many times a batch or lock has begun without having ended.
class TNesting {
 public:
  // Begin returns true for the outermost level, End when it closes that level. An End without its
  // Begin is ignored.
  bool Begin() { return FDepth++ == 0; }
  bool End() { return FDepth > 0 && --FDepth == 0; }
  bool IsOpen() const { return FDepth > 0; }
  int Depth() const { return FDepth; }

 private:
  int FDepth = 0;
};

// A guard that calls `Begin` on an object when it is made, and `End` when it is destroyed. A null
// pointer makes a guard that does nothing.
template <typename Held, auto Begin, auto End>
class [[nodiscard]] THold {
 public:
  explicit THold(Held& held) : THold(&held) {}
  explicit THold(Held* held) : FHeld(held) {
    if (FHeld) (FHeld->*Begin)();
  }
  THold(const THold&) = delete;
  THold& operator=(const THold&) = delete;
  // `End` of a batch runs the callbacks that react to its changes, so it may throw. The exception
  // is passed on, unless another one is unwinding the stack already.
  ~THold() noexcept(false) {
    if (!FHeld) return;
    try {
      (FHeld->*End)();
    } catch (...) {
      if (std::uncaught_exceptions() == 0) throw;
    }
  }

 private:
  Held* FHeld;
};

}  // namespace orv
