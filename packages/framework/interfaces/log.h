// The kinds of log entry, and where they go.
#pragma once

#include <cstdint>

#include "common/set.h"

namespace orv {

enum class TzelKindOfLogMessage : uint8_t { Information, Warning, Error, Debug };

// An entry that goes only to the console is not forwarded to the log service.
enum class TzelLogMethod : uint8_t { Console, Service, File };
using TzelLogMethodSet = TSet<TzelLogMethod>;

}  // namespace orv
