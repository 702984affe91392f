// The values of database fields and formulas as a label shows them, and numbers read from texts.
#pragma once

#include <QVariant>
#include <optional>

#include "common/date_time/format_settings.h"
#include "zelobjectsdb_export.h"

namespace orv {

// The settings of the application's default locale. For the user interface's thread only.
ZELOBJECTSDB_EXPORT const TFormatSettings& UserFormat();

// The value as a label shows it. Reals have up to 15 digits, booleans are "True" and "False",
// midnight is left out of a date, and null is empty.
ZELOBJECTSDB_EXPORT QString ValueText(const QVariant& value,
                                      const TFormatSettings& format = UserFormat());

ZELOBJECTSDB_EXPORT bool IsNumberType(QMetaType type);

// The value of a number, or of a text that is a number with the format's decimal separator. Data
// comes from everywhere, so another country's notation counts too, unless it could mean two
// numbers: "1,234" in English.
ZELOBJECTSDB_EXPORT std::optional<double> RealOf(const QVariant& value,
                                                 const TFormatSettings& format = UserFormat());
// Whether a text could mean two numbers, so that RealOf gives none.
ZELOBJECTSDB_EXPORT bool IsUnclearNumber(const QString& text,
                                         const TFormatSettings& format = UserFormat());
// The result of RealOf rounded to the nearest whole number, and halves to the even one.
ZELOBJECTSDB_EXPORT std::optional<int64_t> NearestWholeOf(const QVariant& value);

// A date or time as SQL writes it: "2031-03-04 17:05:09". Midnight is left out.
ZELOBJECTSDB_EXPORT QString SqlText(const QVariant& value);

// Converts a text into a value of the given type. It may be written as ValueText does or as users
// type it: dates with two or four digits of the year, or in ISO form. Dots mean day, month and year
// in every country. Null for a text that is no such value.
ZELOBJECTSDB_EXPORT QVariant ValueOf(const QString& text, QMetaType type,
                                     const TFormatSettings& format = UserFormat());

// Reads a whole number: an optional sign, then decimal digits, or hexadecimal ones behind "$" or
// "0x".
ZELOBJECTSDB_EXPORT std::optional<int64_t> ParseWhole(QStringView text);

}  // namespace orv
