// The pictures of a folder as a list model. A file is read only when its row becomes visible.
#pragma once

#include <QAbstractListModel>
#include <QCache>
#include <QDir>
#include <QElapsedTimer>
#include <QIcon>
#include <QTimer>

namespace orv {

struct TScaledPicture {
  QImage Image;  // with a white background; null if the file cannot be read
  QSize UnscaledSize{0, 0};
};

// Reads a picture, reduced to fit into the bounds.
TScaledPicture ReadPicture(const QString& fileName, QSize bounds);

// The picture's unscaled size; 0 x 0 when the file cannot be read.
QSize PictureSize(const QString& fileName);

// Returns a file's size as a text for the user. Megabytes are rounded down on purpose: the text for
// 1.5 MB is "1 MB".
QString FileSizeText(qint64 bytes);

class TPictureFiles : public QAbstractListModel {
 public:
  TPictureFiles();

  // Lists the folder's files that match a pattern, in any letter case.
  void Load(const QString& folder, const QStringList& patterns);
  void SetThumbnailSize(QSize size);
  QString FileName(const QModelIndex& index) const { return FFolder.filePath(FNames[index.row()]); }
  // Returns the file's row, or -1 if the file is not listed.
  int RowOf(const QString& fileName) const;

  int rowCount(const QModelIndex& parent) const override {
    return parent.isValid() ? 0 : static_cast<int>(FNames.size());
  }
  QVariant data(const QModelIndex& index, int role) const override;

 private:
  QIcon Thumbnail(const QModelIndex& index) const;
  QIcon Centred(const QImage& picture) const;
  bool HasTimeToRead() const;
  void EndTurn();

  QDir FFolder;
  QStringList FNames;
  QSize FThumbnailSize{200, 200};
  mutable QCache<int, QIcon> FThumbnails{40'000'000};  // by row; the cost is in pixels
  mutable QElapsedTimer FTurn;  // since the first read in this turn of the event loop
  mutable bool FHasSkipped = false;
  mutable QTimer FTurnEnd;
};

}  // namespace orv
