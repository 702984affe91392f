// The EDIFACT scheme: four characters in three codewords.
#include "barcode/matrix/datamatrix/schemes.h"

namespace barq::datamatrix {
namespace {

constexpr unsigned kUnlatchValue = 31;

// Writes the next `count` values, the first in the high bits. A group of fewer than four ends with
// the unlatch.
void PutGroup(Message& message, size_t count) {
  unsigned packed = 0;
  for (size_t i = 0; i < 4; ++i)
    packed = packed << 6 | (i < count ? message.Next(i) & 0x3F : kUnlatchValue);
  message.Put(packed >> 16);
  message.Put(packed >> 8 & 0xFF);
  message.Put(packed & 0xFF);
  message.Position += count;
}

}  // namespace

void EncodeEdifact(Message& message) {
  message.Put(static_cast<unsigned>(Scheme::Edifact));
  for (;;) {
    // Readers interpret the last two codewords of a symbol as ASCII, so no unlatch is needed.
    if (message.AtEnd() && (message.Fits(0) || message.Fits(1) || message.Fits(2))) return;
    if (message.Remains(1) && ((message.Fits(1) && message.RestFitsInAscii(1)) ||
                               (message.Fits(2) && message.RestFitsInAscii(2))))
      return;
    if (message.Remains(2) && message.Fits(2) && message.RestFitsInAscii(2)) return;

    size_t count = 0;
    while (count < 4 && Is(message.Next(count), kInEdifact)) ++count;
    if (count < 3) return message.Put(kUnlatchValue << 2);
    if (count == 3) return PutGroup(message, 3);

    const auto remains = [&](size_t values) { return message.Next(values) == kEndOfData; };
    const bool nearlyFull = ((remains(4) || remains(5)) && (message.Fits(4) || message.Fits(5))) ||
                            (remains(6) && message.Fits(5));
    if (!nearlyFull) {
      message.Position += 3;
      const bool goesOn = message.LookAhead(Scheme::Edifact) == Scheme::Edifact;
      message.Position -= 3;
      if (!goesOn) return PutGroup(message, 3);
    }
    PutGroup(message, 4);
  }
}

}  // namespace barq::datamatrix
