// Exports objects that are sent as pictures. The first element positions all of them. The following
// elements send a new picture for each one that has changed, and delete the old one.
#pragma once

#include "export/pictures/merged_picture.h"

namespace orv {

class TzelPackage;
class TzelPrintableObject;

class TQImageField {
 public:
  TQImageField(TQLHelper& helper, bool mergeGraphics)
      : FHelper(helper), FMergeGraphics(mergeGraphics) {}

  // Writes a picture, or a shape that the printer cannot draw itself.
  void toQuillan(TzelPrintableObject& object, bool colorLayer);
  // Writes a pack, or a text or barcode that the printer cannot print itself.
  void toQuillan2(TzelPackage& package, bool colorLayer);
  // Turns a figure that the printer draws itself into a picture, which later elements can replace.
  void ReplaceFigure(TzelPrintableObject& object, bool colorLayer);
  // Must be called at the beginning of each element.
  void EraseReplaced() { FStore.EraseReplaced(); }
  void GetBitmapQuillan() { FMerged.GetBitmapQuillan(); }
  QString GetImageDelete() const { return FStore.GetImageDelete(); }

 private:
  struct TPlacedPicture {
    QString Field;      // the field of the picture's command
    QString NameField;  // field with the name of the picture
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
  // The field of the command that places the colour head's part of the picture.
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
