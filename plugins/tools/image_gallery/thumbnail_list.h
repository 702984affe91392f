// The gallery's thumbnails. Dragging scrolls them, and a double-click shows one picture large.
#pragma once

#include <QListView>

#include "plugins/tools/image_gallery/picture_files.h"

namespace orv {

class TThumbnailList : public QListView {
 public:
  TThumbnailList();

  // Selects the picture that was selected if it is listed again, and otherwise the first.
  void Load(const QString& folder, const QStringList& patterns);
  // The selected picture's file; empty when none is selected.
  QString SelectedFile() const;
  // Sizes the thumbnails so that this many fit beside each other, or below each other when
  // `columns` is 0.
  void SetGrid(int rows, int columns);

  std::function<void()> OnSelect;

 protected:
  void currentChanged(const QModelIndex& current, const QModelIndex& previous) override;
  void scrollContentsBy(int dx, int dy) override;
  void paintEvent(QPaintEvent* event) override;
  void resizeEvent(QResizeEvent* event) override;
  void keyPressEvent(QKeyEvent* event) override;
  void mousePressEvent(QMouseEvent* event) override;
  void mouseMoveEvent(QMouseEvent* event) override;
  void mouseReleaseEvent(QMouseEvent* event) override;
  void mouseDoubleClickEvent(QMouseEvent* event) override;

 private:
  // What the last press of the mouse button has turned out to be.
  enum class TGesture { Click, Drag, Zoom };

  void Arrange();
  // Returns from the large picture to the thumbnails. False when no picture was shown large.
  bool ZoomOut();

  TPictureFiles FFiles;
  int FRows = 0;
  int FColumns = 0;
  QImage FZoomed;  // shown in place of the thumbnails unless it is null
  TGesture FGesture = TGesture::Click;
  int FPressY = 0;
  int FScrollAtPress = 0;
};

}  // namespace orv
