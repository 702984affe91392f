#include "driver/render/fonts/font_queries.h"

#include <algorithm>
#include <cmath>

#include "base/fixed_text.h"
#include "driver/render/device/find_pdev.h"
#include "driver/render/fonts/font_transform.h"
#include "driver/render/fonts/glyph_sets.h"

namespace thermdrv {
namespace {

using namespace platform;

// Advances are scaled in this precision to avoid rounding errors.
constexpr int32_t kFineUnit = 4096;

// Returns the table with this number, counted from 1, or null.
template <typename Table>
const Table* FindTable(const std::vector<Table>& tables, int number) {
  return number >= 1 && number <= std::ssize(tables) ? &tables[number - 1] : nullptr;
}

// Returns the width of a glyph in dots, without expansion.
int32_t GlyphWidth(const PrinterModel& model, const DeviceFont& font, HGLYPH glyph) {
  if (font.Unicode == 0) {
    const ProportTable* const table = FindTable(model.ProportTables, font.ProportTable);
    const bool hasMap = FindTable(model.CharMaps, font.CharMap + 1);
    return table && hasMap ? table->Widths[(glyph & 0xFF) + 1] : font.Width;
  }
  const auto* const table = FindTable(model.UnicodeProportTables, font.ProportTable);
  if (!table) return font.Width;
  if (const auto position = GlyphPosition(font.Unicode, static_cast<char16_t>(glyph)))
    return table->Widths[*position + 1];
  return font.DBCharWidth != 0 ? font.DBCharWidth : font.Width;
}

// Converts a width to the page. `fineLength` is the length of kFineUnit dots there.
FIX Advance(const FontTransform& transform, int32_t fineLength, int32_t width) {
  const int64_t exact = int64_t{fineLength} * kFixOne * width / kFineUnit;
  return static_cast<FIX>(((exact + kFixOne / 2) & -kFixOne) / transform.Divisor);
}

FIX AdvanceWidth(const FontTransform& transform, int32_t width) {
  return Advance(transform, transform.X.Of(kFineUnit * transform.Face.XExpansion), width);
}

GLYPHDATA GlyphData(const PrinterModel& model, const FontTransform& transform, HGLYPH glyph) {
  const int32_t width = GlyphWidth(model, transform.Font, glyph);
  const POINTL direction = transform.Apply(kFineUnit * transform.Face.XExpansion, 0);
  const FIX advance = AdvanceWidth(transform, width);
  return {.hg = glyph,
          .fxD = advance,
          .fxAB = advance,
          .fxInkTop = transform.Y.Of(transform.Face.rclFontBox.top) * kFixOne,
          .fxInkBottom = transform.Y.Of(transform.Face.rclFontBox.bottom) * kFixOne,
          .ptqD = {Advance(transform, direction.x, width), Advance(transform, direction.y, width)}};
}

int32_t MulDiv(int64_t a, int64_t b, int64_t divisor) {
  return divisor > 0 ? static_cast<int32_t>((a * b + divisor / 2) / divisor) : 0;
}

// Returns the usual space between the lines of a proportional face, in points.
int32_t UsualLeading(uint8_t family, int32_t points) {
  constexpr uint8_t kRoman = 0x10, kSwiss = 0x20;
  if (family & kRoman) return 2;
  if (family & kSwiss) return points <= 12 ? 2 : points < 14 ? 3 : 4;
  return MulDiv(points, 196, 1000);
}

// Returns the space between the lines in dots, without the part that the face already includes.
int32_t ExternalLeading(const DeviceFontMetrics& face, int32_t em, int32_t resolution) {
  constexpr int32_t kPointsPerInch = 72;
  const int32_t points =
      UsualLeading(face.jWinPitchAndFamily, MulDiv(em, kPointsPerInch, resolution));
  const int32_t spare = face.rclFontBox.top - face.fwdUnitsPerEm - face.rclFontBox.bottom;
  return std::max(MulDiv(points, resolution, kPointsPerInch) -
                      std::max(MulDiv(spare, em, face.fwdUnitsPerEm), 0),
                  0);
}

FD_DEVICEMETRICS DeviceMetrics(DriverPdev& pdev, const FontTransform& transform) {
  constexpr uint32_t kFixedPitchType = 0x1F, kUprightType = 0x1B, kTurnedType = 0x1C;
  constexpr POINTE kDirections[] = {{1, 0}, {0, -1}, {-1, 0}, {0, 1}};
  const DeviceFontMetrics& face = transform.Face;
  const auto& box = face.rclFontBox;
  const bool fixed = face.jWinPitchAndFamily & 1;
  const POINTE base = kDirections[transform.Rotation];
  const POINTE up = kDirections[(transform.Rotation + 1) % 4];
  const int32_t em = std::abs(transform.Y.Of(face.fwdUnitsPerEm));
  const int32_t widest = std::abs(transform.X.Of(face.fwdMaxCharInc));
  const int32_t descent =
      std::max(std::abs(box.bottom) + (fixed ? face.fwdUnitsPerEm - box.top + box.bottom : 0), 0);
  const float xs = transform.X.AsFloat(), ys = transform.Y.AsFloat();
  return {.flRealizedType = fixed                         ? kFixedPitchType
                            : transform.Rotation % 2 == 0 ? kUprightType
                                                          : kTurnedType,
          .pteBase = base,
          .pteSide = up,
          .lD = fixed ? widest : 0,
          .fxMaxAscender = std::abs(transform.Y.Of(box.top)) * kFixOne,
          .fxMaxDescender = transform.Y.Of(descent) * kFixOne,
          .ptlUnderline1 = transform.Apply(0, -face.fwdUnderscorePosition),
          .ptlStrikeOut = transform.Apply(0, -face.fwdStrikeoutPosition),
          .ptlULThickness = transform.Apply(0, face.fwdUnderscoreSize),
          .ptlSOThickness = transform.Apply(0, face.fwdUnderscoreSize),
          .cxMax = widest,
          .cyMax = em,
          .cjGlyphMax = em,
          .fdxQuantized = {base.x * xs, -up.x * ys, base.y * xs, -up.y * ys},
          .lNonLinearExtLeading =
              fixed ? 0 : ExternalLeading(face, em, pdev.Param("VDPI"_param)) * kFixOne};
}

}  // namespace

int32_t DrvQueryFont(DHPDEV handle, uint32_t face, IFIMETRICS* metrics) {
  const DriverPdev* const pdev = FindPdev(handle);
  if (!pdev) return 0;
  if (face == 0) return static_cast<int32_t>(pdev->Model->FontMetrics.size());
  const DeviceFontMetrics* const found = FindFace(*pdev, face);
  if (!found) return Fail(ERROR_INVALID_PARAMETER);
  *metrics = {.FaceName = std::u16string(base::TextOf(found->FaceName)),
              .flInfo = found->flInfo,
              .usWinWeight = found->usWinWeight,
              .fsSelection = found->fsSelection,
              .jWinCharSet = found->jWinCharSet,
              .jWinPitchAndFamily = found->jWinPitchAndFamily,
              .fwdUnitsPerEm = found->fwdUnitsPerEm,
              .fwdWinAscender = found->fwdWinAscender,
              .fwdWinDescender = found->fwdWinDescender,
              .fwdAveCharWidth = found->fwdAveCharWidth,
              .fwdMaxCharInc = found->fwdMaxCharInc,
              .wcDefaultChar = found->wcDefaultChar};
  return 1;
}

const FD_GLYPHSET* DrvQueryFontTree(DHPDEV handle, uint32_t face, uint32_t mode) {
  const DriverPdev* const pdev = FindPdev(handle);
  const DeviceFontMetrics* const found = pdev ? FindFace(*pdev, face) : nullptr;
  if (found && mode == QFT_GLYPHSET)
    return &GlyphSetOf(pdev->Model->Fonts[found->ModelFont].Unicode, found->jWinCharSet);
  // The driver's fonts have no kerning pairs, so asking for them is no error.
  if (!found || mode != QFT_KERNPAIRS) SetLastError(ERROR_INVALID_PARAMETER);
  return nullptr;
}

int32_t DrvQueryFontData(DHPDEV handle, const FONTOBJ& font, uint32_t mode, HGLYPH glyph,
                         GLYPHDATA* glyphData, FD_DEVICEMETRICS* deviceMetrics) {
  DriverPdev* const pdev = FindPdev(handle);
  if (!pdev) return FD_ERROR;
  const auto transform = ComputeFontTransform(*pdev, font.iFace, font.Xform, FontUse::Query);
  if (!transform) return FD_ERROR;
  switch (mode) {
    case QFD_GLYPHANDBITMAP:
      if (glyphData) *glyphData = GlyphData(*pdev->Model, *transform, glyph);
      return 0;  // the size of its bitmap, as no glyph has one
    case QFD_MAXEXTENTS:
      if (deviceMetrics) *deviceMetrics = DeviceMetrics(*pdev, *transform);
      return sizeof(FD_DEVICEMETRICS);
    default:
      return FD_ERROR;
  }
}

bool DrvQueryAdvanceWidths(DHPDEV handle, const FONTOBJ& font, uint32_t mode,
                           std::span<const HGLYPH> glyphs, std::span<FIX> widths) {
  DriverPdev* const pdev = FindPdev(handle);
  if (!pdev || (mode != QAW_GETWIDTHS && mode != QAW_GETEASYWIDTHS))
    return Fail(ERROR_INVALID_PARAMETER);
  if (glyphs.empty()) return true;
  const auto transform = ComputeFontTransform(*pdev, font.iFace, font.Xform, FontUse::Query);
  if (!transform) return false;
  std::ranges::transform(glyphs, widths.begin(), [&](HGLYPH glyph) {
    return AdvanceWidth(*transform, GlyphWidth(*pdev->Model, transform->Font, glyph));
  });
  return true;
}

int32_t DrvGetGlyphMode(DHPDEV, const FONTOBJ&) {
  return FO_GLYPHBITS;
}

}  // namespace thermdrv
