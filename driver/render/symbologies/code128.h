// Code 128 data travels through the driver as symbol values, one a byte: the start symbol, the
// data with its switches between the code sets, and the check symbol.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace thermdrv {

enum Code128Symbol : uint8_t {
  kFnc3Symbol = 96,
  kFnc2Symbol = 97,
  kShiftSymbol = 98,
  kCodeCSymbol = 99,
  kCodeBSymbol = 100,  // FNC4 in set B
  kCodeASymbol = 101,  // FNC4 in set A
  kFnc1Symbol = 102,
  kStartASymbol = 103,
  kStartBSymbol = 104,
  kStartCSymbol = 105,
};

enum class Code128Set { A, B, C };

enum class Code128Mode { OnlyA, OnlyB, OnlyC, Automatic, AutomaticWithoutB };

// Turns "\1" to "\4" into the markers of FNC1 to FNC4.
std::string ConvertFncEscapes(std::string_view data);

// Returns whether a letter or digit of the data would be missing in the symbol or replaced by a
// blank.
bool LosesCharacters(std::string_view data, Code128Mode mode);

// Encodes the data as symbol values. The modes with a single code set skip characters that the set
// lacks.
std::string EncodeCode128(std::string_view data, Code128Mode mode);

}  // namespace thermdrv
