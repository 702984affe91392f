// What a message for the log is, and where it is to go.
#pragma once

#include <cstdint>

#include "common/set.h"

namespace orv {

enum class TzelKindOfLogMessage : uint8_t { Information, Warning, Error, Debug };

// What goes to the console alone is not forwarded to the log service.
enum class TzelLogMethod : uint8_t { Console, Service, File };
using TzelLogMethodSet = TSet<TzelLogMethod>;

}  // namespace orv
