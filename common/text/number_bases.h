// Counter values as text in the four number bases that a label can show, and back.
#pragma once

#include <QString>
#include <cstdint>

#include "zelcommon_export.h"

namespace orv {

// Alphabetic digits are "A" to "Z" with "A" for 0; alphanumeric ones "0" to "9", then "A" to "Z".
enum class TzelNumberBase { zelnbDecimal, zelnbAlpha, zelnbAlphaNumeric, zelnbHexa };

namespace TzelUtils {

// No sign and no leading zeros: 26 is "BA" in letters.
ZELCOMMON_EXPORT QString ConvertValueToStr(uint64_t value, TzelNumberBase base);

// Never fails: a text without digits gives 0. Hexadecimal text may have blanks around it and "$" or
// "0x" in front.
ZELCOMMON_EXPORT uint64_t ConvertValueToInt(const QString& value, TzelNumberBase base);

ZELCOMMON_EXPORT QString UIntToAlpha(uint64_t value);
ZELCOMMON_EXPORT QString UIntToAlphaNum(uint64_t value);
ZELCOMMON_EXPORT QString UIntToHex(uint64_t value);

// These put "-" in front of a negative value.
ZELCOMMON_EXPORT QString IntToAlpha(int64_t value);
ZELCOMMON_EXPORT QString IntToAlphaNum(int64_t value);

// Both expect upper-case letters. Other characters are not rejected and give a wrong value.
ZELCOMMON_EXPORT uint64_t AlphaStrToUInt(QStringView text);
ZELCOMMON_EXPORT uint64_t AlphaNumStrToUInt(QStringView text);

// The digits at the start of the text, hexadecimal ones behind "$"; what follows them is ignored.
ZELCOMMON_EXPORT uint64_t StrToUInt64(QStringView text, uint64_t defaultValue);

// Whether the text begins with "$", "0x" or "0X".
ZELCOMMON_EXPORT bool StrHasHexPrefix(QStringView text);

}  // namespace TzelUtils
}  // namespace orv
