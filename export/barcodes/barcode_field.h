// The printer draws barcodes itself, from a command that names the symbology and the data.
#pragma once

#include "export/pictures/image_field.h"

namespace orv {

class TzelBarcode;

class TQBarcode {
 public:
  TQBarcode(TQLHelper& helper, TQImageField& images) : FHelper(helper), FImages(images) {}

  // It cannot invert the stacked and two-dimensional ones.
  static bool NeedsToBeGraphic(const TzelBarcode& barcode);
  // Warns of one that the printer's board does not know.
  static bool CheckBCAvailability(TQLHelper& helper, const TzelBarcode& barcode);

  void toQuillan(TzelBarcode& barcode, bool colorLayer);

 private:
  // A code grows upwards with its data, but a field begins at its upper edge. So there is one for
  // each height that occurs, and all but one of them are empty.
  struct TPlacedField {
    QString Name;
    TPointF Corner;
    QString Symbology;  // with the heights of its rows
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
