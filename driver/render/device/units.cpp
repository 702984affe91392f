#include "driver/render/device/units.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "driver/modeldb/database/model_library.h"

namespace thermdrv {
namespace {

constexpr int kCardSizesFromModelDefine = 101;

int32_t ToDots(const DriverPdev& pdev, int32_t tenths, int32_t resolution) {
  constexpr int64_t kTenthsPerInch = 254;
  const bool roundsAwayFromZero = pdev.PrinterType() == 860 && tenths < 0;
  const int64_t half = roundsAwayFromZero ? -kTenthsPerInch / 2 : kTenthsPerInch / 2;
  return static_cast<int32_t>((int64_t{tenths} * resolution + half) / kTenthsPerInch);
}

void ScaleParamToDots(DriverPdev& pdev, int number, int32_t tenths, int32_t resolution) {
  int32_t dots = ToDots(pdev, tenths, resolution);
  // The page's size is kept in 16 bits, and stored margins may be wider than the page.
  if (number == "PageWidth"_param || number == "PageHeight"_param)
    dots = std::clamp<int32_t>(dots, 0, UINT16_MAX);
  pdev.SetParam(number, dots);
}

void ScaleInPlace(DriverPdev& pdev, int32_t resolution, std::initializer_list<int> numbers) {
  for (const int number : numbers) ScaleParamToDots(pdev, number, pdev.Param(number), resolution);
}

void KeepOriginals(DriverPdev& pdev) {
  pdev.Org = {.PrintableHeight = pdev.Param("PageHeight"_param) - pdev.Param("TopMargin"_param) -
                                 pdev.Param("BottomMargin"_param),
              .PrintableWidth = pdev.Param("PageWidth"_param) - pdev.Param("LeftMargin"_param) -
                                pdev.Param("RightMargin"_param),
              .GapLen = pdev.Param("GapLen"_param),
              .GapOffset = pdev.Param("GapOffset"_param),
              .PeelOff = pdev.Param("PeelOff"_param),
              .YOffset = pdev.Param("YOffset"_param),
              .XOffset = pdev.Param("XOffset"_param),
              .PaperOut = pdev.Param("PaperOut"_param)};
}

// Converts the page size and margins to those that the application sees.
void ScalePage(DriverPdev& pdev, int32_t rotation, int32_t across, int32_t down) {
  const std::array clockwise = {pdev.Param("LeftMargin"_param), pdev.Param("TopMargin"_param),
                                pdev.Param("RightMargin"_param), pdev.Param("BottomMargin"_param)};
  const auto margin = [&](int side) { return clockwise[(side + rotation) % 4]; };
  const int32_t left = margin(0), top = margin(1), right = margin(2), bottom = margin(3);
  int32_t width = pdev.Param("PageWidth"_param), height = pdev.Param("PageHeight"_param);
  if (rotation % 2 != 0) std::swap(width, height);

  ScaleParamToDots(pdev, "PageWidth"_param, width - left - right, across);
  ScaleParamToDots(pdev, "PageHeight"_param, height - top - bottom, down);
  ScaleParamToDots(pdev, "LeftMargin"_param, left, across);
  ScaleParamToDots(pdev, "RightMargin"_param, right, across);
  ScaleParamToDots(pdev, "TopMargin"_param, top, down);
  ScaleParamToDots(pdev, "BottomMargin"_param, bottom, down);
}

void TakeCardSizesFromModel(DriverPdev& pdev) {
  int number = "MCSlotSize1"_param;
  for (const MemoryCardSlot& slot : pdev.Model->MemoryCards)
    pdev.SetParam(number++, slot.Size / 1024);
}

void TurnPageAsModelAsks(DriverPdev& pdev) {
  constexpr int32_t kSwapOrientation = 1;
  constexpr int32_t kFlip = 2;
  const int32_t turns = pdev.Param("RotateOrient"_param);
  if (turns & kFlip) pdev.DevMode.Private.Flip180 = !pdev.DevMode.Private.Flip180;
  if (turns & kSwapOrientation)
    pdev.SetParam("Orientation"_param, GetDevModeParam(pdev.DevMode, "Orientation"_param) ^ 1);
}

}  // namespace

void ConvertSettingsToDots(DriverPdev& pdev) {
  KeepOriginals(pdev);
  for (const int ratio : {"HDPIRatio"_param, "VDPIRatio"_param})
    pdev.SetParam(ratio, std::max(pdev.Param(ratio), 1));

  const int32_t rotation = GetPageRotation(pdev);
  const int32_t horizontal = pdev.Param("HDPI"_param), vertical = pdev.Param("VDPI"_param);
  const int32_t across = rotation % 2 == 0 ? horizontal : vertical;
  const int32_t down = rotation % 2 == 0 ? vertical : horizontal;
  ScalePage(pdev, rotation, across, down);
  ScaleInPlace(pdev, horizontal, {"MaxWidth"_param, "MinWidth"_param, "XOffset"_param});
  ScaleInPlace(pdev, vertical, {"MaxHeight"_param, "MinHeight"_param, "YOffset"_param});
  ScaleInPlace(pdev, down,
               {"FormEdge"_param, "GapLen"_param, "GapOffset"_param, "PeelOff"_param,
                "PaperOut"_param, "FormLength"_param, "Unit1"_param, "Unit2"_param, "Unit3"_param,
                "Unit4"_param, "Unit5"_param, "Unit6"_param, "Unit7"_param, "Unit8"_param,
                "Unit9"_param, "MaxHeightSpecial"_param});

  if (GetInstallNumber(kCardSizesFromModelDefine) >= 0) TakeCardSizesFromModel(pdev);
  TurnPageAsModelAsks(pdev);
}

int32_t IntHypot(int32_t a, int32_t b) {
  const double x = std::abs(static_cast<double>(a)), y = std::abs(static_cast<double>(b));
  const double length = x == y ? std::floor(x * 1414 / 1000) : std::ceil(std::sqrt(x * x + y * y));
  return static_cast<int32_t>(std::min<double>(length, INT32_MAX));
}

}  // namespace thermdrv
