// The encodation schemes of Data Matrix. They work on one message in turn: each writes its
// codewords and leaves the position where ASCII goes on.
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

  // The value `offset` after the next one; up to kValuesPastEnd may lie past the end mark.
  uint16_t Next(size_t offset = 0) const { return Values[Position + offset]; }
  bool AtEnd() const { return Next() == kEndOfData; }
  // Whether exactly `count` values, 3 at most, are left.
  bool Remains(size_t count) const;

  void Put(unsigned codeword) { Codewords.push_back(static_cast<uint16_t>(codeword)); }
  // Whether the codewords and `more` of them would fill a symbol.
  bool Fits(size_t more) const { return Sizes.IsExactFit(Codewords.size() + more); }
  // Whether ASCII takes the whole rest, 3 values at most, in `count` codewords: a scheme may then
  // end without an unlatch where the symbol has no more.
  bool RestFitsInAscii(size_t count) const;

  Scheme LookAhead(Scheme current) const {
    return find_best_compaction({Values.data() + Position, Values.size() - Position}, current);
  }
};

// Encodes in ASCII up to the end of the data or to where the look-ahead wants another scheme, which
// it returns. `takeFirst` keeps the first value in ASCII whatever the look-ahead says.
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
