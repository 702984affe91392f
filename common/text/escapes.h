// Escape sequences for characters that cannot be typed: "[U:CR]" in label data, and "\r" in source
// code of the printer language.
#pragma once

#include <QString>
#include <array>

#include "zelcommon_export.h"

namespace orv {

// Code points of function characters such as FNC1.
inline constexpr char16_t kFirstFunctionCharacter = 0xF100;
inline constexpr char16_t kLastFunctionCharacter = 0xF10D;

// The names in bracketed escape sequences, which are case-sensitive. The first 33 stand for the
// characters with their index as the code, and the others for the function characters from U+F100.
inline constexpr std::array<const char*, 47> cstASCIISymbols = {
    // U+0000 to U+0020
    "NUL", "SOH", "STX", "ETX", "EOT", "ENQ", "ACK", "BEL", "BS", "HT", "LF", "VT", "FF", "CR",
    "SO", "SI", "DLE", "DC1", "DC2", "DC3", "DC4", "NAK", "SYN", "ETB", "CAN", "EM", "SUB", "ESC",
    "FS", "GS", "RS", "US", "SP",
    // U+F100 to U+F10D
    "FNC1", "FNC2", "FNC3", "FNC4", "CODEA", "CODEB", "CODEC", "ANSI_AI", "ANSI_DI", "ECE",
    "APPEND", "PROG", "ANSI_TM", "2D"};

namespace TzelUtils {

// Replaces every "[U:name]", "[U:65]" and "[U:$41]" by its character. Sequences with an unknown
// name or the character 0 are removed.
ZELCOMMON_EXPORT QString ParseForUnicodeChars(const QString& text);

// Decodes backslash escapes as in C. Unknown ones remain unchanged.
ZELCOMMON_EXPORT QString StrEscapedToString(const QString& text);

}  // namespace TzelUtils
}  // namespace orv
