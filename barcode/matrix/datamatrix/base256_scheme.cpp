// The Base 256 scheme: a length, followed by any bytes.
#include "barcode/matrix/datamatrix/schemes.h"

namespace barq::datamatrix {

void EncodeBase256(Message& message) {
  message.Put(static_cast<unsigned>(Scheme::Base256));
  const size_t start = message.Position;
  while (!message.AtEnd() && !Is(message.Next(), kIsFunction) &&
         message.LookAhead(Scheme::Base256) == Scheme::Base256)
    ++message.Position;
  const size_t length = message.Position - start;

  const auto putRandomized = [&](size_t value) {
    const size_t position = message.Codewords.size() + 1;
    message.Put((value + 149 * position % 255 + 1) % 256);
  };
  if (message.AtEnd() && message.Fits(1 + length)) {
    putRandomized(0);  // a length of 0 means the rest of the symbol
  } else if (length < 250) {
    putRandomized(length);
  } else {
    putRandomized(249 + length / 250);
    putRandomized(length % 250);
  }
  for (size_t i = start; i < message.Position; ++i) putRandomized(message.Values[i]);
}

}  // namespace barq::datamatrix
