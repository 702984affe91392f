// Paints a barcode's bitmap into a box. On the screen it is stretched exactly, and smoothed. On
// paper nothing is smoothed: a module becomes whole dots when that changes it by at most a tenth,
// or a sixth in a linear symbol, and the symbol keeps its centre. A linear symbol only gets clearly
// wider where it has room. Otherwise each edge goes to its nearest dot.
#pragma once

#include <QTransform>
#include <functional>
#include <span>

#include "model/objects/barcodes/binding/barcode_bitmap.h"

namespace orv {

// Maps the pixels of a bitmap's row or column to the dots of a printer.
class TDotAxis {
 public:
  // Stretches `pixels` over `length` dots from `start`. Modules are rounded to whole dots when that
  // changes them by at most the share `mostRounding`; a `module` of 0 is never rounded.
  TDotAxis(double start, double length, int pixels, int module, double mostRounding,
           std::span<const int> edges = {});

  // Whether modules are rounded to whole dots.
  bool IsEven() const { return FModuleDots > 0; }
  int Dot(int pixel) const;

 private:
  int DotsFor(int pixels) const;

  double FStart;
  double FScale;
  int FModule;
  int FModuleDots = 0;  // 0 when the module is not rounded
  int FFirstDot = 0;
  std::span<const int> FEdges;
  std::vector<int> FEdgeDots;
};

struct TBarsPlace {
  QRectF Box;  // on the canvas, before Turn
  QTransform Turn;
  bool IsOnPaper = false;
  int DarkZone = 0;  // pixels around the bitmap that are painted like its background
};

class ZELOBJECTSDB_EXPORT TBarsPainter {
 public:
  // Returns whether nothing else is printed in a box on the canvas, before turning.
  using THasRoom = std::function<bool(const QRectF& box)>;

  // `hasRoom` is only asked for a box that is wider than that of `place`. The bitmap has to outlive
  // the painter.
  TBarsPainter(const TBarcodeBitmap& bitmap, const TBarsPlace& place, THasRoom hasRoom);

  void Paint(QPainter& canvas, TBarColors colors) const;
  // The box that Paint covers, after turning.
  QRectF PaintedBox() const;
  // The transform for a text below the bars: it turns the text, and stretches it as rounding
  // stretches the bars.
  QTransform Following() const;
  // Returns whether linear bars still have room if a printer draws them itself, with modules of
  // whole dots, however much that changes them. `shareLeft` is the part by which they grow to the
  // left.
  bool FitsInWholeDots(double shareLeft) const;

 private:
  bool IsLinear() const { return FBitmap.Module.y == 0; }
  TDotAxis RoundedBy(double mostRounding) const;
  TDotAxis AxisAcross() const;
  bool HasRoomFor(const TDotAxis& even, double shareLeft) const;
  TRect Whole() const { return {0, 0, FBitmap.Width, FBitmap.Height}; }
  QRectF Place(const TRect& pixels) const;
  void PaintOnPaper(QPainter& canvas, const QColor& ink) const;
  void PaintOnScreen(QPainter& canvas, const QColor& ink) const;

  const TBarcodeBitmap& FBitmap;
  TBarsPlace FPlace;
  THasRoom FHasRoom;
  TDotAxis FX;  // needs the members above
  TDotAxis FY;
};

}  // namespace orv
