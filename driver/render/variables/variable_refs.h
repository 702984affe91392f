// Converts references to a label program's variables to the syntax of printers that fill them in.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace thermdrv {

struct DriverPdev;

// The variable's index in the list, or -1. With `numbered`, the result is the index within the
// variable's kind for printers that number each kind separately.
int32_t FindVariableIndex(const DriverPdev& pdev, int32_t number, bool numbered);

// Converts a text with references to an expression in the printer's language; empty when the
// language has no expressions.
std::string ExpandVariableRefs(const DriverPdev& pdev, std::string_view text);

// Replaces the FNC1 markers in barcode data by their spelling in the printer's expressions.
std::string EncodeFnc1(const DriverPdev& pdev, std::string_view data);

// Counts the printed characters of a text, in which '^' and three digits are one character.
int32_t CountColumns(std::string_view text);

}  // namespace thermdrv
