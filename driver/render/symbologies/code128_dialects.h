// Writes Code 128 symbol values in the syntax that a printer takes. A model names its dialect, 0 to
// 31, in the object capability BarEnabled.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace thermdrv {

// The dialects that the driver chooses by itself.
enum Code128Dialect : int32_t {
  kSwitchesDialect = 0,
  kReadableDialect = 1,  // the line of text below the bars
  kValuePairsDialect = 3,
  kUnicodeFieldsDialect = 4,
  kPlainDialect = 7,         // the printer chooses the code sets
  kPlaceholderDialect = 28,  // leaves a label program's placeholders recognisable
};

// Empty unless the symbols begin with a start symbol.
std::string EncodeCode128Data(std::string_view symbols, int32_t dialect, int barcodeType);

// Whether a label program may put function characters into the data.
bool DialectTakesFunctions(int32_t dialect);

}  // namespace thermdrv
