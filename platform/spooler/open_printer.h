// What the handles of OpenPrinterW stand for.
#pragma once

#include <memory>
#include <string>

#include "platform/types.h"

namespace platform {

struct OpenPrinter {
  std::u16string Name;  // empty for the print server itself
};

Handle AddOpenPrinter(std::shared_ptr<OpenPrinter> printer);
// Null, with the last error set, for a handle that is not open.
std::shared_ptr<OpenPrinter> FindOpenPrinter(Handle handle);
std::shared_ptr<OpenPrinter> RemoveOpenPrinter(Handle handle);

// The name of the printer that a handle stands for. Empty, with the last error set, when it stands
// for none or the printer was deleted meanwhile.
std::u16string PrinterOf(Handle handle);

}  // namespace platform
