#include "model/objects/barcodes/symbologies/matrix.h"

#include "model/objects/barcodes/object/barcode_properties.h"
#include "model/objects/barcodes/parts/matrix_parts.h"

namespace orv {

using enum TzelBarcodeType;

namespace {

constexpr const char* kQRLevelNames[] = {"bcQRERLL", "bcQRERLM", "bcQRERLQ", "bcQRERLH"};
constexpr const char* kModelNames[] = {"bcMODEL1", "bcMODEL2"};
constexpr const char* kMaxicodeNames[] = {"bcMODE2", "bcMODE3", "bcMODE4", "bcMODE6"};
constexpr const char* kPDFLevelNames[] = {"bcPDFERLAuto", "bcPDFERL1", "bcPDFERL2",
                                          "bcPDFERL3",    "bcPDFERL4", "bcPDFERL5",
                                          "bcPDFERL6",    "bcPDFERL7", "bcPDFERL8"};
constexpr const char* kColumnNames[] = {"bcCOLS1", "bcCOLS2", "bcCOLS3", "bcCOLS4"};

constexpr auto kDotSize =
    BarcodeOption<&TzelMatrixBarcode::DotSize, &TzelMatrixBarcode::SetDotSize>("DotSize", "Single");
constexpr auto kAztecLevel =
    BarcodeOption<&TzelBC_Aztec::ErrorLevel, &TzelBC_Aztec::SetErrorLevel>("ErrorLevel", "Integer");
constexpr auto kQRLevel = BarcodeOption<&TzelBC_QR::ErrorLevel, &TzelBC_QR::SetErrorLevel>(
    "ErrorLevel", "TzelQRCodeErrorLevel", kQRLevelNames);
constexpr auto kModel =
    BarcodeOption<&TzelBC_QR::Model, &TzelBC_QR::SetModel>("Model", "TzelQRCodeModel", kModelNames);
constexpr auto kUTF8Header =
    BarcodeFlag<&TzelBC_QR::UTF8Header, &TzelBC_QR::SetUTF8Header>("UTF8Header");
constexpr auto kRectangle =
    BarcodeFlag<&TzelBC_CustomDataMatrix::PrintAsRectangle,
                &TzelBC_CustomDataMatrix::SetPrintAsRectangle>("PrintAsRectangle");
constexpr auto kSize =
    BarcodeOption<&TzelBC_CustomDataMatrix::Size, &TzelBC_CustomDataMatrix::SetSize>(
        "Size", "TzelDMSizes", kDMSizeNames);
constexpr auto kMaxicodeMode =
    BarcodeOption<&TzelBC_Maxicode::MaxicodeMode, &TzelBC_Maxicode::SetMaxicodeMode>(
        "MaxicodeMode", "TzelMaxicodeMode", kMaxicodeNames);
constexpr auto kModuleWidth =
    BarcodeOption<&TzelBC_CustomPDF417::ModuleWidth, &TzelBC_CustomPDF417::SetModuleWidth>(
        "ModuleWidth", "Single");
constexpr auto kModuleHeight =
    BarcodeOption<&TzelBC_CustomPDF417::ModuleHeight, &TzelBC_CustomPDF417::SetModuleHeight>(
        "ModuleHeight", "Single");
constexpr auto kPDFLevel = BarcodeOption<&TzelBC_PDF417::ErrorLevel, &TzelBC_PDF417::SetErrorLevel>(
    "ErrorLevel", "TzelPDF417ErrorLevel", kPDFLevelNames);
constexpr auto kColumns =
    BarcodeOption<&TzelBC_MicroPDF417::DataColumns, &TzelBC_MicroPDF417::SetDataColumns>(
        "DataColumns", "TzelMicroPDF417Cols", kColumnNames);

}  // namespace

void TzelMatrixBarcode::SetDotSize(float mm) {
  Set(&TBarSettings::DotSize, std::max(mm, BarcodePart().NormalizeToLayerRes(mm)), "DotSize");
}

// Also sets the width, because the shorter side determines the size of the modules.
void TzelMatrixBarcode::SetHeight(float mm) {
  if (mm == GetHeight()) return;
  const float side = (mm - Pen().Width()) * CoordsPixelsPerMMConvertValue;
  RecordChange(*this, "Height", [&] { Resize(side, side); });
}

const TZWDeShapeClass TzelBC_Aztec::kClass{"TzelBC_Aztec", MakeBarcode<TzelBC_Aztec>};
TzelBC_Aztec::TzelBC_Aztec() : TzelMatrixBarcode(bcBarcode_Aztec) {}
const TPropertyTable& TzelBC_Aztec::Published() const {
  return BarcodeTable<TzelBC_Aztec, kDotSize, kAztecLevel, kVerifierProperty>(
      TzelMatrixBarcode::Published());
}

void TzelBC_Aztec::SetErrorLevel(int value) {
  Set(&TBarSettings::AztecErrorLevel, std::clamp(value, 5, 95), "ErrorLevelNumber");
}

const TZWDeShapeClass TzelBC_QR::kClass{"TzelBC_QR", MakeBarcode<TzelBC_QR>};
TzelBC_QR::TzelBC_QR() : TzelMatrixBarcode(bcBarcode_QR) {}
const TPropertyTable& TzelBC_QR::Published() const {
  return BarcodeTable<TzelBC_QR, kDotSize, kQRLevel, kModel, kUTF8Header, kVerifierProperty>(
      TzelMatrixBarcode::Published());
}

void TzelBC_CustomDataMatrix::SetDotSize(float mm) {
  if (mm == DotSize()) return;
  RecordChange(*this, "DotSize",
               [&] { KeepingCorner([&] { TzelMatrixBarcode::SetDotSize(mm); }); });
}

void TzelBC_CustomDataMatrix::SetPrintAsRectangle(bool value) {
  if (value == PrintAsRectangle()) return;
  BarcodePart().Change("RECT", [=](TBarSettings& s) {
    s.PrintAsRectangle = value;
    if (value) s.MatrixSize = TzelDMSizes::zeldmSizeAuto;
  });
}

void TzelBC_CustomDataMatrix::SetSize(TzelDMSizes value) {
  const bool isRectangle = value >= TzelDMSizes::zeldmSize8x18;
  if (value == Size() && isRectangle == PrintAsRectangle()) return;
  BarcodePart().Change("Size", [=](TBarSettings& s) {
    s.MatrixSize = value;
    s.PrintAsRectangle = isRectangle;
  });
}

const TZWDeShapeClass TzelBC_DataMatrix::kClass{"TzelBC_DataMatrix",
                                                MakeBarcode<TzelBC_DataMatrix>};
TzelBC_DataMatrix::TzelBC_DataMatrix() : TzelBC_CustomDataMatrix(bcBarcode_DataMatrix) {}
const TPropertyTable& TzelBC_DataMatrix::Published() const {
  return BarcodeTable<TzelBC_DataMatrix, kDotSize, kRectangle, kSize, kVerifierProperty>(
      TzelBC_CustomDataMatrix::Published());
}

const TZWDeShapeClass TzelBC_EANDatamatrix::kClass{"TzelBC_EANDatamatrix",
                                                   MakeBarcode<TzelBC_EANDatamatrix>};
TzelBC_EANDatamatrix::TzelBC_EANDatamatrix() : TzelBC_CustomDataMatrix(bcBarcode_EAN_Datamatrix) {}
const TPropertyTable& TzelBC_EANDatamatrix::Published() const {
  return BarcodeTable<TzelBC_EANDatamatrix, kDotSize, kRectangle, kSize, kVerifierProperty>(
      TzelBC_CustomDataMatrix::Published());
}

const TZWDeShapeClass TzelBC_Maxicode::kClass{"TzelBC_Maxicode", MakeBarcode<TzelBC_Maxicode>};
TzelBC_Maxicode::TzelBC_Maxicode() : Tzel2DBarcode(bcBarcode_Maxicode) {}
const TPropertyTable& TzelBC_Maxicode::Published() const {
  return BarcodeTable<TzelBC_Maxicode, kMaxicodeMode, kVerifierProperty>(
      Tzel2DBarcode::Published());
}

void TzelBC_CustomPDF417::SetModuleWidth(float mm) {
  static_cast<TzelBarcodePart_CustomPDF417&>(BarcodePart()).SetModuleWidth(mm);
}

void TzelBC_CustomPDF417::SetModuleHeight(float mm) {
  static_cast<TzelBarcodePart_CustomPDF417&>(BarcodePart()).SetModuleHeight(mm);
}

const TZWDeShapeClass TzelBC_PDF417::kClass{"TzelBC_PDF417", MakeBarcode<TzelBC_PDF417>};
TzelBC_PDF417::TzelBC_PDF417() : TzelBC_CustomPDF417(bcBarcode_PDF417) {}
const TPropertyTable& TzelBC_PDF417::Published() const {
  return BarcodeTable<TzelBC_PDF417, kModuleWidth, kModuleHeight, kPDFLevel, kVerifierProperty>(
      TzelBC_CustomPDF417::Published());
}

const TZWDeShapeClass TzelBC_MicroPDF417::kClass{"TzelBC_MicroPDF417",
                                                 MakeBarcode<TzelBC_MicroPDF417>};
TzelBC_MicroPDF417::TzelBC_MicroPDF417() : TzelBC_CustomPDF417(bcBarcode_MicroPDF417) {}
const TPropertyTable& TzelBC_MicroPDF417::Published() const {
  return BarcodeTable<TzelBC_MicroPDF417, kModuleWidth, kModuleHeight, kColumns, kVerifierProperty>(
      TzelBC_CustomPDF417::Published());
}

}  // namespace orv
