#include "testing/printer/label_drawer.h"

#include <stdexcept>

#include "testing/printer/barcodes.h"

namespace orv::testing {
namespace {

void Require(bool condition, const QString& complaint) {
  if (!condition) throw std::runtime_error(complaint.toStdString());
}

// The argument behind a name, such as "0.5" in "fl0.5"; null for none.
QString Effect(const QStringList& arguments, const char* name) {
  for (const QString& argument : arguments)
    if (argument.startsWith(QLatin1String(name))) return argument.mid(qsizetype(qstrlen(name)));
  return {};
}

// The inside of an outline that lies within its box.
QRect HoleOf(const QRect& box, int vertical, int horizontal) {
  return box.adjusted(vertical, horizontal, -vertical, -horizontal);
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
  // Texts lie between dots, as outlines do. What is made of dots cannot.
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

// "R:40,20,0.5,0.5", "C:10,5[F:100%]" or "L:30,0.5,s,a".
void LabelDrawer::DrawFigure(const QString& figure) {
  const bool isFilled = figure.endsWith("[F:100%]");
  const QStringList lengths = figure.section(u'[', 0, 0).section(u':', 1).split(u',');
  Require(lengths.size() >= 2, "cannot draw " + figure);
  const double first = Dots(lengths[0]);
  const double second = Dots(lengths[1]);
  const auto pen = [&](int index) { return isFilled ? 0 : Dots(lengths.value(index)); };
  if (figure.startsWith(u'R')) {
    const QRect box(0, 0, qRound(first), qRound(second));
    const QRect hole = isFilled ? QRect() : HoleOf(box, qRound(pen(2)), qRound(pen(3)));
    for (const QRect& part : QRegion(box) - (hole.isValid() ? hole : QRect()))
      FCanvas.drawRect(part);
  } else if (figure.startsWith(u'C')) {
    QPainterPath ellipse;
    ellipse.addEllipse(QPointF(), first, second);
    if (!isFilled) ellipse.addEllipse(QPointF(), first - pen(2), second - pen(2));
    FCanvas.drawPath(ellipse);
  } else {
    Require(figure.startsWith(u'L'), "cannot draw " + figure);
    // Round ends lie within the length, and the heads of arrows outside.
    const auto inset = [&](int end) { return lengths.value(end) == u"r" ? second / 2 : 0; };
    const QRectF body(inset(2), -second / 2, first - inset(2) - inset(3), second);
    FCanvas.drawRect(body);
    const auto drawEnd = [&](double x, double direction, const QString& shape) {
      if (shape == u"r") FCanvas.drawEllipse(QPointF(x, 0), second / 2, second / 2);
      if (shape != u"a") return;
      FCanvas.drawPolygon(
          QPolygonF({{x, -1.3 * second}, {x + direction * 2 * second, 0}, {x, 1.3 * second}}));
    };
    drawEnd(body.left(), -1, lengths.value(2));
    drawEnd(body.right(), 1, lengths.value(3));
  }
}

}  // namespace orv::testing
