// Template functions that convert dots to a printer's unit and correct the positions of barcodes.
#include <algorithm>
#include <cstdlib>

#include "base/one_of.h"
#include "driver/modeldb/paper/box_units.h"
#include "driver/modeldb/parameters/barcode_types.h"
#include "driver/render/symbologies/densities.h"
#include "driver/render/symbologies/type_groups.h"
#include "driver/render/templates/functions/function_table.h"

namespace thermdrv {
namespace {

using base::IsOneOf;

enum class Measure { Across, Along, AcrossRoundedUp };

struct Distance {
  DriverPdev& Pdev;
  int32_t Dots;
  Measure How;

  bool Horizontal() const { return How != Measure::Along; }
  bool RoundsUp() const { return How == Measure::AcrossRoundedUp; }
  int32_t Dpi() const { return Pdev.Param(Horizontal() ? "HDPI"_param : "VDPI"_param); }
};

int32_t Truncate(double value) {
  return static_cast<int32_t>(std::clamp<double>(value, INT32_MIN, INT32_MAX));
}

int32_t InUnit(int32_t dots, double unitsPerInch, double dpi) {
  return dpi == 0 ? 0 : Truncate(dots * unitsPerInch / dpi + 0.5);
}

int32_t TenthsOfMm(const Distance& distance, double dpi) {
  const int32_t tenths = InUnit(distance.Dots, 254, dpi);
  return distance.RoundsUp() ? (tenths + 9) / 10 * 10 : tenths;
}

// Converts a distance to hundredths of a millimetre. The dots of some print heads are not exactly
// as far apart as their nominal resolution says.
int32_t ExactHundredthsOfMm(const Distance& distance) {
  DriverPdev& pdev = distance.Pdev;
  const int32_t dots = distance.Dots;
  if (pdev.PrinterType() == 850 && pdev.Param("ConstPar12"_param) == 1 &&
      pdev.Param("VDPI"_param) == 300) {
    const int32_t steps = distance.Horizontal() ? dots : (dots * 256 - 127) / 259;
    return Truncate(((steps - 0.5) / 11.806 + 0.042) * 100);
  }
  if (pdev.PrinterType() == 700) {
    const int32_t microns =
        pdev.Param(distance.Horizontal() ? "ConstPar2"_param : "ConstPar1"_param);
    if (pdev.Param("ConstPar1"_param)) return Truncate((dots + 0.5) * microns / 10);
    if (const int32_t perMm = pdev.Param("ConstPar4"_param)) return Quotient(dots * 100, perMm);
  }
  return InUnit(dots, 2540, distance.Dpi());
}

int32_t HundredthsOfMm(const Distance& distance) {
  const int32_t hundredths = ExactHundredthsOfMm(distance);
  if (!distance.RoundsUp()) return hundredths;
  return distance.Pdev.PrinterType() == 860 ? (hundredths + 5) / 10 * 10
                                            : (hundredths + 99) / 100 * 100;
}

// Formats a number; all nines when it does not fit the width. A negative width raises smaller
// values to 1.
std::string FormatCapped(int32_t value, int32_t width) {
  const int64_t digits = std::abs(int64_t{width});
  const std::string text =
      FormatDecimalPadded(width < 0 ? std::max(value, 1) : value, static_cast<int>(digits));
  return digits > 0 && std::ssize(text) > digits ? std::string(digits, '9') : text;
}

// Formats millimetres with two decimals. With a negative width, 0 is written as 0.01.
std::string FormatHundredths(int32_t value, int32_t width) {
  const auto rest = std::max<int64_t>(std::abs(int64_t{value}), width < 0 ? 1 : 0);
  std::string text(value < 0 ? "-" : "");
  text += FormatDecimalPadded(static_cast<int32_t>(rest / 100), width < 0 ? -width : width);
  return text += {'.', static_cast<char>('0' + rest / 10 % 10), static_cast<char>('0' + rest % 10)};
}

std::string FormatDistance(Distance distance, int32_t width) {
  DriverPdev& pdev = distance.Pdev;
  const int32_t type = pdev.PrinterType();
  if ((type >= 700 && type < 900) || IsOneOf(type, 904, 1160))
    return FormatHundredths(HundredthsOfMm(distance), width);

  const int32_t dpi = distance.Dpi();
  if ((type >= 300 && type < 400) || IsOneOf(type, 1030, 1050, 1100, 1130, 1170, 1190))
    return FormatCapped(TenthsOfMm(distance, type == 1100 && dpi == 305 ? 304.8 : dpi), width);
  switch (type) {
    case 0:
      return FormatCapped(TenthsOfMm(distance, dpi) / 10, width);
    case 955:
      return FormatDecimalPadded(InUnit(distance.Dots, 1000, dpi), width);
    case 970:
      if (distance.Dots == 1024 && pdev.Param("HDPI"_param) == 203) distance.Dots = 1022;
      return FormatDecimalPadded(TenthsOfMm(distance, dpi), width);
    case 1010:
    case 1140:
      return FormatDecimalPadded(InUnit(distance.Dots, 25.4, dpi), width);
    case 1151:
      return FormatDecimalPadded(InUnit(distance.Dots, 2540, dpi), width);
    default:
      return FormatDecimalPadded(DotsToBox(pdev, distance.Dots, distance.Horizontal()).Boxes,
                                 width);
  }
}

template <Measure kHow>
std::string InPrinterUnit(DriverPdev& pdev, int32_t dots, int32_t width) {
  return FormatDistance({pdev, dots, kHow}, width);
}

// The distance between the position in a barcode's command and the position at which the printer
// draws the barcode.
struct OriginShift {
  int32_t Across = 0;
  int32_t Along = 0;
  int32_t Extra = 0;
};

OriginShift ShiftOf(int32_t type, int32_t size, int32_t rotation, int32_t count, bool flag) {
  const bool firstHalf = IsOneOf(rotation, 0, 1);
  const bool flush = !flag && IsOneOf(rotation, 2, 3);
  if (type == "EAN13"_barcode) return {.Across = flush && rotation == 3 ? 0 : 40};
  if (type == "I2OF5"_barcode) return {.Along = flush ? 0 : 30};
  if (IsOneOf(type, "CODE39"_barcode, "CODE93"_barcode, "ITF14"_barcode)) return {.Along = 30};
  if (type >= "CODE128A"_barcode && type <= "CODE128"_barcode)
    return {.Along = flush ? 0 : rotation == 3 ? 50 : 30};
  if (IsPostnet(type)) return {.Along = firstHalf ? 2 * size : 0};
  if (IsQr(type)) return {.Along = size};
  if (type == "MSI"_barcode) return {.Along = rotation == 2 ? 10 : 30};
  if (type == "KIX"_barcode) return {.Along = firstHalf ? size : 0};
  if (AddOnDigits(type) == 2) return {.Across = flush ? 0 : 40, .Extra = 40 * count};
  return {.Across = 40, .Extra = AddOnDigits(type) == 5 ? 40 * count + 80 : 0};
}

template <int32_t Point::*kAxis>
int32_t BarcodeOrigin(int32_t type, int32_t x, int32_t y, int32_t width, int32_t size,
                      int32_t rotation, int32_t count, int32_t flag) {
  const OriginShift shift = ShiftOf(type, size, rotation, count, flag != 0);
  const int32_t length = shift.Extra - (IsQr(type) ? size : width);
  const int32_t depth = IsQr(type) ? 0 : size + shift.Along;
  const bool startsAtEdge =
      IsOneOf(type, "EAN8"_barcode, "EAN8_2"_barcode, "EAN8_5"_barcode, "UPC_E_5"_barcode);
  const Point turned[] = {{x - shift.Across, y - shift.Along},
                          {x - shift.Along, y + length},
                          {x + length, y - depth},
                          {x - depth, y - (startsAtEdge ? 0 : shift.Across)}};
  const Point origin = rotation >= 0 && rotation < 4 ? turned[rotation] : Point{x, y};
  return std::max(origin.*kAxis, 1);
}

// Adds the offset in the rotation `kForwards`, and subtracts it in the opposite rotation.
template <int kForwards>
int32_t Offset(int32_t value, int32_t offset, int32_t rotation) {
  const int32_t turns = (rotation - kForwards) & 3;
  return turns == 0 ? value + offset : turns == 2 ? value - offset : value;
}

// The height of a barcode's human-readable line, in the family that the function's name tells.
int32_t TextRoom211(int32_t type, int32_t module) {
  const int32_t small = module < 4 ? 13 : 0;
  if (IsOneOf(type, "EAN13"_barcode, "EAN8"_barcode, "BOOKLAND"_barcode))
    return -module * 329 / 100;
  if (IsOneOf(type, "UPC_A"_barcode, "UPC_E"_barcode)) return -module * 7;
  if (IsOneOf(type, "I2OF5"_barcode, "CODE39"_barcode, "CODABAR"_barcode, "MSI"_barcode,
              "EXTCODE39"_barcode))
    return 8 * module - 38 + small;
  return IsOneOf(type, "CODE128"_barcode, "CODE93"_barcode) ? 10 * module - 40 + small : 0;
}

int32_t TextRoom216(int32_t type, int32_t module, int32_t dpi) {
  if (IsOneOf(type, "EAN13"_barcode, "EAN8"_barcode, "BOOKLAND"_barcode))
    return -module * ((dpi * 10 - (dpi >= 204 ? 1000 : 0)) / 254 + 1);
  return IsOneOf(type, "UPC_A"_barcode, "UPC_E"_barcode) ? -module * 7 : 0;
}

int32_t TextRoom202(DriverPdev& pdev, int32_t type, int32_t module) {
  const auto at203Dpi = [&](int32_t boxes, int32_t times, int32_t parts) {
    return Quotient(BoxToDots(pdev, boxes, true) * times * 203, parts * pdev.Param("HDPI"_param));
  };
  if (type >= "EAN13"_barcode && type <= "UPC_E"_barcode) return at203Dpi(2, -module, 1);
  if (IsOneOf(type, "I2OF5"_barcode, "CODE128A"_barcode, "CODE128B"_barcode, "CODE128C"_barcode,
              "CODE128"_barcode, "UCC128"_barcode, "CODE93"_barcode, "EAN14"_barcode))
    return at203Dpi(5, module - 2, 2);
  const bool lower = IsOneOf(type, "CODE39"_barcode, "CODABAR"_barcode, "MSI"_barcode);
  return lower ? at203Dpi(4, module - 2, 2) : 0;
}

int32_t BarHeight(DriverPdev& pdev) {
  const int32_t height = pdev.Param("height"_param);
  const int32_t type = pdev.Param("ID"_param);
  const int32_t module = pdev.Param("xExp"_param);
  if (!(pdev.Param("Flag"_param) & 3)) return height;
  switch (pdev.Family()) {
    case 211:
      return height + TextRoom211(type, module);
    case 216:
    case 522:
      return height + TextRoom216(type, module, pdev.Param("VDPI"_param));
    case 202:
      return height + TextRoom202(pdev, type, module);
    default:
      return height;
  }
}

int32_t LinearDensity(DriverPdev& pdev) {
  return LookupMonarchRatio(pdev.Param("ID"_param), pdev.Param("xExp"_param),
                            pdev.Param("loRat"_param), pdev.Param("hiRat"_param),
                            pdev.Param("HDPI"_param));
}

int32_t MatrixDensity(DriverPdev& pdev) {
  return LookupMonarchRatio(pdev.Param("ID"_param), pdev.Param("xExp"_param),
                            pdev.Param("yExp"_param), kRatioCodeIsGiven, pdev.Param("HDPI"_param));
}

int32_t ElementWidth(DriverPdev& pdev) {
  return pdev.ElementRect.Normalized().Width();
}

int32_t ElementHeight(DriverPdev& pdev) {
  return pdev.ElementRect.Normalized().Height();
}

constexpr FunctionBinding kBindings[] = {
    Bind<InPrinterUnit<Measure::Across>>("UX"),
    Bind<InPrinterUnit<Measure::Along>>("UY"),
    Bind<InPrinterUnit<Measure::AcrossRoundedUp>>("UROUND"),
    Bind<BarcodeOrigin<&Point::X>>("PTXX"),
    Bind<BarcodeOrigin<&Point::Y>>("PTXY"),
    Bind<Offset<0>>("OFFSETX"),
    Bind<Offset<3>>("OFFSETY"),
    Bind<BarHeight>("BarHeight"),
    Bind<LinearDensity>("MonarchRatio"),
    Bind<MatrixDensity>("MonarchRatio2D"),
    Bind<ElementWidth>("ElementWidth"),
    Bind<ElementHeight>("ElementHeight"),
};

}  // namespace

std::span<const FunctionBinding> PositionFunctions() {
  return kBindings;
}

}  // namespace thermdrv
