#include "driver/render/drawing/drawing_calls.h"
#include "driver/modeldb/parameters/families.h"

#include <gtest/gtest.h>

#include <bit>
#include <numeric>

#include "base/little_endian.h"
#include "driver/render/drawing/brushes.h"
#include "driver/render/testing/test_device.h"

namespace thermdrv {
namespace {

using namespace platform;
using testing::Settings;

constexpr char kTwoColorModel[] = "ORVX104300";
constexpr MIX kCopy = MixOf(R2_COPYPEN);
const BRUSHOBJ kIndex0 = {0}, kIndex1 = {1};

class Device : public testing::TestDevice {
 public:
  explicit Device(const Settings& settings = {}, const char* model = "ORVT104L300")
      : TestDevice(model) {
    StartPage();
    Set(settings);
    SetTemplate("HorzLine"_slot, "L{x},{y},{width},{height} ");
    SetTemplate("VertLine"_slot, "L{x},{y},{width},{height} ");
    SetTemplate("Rect"_slot, "R{x},{y},{width},{height},{xThick} ");
  }

  // Returns the commands of the elements, followed by the number of black dots on the band.
  std::string Result() {
    const std::span bits(Band()->pvBits, Band()->cjBits);
    const auto addInk = [](int sum, uint8_t byte) { return sum + 8 - std::popcount(byte); };
    return TakeQueued() + std::to_string(std::accumulate(bits.begin(), bits.end(), 0, addInk));
  }
};

PATHOBJ Rectangle() {
  PATHOBJ path;
  path.AddRectangle({10, 20, 210, 30});
  return path;
}

TEST(DrawingCalls, BlackRectanglesBecomeElementsWhereThePrinterCanDrawThem) {
  static const RECTL rects[] = {{10, 20, 210, 23}, {10, 23, 210, 33}};
  static const CLIPOBJ both = {DC_RECT, {10, 20, 210, 33}, rects};
  static const CLIPOBJ first = {DC_RECT, rects[0], std::span(rects, 1)};
  using Draw = int32_t (*)(SURFOBJ*);
  const Draw fill = [](SURFOBJ* band) {
    return DrvFillPath(band, Rectangle(), nullptr, &kIndex0, kCopy, FP_WINDINGMODE);
  };
  const Draw stroke = [](SURFOBJ* band) {
    return DrvStrokePath(band, Rectangle(), nullptr, {}, &kIndex0, {.elWidth = 3}, kCopy);
  };
  const Draw paint = [](SURFOBJ* band) { return DrvPaint(band, &both, &kIndex0, kCopy); };
  const Draw blacken = [](SURFOBJ* band) {
    return DrvBitBlt(band, nullptr, nullptr, nullptr, rects[0], {}, nullptr, 0);
  };
  const std::tuple<Draw, Settings, const char*> cases[] = {
      {fill, {}, "L10,20,200,10 0"},
      {fill, {{"SubstLines"_param, 0}}, "2000"},
      {fill, {{"LnMaxThick"_param, 9}}, "2000"},
      {stroke, {}, "R9,19,203,13,3 0"},
      {stroke, {{"BoxMaxThickY"_param, 2}}, "1260"},
      {paint, {}, "L10,20,200,3 L10,23,200,10 0"},
      {paint, {{"LnMaxThick"_param, 3}}, "2600"},
      {blacken, {{"LnMaxThick"_param, 3}}, "L10,20,200,3 0"},
      {blacken, {{"LnMaxThick"_param, 2}}, "600"},
      {[](SURFOBJ* band) {
         return DrvFillPath(band, Rectangle(), &first, &kIndex0, kCopy, FP_WINDINGMODE);
       },
       {},
       "600"},
      {[](SURFOBJ* band) {
         return DrvLineTo(band, nullptr, &kIndex0, {50, 9}, {10, 9}, kCopy);
       },
       {},
       "L10,9,40,1 0"},
      {[](SURFOBJ* band) {
         return DrvLineTo(band, nullptr, &kIndex0, {0, 0}, {9, 9}, kCopy);
       },
       {},
       "9"},
      {[](SURFOBJ* band) {
         return DrvStrokeAndFillPath(band, Rectangle(), nullptr, {}, &kIndex0, {}, &kIndex0, kCopy,
                                     FP_WINDINGMODE);
       },
       {},
       "R10,20,201,11,1 L11,21,199,9 0"},
      // Inverting the black brush gives white.
      {[](SURFOBJ* band) {
         return DrvBitBlt(band, nullptr, nullptr, nullptr, rects[0], {}, &kIndex0, 0x0F0F);
       },
       {},
       "0"},
  };
  for (int index = 0; const auto& [draw, settings, expected] : cases) {
    Device device(settings);
    EXPECT_EQ(draw(device.Band()), 1);
    EXPECT_EQ(device.Result(), expected) << index++;
  }
}

TEST(DrawingCalls, AWhiteFillCoversTheBandInsideItsBox) {
  Device device;
  EngBitBlt(device.Band(), nullptr, nullptr, nullptr, {50, 22, 60, 28}, {}, nullptr, 0);
  DrvStrokeAndFillPath(device.Band(), Rectangle(), nullptr, {}, &kIndex0, {}, &kIndex1, kCopy,
                       FP_WINDINGMODE);
  EXPECT_EQ(device.Result(), "R10,20,201,11,1 0");
}

TEST(DrawingCalls, SomeFamiliesIgnoreWhiteFills) {
  for (const auto& [family, left] : {std::pair{248, "100"}, {kIndustrial, "0"}}) {
    Device device({{"AdvancedDlg"_param, family}, {"Switch3"_param, 0}});
    EngBitBlt(device.Band(), nullptr, nullptr, nullptr, {0, 0, 10, 10}, {}, nullptr, 0);
    DrvBitBlt(device.Band(), nullptr, nullptr, nullptr, {0, 0, 10, 10}, {}, &kIndex1, 0xF0F0);
    EXPECT_EQ(device.Result(), left);
  }
}

TEST(DrawingCalls, WithTwoInksIndex0IsWhiteAndNoElement) {
  Device device({}, kTwoColorModel);
  ASSERT_EQ(device.Band()->iBitmapFormat, BMF_4BPP);
  DrvFillPath(device.Band(), Rectangle(), nullptr, &kIndex0, kCopy, FP_WINDINGMODE);
  DrvBitBlt(device.Band(), nullptr, nullptr, nullptr, {0, 0, 9, 9}, {}, &kIndex0, 0xF0F0);
  EXPECT_EQ(device.TakeQueued(), "");
}

TEST(DrawingCalls, PicturesCombineWithTheInksOfTheBand) {
  Device device({}, kTwoColorModel);
  const COLORREF colors[] = {static_cast<COLORREF>(device->Param("TCSel0"_param)), kWhite};
  const XLATEOBJ translation = {colors};
  uint8_t bits[4] = {0b0011'0000};
  const SURFOBJ source = {.sizlBitmap = {4, 1}, .pvBits = bits, .cjBits = 4, .lDelta = 4};
  const auto combined = [&](ROP4 rop) {
    base::StoreLe<uint16_t>(device.Band()->pvBits, 0xF2F2);
    DrvBitBlt(device.Band(), &source, nullptr, &translation, {0, 0, 4, 1}, {}, nullptr, rop);
    return base::LoadLe<uint16_t>(device.Band()->pvBits);
  };
  EXPECT_EQ(combined(0x6666), 0x0220);
  EXPECT_EQ(combined(0x8888), 0x00F2);
}

TEST(Brushes, GreysAreOrderedPatterns) {
  Device device({{"DitherType"_param, 0}});
  const auto rows = [&](COLORREF color) {
    std::array<uint8_t, 32> pattern;
    EXPECT_EQ(DrvDitherColor(&device.Pdev(), DM_MONOCHROME, color, pattern), DCR_HALFTONE);
    return std::array{pattern[0], pattern[4], pattern[8], pattern[28]};
  };
  using Rows = std::array<uint8_t, 4>;
  EXPECT_EQ(rows(kBlack), (Rows{0, 0, 0, 0}));
  EXPECT_EQ(rows(0x404040), (Rows{0xAA, 0, 0xAA, 0}));
  EXPECT_EQ(rows(0x808080), (Rows{0xAA, 0x55, 0xAA, 0x55}));
  EXPECT_EQ(rows(kWhite), (Rows{0xFF, 0xFF, 0xFF, 0xFF}));
}

TEST(Brushes, WithoutDitheringAColourTakesTheNearestInk) {
  Device device({{"DitherType"_param, 3}, {"TCSel0"_param, 0}, {"TCSel1"_param, 0xFF}},
                kTwoColorModel);
  std::array<uint8_t, 32> pattern;
  EXPECT_EQ(DrvDitherColor(&device.Pdev(), DM_DEFAULT, 0x2020E0, pattern), DCR_DRIVER);
  EXPECT_EQ(std::ranges::count(pattern, 0x11), 32);
}

TEST(Brushes, APatternOf32BitsIsKeptIn24) {
  Device device;
  uint32_t pixels[] = {0xFF112233, 0xFF445566};
  const SURFOBJ pattern = {.sizlBitmap = {1, 2},
                           .iBitmapFormat = BMF_32BPP,
                           .pvBits = reinterpret_cast<uint8_t*>(pixels),
                           .cjBits = 8,
                           .lDelta = 4};
  BRUSHOBJ brush;
  ASSERT_TRUE(DrvRealizeBrush(&brush, device.Band(), &pattern, nullptr, kNoHatch));
  const auto bits = brush.Rbrush.begin() + sizeof(RealizedBrush);
  EXPECT_EQ(std::vector(bits, bits + 8),
            (std::vector<uint8_t>{0x11, 0x22, 0x33, 0, 0x44, 0x55, 0x66, 0}));
}

}  // namespace
}  // namespace thermdrv
