// The files that are attached to a mail. The user can add, delete and deselect them.
#pragma once

#include <QWidget>

class QTreeWidget;

namespace orv {

// The size of a file as text, such as "1000 Bytes", "1 KB" or "3.00 MB".
QString FileSizeText(int64_t bytes);

class TAttachmentList : public QWidget {
 public:
  TAttachmentList();

  // Adds a file; a missing one is ignored.
  void Add(const QString& fileName);
  void Clear();
  QStringList TickedFiles() const;

 private:
  QTreeWidget* FList;
};

}  // namespace orv
