#include "barcode/databar/composite_data.h"

#include <algorithm>

#include "barcode/gs1/packed_date.h"
#include "base/ascii.h"

namespace barq::databar {
namespace {

using Mode = Compactor::Mode;

struct Remainder {
  std::string Text;  // the text that is left for the general compaction
  Mode First = Mode::Numeric;
};

// Writes a production or expiry date, if the text starts with one, and a batch number behind it
// without its identifier.
std::optional<Remainder> PutDate(std::string_view text, BitString& bits) {
  const bool isExpiry = text.starts_with("17");
  if (text.size() < 8 || (!isExpiry && !text.starts_with("11"))) return std::nullopt;
  const std::optional<uint32_t> date = PackedDate(text.substr(2, 6));
  if (!date) return std::nullopt;
  bits.Put(0b10, 2);
  bits.Put(*date, 16);
  bits.Put(isExpiry, 1);
  const std::string_view rest = text.substr(8);
  if (rest.starts_with("10") && !rest.substr(2).starts_with(kSeparator))
    return Remainder{std::string(rest.substr(2))};
  return Remainder{kSeparator + std::string(rest)};
}

// Chooses the mode that suits the field best, and writes it into the symbol.
Mode PutFieldMode(std::string_view field, BitString& bits) {
  int score = 0;
  for (const char c : field) {
    if (!base::IsDigit(c) && !base::IsUpper(c)) score = -10000;
    score += base::IsUpper(c) ? 1 : -1;
  }
  if (score >= 1) {
    bits.Put(0b11, 2);
    return Mode::Alpha;
  }
  const auto firstLetter = std::find_if_not(field.begin(), field.end(), base::IsDigit);
  if (firstLetter != field.end() && firstLetter - field.begin() < 4) {
    bits.Put(0b0, 1);
    return Mode::Alphanumeric;
  }
  bits.Put(0b10, 2);
  return Mode::Numeric;
}

// Writes application identifier 90, if its text starts with a data identifier: up to three digits
// and a capital letter.
std::optional<Remainder> PutDataIdentifier(std::string_view text, BitString& bits) {
  if (!text.starts_with("90")) return std::nullopt;
  const size_t digits = std::min(text.find_first_not_of("0123456789", 2), text.size()) - 2;
  const size_t letterAt = 2 + digits;
  // A leading zero would be lost.
  if (digits > 3 || letterAt == text.size() || !base::IsUpper(text[letterAt]) ||
      (digits > 0 && text[2] == '0'))
    return std::nullopt;
  const uint32_t prefix = *NumberOf(text.substr(2, digits));
  const char letter = text[letterAt];

  const std::string_view rest = text.substr(letterAt + 1);
  const std::string_view field = rest.substr(0, rest.find_first_of("#^"));
  std::string_view next = rest.substr(field.size());
  bits.Put(0b11, 2);
  const Mode mode = PutFieldMode(field, bits);

  // The identifiers 21 and 8004, which often follow, are written as two bits instead of their
  // digits.
  if (next.starts_with("#21")) {
    bits.Put(0b10, 2);
    next.remove_prefix(3);
  } else if (next.starts_with("#8004")) {
    bits.Put(0b11, 2);
    next.remove_prefix(5);
  } else {
    bits.Put(0b0, 1);
    next.remove_prefix(std::min<size_t>(1, next.size()));
  }

  constexpr std::string_view kFrequentLetters = "BDHIJKLNPQRSTVWZ";
  const size_t frequent = kFrequentLetters.find(letter);
  if (frequent != std::string_view::npos && prefix <= 30) {
    bits.Put(prefix, 5);
    bits.Put(static_cast<uint32_t>(frequent), 4);
  } else {
    bits.Put(0b11111, 5);
    bits.Put(prefix, 10);
    bits.Put(letter - 'A', 5);
  }
  std::string remainder(field);
  if (field.size() < rest.size()) remainder += rest[field.size()];
  return Remainder{remainder.append(next), mode};
}

Remainder doMethods(std::string_view text, BitString& bits) {
  if (auto remainder = PutDate(text, bits)) return std::move(*remainder);
  if (auto remainder = PutDataIdentifier(text, bits)) return std::move(*remainder);
  bits.Put(0b0, 1);
  return {std::string(text)};
}

}  // namespace

std::optional<BitString> PackComposite(std::string_view text, const Compactor::Capacity& capacity) {
  if (!check2DData(text)) return std::nullopt;
  BitString bits;
  const Remainder remainder = doMethods(text, bits);
  if (!Compactor(bits, capacity).Run(remainder.Text, remainder.First)) return std::nullopt;
  return bits;
}

}  // namespace barq::databar
