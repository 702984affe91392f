// Writes the current content of the label to an element. The first element contains everything, and
// the others only contain changes. Each run needs a new translator.
#pragma once

#include "export/barcodes/barcode_field.h"
#include "export/fields/sql_field.h"
#include "export/label/object_list.h"
#include "export/objects/text_field.h"
#include "export/pictures/covers.h"

namespace orv {

struct TExportSettings {
  QString DriverVersion;
  bool GenerateReset = false;
  bool MergeGraphics = false;
};

class TLabelTranslator {
 public:
  TLabelTranslator(TQLHelper& helper, TExportSettings settings);

  // Fills the helper's current element, except for the trailer.
  void TranslateToPrintJob();

  TPrinterFonts& Fonts() { return FFonts; }
  const TQImageField& Images() const { return FImages; }

 private:
  using TTranslate = std::function<void()>;

  void PrepareObjects();
  void SelectTranslators(const TQuillanObjectList& objects);
  bool MixesNumbers(const TQuillanObjectList& objects, const std::vector<TZWDeShapeBase*>& painted);
  bool BecomesPicture(TZWDeShapeBase& shape);
  // The function that writes the object's commands; empty for an object that is not printed.
  TTranslate TranslatorOf(TZWDeShapeBase& shape, bool colorLayer);
  TTranslate TranslatorOfOutline(TzelPrintableObject& object, bool colorLayer);
  TTranslate TranslatorOfWidget(TZWDeShapeBase& shape);

  TQLHelper& FHelper;
  const TExportSettings FSettings;
  TCoverFinder FCovers{FHelper};
  TPrinterFonts FFonts{FHelper};
  TQImageField FImages{FHelper, FSettings.MergeGraphics};
  TQTextField FTexts{FHelper, FFonts, FImages};
  TQBarcode FBarcodes{FHelper, FImages};
  TQLSQLField FQueries{FHelper};
  // The functions that translate the objects. They are selected once for all records.
  std::vector<TTranslate> FTranslators;
};

}  // namespace orv
