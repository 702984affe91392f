// What CUPS tells about one of its queues and Qt does not. It tells nothing of a queue without a
// driver.
#pragma once

#include <QString>
#include <optional>

#include "zelcommon_export.h"

namespace orv {

struct TCupsQueue {
  // The default among the resolutions of the printer.
  std::optional<int> DotsPerInch;
  // Whether CUPS knows if the printer has colours. Qt's answer can be trusted only then.
  bool TellsColors = false;
};

ZELCOMMON_EXPORT TCupsQueue AskForQueue(const QString& name);

}  // namespace orv
