// The properties of a print queue that CUPS reports but Qt does not. CUPS does not know them for a
// queue without a driver.
#pragma once

#include <QString>
#include <optional>

#include "zelcommon_export.h"

namespace orv {

struct TCupsQueue {
  // The printer's default resolution.
  std::optional<int> DotsPerInch;
  // Whether CUPS knows if the printer has colours. Qt's answer can be trusted only then.
  bool TellsColors = false;
};

ZELCOMMON_EXPORT TCupsQueue AskForQueue(const QString& name);

}  // namespace orv
