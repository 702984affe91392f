// Executes clean-up code when a scope is left in any way.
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

  // Cancels the clean-up, because the work that it would undo has succeeded.
  void Dismiss() { FArmed = false; }

 private:
  F FAction;
  bool FArmed = true;
};

}  // namespace base
