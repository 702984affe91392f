#include "barcode/matrix/maxicode/message.h"

#include <algorithm>
#include <span>
#include <string>

#include "barcode/frame/character_set.h"
#include "barcode/frame/data_text.h"
#include "barcode/frame/encode_error.h"
#include "barcode/matrix/maxicode/code_sets.h"
#include "barcode/matrix/reed_solomon.h"
#include "base/ascii.h"

namespace barq::maxicode {
namespace {

constexpr size_t kPrimaryWords = 10;
constexpr size_t kSecondaryWords = 84;
constexpr size_t kPrimaryCheckWords = 10;
constexpr size_t kSecondaryCheckWords = 20;  // in each half of the secondary message
constexpr size_t kMinTextLength = 14;        // in the modes without a postal code

std::string ToBytes(std::u16string_view text) {
  LocalText local = uni2local(text, CharacterSet::Latin1);
  if (!local.Complete) throw EncodeError{};
  return std::move(local.Bytes);
}

std::u16string_view TakeField(std::u16string_view& data, size_t maxLength) {
  const size_t length = data.find(u',');
  if (length == data.npos || length > maxLength) throw EncodeError{};
  const std::u16string_view field = data.substr(0, length);
  data.remove_prefix(length + 1);
  return field;
}

uint64_t NumberOf(std::u16string_view digits) {
  if (!std::all_of(digits.begin(), digits.end(), base::IsDigit)) throw EncodeError{};
  return uni2dw(digits);
}

// Returns the number in 30 bits and its number of digits in 6 bits. US postal codes always count as
// nine digits.
uint64_t NumericPostalCode(std::u16string_view field, uint64_t country) {
  constexpr uint64_t kUsa = 840;
  std::u16string digits(field);
  if (country == kUsa) digits.resize(9, u'0');
  return NumberOf(digits) | static_cast<uint64_t>(digits.size()) << 30;
}

// Packs six characters into six bits each, the first in the high bits.
uint64_t AlphanumericPostalCode(std::u16string_view field) {
  std::u16string characters(field);
  characters.resize(6, u' ');
  uint64_t packed = 0;
  for (const char16_t unit : characters) {
    const int value = unit <= 0x7F ? ValueIn(CodeSet::A, touniupper(unit)) : -1;
    if (value < 0) throw EncodeError{};
    packed = packed << 6 | value;
  }
  return packed;
}

// Writes the postal code, country and service class. `data` keeps the rest, which is the secondary
// message.
std::vector<uint16_t> CarrierMessage(std::u16string_view& data, int mode) {
  const std::u16string_view postalCode = TakeField(data, 9);
  const uint64_t country = NumberOf(TakeField(data, 3));
  const uint64_t serviceClass = NumberOf(TakeField(data, 3));
  uint64_t bits =
      mode == 2 ? NumericPostalCode(postalCode, country) : AlphanumericPostalCode(postalCode);
  bits = bits << 4 | mode | country << 40 | serviceClass << 50;
  std::vector<uint16_t> codewords;
  for (size_t i = 0; i < kPrimaryWords; ++i)
    codewords.push_back(static_cast<uint16_t>(bits >> (6 * i) & 0x3F));
  return codewords;
}

// Removes the header of carrier data from the text, where it is a single character and the year.
// Returns it in full.
std::string TakeHeader(std::u16string_view& data) {
  if (!data.starts_with(kCarrierHeader)) return {};
  const std::u16string_view year = data.substr(1, 2);
  if (year.size() < 2) throw EncodeError{};
  NumberOf(year);
  data.remove_prefix(3);
  return "[)>\x1E"
         "01\x1D" +
         ToBytes(year);
}

std::vector<uint16_t> DataWords(std::u16string_view data, int mode) {
  if (mode == 2 || mode == 3) {
    const std::string header = TakeHeader(data);
    std::vector<uint16_t> codewords = CarrierMessage(data, mode);
    const auto secondary = EncodeTxt(header + ToBytes(data), kSecondaryWords);
    codewords.insert(codewords.end(), secondary.begin(), secondary.end());
    return codewords;
  }
  if (mode != 4 && mode != 6) throw EncodeError{};
  std::string text = ToBytes(data);
  text.resize(std::max(text.size(), kMinTextLength), ' ');
  std::vector<uint16_t> codewords = EncodeTxt(text, kPrimaryWords - 1 + kSecondaryWords);
  codewords.insert(codewords.begin(), static_cast<uint16_t>(mode));
  return codewords;
}

}  // namespace

std::vector<uint16_t> CodewordsOf(std::u16string_view data, int mode) {
  static const GaloisField kField(64, 67);
  const std::vector<uint16_t> words = DataWords(data, mode == 0 ? 4 : mode);
  const auto secondary = std::span(words).subspan(kPrimaryWords);

  std::vector<uint16_t> codewords(words.begin(), words.begin() + kPrimaryWords);
  static const ReedSolomon kPrimaryCode(kField, kPrimaryCheckWords, 1);
  static const ReedSolomon kSecondaryCode(kField, kSecondaryCheckWords, 1);
  const auto primaryCheck = kPrimaryCode.CheckWords(codewords);
  codewords.insert(codewords.end(), primaryCheck.begin(), primaryCheck.end());
  codewords.insert(codewords.end(), secondary.begin(), secondary.end());

  // The codewords of the secondary message belong to two halves in turn.
  const size_t checkStart = codewords.size();
  codewords.resize(checkStart + 2 * kSecondaryCheckWords);
  for (size_t half = 0; half < 2; ++half) {
    std::vector<uint16_t> part;
    for (size_t i = half; i < secondary.size(); i += 2) part.push_back(secondary[i]);
    const auto check = kSecondaryCode.CheckWords(part);
    for (size_t i = 0; i < check.size(); ++i) codewords[checkStart + 2 * i + half] = check[i];
  }
  return codewords;
}

}  // namespace barq::maxicode
