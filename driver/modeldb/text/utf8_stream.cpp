#include "driver/modeldb/text/utf8_stream.h"

namespace thermdrv {

Utf8Result ConvertUtf16ToUtf8(const char16_t*& input, const char16_t* inputEnd, char*& output,
                              char* outputEnd) {
  while (input != inputEnd) {
    char32_t code = *input;
    int units = 1;
    if (code >= 0xDC00 && code <= 0xDFFF) return Utf8Result::InvalidSurrogate;
    if (code >= 0xD800 && code <= 0xDBFF && input + 1 != inputEnd) {
      const char32_t low = input[1];
      if (low < 0xDC00 || low > 0xDFFF) return Utf8Result::InvalidSurrogate;
      code = 0x10000 + ((code - 0xD800) << 10) + (low - 0xDC00);
      units = 2;
    }

    const int bytes = code < 0x80 ? 1 : code < 0x800 ? 2 : code < 0x10000 ? 3 : 4;
    if (outputEnd - output < bytes) return Utf8Result::OutputFull;
    constexpr unsigned char kLead[] = {0, 0, 0xC0, 0xE0, 0xF0};
    for (int i = bytes - 1; i > 0; --i, code >>= 6)
      output[i] = static_cast<char>(0x80 | (code & 0x3F));
    output[0] = static_cast<char>(kLead[bytes] | code);
    output += bytes;
    input += units;
  }
  return Utf8Result::Done;
}

}  // namespace thermdrv
