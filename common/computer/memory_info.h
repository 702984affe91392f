// The computer's memory at this moment, in bytes.
#pragma once

#include <QString>
#include <cstdint>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelMemInfo {
 public:
  explicit TzelMemInfo(const QString& systemRoot = {}) : FSystemRoot(systemRoot) {}

  int64_t TotalPhysicalMemory() const { return Field("MemTotal"); }
  int64_t FreePhysicalMemory() const { return Field("MemAvailable"); }
  int MemoryLoad() const { return PercentUsed(TotalPhysicalMemory(), FreePhysicalMemory()); }

  int64_t SwapFileSize() const { return Field("SwapTotal"); }
  int SwapFileUsage() const { return PercentUsed(SwapFileSize(), Field("SwapFree")); }
  // Physical memory and swap together.
  int64_t TotalPageFileMemory() const { return TotalPhysicalMemory() + SwapFileSize(); }
  int64_t FreePageFileMemory() const { return FreePhysicalMemory() + Field("SwapFree"); }

  // The range of addresses that a process can use.
  int64_t MinAppAddress() const;
  int64_t MaxAppAddress() const;
  int64_t TotalVirtualMemory() const { return MaxAppAddress() - MinAppAddress(); }
  // The part of the process's address range that is not mapped.
  int64_t FreeVirtualMemory() const;

 private:
  int64_t Field(const char* name, const char* file = "meminfo") const;
  static int PercentUsed(int64_t total, int64_t free);

  QString FSystemRoot;
};

}  // namespace orv
