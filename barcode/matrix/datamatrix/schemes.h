// The encodation schemes of Data Matrix, which encode parts of the same message. Each function
// writes codewords, and moves the position to where ASCII continues.
#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "barcode/matrix/datamatrix/input_values.h"
#include "barcode/matrix/datamatrix/look_ahead.h"
#include "barcode/matrix/datamatrix/symbol_sizes.h"
#include "barcode/matrix/datamatrix/value_classes.h"

namespace barq::datamatrix {

inline constexpr uint16_t kUnlatch = 254;

struct Message {
  std::vector<uint16_t> Values;
  const SizeChoice& Sizes;
  size_t Position = 0;
  std::vector<uint16_t> Codewords = {};

  // Returns the value at this distance behind the next one. The position may be up to
  // kValuesPastEnd behind the end mark.
  uint16_t Next(size_t offset = 0) const { return Values[Position + offset]; }
  bool AtEnd() const { return Next() == kEndOfData; }
  // Returns whether exactly `count` values are left. `count` is at most 3.
  bool Remains(size_t count) const;

  void Put(unsigned codeword) { Codewords.push_back(static_cast<uint16_t>(codeword)); }
  // Returns whether the codewords and `more` further ones would fill a symbol completely.
  bool Fits(size_t more) const { return Sizes.IsExactFit(Codewords.size() + more); }
  // Returns whether the rest of the message fits in `count` ASCII codewords. If these fill the
  // symbol, a scheme can end without an unlatch. `count` is at most 3.
  bool RestFitsInAscii(size_t count) const;

  Scheme LookAhead(Scheme current) const {
    return find_best_compaction({Values.data() + Position, Values.size() - Position}, current);
  }
};

// Encodes in ASCII up to the end of the data, or until the look-ahead prefers another scheme, which
// is returned. With `takeFirst`, the first value is always encoded in ASCII.
Scheme EncodeAscii(Message& message, bool firstRun, bool takeFirst);
void EncodeC40OrText(Message& message, Scheme scheme);
void EncodeX12(Message& message);
void EncodeEdifact(Message& message);
void EncodeBase256(Message& message);

// Writes three values of C40, Text or X12 as two codewords.
inline void PutTriplet(Message& message, const uint8_t (&values)[3]) {
  const unsigned packed = 1600 * values[0] + 40 * values[1] + values[2] + 1;
  message.Put(packed >> 8);
  message.Put(packed & 0xFF);
}

}  // namespace barq::datamatrix
