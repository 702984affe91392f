// Chooses the subsets of Code 128 and writes the symbol characters.
#pragma once

#include <string_view>

#include "barcode/frame/data_text.h"
#include "barcode/linear/code128_patterns.h"
#include "barcode/linear/linear_symbol.h"

namespace barq::code128 {

enum class Subset { A, B, C };

// Function characters in the data steer the encoder.
constexpr bool IsFunction(char16_t unit) {
  return unit >= barq::kFnc1 && unit <= kUseC;
}

// Returns whether the data needs subset A or B first, or B if both are possible.
Subset AOrB(std::u16string_view data);

// Returns the number of digits at the beginning of the data. An FNC1 before them counts as a digit.
size_t DigitRun(std::u16string_view data);

class Encoder {
 public:
  explicit Encoder(LinearSymbol& symbol) : FSymbol(symbol) {}

  // Begins the symbol. With `automatic`, sequences of digits are encoded in subset C.
  void Start(Subset subset, bool automatic);
  // For GS1 data. Function characters that subset C lacks are skipped there, instead of causing a
  // switch to another subset.
  void SetGs1() { FIsGs1 = true; }

  // The caller must replace characters that no subset has.
  void Encode(std::u16string_view data);
  void PutValue(uint8_t value);
  // Writes the check character, the stop character and a final space of one module.
  void Finish();

 private:
  size_t EncodeNext(std::u16string_view data);
  void EncodeInAOrB(std::u16string_view data);
  void PutFunction(char16_t function);
  void Switch(Subset subset);

  LinearSymbol& FSymbol;
  Subset FSubset = Subset::B;
  bool FAutomatic = false;
  bool FIsGs1 = false;
  uint64_t FSum = 0;
  uint64_t FWeight = 1;
};

}  // namespace barq::code128
