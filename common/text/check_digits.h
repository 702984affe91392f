// Check characters of serial numbers and barcode fields.
#pragma once

#include <QString>

#include "zelcommon_export.h"

namespace orv::TzelUtils {

// The digits weighted 1, 2, 3 and so on from the left, modulo 11; -1 when the text holds anything
// else.
ZELCOMMON_EXPORT int Modulo11(QStringView text);

// The check character of Code 39. Characters outside its alphabet, lower-case letters too, count
// nothing.
ZELCOMMON_EXPORT QChar Modulo43(QStringView text);

}  // namespace orv::TzelUtils
