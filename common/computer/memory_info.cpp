#include "common/computer/memory_info.h"

#include "common/computer/system_text.h"

using namespace Qt::StringLiterals;

namespace orv {

int64_t TzelMemInfo::Field(const char* name, const char* file) const {
  const auto fields = FieldsOf(FSystemRoot + u"/proc/"_s + QLatin1String(file), ':');
  return fields.value(QLatin1String(name)).section(' ', 0, 0).toLongLong() * 1024;
}

int TzelMemInfo::PercentUsed(int64_t total, int64_t free) {
  return total > 0 ? static_cast<int>(100 * (total - free) / total) : 0;
}

int64_t TzelMemInfo::MinAppAddress() const {
  return FirstLineOf(FSystemRoot + u"/proc/sys/vm/mmap_min_addr"_s).toLongLong();
}

int64_t TzelMemInfo::MaxAppAddress() const {
  // User space has the lower half of the address space, which is 48 bits wide.
  constexpr int64_t kEnd = sizeof(void*) == 8 ? int64_t{1} << 47 : int64_t{3} << 30;
  return kEnd;
}

int64_t TzelMemInfo::FreeVirtualMemory() const {
  return TotalVirtualMemory() - Field("VmSize", "self/status");
}

}  // namespace orv
