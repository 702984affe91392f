#include "common/text/text_utils.h"

#include <gtest/gtest.h>

#include "common/testing/print_qt.h"
#include "common/text/escapes.h"

namespace orv::TzelUtils {
namespace {

TEST(BracketedEscapes, BecomeCharacters) {
  const struct {
    const char* Text;
    const char* Expected;
  } cases[] = {
      {"A[U:CR][U:LF]B", "A\r\nB"},
      {"[U:FNC1]0101[U:2D]", "\uF1000101\uF10D"},
      {"[U:$41][U:65][U:SP]", "AA "},
      {"x[U:NUL]y[U:]z[U:nul]", "xyz"},
      {"[U:$10041]", "A"},  // only the low 16 bits count
      {"a[U:CR]b[U:CR", "a\rb[U:CR"},
      {"[X:CR] [[U:GS]]", "[X:CR] [\u001D]"},
  };
  for (const auto& each : cases)
    EXPECT_EQ(ParseForUnicodeChars(each.Text), each.Expected) << each.Text;
}

TEST(BackslashEscapes, BecomeCharacters) {
  const struct {
    const char* Text;
    const char* Expected;
  } cases[] = {
      {R"(\101\x41\x4G)", "AA\x04G"}, {R"(a\tb\\n\"\')", "a\tb\\n\"'"}, {R"(\1234)", "S4"},
      {R"(\q\xg)", R"(\q\xg)"},       {R"(end\x)", R"(end\x)"},         {R"(end\)", R"(end\)"},
  };
  for (const auto& each : cases) EXPECT_EQ(StrEscapedToString(each.Text), each.Expected);
}

TEST(TextUtils, ReplacesInOnePass) {
  EXPECT_EQ(ReplaceAll("aab", {"ab", "a"}, {"1", "2"}), "21");
  EXPECT_EQ(ReplaceAll("aab", {"ab", "a"}, {"1"}), "1");
  EXPECT_EQ(ReplaceAll("xAy", {"", "a"}, {"-", "aa"}, true), "xaay");
}

TEST(TextUtils, StripsHintMarkup) {
  const struct {
    const char* Text;
    const char* Expected;
  } cases[] = {
      {"a<BR>b<hr>c", "ab\tc"},
      {"x<b>y</b>z", "xyz"},
      {"p<z>hidden</z>q", "pq"},
      {"<b>x</b><z>1</z>y<Z>2</Z><i>z</i>", "xyz"},
      {"a<b", "a<b"},
      {"1 > 0 <b>yes</b>", "1 > 0 yes"},
      {"a\r\n\r\n\r\n\r\nb", "a\r\nb"},
  };
  for (const auto& each : cases) EXPECT_EQ(HTMLStrip(each.Text, true), each.Expected);
}

TEST(TextUtils, LooksAtCharacters) {
  EXPECT_TRUE(IsNumber(u"1,5"));
  EXPECT_TRUE(IsNumber(u"-3.2"));
  EXPECT_FALSE(IsNumber(u""));
  EXPECT_FALSE(IsNumber(u"1e5"));
  EXPECT_EQ(StrLastPos(u"aa", u"aaa"), 2);
  EXPECT_EQ(StrLastPos(u"b", u"aaa"), 0);
  EXPECT_EQ(OnlyDigits("(01) 42-7"), "01427");
  EXPECT_EQ(RemoveSpaces(QString(" a\t b\r\n")), "ab");
  EXPECT_EQ(IndexText("b", {"B", "b"}), 1);
  EXPECT_EQ(OStripAccents("Größe Ếłan €"), "Gro?e Elan ?");
}

TEST(TextUtils, ExpandsEnvironmentVariables) {
  qputenv("ORV_TEST_PLACE", "/data/pictures");
  EXPECT_EQ(ExpandEnvVar("%ORV_TEST_PLACE%/a.png"), "/data/pictures/a.png");
  EXPECT_EQ(ExpandEnvVar("%orv_test_place%%ORV_TEST_PLACE%"), "/data/pictures/data/pictures");
  // An unknown variable stays as it is, and its closing "%" may open the next one.
  EXPECT_EQ(ExpandEnvVar("100% %NO_SUCH%ORV_TEST_PLACE%, 5%"), "100% %NO_SUCH/data/pictures, 5%");
  // The old limit of 259 characters must not cut a path.
  qputenv("ORV_TEST_PLACE", QByteArray(400, 'x'));
  EXPECT_EQ(ExpandEnvVar("%ORV_TEST_PLACE%").size(), 400);
  qunsetenv("ORV_TEST_PLACE");
}

}  // namespace
}  // namespace orv::TzelUtils
