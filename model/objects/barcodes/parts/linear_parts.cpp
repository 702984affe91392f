#include "model/objects/barcodes/parts/linear_parts.h"

#include <numeric>

#include "base/one_of.h"
#include "common/text/check_digits.h"
#include "common/text/escapes.h"
#include "model/objects/barcodes/binding/linear_binding.h"
#include "model/objects/barcodes/parts/bar_rules.h"
#include "model/objects/barcodes/parts/sscc.h"
#include "model/objects/barcodes/parts/stored_options.h"
#include "model/objects/outlines/nearness.h"

namespace orv {

using enum TzelBarcodeType;
using enum TzelStandardCodeSize;

namespace {

TorvFirmBarCode::TDraw& BindingOf(TzelBarcodeType type, bool fullASCII) {
  using namespace TorvFirmBarCode;
  // clang-format off
  switch (type) {
    case bcBarcode_Add_On2: return Drawadd2;
    case bcBarcode_Add_On5: return Drawadd5;
    case bcBarcode_Codabar: return Drawcoda;
    case bcBarcode_Code39: return fullASCII ? Drawc39full : Drawc39;
    // Full ASCII would encode the leading "+" of an HIBC as "/K".
    case bcBarcode_HIBC: return Drawc39;
    case bcBarcode_PZN: return DrawPZN;
    case bcBarcode_Code93: return Drawc93;
    case bcBarcode_Code128: return Drawc128;
    case bcBarcode_EAN_128: case bcBarcode_EAN_18: return Drawean128;
    case bcBarcode_EAN_8: case bcBarcode_JAN_8: return DrawEan8;
    case bcBarcode_EAN_13: case bcBarcode_JAN_13: return Drawean13;
    case bcBarcode_UPC_A: return Drawupca;
    case bcBarcode_UPC_E: return Drawupce;
    case bcBarcode_UPC_E0: return Drawupce0;
    case bcBarcode_MSI: return Drawmsi;
    case bcBarcode_Plessey: return Drawplessey;
    case bcBarcode_DBP: return Drawdbp;
    case bcBarcode_Postnet: return Drawpostnet;
    case bcBarcode_FIM: return Drawfim;
    default: return Draw25inter;
  }
  // clang-format on
}

// Returns the barcode library's number for this check digit method.
int LibraryMethod(TzelModuloCheckDigit modulo) {
  constexpr int kMethods[] = {0, 1, 5, 4, 8, 3};
  return kMethods[static_cast<size_t>(modulo)];
}

}  // namespace

TLinearBars::TLinearBars(TzelBarcodeType type) : TzelBarcodePart(type) {
  if (type == bcBarcode_Codabar) FSettings.Ratio = 4;
  if (type == bcBarcode_PZN) FSettings.Ratio = 2.5f;
  FSettings.AdditionalCheckDigit = type == bcBarcode_ITF14 || type == bcBarcode_SCC14;
}

QString TLinearBars::Data() const {
  constexpr char16_t kCodeA = 0xF104;
  const TBarSettings& s = FSettings;
  if (BarcodeType() == bcBarcode_Code39) return GetCompleteText();
  if (BarcodeType() == bcBarcode_PZN) return u'-' + GetCompleteTextTrimmed();
  if (BarcodeType() == bcBarcode_Code128 && s.Code128Subset != TzelCode128CodeSubset::c128sCodeAuto)
    return QChar(kCodeA + static_cast<int>(s.Code128Subset)) + GetCompleteTextTrimmed();
  if (s.AdditionalCheckDigit && base::IsOneOf(BarcodeType(), bcBarcode_ITF14, bcBarcode_SCC14))
    return TzelUtils::ParseForUnicodeChars(
        s.Prefix + WithoutGtinCheckDigit(TrimmedData(GetText())) + s.Suffix);
  QString data = GetCompleteTextTrimmed();
  if (BarcodeType() == bcBarcode_EAN_18) {
    const QString element = ElementOfSSCC(data);
    return element.isEmpty() ? data : element;
  }
  // The check character covers all of the data, which the bars contain in capital letters. It can
  // be a blank, so nothing is trimmed behind it.
  if (s.AdditionalCheckDigit && BarcodeType() == bcBarcode_HIBC)
    data += TzelUtils::Modulo43(data.toUpper());
  return data;
}

int TLinearBars::CheckMethod() const {
  using enum TzelModuloCheckDigit;
  const auto optional = [this](TzelModuloCheckDigit modulo) {
    return LibraryMethod(FSettings.AdditionalCheckDigit ? modulo : modMOD_NONE);
  };
  switch (BarcodeType()) {
    case bcBarcode_Interleaved2of5:
    case bcBarcode_ITF14:
    case bcBarcode_SCC14:
      return optional(modMOD10);
    case bcBarcode_Codabar:
      return optional(modMOD16);
    case bcBarcode_Code39:
      return optional(modMOD43);
    case bcBarcode_Code128:
    case bcBarcode_MSI:
      return LibraryMethod(FSettings.ModuloCheckDigit);
    default:
      return LibraryMethod(BarcodeType() == bcBarcode_UPC_A ? modMOD10 : modMOD_NONE);
  }
}

TDrawData TLinearBars::DrawData(int barHeight) const {
  return {.BarCodeHeight = barHeight,
          .DPMM = GetLayerResolution(),
          .WSBars = FSettings.WSarea,
          .HumanReadLine = GetInterpretation(),
          .UpBars = FSettings.UpBar,
          .DownBars = FSettings.DownBar,
          .GetCharWidth =
              [this](int height, const QString& text) {
                return BarsOwner()->GetCharWidth(height, text);
              },
          .CheckMethod = CheckMethod(),
          .NoCheck = !FSettings.CheckDigit,
          .XHRI = FSettings.XHRI};
}

int TLinearBars::HeightWithBand(int barHeight) const {
  return BitmapHeight(BarcodeType(), DrawData(barHeight));
}

TorvBarCodeResult TLinearBars::Encode(TBarcodeBitmap& bitmap) {
  TDrawData data = DrawData(GetRawBarcodeHeight());
  if (HasRatio(BarcodeType())) {
    // Use the smallest grid on which the narrow and the wide element are whole pixels.
    const int percent = RoundToEven(FirmRoundToRes(FSettings.Ratio) * 100.0);
    const int divisor = std::gcd(100, percent);
    data.SmallBarSize = FInternalResolution = 100 / divisor;
    data.BigBarSize = percent / divisor;
  }
  // The finer grid only affects columns. A row stays one internal unit high.
  data.BearerHeight =
      FInternalResolution <= 2
          ? FInternalResolution
          : std::max(RoundToEven(NarrowElement() * CoordsPixelsPerMMConvertValue), 1);

  TorvBarCodeResult result = BindingOf(BarcodeType(), FSettings.FullASCII)(Data(), bitmap, data);
  if (BarcodeType() == bcBarcode_PZN) result.HumanReadLine = QStringLiteral("PZN - ") + GetText();
  return result;
}

QSizeF TLinearBars::SizeOfBitmap() const {
  const QSizeF size = TzelBarcodePart::SizeOfBitmap();
  const TzelBarcodeType type = BarcodeType();
  const bool keepsHeight = StoredBarsOf(type).Family == bcBarcode_UPC_A ||
                           type == bcBarcode_SCC14 || type == bcBarcode_HIBC;
  return keepsHeight ? QSizeF(size.width(), BarcodeHeight()) : size;
}

bool TStandardSizeBars::IsAddOn() const {
  return BarcodeType() == bcBarcode_Add_On2 || BarcodeType() == bcBarcode_Add_On5;
}

float TStandardSizeBars::StandardModule() const {
  constexpr double kModules[] = {0.270, 0.297, 0.330, 0.363, 0.396,
                                 0.445, 0.495, 0.544, 0.610, 0.660};
  const int layer = GetLayerResolution();
  const double dotsPerInch = layer == 8 ? 200 : layer == 12 ? 300 : 600;
  const double dotsPerMM =
      IsAddOn() && BarsOwner() ? std::max(BarsOwner()->TmpLayerRes(), 1) : dotsPerInch / 25.4;
  const int dots =
      RoundToEven(kModules[static_cast<size_t>(FSettings.StandardCodeSize)] * dotsPerMM);
  return RoundToDecimals(FirmRoundToRes(static_cast<float>(dots / dotsPerMM)), 2);
}

void TStandardSizeBars::ApplyStandardSize() {
  constexpr float kEAN13[] = {21.5f, 24, 26.3f, 30, 31.5f, 35.5f, 39.3f, 43.3f, 48.5f, 52.5f};
  constexpr float kEAN8[] = {17.7f, 19.5f, 21.6f, 23.8f, 26, 29.2f, 32.5f, 35.7f, 40, 43.2f};
  constexpr float kAddOn[] = {20, 22.1f, 24.5f, 27, 29.4f, 33, 36.8f, 40.4f, 45.3f, 49};
  if (FSettings.StandardCodeSize == scsCustomSize) return;
  const bool isShort = BarcodeType() == bcBarcode_EAN_8 || BarcodeType() == bcBarcode_JAN_8;
  const float* const heights = IsAddOn() ? kAddOn : isShort ? kEAN8 : kEAN13;
  FSettings.NarrowElement = StandardModule();
  StoreHeight((heights[static_cast<size_t>(FSettings.StandardCodeSize)] - Pen().Width()) *
              CoordsPixelsPerMMConvertValue);
}

void TStandardSizeBars::SetStandardCodeSize(TzelStandardCodeSize value) {
  if (value == FSettings.StandardCodeSize) return;
  Change("SC", [&](TBarSettings& s) {
    s.StandardCodeSize = value;
    ApplyStandardSize();
  });
}

void TStandardSizeBars::SetNarrowElement(float mm) {
  if (FSettings.StandardCodeSize == scsCustomSize) return TLinearBars::SetNarrowElement(mm);
  Change("NarrowElement", [&](TBarSettings& s) {
    TLinearBars::SetNarrowElement(mm);
    s.StandardCodeSize = scsCustomSize;
  });
}

void TStandardSizeBars::FollowResolution() {
  if (FSettings.StandardCodeSize == scsCustomSize) return TLinearBars::FollowResolution();
  Set(&TBarSettings::NarrowElement, StandardModule(), "NarrowElement");
}

// Resizing turns off the standard size. Otherwise a printer would still print the standard size
// instead of the one on the screen.
void TStandardSizeBars::Resize(float width, float height) {
  const bool isSame = IsNear(width, static_cast<float>(Size().width())) &&
                      IsNear(height, static_cast<float>(Size().height()));
  // An empty bitmap means that the barcode is only taking over the bounds of the one that it is
  // copied from.
  if (!Bitmap().IsEmpty() && !isSame) FSettings.StandardCodeSize = scsCustomSize;
  TLinearBars::Resize(width, height);
}

void TStandardSizeBars::CopyOptions(const TzelBarcodePart& source) {
  const TzelStandardCodeSize before = FSettings.StandardCodeSize;
  TLinearBars::CopyOptions(source);
  if (FSettings.StandardCodeSize != before) ApplyStandardSize();
}

void TParcelBars::Resize(float width, float height) {
  TLinearBars::Resize(width, std::max(height, DefaultHeight()));
}

QSizeF TPostalBars::SizeOfBitmap() const {
  QSizeF size = TLinearBars::SizeOfBitmap();
  if (BarcodeType() == bcBarcode_Postnet)
    size.rheight() *= NarrowElement() * CoordsPixelsPerMMConvertValue;
  return size;
}

}  // namespace orv
