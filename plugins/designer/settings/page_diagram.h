// A piece of the label roll, drawn to scale, with the measures that the page set-up asks for.
#pragma once

#include <QWidget>

#include "plugins/designer/settings/page_geometry.h"

namespace orv {

class TPageDiagram : public QWidget {
 public:
  using QWidget::QWidget;

  // `start` is where printing begins on a label, in millimetres.
  void Show(const TPageGeometry& geometry, int columns, QPointF start);
  QSize sizeHint() const override { return {320, 330}; }

 protected:
  void paintEvent(QPaintEvent* event) override;

 private:
  void DrawLabels(QPainter& painter, const QRectF& roll, double scale) const;
  // An arrow between two points, with its name beside it. `side` is 1 for below or to the right.
  void DrawMeasure(QPainter& painter, QPointF from, QPointF to, const QString& name,
                   int side) const;

  TPageGeometry FGeometry;
  int FColumns = 1;
  QPointF FStart;
};

}  // namespace orv
