// Formats and parses numbers for the inspector, with the locale's decimal separator.
#pragma once

#include <QString>
#include <limits>
#include <optional>

#include "orvdrawengr_export.h"

namespace orv {

// A type that holds every 64-bit integer exactly, which a double does not.
using TExtended = long double;
static_assert(std::numeric_limits<TExtended>::digits >= 64);

// In `format`, each "0" behind the point is a decimal that is always shown, and each "#" one that
// is shown unless it is a trailing zero: "0.0#" gives "2.5", "3.0" and "0.13".
ORVDRAWENGR_EXPORT QString FormatFloat(const QString& format, TExtended value);

// Parses what a user typed: blanks are skipped, and any character that cannot be part of a number
// counts as the decimal separator. An empty text and "-" give 0.
ORVDRAWENGR_EXPORT std::optional<TExtended> ParseTypedNumber(QStringView text);

}  // namespace orv
