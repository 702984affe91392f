#include "barcode/frame/encode_error.h"
#include "barcode/matrix/datamatrix/schemes.h"

namespace barq::datamatrix {
namespace {

constexpr uint16_t kStructuredAppendCodeword = 233;

// Returns whether an FNC1 may follow as the second character. It then marks an application, which
// the letter or two digits before it name.
bool MayPrecedeFnc1(uint16_t codeword) {
  return (codeword >= 'A' + 1 && codeword <= 'Z' + 1) ||
         (codeword >= 'a' + 1 && codeword <= 'z' + 1) || (codeword >= 131 && codeword <= 229);
}

// Writes the parameters of a function as they are. A last parameter of 0 has no codeword and
// becomes 255.
void PutParameters(Message& message, int count) {
  while (count-- > 0) {
    const uint16_t value = message.Next();
    ++message.Position;
    message.Put(value == 0 && count == 0 ? 255 : value);
  }
}

void PutFunction(Message& message, uint16_t function) {
  switch (function) {
    case kFnc1:
      return message.Put(232);
    case kStructuredAppend:
      message.Put(kStructuredAppendCodeword);
      return PutParameters(message, 3);
    case kReaderProgramming:
      return message.Put(234);
    case kMacro05:
      return message.Put(236);
    case kMacro06:
      return message.Put(237);
    case kEci:
      message.Put(241);
      return PutParameters(message, EciLength(message.Next()));
  }
}

}  // namespace

Scheme EncodeAscii(Message& message, bool firstRun, bool takeFirst) {
  const size_t start = message.Codewords.size();
  while (!message.AtEnd()) {
    const uint16_t value = message.Next();
    const uint16_t following = message.Next(1);
    if (Is(value, kIsDigit) && Is(following, kIsDigit)) {
      message.Put(130 + 10 * (value - '0') + (following - '0'));
      message.Position += 2;
      takeFirst = false;
      continue;
    }
    // A leading FNC1 is only valid in ASCII: as the first codeword, or as the second one.
    const size_t written = message.Codewords.size() - start;
    const bool leading = firstRun && ((written == 0 && (value == kFnc1 || following == kFnc1)) ||
                                      (written == 1 && value == kFnc1));
    if (!leading && !takeFirst) {
      const Scheme best = message.LookAhead(Scheme::Ascii);
      const bool hasNoByte = best == Scheme::Base256 && Is(value, kIsFunction);
      if (best != Scheme::Ascii && !hasNoByte) return best;
    }
    takeFirst = false;
    if (value == kFnc1 && firstRun &&
        (written == 1 || (written == 5 && message.Codewords[start] == kStructuredAppendCodeword)) &&
        !MayPrecedeFnc1(message.Codewords.back()))
      throw EncodeError{};
    ++message.Position;
    if (Is(value, kIsFunction)) {
      PutFunction(message, value);
    } else if (Is(value, kIsExtended)) {
      message.Put(235);
      message.Put(value - 128 + 1);
    } else {
      message.Put(value + 1);
    }
  }
  return Scheme::Ascii;
}

}  // namespace barq::datamatrix
