#include <gtest/gtest.h>

#include "driver/modeldb/fonts/font_metrics.h"
#include "driver/render/fonts/font_queries.h"
#include "driver/render/fonts/glyph_sets.h"
#include "driver/render/fonts/text_out.h"
#include "driver/render/testing/test_device.h"

namespace thermdrv {
namespace {

using namespace platform;
using testing::Settings;
using testing::TestDevice;

constexpr char kTextTemplate[] = "{x},{y},{Rot},{xExp},{yExp}:{Data} ";

// A printer with a single font of 20 x 10 dots, which it can also print at two and four times that
// size.
class FixedFontDevice : public TestDevice {
 public:
  explicit FixedFontDevice(const Settings& settings = {}) {
    StartPage();
    Set({{"UseVector"_param, 0}, {"EscapingType"_param, 0}});
    Set(settings);
    SetTemplate("Text"_slot, kTextTemplate);
    Pdev().Model->Fonts.clear();
    Pdev().Model->FontMetrics.clear();
    AddFont({.Family = "Fixed",
             .Height = 20,
             .Width = 10,
             .Descent = 4,
             .XExpansions = {1, 2, 4, 255},
             .YExpansions = {1, 2, 4, 255},
             .CharMap = -1,
             .YExpansionCount = 3,
             .Codepage = 238});
    Pdev().Model = BuildDeviceFontTable(std::move(Pdev().Model));
  }

