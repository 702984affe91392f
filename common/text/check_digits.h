// Check characters of serial numbers and barcode fields.
#pragma once

#include <QString>

#include "zelcommon_export.h"

namespace orv::TzelUtils {

// Returns the modulo-11 check digit: the sum of all digits, multiplied by 1, 2, 3 and so on from
// the left, modulo 11. Returns -1 if the text contains other characters.
ZELCOMMON_EXPORT int Modulo11(QStringView text);

// Returns the check character of Code 39. Characters outside its alphabet, including small letters,
// are ignored.
ZELCOMMON_EXPORT QChar Modulo43(QStringView text);

}  // namespace orv::TzelUtils
