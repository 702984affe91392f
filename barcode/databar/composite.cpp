#include "barcode/databar/composite.h"

#include "barcode/databar/composite_data.h"
#include "barcode/frame/pdf417_code.h"
#include "symbology_tables.h"

namespace barq::databar {
namespace {

using Codewords = std::vector<uint16_t>;

constexpr size_t kGroupBits = 69;  // seven codewords of base 928

int DataWords(const StackedSize& size) {
  return size.Columns * size.Rows - size.Ecc;
}

// Returns how many data bytes fit. CC-B spends two codewords to announce bytes. Of the others, five
// hold six bytes, and a remaining one holds a single byte.
size_t BytesIn(const StackedSize& size) {
  const int words = DataWords(size) - 2;
  return words / 5 * 6 + words % 5;
}

size_t BitsIn(const StackedSize& size, bool isB) {
  if (isB) return 8 * BytesIn(size);
  const int words = DataWords(size);
  return words / 7 * kGroupBits + (words % 7 == 0 ? 0 : 10 * (words % 7) - 1);
}

struct SizeChoice {
  const StackedSize* Size;
  bool IsB;
};

// CC-B has the larger sizes of MicroPDF417.
std::optional<SizeChoice> SmallestSize(size_t bits, int columns) {
  for (const StackedSize& size : kCompositeASizes)
    if (size.Columns == columns && BitsIn(size, false) >= bits) return SizeChoice{&size, false};
  const int fewestRows = columns == 2 ? 17 : columns == 3 ? 15 : 10;
  for (const StackedSize& size : kMicropdf417Sizes)
    if (size.Columns == columns && size.Rows >= fewestRows && BitsIn(size, true) >= bits)
      return SizeChoice{&size, true};
  return std::nullopt;
}

// Writes each group of bits as a number in base 928.
Codewords encode928(const BitString& bits) {
  Codewords words;
  for (size_t start = 0; start < bits.Size(); start += kGroupBits) {
    const size_t count = std::min(kGroupBits, bits.Size() - start);
    Codewords digits(count / 10 + 1);
    for (size_t bit = start; bit < start + count; ++bit) {
      uint32_t carry = static_cast<uint32_t>(bits.Value(bit, 1));
      for (auto digit = digits.rbegin(); digit != digits.rend(); ++digit) {
        carry += 2 * *digit;
        *digit = static_cast<uint16_t>(carry % 928);
        carry /= 928;
      }
    }
    words.insert(words.end(), digits.begin(), digits.end());
  }
  return words;
}

// Writes the bits as bytes, in the byte compaction of PDF417.
Codewords encode900(const BitString& bits) {
  constexpr uint16_t kComposite = 920;
  const size_t bytes = bits.Size() / 8;
  Codewords words = {kComposite, static_cast<uint16_t>(bytes % 6 == 0 ? 924 : 901)};
  size_t byte = 0;
  for (; byte + 6 <= bytes; byte += 6) {
    uint64_t value = bits.Value(8 * byte, 48);
    words.resize(words.size() + 5);
    for (size_t i = 1; i <= 5; ++i, value /= 900)
      words[words.size() - i] = static_cast<uint16_t>(value % 900);
  }
  for (; byte < bytes; ++byte) words.push_back(static_cast<uint16_t>(bits.Value(8 * byte, 8)));
  return words;
}

std::vector<ModuleRow> RowsOf(const SizeChoice& choice, const Codewords& words) {
  const StackedSize& size = *choice.Size;
  // A CC-A symbol with three columns has no pattern at its left edge.
  const bool hasLeft = size.Columns != 3 || choice.IsB;
  const size_t beforeCentre = size.Columns / 2;
  std::vector<ModuleRow> rows(size.Rows);
  auto word = words.begin();
  for (size_t i = 0; i < rows.size(); ++i) {
    ModuleRow& row = rows[i];
    const auto pattern = [&](const uint8_t(&patterns)[52][6], int first) {
      row.Add(patterns[(first - 1 + i) % 52]);
    };
    row.Add(1);
    if (hasLeft) pattern(kMicropdf417Side, size.Left);
    for (size_t column = 0; column < size.Columns; ++column) {
      if (column == beforeCentre && size.Centre > 0) pattern(kMicropdf417Centre, size.Centre);
      row.Add(kPdf417Codewords[(size.Cluster / 3 + i) % 3][*word++]);
    }
    pattern(kMicropdf417Side, size.Right);
    row.Add(1);
    row.Add(1);
  }
  return rows;
}

}  // namespace

std::optional<Composite> EncodeComposite(std::string_view text, int columns) {
  const auto capacity = [&](size_t bits) -> size_t {
    const std::optional<SizeChoice> choice = SmallestSize(bits, columns);
    return choice ? BitsIn(*choice->Size, choice->IsB) : 0;
  };
  const std::optional<BitString> bits = PackComposite(text, capacity);
  if (!bits) return std::nullopt;
  const SizeChoice choice = *SmallestSize(bits->Size(), columns);
  Codewords words = choice.IsB ? encode900(*bits) : encode928(*bits);
  const Codewords check = Pdf417CheckWords(words, choice.Size->Ecc);
  words.insert(words.end(), check.begin(), check.end());
  return Composite{RowsOf(choice, words), choice.IsB};
}

}  // namespace barq::databar
