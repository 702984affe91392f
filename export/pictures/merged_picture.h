// Sends all pictures of a label as one.
#pragma once

#include "export/pictures/picture_store.h"

namespace orv {

class TMergedPicture {
 public:
  TMergedPicture(TQLHelper& helper, TPictureStore& store) : FHelper(helper), FStore(store) {}

  // Adds an object to the picture, while the first element is written.
  void Add(TZWDeShapeBase& shape) { FShapes.push_back(&shape); }
  // Must be called at the end of each element. Sends the picture and positions it, or replaces it
  // if it has changed.
  void GetBitmapQuillan();

 private:
  TPointF Corner() const;
  QByteArray ChangingContent() const;
  QImage Compose() const;

  TQLHelper& FHelper;
  TPictureStore& FStore;
  std::vector<TZWDeShapeBase*> FShapes;
  QString FName;
  QByteArray FContent;
};

}  // namespace orv
