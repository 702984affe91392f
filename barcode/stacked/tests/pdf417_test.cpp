#include <gtest/gtest.h>

#include "barcode/barq2d.h"
#include "barcode/testing/matrix_call.h"
#include "barcode/testing/random_text.h"
#include "barcode/testing/symbol_reader.h"
#include "base/crc.h"
#include "base/text.h"
#include "symbology_tables.h"

namespace {

using namespace barq::testing;
using Words = std::vector<uint16_t>;

MatrixResult EncodePdf(const std::u16string& data, int level = 2, int shape = 100) {
  return CallMatrix(microPDF_Barcode, data, 1, 3, shape, 16, level);
}

MatrixResult EncodeMicro(const std::u16string& data, int columns = 0) {
  return CallMatrix(microPDF_Barcode, data, 1, 3, 100, 25, columns);
}

std::string Read(const MatrixResult& symbol) {
  if (symbol.Result != 0) return "refused";
  const auto read = ReadWithZXing(DrawRowsOfBars(symbol.Words, 4), "PDF417");
  return read ? read->Bytes : "not readable";
}

// The element widths of each row.
std::vector<Words> RowsOf(const MatrixResult& symbol) {
  std::vector<Words> rows(1);
  for (const uint16_t word : symbol.Words) {
    if (word == 1234) break;
    if (word == 666)
      rows.emplace_back();
    else
      rows.back().push_back(word);
  }
  rows.pop_back();
  return rows;
}

// Returns the codeword whose pattern stands at the position, or 929 when there is none.
uint16_t CodewordAt(const Words& row, size_t position, int cluster) {
  const auto& patterns = barq::kPdf417Codewords[cluster];
  uint16_t codeword = 0;
  while (codeword < 929 &&
         !std::equal(std::begin(patterns[codeword]), std::end(patterns[codeword]), &row[position]))
    ++codeword;
  return codeword;
}

// Returns the codewords without the row indicators at the sides.
Words PdfCodewords(const MatrixResult& symbol) {
  Words codewords;
  const auto rows = RowsOf(symbol);
  for (size_t row = 0; row < rows.size(); ++row)
    for (size_t position = 16; position + 17 < rows[row].size(); position += 8)
      codewords.push_back(CodewordAt(rows[row], position, row % 3));
  return codewords;
}

TEST(Pdf417, HasThePublishedCodewords) {
  EXPECT_EQ(PdfCodewords(EncodePdf(u"PDF417", 1)),
            (Words{5, 453, 178, 121, 239, 452, 327, 657, 619}));
}

TEST(Pdf417, ChoosesTheCompaction) {
  const struct {
    const char16_t* Data;
    Words Expected;
  } cases[] = {
      {u"123456789012", {841, 63, 125, 187, 249, 1, 89}},
      {u"1234567890123", {902, 17, 110, 836, 811, 223}},
      {u"ABCD", {901, 65, 66, 67, 68}},
      {u"ABCDE", {1, 63, 149}},
      {u"12 345", {841, 86, 94, 179}},  // a space does not end the Mixed sub-mode
      {u"ABCDE\xE9"
       "fghij",
       {927, 2, 1, 63, 149, 913, 130, 815, 187, 249}},
      {u"\xE9\xE9\xE9\xE9\xE9\xE9", {927, 2, 924, 218, 640, 848, 78, 330}},
      {u"\xF10A"
       u"00003123",
       {928, 111, 103, 123, 922}},
  };
  for (const auto& c : cases) {
    Words codewords = PdfCodewords(EncodePdf(c.Data, 0));
    codewords.erase(codewords.begin());
    codewords.resize(std::min(codewords.size(), c.Expected.size()));
    EXPECT_EQ(codewords, c.Expected) << base::ToUtf8(c.Data);
  }
}

TEST(Pdf417, ReadsAsWritten) {
  RandomText texts;
  for (int i = 0; i < 500; ++i) {
    const std::string text = texts.Next(i % 10 == 0 ? 700 : 50);
    std::u16string data;
    for (const unsigned char byte : text) data += base::CodePageTable(437)[byte];
    EXPECT_EQ(Read(EncodePdf(data, i % 6, 1 + texts.Pick(800))), text);
  }
  const auto symbol =
      ReadWithZXing(DrawRowsOfBars(EncodePdf(u"Gr\xF6\xDF\x65").Words, 4), "PDF417");
  EXPECT_EQ(symbol->Text, "Gr\xC3\xB6\xC3\x9F\x65");
  // The longest data, and the highest error correction level.
  EXPECT_EQ(Read(EncodePdf(std::u16string(2700, u'7'), 0)), std::string(2700, '7'));
  EXPECT_EQ(Read(EncodePdf(u"Level eight", 8)), "Level eight");
}

// 32 check codewords can repair 16 wrong codewords.
TEST(Pdf417, SurvivesDamage) {
  const std::string text = "All that the check codewords can repair";
  MatrixResult symbol = EncodePdf(Widened(text), 4, 200);
  size_t position = 16;
  int damaged = 0;
  for (size_t i = 0; i < symbol.Words.size() && damaged < 16; ++i) {
    if (symbol.Words[i] == 666) {
      position = i + 17;
      // Exchanges the patterns of a row's first two codewords, which makes both wrong.
      std::swap_ranges(&symbol.Words[position], &symbol.Words[position + 8],
                       &symbol.Words[position + 8]);
      damaged += 2;
    }
  }
  EXPECT_EQ(damaged, 16);
  EXPECT_EQ(Read(symbol), text);
}

TEST(Pdf417, ShapeChoosesTheDimensions) {
  const auto dimensions = [](size_t codewords, int shape) {
    // Two codewords for the correction, one for the length.
    const auto rows = RowsOf(EncodePdf(std::u16string(2 * (codewords - 3), u'A'), 0, shape));
    return std::pair(rows.size(), rows[0].size() / 8 - 4);
  };
  EXPECT_EQ(dimensions(100, 100), std::pair(size_t{34}, size_t{3}));
  EXPECT_EQ(dimensions(30, 100), std::pair(size_t{15}, size_t{2}));
  EXPECT_EQ(dimensions(100, 1), std::pair(size_t{4}, size_t{30}));
  // The symbol may have at most 928 codewords, which 90 rows of 11 columns would exceed.
  const auto [rows, columns] = dimensions(920, 10'000);
  EXPECT_LE(rows * columns, 928u);
  EXPECT_EQ(EncodePdf(std::u16string(1850, u'A'), 0).Result, 0);
  EXPECT_EQ(EncodePdf(std::u16string(1852, u'A'), 0).Result, 1);
}

TEST(Pdf417, RefusesWhatItCannotHold) {
  EXPECT_EQ(EncodePdf(u"\x4E2D").Result, 1);
  EXPECT_EQ(EncodePdf(u"A", 9).Result, 1);
  EXPECT_EQ(EncodePdf(u"\xF10A"
                      u"12")
                .Result,
            1);
  EXPECT_EQ(EncodePdf(u"\xF10A"
                      u"00001900")
                .Result,
            1);
}

// A single checksum covers symbols of all 34 sizes, filled with capital letters. It was taken from
// another encoder's symbols.
TEST(MicroPdf417, EverySizeIsThatOfAnotherEncoder) {
  std::string modules;
  for (const barq::StackedSize& size : barq::kMicropdf417Sizes) {
    std::u16string text;
    const int capacity = size.Columns * size.Rows - size.Ecc;
    for (int i = 0; i < 2 * (capacity - 1); ++i) text += static_cast<char16_t>(u'A' + i * 7 % 26);
    const auto rows = RowsOf(EncodeMicro(text, size.Columns));
    ASSERT_EQ(rows.size(), size.Rows);
    for (const Words& row : rows)
      for (size_t i = 0; i < row.size(); ++i) modules.append(row[i], i % 2 ? '.' : '#');
  }
  EXPECT_EQ(~base::Crc32(~0u, modules.data(), modules.size()), 0x82D1A519u);
}

// Both symbologies share their codewords, so the PDF417 reader proves those of MicroPDF417 too.
TEST(MicroPdf417, HasTheCodewordsOfPdf417) {
  for (const char16_t* text : {u"Some Text, 123; more?",
                               u"ABCDE\xE9\xE9\xE9\xE9\xE9\xE9"
                               u"12345678901234"}) {
    Words expected = PdfCodewords(EncodePdf(text, 0));
    const size_t count = std::exchange(expected[0], 900);  // without the check codewords
    // The character set comes before the compaction.
    if (expected[1] == 927)
      std::rotate(expected.begin(), expected.begin() + 1, expected.begin() + 3);
    Words codewords;
    const auto rows = RowsOf(EncodeMicro(text, 1));
    for (size_t row = 0; row < rows.size(); ++row)
      for (int cluster = 0; cluster < 3; ++cluster)
        if (const uint16_t codeword = CodewordAt(rows[row], 6, cluster); codeword < 929)
          codewords.push_back(codeword);
    codewords.resize(std::min(codewords.size(), count));
    expected.resize(count);
    EXPECT_EQ(codewords, expected);
  }
}

TEST(MicroPdf417, TakesTheNextSize) {
  const std::u16string text(40, u'A');  // 20 codewords, after one that switches to text
  EXPECT_EQ(EncodeMicro(text, 1).Result, 1);
  EXPECT_EQ(RowsOf(EncodeMicro(text)).size(), 17u);
  EXPECT_EQ(EncodeMicro(u"A", 5).Result, 1);
}

}  // namespace
