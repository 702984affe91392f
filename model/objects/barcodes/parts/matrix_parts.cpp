#include "model/objects/barcodes/parts/matrix_parts.h"

#include <numeric>

#include "model/document/roots/package.h"
#include "model/objects/barcodes/binding/matrix_binding.h"
#include "model/objects/outlines/nearness.h"

namespace orv {

using enum TzelBarcodeType;
using namespace TorvFirm2DBarCode;

namespace {

constexpr int kModulesPerRow = 3;  // the minimum height of a PDF417 row

}  // namespace

Tzel2DBarcodePart::Tzel2DBarcodePart(TzelBarcodeType type) : TzelBarcodePart(type) {
  FInternalResolution = 2;
}

TorvBarCodeResult Tzel2DBarcodePart::DrawSymbol(TBarcodeBitmap& bitmap) const {
  const TBarSettings& s = FSettings;
  const QString data = GetCompleteTextTrimmed();
  if (BarcodeType() == bcBarcode_Aztec)
    return DrawAztec(data, bitmap, FInternalResolution, s.AztecErrorLevel);
  if (BarcodeType() == bcBarcode_QR) {
    return DrawQRCode(data, bitmap, FInternalResolution, static_cast<int>(s.QRModel),
                      static_cast<int>(s.QRErrorLevel) + 1, s.UTF8Header);
  }
  TDrawDataMatrix& draw = BarcodeType() == bcBarcode_DataMatrix ? DrawDatamtrx : DrawEanDatamtrx;
  return draw(data, bitmap, FInternalResolution, s.PrintAsRectangle, SizeOf(s.MatrixSize));
}

TorvBarCodeResult Tzel2DBarcodePart::Encode(TBarcodeBitmap& bitmap) {
  TorvBarCodeResult result = DrawSymbol(bitmap);
  DrawWSBars(bitmap, FSettings.WSarea, FInternalResolution, result);
  return result;
}

bool Tzel2DBarcodePart::HasBandOutside() const {
  return BarcodeType() == bcBarcode_EAN_Datamatrix;
}

QSizeF Tzel2DBarcodePart::Modules() const {
  if (HasBandOutside()) return QSizeF(Result().Cols, Result().Rows);
  return QSizeF(Bitmap().Width, Bitmap().Height) / FInternalResolution;
}

QSizeF Tzel2DBarcodePart::SizeOfBitmap() const {
  return Modules() * FSettings.DotSize * CoordsPixelsPerMMConvertValue;
}

TRectF Tzel2DBarcodePart::BitmapBox() const {
  if (!HasBandOutside() || Bitmap().IsEmpty()) return GetBounds();
  const double band = Result().GetPoints(0).x * Size().width() / Result().Width;
  return GetBounds().Grown(static_cast<float>(band));
}

// Derives the size of the modules from the shorter side.
void Tzel2DBarcodePart::FitModules(float width, float height) {
  if (IsNear(TPointF(width, height), TPointF(Size().width(), Size().height()))) return;
  const double module = width >= height ? height / Modules().height() : width / Modules().width();
  FSettings.DotSize = NormalizeToLayerRes(module / CoordsPixelsPerMMConvertValue);
}

TorvBarCodeResult TMaxicodeBars::Encode(TBarcodeBitmap& bitmap) {
  constexpr int kModes[] = {2, 3, 4, 6};
  TorvBarCodeResult result =
      DrawMAXICODE(GetCompleteTextTrimmed(), bitmap,
                   kModes[static_cast<size_t>(FSettings.MaxicodeMode)], GetLayerResolution());
  DrawWSBars(bitmap, FSettings.WSarea, GetLayerResolution(), result);
  return result;
}

QSizeF TMaxicodeBars::SizeOfBitmap() const {
  return QSizeF(Bitmap().Width, Bitmap().Height) / GetLayerResolution() *
         CoordsPixelsPerMMConvertValue;
}

void TzelBarcodePart_CustomPDF417::StoreModuleWidth(float mm) {
  FSettings.ModuleWidth = FirmRoundToRes(mm);
  FSettings.ModuleHeight =
      std::max(FSettings.ModuleHeight, FirmRoundToRes(kModulesPerRow * FSettings.ModuleWidth));
}

void TzelBarcodePart_CustomPDF417::StoreModuleHeight(float mm) {
  const auto resolution = static_cast<float>(GetLayerResolution());
  const int dots = std::max(RoundToEven(mm * resolution), kModulesPerRow);
  const int widest = dots / kModulesPerRow;
  FSettings.ModuleHeight = static_cast<float>(dots) / resolution;
  FSettings.ModuleWidth = std::min(FSettings.ModuleWidth, static_cast<float>(widest) / resolution);
}

void TzelBarcodePart_CustomPDF417::SetModuleWidth(float mm) {
  if (FirmRoundToRes(mm) != FSettings.ModuleWidth)
    Change("ModWidth", [&](TBarSettings&) { StoreModuleWidth(mm); });
}

void TzelBarcodePart_CustomPDF417::SetModuleHeight(float mm) {
  if (FirmRoundToRes(mm) != FSettings.ModuleHeight)
    Change("ModHeight", [&](TBarSettings&) { StoreModuleHeight(mm); });
}

void TzelBarcodePart_CustomPDF417::LoadFromXML(pugi::xml_node node, bool keepID) {
  const TShapeUpdate update(*this);
  TzelBarcodePart::LoadFromXML(node, keepID);
  // While a document is loaded, the barcode has no layer yet. So this rounds to the finest
  // resolution, whose grid contains the dots of all others. The modules also keep their size when
  // the barcode moves to another layer.
  constexpr int kFinest = 24;
  TBarSettings& s = FSettings;
  s.ModuleWidth = TzelUtils::FirmRoundToRes(kFinest, s.ModuleWidth);
  s.ModuleHeight =
      std::max(s.ModuleHeight, TzelUtils::FirmRoundToRes(kFinest, kModulesPerRow * s.ModuleWidth));
  if (!node.child("ModWidth") && BarsOwner())
    BarsOwner()->Package().DoLoadError(Tr("The module width of the barcode is missing"));
}

TorvBarCodeResult TzelBarcodePart_CustomPDF417::Encode(TBarcodeBitmap& bitmap) {
  constexpr int kSquare = 100;  // the symbol's width in percent of its height
  const auto dots = [this](float mm) {
    return std::max(RoundToEven(double{mm} * GetLayerResolution()), 1);
  };
  const int divisor = std::gcd(dots(FSettings.ModuleWidth), dots(FSettings.ModuleHeight));
  FInternalResolution = dots(FSettings.ModuleWidth) / divisor;

  const bool isMicro = BarcodeType() == bcBarcode_MicroPDF417;
  // With 0, the library chooses the number of columns, so that long data fits, too.
  const int columns = FSettings.DataColumns == TzelMicroPDF417Cols::bcCOLS1
                          ? 0
                          : static_cast<int>(FSettings.DataColumns) + 1;
  TorvBarCodeResult result = DrawMicroPDF(
      GetCompleteTextTrimmed(), bitmap, FInternalResolution, dots(FSettings.ModuleHeight) / divisor,
      kSquare, isMicro ? TPDFVariant::MicroPDF417 : TPDFVariant::PDF417,
      isMicro ? columns : static_cast<int>(FSettings.PDF417ErrorLevel));
  DrawWSBars(bitmap, FSettings.WSarea, FInternalResolution, result);
  return result;
}

QSizeF TzelBarcodePart_CustomPDF417::SizeOf(const TBarcodeBitmap& bitmap) const {
  return QSizeF(1.0 * bitmap.Width / FInternalResolution * FSettings.ModuleWidth,
                1.0 * bitmap.Height * FSettings.ModuleHeight) *
         CoordsPixelsPerMMConvertValue;
}

// Finds the module size at which the symbol's side has about the `wanted` length. The proportions
// of the modules also determine the number of rows and columns, so each size is tried out.
TzelBarcodePart_CustomPDF417::TFit TzelBarcodePart_CustomPDF417::FitModule(
    void (TzelBarcodePart_CustomPDF417::*store)(float), int leastDots,
    double (QSizeF::*side)() const, double wanted) {
  constexpr int kMostDots = 24'000;
  constexpr int kFineness = 200;  // large modules grow by a 200th in each step
  const TBarSettings before = FSettings;
  TFit best{.Settings = before};
  for (int dots = leastDots; dots < kMostDots; dots += 1 + dots / kFineness) {
    FSettings = before;
    (this->*store)(static_cast<float>(dots) / static_cast<float>(GetLayerResolution()));
    TBarcodeBitmap bitmap;
    Encode(bitmap);
    if (bitmap.IsEmpty()) break;
    const double size = (SizeOf(bitmap).*side)();
    if (const double error = std::abs(size - wanted); error < best.Error) best = {error, FSettings};
    // With larger modules, a second column could still halve the number of rows.
    if (size / 2 - wanted > best.Error) break;
  }
  return best;
}

// Adapts the modules to the side that changes more.
void TzelBarcodePart_CustomPDF417::FitModules(float width, float height) {
  if (IsNear(TPointF(width, height), TPointF(Size().width(), Size().height()))) return;
  const auto change = [](double a, double b) { return std::max(a, b) / std::min(a, b); };
  if (change(width, Size().width()) > change(height, Size().height())) {
    FSettings = FitModule(&TzelBarcodePart_CustomPDF417::StoreModuleWidth, 1, &QSizeF::width, width)
                    .Settings;
    return;
  }
  // The modules only become narrower when no module height results in the wanted height.
  constexpr double kTolerance = 0.1;
  const auto resolution = static_cast<float>(GetLayerResolution());
  TFit best{.Settings = FSettings};
  for (int dots = std::max(RoundToEven(FSettings.ModuleWidth * resolution), 1);
       dots > 0 && best.Error > height * kTolerance; --dots) {
    FSettings.ModuleWidth = static_cast<float>(dots) / resolution;
    const TFit fit = FitModule(&TzelBarcodePart_CustomPDF417::StoreModuleHeight,
                               kModulesPerRow * dots, &QSizeF::height, height);
    if (fit.Error < best.Error) best = fit;
  }
  FSettings = best.Settings;
}

}  // namespace orv
