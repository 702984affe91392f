// Paints a document's printed objects into the columns of a printer's page.
#pragma once

#include <QImage>
#include <QTransform>

#include "drawing/painting/device_caps.h"

namespace orv {

class TZWDeShapeBase;
class TzelObjectsDB;
struct TzelPrintQty;

class TLabelPainter {
 public:
  // The label is turned by `deviceRotation` degrees. The document and the canvas must outlive it.
  TLabelPainter(TzelObjectsDB& label, const TzelPrintQty& qty, int deviceRotation,
                QPainter& canvas);

  int Columns() const { return FColumns; }
  // Paints the label in this column, with the values that the document has now.
  void Paint(int column);

 private:
  void PaintLayers(QPainter& canvas, QPoint corner) const;
  void PaintShape(QPainter& canvas, TZWDeShapeBase& shape) const;

  TzelObjectsDB& FLabel;
  QPainter& FCanvas;
  TzelDeviceCapsInfo FDeviceCapsInfo;
  double FZoom;
  int FColumns;
  // The label's size in dots, which need not be square.
  QSize FLabelSize;
  QPointF FMargin;
  double FColumnPitch;
  // Maps the zoomed document to dots, counted from the label's corner on the paper.
  QTransform FToPaper;
  QImage FPicture;  // null except in transparent mode
};

}  // namespace orv
