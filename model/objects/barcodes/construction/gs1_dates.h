// The dates of GS1 elements: year, month and day with two digits each, for some elements followed
// by the time.
#pragma once

#include <QVariant>

#include "common/date_time/format_settings.h"

namespace orv {

// Returns the format for a date object with which it fits the element, or an empty text if the
// element holds no date.
QString GS1DateFormat(const QString& ai);

// Returns whether the element can hold the text as its date.
bool IsGS1Date(const QString& ai, const QString& text);

// Converts a value to the element's date. `format` is that in which the value may be written, and
// `isFromRecord` tells that a database returned it.
// Returns an empty text for a value that is no date, for an expiry that lacks its time, and for an
// element that holds no date.
QString GS1DateOf(const QString& ai, const QVariant& value, const TFormatSettings& format,
                  bool isFromRecord);

}  // namespace orv
