#include "plugins/tools/image_gallery/thumbnail_list.h"

#include <QApplication>
#include <QMouseEvent>
#include <QPainter>
#include <QScrollBar>

namespace orv {

TThumbnailList::TThumbnailList() {
  setObjectName("ilbGallery");
  setViewMode(IconMode);
  setMovement(Static);
  setResizeMode(Adjust);
  setUniformItemSizes(true);  // otherwise all pictures would be read to get their sizes
  setVerticalScrollMode(ScrollPerPixel);
  setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOn);
  setModel(&FFiles);
}

void TThumbnailList::Load(const QString& folder, const QStringList& patterns) {
  const QString selected = SelectedFile();
  ZoomOut();
  FFiles.Load(folder, patterns);
  setCurrentIndex(FFiles.index(std::max(FFiles.RowOf(selected), 0)));
}

QString TThumbnailList::SelectedFile() const {
  return currentIndex().isValid() ? FFiles.FileName(currentIndex()) : QString();
}

void TThumbnailList::SetGrid(int rows, int columns) {
  FRows = rows;
  FColumns = columns;
  Arrange();
}

void TThumbnailList::Arrange() {
  constexpr int kMargin = 12;
  constexpr int kUsualCell = 200;
  const int caption = fontMetrics().height();
  const QSize room = viewport()->size() - QSize(4, 0);
  const int cell = FColumns > 0 ? room.width() / FColumns
                   : FRows > 0  ? room.height() / FRows - caption
                                : kUsualCell;
  const QSize picture = QSize(cell - kMargin, cell - kMargin).expandedTo({8, 8});
  ZoomOut();
  FFiles.SetThumbnailSize(picture * devicePixelRatio());
  setIconSize(picture);
  setGridSize(picture + QSize(kMargin, kMargin + caption));
}

bool TThumbnailList::ZoomOut() {
  if (std::exchange(FZoomed, {}).isNull()) return false;
  viewport()->update();
  return true;
}

void TThumbnailList::currentChanged(const QModelIndex& current, const QModelIndex& previous) {
  ZoomOut();
  QListView::currentChanged(current, previous);
  if (OnSelect) OnSelect();
}

void TThumbnailList::scrollContentsBy(int dx, int dy) {
  ZoomOut();
  QListView::scrollContentsBy(dx, dy);
}

void TThumbnailList::paintEvent(QPaintEvent* event) {
  if (FZoomed.isNull()) return QListView::paintEvent(event);
  QRect place({}, FZoomed.size() / devicePixelRatio());
  place.moveCenter(viewport()->rect().center());
  QPainter(viewport()).drawImage(place, FZoomed);
}

void TThumbnailList::resizeEvent(QResizeEvent* event) {
  Arrange();
  QListView::resizeEvent(event);
}

void TThumbnailList::keyPressEvent(QKeyEvent* event) {
  // Esc closes the large picture first, and only then the dialog.
  if (event->key() != Qt::Key_Escape || !ZoomOut()) QListView::keyPressEvent(event);
}

void TThumbnailList::mousePressEvent(QMouseEvent* event) {
  FGesture = ZoomOut() ? TGesture::Zoom : TGesture::Click;
  FPressY = event->pos().y();
  FScrollAtPress = verticalScrollBar()->value();
}

void TThumbnailList::mouseMoveEvent(QMouseEvent* event) {
  if (!(event->buttons() & Qt::LeftButton) || FGesture == TGesture::Zoom) return;
  const int distance = event->pos().y() - FPressY;
  if (std::abs(distance) >= QApplication::startDragDistance()) FGesture = TGesture::Drag;
  if (FGesture == TGesture::Drag) verticalScrollBar()->setValue(FScrollAtPress - distance);
}

// Selects the picture when the button is released, because dragging must not change the selection.
void TThumbnailList::mouseReleaseEvent(QMouseEvent* event) {
  const QModelIndex clicked = indexAt(event->pos());
  if (FGesture == TGesture::Click && clicked.isValid()) setCurrentIndex(clicked);
}

void TThumbnailList::mouseDoubleClickEvent(QMouseEvent* event) {
  // The first click of the double click may have zoomed out or started dragging.
  if (FGesture == TGesture::Zoom) return;
  if (FGesture == TGesture::Drag) return mousePressEvent(event);
  FGesture = TGesture::Zoom;
  FZoomed = ReadPicture(SelectedFile(), viewport()->size() * devicePixelRatio()).Image;
  viewport()->update();
}

}  // namespace orv
