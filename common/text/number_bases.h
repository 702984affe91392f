// Converts counter values to and from texts in the four number systems that labels support.
#pragma once

#include <QString>
#include <cstdint>

#include "zelcommon_export.h"

namespace orv {

// The digits of zelnbAlpha are "A" to "Z", where "A" is 0. Those of zelnbAlphaNumeric are "0" to
// "9" and "A" to "Z".
enum class TzelNumberBase { zelnbDecimal, zelnbAlpha, zelnbAlphaNumeric, zelnbHexa };

namespace TzelUtils {

// The text has no sign and no leading zeros. For example, 26 becomes "BA" in letters.
ZELCOMMON_EXPORT QString ConvertValueToStr(uint64_t value, TzelNumberBase base);

// Never fails: the value of a text without digits is 0. A hexadecimal text may begin with "$" or
// "0x", and have blanks around it.
ZELCOMMON_EXPORT uint64_t ConvertValueToInt(const QString& value, TzelNumberBase base);

ZELCOMMON_EXPORT QString UIntToAlpha(uint64_t value);
ZELCOMMON_EXPORT QString UIntToAlphaNum(uint64_t value);
ZELCOMMON_EXPORT QString UIntToHex(uint64_t value);

// These functions write negative values with a leading "-".
ZELCOMMON_EXPORT QString IntToAlpha(int64_t value);
ZELCOMMON_EXPORT QString IntToAlphaNum(int64_t value);

// These functions expect capital letters. Other characters are not rejected, but lead to a wrong
// value.
ZELCOMMON_EXPORT uint64_t AlphaStrToUInt(QStringView text);
ZELCOMMON_EXPORT uint64_t AlphaNumStrToUInt(QStringView text);

// Converts the digits at the beginning of the text, and ignores the rest. Hexadecimal digits begin
// with "$".
ZELCOMMON_EXPORT uint64_t StrToUInt64(QStringView text, uint64_t defaultValue);

// Returns whether the text begins with "$", "0x" or "0X".
ZELCOMMON_EXPORT bool StrHasHexPrefix(QStringView text);

}  // namespace TzelUtils
}  // namespace orv
