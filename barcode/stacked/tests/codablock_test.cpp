// No reader library here knows Codablock F, so these tests contain a small decoder written from the
// standard.
#include <gtest/gtest.h>

#include <numeric>

#include "barcode/barq2d.h"
#include "barcode/linear/code128_patterns.h"
#include "barcode/testing/matrix_call.h"
#include "barcode/testing/random_text.h"

namespace {

using namespace barq::testing;
using Row = std::vector<int>;

MatrixResult Encode(const std::u16string& data, int rowHeight = 20, int aspect = 100) {
  return CallMatrix(codaBlockF_Barcode, data, 1, rowHeight, aspect);
}

// The values of the symbol characters between the marks 996 and 999.
std::vector<Row> RowsOf(const MatrixResult& symbol) {
  std::vector<Row> rows;
  for (auto at = symbol.Words.begin(); *at != 1234;) {
    EXPECT_EQ(std::vector<uint16_t>(at, at + 7), (std::vector<uint16_t>{2, 1, 1, 4, 1, 2, 996}));
    rows.emplace_back();
    for (at += 7; *at != 999; at += 6) {
      const auto pattern =
          std::accumulate(at, at + 6, 0u, [](unsigned n, int w) { return 10 * n + w; });
      const auto& patterns = barq::code128::kPatterns;
      rows.back().push_back(static_cast<int>(
          std::find(std::begin(patterns), std::end(patterns), pattern) - patterns));
    }
    EXPECT_EQ(std::vector<uint16_t>(at, at + 9),
              (std::vector<uint16_t>{999, 2, 3, 3, 1, 1, 1, 2, 666}));
    at += 9;
  }
  return rows;
}

enum class Subset { A, B, C };

// Decodes a number from 0 to 85. In subsets A and B it is written with characters other than
// digits.
int NumberOf(int value, Subset subset) {
  if (subset == Subset::C) return value;
  return value >= 64 ? value - 64 : value >= 26 ? value + 22 : value + 32;
}

// The text and, after it, the two data check characters as numbers.
struct Decoded {
  std::string Text;
  int Checks[2] = {-1, -1};
};

void DecodeRow(const Row& row, bool isLast, Decoded& decoded) {
  Subset subset = row[0] == 99 ? Subset::C : row[0] == 98 ? Subset::A : Subset::B;
  bool shifted = false;
  bool extended = false;
  const size_t end = row.size() - 1;
  for (size_t i = 2; i < end; ++i) {
    if (isLast && i + 2 >= end) {
      decoded.Checks[i + 2 - end] = NumberOf(row[i], subset);
      continue;
    }
    const int value = row[i];
    if (subset == Subset::C) {
      if (value == 100)
        subset = Subset::B;
      else if (value == 101)
        subset = Subset::A;
      else
        decoded.Text += {static_cast<char>('0' + value / 10), static_cast<char>('0' + value % 10)};
    } else if (value == 98) {
      shifted = true;
    } else if (value == 99) {
      subset = Subset::C;
    } else if (value == 100 || value == 101) {
      const Subset other = value == 100 ? Subset::B : Subset::A;
      if (subset == other) extended = true;
      subset = other;
    } else {
      const bool inA = (subset == Subset::A) != shifted;
      decoded.Text +=
          static_cast<char>((inA && value >= 64 ? value - 64 : value + 32) + (extended ? 128 : 0));
      shifted = extended = false;
    }
  }
}

// Decodes the symbol and expects all check characters to be right.
std::string Decode(const std::vector<Row>& rows) {
  Decoded decoded;
  for (size_t i = 0; i < rows.size(); ++i) {
    const Row& row = rows[i];
    int sum = 103;
    for (size_t j = 0; j + 1 < row.size(); ++j) sum += row[j] * static_cast<int>(j + 1);
    EXPECT_EQ(row.back(), sum % 103);
    const Subset start = row[0] == 99 ? Subset::C : Subset::B;
    EXPECT_EQ(NumberOf(row[1], start), static_cast<int>(i == 0 ? rows.size() - 2 : i + 42));
    DecodeRow(row, i + 1 == rows.size(), decoded);
  }
  int checks[2] = {};
  for (size_t i = 0; i < decoded.Text.size(); ++i) {
    const unsigned char byte = decoded.Text[i];
    checks[0] = (checks[0] + byte * static_cast<int>(i + 1)) % 86;
    checks[1] = (checks[1] + byte * static_cast<int>(i)) % 86;
  }
  EXPECT_EQ(decoded.Checks[0], checks[0]);
  EXPECT_EQ(decoded.Checks[1], checks[1]);
  return decoded.Text;
}

TEST(CodablockF, ReadsAsWritten) {
  RandomText texts;
  for (int i = 0; i < 600; ++i) {
    const std::string text = texts.Next(i % 10 == 0 ? 1024 : 60);
    const MatrixResult symbol = Encode(Widened(text), 1 + texts.Pick(60), 1 + texts.Pick(300));
    ASSERT_EQ(symbol.Result, 0);
    const auto rows = RowsOf(symbol);
    EXPECT_GE(rows.size(), 2u);
    EXPECT_LE(rows.size(), 44u);
    EXPECT_EQ(Decode(rows), text);
  }
  EXPECT_EQ(Decode(RowsOf(Encode(u"A\x2400Z"))), std::string("A\0Z", 3));
}

// Row indicators and check characters as two other encoders write them.
TEST(CodablockF, NumbersRowsLikeOtherEncoders) {
  std::u16string text;
  for (int i = 0; i < 3 * 26; ++i) text += static_cast<char16_t>(u'a' + i % 26);
  const auto rows = RowsOf(Encode(text, 1, 1));  // the smallest symbol, with four columns
  std::vector<int> indicators;
  for (const Row& row : rows) indicators.push_back(row[1]);
  indicators.resize(12);
  EXPECT_EQ(indicators, (std::vector<int>{82, 11, 12, 13, 14, 15, 26, 27, 28, 29, 30, 31}));
  const Row& last = rows.back();
  EXPECT_EQ(last[last.size() - 3], 57);
  EXPECT_EQ(last[last.size() - 2], 30);
}

TEST(CodablockF, ChoosesSubsets) {
  const auto firstRow = [](const std::u16string& data, size_t count) {
    Row row = RowsOf(Encode(data, 1000))[0];
    row.erase(row.begin() + 1);  // the row indicator
    row.resize(count);
    return row;
  };
  EXPECT_EQ(firstRow(u"12", 3), (Row{100, 17, 18}));
  EXPECT_EQ(firstRow(u"1234x", 5), (Row{99, 12, 34, 100, 88}));
  EXPECT_EQ(firstRow(u"a\xE9z", 5), (Row{100, 65, 100, 73, 90}));
  EXPECT_EQ(firstRow(u"\x81\xE9Q", 7), (Row{98, 101, 65, 101, 98, 73, 49}));
  EXPECT_EQ(firstRow(u"b\x81"
                     u"b",
                     5),
            (Row{100, 66, 100, 98, 65}));
  EXPECT_EQ(firstRow(u"b\x81\x01", 6), (Row{100, 66, 101, 101, 65, 65}));
}

TEST(CodablockF, KeepsItsLimits) {
  EXPECT_EQ(Encode(u"").Result, -1);
  EXPECT_EQ(Encode(std::u16string(1025, u'a')).Result, -2);
  EXPECT_EQ(Encode(u"a\x100").Result, -5);
  const auto columns = [](const MatrixResult& symbol) { return RowsOf(symbol)[0].size() - 3; };
  EXPECT_EQ(columns(Encode(u"ab", 1, 1)), 4u);
  EXPECT_EQ(columns(Encode(std::u16string(1024, u'a'), 100'000, 100'000)), 62u);
  // A symbol has at most 44 rows, so a narrow one gets wider when the text is long.
  EXPECT_EQ(columns(Encode(std::u16string(1024, u'a'), 1, 1)), 24u);
}

}  // namespace
