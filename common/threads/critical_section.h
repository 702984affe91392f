// A lock that its owner hands out: it is held for as long as the result of Enter lives. The thread
// that holds it may enter again.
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
