// Escapes text and barcode data, so that a printer does not interpret it as commands. These
// functions do not use a device context. escape_data.h determines the options for one.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "driver/modeldb/model/font_records.h"
#include "driver/modeldb/model/model_records.h"

namespace thermdrv {

// The values of the model capability EscapingType, named after the form of the escape sequences.
enum class Escaping : int32_t {
  None = 0,
  BackslashHex = 1,
  DoubledHash = 2,
  Unchanged = 3,
  UnicodeFields = 4,
  ControlBytes = 5,
  DoubledCaret = 6,
  BackslashQuote = 7,
  TildeDecimal = 8,
  BracketedQuote = 9,
  GreaterZero = 10,
  BackslashApostrophe = 11,
  PrefixByte = 12,
  DoubledBackslash = 13,
  BackslashBrackets = 14,
  DoubledTilde = 15,
  ChrCalls = 16,
  CaretDecimal = 17,
};

// A font's UnicodeEncoding.
enum class UnicodeForm : int16_t { Utf16Le = 1, Utf8 = 2, Utf16Be = 3, CodePoints = 4, Ansi = 5 };

// In barcode data, FNC1 to FNC4 are this byte and the three after it.
inline constexpr uint8_t kFnc1Marker = 0xBC;

struct EscapeOptions {
  Escaping Type = Escaping::None;
  const DeviceFont* Font = nullptr;
  const CharMap* FontMap = nullptr;
  int BarcodeType = 0;
  bool ClockField = false;         // the data is the format of a date or a time
  bool TrustsReferences = false;   // the data comes from a label program
  bool QuotedExpression = false;   // the data is part of a string expression
  bool KeepsFncEscapes = false;    // the printer reads "\1" to "\3" itself
  bool BackslashIsSyntax = false;  // in this symbology's data
};

// Escapes data in a single-byte code page.
std::string EscapeBytes(std::string_view data, const EscapeOptions& options);

// Escapes text for a Unicode font, which `options` must name.
std::string EscapeUnicode(std::u16string_view text, const EscapeOptions& options);

// Escapes one byte by the rule of Escaping::ControlBytes.
void EscapeControlByte(uint8_t byte, const EscapeOptions& options, std::string& out);

// Converts the text to the font's character codes. The map has ESC for characters that the font
// lacks; from the index `blanksFrom` on, they become blanks.
void ApplyCharMap(std::string& text, const CharMap& map, size_t blanksFrom = 0);

}  // namespace thermdrv
