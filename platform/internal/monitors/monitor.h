// A print monitor while it runs.
#pragma once

#include <memory>
#include <string>

#include "platform/monitor.h"

namespace platform {

class Monitor {
 public:
  // Loads the library of a registered monitor and starts it. Returns null and sets the last error
  // if that fails. Libraries are never unloaded, because threads may still be using them.
  static std::shared_ptr<Monitor> Start(const std::u16string& name);

  Monitor(const Monitor&) = delete;
  Monitor& operator=(const Monitor&) = delete;
  ~Monitor();

  const std::u16string& Name() const { return FName; }
  const MONITOR2& Table() const { return *FTable; }
  Handle Context() const { return FContext; }

  bool HasPorts() const { return FTable->pfnEnumPorts && FTable->pfnOpenPort; }
  bool IsLanguageMonitor() const { return FTable->pfnOpenPortEx != nullptr; }

 private:
  explicit Monitor(const std::u16string& name);

  std::u16string FName;
  MONITORREG FRegistry;
  MONITORINIT FInit{};
  MONITOR2* FTable = nullptr;
  Handle FContext = nullptr;
};

}  // namespace platform
