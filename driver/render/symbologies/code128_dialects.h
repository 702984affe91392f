// Writes Code 128 symbol values in a printer's syntax. There are 32 dialects; the model's object
// capability BarEnabled selects one.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace thermdrv {

// The dialects that the driver's code refers to by name.
enum Code128Dialect : int32_t {
  kSwitchesDialect = 0,
  kReadableDialect = 1,  // for the human-readable line
  kValuePairsDialect = 3,
  kUnicodeFieldsDialect = 4,
  kPlainDialect = 7,         // the printer chooses the code sets
  kPlaceholderDialect = 28,  // keeps a label program's placeholders intact
};

// Writes the symbol values in a dialect; empty unless they begin with a start symbol.
std::string EncodeCode128Data(std::string_view symbols, int32_t dialect, int barcodeType);

// Returns whether the dialect supports function characters (FNC1 to FNC4) in the data of a label
// program.
bool DialectTakesFunctions(int32_t dialect);

}  // namespace thermdrv
