// Shows the files of a watched folder, and lets the user delete them.
#pragma once

#include <QWidget>
#include <functional>

#include "zelcore09_export.h"

class QLabel;
class QListWidget;
class QToolButton;

namespace orv {

class TqvDirWatch;

class ZELCORE09_EXPORT TFrame1 : public QWidget {
  Q_OBJECT

 public:
  explicit TFrame1(QWidget* parent = nullptr);

  // The watch whose files are displayed. The caller keeps its ownership.
  void SetDirWatch(TqvDirWatch* value);
  void DoFileListUpdate();
  // Shows the message in place of the number of files, until the next update.
  void ShowError(const QString& message);

  QListWidget& ListBox() const { return *FListBox; }
  // The button that cancels the current job. It is hidden until the frame's owner shows it.
  QToolButton& CancelJobButton() const { return *FCancelJob; }

  std::function<void()> OnListUpdated;
  std::function<void()> OnCancelCurrentJob;

 protected:
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  void DeleteSelectedFiles();
  void DeleteFocusedFile();
  void ShowCount();

  TqvDirWatch* FDirWatch = nullptr;
  QString FPath;
  QLabel* FFilePath;
  QToolButton* FCancelJob;
  QListWidget* FListBox;
  QLabel* FFiles;
};

}  // namespace orv
