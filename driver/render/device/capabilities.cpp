#include "driver/render/device/capabilities.h"

#include <algorithm>

#include "driver/modeldb/paper/label_length.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/device/units.h"
#include "driver/render/page/band.h"

namespace thermdrv {
namespace {

using namespace platform;

// The margins and the printable length in one direction of the page, in dots.
struct Extent {
  int32_t Before, Length, After;
  int32_t Resolution = 0;

  int32_t Whole() const { return Before + Length + After; }
  // Returns the length in micrometres. The negative sign tells the graphics engine that this is the
  // unit.
  int32_t Micrometers() const {
    return Resolution > 0 ? static_cast<int32_t>(int64_t{Length} * -25400 / Resolution) : 0;
  }
};

// Moves the length beyond the limit to the margins. `mode` determines where the media is below the
// print head, `fixed` is the distance between the media guide and the head.
void FitInto(Extent& extent, int32_t limit, int32_t mode, int32_t fixed) {
  enum Mode { kAtStart, kGuideAtStart, kGuideAtEnd, kCentred };
  const int32_t excess = extent.Length - limit;
  if (excess <= 0 || mode < kAtStart || mode > kCentred) return;
  const auto upToGuide = [&](int32_t margin) { return std::clamp(fixed - margin, 0, excess); };
  const int32_t before = mode == kGuideAtStart ? upToGuide(extent.Before)
                         : mode == kGuideAtEnd ? excess - upToGuide(extent.After)
                         : mode == kCentred    ? excess / 2
                                               : 0;
  extent.Before += before;
  extent.After += excess - before;
  extent.Length = limit;
}

int32_t WidestPrint(DriverPdev& pdev) {
  // The second half of the print head may be in use for the back of the label.
  const bool sharesHead =
      IsPrivateMode(pdev) && pdev.PrinterType() == 850 && pdev.Param("NumColorsSide2"_param) == 1;
  return pdev.Param("MaxWidth"_param) / (sharesHead ? 2 : 1);
}

std::pair<Extent, Extent> PrintableArea(DriverPdev& pdev) {
  Extent x = {pdev.Param("LeftMargin"_param), pdev.Param("PageWidth"_param),
              pdev.Param("RightMargin"_param), pdev.Param("HDPI"_param)};
  Extent y = {pdev.Param("TopMargin"_param), pdev.Param("PageHeight"_param),
              pdev.Param("BottomMargin"_param), pdev.Param("VDPI"_param)};
  int32_t widest = WidestPrint(pdev), highest = GetMaxLabelLength(pdev.Model.get(), &pdev.DevMode);
  if ((GetPageRotation(pdev) ^ pdev.Param("RotateOrient"_param)) & 1) {
    std::swap(x.Resolution, y.Resolution);
    std::swap(widest, highest);
  }
  FitInto(x, widest, pdev.Param("HorzUAMode"_param), pdev.Param("FixedHorzUA"_param));
  FitInto(y, highest, pdev.Param("VertUAMode"_param), pdev.Param("FixedVertUA"_param));
  return {x, y};
}

HalftonePattern HalftoneOf(int32_t ditherType) {
  return ditherType == kDitherRegular ? HT_PATSIZE_8x8
         : ditherType == kDitherFine  ? HT_PATSIZE_SUPERCELL
                                      : HT_PATSIZE_6x6_M;
}

LOGFONTW TenPointFont(DriverPdev& pdev, const char16_t* name, uint8_t pitchAndFamily) {
  constexpr int32_t kNormalWeight = 400;
  return {-((pdev.Param("HDPI"_param) * 10 + 36) / 72), kNormalWeight, pitchAndFamily, name};
}

}  // namespace

GDIINFO BuildGdiInfo(DriverPdev& pdev) {
  constexpr uint32_t kRasterPrinter = 2;
  // Character positions and strokes are exact. Text can be rotated by quarter turns, and scaled
  // separately in both directions.
  constexpr uint32_t kTextCaps = 0x202B;
  constexpr uint32_t kScalingTextCaps = 0x1C0;
  const auto [x, y] = PrintableArea(pdev);
  pdev.SetParams({{"LeftMargin"_param, x.Before},
                  {"RightMargin"_param, x.After},
                  {"TopMargin"_param, y.Before},
                  {"BottomMargin"_param, y.After}});
  const uint32_t bits = IsColorMode(pdev) ? 4 : 1;
  return {.ulTechnology = kRasterPrinter,
          .ulHorzSize = x.Micrometers(),
          .ulVertSize = y.Micrometers(),
          .ulHorzRes = x.Length,
          .ulVertRes = y.Length,
          .cBitsPixel = bits,
          .cPlanes = 1,
          .ulNumColors = 1u << bits,
          .flTextCaps = kTextCaps | (pdev.Param("UseVector"_param) ? kScalingTextCaps : 0),
          .ulLogPixelsX = x.Resolution,
          .ulLogPixelsY = y.Resolution,
          .ulAspectX = x.Resolution,
          .ulAspectY = y.Resolution,
          .ulAspectXY = IntHypot(x.Resolution, y.Resolution),
          .ptlPhysOffset = {x.Before, y.Before},
          .szlPhysSize = {x.Whole(), y.Whole()},
          .ulHTPatternSize = HalftoneOf(pdev.Param("DitherType"_param))};
}

DEVINFO BuildDevInfo(DriverPdev& pdev) {
  // The graphics engine supports curves, wide lines, both fill rules, halftones and dithering.
  constexpr uint32_t kGraphicsCaps = 0x43F;
  constexpr uint32_t kDontJournal = 0x2000;
  constexpr uint8_t kFixedModern = 0x31, kVariableSwiss = 0x22;
  return {.flGraphicsCaps = kGraphicsCaps | (pdev.Param("SpoolMode"_param) ? 0 : kDontJournal),
          .lfDefaultFont = TenPointFont(pdev, u"Courier", kFixedModern),
          .lfAnsiVarFont = TenPointFont(pdev, u"Helvetica", kVariableSwiss),
          .lfAnsiFixFont = TenPointFont(pdev, u"Courier", kFixedModern),
          .cFonts = static_cast<uint32_t>(pdev.Model->FontMetrics.size()),
          .iDitherFormat = BandFormat(pdev),
          .cxDither = 8,
          .cyDither = 8};
}

std::vector<COLORREF> PaletteColors(DriverPdev& pdev) {
  if (!IsColorMode(pdev)) return {kBlack, kWhite};
  std::vector<COLORREF> colors(16, kWhite);
  colors[kFirstInk] = pdev.Param("TCSel0"_param) & kWhite;
  colors[kSecondInk] = pdev.Param("TCSel1"_param) & kWhite;
  return colors;
}

BitmapFormat BandFormat(const DriverPdev& pdev) {
  return IsColorMode(pdev) ? BMF_4BPP : BMF_1BPP;
}

}  // namespace thermdrv
