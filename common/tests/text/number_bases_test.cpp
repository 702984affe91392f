#include "common/text/number_bases.h"

#include <gtest/gtest.h>

#include <limits>

#include "common/testing/print_qt.h"
#include "common/text/check_digits.h"

namespace orv::TzelUtils {
namespace {

using enum TzelNumberBase;

constexpr uint64_t kLargest = std::numeric_limits<uint64_t>::max();

TEST(NumberBases, WritesAndReadsCounterValues) {
  const struct {
    uint64_t Value;
    TzelNumberBase Base;
    const char* Text;
  } cases[] = {
      {0, zelnbAlpha, "A"},
      {26, zelnbAlpha, "BA"},
      {676, zelnbAlpha, "BAA"},
      {0, zelnbHexa, "0"},
      {256, zelnbHexa, "100"},
      {1296, zelnbAlphaNumeric, "100"},
      {35, zelnbAlphaNumeric, "Z"},
      {kLargest, zelnbAlpha, "HLHXCZMXSYUMQP"},
      {kLargest, zelnbDecimal, "18446744073709551615"},
      {kLargest, zelnbHexa, "FFFFFFFFFFFFFFFF"},
  };
  for (const auto& each : cases) {
    EXPECT_EQ(ConvertValueToStr(each.Value, each.Base), each.Text);
    EXPECT_EQ(ConvertValueToInt(each.Text, each.Base), each.Value) << each.Text;
  }
}

TEST(NumberBases, ReadsWhatUsersType) {
  for (const char* text : {"1F", " 1f ", "$1F", "0x1F", "0X1f"})
    EXPECT_EQ(ConvertValueToInt(text, zelnbHexa), 31) << text;
  EXPECT_EQ(ConvertValueToInt("12ab", zelnbDecimal), 12);
  EXPECT_EQ(ConvertValueToInt("", zelnbDecimal), 0);
  EXPECT_EQ(ConvertValueToInt("xyz", zelnbHexa), 0);
  EXPECT_EQ(StrToUInt64(u"\t42ab", 7), 42);
  EXPECT_EQ(StrToUInt64(u"$", 7), 7);
  EXPECT_EQ(StrToUInt64(u"-1", 7), 7);
}

TEST(NumberBases, KeepsAllDigitsOfSignedValues) {
  EXPECT_EQ(IntToAlpha(-27), "-BB");
  EXPECT_EQ(IntToAlphaNum(int64_t{1} << 32), "1Z141Z4");
  EXPECT_EQ(IntToAlphaNum(std::numeric_limits<int64_t>::min()), "-1Y2P0IJ32E8E8");
}

TEST(CheckDigits, FollowTheirAlphabets) {
  EXPECT_EQ(Modulo11(u"123"), 3);
  EXPECT_EQ(Modulo11(u"12a"), -1);
  EXPECT_EQ(Modulo11(u""), 0);
  EXPECT_EQ(Modulo43(u"XYZ"), u'G');
  EXPECT_EQ(Modulo43(u"xyz"), u'0');
}

}  // namespace
}  // namespace orv::TzelUtils
