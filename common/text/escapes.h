// Escapes by which texts hold characters that nobody can type: "[U:CR]" in label data, "\r" in
// printer-language source.
#pragma once

#include <QString>
#include <array>

#include "zelcommon_export.h"

namespace orv {

// FNC1 and the like, as texts hold them.
inline constexpr char16_t kFirstFunctionCharacter = 0xF100;
inline constexpr char16_t kLastFunctionCharacter = 0xF10D;

// The names that a bracketed escape can use, case-sensitive. The first 33 stand for the characters
// of their position, the others for the barcode function characters from U+F100 on.
inline constexpr std::array<const char*, 47> cstASCIISymbols = {
    // U+0000 to U+0020
    "NUL", "SOH", "STX", "ETX", "EOT", "ENQ", "ACK", "BEL", "BS", "HT", "LF", "VT", "FF", "CR",
    "SO", "SI", "DLE", "DC1", "DC2", "DC3", "DC4", "NAK", "SYN", "ETB", "CAN", "EM", "SUB", "ESC",
    "FS", "GS", "RS", "US", "SP",
    // U+F100 to U+F10D
    "FNC1", "FNC2", "FNC3", "FNC4", "CODEA", "CODEB", "CODEC", "ANSI_AI", "ANSI_DI", "ECE",
    "APPEND", "PROG", "ANSI_TM", "2D"};

namespace TzelUtils {

// Replaces every "[U:name]", "[U:65]" and "[U:$41]" by its character. An unknown name and the
// character 0 leave nothing.
ZELCOMMON_EXPORT QString ParseForUnicodeChars(const QString& text);

// Decodes the backslash escapes of C; an unknown one stays as it is.
ZELCOMMON_EXPORT QString StrEscapedToString(const QString& text);

}  // namespace TzelUtils
}  // namespace orv
