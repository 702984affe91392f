// Paints a barcode's bitmap into a box. On the screen it is stretched exactly, and smoothed. On
// paper nothing is smoothed: a module becomes whole dots when that changes it by at most a tenth,
// or a sixth in a linear symbol that stays on its label, and the symbol keeps its centre. Otherwise
// each edge goes to its nearest dot.
#pragma once

#include <QTransform>
#include <span>

#include "model/objects/barcodes/binding/barcode_bitmap.h"

namespace orv {

// Where the pixels of a bitmap's row or column come to lie on a printer.
class TDotAxis {
 public:
  // `pixels` are stretched over `length` dots from `start`. A `module` of 0 is never rounded, and
  // others by that share of them at most.
  TDotAxis(double start, double length, int pixels, int module, double mostRounding,
           std::span<const int> edges = {});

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

class ZELOBJECTSDB_EXPORT TBarsPainter {
 public:
  // Both boxes are on the canvas, before `turn`; that of the label is empty for none. The bitmap
  // has to outlive this.
  TBarsPainter(const TBarcodeBitmap& bitmap, const QRectF& box, const QRectF& label,
               const QTransform& turn, bool isOnPaper);

  void Paint(QPainter& canvas, TBarColors colors) const;
  // What is covered, after turning.
  QRectF PaintedBox() const { return FTurn.mapRect(Place(Whole())); }
  // For what belongs below certain bars: turns it, and stretches it as rounding has the bars.
  QTransform Following() const;

 private:
  TRect Whole() const { return {0, 0, FBitmap.Width, FBitmap.Height}; }
  QRectF Place(const TRect& pixels) const;
  void PaintOnPaper(QPainter& canvas, const QColor& ink) const;
  void PaintOnScreen(QPainter& canvas, const QColor& ink) const;

  const TBarcodeBitmap& FBitmap;
  QRectF FBox;
  QTransform FTurn;
  bool FIsOnPaper;
  TDotAxis FX;
  TDotAxis FY;
};

}  // namespace orv
