// Draws the objects that a label's commands describe. A printer can only add ink, never remove it.
#pragma once

#include <QPainter>

#include "testing/printer/fields.h"
#include "testing/printer/fonts.h"

namespace orv::testing {

// An object on the label. It keeps its position when the value of its field is replaced. In
// "T:NAME;10,20,0,3,4;[J:r40]text" the arguments begin with "10": first the position, then the
// angle.
struct PlacedObject {
  QChar Letter;
  QString Field;
  QStringList Arguments;
  QString Alignment;  // the alignment and its width, such as "r40"
  bool IsHidden = false;
};

class LabelDrawer {
 public:
  // `unit` is the number of dots in a millimetre or an inch, depending on the unit of the commands.
  // All objects are moved by `offset` dots.
  LabelDrawer(QImage& ink, double unit, QPointF offset, const PrinterFonts& fonts,
              const QHash<QString, QImage>& pictures);

  // Draws the object with the current value of its field. Throws std::runtime_error for anything
  // that a printer would refuse.
  void Draw(const PlacedObject& object, const PrinterFields& fields);

 private:
  // The alignment of an object in a field, which may be wider or narrower than the object.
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
  // `pens` has the widths of the vertical and the horizontal sides. It is null for a filled box.
  void DrawBox(QSizeF size, QSizeF pens);
  void DrawLine(double length, double width, const QStringList& ends);

  QPainter FCanvas;
  const double FUnit;
  const QPointF FOffset;
  const PrinterFonts& FFonts;
  const QHash<QString, QImage>& FPictures;
};

}  // namespace orv::testing
