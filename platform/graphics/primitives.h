// The geometry and the raster operations that the graphics engine shares with programs and drivers.
// Positions are printer dots from the top left corner of the printable area.
#pragma once

#include <algorithm>
#include <cstdint>
#include <span>
#include <vector>

namespace platform {

struct POINTL {
  int32_t x = 0, y = 0;
  bool operator==(const POINTL&) const = default;
};

struct SIZEL {
  int32_t cx = 0, cy = 0;
  bool operator==(const SIZEL&) const = default;
};

// Right and bottom are exclusive.
struct RECTL {
  int32_t left = 0, top = 0, right = 0, bottom = 0;

  int32_t Width() const { return right - left; }
  int32_t Height() const { return bottom - top; }
  bool IsEmpty() const { return right <= left || bottom <= top; }
  bool Contains(const RECTL& other) const {
    return left <= other.left && top <= other.top && right >= other.right && bottom >= other.bottom;
  }
  RECTL Intersected(const RECTL& other) const {
    return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
            std::min(bottom, other.bottom)};
  }
  bool operator==(const RECTL&) const = default;
};

// Fixed point with four fractional bits.
using FIX = int32_t;
inline constexpr int kFixShift = 4;
inline constexpr FIX kFixOne = 1 << kFixShift;

struct POINTFIX {
  FIX x = 0, y = 0;
  bool operator==(const POINTFIX&) const = default;
};

// Red is in the low byte.
using COLORREF = uint32_t;
inline constexpr COLORREF kBlack = 0x000000;
inline constexpr COLORREF kWhite = 0xFFFFFF;

enum PathFlag : uint32_t {
  PD_BEGINSUBPATH = 0x1,  // the first point begins a figure
  PD_ENDSUBPATH = 0x2,
  PD_CLOSEFIGURE = 0x8,  // a line connects the end of the figure with its first point
  // Except for the first point, they are in groups of two control points and an end point.
  PD_BEZIERS = 0x10,
};

// Consecutive lines or curves of a figure. A figure of lines only is always a single run.
struct PathRun {
  uint32_t flags = 0;  // PathFlag
  uint32_t First = 0;
  uint32_t Count = 0;
};

// Figures of lines and cubic curves. Each figure begins with MoveTo.
class PATHOBJ {
 public:
  void MoveTo(POINTFIX point) {
    FRuns.push_back({PD_BEGINSUBPATH | PD_ENDSUBPATH, uint32_t(FPoints.size()), 1});
    FPoints.push_back(point);
  }
  void LineTo(POINTFIX point) { Append(0, {&point, 1}); }
  void CurveTo(POINTFIX control1, POINTFIX control2, POINTFIX end) {
    const POINTFIX points[] = {control1, control2, end};
    Append(PD_BEZIERS, points);
  }
  void CloseFigure() {
    if (!FRuns.empty()) FRuns.back().flags |= PD_CLOSEFIGURE;
  }
  // Adds a rectangle as drivers recognise it: four points in whole dots, the first edge horizontal.
  void AddRectangle(const RECTL& rect) {
    MoveTo({rect.left * kFixOne, rect.top * kFixOne});
    LineTo({rect.right * kFixOne, rect.top * kFixOne});
    LineTo({rect.right * kFixOne, rect.bottom * kFixOne});
    LineTo({rect.left * kFixOne, rect.bottom * kFixOne});
    CloseFigure();
  }
  void Reserve(size_t points) { FPoints.reserve(points); }

  std::span<const PathRun> Runs() const { return FRuns; }
  std::span<const POINTFIX> Points() const { return FPoints; }
  std::span<const POINTFIX> Points(const PathRun& run) const {
    return Points().subspan(run.First, run.Count);
  }

 private:
  void Append(uint32_t kind, std::span<const POINTFIX> points) {
    if (FRuns.empty()) MoveTo({});
    PathRun& last = FRuns.back();
    if (last.Count == 1 && (last.flags & PD_BEGINSUBPATH)) {
      last.flags |= kind;
    } else if ((last.flags & PD_BEZIERS) != kind) {
      last.flags &= ~PD_ENDSUBPATH;
      FRuns.push_back({kind | PD_ENDSUBPATH, uint32_t(FPoints.size()), 0});
    }
    FRuns.back().Count += uint32_t(points.size());
    FPoints.insert(FPoints.end(), points.begin(), points.end());
  }

  std::vector<PathRun> FRuns;
  std::vector<POINTFIX> FPoints;
};

enum FillRule : uint32_t { FP_ALTERNATEMODE = 1, FP_WINDINGMODE = 2 };

enum LineJoin : uint32_t { JOIN_ROUND, JOIN_BEVEL, JOIN_MITER };
enum LineCap : uint32_t { ENDCAP_ROUND, ENDCAP_SQUARE, ENDCAP_BUTT };
enum LineFlag : uint32_t { LA_GEOMETRIC = 0x1 };

struct LINEATTRS {
  uint32_t fl = LA_GEOMETRIC;  // without this flag, the line is cosmetic: always one dot wide
  LineJoin iJoin = JOIN_MITER;
  LineCap iEndCap = ENDCAP_BUTT;
  float elWidth = 1;       // before the transform
  float eMiterLimit = 10;  // the longest mitre in line widths
  // Lengths of dashes and gaps in turn, before the transform; empty for a solid line.
  std::vector<float> pstyle;
  float elStyleState = 0;  // how far into the dashes the line begins
};

// Maps (x, y) to (x eM11 + y eM21, x eM12 + y eM22).
struct XFORMOBJ {
  float eM11 = 1, eM12 = 0, eM21 = 0, eM22 = 1;
};

// How a pen's colour P combines with the colour D that is there. Less one, the value is a truth
// table whose bit 2 P + D is the result.
enum Rop2 : uint8_t {
  R2_BLACK = 1,
  R2_NOTMERGEPEN,
  R2_MASKNOTPEN,
  R2_NOTCOPYPEN,
  R2_MASKPENNOT,
  R2_NOT,
  R2_XORPEN,
  R2_NOTMASKPEN,
  R2_MASKPEN,
  R2_NOTXORPEN,
  R2_NOP,
  R2_MERGENOTPEN,
  R2_COPYPEN,
  R2_MERGEPENNOT,
  R2_MERGEPEN,
  R2_WHITE,
};

}  // namespace platform
