#include "plugins/designer/properties/text/font_hints.h"

#include <QHelpEvent>
#include <QLocale>
#include <QPainter>
#include <QScreen>

#include "common/text/translate.h"
#include "common/units.h"
#include "drawing/fonts/font_reference.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

constexpr QSize kKerningSize(270, 160);
constexpr QSize kTypographySize(630, 249);
constexpr QColor kGuideColor(0x1E, 0x6F, 0xC0);

QString Measure(double value, const QString& unit) {
  return QLocale().toString(value, 'f', 2) + u' ' + unit;
}

void DrawSample(QPainter& painter, QPointF baseLine, const QFont& font, const QString& text) {
  painter.save();
  painter.setFont(font);
  painter.setPen(Qt::black);
  painter.drawText(baseLine, text);
  painter.restore();
}

// Draws a line with an arrow head at both ends.
void DrawArrow(QPainter& painter, QPointF from, QPointF to) {
  painter.drawLine(from, to);
  for (QLineF head : {QLineF(from, to), QLineF(to, from)}) {
    head.setLength(5);
    for (const double turn : {25, -50}) {
      head.setAngle(head.angle() + turn);
      painter.drawLine(head);
    }
  }
}

void PaintKerning(QPainter& painter) {
  QFont font;
  font.setStyleHint(QFont::Serif);
  font.setFamily(font.defaultFamily());
  font.setPixelSize(46);
  for (const bool kerns : {false, true}) {
    const int top = kerns ? 136 : 60;
    font.setKerning(kerns);
    DrawSample(painter, QPointF(21, top - 8), font, u"AVATAR"_s);
    const QString caption = kerns ? Tr("With kerning") : Tr("No kerning");
    const QRect line(QPoint(21, top), QPoint(kKerningSize.width(), kKerningSize.height()));
    painter.drawText(line, painter.fontMetrics().elidedText(caption, Qt::ElideRight, line.width()));
  }
}

void PaintTypography(QPainter& painter, const TZWDeShapeFontRec2& shown) {
  constexpr double kLeft = 150, kRight = 470, kTop = 45, kHeight = 56, kLineDistance = 90;
  const double ascent =
      TzelFontRef::GetFontMetrics(shown.Name, shown.Size).tmAscent / CoordsPixelsPerMMConvertValue;
  const double base = kTop + kHeight * std::clamp(ascent / shown.Size, 0.5, 0.9);
  const double bottom = kTop + kHeight;

  TZWDeShapeFont face;
  face.AssignRec({.Name = shown.Name, .Style = shown.Style});
  QFont font = face.ToQFont();
  font.setPixelSize(48);
  const QFontMetricsF metrics(font);
  DrawSample(painter, {kLeft, base}, font, u"Lorem ipsum"_s);
  DrawSample(painter, {kLeft, base + kLineDistance}, font, u"dolor sit amet,"_s);

  for (const double y : {kTop, base, bottom, base + kLineDistance})
    painter.drawLine(QPointF(kLeft - 25, y), QPointF(kRight + 25, y));
  const auto write = [&](QPointF at, Qt::Alignment alignment, const QString& text) {
    const QSizeF room(200, 80);
    const double left = alignment & Qt::AlignRight     ? room.width()
                        : alignment & Qt::AlignHCenter ? room.width() / 2
                                                       : 0;
    painter.drawText(QRectF(at - QPointF(left, room.height() / 2), room),
                     alignment | Qt::AlignVCenter, text);
  };
  const auto span = [&](double x, double from, double to, const QString& text) {
    DrawArrow(painter, {x, from}, {x, to});
    const bool isLeft = x < kLeft;
    write({x + (isLeft ? -14 : 14), (from + to) / 2}, isLeft ? Qt::AlignRight : Qt::AlignLeft,
          text);
  };
  span(kLeft - 15, kTop, bottom,
       QStringList{Tr("Height"), Measure(shown.Size, Tr("mm")),
                   Measure(shown.Size * PtMMConvertValue, Tr("pt"))}
           .join(u'\n'));
  span(kRight + 15, kTop, base, Tr("Ascent") + u' ' + Measure(ascent, Tr("mm")));
  span(kRight + 15, base, bottom, Tr("Descent") + u' ' + Measure(shown.Size - ascent, Tr("mm")));
  span(kRight + 3, base, base + kLineDistance, Tr("LineSpacing"));
  write({kLeft - 29, base + kLineDistance}, Qt::AlignRight, Tr("BaseLine"));

  const auto width = [&](double from, double to, double y, const QString& text) {
    DrawArrow(painter, {from, y}, {to, y});
    write({(from + to) / 2, y - 14}, Qt::AlignHCenter, text);
  };
  width(kLeft, kLeft + metrics.horizontalAdvance(u'L'), kTop - 8, Tr("Squeeze"));
  const double gap = kLeft + metrics.horizontalAdvance(u"Lorem ips"_s);
  width(gap - 7, gap + 7, kTop - 8, Tr("Tracking"));
  width(kLeft, kRight, kTypographySize.height() - 20, Tr("MaxWidth"));
}

}  // namespace

TFontHelpHint::TFontHelpHint(QWidget& control, TfhType type,
                             std::function<TZWDeShapeFontRec2()> font)
    : QWidget(&control, Qt::ToolTip), FType(type), FFont(std::move(font)) {
  setFixedSize(type == TfhType::fhKerning ? kKerningSize : kTypographySize);
  control.installEventFilter(this);
}

bool TFontHelpHint::eventFilter(QObject*, QEvent* event) {
  if (event->type() == QEvent::Leave || event->type() == QEvent::Hide) hide();
  if (event->type() != QEvent::ToolTip) return false;
  const QPoint mouse = static_cast<QHelpEvent*>(event)->globalPos();
  const QRect room = parentWidget()->screen()->availableGeometry();
  const bool fitsBelow = mouse.y() + 20 + height() <= room.bottom();
  move(std::min(mouse.x() + 20, room.right() - width()),
       mouse.y() + (fitsBelow ? 20 : -20 - height()));
  show();
  return true;
}

void TFontHelpHint::paintEvent(QPaintEvent*) {
  QPainter painter(this);
  painter.setPen(Qt::gray);
  painter.setBrush(Qt::white);
  painter.drawRect(rect().adjusted(0, 0, -1, -1));
  painter.setRenderHint(QPainter::Antialiasing);
  painter.setPen(kGuideColor);
  FType == TfhType::fhKerning ? PaintKerning(painter) : PaintTypography(painter, FFont());
}

}  // namespace orv
