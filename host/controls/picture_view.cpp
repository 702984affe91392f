#include "host/controls/picture_view.h"

#include <QPainter>
#include <QStyle>

#include "drawing/pictures/picture.h"

namespace orv {

TPictureView::TPictureView(QSize size, QWidget* parent) : QWidget(parent) {
  setMinimumSize(size);
}

void TPictureView::SetPicture(const TPicture* picture) {
  FImage = picture && !picture->IsEmpty() ? picture->Graphic()->RenderForWork() : QImage();
  update();
}

void TPictureView::paintEvent(QPaintEvent*) {
  if (IsEmpty()) return;
  // Reduces the picture itself, because QPainter skips pixels when it shrinks a picture to less
  // than half its size.
  const qreal ratio = devicePixelRatioF();
  const QImage scaled =
      FImage.scaled(size() * ratio, Qt::KeepAspectRatio, Qt::SmoothTransformation);
  QPainter(this).drawImage(
      QStyle::alignedRect(layoutDirection(), Qt::AlignCenter, scaled.size() / ratio, rect()),
      scaled);
}

}  // namespace orv
