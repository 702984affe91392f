// Draws a part of the label roll to scale, with the dimensions that dialogs show.
#pragma once

#include <QWidget>

#include "packages/framework/page/page_geometry.h"
#include "zelcorepluginframework_export.h"

namespace orv {

class ZELCOREPLUGINFRAMEWORK_EXPORT TPageDiagram : public QWidget {
 public:
  using QWidget::QWidget;

  // `start` is the position on a label at which printing begins, in millimetres.
  void Show(const TPageGeometry& geometry, int columns, QPointF start, bool isLandscape);
  QSize sizeHint() const override { return {320, 330}; }
  QSize minimumSizeHint() const override { return {220, 180}; }

 protected:
  void paintEvent(QPaintEvent* event) override;

 private:
  void DrawLabels(QPainter& painter, const QRectF& roll, double scale) const;
  // Draws a text that shows the orientation of the label's design.
  void DrawSampleText(QPainter& painter, const QRectF& label) const;
  // Draws an arrow between two points, and its name beside it. If `side` is 1, the name is below or
  // to the right.
  void DrawMeasure(QPainter& painter, QPointF from, QPointF to, const QString& name,
                   int side) const;

  TPageGeometry FGeometry;
  int FColumns = 1;
  QPointF FStart;
  bool FIsLandscape = false;
};

}  // namespace orv
