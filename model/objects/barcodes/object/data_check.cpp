#include "model/objects/barcodes/object/data_check.h"

#include "common/text/text_utils.h"
#include "common/text/translate.h"
#include "drawing/containers/shape_tree.h"
#include "model/base/errors.h"
#include "model/document/objects_db.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/barcodes/parts/bar_rules.h"

namespace orv {

using enum TzelBarcodeType;

namespace {

constexpr int kAnyLength = std::numeric_limits<int>::max();

// With a check digit. The encoders leave out what is more, which gives another article's number.
int MostDigits(const TzelBarcode& barcode) {
  switch (barcode.GetBarcodeType()) {
    case bcBarcode_Add_On2:
      return 2;
    case bcBarcode_Add_On5:
      return 5;
    case bcBarcode_EAN_8:
    case bcBarcode_JAN_8:
    case bcBarcode_PZN:
    case bcBarcode_UPC_E:
      return 8;
    case bcBarcode_UPC_A:
    case bcBarcode_UPC_E0:
      return 12;
    case bcBarcode_EAN_13:
    case bcBarcode_JAN_13:
      return 13;
    case bcBarcode_ITF14:
    case bcBarcode_SCC14:
      return barcode.BarcodePart().Settings().AdditionalCheckDigit ? 14 : kAnyLength;
    case bcBarcode_DBP:
      return 14;
    default:
      return kAnyLength;
  }
}

// Shorter numbers get zeros, but these none.
int FewestDigits(const TzelBarcode& barcode) {
  return barcode.GetBarcodeType() == bcBarcode_DBP ? 11 : 0;
}

bool Holds(const TzelBarcode& barcode, const QString& data) {
  if (barcode.BarcodePart().Bitmap().IsEmpty()) return false;
  const qsizetype most = MostDigits(barcode);
  if (most == kAnyLength) return true;
  const qsizetype digits = TzelUtils::OnlyDigits(data).size();
  return digits > 0 && digits >= FewestDigits(barcode) && digits <= most;
}

void CheckMembers(const TZWDeShapeBase& container) {
  for (const ShapePtr& shape : MembersOf(container)) {
    const auto* const barcode = dynamic_cast<const TzelBarcode*>(shape.get());
    if (barcode && barcode->Visible() && !barcode->GetInvisible()) CheckLinkedData(*barcode);
    CheckMembers(*shape);
  }
}

}  // namespace

void CheckLinkedData(const TzelBarcode& barcode) {
  if (barcode.GetDataBehavior() == TzelDataBehavior::zeldbNone) return;
  const QString data =
      TrimmedData(barcode.HasDataItems() ? barcode.GetText() : barcode.GetSourceText());
  if (data.isEmpty() || Holds(barcode, data)) return;
  throw EzelException(QString::asprintf(gettext("The barcode '%s' cannot hold '%s'. Correct the "
                                                "data, or choose another kind of barcode."),
                                        qUtf8Printable(barcode.Name()), qUtf8Printable(data)));
}

void CheckBarcodes(TzelObjectsDB& label) {
  for (const TZWDeLayer* const layer : label.Layers().All())
    if (layer->Visible() && layer->PrintingAllowed()) CheckMembers(*layer);
}

}  // namespace orv
