// Options read the limits of their settings from their printer.
#pragma once

#include "common/text/translate.h"
#include "model/base/errors.h"
#include "model/devices/printer/printer_model.h"

namespace orv {

// Returns the device as a directly driven printer. Throws EzelException for any other device.
inline const TPrinterModelDevice& PrinterOf(const TzelCustomDevice& device) {
  if (const auto* const printer = dynamic_cast<const TPrinterModelDevice*>(&device))
    return *printer;
  throw EzelException(Tr("The option does not fit this kind of device"));
}

}  // namespace orv
