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

// Returns the value of a number, or of a text that contains a number with the format's decimal
// separator. The notation of other countries is also accepted, unless the text could be two
// different numbers, such as "1,234" in English.
ZELOBJECTSDB_EXPORT std::optional<double> RealOf(const QVariant& value,
                                                 const TFormatSettings& format = UserFormat());
// Returns whether a text could be two different numbers, so that RealOf returns std::nullopt.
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

// Parses an integer. It consists of an optional sign and decimal digits, or of hexadecimal digits
// behind "$" or "0x".
ZELOBJECTSDB_EXPORT std::optional<int64_t> ParseWhole(QStringView text);

}  // namespace orv
