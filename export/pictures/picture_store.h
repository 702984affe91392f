// The pictures in the printer's memory. Assigns their names, sends missing pictures and deletes old
// ones.
#pragma once

#include <QHash>
#include <QStringList>

#include "export/pictures/rendering.h"

namespace orv {

class TPictureStore {
 public:
  explicit TPictureStore(TQLHelper& helper) : FHelper(helper) {}

  // A picture name for previews, which render nothing.
  QString PreviewName(const QString& objectName, const QString& checksum = {}) const;
  // Sends the picture, unless the printer already has it, and returns its name. GetColorPictureName
  // returns the name of the part for the colour head.
  QString Send(const QString& objectName, const TRendered& picture);
  // Dithers the image to black and white, unless the printer supports other colours.
  QImage Reduce(const QImage& image, TDitherMode mode) const;
  // Sends a picture that Reduce has returned, even if the printer has one of that name.
  void WriteImageStream(const QImage& image, const QString& name);
  // Erases the picture. One that the current element has sent is only erased with the next element.
  void Erase(const QString& name);
  // Must be called at the beginning of each element.
  void EraseReplaced();
  // The command line that erases all pictures in the printer's memory.
  QString GetImageDelete() const;

 private:
  QString Seed(const QString& objectName, const QString& checksum) const;
  QString EraseCommand(const QString& name) const;
  void SendIfMissing(const QImage& image, const QString& name, TDitherMode mode);

  TQLHelper& FHelper;
  // The pictures that the job has sent, each with the element that contains it.
  QHash<QString, const TQuillanExportListElem*> FSent;
  QStringList FReplaced;  // pictures that are erased with the next element
};

}  // namespace orv
