#include "barcode/matrix/datamatrix/encodation.h"

#include "barcode/matrix/datamatrix/schemes.h"

namespace barq::datamatrix {
namespace {

void Pad(std::vector<uint16_t>& codewords, size_t capacity) {
  if (codewords.size() < capacity) codewords.push_back(129);
  while (codewords.size() < capacity) {
    const unsigned position = static_cast<unsigned>(codewords.size()) + 1;
    const unsigned pad = 129 + 149 * position % 253 + 1;
    codewords.push_back(static_cast<uint16_t>(pad > 254 ? pad - 254 : pad));
  }
}

}  // namespace

bool Message::Remains(size_t count) const {
  for (size_t i = 0; i < count; ++i)
    if (Next(i) == kEndOfData) return false;
  return Next(count) == kEndOfData;
}

bool Message::RestFitsInAscii(size_t count) const {
  size_t needed = 0;
  for (size_t i = 0; Next(i) != kEndOfData; ++i) {
    if (i == 3) return false;
    if (Is(Next(i), kIsDigit) && Is(Next(i + 1), kIsDigit)) ++i;
    needed += Is(Next(i), kIsExtended) ? 2 : 1;
  }
  return needed <= count;
}

EncodedData rsenc_encode(std::u16string_view data, const SizeChoice& sizes) {
  Message message{ValuesOf(data), sizes};
  bool firstRun = true;
  bool takeFirst = false;
  for (;;) {
    const Scheme scheme = EncodeAscii(message, firstRun, takeFirst);
    if (message.AtEnd()) break;
    firstRun = false;
    const size_t position = message.Position;
    const size_t written = message.Codewords.size();
    switch (scheme) {
      case Scheme::X12:
        EncodeX12(message);
        break;
      case Scheme::Edifact:
        EncodeEdifact(message);
        break;
      case Scheme::Base256:
        EncodeBase256(message);
        break;
      default:
        EncodeC40OrText(message, scheme);
    }
    // If the scheme could not encode a single character, its codewords are removed and ASCII
    // encodes the character.
    takeFirst = message.Position == position;
    if (takeFirst) message.Codewords.resize(written);
  }
  const SymbolSize& size = sizes.SizeFor(message.Codewords.size());
  Pad(message.Codewords, size.DataWords);
  return {size, std::move(message.Codewords)};
}

}  // namespace barq::datamatrix
