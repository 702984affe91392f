// Reads linear symbols back with independent libraries.
#include <gtest/gtest.h>

#include <random>

#include "barcode/barq2d.h"
#include "barcode/testing/linear_call.h"
#include "barcode/testing/symbol_reader.h"

namespace {

using namespace barq::testing;

struct ReadingCase {
  const char* Format;  // ZXing's name
  LinearResult Symbol;
  std::string Expected;
  std::string Identifier = {};
};

void ExpectReadings(const std::vector<ReadingCase>& cases) {
  for (const ReadingCase& c : cases) {
    SCOPED_TRACE(std::string(c.Format) + " " + c.Expected);
    EXPECT_EQ(c.Symbol.Result, 0);
    const auto read = ReadWithZXing(DrawBars(c.Symbol.Words), c.Format);
    if (!read) {
      ADD_FAILURE() << "not readable";
      continue;
    }
    EXPECT_EQ(read->Text, c.Expected);
    if (!c.Identifier.empty()) {
      EXPECT_EQ(read->Identifier, c.Identifier);
    }
  }
}

TEST(LinearReading, EanAndUpc) {
  const auto ean13 = [](const char16_t* data, int noPriceCheck = 0) {
    return Call(ean13_Barcode, data, 2, noPriceCheck, 0);
  };
  const auto upcE = [](const char16_t* data) { return Call(upce_Barcode, data, 2, 0, 0); };
  std::vector<ReadingCase> cases = {
      {"EAN13", ean13(u"4006381"), "0000040063812"},
      {"EAN13", ean13(u"4006381333931999"), "4006381333931"},
      {"EAN13", ean13(u"211234901234"), "2112341012340"},
      {"EAN13", ean13(u"211234901234", 1), "2112349012342"},
      {"EAN13", ean13(u"211234001234"), "2112340012341"},
      {"EAN8", Call(ean8_Barcode, u"9638507", 2, 0), "96385074"},
      {"UPCA", Call(upca_Barcode, u"72527273070", 2, 0, 0, 0), "725272730706"},
      {"UPCA", Call(upca_Barcode, u"21234519876", 2, 1, 0, 0), "212345098769"},
      {"UPCE", upcE(u"0123456"), "01234565"},
      {"UPCE", upcE(u"1123453"), "11234538"},
      {"UPCE", Call(upce0_Barcode, u"01200000345", 2, 0, 0), "01234505"},
      {"UPCE", Call(upce0_Barcode, u"01230000045", 2, 0, 0), "01234531"},
      {"UPCE", Call(upce0_Barcode, u"01234000005", 2, 0, 0), "01234543"},
      {"UPCE", Call(upce0_Barcode, u"01234500006", 2, 0, 0), "01234565"},
  };
  ExpectReadings(cases);
  // The first digit of an EAN-13 and the check digit of a UPC-E each choose a pattern of digit
  // sets.
  for (char16_t digit = u'0'; digit <= u'9'; ++digit) {
    const std::u16string data = std::u16string(1, digit) + u"75319024680";
    const LinearResult symbol = Call(ean13_Barcode, data, 2, 1, 0);
    const auto read = ReadWithZXing(DrawBars(symbol.Words), "EAN13");
    ASSERT_TRUE(read);
    EXPECT_EQ(read->Text.substr(0, 12), base::ToUtf8(data));
    for (const char16_t system : {u'0', u'1'}) {
      const std::u16string short6 = std::u16string(1, system) + u"4251" + digit + u"7";
      const auto readE = ReadWithZXing(DrawBars(upcE(short6.c_str()).Words), "UPCE");
      ASSERT_TRUE(readE);
      EXPECT_EQ(readE->Text.substr(0, 7), base::ToUtf8(short6));
    }
  }
}

// The add-on stands nine modules to the right of its symbol.
TEST(LinearReading, AddOns) {
  const auto beside = [](const LinearResult& addOn) {
    std::vector<uint16_t> words = Call(ean13_Barcode, u"978020137962", 2, 0, 0).Words;
    words.resize(words.size() - 2);
    words.push_back(18);
    words.insert(words.end(), addOn.Words.begin(), addOn.Words.end());
    return ReadWithZXing(DrawBars(words), "EAN13").value_or(ReadSymbol{}).Text;
  };
  for (const char* digits : {"00", "05", "10", "53", "99"})
    EXPECT_EQ(beside(Call(add2_Barcode, base::ToUtf16(digits), 2)),
              std::string("9780201379624 ") + digits);
  EXPECT_EQ(beside(Call(add2_Barcode, u"7", 2)), "9780201379624 07");
  for (const char* digits :
       {"00000", "12345", "52495", "90000", "86104", "31415", "27182", "16180"})
    EXPECT_EQ(beside(Call(add5_Barcode, base::ToUtf16(digits), 2)),
              std::string("9780201379624 ") + digits);
}

std::string Ascii() {
  std::string all;
  for (char c = 1; c < 127; ++c) all += c;
  return all + '\x7F';
}

TEST(LinearReading, CharacterSets) {
  const std::string ascii = Ascii();
  std::vector<ReadingCase> cases = {
      {"Code39", Call(a39_Barcode, u"0123456789ABCDEFGHIJKLM", 2, 5, 0, 0),
       "0123456789ABCDEFGHIJKLM"},
      {"Code39", Call(a39_Barcode, u"nopqrstuvwxyz-. 1", 2, 5, 1, 0), "NOPQRSTUVWXYZ-. 1"},
      {"Code39", Call(a39_Barcode, u"ABC", 2, 5, 0, 3), "ABCX"},
      {"Codabar", Call(coda_Barcode, u"0123456789-$:/.+", 2, 5, 0), "A0123456789-$:/.+A"},
      {"Codabar", Call(coda_Barcode, u"b123c", 2, 5, 0), "B123C"},
      {"Codabar", Call(coda_Barcode, u"c123d", 2, 5, 4), "C1235D"},
      {"ITF", Call(inter25_Barcode, u"1234567890987", 2, 5, 0), "01234567890987"},
      {"ITF", Call(inter25_Barcode, u"1540014128876", 2, 5, 1), "15400141288763"},
      {"ITF", Call(dbp_Barcode, u"56.310 243.031", 2, 5, 0), "563102430313"},
      {"ITF", Call(dbp_Barcode, u"2134807501640", 2, 5, 0), "21348075016401"},
      {"Code128", Call(c128_Barcode, u"12345678", 2, 0), "12345678"},
      {"Code128", Call(c128_Barcode, u"XY", 2, 2), "XYd"},
  };
  // ZXing gives up on a symbol with all characters, so this tests 16 at a time.
  for (size_t start = 0; start < ascii.size(); start += 16) {
    const std::string part = ascii.substr(start, 16);
    const std::u16string data = base::ToUtf16(part);
    cases.push_back({"Code39", Call(c39full_Barcode, data, 2, 5, 0, 0), part});
    cases.push_back({"Code93", Call(code93_Barcode, data, 2, 0, 0), part});
    cases.push_back({"Code128", Call(c128_Barcode, data, 2, 0), part});
  }
  ExpectReadings(cases);
}

// All pairs of digits, and all transitions between the subsets.
TEST(LinearReading, Code128Mixtures) {
  std::vector<std::string> texts(5);
  for (int pair = 0; pair < 100; ++pair)
    texts[pair / 20] += {char('0' + pair / 10), char('0' + pair % 10)};
  std::mt19937 random(128);
  constexpr std::string_view kPieces[] = {"7", "42", "123", "0815", "A",
                                          "b", "-",  "\t",  "\r\n", "Z_"};
  for (int i = 0; i < 300; ++i) {
    std::string& text = texts.emplace_back();
    while (text.size() < 12) text += kPieces[random() % std::size(kPieces)];
  }
  std::vector<ReadingCase> cases;
  for (const std::string& text : texts)
    cases.push_back({"Code128", Call(c128_Barcode, base::ToUtf16(text), 2, 0), text});
  ExpectReadings(cases);
}

TEST(LinearReading, Gs1ElementStrings) {
  const struct {
    const char16_t* Data;
    const char* Expected;  // | for FNC1
  } cases[] = {
      {u"(01)12345678901231(10)XYZ1", "011234567890123110XYZ1"},
      {u"(10)XYZ1(01)12345678901230", "10XYZ1|0112345678901231"},
      {u"(00)123456789012345678(37)12", "001234567890123456753712"},
      {u"(37)12#(37)34(10)A", "3712|3734|10A"},
      {u"(7003)2601311259(21)7", "70032601311259|217"},
      {u"(8005)000199(10)A", "8005000199|10A"},
      {u"(3103)001750(422)276(10)abc", "3103001750422276|10abc"},
      {u"(421)276ABC(254)x(410)4012345000009(20)11", "421276ABC|254x|41040123450000092011"},
      {u"(8200)http://a.bc/D12345", "8200http://a.bc/D12345"},
      // Separators that users type, and one before an identifier without parentheses.
      {u"(10)ABC#(21)7\uF100(17)260131#(30)5\x1D", "10ABC|217|17260131305"},
      {u"(10)ABC\uF100217", "10ABC|217"},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.Expected);
    const LinearResult symbol = Call(ean128_Barcode, c.Data, 2);
    EXPECT_EQ(symbol.Result, 0);
    const auto read = ReadWithZXing(DrawBars(symbol.Words), "Code128");
    ASSERT_TRUE(read);
    EXPECT_EQ(read->Identifier, "]C1");
    std::string bytes = read->Bytes;
    std::replace(bytes.begin(), bytes.end(), '\x1D', '|');
    EXPECT_EQ(bytes, c.Expected);
  }
}

}  // namespace
