#include "plugins/designer/properties/barcode/barcode_inspector.h"

#include <QComboBox>
#include <QTimer>

#include "common/text/translate.h"
#include "drawing/controls/inspector/edits/num_edit.h"
#include "drawing/controls/inspector/edits/number_format.h"
#include "model/objects/barcodes/object/barcode.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

constexpr std::initializer_list<const char*> kModuleSizes = {"NarrowElement", "DotSize",
                                                             "ModuleWidth", "ModuleHeight"};

bool IsAnyOf(const TPublishedProperty& property, std::initializer_list<const char*> names) {
  return std::ranges::any_of(names, [&](const char* name) { return IsNamed(property, name); });
}

double SteppedDots(double dots, bool down) {
  return std::max(std::round(dots) + (down ? -1 : 1), 1.0);
}

}  // namespace

double SteppedNarrowElement(double mm, int dotsPerMM, bool down) {
  return SteppedDots(mm * dotsPerMM, down) / dotsPerMM;
}

double SteppedRatio(double ratio, double narrowElement, int dotsPerMM, bool down) {
  const double narrowDots = std::max(narrowElement * dotsPerMM, 1.0);
  return SteppedDots(ratio * narrowDots, down) / narrowDots;
}

TBarcodeInspector::TBarcodeInspector() {
  setObjectName("zelBarcodeInspector");
  SetCategoryBrush(clInactiveCaption);
  OnTranslate = [this](const QString& text) {
    const QString caption = Tr(qUtf8Printable(text));
    if (std::ranges::find(kModuleSizes, text) == kModuleSizes.end()) return caption;
    return u"%1 (%2)"_s.arg(caption, InInches ? Tr("in") : Tr("mm"));
  };
  OnBeforeAddCategory = [](const QString& category, bool& add) { add = category == u"Barcode"; };
  OnBeforeEvalProperty = [](const TPublishedProperty& property, bool& show) {
    show = !IsAnyOf(property, {"BarcodeType", "MarkEachCellSeparately"});
  };
  OnCreateEditor = [this](TzelVTCustomEditorLink*, const TPublishedProperty& property) {
    if (IsOfType(property, "TzelBCVerifier")) QTimer::singleShot(0, this, OnVerifier);
  };
  OnGetFloatValue = [this](const TPublishedProperty& property, QString& value) {
    if (IsModuleSize(property))
      value = FormatFloat(SizeFormat(), property.Get(*FBarcode).toDouble() / Unit());
  };
  OnSetFloatValue = [this](const TPublishedProperty& property, QString& value) {
    const auto typed = ParseTypedNumber(value);
    if (typed && IsModuleSize(property)) value = FormatFloat(u"0.######"_s, *typed * Unit());
  };
  OnSetEditorProperties = [this](QWidget& editor, const TPublishedProperty& property) {
    if (auto* const number = dynamic_cast<Tzel_MFCustomNumEdit*>(&editor))
      SetUpNumber(*number, property);
    if (auto* const list = qobject_cast<QComboBox*>(&editor)) list->setMaxVisibleItems(20);
  };
}

void TBarcodeInspector::Inspect(TzelBarcode* barcode) {
  EndEditNode();
  FBarcode = barcode;
  SetInspComp(barcode);
}

bool TBarcodeInspector::IsModuleSize(const TPublishedProperty& property) const {
  return IsAnyOf(property, kModuleSizes) && property.Kind == TTypeKind::tkFloat &&
         FBarcode->Published().Find(QString::fromLatin1(property.Name)) == &property;
}

QString TBarcodeInspector::SizeFormat() const {
  return InInches ? u"0.####"_s : u"0.###"_s;
}

void TBarcodeInspector::SetUpNumber(Tzel_MFCustomNumEdit& edit,
                                    const TPublishedProperty& property) const {
  if (IsNamed(property, "Ratio")) {
    edit.SetMinValue(0.1);
    edit.OnUpDownClick = [this](TExtended& ratio, bool down) {
      ratio =
          SteppedRatio(static_cast<double>(ratio), FBarcode->GetNarrowElement(), DotsPerMM, down);
    };
  }
  if (!IsModuleSize(property)) return;
  const double dot = 1.0 / DotsPerMM / Unit();
  edit.SetFloatFormat(SizeFormat());
  if (IsNamed(property, "ModuleHeight")) {
    edit.SetMinValue(3 * dot);
    edit.Increment = 0.5 / Unit();
    return;
  }
  edit.SetMinValue(dot);
  edit.OnUpDownClick = [this](TExtended& size, bool down) {
    size = SteppedNarrowElement(static_cast<double>(size) * Unit(), DotsPerMM, down) / Unit();
  };
}

}  // namespace orv
