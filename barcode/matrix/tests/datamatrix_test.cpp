#include <gtest/gtest.h>

#include "barcode/barq2d.h"
#include "barcode/testing/matrix_call.h"
#include "barcode/testing/random_text.h"
#include "barcode/testing/symbol_reader.h"

namespace {

using namespace barq::testing;
using Codewords = std::vector<uint8_t>;

MatrixResult Encode(const std::u16string& data, int shape = -1, int rows = 0, int columns = 0) {
  return CallMatrix(datamatx_Barcode, data, shape, rows, columns);
}

// Raw bytes: the characters 1 to 31 and 128 to 255 as well.
std::u16string Raw(const std::string& bytes) {
  std::u16string text;
  for (const unsigned char byte : bytes) text += static_cast<char16_t>(0xF200 + byte);
  return text;
}

// Returns the codewords that libdmtx reads without any error correction.
Codewords CodewordsOf(const MatrixResult& symbol) {
  const auto read = ReadWithDmtx(DrawModules(symbol.Words));
  return read ? read->Codewords : Codewords{};
}

void ExpectDataWords(const MatrixResult& symbol, const Codewords& expected) {
  EXPECT_EQ(symbol.Result, 0);
  Codewords read = CodewordsOf(symbol);
  read.resize(std::min(read.size(), expected.size()));
  EXPECT_EQ(read, expected);
}

TEST(DataMatrix, ChoosesTheEncodationSchemes) {
  const struct {
    const char16_t* Data;
    Codewords Expected;
  } cases[] = {
      {u"", {129, 175, 70}},
      {u"123456", {142, 164, 186, 114, 25, 5, 88, 102}},
      {u"XYZ", {89, 90, 91}},
      {u"ABCDEF", {230, 89, 233, 109, 36}},
      {u"ABCDEFG", {230, 89, 233, 109, 36, 254, 72, 129}},
      {u"ABCDEFGHI", {230, 89, 233, 109, 36, 128, 95, 129}},
      {u"ABCDEFGHIJ", {230, 89, 233, 109, 36, 128, 95, 75}},
      {u"ABCDEFGHIJKL", {230, 89, 233, 109, 36, 128, 95, 147, 154, 254, 129}},
      {u"abcdefghij", {239, 89, 233, 109, 36, 128, 95, 107}},
      {u"Hello World", {239, 13, 211, 160, 69, 19, 40, 179, 242, 254, 101, 129}},
      {u"XYZ*>DEF*>123", {238, 237, 88, 6, 162, 115, 122, 13, 79, 254, 52, 129}},
      {u"!!!!!!!!!!!", {240, 134, 24, 97, 134, 24, 97, 134, 24, 95, 129}},
      {u"....:::::....", {240, 186, 235, 174, 235, 174, 186, 234, 235, 174, 47, 129}},
      {u"éééé", {231, 48, 170, 64, 213, 107, 129}},
  };
  for (const auto& c : cases) ExpectDataWords(Encode(c.Data), c.Expected);
}

TEST(DataMatrix, HasFunctionCharacters) {
  const struct {
    std::u16string Data;
    Codewords Expected;  // empty where the data is refused
  } cases[] = {
      {u"A\xF100", {66, 232}},
      {u"12\xF100"
       u"A",
       {142, 232, 66}},
      {u"!\xF100", {}},
      {u"1\xF100", {}},
      {u"00\xF100", {}},
      {u"\xF10A"
       u"01,02,017,042,AB",
       {233, 15, 17, 42, 66, 67}},
      {u"\xF109"
       u"000003,",
       {241, 4}},
      {u"\xF109"
       u"000899,x",
       {241, 131, 11, 121}},
      {u"\xF109"
       u"1000000",
       {}},
      {u"\xF107"
       u"1",
       {236, 50}},
      {u"\xF108"
       u"1",
       {237, 50}},
      {u"\xF10B"
       u"1",
       {234, 50}},
      {u"1\xF10B", {}},
      {u"A*B>C*D>E*F>G*H1\xF100XY", {238, 87, 184, 15, 2, 106, 163, 9, 59, 125, 62, 254, 50, 232}},
      {u"\x100", {}},
  };
  for (const auto& c : cases) {
    if (c.Expected.empty())
      EXPECT_EQ(Encode(c.Data).Result, 1);
    else
      ExpectDataWords(Encode(c.Data), c.Expected);
  }
}

// Multiplies two codewords bit by bit, modulo x^8 + x^5 + x^3 + x^2 + 1.
int Multiply(int a, int b) {
  int product = 0;
  for (; b; b >>= 1, a = a << 1 ^ (a >> 7) * 0x12D)
    if (b & 1) product ^= a;
  return product;
}

// Evaluates each block at every root of the generator polynomial. The result is 0 for a valid
// codeword.
bool IsCodeword(const Codewords& words, size_t blocks, size_t checkWords) {
  for (size_t block = 0; block < blocks; ++block) {
    int root = 1;
    for (size_t i = 0; i < checkWords / blocks; ++i) {
      root = Multiply(root, 2);
      int sum = 0;
      for (size_t j = block; j < words.size(); j += blocks) sum = Multiply(sum, root) ^ words[j];
      if (sum != 0) return false;
    }
  }
  return true;
}

TEST(DataMatrix, EverySizeReads) {
  const struct {
    int Rows, Columns, Data, Check, Blocks;
  } sizes[] = {
      {10, 10, 3, 5, 1},        {12, 12, 5, 7, 1},        {14, 14, 8, 10, 1},
      {16, 16, 12, 12, 1},      {18, 18, 18, 14, 1},      {20, 20, 22, 18, 1},
      {22, 22, 30, 20, 1},      {24, 24, 36, 24, 1},      {26, 26, 44, 28, 1},
      {32, 32, 62, 36, 1},      {36, 36, 86, 42, 1},      {40, 40, 114, 48, 1},
      {44, 44, 144, 56, 1},     {48, 48, 174, 68, 1},     {52, 52, 204, 84, 2},
      {64, 64, 280, 112, 2},    {72, 72, 368, 144, 4},    {80, 80, 456, 192, 4},
      {88, 88, 576, 224, 4},    {96, 96, 696, 272, 4},    {104, 104, 816, 336, 6},
      {120, 120, 1050, 408, 6}, {132, 132, 1304, 496, 8}, {144, 144, 1558, 620, 10},
      {8, 18, 5, 7, 1},         {8, 32, 10, 11, 1},       {12, 26, 16, 14, 1},
      {12, 36, 22, 18, 1},      {16, 36, 32, 24, 1},      {16, 48, 49, 28, 1},
  };
  for (const auto& size : sizes) {
    SCOPED_TRACE(std::to_string(size.Rows) + " x " + std::to_string(size.Columns));
    const int shape = size.Rows == size.Columns ? -1 : 1;
    std::string digits;
    for (int i = 0; i < 2 * size.Data; ++i) digits += static_cast<char>('0' + i * 7 % 10);
    // These digits fill the symbol, so this is the smallest size that holds them, and one more
    // digit does not fit.
    const MatrixResult symbol = Encode(Widened(digits), shape);
    const auto rows = ModuleRows(symbol.Words);
    ASSERT_EQ(rows.size(), static_cast<size_t>(size.Rows));
    ASSERT_EQ(rows[0].size(), static_cast<size_t>(size.Columns));
    EXPECT_EQ(Encode(Widened(digits + "1"), shape, size.Rows, size.Columns).Result, 1);
    // ZXing orders the check codewords of the largest symbol differently, and libdmtx does not find
    // rectangles.
    if (size.Rows < 144) {
      const auto read = ReadWithZXing(DrawModules(symbol.Words), "DataMatrix");
      ASSERT_TRUE(read);
      EXPECT_EQ(read->Bytes, digits);
    }
    if (shape == 1) continue;
    const auto read = ReadWithDmtx(DrawModules(symbol.Words));
    ASSERT_TRUE(read);
    EXPECT_EQ(read->Text, digits);
    EXPECT_TRUE(size.Rows == 144 || IsCodeword(read->Codewords, size.Blocks, size.Check));
  }
}

TEST(DataMatrix, SizeCanBeChosen) {
  EXPECT_EQ(ModuleRows(Encode(u"1", 1, 8, 0).Words)[0].size(), 18u);
  EXPECT_EQ(ModuleRows(Encode(u"1", 1, 0, 48).Words).size(), 16u);
  EXPECT_EQ(ModuleRows(Encode(u"1", -1, 40, 40).Words).size(), 40u);
  EXPECT_EQ(Encode(u"1", 1, 11, 0).Result, 1);
  // For data that cannot be encoded, the encoder returns a placeholder symbol.
  const MatrixResult refused = Encode(u"ABCD", -1, 10, 10);
  EXPECT_EQ(refused.Result, 1);
  EXPECT_EQ(ModuleRows(refused.Words).size(), 8u);
}

// Some of these texts nearly fill their symbol, where each encoding scheme has its own rules for
// the end.
TEST(DataMatrix, ReadsAsWritten) {
  RandomText texts;
  for (int i = 0; i < 600; ++i) {
    const std::string text = texts.Next(i % 10 == 0 ? 300 : 24);
    const int shape = text.size() < 30 && i % 3 == 0 ? 1 : -1;
    const auto read = ReadWithZXing(DrawModules(Encode(Raw(text), shape).Words), "DataMatrix");
    ASSERT_TRUE(read) << ::testing::PrintToString(text);
    EXPECT_EQ(read->Bytes, text);
  }
}

TEST(Gs1DataMatrix, RunsElementStringsTogether) {
  const struct {
    std::u16string Data;
    const char* Expected;  // | for FNC1; empty where the data is refused
  } cases[] = {
      {u"(01)12345678901231(10)XYZ123", "011234567890123110XYZ123"},
      {u"(10)XYZ(01)12345678901231", "10XYZ|0112345678901231"},
      {u"(00)123456789012345678", "00123456789012345675"},
      {u"(3103)123456(10)A", "310312345610A"},
      {u"(10)Aé€", "10A??"},
      {u"(17)0101(10)X", nullptr},
      {u"(01)1234567890123", nullptr},
      {u"XYZ", nullptr},
  };
  for (const auto& c : cases) {
    const std::u16string data = c.Data;
    const MatrixResult symbol = CallMatrix(eandatamatx_Barcode, data, -1, 0, 0);
    EXPECT_EQ(data, c.Data);
    EXPECT_EQ(symbol.Result, c.Expected ? 0 : 1);
    if (!c.Expected) continue;
    const auto read = ReadWithZXing(DrawModules(symbol.Words), "DataMatrix");
    ASSERT_TRUE(read);
    EXPECT_EQ(read->Identifier, "]d2");
    std::string bytes = read->Bytes;
    std::replace(bytes.begin(), bytes.end(), '\x1D', '|');
    EXPECT_EQ(bytes, c.Expected);
  }
}

}  // namespace
