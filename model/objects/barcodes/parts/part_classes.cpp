#include "model/objects/barcodes/parts/part_classes.h"

#include "drawing/shapes/registry/shape_registry.h"
#include "model/objects/barcodes/parts/linear_parts.h"
#include "model/objects/barcodes/parts/matrix_parts.h"
#include "model/objects/barcodes/parts/stacked_parts.h"
#include "model/objects/barcodes/parts/stored_options.h"

namespace orv {
namespace {

// Bars with the class name under which documents store their symbology.
template <typename Bars>
class TNamedBars final : public Bars {
 public:
  explicit TNamedBars(TzelBarcodeType type)
      : Bars(type), FTable{StoredBarsOf(type).ClassName, {}, &Bars::Published()} {}
  const TPropertyTable& Published() const override { return FTable; }

 private:
  const TPropertyTable FTable;
};

template <int... Types>
void Register(std::integer_sequence<int, Types...>) {
  static const TZWDeShapeClass kClasses[] = {
      {StoredBarsOf(TzelBarcodeType{Types}).ClassName,
       [] { return ShapePtr(CreateBarcodePart(TzelBarcodeType{Types})); }}...};
  for (const TZWDeShapeClass& partClass : kClasses) TZWDeRegister::RegisterShape(partClass);
}

}  // namespace

std::unique_ptr<TzelBarcodePart, DestroyShape> CreateBarcodePart(TzelBarcodeType type) {
  using enum TzelBarcodeType;
  switch (StoredBarsOf(type).Family) {
    case bcBarcode_EAN_13:
    case bcBarcode_Add_On2:
    case bcBarcode_Add_On5:
      return MakeShape<TNamedBars<TStandardSizeBars>>(type);
    case bcBarcode_DBP:
      return MakeShape<TNamedBars<TParcelBars>>(type);
    case bcBarcode_Postnet:
    case bcBarcode_FIM:
      return MakeShape<TNamedBars<TPostalBars>>(type);
    case bcBarcode_Aztec:
    case bcBarcode_QR:
    case bcBarcode_DataMatrix:
      return MakeShape<TNamedBars<Tzel2DBarcodePart>>(type);
    case bcBarcode_Maxicode:
      return MakeShape<TNamedBars<TMaxicodeBars>>(type);
    case bcBarcode_PDF417:
      return MakeShape<TNamedBars<TzelBarcodePart_CustomPDF417>>(type);
    case bcBarcode_CodablockF:
      return MakeShape<TNamedBars<TCodablockBars>>(type);
    case bcBarcode_RSS14:
      return MakeShape<TNamedBars<TzelBarcodePart_RSS14_Basic>>(type);
    default:
      return MakeShape<TNamedBars<TLinearBars>>(type);
  }
}

void RegisterBarcodeParts() {
  Register(std::make_integer_sequence<int, kBarcodeTypeCount>());
}

}  // namespace orv
