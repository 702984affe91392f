// The kinds of log entries and their destinations.
#pragma once

#include <cstdint>

#include "common/set.h"

namespace orv {

enum class TzelKindOfLogMessage : uint8_t { Information, Warning, Error, Debug };

// The destination of an entry. Entries for the console are not forwarded to the log service.
enum class TzelLogMethod : uint8_t { Console, Service, File };
using TzelLogMethodSet = TSet<TzelLogMethod>;

}  // namespace orv
