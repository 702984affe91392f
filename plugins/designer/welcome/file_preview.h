// The picture and the facts of a label file. The file is read on a worker thread.
#pragma once

#include <QFutureWatcher>
#include <QImage>
#include <QWidget>

class QLabel;

namespace orv {

class TFilePreview : public QWidget {
  Q_OBJECT

 public:
  explicit TFilePreview(QWidget* parent = nullptr);

  // Reads and shows the file; an empty name shows nothing. Drops a file that is still being read
  // for an earlier call.
  void ShowFile(const QString& fileName);

 signals:
  void Unreadable(const QString& fileName);

 protected:
  void paintEvent(QPaintEvent* event) override;

 private:
  struct TContent {
    QString FileName;
    bool IsReadable = false;
    std::string History;
    QImage Picture;
  };

  static TContent Read(const QString& fileName);
  void StartReading();
  void FinishReading();
  void Show(const TContent& content);

  QString FWanted;
  QFutureWatcher<TContent> FReading;
  bool FPreviewRunning = false;
  bool FShowsFile = false;
  QImage FPicture;
  QWidget* FPictureArea;
  QLabel* FName;
  std::vector<QLabel*> FFacts;
};

}  // namespace orv
