#include "model/objects/barcodes/symbologies/retail.h"

#include "model/document/widgets/counter.h"
#include "model/objects/barcodes/object/barcode_properties.h"
#include "model/objects/barcodes/parts/linear_parts.h"

namespace orv {

using enum TzelBarcodeType;

namespace {

constexpr const char* kSizeNames[] = {"scsSC0", "scsSC1", "scsSC2",       "scsSC3",
                                      "scsSC4", "scsSC5", "scsSC6",       "scsSC7",
                                      "scsSC8", "scsSC9", "scsCustomSize"};

constexpr auto kStandardSize = BarcodeOption<&TzelStandardSizeBarcode::StandardCodeSize,
                                             &TzelStandardSizeBarcode::SetStandardCodeSize>(
    "StandardCodeSize", "TzelStandardCodeSize", kSizeNames);
template <typename T>
constexpr auto kCheckDigit = BarcodeFlag<&T::CheckDigit, &T::SetCheckDigit>("CheckDigit");

}  // namespace

void TzelStandardSizeBarcode::SetStandardCodeSize(TzelStandardCodeSize value) {
  static_cast<TStandardSizeBars&>(BarcodePart()).SetStandardCodeSize(value);
}

const TZWDeShapeClass TzelBC_AddOn2::kClass{"TzelBC_AddOn2", MakeBarcode<TzelBC_AddOn2>};
TzelBC_AddOn2::TzelBC_AddOn2() : TzelStandardSizeBarcode(bcBarcode_Add_On2) {}
const TPropertyTable& TzelBC_AddOn2::Published() const {
  return BarcodeTable<TzelBC_AddOn2, kStandardSize, kNarrowElementProperty, kBarsProperty,
                      kDownBarProperty, kUpBarProperty, kVerifierProperty>(
      TzelStandardSizeBarcode::Published());
}

const TZWDeShapeClass TzelBC_AddOn5::kClass{"TzelBC_AddOn5", MakeBarcode<TzelBC_AddOn5>};
TzelBC_AddOn5::TzelBC_AddOn5() : TzelStandardSizeBarcode(bcBarcode_Add_On5) {}
const TPropertyTable& TzelBC_AddOn5::Published() const {
  return BarcodeTable<TzelBC_AddOn5, kStandardSize, kNarrowElementProperty, kBarsProperty,
                      kDownBarProperty, kUpBarProperty, kVerifierProperty>(
      TzelStandardSizeBarcode::Published());
}

const TZWDeShapeClass TzelBC_EAN8::kClass{"TzelBC_EAN8", MakeBarcode<TzelBC_EAN8>};
TzelBC_EAN8::TzelBC_EAN8() : TzelBC_EAN(bcBarcode_EAN_8) {}
const TPropertyTable& TzelBC_EAN8::Published() const {
  return BarcodeTable<TzelBC_EAN8, kStandardSize, kNarrowElementProperty, kUpBarProperty,
                      kVerifierProperty>(TzelBC_EAN::Published());
}

const TZWDeShapeClass TzelBC_JAN8::kClass{"TzelBC_JAN8", MakeBarcode<TzelBC_JAN8>};
TzelBC_JAN8::TzelBC_JAN8() : TzelBC_EAN(bcBarcode_JAN_8) {}
const TPropertyTable& TzelBC_JAN8::Published() const {
  return BarcodeTable<TzelBC_JAN8, kStandardSize, kNarrowElementProperty, kUpBarProperty,
                      kVerifierProperty>(TzelBC_EAN::Published());
}

const TZWDeShapeClass TzelBC_EAN13::kClass{"TzelBC_EAN13", MakeBarcode<TzelBC_EAN13>};
TzelBC_EAN13::TzelBC_EAN13() : TzelBC_EAN(bcBarcode_EAN_13) {}
TzelBC_EAN13::TzelBC_EAN13(TzelBarcodeType type) : TzelBC_EAN(type) {}
const TPropertyTable& TzelBC_EAN13::Published() const {
  return BarcodeTable<TzelBC_EAN13, kCheckDigit<TzelBC_EAN13>, kStandardSize,
                      kNarrowElementProperty, kUpBarProperty, kVerifierProperty>(
      TzelBC_EAN::Published());
}

const TZWDeShapeClass TzelBC_JAN13::kClass{"TzelBC_JAN13", MakeBarcode<TzelBC_JAN13>};
TzelBC_JAN13::TzelBC_JAN13() : TzelBC_EAN13(bcBarcode_JAN_13) {}
const TPropertyTable& TzelBC_JAN13::Published() const {
  return BarcodeTable<TzelBC_JAN13>(TzelBC_EAN13::Published());
}

const TZWDeShapeClass TzelBC_EAN18::kClass{"TzelBC_EAN18", MakeBarcode<TzelBC_EAN18>};
TzelBC_EAN18::TzelBC_EAN18() : TzelBC_EAN(bcBarcode_EAN_18) {}

// Gives a counter's number its leading zeros, as directly driven printers do. Without them, the
// number behind the company's prefix would be too short.
QString TzelBC_EAN18::CheckedText(const QString& value) const {
  const auto* const counter = dynamic_cast<const TzelCounter*>(DataLink().Variable());
  return counter ? value.rightJustified(QString::number(counter->GetMaxValue()).size(), u'0')
                 : value;
}

const TPropertyTable& TzelBC_EAN18::Published() const {
  return BarcodeTable<TzelBC_EAN18, kStandardSize, kNarrowElementProperty, kBarsProperty,
                      kDownBarProperty, kUpBarProperty, kVerifierProperty>(TzelBC_EAN::Published());
}

const TZWDeShapeClass TzelBC_UPCA::kClass{"TzelBC_UPCA", MakeBarcode<TzelBC_UPCA>};
TzelBC_UPCA::TzelBC_UPCA() : TzelBC_UPC(bcBarcode_UPC_A) {}
const TPropertyTable& TzelBC_UPCA::Published() const {
  return BarcodeTable<TzelBC_UPCA, kCheckDigit<TzelBC_UPCA>, kXHRIProperty<TzelBC_UPC>,
                      kNarrowElementProperty, kUpBarProperty, kVerifierProperty>(
      TzelBC_UPC::Published());
}

const TZWDeShapeClass TzelBC_UPCE::kClass{"TzelBC_UPCE", MakeBarcode<TzelBC_UPCE>};
TzelBC_UPCE::TzelBC_UPCE() : TzelBC_UPC(bcBarcode_UPC_E) {}
const TPropertyTable& TzelBC_UPCE::Published() const {
  return BarcodeTable<TzelBC_UPCE, kXHRIProperty<TzelBC_UPC>, kNarrowElementProperty,
                      kUpBarProperty, kVerifierProperty>(TzelBC_UPC::Published());
}

const TZWDeShapeClass TzelBC_UPCE0::kClass{"TzelBC_UPCE0", MakeBarcode<TzelBC_UPCE0>};
TzelBC_UPCE0::TzelBC_UPCE0() : TzelBC_UPC(bcBarcode_UPC_E0) {}
const TPropertyTable& TzelBC_UPCE0::Published() const {
  return BarcodeTable<TzelBC_UPCE0, kXHRIProperty<TzelBC_UPC>, kNarrowElementProperty,
                      kUpBarProperty, kVerifierProperty>(TzelBC_UPC::Published());
}

}  // namespace orv
