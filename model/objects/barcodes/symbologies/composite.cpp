#include "model/objects/barcodes/symbologies/composite.h"

#include "common/text/text_utils.h"
#include "model/document/operations/formula_helper.h"
#include "model/objects/barcodes/object/barcode_properties.h"
#include "model/objects/barcodes/parts/bar_rules.h"

namespace orv {

using enum TzelBarcodeType;

namespace {

constexpr const char* kModeNames[] = {"rssStandard", "rssTruncated", "rssStacked",
                                      "rssStackedOmni"};
constexpr const char* kExpandedModeNames[] = {"rssExpanded", "rssExpandedStacked"};

constexpr auto kCompositeData =
    BarcodeOption<&TzelBC_RSS14Basic::CompositeData, &TzelBC_RSS14Basic::SetCompositeData>(
        "CompositeData", "string");
constexpr auto kMode =
    BarcodeOption<&TzelBC_RSS14::Mode, &TzelBC_RSS14::SetMode>("Mode", "TzelRSS14Mode", kModeNames);
constexpr auto kExpandedMode =
    BarcodeOption<&TzelBC_RSS14Expanded::Mode, &TzelBC_RSS14Expanded::SetMode>(
        "Mode", "TzelRSS14ExpandedMode", kExpandedModeNames);

}  // namespace

float TzelCompositeBarcode::ElmsHeight() const {
  // The barcode has no data yet, but a printer needs a height when it receives the data later. This
  // is the smallest readable one.
  constexpr float kModules = 8;
  if (ElmsCount() == 0) return kModules * GetNarrowElement();
  const float rows = BarcodePart().GetBounds().Height() - 2 * static_cast<float>(Settings().WSarea);
  const float row = rows / static_cast<float>(ElmsCount());
  return (row - GetNarrowElement()) / CoordsPixelsPerMMConvertValue;
}

const TZWDeShapeClass TzelBC_CodablockF::kClass{"TzelBC_CodablockF",
                                                MakeBarcode<TzelBC_CodablockF>};
TzelBC_CodablockF::TzelBC_CodablockF() : TzelCompositeBarcode(bcBarcode_CodablockF) {}
const TPropertyTable& TzelBC_CodablockF::Published() const {
  return BarcodeTable<TzelBC_CodablockF, kNarrowElementProperty, kRatioProperty, kVerifierProperty>(
      TzelCompositeBarcode::Published());
}

void TzelBC_RSS14Basic::SetDotHeight(float mm) {
  Set(&TBarSettings::DotHeight, std::max(mm, BarcodePart().NormalizeToLayerRes(mm)), "DotHeight");
}

float TzelBC_RSS14Basic::CompositeHeight() const {
  return static_cast<float>(BarcodePart().Result().GetPoints(2).x) * GetNarrowElement();
}

QString TzelBC_RSS14Basic::CheckedText(const QString& value) const {
  constexpr int kGtinDigits = 14;
  const QString number = TrimmedData(value);
  if (number.size() != kGtinDigits || TzelUtils::OnlyDigits(number) != number) return value;
  const QString withoutCheck = number.chopped(1);
  const QString check = QString::number(TzelFormulaHelper::Mod10(withoutCheck));
  return number.endsWith(check) ? withoutCheck : value;
}

const TZWDeShapeClass TzelBC_RSS14::kClass{"TzelBC_RSS14", MakeBarcode<TzelBC_RSS14>};
TzelBC_RSS14::TzelBC_RSS14() : TzelBC_RSS14Basic(bcBarcode_RSS14) {}
const TPropertyTable& TzelBC_RSS14::Published() const {
  return BarcodeTable<TzelBC_RSS14, kCompositeData, kMode, kNarrowElementProperty,
                      kVerifierProperty>(TzelBC_RSS14Basic::Published());
}

const TZWDeShapeClass TzelBC_GS1Databar::kClass{"TzelBC_GS1Databar",
                                                MakeBarcode<TzelBC_GS1Databar>};
TzelBC_GS1Databar::TzelBC_GS1Databar() = default;
const TPropertyTable& TzelBC_GS1Databar::Published() const {
  return BarcodeTable<TzelBC_GS1Databar>(TzelBC_RSS14::Published());
}

const TZWDeShapeClass TzelBC_RSS14Limited::kClass{"TzelBC_RSS14Limited",
                                                  MakeBarcode<TzelBC_RSS14Limited>};
TzelBC_RSS14Limited::TzelBC_RSS14Limited() : TzelBC_RSS14Basic(bcBarcode_RSS14_Limited) {}
const TPropertyTable& TzelBC_RSS14Limited::Published() const {
  return BarcodeTable<TzelBC_RSS14Limited, kCompositeData, kNarrowElementProperty,
                      kVerifierProperty>(TzelBC_RSS14Basic::Published());
}

const TZWDeShapeClass TzelBC_RSS14Expanded::kClass{"TzelBC_RSS14Expanded",
                                                   MakeBarcode<TzelBC_RSS14Expanded>};
TzelBC_RSS14Expanded::TzelBC_RSS14Expanded() : TzelBC_RSS14Basic(bcBarcode_RSS14_Expanded) {}
const TPropertyTable& TzelBC_RSS14Expanded::Published() const {
  return BarcodeTable<TzelBC_RSS14Expanded, kCompositeData, kExpandedMode, kNarrowElementProperty,
                      kVerifierProperty>(TzelBC_RSS14Basic::Published());
}

}  // namespace orv
