// What CUPS tells of one of its queues and Qt does not. A queue without a driver leaves it open.
#pragma once

#include <QString>
#include <optional>

#include "zelcommon_export.h"

namespace orv {

struct TCupsQueue {
  // The one with which it prints, of those that its printer has.
  std::optional<int> DotsPerInch;
  std::optional<bool> HasColors;
};

// Nothing is known either when CUPS does not answer.
ZELCOMMON_EXPORT TCupsQueue AskForQueue(const QString& name);

}  // namespace orv
