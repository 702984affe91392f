#include "platform/graphics/context/substitution.h"

#include <cmath>
#include <ranges>

#include "platform/graphics/raster/color.h"
#include "platform/graphics/raster/mask.h"

namespace platform {
namespace {

template <typename... Cases>
struct Overloaded : Cases... {
  using Cases::operator()...;
};
template <typename... Cases>
Overloaded(Cases...) -> Overloaded<Cases...>;

// The dots that later drawing calls may have covered.
class Overpainted {
 public:
  explicit Overpainted(const RECTL& page) : FPage(page), FStride(page.right / kWordDots + 1) {}

  void Add(const RECTL& rect) {
    FWords.resize(size_t(FStride) * FPage.bottom);
    AnyWord(rect, [](uint64_t& word, uint64_t dots) {
      word |= dots;
      return false;
    });
  }
  bool Touches(const RECTL& rect) {
    return !FWords.empty() &&
           AnyWord(rect, [](uint64_t word, uint64_t dots) { return (word & dots) != 0; });
  }

 private:
  static constexpr int kWordDots = 64;

  template <typename Test>
  bool AnyWord(const RECTL& rect, const Test& test) {
    const RECTL area = rect.Intersected(FPage);
    if (area.IsEmpty()) return false;
    const int first = area.left / kWordDots, last = (area.right - 1) / kWordDots;
    for (int y = area.top; y < area.bottom; ++y) {
      for (int column = first; column <= last; ++column) {
        uint64_t dots = ~uint64_t(0);
        if (column == last) dots >>= kWordDots - 1 - (area.right - 1) % kWordDots;
        if (column == first) dots &= ~uint64_t(0) << area.left % kWordDots;
        if (test(FWords[size_t(y) * FStride + column], dots)) return true;
      }
    }
    return false;
  }

  const RECTL FPage;
  const int FStride;
  std::vector<uint64_t> FWords;  // empty until an area is added
};

bool IsSolidBlack(const Brush& brush) {
  return brush.Mix == R2_BLACK || (brush.Mix == R2_COPYPEN && brush.Color == kBlack &&
                                   brush.Alpha == kOpaque && !brush.Pattern);
}

bool OnlyAddsBlack(const DrawingCall& call) {
  return std::visit(Overloaded{[](const RectFill& fill) { return IsSolidBlack(fill.Fill); },
                               [](const PathFill& fill) { return IsSolidBlack(fill.Fill); },
                               [](const Stroke& stroke) {
                                 return IsSolidBlack(stroke.Outline.Ink) && !stroke.Fill;
                               },
                               [](const PictureCopy&) { return false; },
                               [](const TextOutput& text) { return text.Content.Color == kBlack; }},
                    call.What);
}

// Returns whether `test` is true for all segments of a path. A path with curves always fails.
template <typename Test>
bool AllSegments(const PATHOBJ& path, const Test& test) {
  return std::ranges::all_of(path.Runs(), [&](const PathRun& run) {
    if (run.flags & PD_BEZIERS) return false;
    const std::span<const POINTFIX> points = path.Points(run);
    for (size_t i = 1; i < points.size(); ++i)
      if (!test(points[i - 1], points[i])) return false;
    return !(run.flags & PD_CLOSEFIGURE) || test(points.back(), points.front());
  });
}

// Returns the pen's width in dots. Returns nullopt when the width depends on the direction.
std::optional<int> PlainWidth(const Pen& pen) {
  constexpr float kMaxWidth = 1 << 15;
  const XFORMOBJ& m = pen.Transform;
  if (!(pen.Line.fl & LA_GEOMETRIC)) return 1;
  const float width = pen.Line.elWidth * m.eM11;
  if (m.eM12 != 0 || m.eM21 != 0 || m.eM11 != m.eM22 || !(width >= 0 && width < kMaxWidth))
    return std::nullopt;
  return std::max(int(std::ceil(width)), 1);
}

// Returns the rectangle extended by the dots of a line of this width, whatever its ends look like.
RECTL Widened(const RECTL& rect, int width) {
  const int before = width / 2, after = before + 1;
  return {rect.left - before, rect.top - before, rect.right + after, rect.bottom + after};
}

RECTL SegmentBounds(POINTFIX a, POINTFIX b) {
  return {std::min(a.x, b.x) >> kFixShift, std::min(a.y, b.y) >> kFixShift,
          (std::max(a.x, b.x) + kFixOne - 1) >> kFixShift,
          (std::max(a.y, b.y) + kFixOne - 1) >> kFixShift};
}

bool MustStayOnBand(const DrawingCall& call, Overpainted& later) {
  if (std::holds_alternative<RectFill>(call.What) || std::holds_alternative<PathFill>(call.What))
    return OnlyAddsBlack(call) && later.Touches(call.Bounds);
  if (const auto* const text = std::get_if<TextOutput>(&call.What)) {
    // Without outlines, only the printer can draw the text. A barcode is an example.
    const PATHOBJ& outlines = text->Content.Outlines;
    return !outlines.Points().empty() && later.Touches(FillBounds(outlines));
  }
  const auto* const stroke = std::get_if<Stroke>(&call.What);
  if (!stroke) return false;

  const std::optional<int> width = PlainWidth(stroke->Outline);
  if (!width) return true;
  if (stroke->Fill) return later.Touches(call.Bounds);
  // Anything that is drawn inside a frame does not touch its lines.
  return !AllSegments(stroke->Area.Path, [&](POINTFIX a, POINTFIX b) {
    return !later.Touches(Widened(SegmentBounds(a, b), *width));
  });
}

}  // namespace

void KeepOverpaintedOnBand(std::span<DrawingCall> calls, const RECTL& page) {
  Overpainted later(page);
  for (DrawingCall& call : std::views::reverse(calls)) {
    call.StaysOnBand = MustStayOnBand(call, later);
    if (!OnlyAddsBlack(call)) later.Add(call.Bounds.Intersected(call.Clip->Bounds()));
  }
}

std::optional<RECTL> UprightStrokeBounds(const PATHOBJ& path, const Pen& pen) {
  const std::optional<int> width = PlainWidth(pen);
  if (!width || !AllSegments(path, [](POINTFIX a, POINTFIX b) { return a.x == b.x || a.y == b.y; }))
    return std::nullopt;
  return Widened(FillBounds(path), *width);
}

}  // namespace platform
