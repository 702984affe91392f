// The built-in monitor for the computer's serial and parallel ports and for files.
#pragma once

#include <string_view>

#include "platform/monitor.h"

namespace platform {

inline constexpr char16_t kLocalPortMonitor[] = u"Local Port";

// Together with a path, it names a port that appends jobs to that file. Such ports are not listed.
inline constexpr std::u16string_view kFilePortPrefix = u"FILE:";

inline bool IsFilePort(std::u16string_view port) {
  return port.starts_with(kFilePortPrefix);
}

MONITOR2* InitializeLocalPorts(MONITORINIT* init, Handle* monitor);

}  // namespace platform
