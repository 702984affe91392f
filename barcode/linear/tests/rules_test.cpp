// Results of the linear encoders that no reader library can check: the text below the bars, errors,
// and symbologies that no library reads.
#include <gtest/gtest.h>

#include "barcode/barq2d.h"
#include "barcode/linear/code128_patterns.h"
#include "barcode/testing/linear_call.h"

namespace {

using namespace barq::testing;

TEST(LinearRules, TextsAndResults) {
  const struct {
    LinearResult Symbol;
    std::string Text;
    int Result = 0;
  } cases[] = {
      {Call(ean13_Barcode, u"4006381333931", 1, 0, 0), "4 006381 333931 "},
      {Call(ean13_Barcode, u"211234901234", 1, 0, 0), "2 112341 012340 "},
      {Call(ean8_Barcode, u"9638507", 1, 0), " 9638 5074 "},
      {Call(ean8_Barcode, u"96a8507", 1, 0), " 96♦8 5073 ", 1},
      {Call(upca_Barcode, u"72527273070", 1, 0, 0, 0), "7  25272 73070  6"},
      {Call(upca_Barcode, u"72527273070", 1, 1, 0, 0), "₇  25272 73070  ₆"},
      {Call(upca_Barcode, u"1234567890", 1, 0, 0, 1), "0  12345 67890  5"},
      {Call(upce_Barcode, u"0123456", 1, 1, 0), "₀ 123456 ₅"},
      {Call(upce_Barcode, u"4123456", 1, 0, 0), "4 123456 3", 1},
      {Call(upce0_Barcode, u"01200000345", 1, 0, 0), "0 123450 5"},
      {Call(upce0_Barcode, u"11200000345", 1, 0, 0), "x ♦♦♦♦♦♦ 2", 1},
      {Call(add2_Barcode, u"", 1), "00", 1},
      {Call(add5_Barcode, u"", 1), "00000"},
      {Call(a39_Barcode, u"xyz-1", 1, 3, 1, 0), "*XYZ-1*"},
      {Call(a39_Barcode, u"a_b", 1, 3, 0, 0), "A♦B", 1},
      {Call(a39_Barcode, u"a", 1, 3, 0, 3), "A", 1},
      {Call(c39full_Barcode, u"a$\t␀", 1, 3, 1, 0), "*+A/D$I%U*"},
      {Call(c39full_Barcode, u"a$\t␀é", 1, 3, 0, 0), "a$♦", 1},
      {Call(code93_Barcode, u"a", 1, 1, 0), "▫▪A▫"},
      {Call(code93_Barcode, u"a\t$é", 1, 0, 0), "a $♦", 1},
      {Call(coda_Barcode, u"123", 1, 3, 0), "A123A"},
      {Call(coda_Barcode, u"", 1, 3, 0), "A"},
      {Call(coda_Barcode, u"1x", 1, 3, 4), "A1♦♦A", 1},
      {Call(inter25_Barcode, u"123", 1, 3, 0), "0123"},
      {Call(inter25_Barcode, u"", 1, 3, 0), ""},
      {Call(dbp_Barcode, u"56.310 243.031", 1, 3, 0), "56.310 243.031 3"},
      {Call(dbp_Barcode, u"56310243031", 1, 3, 0), "56.310243031 3"},
      {Call(dbp_Barcode, u"2134807501640", 1, 3, 0), "21348.075.016.40 1"},
      {Call(dbp_Barcode, u"1234567890", 1, 3, 0), "00"},
      {Call(c128_Barcode, u"Aé\t\uF100", 1, 0), "A♦", 1},
      {Call(ean128_Barcode, u"(01)12345678901239(10)Aé", 1), "(01)12345678901231(10)A♦"},
      {Call(ean128_Barcode, u"(17)0101(10)X", 1), "???", 1},
      {Call(ean128_Barcode, u"(1)12345678901231", 1), "???", 1},
      {Call(ean128_Barcode, u"(20)123", 1), "???", 1},
      {Call(ean128_Barcode, u"(392)1234", 1), "???", 1},
      {Call(ean128_Barcode, u"(10)(21)5", 1), "???", 1},
      {Call(ean128_Barcode, u"(10)A\uF100B", 1), "???", 1},
      {Call(ean128_Barcode, u"(10)A#(21)B\x1D", 1), "(10)A(21)B"},
      {Call(msi_Barcode, u"1234", 1, 2, 0), "12344"},
      {Call(msi_Barcode, u"1234", 1, 2, 5), "123430"},
      {Call(plessey_Barcode, u"1ag", 1, 2, 0), "1A♦", 1},
      {Call(postnet_Barcode, u"1234567", 8), "123455"},
      {Call(postnet_Barcode, u"123456789012", 8), "123456789014"},
      {Call(postnet_Barcode, u"12a45", 8), "12/458", 1},
      {Call(postnet_Barcode, u"", 8), "0"},
      {Call(fim_Barcode, u"E", 8), "", 1},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(c.Symbol.Text, c.Text);
    EXPECT_EQ(c.Symbol.Result, c.Result) << c.Text;
  }
}

// Code 128 accepts every method of check character and shows the character behind the data.
TEST(LinearRules, CheckCharacters) {
  const struct {
    int Method;
    const char16_t* Data;
    const char* Text;  // the data alone when the method refuses it
  } cases[] = {
      {1, u"123", "1236"},
      {1, u"12\uF1003", "1236"},
      {1, u"1\uF100\uF10023", "123"},
      {1, u"", "0"},
      {2, u"XY", "XYd"},
      {2, u"", "!"},
      {3, u"CODE 39", "CODE 39R"},
      {3, u"code", "code"},
      {4, u"A123A", "A123A-"},
      {4, u"a", "a"},
      {5, u"1234567", "12345674"},
      {5, u"6", "6?"},
      {6, u"7992739871", "79927398713"},
      {6, u"1x", "1x"},
      {7, u"123", "1235"},
      {7, u"", "9"},
      {8, u"AB", "ABL"},
      {8, u"%%", "%%C"},
      {9, u"-", "--"},
      {9, u"ab", "abN"},
      {9, u"Z1", "Z1"},
      {10, u"1", "1"},
      {-1, u"1", "1"},
  };
  for (const auto& c : cases) {
    const LinearResult symbol = Call(c128_Barcode, c.Data, 1, c.Method);
    EXPECT_EQ(symbol.Text, c.Text) << "method " << c.Method;
    const std::u16string data = c.Data;
    const auto shown = data.size() - std::count(data.begin(), data.end(), u'\uF100');
    EXPECT_EQ(symbol.Result, symbol.Text.size() > shown ? 0 : 1) << "method " << c.Method;
  }
}

// Guard bars are marked with the top bit, so that callers can draw them longer.
TEST(LinearRules, GuardBars) {
  const auto guards = [](const LinearResult& symbol) {
    std::vector<size_t> places = {symbol.Words.size()};
    for (size_t i = 0; i < symbol.Words.size(); ++i)
      if (symbol.Words[i] & 0x8000) places.push_back(i);
    return places;
  };
  using Places = std::vector<size_t>;
  EXPECT_EQ(guards(Call(ean13_Barcode, u"1", 3, 0, 0)), (Places{61, 0, 2, 28, 30, 56, 58}));
  EXPECT_EQ(guards(Call(ean8_Barcode, u"1", 3, 0)), (Places{45, 0, 2, 20, 22, 40, 42}));
  EXPECT_EQ(guards(Call(upca_Barcode, u"1", 3, 0, 0, 0)),
            (Places{61, 0, 2, 4, 6, 28, 30, 52, 54, 56, 58}));
  EXPECT_EQ(guards(Call(upce_Barcode, u"1", 3, 0, 0)), (Places{35, 0, 2, 28, 30, 32}));
  EXPECT_EQ(guards(Call(add2_Barcode, u"1", 3)), (Places{15}));
  EXPECT_EQ(guards(Call(add5_Barcode, u"1", 3)), (Places{33}));
  EXPECT_EQ(Call(ean8_Barcode, u"1", 3, 0).Words[0], 0x8003);
  // 0x8000 is the mark of a guard bar and 1234 the end mark, so no element can have these widths.
  EXPECT_EQ(Call(ean8_Barcode, u"1", 0x8000, 0).Result, 1);
  EXPECT_EQ(Call(ean8_Barcode, u"1", 1234, 0).Result, 1);
}

std::string Digits(const LinearResult& symbol) {
  std::string digits;
  for (const uint16_t word : symbol.Words) digits += std::to_string(word & 0x7FFF) + " ";
  return digits.substr(0, digits.size() - 8);  // without the end " 0 1234 "
}

// "1" for a wide bar, as MSI and Plessey write their bits.
std::string BitsOf(const LinearResult& symbol) {
  std::string bits;
  for (size_t i = 0; i + 2 < symbol.Words.size(); i += 2)
    bits += static_cast<char>('0' + (symbol.Words[i] > 1 ? 1 : 0));
  return bits;
}

TEST(LinearRules, MsiAndPlesseyBits) {
  EXPECT_EQ(BitsOf(Call(msi_Barcode, u"1234567", 1, 2, 0)),
            "1"
            "0001"
            "0010"
            "0011"
            "0100"
            "0101"
            "0110"
            "0111"
            "0100"
            "00");
  EXPECT_EQ(BitsOf(Call(plessey_Barcode, u"1a", 1, 2, 0)),
            "1101"
            "1000"
            "0101"
            "10011");
  EXPECT_EQ(Digits(Call(plessey_Barcode, u"", 1, 2, 0)), "2 1 2 1 1 2 2 1 3 2 1 2 1 2 2 1 2 1");
}

// The bars of a digit have the values 7, 4, 2, 1 and 0. The two tall ones add up to the digit, and
// 11 stands for 0.
TEST(LinearRules, PostnetDigits) {
  for (const int dotsPerMm : {8, 12, 24}) {
    const LinearResult symbol = Call(postnet_Barcode, u"80122190501", dotsPerMm);
    std::string digits;
    for (size_t bar = 2; bar + 10 < symbol.Words.size(); bar += 10) {
      constexpr int kWeights[] = {7, 4, 2, 1, 0};
      int value = 0;
      int tall = 0;
      for (size_t i = 0; i < 5; ++i)
        if (symbol.Words[bar + 2 * i] & 0x8000) {
          value += kWeights[i];
          ++tall;
        }
      EXPECT_EQ(tall, 2);
      digits += static_cast<char>('0' + value % 11);
    }
    EXPECT_EQ(digits, "801221905011");
    EXPECT_EQ(symbol.Words.size(), 2u + 12 * 10 + 1 + 2);
  }
  EXPECT_EQ(Call(postnet_Barcode, u"12345", 10).Words, (std::vector<uint16_t>{0, 1234}));
}

// The marks are bars and gaps on a grid of 1/16 inch.
TEST(LinearRules, FimPatterns) {
  constexpr const char* kPatterns[] = {"110010011", "101101101", "110101011", "111010111"};
  for (const int dotsPerMm : {8, 12, 24})
    for (int mark = 0; mark < 4; ++mark) {
      const LinearResult symbol =
          Call(fim_Barcode, std::u16string(1, static_cast<char16_t>(u'a' + mark)), dotsPerMm);
      std::string bits(9, '0');
      double x = 0;
      for (size_t i = 0; symbol.Words[i] != 0; ++i) {
        if (i % 2 == 0) bits.at(static_cast<size_t>(x / (dotsPerMm * 25.4 / 16) + 0.5)) = '1';
        x += symbol.Words[i];
      }
      EXPECT_EQ(bits, kPatterns[mark]);
    }
}

// Returns the values of the symbol characters. Whether their bars are right is tested by reading
// them.
std::vector<int> ValuesOf(const LinearResult& symbol) {
  std::vector<int> values;
  for (size_t at = 0; at + 10 < symbol.Words.size(); at += 6) {
    uint32_t pattern = 0;
    for (size_t i = 0; i < 6; ++i) pattern = 10 * pattern + symbol.Words[at + i];
    const auto& patterns = barq::code128::kPatterns;
    values.push_back(static_cast<int>(std::find(std::begin(patterns), std::end(patterns), pattern) -
                                      std::begin(patterns)));
  }
  return values;
}

TEST(LinearRules, Code128Subsets) {
  const struct {
    const char16_t* Data;
    std::vector<int> Values;
  } cases[] = {
      {u"12345678", {105, 12, 34, 56, 78}},
      {u"12345", {105, 12, 34, 100, 21}},
      {u"123", {104, 17, 18, 19}},
      {u"12", {105, 12}},
      {u"AB12345678cd", {104, 33, 34, 99, 12, 34, 56, 78, 100, 67, 68}},
      {u"\uF106ab1234", {105, 100, 65, 66, 17, 18, 19, 20}},
      {u"a\tb", {104, 65, 98, 73, 66}},
      {u"a\tB", {104, 65, 101, 73, 34}},
      {u"\ta\t", {103, 73, 98, 65, 73}},
      {u"\uF100123A", {105, 102, 12, 100, 19, 33}},
      {u"", {104}},
  };
  for (const auto& c : cases) {
    std::vector<int> expected = c.Values;
    int sum = expected[0];
    for (size_t i = 1; i < expected.size(); ++i) sum += static_cast<int>(i) * expected[i];
    expected.push_back(sum % 103);
    EXPECT_EQ(ValuesOf(Call(c128_Barcode, c.Data, 1, 0)), expected);
  }
}

}  // namespace
