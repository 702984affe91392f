// The printer draws barcodes itself, from a command that names the symbology and the data.
#pragma once

#include "export/pictures/image_field.h"

namespace orv {

class TzelBarcode;

class TQBarcode {
 public:
  TQBarcode(TQLHelper& helper, TQImageField& images) : FHelper(helper), FImages(images) {}

  // Returns whether the barcode must be sent as a picture. Printers cannot invert stacked and
  // two-dimensional codes.
  static bool NeedsToBeGraphic(const TzelBarcode& barcode);
  // Returns whether the printer's board supports the barcode. If not, warns the user.
  static bool CheckBCAvailability(TQLHelper& helper, const TzelBarcode& barcode);

  void toQuillan(TzelBarcode& barcode, bool colorLayer);

 private:
  // A field in which the printer draws a barcode. If the barcode's height depends on its data, it
  // grows upwards, but the printer positions the field by its upper edge. So the barcode has one
  // field for each height that occurs, and all except one of them are empty.
  struct TPlacedField {
    QString Name;
    TPointF Corner;
    QString Symbology;  // part of the command with the symbology and its sizes
  };

  QString DataOf(TzelBarcode& barcode);
  QString GetBCText(TzelBarcode& barcode);
  void Define(TzelBarcode& barcode, const QString& field, const QString& data, bool colorLayer);
  void Replace(TzelBarcode& barcode, const QString& data, bool colorLayer);
  void Fill(const TzelBarcode& barcode, const QString& field, const QString& data,
            bool force = false);

  TQLHelper& FHelper;
  TQImageField& FImages;
  std::unordered_map<const TZWDeShapeBase*, std::vector<TPlacedField>> FPlaced;
};

}  // namespace orv
