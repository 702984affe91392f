// Draws what the commands of a label put on it. A printer only adds ink.
#pragma once

#include <QPainter>

#include "testing/printer/fields.h"
#include "testing/printer/fonts.h"

namespace orv::testing {

// An object on the label, which keeps its place when the value of its field is replaced. For
// "T:NAME;10,20,0,3,4;[J:r40]text" the arguments begin with "10": place and angle come first.
struct PlacedObject {
  QChar Letter;
  QString Field;
  QStringList Arguments;
  QString Alignment;  // such as "r40"
  bool IsHidden = false;
};

class LabelDrawer {
 public:
  // `unit` is the number of dots in the unit that the commands use, a millimetre or an inch. All
  // objects are moved by `offset` dots.
  LabelDrawer(QImage& ink, double unit, QPointF offset, const PrinterFonts& fonts,
              const QHash<QString, QImage>& pictures);

  // Draws the object with the value that its field has now. Throws std::runtime_error for what a
  // printer would refuse.
  void Draw(const PlacedObject& object, const PrinterFields& fields);

 private:
  // Aligns an object in a field that may be wider or narrower than the object.
  struct Justification {
    QChar Side = u'l';
    double Width = 0;

    double StartOf(double width) const;
  };

  double Dots(const QString& number) const;
  Justification JustificationOf(const QString& alignment) const;

  void DrawText(const QStringList& arguments, const QString& text, const Justification& field);
  void DrawBars(const QStringList& arguments, const QString& data, const Justification& field);
  void DrawPicture(const QString& name);
  void DrawFigure(const QString& figure);
  // `pens` holds the widths of the vertical and the horizontal sides, and is null for a filled box.
  void DrawBox(QSizeF size, QSizeF pens);
  void DrawLine(double length, double width, const QStringList& ends);

  QPainter FCanvas;
  const double FUnit;
  const QPointF FOffset;
  const PrinterFonts& FFonts;
  const QHash<QString, QImage>& FPictures;
};

}  // namespace orv::testing
