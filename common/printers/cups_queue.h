// What CUPS tells about one of its queues and Qt does not. A queue without a driver does not tell,
// so its members stay empty.
#pragma once

#include <QString>
#include <optional>

#include "zelcommon_export.h"

namespace orv {

struct TCupsQueue {
  // The default among the resolutions of the printer.
  std::optional<int> DotsPerInch;
  std::optional<bool> HasColors;
};

// Both members are empty when CUPS does not answer.
ZELCOMMON_EXPORT TCupsQueue AskForQueue(const QString& name);

}  // namespace orv
