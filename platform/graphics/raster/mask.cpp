#include "platform/graphics/raster/mask.h"

#include <cairo.h>

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>
#include <memory>
#include <new>
#include <numbers>

#include "base/late_function.h"

namespace platform {
namespace {

// Loads cairo only when it is needed. Programs load this library when they start, but few of them
// print through a driver.
#define ORV_CAIRO_FUNCTION(function) ORV_LATE_FUNCTION("libcairo.so.2", function)
ORV_CAIRO_FUNCTION(cairo_close_path)
ORV_CAIRO_FUNCTION(cairo_create)
ORV_CAIRO_FUNCTION(cairo_curve_to)
ORV_CAIRO_FUNCTION(cairo_destroy)
ORV_CAIRO_FUNCTION(cairo_fill)
ORV_CAIRO_FUNCTION(cairo_format_stride_for_width)
ORV_CAIRO_FUNCTION(cairo_image_surface_create_for_data)
ORV_CAIRO_FUNCTION(cairo_line_to)
ORV_CAIRO_FUNCTION(cairo_move_to)
ORV_CAIRO_FUNCTION(cairo_set_antialias)
ORV_CAIRO_FUNCTION(cairo_set_dash)
ORV_CAIRO_FUNCTION(cairo_set_fill_rule)
ORV_CAIRO_FUNCTION(cairo_set_line_cap)
ORV_CAIRO_FUNCTION(cairo_set_line_join)
ORV_CAIRO_FUNCTION(cairo_set_line_width)
ORV_CAIRO_FUNCTION(cairo_set_matrix)
ORV_CAIRO_FUNCTION(cairo_set_miter_limit)
ORV_CAIRO_FUNCTION(cairo_set_tolerance)
ORV_CAIRO_FUNCTION(cairo_status)
ORV_CAIRO_FUNCTION(cairo_stroke)
ORV_CAIRO_FUNCTION(cairo_surface_destroy)
ORV_CAIRO_FUNCTION(cairo_surface_flush)
#undef ORV_CAIRO_FUNCTION

// The size of a tile, because cairo supports at most 32,767 dots in each direction.
constexpr int kTileWidth = 32000;
constexpr int kTileHeight = 4096;
// A small shift, so that an edge through the middle of a dot is treated as in Qt: it counts as
// lying just behind the middle.
constexpr double kTieBreak = 1.0 / 64;
// A limit that is well within the range of cairo's fixed-point numbers.
constexpr double kMaxLineWidth = 1 << 20;
constexpr double kCurveTolerance = 0.2;

// Reverses the bits of each byte, because cairo stores the leftmost dot in the lowest bit.
void MirrorBytes(std::vector<uint8_t>& bytes) {
  static_assert(std::endian::native == std::endian::little);
  for (size_t i = 0; i < bytes.size(); i += sizeof(uint32_t)) {
    uint32_t word;
    std::memcpy(&word, &bytes[i], sizeof word);
    word = (word & 0x55555555) << 1 | (word >> 1 & 0x55555555);
    word = (word & 0x33333333) << 2 | (word >> 2 & 0x33333333);
    word = (word & 0x0F0F0F0F) << 4 | (word >> 4 & 0x0F0F0F0F);
    std::memcpy(&bytes[i], &word, sizeof word);
  }
}

void AddPath(cairo_t* cairo, const PATHOBJ& path, POINTL corner) {
  const auto x = [&](POINTFIX p) { return double(p.x) / kFixOne - corner.x + kTieBreak; };
  const auto y = [&](POINTFIX p) { return double(p.y) / kFixOne - corner.y + kTieBreak; };
  for (const PathRun& run : path.Runs()) {
    std::span<const POINTFIX> p = path.Points(run);
    if (run.flags & PD_BEGINSUBPATH) {
      cairo_move_to(cairo, x(p[0]), y(p[0]));
      p = p.subspan(1);
    }
    if (run.flags & PD_BEZIERS) {
      for (; p.size() >= 3; p = p.subspan(3))
        cairo_curve_to(cairo, x(p[0]), y(p[0]), x(p[1]), y(p[1]), x(p[2]), y(p[2]));
    } else {
      for (const POINTFIX point : p) cairo_line_to(cairo, x(point), y(point));
    }
    if (run.flags & PD_CLOSEFIGURE) cairo_close_path(cairo);
  }
}

template <typename Draw>
Mask RasterizeTile(const PATHOBJ& path, const RECTL& tile, const Draw& draw) {
  Mask mask{tile, cairo_format_stride_for_width(CAIRO_FORMAT_A1, tile.Width()), {}};
  mask.Bits.resize(size_t(mask.Stride) * tile.Height());
  cairo_surface_t* const surface = cairo_image_surface_create_for_data(
      mask.Bits.data(), CAIRO_FORMAT_A1, tile.Width(), tile.Height(), mask.Stride);
  const std::unique_ptr<cairo_t, void (*)(cairo_t*)> cairo(cairo_create(surface), cairo_destroy);
  cairo_surface_destroy(surface);
  cairo_set_antialias(cairo.get(), CAIRO_ANTIALIAS_NONE);
  cairo_set_tolerance(cairo.get(), kCurveTolerance);
  AddPath(cairo.get(), path, {tile.left, tile.top});
  draw(cairo.get());
  cairo_surface_flush(surface);
  if (cairo_status(cairo.get()) == CAIRO_STATUS_NO_MEMORY) throw std::bad_alloc();
  MirrorBytes(mask.Bits);
  return mask;
}

template <typename Draw>
void Rasterize(const PATHOBJ& path, const RECTL& area, const MaskCallback& use, const Draw& draw) {
  if (area.IsEmpty()) return;
  for (int top = area.top; top < area.bottom; top += kTileHeight) {
    for (int left = area.left / 8 * 8; left < area.right; left += kTileWidth) {
      const RECTL tile{left, top, std::min(left + kTileWidth, area.right),
                       std::min(top + kTileHeight, area.bottom)};
      use(RasterizeTile(path, tile, draw));
    }
  }
}

// Returns the smallest and largest factor by which the transform stretches a length.
std::pair<double, double> StretchRange(const XFORMOBJ& m) {
  const double turning = std::hypot(m.eM11 + m.eM22, m.eM12 - m.eM21) / 2;
  const double mirroring = std::hypot(m.eM11 - m.eM22, m.eM12 + m.eM21) / 2;
  return {std::abs(turning - mirroring), turning + mirroring};
}

// A pen in cairo's terms.
struct Nib {
  double Width = 1;
  XFORMOBJ Transform;
  double DashScale = 1;
};

Nib NibOf(const LINEATTRS& line, const XFORMOBJ& transform) {
  if (!(line.fl & LA_GEOMETRIC)) return {};
  const auto [least, greatest] = StretchRange(transform);
  // With this form of the condition, NaN gives a line of one dot.
  if (!(line.elWidth * greatest > 1 && least > 0)) return {1, {}, greatest > 0 ? greatest : 1};
  return {std::min(std::max<double>(line.elWidth, 1 / least), kMaxLineWidth / greatest), transform};
}

void SetDashes(cairo_t* cairo, const LINEATTRS& line, const Nib& nib) {
  std::vector<double> dashes;
  double period = 0;
  for (const float length : line.pstyle)
    period += dashes.emplace_back(std::max(length * nib.DashScale, 0.0));
  // Dashes smaller than a dot would take a long time and look like a solid line.
  if (period * StretchRange(nib.Transform).second >= 1)
    cairo_set_dash(cairo, dashes.data(), int(dashes.size()), line.elStyleState * nib.DashScale);
}

}  // namespace

RECTL FillBounds(const PATHOBJ& path) {
  if (path.Points().empty()) return {};
  POINTFIX low = path.Points().front(), high = low;
  for (const POINTFIX point : path.Points()) {
    low = {std::min(low.x, point.x), std::min(low.y, point.y)};
    high = {std::max(high.x, point.x), std::max(high.y, point.y)};
  }
  const auto roundUp = [](FIX value) { return (value >> kFixShift) + (value % kFixOne != 0); };
  return {low.x >> kFixShift, low.y >> kFixShift, roundUp(high.x), roundUp(high.y)};
}

RECTL StrokeBounds(const PATHOBJ& path, const LINEATTRS& line, const XFORMOBJ& transform) {
  if (path.Points().empty()) return {};
  const Nib nib = NibOf(line, transform);
  const double corner =
      std::max<double>(std::numbers::sqrt2, line.iJoin == JOIN_MITER ? line.eMiterLimit : 0);
  const double reach = nib.Width / 2 * StretchRange(nib.Transform).second * corner;
  const int margin = int(std::min(reach, kMaxLineWidth)) + 2;
  const RECTL inner = FillBounds(path);
  return {inner.left - margin, inner.top - margin, inner.right + margin, inner.bottom + margin};
}

void RasterizeFill(const PATHOBJ& path, FillRule rule, const RECTL& area, const MaskCallback& use) {
  Rasterize(path, area.Intersected(FillBounds(path)), use, [rule](cairo_t* cairo) {
    cairo_set_fill_rule(
        cairo, rule == FP_WINDINGMODE ? CAIRO_FILL_RULE_WINDING : CAIRO_FILL_RULE_EVEN_ODD);
    cairo_fill(cairo);
  });
}

void RasterizeStroke(const PATHOBJ& path, const LINEATTRS& line, const XFORMOBJ& transform,
                     const RECTL& area, const MaskCallback& use) {
  static constexpr cairo_line_join_t kJoins[] = {CAIRO_LINE_JOIN_ROUND, CAIRO_LINE_JOIN_BEVEL,
                                                 CAIRO_LINE_JOIN_MITER};
  static constexpr cairo_line_cap_t kCaps[] = {CAIRO_LINE_CAP_ROUND, CAIRO_LINE_CAP_SQUARE,
                                               CAIRO_LINE_CAP_BUTT};
  const Nib nib = NibOf(line, transform);
  Rasterize(path, area.Intersected(StrokeBounds(path, line, transform)), use, [&](cairo_t* cairo) {
    const XFORMOBJ& m = nib.Transform;
    const cairo_matrix_t matrix{m.eM11, m.eM12, m.eM21, m.eM22, 0, 0};
    cairo_set_matrix(cairo, &matrix);
    cairo_set_line_width(cairo, nib.Width);
    cairo_set_line_join(cairo, kJoins[line.iJoin]);
    cairo_set_line_cap(cairo, kCaps[line.iEndCap]);
    cairo_set_miter_limit(cairo, line.eMiterLimit);
    SetDashes(cairo, line, nib);
    cairo_stroke(cairo);
  });
}

}  // namespace platform
