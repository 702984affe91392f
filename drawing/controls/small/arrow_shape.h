// A line through the middle of the control with arrowheads, as dimension lines in diagrams have.
#pragma once

#include <QPen>
#include <QWidget>

#include "orvdrawengr_export.h"

namespace orv {

// Which ends of the line have an arrowhead. Left is the start, right the end.
enum class TorvArrowExtremity { orvaeNone, orvaeLeft, orvaeRight, orvaeBoth };

class ORVDRAWENGR_EXPORT TorvArrowShape : public QWidget {
 public:
  explicit TorvArrowShape(QWidget* parent = nullptr);

  const QPen& Pen() const { return FPen; }
  void SetPen(const QPen& value) { Set(FPen, value); }
  const QBrush& Brush() const { return FBrush; }
  void SetBrush(const QBrush& value) { Set(FBrush, value); }
  // The length of an arrowhead along the line. Changing it sets the width to half of it.
  int ArrowLength() const { return FArrowLength; }
  void SetArrowLength(int value);
  // The width of an arrowhead on each side of the line.
  int ArrowWidth() const { return FArrowWidth; }
  void SetArrowWidth(int value) { Set(FArrowWidth, value); }
  // The angle of the line in degrees, counter-clockwise from 0 to 360. A steep line always runs
  // upwards.
  double ArrowAngle() const { return FArrowAngle; }
  void SetArrowAngle(double value);
  TorvArrowExtremity ArrowExtremity() const { return FArrowExtremity; }
  void SetArrowExtremity(TorvArrowExtremity value) { Set(FArrowExtremity, value); }

  QLine Line() const;
  // The direction from one point to the other, as ArrowAngle counts it.
  static double AngleOfPoints(QPoint p1, QPoint p2);

  QSize sizeHint() const override { return {65, 5}; }

 protected:
  void paintEvent(QPaintEvent* event) override;

 private:
  template <typename T>
  void Set(T& field, const T& value) {
    field = value;
    update();
  }
  void DrawHead(QPainter& painter, QPoint from, QPoint tip) const;

  QPen FPen{Qt::black};
  QBrush FBrush{Qt::black};
  int FArrowLength = 5;
  int FArrowWidth = 20;
  double FArrowAngle = 0;
  TorvArrowExtremity FArrowExtremity = TorvArrowExtremity::orvaeRight;
};

}  // namespace orv
