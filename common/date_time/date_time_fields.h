// The fields that a date-time format can name: what each is to the export and how it reads.
#pragma once

#include "common/date_time/date_time_syntax.h"

namespace orv {

struct TDateTimeField {
  const char16_t* Picture;
  TzelDatetimeToken Token;
  QString (*Text)(const QDateTime&, const TFormatSettings&);
};

// Null when there is no field of that name. Letter case matters.
const TDateTimeField* FindDateTimeField(QStringView picture);

}  // namespace orv
