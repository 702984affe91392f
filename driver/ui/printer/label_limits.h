// The label sizes that a model accepts, in tenths of a millimetre.
#pragma once

#include <cstdint>

#include "driver/ui/printer/model_loading.h"

namespace thermui {

// Return the largest printable and media widths. Both are halved when a label program prints each
// side of the label with half of the print head.
int32_t GetMaxPrintWidth(const PrinterModel& model, const DriverDevMode& devMode);
int32_t GetMaxMediaWidth(const PrinterModel& model, const DriverDevMode& devMode);

// When a model does not specify its media size, media may exceed the printable size by a reserve.
// One family has no reserve; Always applies it there too, as some input fields do.
enum class Reserve { ByFamily, Always };
int32_t MaxLabelWidth(const PrinterModel& model, const DriverDevMode& devMode,
                      Reserve reserve = Reserve::ByFamily);
int32_t MaxLabelLength(const PrinterModel& model, const DriverDevMode& devMode);

struct Margins {
  int32_t First = 0;  // left or top
  int32_t Second = 0;

  bool operator==(const Margins&) const = default;
};

// Widens the margins until the rest of `size` fits into `printable`. `mode` and `fixed` are the
// model's rule for its unprintable area in that direction.
Margins FitMargins(Margins margins, int32_t size, int32_t printable, int32_t mode, int32_t fixed);

}  // namespace thermui
