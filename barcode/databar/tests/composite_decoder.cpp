#include "barcode/databar/tests/composite_decoder.h"

#include <algorithm>
#include <map>

#include "symbology_tables.h"

namespace barq::testing {
namespace {

// Finds the number of a pattern by its modules.
class PatternIndex {
 public:
  template <size_t Count, size_t Elements>
  void Add(const uint8_t (&patterns)[Count][Elements]) {
    for (size_t i = 0; i < Count; ++i) {
      std::string modules;
      for (size_t element = 0; element < Elements; ++element)
        modules.append(patterns[i][element], element % 2 == 0 ? '#' : '.');
      FWidth = modules.size();
      FNumbers[modules] = static_cast<int>(i);
    }
  }
  // Returns the number of the pattern at position `at`, or -1 when none matches. Moves `at` behind
  // it.
  int Take(const std::string& row, size_t& at) const {
    const auto found = FNumbers.find(row.substr(at, FWidth));
    at += FWidth;
    return found == FNumbers.end() ? -1 : found->second;
  }

 private:
  std::map<std::string, int> FNumbers;
  size_t FWidth = 0;
};

struct Patterns {
  Patterns() {
    Sides.Add(kMicropdf417Side);
    Centres.Add(kMicropdf417Centre);
    for (size_t cluster = 0; cluster < 3; ++cluster)
      Codewords[cluster].Add(kPdf417Codewords[cluster]);
  }
  PatternIndex Sides;
  PatternIndex Centres;
  PatternIndex Codewords[3];
};

bool HasZeroSyndromes(const std::vector<int>& words, int checks) {
  int root = 1;
  for (int i = 0; i < checks; ++i) {
    root = root * 3 % 929;
    int sum = 0;
    for (const int word : words) sum = (sum * root + word) % 929;
    if (sum != 0) return false;
  }
  return true;
}

std::string ToBits(const std::vector<int>& words, int base, size_t bitCount) {
  std::string bits(bitCount, '0');
  for (const int word : words) {
    int carry = word;
    for (auto bit = bits.rbegin(); bit != bits.rend(); ++bit) {
      carry += (*bit - '0') * base;
      *bit = static_cast<char>('0' + carry % 2);
      carry /= 2;
    }
  }
  return bits;
}

std::string BitsOfA(const std::vector<int>& words) {
  std::string bits;
  for (size_t i = 0; i < words.size(); i += 7) {
    const std::vector<int> group(words.begin() + i, words.begin() + std::min(i + 7, words.size()));
    bits += ToBits(group, 928, group.size() == 7 ? 69 : 10 * group.size() - 1);
  }
  return bits;
}

std::string BitsOfB(const std::vector<int>& words) {
  std::string bits;
  size_t i = 2;
  for (; i + 5 <= words.size(); i += 5)
    bits += ToBits({words.begin() + i, words.begin() + i + 5}, 900, 48);
  for (; i < words.size(); ++i) bits += ToBits({words[i]}, 1, 8);
  return bits;
}

class BitReader {
 public:
  explicit BitReader(std::string bits) : FBits(std::move(bits)) {}

  std::string Text() {
    std::string text = Take("0")    ? General(kNumeric)
                       : Take("10") ? WithDate()
                                    : WithDataIdentifier();
    // A single last digit is encoded as a pair with the separator, which is no part of the text.
    if (text.ends_with('#')) text.pop_back();
    return text;
  }

 private:
  enum Mode { kNumeric, kAlphanumeric, kIso646, kAlpha };

  size_t Left() const { return FBits.size() - FAt; }
  int Peek(size_t count) const { return std::stoi(FBits.substr(FAt, count), nullptr, 2); }
  int Number(size_t count) {
    const int value = Peek(count);
    FAt += count;
    return value;
  }
  bool Take(const std::string& bits) {
    if (FBits.compare(FAt, bits.size(), bits) != 0) return false;
    FAt += bits.size();
    return true;
  }

  std::string WithDate() {
    const int date = Number(16);
    char digits[16];
    snprintf(digits, sizeof digits, "%02d%02d%02d", date / 384, date % 384 / 32 + 1, date % 32);
    std::string text = (Take("1") ? "17" : (Take("0"), "11")) + std::string(digits);
    const std::string rest = General(kNumeric);
    return text + (rest.starts_with('#') ? rest.substr(1) : "10" + rest);
  }

  std::string WithDataIdentifier() {
    Take("11");
    const Mode mode = Take("0") ? kAlphanumeric : Take("10") ? kNumeric : (Take("11"), kAlpha);
    const std::string next = Take("0") ? "" : Take("10") ? "21" : (Take("11"), "8004");
    std::string text = "90";
    if (const int prefix = Number(5); prefix < 31) {
      text += (prefix > 0 ? std::to_string(prefix) : "") + "BDHIJKLNPQRSTVWZ"[Number(4)];
    } else {
      const int longPrefix = Number(10);
      text += (longPrefix > 0 ? std::to_string(longPrefix) : "") + char('A' + Number(5));
    }
    std::string rest = General(mode);
    if (const size_t end = rest.find('#'); end != std::string::npos) rest.insert(end + 1, next);
    return text + rest;
  }

