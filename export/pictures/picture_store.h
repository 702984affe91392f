// The pictures in the printer's memory: names them, sends those that it lacks and erases old ones.
#pragma once

#include <QSet>

#include "export/pictures/rendering.h"

namespace orv {

class TPictureStore {
 public:
  explicit TPictureStore(TQLHelper& helper) : FHelper(helper) {}

  // The name that stands for an object's picture where nothing is rendered.
  QString PreviewName(const QString& objectName, const QString& checksum = {}) const;
  // Gives the picture's name; that of its colour half follows from it.
  QString Send(const QString& objectName, const TRendered& picture);
  // To black and white, unless the printer takes other colours.
  QImage Reduce(const QImage& image, TDitherMode mode) const;
  // Of a reduced picture, whether or not the printer has one of that name.
  void WriteImageStream(const QImage& image, const QString& name);
  void Erase(const QString& name);
  // The line that erases all pictures.
  QString GetImageDelete() const;

 private:
  QString Seed(const QString& objectName, const QString& checksum) const;
  QString EraseCommand(const QString& name) const;
  void SendIfMissing(const QImage& image, const QString& name, TDitherMode mode);

  TQLHelper& FHelper;
  QSet<QString> FSent;
};

}  // namespace orv
