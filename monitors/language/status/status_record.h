// The status record and its codes, which the monitor shares with the programs that request them.
#pragma once

#include "platform/status_record.h"

namespace vlm {

using platform::PrinterStatusRecord;
using namespace platform::status;

}  // namespace vlm
