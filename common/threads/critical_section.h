// A recursive lock. It is held as long as the result of Enter exists.
#pragma once

#include <mutex>

namespace orv {

class TzelIntfCriticalSection {
 public:
  using TLock = std::unique_lock<std::recursive_mutex>;

  [[nodiscard]] TLock Enter() { return TLock(FMutex); }

 private:
  std::recursive_mutex FMutex;
};

}  // namespace orv
