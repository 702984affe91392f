#include <gtest/gtest.h>

#include <map>

#include "barcode/barq2d.h"
#include "barcode/testing/matrix_call.h"
#include "barcode/testing/random_text.h"
#include "barcode/testing/symbol_reader.h"
#include "barcode/testing/symbol_writer.h"

namespace {

using namespace barq::testing;

MatrixResult Encode(const std::u16string& data, int percentage = -1) {
  return CallMatrix(aztec_Barcode, data, percentage);
}

std::string Read(const MatrixResult& symbol) {
  const auto read = ReadWithZXing(DrawModules(symbol.Words, 4, 0), "Aztec");
  return read ? read->Bytes : "not readable";
}

// With capital letters alone there is only one encoding, so our symbols must equal ZXing's to the
// module.
TEST(Aztec, SymbolsAreThoseOfAnotherEncoder) {
  // ZXing omits the outermost reference lines in symbols of these sizes.
  const std::vector<size_t> kWithoutLines = {67, 131};
  std::map<size_t, int> compared;
  for (int length = 1; length < 2500; length += 1 + length / 12) {
    std::string text;
    for (int i = 0; i < length; ++i) text += static_cast<char>('A' + (i * 7 + length) % 26);
    const auto expected = WriteWithZXing(text, "Aztec", 3);
    if (std::count(kWithoutLines.begin(), kWithoutLines.end(), expected.size())) continue;
    // ZXing calculates the error correction from the percentage in another way, so the test
    // searches for the percentage that gives a symbol of the same size.
    for (int percentage = 0; percentage < 80; ++percentage) {
      const auto rows = ModuleRows(Encode(Widened(text), percentage).Words, 0);
      if (rows.size() != expected.size()) continue;
      const bool sameKind = rows[rows.size() / 2 - 5] == expected[rows.size() / 2 - 5];
      if (!sameKind) continue;  // compact and full-range symbols can have the same size
      EXPECT_EQ(rows, expected);
      ++compared[rows.size()];
      break;
    }
  }
  EXPECT_GE(compared.size(), 28u);
}

TEST(Aztec, ReadsAsWritten) {
  const std::string cases[] = {"KLM",
                               "1. 2, 3: 4",
                               "a\r\nb\nc\rd",
                               "\x01\r\x02",
                               "abcDEfGHIj 12 A",
                               "A\xE9"
                               "abc\xE9"
                               "abcd\xE9",
                               "^^,!^!",
                               "5.5,5 x"};
  for (const std::string& text : cases) EXPECT_EQ(Read(Encode(Widened(text))), text);
  EXPECT_EQ(Read(Encode(u"\xF241\x2400")), std::string("A\0", 2));
  RandomText texts;
  for (int i = 0; i < 400; ++i) {
    const std::string text = texts.Next(i % 10 == 0 ? 250 : 30);
    EXPECT_EQ(Read(Encode(Widened(text), texts.Pick(90))), text);
  }
}

TEST(Aztec, Fnc1MarksGs1Data) {
  const auto read = ReadWithZXing(DrawModules(Encode(u"\xF100"
                                                     u"10AB\xE9\xF100\xE9"
                                                     u"1")
                                                  .Words,
                                              4, 0),
                                  "Aztec");
  ASSERT_TRUE(read);
  EXPECT_EQ(read->Identifier, "]z1");
  EXPECT_EQ(read->Bytes,
            "10AB\xE9\x1D\xE9"
            "1");
}

TEST(Aztec, HoldsLongRunsOfBytes) {
  const std::string bytes(2500, '\xE4');
  EXPECT_EQ(Encode(Widened(bytes), 0).Result, 1);  // more data than the largest symbol holds
  std::string text = bytes.substr(0, 2079) + std::string(151, 'A');
  EXPECT_EQ(Read(Encode(Widened(text), 0)), text);
}

// A compact symbol of four layers has room for 76 codewords, but its header can state only 64 as
// data.
TEST(Aztec, CompactSymbolsStopAt64DataCodewords) {
  const std::string text(105, 'A');
  const MatrixResult symbol = Encode(Widened(text), 1);
  EXPECT_EQ(ModuleRows(symbol.Words).size(), 31u);
  EXPECT_EQ(Read(symbol), text);
}

TEST(Aztec, RefusesWhatItCannotHold) {
  EXPECT_EQ(Encode(u"\x0E").Result, -11);
  EXPECT_EQ(Encode(u"\x20AC").Result, -11);
  EXPECT_NE(Encode(u"").Result, 0);
  EXPECT_NE(Encode(std::u16string(3833, u'x')).Result, 0);
  for (const int percentage : {-2, 100, 101}) EXPECT_NE(Encode(u"A", percentage).Result, 0);
  EXPECT_EQ(Encode(u"Same", 23).Words, Encode(u"Same").Words);
}

}  // namespace
