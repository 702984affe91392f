// Most options take their limits from a directly driven printer.
#pragma once

#include "common/text/translate.h"
#include "model/base/errors.h"
#include "model/devices/printer/printer_model.h"

namespace orv {

// Throws EzelException for another kind of device.
inline const TPrinterModelDevice& PrinterOf(const TzelCustomDevice& device) {
  if (const auto* const printer = dynamic_cast<const TPrinterModelDevice*>(&device))
    return *printer;
  throw EzelException(Tr("The option does not fit this kind of device"));
}

}  // namespace orv
