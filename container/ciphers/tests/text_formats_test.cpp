#include <gtest/gtest.h>

#include <numeric>
#include <random>

#include "container/ciphers/text/string_format.h"
#include "container/ciphers/text/text_layout.h"

namespace orv {
namespace {

std::string Counting(size_t size) {
  std::string bytes(size, '\0');
  std::iota(bytes.begin(), bytes.end(), '\0');
  return bytes;
}

std::string ErrorOf(const std::function<void()>& action) {
  try {
    action();
  } catch (const EStringFormat& error) {
    return error.what();
  }
  return "";
}

// The expected texts are those of Python's binascii, without line ends.
TEST(TextFormats, Encode) {
  const std::string counting = Counting(46);
  const std::tuple<int, std::string, std::string> kCases[] = {
      {kFormatCopy, "a\0b", "a\0b"},
      {kFormatHex, "\x12\xAB", "12AB"},
      {kFormatHexLower, "\x12\xAB", "12ab"},
      {kFormatMime64, "l", "bA=="},
      {kFormatMime64, "la", "bGE="},
      {kFormatMime64, "lab", "bGFi"},
      {kFormatUu, "label", "%;&%B96P`"},
      {kFormatUu, counting,
       "M``$\"`P0%!@<(\"0H+#`T.#Q`1$A,4%187&!D:&QP='A\\@(2(C)\"4F)R@I*BLL!+0``"},
      {kFormatXx, "label", "3P43WNKk+"},
  };
  for (const auto& [format, bytes, text] : kCases) {
    EXPECT_EQ(StrToFormat(bytes, format), text);
    EXPECT_EQ(FormatToStr(text, format), bytes);
  }
}

TEST(TextFormats, DecodeWhatPeopleType) {
  const std::tuple<int, std::string, std::string> kCases[] = {
      {kFormatHex, "$12ab", "\x12\xAB"},          {kFormatHex, "0x12, AB", "\x12\xAB"},
      {kFormatHex, "12 AB 3", "\x12\xAB"},        {kFormatHexLower, "12-ab", "\x12\xAB"},
      {kFormatMime64, "bG\r\nFi [bA==]", "labl"}, {kFormatUu, "%;&%B 96P`", "label"},
  };
  for (const auto& [format, text, bytes] : kCases)
    EXPECT_EQ(FormatToStr(text, format), bytes) << text;
  EXPECT_EQ(ConvertFormat("12ab", kFormatHexLower, kFormatMime64), "Eqs=");
}

TEST(TextFormats, RefuseWhatIsNone) {
  EXPECT_EQ(ErrorOf([] { StrToFormat("x", 7); }), "String Format \"7\" not exists.");
  EXPECT_EQ(ErrorOf([] { FormatToStr("12G", kFormatHex); }),
            "Input is not an valid Hexadecimal Format.");
  // Invalid lines: a length without its bytes, a length above 45, and a line that is too long.
  for (const char* text : {"%;&%B", "N", "%;&%B96P`;", "a"}) {
    EXPECT_FALSE(IsValidFormat(text, kFormatUu)) << text;
    EXPECT_THROW(FormatToStr(text, kFormatUu), EStringFormat) << text;
  }
  EXPECT_FALSE(IsValidAnsiString("x", 7));
  EXPECT_EQ(StrToFormat("x", 0), "");
}

TEST(TextFormats, AnyBytesComeBack) {
  std::mt19937 random(testing::UnitTest::GetInstance()->random_seed());
  for (const auto& format : GetStringFormats())
    for (int i = 0; i < 50; ++i) {
      std::string bytes(random() % 200, '\0');
      for (char& c : bytes) c = static_cast<char>(random());
      std::string text = StrToFormat(bytes, format->Format());
      EXPECT_EQ(FormatToStr(text, format->Format()), bytes) << format->Name();
      for (char& c : text)
        if (random() % 20 == 0) c = static_cast<char>(random());
      if (IsValidFormat(text, format->Format())) FormatToStr(text, format->Format());
    }
}

TEST(TextLayout, BreaksAndJoins) {
  EXPECT_EQ(InsertCR("abcdef", 3), "abc\r\ndef\r\n");
  EXPECT_EQ(InsertCR("abcde", 3), "abc\r\nde");
  EXPECT_EQ(InsertCR("abc", 3), "abc");
  EXPECT_EQ(DeleteCR("abc\r\nde\n"), "abcde");
  EXPECT_EQ(InsertBlocks("abcde", "<", ">", 2), "<ab><cd><e>");
  EXPECT_EQ(RemoveBlocks("x<ab>y<cd><e", "<", ">"), "abcde");
  EXPECT_EQ(RemoveBlocks("abcde", "<", ">"), "");
  EXPECT_EQ(RemoveBlocks("ab;cd", "", ";"), "abcd");
}

}  // namespace
}  // namespace orv
