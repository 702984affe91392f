#include "testing/printer/label_drawer.h"

#include <stdexcept>

#include "testing/printer/barcodes.h"

namespace orv::testing {
namespace {

void Require(bool condition, const QString& complaint) {
  if (!condition) throw std::runtime_error(complaint.toStdString());
}

// Returns the value after a name, such as "0.5" in "fl0.5", or a null text.
QString Effect(const QStringList& arguments, const char* name) {
  for (const QString& argument : arguments)
    if (argument.startsWith(QLatin1String(name))) return argument.mid(qsizetype(qstrlen(name)));
  return {};
}

}  // namespace

LabelDrawer::LabelDrawer(QImage& ink, double unit, QPointF offset, const PrinterFonts& fonts,
                         const QHash<QString, QImage>& pictures)
    : FCanvas(&ink), FUnit(unit), FOffset(offset), FFonts(fonts), FPictures(pictures) {
  FCanvas.setCompositionMode(QPainter::CompositionMode_Darken);
  FCanvas.setPen(Qt::NoPen);
  FCanvas.setBrush(Qt::black);
}

double LabelDrawer::Justification::StartOf(double width) const {
  return Side == u'l' ? 0 : (Width - width) / (Side == u'c' ? 2 : 1);
}

double LabelDrawer::Dots(const QString& number) const {
  bool isNumber = false;
  const double value = number.toDouble(&isNumber);
  Require(isNumber, "no number: " + number);
  return value * FUnit;
}

LabelDrawer::Justification LabelDrawer::JustificationOf(const QString& alignment) const {
  if (alignment.isEmpty()) return {};
  return {alignment.front(), Dots(alignment.mid(1))};
}

void LabelDrawer::Draw(const PlacedObject& object, const PrinterFields& fields) {
  if (object.IsHidden) return;
  const QStringList& arguments = object.Arguments;
  Require(arguments.size() >= 3, "an object has no place");
  FCanvas.resetTransform();
  // Texts are drawn as outlines and can lie between dots. Barcodes and pictures must be aligned to
  // dots.
  const QPointF place = QPointF(Dots(arguments[0]), Dots(arguments[1])) + FOffset;
  FCanvas.translate(object.Letter == u'T' ? place : QPointF(place.toPoint()));
  FCanvas.rotate(-arguments[2].toDouble());
  if (object.Letter == u'G') return DrawFigure(fields.ContentOf(object.Field));
  const QStringList rest = arguments.mid(3);
  const QString value = fields.ValueOf(object.Field);
  if (object.Letter == u'T') {
    DrawText(rest, value, JustificationOf(object.Alignment));
  } else if (object.Letter == u'B') {
    DrawBars(rest, value, JustificationOf(object.Alignment));
  } else {
    DrawPicture(value);
  }
}

void LabelDrawer::DrawText(const QStringList& arguments, const QString& text,
                           const Justification& field) {
  Require(arguments.size() >= 2, "a text has no font");
  if (text.isEmpty()) return;
  const QStringList effects = arguments.mid(2);
  const QString squeeze = Effect(effects, "q");
  const QString tracking = Effect(effects, "m");
  const PrinterLine line{.Font = FFonts.Font(arguments[0].toInt()),
                         .Size = Dots(arguments[1]),
                         .Tracking = tracking.isEmpty() ? 0 : Dots(tracking),
                         .Squeeze = squeeze.isEmpty() ? 1 : squeeze.toDouble() / 100,
                         .Kerned = effects.contains("k"),
                         .Slanted = effects.contains("s"),
                         .Underlined = effects.contains("u")};
  const PrinterLine::Outline outline = line.Set(text);
  const QPainterPath ink = outline.Ink.translated(field.StartOf(outline.Width), 0);
  if (!effects.contains("n")) return FCanvas.drawPath(ink);

  const auto frame = [&](const char* side, double otherwise) {
    const QString width = Effect(effects, side);
    return width.isEmpty() ? otherwise : Dots(width);
  };
  const QRectF letters = ink.boundingRect();
  const double width = field.Width > 0 ? field.Width : outline.Width;
  QPainterPath box;
  box.addRect(QRectF(QPointF(-frame("fl", 0), -frame("fu", -letters.top())),
                     QPointF(width + frame("fr", 0), letters.bottom() + frame("fd", 0))));
  box.addPath(ink);
  box.setFillRule(Qt::OddEvenFill);
  FCanvas.drawPath(box);
}

void LabelDrawer::DrawBars(const QStringList& arguments, const QString& data,
                           const Justification& field) {
  if (data.isEmpty()) return;
  const PrinterBarcode barcode = DrawBarcode(arguments, data, FUnit);
  const QPoint start(qRound(field.StartOf(barcode.Size.width())), 0);
  QRegion bars;
  for (const QRect& bar : barcode.Bars) bars += bar;
  if (arguments.contains("n")) {
    const int left = qRound(Dots(Effect(arguments, "fl")));
    const int right = qRound(Dots(Effect(arguments, "fr")));
    bars = QRegion(QRect(QPoint(), barcode.Size).adjusted(-left, 0, right, 0)) - bars;
  }
  for (const QRect& bar : bars.translated(start)) FCanvas.drawRect(bar);
}

void LabelDrawer::DrawPicture(const QString& name) {
  if (name.isEmpty()) return;
  const auto picture = FPictures.constFind(name);
  Require(picture != FPictures.cend(), "there is no picture " + name);
  FCanvas.drawImage(0, 0, *picture);
}

// Draws a figure such as "R:40,20,0.5,0.5", "C:10,5[F:100%]" or "L:30,0.5,s,a".
void LabelDrawer::DrawFigure(const QString& figure) {
  const QStringList arguments = figure.section(u'[', 0, 0).section(u':', 1).split(u',');
  Require(arguments.size() >= 2, "cannot draw " + figure);
  const QSizeF size(Dots(arguments[0]), Dots(arguments[1]));
  if (figure.startsWith(u'L')) return DrawLine(size.width(), size.height(), arguments.mid(2));
  Require(figure.startsWith(u'R') || figure.startsWith(u'C'), "cannot draw " + figure);
  const bool isFilled = figure.endsWith("[F:100%]");
  const auto pen = [&](int index) { return isFilled ? 0 : Dots(arguments.value(index)); };
  if (figure.startsWith(u'R')) return DrawBox(size, {pen(2), pen(3)});
  QPainterPath ellipse;
  ellipse.addEllipse(QPointF(), size.width(), size.height());
  if (!isFilled) ellipse.addEllipse(QPointF(), size.width() - pen(2), size.height() - pen(2));
  FCanvas.drawPath(ellipse);
}

void LabelDrawer::DrawBox(QSizeF size, QSizeF pens) {
  const QRect box(0, 0, qRound(size.width()), qRound(size.height()));
  const int vertical = qRound(pens.width());
  const int horizontal = qRound(pens.height());
  const QRect hole = box.adjusted(vertical, horizontal, -vertical, -horizontal);
  const bool hasHole = !pens.isNull() && hole.isValid();
  for (const QRect& part : QRegion(box) - (hasHole ? hole : QRect())) FCanvas.drawRect(part);
}

// Round ends are part of the line's length. Arrow heads are added to it.
void LabelDrawer::DrawLine(double length, double width, const QStringList& ends) {
  const auto inset = [&](int end) { return ends.value(end) == u"r" ? width / 2 : 0; };
  const QRectF body(inset(0), -width / 2, length - inset(0) - inset(1), width);
  FCanvas.drawRect(body);
  const auto drawEnd = [&](double x, double tip, const QString& shape) {
    const double side = 1.3 * width;
    if (shape == u"r") FCanvas.drawEllipse(QPointF(x, 0), width / 2, width / 2);
    if (shape == u"a") FCanvas.drawPolygon(QPolygonF({{x, -side}, {tip, 0}, {x, side}}));
  };
  drawEnd(body.left(), body.left() - 2 * width, ends.value(0));
  drawEnd(body.right(), body.right() + 2 * width, ends.value(1));
}

}  // namespace orv::testing
