// The fields of a date-time format, with their identifiers for the export and their descriptions.
#pragma once

#include "common/date_time/date_time_syntax.h"

namespace orv {

struct TDateTimeField {
  const char16_t* Picture;
  TzelDatetimeToken Token;
  QString (*Text)(const QDateTime&, const TFormatSettings&);
};

// Returns null if there is no field with this name. Letter case matters.
const TDateTimeField* FindDateTimeField(QStringView picture);

}  // namespace orv
