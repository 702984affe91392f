// The objects that reach the printer as pictures. The complete definition places each; later
// elements send another picture for those that have changed, and erase the old one.
#pragma once

#include "export/pictures/merged_picture.h"

namespace orv {

class TzelPackage;
class TzelPrintableObject;

class TQImageField {
 public:
  TQImageField(TQLHelper& helper, bool mergeGraphics)
      : FHelper(helper), FMergeGraphics(mergeGraphics) {}

  // Pictures, and shapes that the printer cannot draw.
  void toQuillan(TzelPrintableObject& object, bool colorLayer);
  // Texts and barcodes that it cannot print itself, and packs.
  void toQuillan2(TzelPackage& package, bool colorLayer);
  void GetBitmapQuillan() { FMerged.GetBitmapQuillan(); }
  QString GetImageDelete() const { return FStore.GetImageDelete(); }

 private:
  struct TPlacedPicture {
    QString Field;      // of the picture's command
    QString NameField;  // the one that holds the picture's name
    QString Name;
    TPointF Corner;
    bool Colored = false;
    bool TwoPictures = false;
    bool Autoload = false;
    QByteArray Content;
  };

  TPlacedPicture& Begin(TZWDeShapeBase& shape, bool colored);
  void Place(const TZWDeShapeBase& shape, const TPlacedPicture& picture, const QString& content);
  void PlaceChosenByPrinter(TzelPrintableObject& object, bool colored);
  void Update(TZWDeShapeBase& shape);
  void Comment(const TZWDeShapeBase& shape, const TPlacedPicture& picture);
  // Of the command for the colour head.
  QString ColorField(const TPlacedPicture& picture) const;
  QString AuxiliaryName(const QString& field);

  TQLHelper& FHelper;
  const bool FMergeGraphics;
  TPictureStore FStore{FHelper};
  TMergedPicture FMerged{FHelper, FStore};
  std::unordered_map<const TZWDeShapeBase*, TPlacedPicture> FPlaced;
  int FReducedPictureVarRefCounter = 0;
};

}  // namespace orv
