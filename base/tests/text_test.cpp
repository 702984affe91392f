#include "base/text.h"

#include <gtest/gtest.h>

#include "base/ascii.h"
#include "base/base64.h"
#include "base/number_text.h"

namespace {

TEST(NumberText, RealsHaveOneForm) {
  const struct {
    double Value;
    int Digits;
    const char* Text;
  } cases[] = {
      {2.5, 15, "2.5"},       {-0.0, 15, "0"},
      {0.1 + 0.2, 15, "0.3"}, {1e-7, 15, "1E-7"},
      {1e20, 15, "1E20"},     {0.1f, 15, "0.100000001490116"},
      {1.0 / 3, 3, "0.333"},  {-12345678, 15, "-12345678"},
  };
  for (const auto& c : cases) EXPECT_EQ(base::FormatReal(c.Value, c.Digits), c.Text);
}

TEST(NumberText, ParsingTakesTheWholeText) {
  EXPECT_EQ(base::ParseReal(" 1E-7 "), 1e-7);
  EXPECT_EQ(base::ParseReal("+2.5"), 2.5);
  for (const char* wrong : {"", " ", "+-2", "2,5", "2.5mm", "nan", "inf", "1e999"})
    EXPECT_FALSE(base::ParseReal(wrong)) << wrong;
  EXPECT_EQ(base::ParseInteger<int>("-12"), -12);
  EXPECT_FALSE(base::ParseInteger<int16_t>("40000"));
  EXPECT_FALSE(base::ParseInteger<int>("12 "));
}

TEST(Ascii, OtherCharactersHaveNeitherDigitsNorCase) {
  EXPECT_FALSE(base::IsLetter('\xE4'));
  // The lower bytes of these characters are those of "0" and "A".
  EXPECT_FALSE(base::IsDigit(u'\x0130'));
  EXPECT_EQ(base::ToLower(u'\x0141'), u'\x0141');
  EXPECT_TRUE(base::EqualIgnoringCase("Größe 5", "gRößE 5"));
  EXPECT_FALSE(base::EqualIgnoringCase("Größe", "GRÖSSE"));
}

TEST(Text, Utf8AndUtf16) {
  const std::u16string text = u"aä€\U0001F600";
  EXPECT_EQ(base::ToUtf16("aä€\U0001F600"), text);
  EXPECT_EQ(base::ToUtf8(text), "aä€\U0001F600");
  // Invalid UTF-8 and UTF-16: an incomplete sequence, an overlong one, a stray continuation byte
  // and a lone surrogate.
  EXPECT_EQ(base::ToUtf16("\xE2\x82"), u"\xFFFD");
  EXPECT_EQ(base::ToUtf16("\xE0\x80\x80x"), u"\xFFFDx");
  EXPECT_EQ(base::ToUtf16("\x80x"), u"\xFFFDx");
  EXPECT_EQ(base::ToUtf8(std::u16string(1, char16_t{0xD800}) + u"x"), "\uFFFDx");
}

TEST(Text, CodePages) {
  EXPECT_EQ(base::DecodeBytes("\x80\xE4"), u"€ä");
  EXPECT_EQ(base::DecodeBytes("\x84", 437), u"ä");
  EXPECT_EQ(base::DecodeBytes("\xE0", 1255), u"\u05D0");
  EXPECT_EQ(base::EncodeBytes(u"€ä漢"), "\x80\xE4?");
  EXPECT_EQ(base::EncodeBytes(u"a漢b", 1252, 0), "ab");
  // Windows-1252 leaves 0x81 undefined; it survives a round trip all the same.
  EXPECT_EQ(base::EncodeBytes(base::DecodeBytes("\x81")), "\x81");
  EXPECT_THROW(base::CodePageTable(1), std::invalid_argument);
}

TEST(Text, MultiByteCodePages) {
  EXPECT_EQ(base::EncodeMultiByte(u"a漢ｱ", 932), "a\x8A\xBF\xB1");
  EXPECT_EQ(base::EncodeMultiByte(u"中", 936), "\xD6\xD0");
  EXPECT_EQ(base::EncodeMultiByte(u"한\U0001F600x\xD800", 949), "\xC7\xD1?x?");
  // In a code page with shift sequences, the text ends in the initial shift state.
  EXPECT_EQ(base::EncodeMultiByte(u"漢", 50220), "\x1B$B4A\x1B(B");
  EXPECT_EQ(base::EncodeMultiByte(u"a", 1), std::nullopt);
}

TEST(Base64, PadsTheLastGroup) {
  EXPECT_EQ(base::Base64Encode("Man"), "TWFu");
  EXPECT_EQ(base::Base64Encode("Ma"), "TWE=");
  EXPECT_EQ(base::Base64Encode("\xff"), "/w==");
}

}  // namespace
