// The X12 scheme: three of 40 characters in two codewords.
#include "barcode/matrix/datamatrix/schemes.h"

namespace barq::datamatrix {
namespace {

uint8_t X12Value(uint16_t value) {
  switch (value) {
    case '\r':
      return 0;
    case '*':
      return 1;
    case '>':
      return 2;
    case ' ':
      return 3;
    default:
      return static_cast<uint8_t>(value <= '9' ? value - '0' + 4 : value - 'A' + 14);
  }
}

}  // namespace

void EncodeX12(Message& message) {
  message.Put(static_cast<unsigned>(Scheme::X12));
  for (;;) {
    if (message.AtEnd() && message.Fits(0)) return;
    // The last characters are encoded in ASCII if they do not fill a triplet.
    for (size_t i = 0; i < 3; ++i)
      if (!Is(message.Next(i), kInX12)) return message.Put(kUnlatch);
    PutTriplet(message,
               {X12Value(message.Next()), X12Value(message.Next(1)), X12Value(message.Next(2))});
    message.Position += 3;
    // Readers interpret the last single codeword of a symbol as ASCII, so no unlatch is needed.
    if (message.Fits(1) && (message.AtEnd() || message.Remains(1)) && message.RestFitsInAscii(1))
      return;
    if (message.LookAhead(Scheme::X12) != Scheme::X12) return message.Put(kUnlatch);
  }
}

}  // namespace barq::datamatrix
