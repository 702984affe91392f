#include <gtest/gtest.h>

#include "barcode/databar/tests/composite_decoder.h"
#include "barcode/testing/databar_call.h"
#include "barcode/testing/hostile_text.h"

namespace {

using namespace barq::testing;

ReadComposite Read(const std::u16string& composite, const DataBarOptions& options, int columns) {
  const std::u16string data = options.Symbology == 31 ? u"(01)00012345678905(10)X" : u"1";
  const DataBarResult symbol = CallDataBar(data, options, composite);
  EXPECT_EQ(symbol.Result, 0);
  return DecodeComposite(symbol.ModuleRows(), columns, options.Symbology == 31 ? 1 : 0)
      .value_or(ReadComposite{.Text = "not readable"});
}

// The encoding has short forms for data identifiers, dates and separators. Some cases use them,
// others look similar but don't fit them.
TEST(Composite, ReadsBack) {
  const std::pair<const char16_t*, const char*> cases[] = {
      {u"(10)ABC123", "10ABC123"},
      {u"(17)260131(10)XYZ", "1726013110XYZ"},
      {u"(11)991200(10)1", "11991200101"},
      {u"(17)260131", "17260131"},
      {u"(17)260131(21)7", "17260131217"},
      {u"(17)260031(10)A", "1726003110A"},
      {u"(17)261331(10)A", "1726133110A"},
      {u"(17)260132(10)A", "1726013210A"},
      {u"(90)3NABCDEF", "903NABCDEF"},
      {u"(90)N12345", "90N12345"},
      {u"(90)31A9", "9031A9"},
      {u"(90)03NABC", "9003NABC"},
      {u"(90)1234N5", "901234N5"},
      {u"(90)3Nabc-1", "903Nabc-1"},
      {u"(90)3NABC(21)7XYZ", "903NABC#217XYZ"},
      {u"(90)3N12(8004)abc", "903N12#8004abc"},
      {u"(90)25S1A(10)5", "9025S1A#105"},
      {u"(21)A(240)b(30)1234(91)?c", "21A#240b#301234#91?c"},
      {u"1", "1"},
  };
  for (const auto& [data, expected] : cases) {
    EXPECT_EQ(Read(data, {29}, 4).Text, expected);
    EXPECT_EQ(Read(data, {29, 2}, 2).Text, expected);
    EXPECT_EQ(Read(data, {29, 10}, 2).Text, expected);
    EXPECT_EQ(Read(data, {30}, 3).Text, expected);
    EXPECT_EQ(Read(data, {31, 1}, 4).Text, expected);
    EXPECT_EQ(Read(data, {31, 2}, 4).Text, expected);
  }
}

// Random texts of every length up to the largest symbol, so that each change between the modes
// occurs.
TEST(Composite, HoldsAnyText) {
  HostileText random;
  constexpr std::string_view kCharacters = "0123456789#ABCXYZ*-./abcxyz!\"%_ ";
  const struct {
    DataBarOptions Options;
    int Columns;
    size_t Most;  // the longest text of any characters that fits
  } kinds[] = {{{29}, 4, 140}, {{29, 2}, 2, 38}, {{30}, 3, 90}};
  for (const auto& [options, columns, most] : kinds) {
    size_t sizes = 0;
    size_t lastRows = 0;
    for (size_t length = 1; length <= most; ++length) {
      std::string text;
      while (text.size() < length) {
        const char c = kCharacters[random.Pick(kCharacters.size())];
        text.append(random.Pick(6) + 1, c);
      }
      text.resize(length);
      if (text.back() == '#') text.back() = '7';
      if (text.starts_with("#")) text[0] = 'A';
      const ReadComposite read = Read(std::u16string(text.begin(), text.end()), options, columns);
      EXPECT_EQ(read.Text, text);
      if (read.Rows != lastRows) ++sizes;
      lastRows = read.Rows;
    }
    EXPECT_GT(sizes, 9u);
  }
}

TEST(Composite, Sizes) {
  const std::u16string digits =
      u"0123456789012345678901234567890123456789012345678901234567890123456";
  // 59 bits with two columns: a method bit, 16 digits in 56 bits, 2 of padding.
  EXPECT_EQ(Read(digits.substr(0, 16), {29, 2}, 2).Rows, 5u);
  EXPECT_EQ(Read(digits.substr(0, 17), {29, 2}, 2).Rows, 6u);
  // A CC-A component holds at most 197 bits; longer data needs a CC-B.
  EXPECT_FALSE(Read(digits.substr(0, 56), {29}, 4).IsB);
  const ReadComposite first = Read(digits.substr(0, 57), {29}, 4);
  EXPECT_TRUE(first.IsB);
  EXPECT_EQ(first.Rows, 10u);
}

TEST(Composite, FailuresAreTold) {
  EXPECT_EQ(CallDataBar(u"1", {29}, u"(10)\u20AC").Result, 1);
  EXPECT_EQ(CallDataBar(u"1", {29}, u"(17)2601").Result, 1);
  EXPECT_EQ(CallDataBar(u"1", {29}, std::u16string(400, u'7')).Result, 1);
  EXPECT_EQ(CallDataBar(u"1", {29, 2}, std::u16string(100, u'7')).Result, 1);
}

}  // namespace
