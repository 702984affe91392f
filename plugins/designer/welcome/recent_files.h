// The list of the recently used labels. Each has a pin with which the user can keep it in the list.
#pragma once

#include <QListWidget>

#include "packages/framework/documents/mru_files.h"

namespace orv {

// The signals contain file names instead of rows, because the list is rebuilt whenever it changes.
class TRecentFiles : public QListWidget {
  Q_OBJECT

 public:
  explicit TRecentFiles(QWidget* parent = nullptr);

  void Fill(const TzelMRUFiles& files);

 signals:
  // The mouse or the keyboard has moved to this file's row.
  void FilePointedAt(const QString& fileName);
  void OpenRequested(const QString& fileName);
  void PrintRequested(const QString& fileName);
  void PinRequested(const QString& fileName, bool keep);

 protected:
  void mouseMoveEvent(QMouseEvent* event) override;
  void mouseReleaseEvent(QMouseEvent* event) override;
  void mouseDoubleClickEvent(QMouseEvent*) override {}
  void keyPressEvent(QKeyEvent* event) override;
  void contextMenuEvent(QContextMenuEvent* event) override;
  bool viewportEvent(QEvent* event) override;
  void paintEvent(QPaintEvent* event) override;

 private:
  bool IsOnPin(const QListWidgetItem& item, QPoint position) const;
  void TogglePin(const QListWidgetItem& item);

  QString FPressedFile;
};

}  // namespace orv
