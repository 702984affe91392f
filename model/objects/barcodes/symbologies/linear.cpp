#include "model/objects/barcodes/symbologies/linear.h"

#include "common/text/check_digits.h"
#include "common/text/text_utils.h"
#include "model/objects/barcodes/object/barcode_properties.h"
#include "model/objects/barcodes/parts/bar_rules.h"

namespace orv {

using enum TzelBarcodeType;

namespace {

constexpr const char* kModuloNames[] = {"modMOD_NONE", "modMOD10", "modMOD11",
                                        "modMOD16",    "modMOD36", "modMOD43"};
constexpr const char* kSubsetNames[] = {"c128sCodeA", "c128sCodeB", "c128sCodeC", "c128sCodeAuto"};

constexpr auto kMod10 = BarcodeFlag<&TzelBC_CustomInterleaved::AdditionalMod10CheckDigit,
                                    &TzelBC_CustomInterleaved::SetAdditionalMod10CheckDigit>(
    "AdditionalMod10CheckDigit");
constexpr auto kMod16 =
    BarcodeFlag<&TzelBC_Codabar::AdditionalMod16CheckDigit,
                &TzelBC_Codabar::SetAdditionalMod16CheckDigit>("AdditionalMod16CheckDigit");
template <typename T>
constexpr auto kMod43 = BarcodeFlag<&T::AdditionalMod43CheckDigit,
                                    &T::SetAdditionalMod43CheckDigit>("AdditionalMod43CheckDigit");
constexpr auto kFullASCII =
    BarcodeFlag<&TzelBC_Code39::FullASCIISupport, &TzelBC_Code39::SetFullASCIISupport>(
        "FullASCIISupport");
template <typename T>
constexpr auto kModulo = BarcodeOption<&T::ModuloCheckDigit, &T::SetModuloCheckDigit>(
    "ModuloCheckDigit", "TzelModuloCheckDigit", kModuloNames);
constexpr auto kSubset =
    BarcodeOption<&TzelBC_CustomC128::Code128Subset, &TzelBC_CustomC128::SetCode128Subset>(
        "Code128Subset", "TzelCode128CodeSubset", kSubsetNames);

}  // namespace

QString TzelBC_CustomInterleaved::GetQText() const {
  const bool isGtin = GetBarcodeType() != bcBarcode_Interleaved2of5;
  return isGtin && AdditionalMod10CheckDigit() ? WithoutGtinCheckDigit(TrimmedData(GetText()))
                                               : GetText();
}

const TZWDeShapeClass TzelBC_2of5Interleaved::kClass{"TzelBC_2of5Interleaved",
                                                     MakeBarcode<TzelBC_2of5Interleaved>};
TzelBC_2of5Interleaved::TzelBC_2of5Interleaved()
    : TzelBC_CustomInterleaved(bcBarcode_Interleaved2of5) {}
const TPropertyTable& TzelBC_2of5Interleaved::Published() const {
  return BarcodeTable<TzelBC_2of5Interleaved, kMod10, kNarrowElementProperty, kRatioProperty,
                      kBarsProperty, kDownBarProperty, kUpBarProperty, kVerifierProperty>(
      TzelBC_CustomInterleaved::Published());
}

const TZWDeShapeClass TzelBC_ITF14::kClass{"TzelBC_ITF14", MakeBarcode<TzelBC_ITF14>};
TzelBC_ITF14::TzelBC_ITF14() : TzelBC_CustomInterleaved(bcBarcode_ITF14) {}
const TPropertyTable& TzelBC_ITF14::Published() const {
  return BarcodeTable<TzelBC_ITF14, kMod10, kNarrowElementProperty, kRatioProperty, kBarsProperty,
                      kDownBarProperty, kUpBarProperty, kVerifierProperty>(
      TzelBC_CustomInterleaved::Published());
}

const TZWDeShapeClass TzelBC_SCC14::kClass{"TzelBC_SCC14", MakeBarcode<TzelBC_SCC14>};
TzelBC_SCC14::TzelBC_SCC14() : TzelBC_CustomInterleaved(bcBarcode_SCC14) {}
const TPropertyTable& TzelBC_SCC14::Published() const {
  return BarcodeTable<TzelBC_SCC14, kMod10, kNarrowElementProperty, kRatioProperty, kBarsProperty,
                      kVerifierProperty>(TzelBC_CustomInterleaved::Published());
}

const TZWDeShapeClass TzelBC_Codabar::kClass{"TzelBC_Codabar", MakeBarcode<TzelBC_Codabar>};
TzelBC_Codabar::TzelBC_Codabar() : TzelInterpretationBarcode(bcBarcode_Codabar) {}
const TPropertyTable& TzelBC_Codabar::Published() const {
  return BarcodeTable<TzelBC_Codabar, kMod16, kNarrowElementProperty, kRatioProperty, kBarsProperty,
                      kDownBarProperty, kUpBarProperty, kVerifierProperty>(
      TzelInterpretationBarcode::Published());
}

const TZWDeShapeClass TzelBC_Code39::kClass{"TzelBC_Code39", MakeBarcode<TzelBC_Code39>};
TzelBC_Code39::TzelBC_Code39() : TzelInterpretationBarcode(bcBarcode_Code39) {}
const TPropertyTable& TzelBC_Code39::Published() const {
  return BarcodeTable<TzelBC_Code39, kMod43<TzelBC_Code39>, kFullASCII,
                      kXHRIProperty<TzelBC_Code39>, kNarrowElementProperty, kRatioProperty,
                      kBarsProperty, kDownBarProperty, kUpBarProperty, kVerifierProperty>(
      TzelInterpretationBarcode::Published());
}

const TZWDeShapeClass TzelBC_HIBC::kClass{"TzelBC_HIBC", MakeBarcode<TzelBC_HIBC>};
TzelBC_HIBC::TzelBC_HIBC() : TzelInterpretationBarcode(bcBarcode_HIBC) {}
const TPropertyTable& TzelBC_HIBC::Published() const {
  return BarcodeTable<TzelBC_HIBC, kMod43<TzelBC_HIBC>, kNarrowElementProperty, kRatioProperty,
                      kBarsProperty, kDownBarProperty, kUpBarProperty, kVerifierProperty>(
      TzelInterpretationBarcode::Published());
}

QString TzelBC_HIBC::GetQText() const {
  QString text = TrimmedData(GetText());
  if (!AdditionalMod43CheckDigit()) text.chop(1);
  return text;
}

const TZWDeShapeClass TzelBC_PZN::kClass{"TzelBC_PZN", MakeBarcode<TzelBC_PZN>};
TzelBC_PZN::TzelBC_PZN() : TzelInterpretationBarcode(bcBarcode_PZN) {}
const TPropertyTable& TzelBC_PZN::Published() const {
  return BarcodeTable<TzelBC_PZN, kXHRIProperty<TzelBC_PZN>, kNarrowElementProperty, kRatioProperty,
                      kBarsProperty, kDownBarProperty, kUpBarProperty, kVerifierProperty>(
      TzelInterpretationBarcode::Published());
}

QString TzelBC_PZN::CheckText(const QString& value) {
  const QString digits = TzelUtils::OnlyDigits(value).rightJustified(7, u'0', true);
  const int check = TzelUtils::Modulo11(digits);
  return check == 10 ? QString() : digits + QString::number(check);
}

const TZWDeShapeClass TzelBC_Code93::kClass{"TzelBC_Code93", MakeBarcode<TzelBC_Code93>};
TzelBC_Code93::TzelBC_Code93() : TzelInterpretationBarcode(bcBarcode_Code93) {}
const TPropertyTable& TzelBC_Code93::Published() const {
  return BarcodeTable<TzelBC_Code93, kXHRIProperty<TzelBC_Code93>, kNarrowElementProperty,
                      kBarsProperty, kDownBarProperty, kUpBarProperty, kVerifierProperty>(
      TzelInterpretationBarcode::Published());
}

const TZWDeShapeClass TzelBC_Code128::kClass{"TzelBC_Code128", MakeBarcode<TzelBC_Code128>};
TzelBC_Code128::TzelBC_Code128() : TzelBC_CustomC128(bcBarcode_Code128) {}
const TPropertyTable& TzelBC_Code128::Published() const {
  return BarcodeTable<TzelBC_Code128, kModulo<TzelBC_CustomC128>, kSubset, kNarrowElementProperty,
                      kBarsProperty, kDownBarProperty, kUpBarProperty, kVerifierProperty>(
      TzelBC_CustomC128::Published());
}

const TZWDeShapeClass TzelBC_EAN128::kClass{"TzelBC_EAN128", MakeBarcode<TzelBC_EAN128>};
TzelBC_EAN128::TzelBC_EAN128() : TzelBC_CustomC128(bcBarcode_EAN_128) {}
const TPropertyTable& TzelBC_EAN128::Published() const {
  return BarcodeTable<TzelBC_EAN128, kNarrowElementProperty, kBarsProperty, kDownBarProperty,
                      kUpBarProperty, kVerifierProperty>(TzelBC_CustomC128::Published());
}

const TZWDeShapeClass TzelBC_MSI::kClass{"TzelBC_MSI", MakeBarcode<TzelBC_MSI>};
TzelBC_MSI::TzelBC_MSI() : TzelInterpretationBarcode(bcBarcode_MSI) {}
const TPropertyTable& TzelBC_MSI::Published() const {
  return BarcodeTable<TzelBC_MSI, kModulo<TzelBC_MSI>, kNarrowElementProperty, kRatioProperty,
                      kBarsProperty, kDownBarProperty, kUpBarProperty>(
      TzelInterpretationBarcode::Published());
}

const TZWDeShapeClass TzelBC_Plessey::kClass{"TzelBC_Plessey", MakeBarcode<TzelBC_Plessey>};
TzelBC_Plessey::TzelBC_Plessey() : TzelInterpretationBarcode(bcBarcode_Plessey) {}
const TPropertyTable& TzelBC_Plessey::Published() const {
  return BarcodeTable<TzelBC_Plessey, kNarrowElementProperty, kRatioProperty, kBarsProperty,
                      kDownBarProperty, kUpBarProperty, kVerifierProperty>(
      TzelInterpretationBarcode::Published());
}

const TZWDeShapeClass TzelBC_DBP::kClass{"TzelBC_DBP", MakeBarcode<TzelBC_DBP>};
TzelBC_DBP::TzelBC_DBP() : TzelInterpretationBarcode(bcBarcode_DBP) {}
const TPropertyTable& TzelBC_DBP::Published() const {
  return BarcodeTable<TzelBC_DBP, kNarrowElementProperty, kRatioProperty, kBarsProperty,
                      kDownBarProperty, kUpBarProperty, kVerifierProperty>(
      TzelInterpretationBarcode::Published());
}

const TZWDeShapeClass TzelBC_Postnet::kClass{"TzelBC_Postnet", MakeBarcode<TzelBC_Postnet>};
TzelBC_Postnet::TzelBC_Postnet() : TzelBarcode(bcBarcode_Postnet) {}
const TPropertyTable& TzelBC_Postnet::Published() const {
  return BarcodeTable<TzelBC_Postnet, kAlignmentProperty, kMaxWidthProperty, kVerifierProperty>(
      TzelBarcode::Published());
}

const TZWDeShapeClass TzelBC_FIM::kClass{"TzelBC_FIM", MakeBarcode<TzelBC_FIM>};
TzelBC_FIM::TzelBC_FIM() : TzelBarcode(bcBarcode_FIM) {}
const TPropertyTable& TzelBC_FIM::Published() const {
  return BarcodeTable<TzelBC_FIM, kAlignmentProperty, kMaxWidthProperty>(TzelBarcode::Published());
}

QString TzelBC_FIM::CheckedText(const QString& value) const {
  if (value.isEmpty()) return GetText();
  if (value.front() < u'A') return QStringLiteral("A");
  return value.front() > u'E' ? QStringLiteral("D") : value;
}

}  // namespace orv
