#include "host/new_label/layout_diagram.h"

#include <QPainter>

namespace orv {
namespace {

constexpr int kRows = 2;
constexpr double kLinerEdge = 2;  // millimetres
constexpr QColor kLiner(0xF3, 0xE2, 0xA0);

}  // namespace

void TLayoutDiagram::Show(const TLabelSizes& sizes, bool isLandscape) {
  FSizes = sizes;
  FIsLandscape = isLandscape;
  update();
}

void TLayoutDiagram::paintEvent(QPaintEvent*) {
  const QSizeF label(FSizes.LabelWidth, FSizes.LabelHeight);
  const QSizeF pitch = label + QSizeF(FSizes.HorizontalGap, FSizes.Gap);
  const QSizeF liner(FSizes.Columns * pitch.width() - FSizes.HorizontalGap + 2 * kLinerEdge,
                     kRows * pitch.height() + FSizes.Gap);
  const QRectF room = QRectF(rect()).adjusted(8, 8, -8, -8);
  const double scale = std::min(room.width() / liner.width(), room.height() / liner.height());
  QRectF paper(QPointF(), liner * scale);
  paper.moveCenter(room.center());
  const QPointF origin = paper.topLeft() + QPointF(kLinerEdge, FSizes.Gap) * scale;

  QPainter painter(this);
  painter.setRenderHint(QPainter::Antialiasing);
  painter.fillRect(paper, kLiner);
  painter.setPen(Qt::darkGray);
  painter.setBrush(Qt::white);
  for (int row = 0; row < kRows; ++row) {
    for (int column = 0; column < FSizes.Columns; ++column) {
      const QRectF place(origin + QPointF(column * pitch.width(), row * pitch.height()) * scale,
                         label * scale);
      painter.drawRoundedRect(place, 3, 3);
      PaintSampleText(painter, place);
    }
  }
  painter.setPen(Qt::NoPen);
  painter.setBrush(Qt::red);
  painter.drawEllipse(origin + QPointF(FSizes.MarginLeft, FSizes.MarginTop) * scale, 3, 3);
}

void TLayoutDiagram::PaintSampleText(QPainter& painter, const QRectF& label) const {
  constexpr int kSmallestReadable = 6;
  const QSizeF size = FIsLandscape ? label.size().transposed() : label.size();
  const int height = qRound(std::min(size.width() / 3, size.height() / 2));
  if (height < kSmallestReadable) return;
  painter.save();
  painter.translate(label.center());
  if (FIsLandscape) painter.rotate(-90);
  QFont font = painter.font();
  font.setPixelSize(height);
  painter.setFont(font);
  painter.drawText(QRectF(QPointF(-size.width(), -size.height()) / 2, size), Qt::AlignCenter,
                   QStringLiteral("Abc"));
  painter.restore();
}

}  // namespace orv
