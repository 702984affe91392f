// The printer draws barcodes itself, from a command that names the symbology and the data.
#pragma once

#include "export/pictures/image_field.h"

namespace orv {

class TzelBarcode;

class TQBarcode {
 public:
  TQBarcode(TQLHelper& helper, TQImageField& images) : FHelper(helper), FImages(images) {}

  // Whether the barcode has to be sent as a picture: printers cannot invert stacked and
  // two-dimensional codes.
  static bool NeedsToBeGraphic(const TzelBarcode& barcode);
  // False, with a warning for the user, when the printer's board does not know the barcode.
  static bool CheckBCAvailability(TQLHelper& helper, const TzelBarcode& barcode);

  void toQuillan(TzelBarcode& barcode, bool colorLayer);

 private:
  // A barcode grows upwards with its data, but the printer places its field by the upper edge. So
  // the barcode gets one field for each height that occurs, and all but one of them are empty.
  struct TPlacedField {
    QString Name;
    TPointF Corner;
    QString Symbology;  // the command's part with the symbology and its sizes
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
