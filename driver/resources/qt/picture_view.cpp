#include "driver/resources/qt/picture_view.h"

#include <QFile>
#include <QPainter>

#include "driver/resources/qt/drawings.h"
#include "driver/resources/qt/qt_text.h"

namespace thermui {
namespace {

int TextFlags(uint32_t format) {
  constexpr int kFlagOfBit[] = {Qt::AlignHCenter, Qt::AlignRight, Qt::AlignVCenter, Qt::AlignBottom,
                                Qt::TextWordWrap};
  int flags = 0;
  for (size_t bit = 0; bit < std::size(kFlagOfBit); ++bit)
    if (format >> bit & 1) flags |= kFlagOfBit[bit];
  return flags;
}

}  // namespace

PictureView::PictureView(bool large, QWidget* parent) : QWidget(parent) {
  const int lines = large ? 14 : 5;
  setMinimumSize(QSize(lines, lines) * fontMetrics().height());
  setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Preferred);
}

void PictureView::SetPicture(const Picture& picture) {
  FPicture = picture;
  FImage = picture.File.empty() ? QImage() : QImage(QFile::decodeName(picture.File.c_str()));
  update();
}

void PictureView::paintEvent(QPaintEvent*) {
  QPainter painter(this);
  if (FPicture.File.empty())
    PaintDrawing(painter, rect(), FPicture.Drawing);
  else
    PaintFile(painter);
  for (const PictureText& text : FPicture.Texts) {
    painter.setPen(ToQColor(text.Color));
    painter.drawText(QRectF(rect()).translated(text.X, text.Y), TextFlags(text.Format),
                     ToQString(text.Text));
  }
}

// A file that is no picture shows as a crossed-out box.
void PictureView::PaintFile(QPainter& painter) const {
  if (!FImage.isNull()) {
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    painter.drawImage(rect(), FImage);
    return;
  }
  const QRect box = rect().adjusted(0, 0, -1, -1);
  painter.setPen(Qt::black);
  painter.setBrush(Qt::white);
  painter.drawRect(box);
  painter.drawLine(box.topLeft(), box.bottomRight());
  painter.drawLine(box.topRight(), box.bottomLeft());
}

}  // namespace thermui