  // Draws the text with a distance of 30 dots between the starts of its characters.
  std::string TextOut(std::u16string_view text, const FONTOBJ& font = {1, DEVICE_FONTTYPE},
                      uint32_t flags = SO_FLAG_DEFAULT_PLACEMENT) {
    std::vector<GLYPHPOS> glyphs;
    for (const char16_t c : text) glyphs.push_back({c, {100 + 30 * int(glyphs.size()), 200}});
    const BRUSHOBJ black = {0};
    EXPECT_EQ(DrvTextOut(Band(), {flags, glyphs, text}, font, nullptr, &black, MixOf(R2_COPYPEN)),
              1);
    return TakeQueued();
  }
};

TEST(DeviceFonts, TheCommandNamesTheBaselineOriginInEveryDirection) {
  for (int page = 0; page < 4; ++page) {
    TestDevice device;
    device.StartPage({{"Orientation"_param, page}});
    device.SetTemplate("Text"_slot, "{x},{y},{Rot},{yExp} ");
    device.SetTemplate("StartPage"_slot, "<");
    const int32_t width = device->Param("PageWidth"_param),
                  height = device->Param("PageHeight"_param);
    const Point origin[] = {
        {300, 250}, {250, width - 300}, {width - 300, height - 250}, {height - 250, 300}};
    std::string expected = "<";
    for (int turns = 0; turns < 4; ++turns)
      for (const int size : {20, 37, 101, 400}) {
        device.Engine().DrawText(
            {u"Lot", {u"Swiss 721", float(size), float(size), turns}, {300, 250}});
        for (const int number : {origin[page].X, origin[page].Y, (page + turns) % 4})
          expected += std::to_string(number) + ',';
        expected += std::to_string(size) + ' ';
      }
    const std::string job = device.EndDocument();
    EXPECT_EQ(job.substr(job.find('<'), expected.size()), expected) << page;
  }
}

TEST(DeviceFonts, TextThatBeginsJustOutsideThePageIsMovedIn) {
  TestDevice device;
  device.StartPage();
  device.SetTemplate("Text"_slot, "<{x},{y}>");
  device.Engine().DrawText({u"Lot", {u"Swiss 721", 20, 20}, {-3, 14}});
  EXPECT_NE(device.EndDocument().find("<0,14>"), std::string::npos);
}

TEST(DeviceFonts, TextBelowOneDotDoesNotBecomeHuge) {
  TestDevice device;
  device.StartPage();
  device.SetTemplate("Text"_slot, "<{xExp},{yExp}>");
  device.Engine().DrawText({u"Lot", {u"Swiss 721", 0.6f, 0.6f}, {300, 250}});
  EXPECT_NE(device.EndDocument().find("<1,1>"), std::string::npos);
}

TEST(DeviceFonts, FixedSizesAreFacesAndOthersSnapToThem) {
  FixedFontDevice device;
  EXPECT_EQ(DrvQueryFont(&device.Pdev(), 0, nullptr), 3);
  IFIMETRICS metrics;
  EXPECT_EQ(DrvQueryFont(&device.Pdev(), 2, &metrics), 1);
  EXPECT_EQ(metrics.fwdUnitsPerEm, 40);
  EXPECT_EQ(DrvQueryFont(&device.Pdev(), 4, &metrics), 0);
  EXPECT_EQ(DrvQueryFontTree(&device.Pdev(), 1, QFT_GLYPHSET), &GlyphSetOf(0, 238));

  EXPECT_EQ(device.TextOut(u"ab", {2, DEVICE_FONTTYPE}), "100,200,0,2,2:ab ");
  EXPECT_EQ(device.TextOut(u"ab", {1, DEVICE_FONTTYPE, {0, -1.8f, 4.7f, 0}}), "100,200,1,2,4:ab ");
  EXPECT_EQ(device.TextOut(std::u16string(1000, u'x')),
            "100,200,0,1,1:" + std::string(895, 'x') + ' ');
}

TEST(DeviceFonts, SpacedOutTextGoesGlyphByGlyphUnlessTheModelJoinsIt) {
  FixedFontDevice device({{"OptimizeTextOutput"_param, 0}});
  EXPECT_EQ(device.TextOut(u"ab", {1, DEVICE_FONTTYPE}, 0), "100,200,0,1,1:a 130,200,0,1,1:b ");
  device.Set("OptimizeTextOutput"_param, 1);
  EXPECT_EQ(device.TextOut(u"ab", {1, DEVICE_FONTTYPE}, 0), "100,200,0,1,1:ab ");
}

TEST(DeviceFonts, MetricsFollowTheTransform) {
  FixedFontDevice device;
  const FONTOBJ turned = {1, DEVICE_FONTTYPE, {0, -2, 4, 0}};
  GLYPHDATA glyph;
  EXPECT_EQ(DrvQueryFontData(&device.Pdev(), turned, QFD_GLYPHANDBITMAP, 'a', &glyph, nullptr), 0);
  EXPECT_EQ(glyph.fxD, 20 * kFixOne);
  EXPECT_EQ(glyph.ptqD, (POINTFIX{0, -20 * kFixOne}));
  EXPECT_EQ(glyph.fxInkBottom, -16 * kFixOne);

  FD_DEVICEMETRICS metrics;
  EXPECT_GT(DrvQueryFontData(&device.Pdev(), turned, QFD_MAXEXTENTS, 0, nullptr, &metrics), 0);
  EXPECT_EQ((std::array{metrics.cyMax, metrics.lD, metrics.fxMaxAscender}),
            (std::array{80, 20, 64 * kFixOne}));
  EXPECT_EQ((std::array{metrics.pteBase.y, metrics.pteSide.x}), (std::array{-1.f, -1.f}));
}

TEST(DeviceFonts, ProportionalWidthsComeFromTheModelsTables) {
  TestDevice device;
  device.StartPage();
  const auto width = [&](const char16_t* font, const char16_t* text) {
    return device.Engine().TextWidth({font, 100, 100}, text);
  };
  EXPECT_EQ(width(u"Monospace 821", u"iiWW"), 4 * 60);
  EXPECT_LT(2 * *width(u"Swiss 721", u"ii"), *width(u"Swiss 721", u"WW"));
}

TEST(DeviceFonts, OnlyOneKindOfUnicodeFontHasThai) {
  EXPECT_EQ(GlyphPosition(1, u' '), 0);
  EXPECT_EQ(GlyphPosition(2, 0x0E01), 904);
  EXPECT_EQ(GlyphPosition(1, 0x0E01), std::nullopt);
  EXPECT_EQ(GlyphPosition(1, 0x1E80), 904);
  EXPECT_EQ(GlyphSetOf(1, 0).awcrun.size(), 43u);
  EXPECT_EQ(GlyphSetOf(2, 0).awcrun.size(), 44u);
}

TEST(FieldData, IsCollectedAcrossRuns) {
  const std::pair<std::vector<const char16_t*>, const char*> cases[] = {
      {{u"${^FO", u"1,1", u"}$"}, "^FO1,1\n"},
      {{u"$", u"{^XA}$"}, "^XA\n"},
      {{u"$", u"5"}, "$|5|"},
      {{u"a${^XA}$b"}, "ab|^XA\n"},
  };
  for (const auto& [runs, expected] : cases) {
    FixedFontDevice device({{"AdvancedDlg"_param, 201},
                            {"Switch7"_param, 1},
                            {"Switch8"_param, 0x247B0000},
                            {"Switch9"_param, 0x7D240000}});
    device.SetTemplate("Text"_slot, "{Data}|");
    std::string queued;
    for (const char16_t* run : runs) queued += device.TextOut(run);
    EXPECT_EQ(queued, expected);

    EXPECT_EQ(device.TextOut(u"${^XZ}$", FONTOBJ{}), "^XZ\n") << "in a font of the application's";
    device.TextOut(u"$");
    EXPECT_NE(device.EndDocument().find("$|"), std::string::npos) << "held back to the page's end";
  }
}

}  // namespace
}  // namespace thermdrv
