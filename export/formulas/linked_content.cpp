#include "export/formulas/linked_content.h"

#include "common/text/text_utils.h"
#include "export/formulas/formula_field.h"
#include "model/document/formulas/formula.h"
#include "model/document/masks/mask.h"
#include "model/document/widgets/counter.h"

namespace orv {
namespace {

QString Masked(const QString& field, const TzelMask& mask) {
  return NumberFormat(field, FillOf(mask), mask.Digits(), mask.DigitsAfterComma());
}

// The printer formats by calculating, which only works for numbers.
bool CanBeMasked(TQLHelper& helper, TZWDeShapeBase& source) {
  if (helper.Origins.Has(source, TOrigin::Letters)) return false;
  if (dynamic_cast<TzelCounter*>(&source)) return true;
  const bool isNumber = TzelUtils::IsNumber(source.GetText().trimmed());
  if (auto* const formula = dynamic_cast<TzelFormula*>(&source))
    return TQLFormulaField::CanAddRoundingSyntax(*formula) && isNumber;
  return !AsDevicePrompt(&source) && (isNumber || !helper.Knows(source));
}

}  // namespace

QString GetQLContentValue(TQLHelper& helper, const TZWDeShapeBase& shape, const TzelDatalink& link,
                          const TzelMask* mask) {
  const bool isMasked = mask && mask->IsMasked();
  const QString ownField = TSuffix().Name(QuillanNameOf(shape));
  if (TZWDeShapeBase* const source = PrinterSource(helper, link)) {
    if (!isMasked || !CanBeMasked(helper, *source)) return ReferenceTo(helper, *source);
    auto* const formula = dynamic_cast<TzelFormula*>(source);
    const bool isNamed = !QuillanNameOf(shape).isEmpty();
    return Masked(formula && isNamed ? TQLFormulaField::NumberName(helper, *formula, ownField)
                                     : ReferenceName(helper, *source),
                  *mask);
  }
  if (!PrinterQuery(link)) return {};
  if (!isMasked || QuillanNameOf(shape).isEmpty()) return SplitOfQuery(link);
  helper.SetHiddenField(ownField, SplitOfQuery(link));
  return Masked(ownField, *mask);
}

}  // namespace orv
