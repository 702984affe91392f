// Information from CUPS about a queue that Qt does not provide. It is empty for queues without a
// driver.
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

// Both members of the result are empty if CUPS does not answer.
ZELCOMMON_EXPORT TCupsQueue AskForQueue(const QString& name);

}  // namespace orv
