// Sizes and positions of the symbol's rows, and the result for wrong data.
#include <gtest/gtest.h>

#include "barcode/barq2d.h"
#include "barcode/testing/databar_call.h"
#include "barcode/testing/hostile_text.h"

namespace {

using namespace barq::testing;

TEST(DataBarLayout, Sizes) {
  const std::u16string segments22(70, u'7');
  const struct {
    DataBarResult Symbol;
    int Width;
    int Height;
  } cases[] = {
      {CallDataBar(u"1", {.Symbology = 29, .Module = 2, .Height = 60}), 192, 60},
      {CallDataBar(u"1", {.Symbology = 29, .Mode = 2, .Module = 3}), 150, 39},
      {CallDataBar(u"1", {.Symbology = 29, .Mode = 3, .Module = 3}), 150, 39},
      {CallDataBar(u"1", {.Symbology = 29, .Mode = 10, .Module = 2, .Height = 67}), 100, 140},
      {CallDataBar(u"1", {29}, u"(10)A"), 101, 3 * 2 + 1 + 34},
      {CallDataBar(u"1", {29, 2}, u"(10)A"), 57, 5 * 2 + 1 + 13},
      {CallDataBar(u"1", {30}, u"(10)A"), 84, 4 * 2 + 1 + 34},
      {CallDataBar(segments22, {31, 1}), 4 + 11 * 49, 34},
      {CallDataBar(segments22, {31, 20}), 4 + 10 * 49, 2 * 34 + 3},
      {CallDataBar(segments22, {31, 2}, u"(10)A"), 4 + 2 * 49, 6 * 34 + 5 * 3 + 3 * 2 + 1},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(c.Symbol.Result, 0);
    EXPECT_EQ(c.Symbol.Width, c.Width);
    EXPECT_EQ(c.Symbol.Height, c.Height);
  }
  // The bar height is a multiple of the module size, so the last pixel rows stay empty.
  EXPECT_EQ(cases[3].Symbol.Pixels[138].find('#'), std::string::npos);
  EXPECT_NE(cases[3].Symbol.Pixels[137].find('#'), std::string::npos);
}

TEST(DataBarLayout, WrongDataFails) {
  const auto pixels = [](const std::u16string& data, int symbology) {
    const DataBarResult symbol = CallDataBar(data, {symbology, symbology == 31 ? 1 : 0});
    EXPECT_EQ(symbol.Result, 1);
    return symbol.Pixels;
  };
  EXPECT_EQ(pixels(u"12345678901234", 29), CallDataBar(u"0000000000000", {29}).Pixels);
  EXPECT_EQ(pixels(u"01a3456789012", 30), CallDataBar(u"0103456789012", {30}).Pixels);
  EXPECT_TRUE(pixels(u"2345678901234", 30).empty());
  EXPECT_TRUE(pixels(u"(10)\u20AC", 31).empty());
  EXPECT_FALSE(pixels(u"(10)AB#C(21)7", 31).empty());
  EXPECT_FALSE(pixels(u"#(10)A", 31).empty());
  EXPECT_EQ(pixels(u"(17)2601", 31), CallDataBar(u"0000000000000", {31, 1}).Pixels);
  // Data after the end mark is ignored, and an empty component counts as none.
  EXPECT_EQ(CallDataBar(u"(10)A\uF10D(", {31, 1}).Result, 0);
  // 1234 is the end mark of the returned list, so no line may begin at x = 1234.
  EXPECT_EQ(CallDataBar(u"0", {.Symbology = 29, .Module = 14}).Result, 1);
}

// The second entry point draws the same symbols, but takes the data with its application
// identifiers.
TEST(DataBarLayout, SecondEntryPoint) {
  const auto call = [](const char16_t* data, int symbology, int mode) {
    std::vector<uint16_t> starts(32768);
    std::vector<uint16_t> others(32768);
    const int32_t result = gs1databar_Barcode(data, starts.data(), others.data(), others.data(),
                                              others.data(), 1, 34, symbology, mode);
    return std::pair(result, static_cast<int>(starts[0]));
  };
  EXPECT_EQ(call(u"(01)04012345678900", 36, 0), std::pair(0, 96));
  EXPECT_EQ(call(u"(01)04012345678900", 36, 2), std::pair(0, 50));
  EXPECT_EQ(call(u"(01)04012345678900(10)A", 36, 0).first, 1);
  EXPECT_EQ(call(u"(10)A", 36, 0).first, 1);
  EXPECT_EQ(call(u"(10)A", 37, 1).first, 0);
  EXPECT_EQ(call(u"(10)\u20AC", 37, 1).first, 1);
  EXPECT_EQ(call(u"(10)A", 38, 1).first, 1);
}

TEST(DataBarHostileInput, IsSurvived) {
  static HostileText hostile;
  for (int round = 0; round < 400; ++round) {
    const DataBarOptions options = {
        .Symbology = hostile.Pick(10) == 0 ? hostile.Option(40) : 29 + hostile.Pick(3),
        .Mode = hostile.Option(23),
        .Module = hostile.Option(5),
        .Height = hostile.Option(100),
        .CompositeRowHeight = hostile.Option(4) - 1};
    const std::u16string data =
        hostile.Pick(3) == 0 ? hostile.Next() : std::u16string(hostile.Pick(14), u'0' + 1);
    const std::u16string composite = hostile.Pick(2) == 0 ? hostile.Next() : std::u16string();
    const DataBarResult symbol = CallDataBar(data, options, composite);
    EXPECT_TRUE(symbol.Result == 0 || symbol.Result == 1);
    EXPECT_EQ(symbol.Width * symbol.Height > 0 || symbol.Result != 0, true);
  }
}

}  // namespace
