// References to a label program's variables, in the syntax of printers that fill them in.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace thermdrv {

struct DriverPdev;

// The variable's index in the list, or -1. With `numbered`, printers that count each kind of
// variable by itself get the place among its kind.
int32_t FindVariableIndex(const DriverPdev& pdev, int32_t number, bool numbered);

// Rewrites a text with references as the printer's expression. Empty for a language without any.
std::string ExpandVariableRefs(const DriverPdev& pdev, std::string_view text);

// Writes the FNC1 markers of barcode data as languages with expressions need them.
std::string EncodeFnc1(const DriverPdev& pdev, std::string_view data);

// The printed characters of a text in which '^' and three digits stand for one.
int32_t CountColumns(std::string_view text);

}  // namespace thermdrv
