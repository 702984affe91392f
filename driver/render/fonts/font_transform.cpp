#include "driver/render/fonts/font_transform.h"

#include <algorithm>

#include "driver/modeldb/fonts/font_metrics.h"
#include "driver/render/device/units.h"

namespace thermdrv {
namespace {

using platform::POINTL;

int32_t QuadrantOf(POINTL baseline) {
  const bool aboveDiagonal = baseline.y <= baseline.x;
  const bool belowOtherDiagonal = baseline.y >= -baseline.x;
  if (aboveDiagonal) return belowOtherDiagonal ? 0 : 1;
  return belowOtherDiagonal ? 3 : 2;
}

FontScale Snapped(FontScale scale, std::span<const uint8_t> expansions) {
  return FontScale(NearestExpansion(scale.Rounded(), expansions) * FontScale::kOne);
}

void KeepAboveSmallestSize(FontTransform& transform) {
  const DeviceFont& font = transform.Font;
  if (font.Width > 0 && transform.X.Of(font.Width) < font.MinHeight)
    transform.X = FontScale::Reaching(font.MinHeight, font.Width);
  const int32_t em = font.Height - font.IntLeading;
  if (em > 0 && transform.Y.Of(em) < 1)
    transform.Y = FontScale::Reaching(std::max<int32_t>(font.MinHeight, 1), em);
}

bool IsMeasuringSize(const FontTransform& transform) {
  constexpr int32_t kMeasuringEm = 1000;
  const DeviceFont& font = transform.Font;
  const int32_t em = (font.Height - font.IntLeading) * transform.X.Rounded() / transform.Divisor;
  return em >= kMeasuringEm - font.Height && em <= kMeasuringEm + font.Height;
}

void FitToFont(FontTransform& transform, FontUse use) {
  const DeviceFont& font = transform.Font;
  if (font.VectorFont) {
    KeepAboveSmallestSize(transform);
  } else if (use == FontUse::Query && IsMeasuringSize(transform)) {
    transform.X = FontScale(transform.X.Rounded() * FontScale::kOne);
    transform.Y = FontScale(transform.Y.Rounded() * FontScale::kOne);
  } else {
    transform.X = Snapped(transform.X, font.XExpansions);
    transform.Y = Snapped(transform.Y, font.YExpansions);
  }
}

}  // namespace

POINTL FontTransform::Apply(int32_t x, int32_t y) const {
  const int32_t along = X.Of(x), down = Y.Of(y);
  const POINTL turned[] = {{along, down}, {down, -along}, {-along, -down}, {-down, along}};
  return turned[Rotation];
}

const DeviceFontMetrics* FindFace(const DriverPdev& pdev, uint32_t face) {
  const std::vector<DeviceFontMetrics>& faces = pdev.Model->FontMetrics;
  return face >= 1 && face <= faces.size() ? &faces[face - 1] : nullptr;
}

std::optional<FontTransform> ComputeFontTransform(DriverPdev& pdev, uint32_t face,
                                                  const platform::XFORMOBJ& toPage, FontUse use) {
  const DeviceFontMetrics* const metrics = FindFace(pdev, face);
  const DeviceFont* const font = metrics ? GetModelFont(pdev, metrics->ModelFont + 1) : nullptr;
  if (!font) {
    platform::SetLastError(platform::ERROR_INVALID_PARAMETER);
    return std::nullopt;
  }
  const POINTL along = XFORMOBJ_bApplyXform(toPage, {FontScale::kOne, 0});
  const POINTL down = XFORMOBJ_bApplyXform(toPage, {0, FontScale::kOne});
  FontTransform transform = {.Face = *metrics,
                             .Font = *font,
                             .Divisor = std::max(pdev.Param("FontDivisor"_param), 1),
                             .Rotation = QuadrantOf(along),
                             .X = FontScale(IntHypot(along.x, along.y)),
                             .Y = FontScale(IntHypot(down.x, down.y))};
  FitToFont(transform, use);
  return transform;
}

}  // namespace thermdrv
