// Runs a piece of clean-up on every way out of a scope.
#pragma once

#include <utility>

namespace base {

template <typename F>
class [[nodiscard]] ScopeGuard {
 public:
  explicit ScopeGuard(F action) : FAction(std::move(action)) {}
  ScopeGuard(const ScopeGuard&) = delete;
  ScopeGuard& operator=(const ScopeGuard&) = delete;
  ~ScopeGuard() {
    if (FArmed) FAction();
  }

  // The clean-up is no longer wanted: what it would undo has succeeded.
  void Dismiss() { FArmed = false; }

 private:
  F FAction;
  bool FArmed = true;
};

}  // namespace base
