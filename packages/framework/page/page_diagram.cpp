#include "packages/framework/page/page_diagram.h"

#include <QPainter>

#include "common/text/translate.h"

namespace orv {
namespace {

constexpr double kRowsShown = 1.45;
constexpr int kMeasureGap = 7;  // distance between the roll and an arrow
const QColor kLiner(0xF3, 0xE3, 0xB0);
const QColor kEdge(0x8A, 0x8F, 0x94);

}  // namespace

void TPageDiagram::Show(const TPageGeometry& geometry, int columns, QPointF start,
                        bool isLandscape) {
  FGeometry = geometry;
  FColumns = columns;
  FStart = start;
  FIsLandscape = isLandscape;
  update();
}

void TPageDiagram::paintEvent(QPaintEvent*) {
  const TPageGeometry& g = FGeometry;
  const QSizeF mm(std::max(g.PaperWidth, g.LabelWidth) * FColumns, g.PaperHeight * kRowsShown);
  if (mm.isEmpty()) return;
  const int margin = fontMetrics().height() + 2 * kMeasureGap;
  const QRectF room = rect().adjusted(margin, margin, -margin, -margin);
  QRectF roll({}, mm.scaled(room.size(), Qt::KeepAspectRatio));
  roll.moveCenter(room.center());
  const double scale = roll.width() / mm.width();

  QPainter painter(this);
  painter.setRenderHint(QPainter::Antialiasing);
  DrawLabels(painter, roll, scale);
  const double top = roll.top() + g.Gap / 2 * scale;
  const double left = roll.left() + g.HorizontalGap / 2 * scale;
  const auto across = [&](double y, double x, double length, const char* name, int side) {
    DrawMeasure(painter, {x, y}, {x + length * scale, y}, Tr(name), side);
  };
  const auto down = [&](double x, double length, const char* name, int side) {
    DrawMeasure(painter, {x, top}, {x, top + length * scale}, Tr(name), side);
  };
  across(roll.top() - kMeasureGap, left, g.LabelWidth, N_("LabelWidth"), -1);
  across(roll.bottom() + kMeasureGap, roll.left(), g.PaperWidth, N_("PageWidth"), 1);
  down(roll.left() - kMeasureGap, g.LabelHeight, N_("LabelHeight"), -1);
  down(roll.right() + kMeasureGap, g.PaperHeight, N_("PageHeight"), 1);

  painter.setPen(Qt::NoPen);
  painter.setBrush(palette().highlight());
  painter.drawEllipse(QPointF(left, top) + FStart * scale, 3.5, 3.5);
}

void TPageDiagram::DrawLabels(QPainter& painter, const QRectF& roll, double scale) const {
  const TPageGeometry& g = FGeometry;
  painter.save();
  painter.fillRect(roll, kLiner);
  painter.setClipRect(roll.adjusted(-1, -1, 1, 0));
  painter.setPen(g.IsLabelTooWide() ? QColor(Qt::red) : kEdge);
  painter.setBrush(Qt::white);
  for (int row = 0; row < 2; ++row) {
    for (int column = 0; column < FColumns; ++column) {
      const QPointF corner(column * g.PaperWidth + g.HorizontalGap / 2,
                           row * g.PaperHeight + g.Gap / 2);
      const QSizeF size(g.LabelWidth, g.LabelHeight);
      const QRectF label(roll.topLeft() + corner * scale, size * scale);
      painter.drawRoundedRect(label, 4, 4);
      if (row == 0) DrawSampleText(painter, label);
    }
  }
  painter.restore();
}

void TPageDiagram::DrawSampleText(QPainter& painter, const QRectF& label) const {
  constexpr int kSmallestReadable = 6;
  const QSizeF size = FIsLandscape ? label.size().transposed() : label.size();
  const int height = qRound(std::min(size.width() / 4, size.height() / 3));
  if (height < kSmallestReadable) return;
  painter.save();
  painter.translate(label.center());
  if (FIsLandscape) painter.rotate(-90);
  QFont font = painter.font();
  font.setPixelSize(height);
  painter.setFont(font);
  painter.drawText(QRectF(), Qt::AlignCenter | Qt::TextDontClip, QStringLiteral("Abc"));
  painter.restore();
}

void TPageDiagram::DrawMeasure(QPainter& painter, QPointF from, QPointF to, const QString& name,
                               int side) const {
  painter.save();
  painter.translate((from + to) / 2);
  if (from.x() == to.x()) painter.rotate(-90);
  const double half = QLineF(from, to).length() / 2;
  painter.setPen(palette().color(QPalette::PlaceholderText));
  painter.drawLine(QLineF(-half, 0, half, 0));
  for (const double end : {-half, half}) painter.drawLine(QLineF(end, -3, end, 3));
  painter.setPen(palette().color(QPalette::WindowText));
  const QPointF middle(0, side * (fontMetrics().height() / 2.0 + 3));
  painter.drawText(QRectF(middle, middle), Qt::AlignCenter | Qt::TextDontClip, name);
  painter.restore();
}

}  // namespace orv
