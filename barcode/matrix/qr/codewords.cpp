#include "barcode/matrix/qr/codewords.h"

#include "barcode/frame/bit_string.h"
#include "barcode/frame/encode_error.h"
#include "barcode/matrix/qr/limits.h"
#include "barcode/matrix/reed_solomon.h"
#include "base/ascii.h"

namespace barq::qr {
namespace {

constexpr int kAppendBits = 20;

// The first data codeword of a Model 1 symbol begins with four empty bits.
constexpr int kModel1StartBits = 4;

int ValueIn(Mode mode, char c) {
  const unsigned char byte = base::ToUpper(c);
  const int value = mode == Mode::Numeric && !base::IsDigit(byte) ? -1 : AlphanumericValue(byte);
  if (value < 0) throw EncodeError{kTooLong};
  return value;
}

void PutNumeric(BitString& bits, std::string_view data) {
  for (size_t i = 0; i < data.size(); i += 3) {
    uint32_t value = 0;
    const std::string_view group = data.substr(i, 3);
    for (const char digit : group) value = value * 10 + ValueIn(Mode::Numeric, digit);
    bits.Put(value, static_cast<int>(group.size()) * 3 + 1);
  }
}

void PutAlphanumeric(BitString& bits, std::string_view data) {
  for (size_t i = 0; i + 1 < data.size(); i += 2)
    bits.Put(ValueIn(Mode::Alphanumeric, data[i]) * 45 + ValueIn(Mode::Alphanumeric, data[i + 1]),
             11);
  if (data.size() % 2) bits.Put(ValueIn(Mode::Alphanumeric, data.back()), 6);
}

void PutKanji(BitString& bits, std::string_view data) {
  if (data.size() % 2) throw EncodeError{kTooLong};
  for (size_t i = 0; i < data.size(); i += 2) {
    const unsigned char lead = data[i];
    const unsigned char trail = data[i + 1];
    const int row = lead - (lead < 0xA0 ? 0x81 : 0xC1);
    if (row < 0 || trail < 0x40 || row * 192 + trail - 0x40 >= 1 << 13) throw EncodeError{kTooLong};
    bits.Put(row * 192 + trail - 0x40, 13);
  }
}

void PutSegment(BitString& bits, const Segment& segment, int tier) {
  const int mode = static_cast<int>(segment.In);
  const size_t characters = segment.Data.size() / (segment.In == Mode::Kanji ? 2 : 1);
  bits.Put(1u << mode, 4);
  bits.Put(static_cast<uint32_t>(characters), nch_indicate[tier][mode]);
  switch (segment.In) {
    case Mode::Numeric:
      return PutNumeric(bits, segment.Data);
    case Mode::Alphanumeric:
      return PutAlphanumeric(bits, segment.Data);
    case Mode::Byte:
      for (const unsigned char byte : segment.Data) bits.Put(byte, 8);
      return;
    case Mode::Kanji:
      return PutKanji(bits, segment.Data);
  }
}

void PutStart(BitString& bits, int model, const std::optional<StructuredAppend>& append) {
  if (model == 0) bits.Put(0, kModel1StartBits);
  if (!append) return;
  bits.Put(0b0011, 4);
  bits.Put(append->Position - 1, 4);
  bits.Put(append->Total - 1, 4);
  bits.Put(append->Parity, 8);
}

std::vector<uint16_t> DataWords(const BitString& bits, size_t count) {
  std::vector<uint16_t> words;
  words.reserve(count);
  // Up to four zero bits mark the end of the data, if there is room for them.
  const size_t used = std::min(count, (bits.Size() + 4 + 7) / 8);
  for (size_t i = 0; i < used; ++i) words.push_back(static_cast<uint16_t>(bits.Value(8 * i, 8)));
  for (bool first = true; words.size() < count; first = !first)
    words.push_back(first ? 0xEC : 0x11);
  return words;
}

// Merges the blocks into one list, taking a codeword from each in turn. The blocks of Model 2
// differ by at most one data codeword.
std::vector<uint16_t> interLeave(const std::vector<std::vector<uint16_t>>& data,
                                 const std::vector<std::vector<uint16_t>>& check) {
  std::vector<uint16_t> words;
  for (const auto* blocks : {&data, &check})
    for (size_t i = 0; i < blocks->back().size(); ++i)
      for (const std::vector<uint16_t>& block : *blocks)
        if (i < block.size()) words.push_back(block[i]);
  return words;
}

std::vector<uint16_t> add_correction_code(std::vector<uint16_t> words, int model,
                                          const Version& version) {
  static const GaloisField kField(256, 0x11D);
  const ReedSolomon code(kField, version.CheckWords, 0);
  const size_t shortLength = words.size() / version.Blocks;
  const size_t longBlocks = words.size() % version.Blocks;
  std::vector<std::vector<uint16_t>> data;
  std::vector<std::vector<uint16_t>> check;
  auto start = words.begin();
  for (size_t block = 0; block < static_cast<size_t>(version.Blocks); ++block) {
    const bool isLong = block >= version.Blocks - longBlocks;
    const auto end = start + static_cast<ptrdiff_t>(shortLength + (isLong ? 1 : 0));
    data.emplace_back(start, end);
    check.push_back(code.CheckWords(data.back()));
    start = end;
  }
  if (model == 1) return interLeave(data, check);
  for (const std::vector<uint16_t>& block : check)
    words.insert(words.end(), block.begin(), block.end());
  for (bool first = true; words.size() < static_cast<size_t>(version.Codewords); first = !first)
    words.push_back(first ? 0xEC : 0x11);
  return words;
}

}  // namespace

std::optional<Version> getversion12(std::span<const Segment> segments, int model, Level level,
                                    bool structuredAppend) {
  const int last = LastVersion(model);
  const auto capacity = [&](int number) {
    return VersionOf(model, std::min(number, last), level).DataWords - (model == 0 ? 1 : 0);
  };
  int needed = 0;
  for (int tier = 0; tier < 3; ++tier) {
    int bits = (structuredAppend ? kAppendBits : 0) - (model == 0 ? kModel1StartBits : 0);
    for (const Segment& segment : segments)
      bits += SegmentBits(segment.In, segment.Data.size(), tier);
    needed = (bits + 7) / 8;
    if (needed <= capacity(tier == 0 ? 9 : 26)) break;
  }
  for (int number = 1; number <= last; ++number)
    if (capacity(number) >= needed) return VersionOf(model, number, level);
  return std::nullopt;
}

std::vector<uint16_t> CodewordsOf(std::span<const Segment> segments, int model,
                                  const Version& version,
                                  const std::optional<StructuredAppend>& append) {
  BitString bits;
  PutStart(bits, model, append);
  for (const Segment& segment : segments) PutSegment(bits, segment, TierOf(version.Number));
  return add_correction_code(DataWords(bits, version.DataWords), model, version);
}

}  // namespace barq::qr