  // Reads the general-purpose field, up to the padding.
  std::string General(Mode mode) {
    std::string text;
    while (true) {
      if (mode == kNumeric) {
        if (Left() < 4) return text;
        if (Left() < 7) {
          const int digit = Number(4);
          return digit > 0 ? text + char('0' + digit - 1) : text;
        }
        if (Take("0000")) {
          mode = kAlphanumeric;
          continue;
        }
        const int pair = Number(7) - 8;
        for (const int value : {pair / 11, pair % 11})
          text += value == 10 ? '#' : char('0' + value);
        continue;
      }
      if (Left() < 5) return text;
      if (mode == kAlpha) {
        if (Take("11111")) {
          text += '#';
          mode = kNumeric;
        } else if (Peek(5) < 26) {
          text += char('A' + Number(5));
        } else {
          text += char('0' + Number(6) - 52);
        }
        continue;
      }
      if (Take("000")) {
        mode = kNumeric;
      } else if (Take("00100")) {
        mode = mode == kIso646 ? kAlphanumeric : kIso646;
      } else if (Take("01111")) {
        text += '#';
        mode = kNumeric;
      } else if (Peek(5) < 16) {
        text += char('0' + Number(5) - 5);
      } else if (mode == kAlphanumeric) {
        const int value = Number(6);
        text += value < 58 ? char('A' + value - 32) : "*,-./^"[value - 58];
      } else if (Peek(7) < 116) {
        const int value = Number(7);
        text += char(value < 90 ? 'A' + value - 64 : 'a' + value - 90);
      } else {
        text += "!\"%&'()*+,-./:;<=>?_ "[Number(8) - 232];
      }
    }
  }

  std::string FBits;
  size_t FAt = 0;
};

struct Row {
  std::vector<int> Addresses;
  std::vector<int> Words;
};

// Reads one row of the component. Returns nullopt for other rows, such as those of the linear
// symbol below the component.
std::optional<Row> ReadRow(const std::string& modules, int columns, bool hasLeft, size_t at,
                           size_t cluster) {
  static const Patterns patterns;
  Row row;
  if (modules[at++] != '.') return std::nullopt;
  if (hasLeft) row.Addresses.push_back(patterns.Sides.Take(modules, at));
  for (int column = 0; column < columns; ++column) {
    if (columns > 2 && column == columns / 2)
      row.Addresses.push_back(patterns.Centres.Take(modules, at));
    row.Words.push_back(patterns.Codewords[cluster].Take(modules, at));
  }
  row.Addresses.push_back(patterns.Sides.Take(modules, at));
  const bool whole = std::ranges::count(row.Addresses, -1) + std::ranges::count(row.Words, -1) == 0;
  if (!whole || modules.substr(at, 2) != "#.") return std::nullopt;
  return row;
}

std::optional<ReadComposite> Decode(const std::vector<std::string>& rows, int columns, int left,
                                    const StackedSize& size, bool isB) {
  if (size.Columns != columns) return std::nullopt;
  std::vector<int> addresses = {size.Left - 1, size.Centre - 1, size.Right - 1};
  const bool hasLeft = columns != 3 || isB;
  if (!hasLeft) addresses.erase(addresses.begin());
  std::erase(addresses, -1);
  std::vector<int> words;
  for (size_t i = 0; i < size.Rows; ++i) {
    const std::optional<Row> row =
        i < rows.size() ? ReadRow(rows[i], columns, hasLeft, left, (size.Cluster / 3 + i) % 3)
                        : std::nullopt;
    if (!row || row->Addresses != addresses) return std::nullopt;
    words.insert(words.end(), row->Words.begin(), row->Words.end());
    for (int& address : addresses) address = (address + 1) % 52;
  }
  if (!HasZeroSyndromes(words, size.Ecc)) return std::nullopt;
  words.resize(words.size() - size.Ecc);
  if (isB && words[0] != 920) return std::nullopt;
  return ReadComposite{BitReader(isB ? BitsOfB(words) : BitsOfA(words)).Text(), size.Rows, isB};
}

}  // namespace

std::optional<ReadComposite> DecodeComposite(const std::vector<std::string>& rows, int columns,
                                             int left) {
  for (const StackedSize& size : kCompositeASizes)
    if (const auto read = Decode(rows, columns, left, size, false)) return read;
  for (const StackedSize& size : kMicropdf417Sizes)
    if (const auto read = Decode(rows, columns, left, size, true)) return read;
  return std::nullopt;
}

}  // namespace barq::testing
