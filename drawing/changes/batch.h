// Batches and locks: how often one was begun, and the guard that holds one open.
#pragma once

#include <exception>

namespace orv {

// An end without its beginning changes nothing.
class TNesting {
 public:
  // Both tell whether it was the outermost one.
  bool Begin() { return FDepth++ == 0; }
  bool End() { return FDepth > 0 && --FDepth == 0; }
  bool IsOpen() const { return FDepth > 0; }
  int Depth() const { return FDepth; }

 private:
  int FDepth = 0;
};

// Begins and ends it for as long as the guard lives. Null holds nothing.
template <typename Held, auto Begin, auto End>
class [[nodiscard]] THold {
 public:
  explicit THold(Held& held) : THold(&held) {}
  explicit THold(Held* held) : FHeld(held) {
    if (FHeld) (FHeld->*Begin)();
  }
  THold(const THold&) = delete;
  THold& operator=(const THold&) = delete;
  // The end of a batch runs all that reacts to the changes. When that fails, the caller hears of
  // it, unless another failure is on its way already.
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
