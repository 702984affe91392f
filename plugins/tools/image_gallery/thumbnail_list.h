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
  // Returns the file of the selected picture, or an empty string if none is selected.
  QString SelectedFile() const;
  // Sets the size of the thumbnails so that `columns` of them fit beside each other. If `columns`
  // is 0, `rows` of them fit below each other.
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
  // The meaning of the last press of the mouse button.
  enum class TGesture { Click, Drag, Zoom };

  void Arrange();
  // Returns from the large picture to the thumbnails. False when no picture was shown large.
  bool ZoomOut();

  TPictureFiles FFiles;
  int FRows = 0;
  int FColumns = 0;
  QImage FZoomed;  // the picture shown instead of the thumbnails, or null
  TGesture FGesture = TGesture::Click;
  int FPressY = 0;
  int FScrollAtPress = 0;
};

}  // namespace orv
