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
bool CanBeMasked(TZWDeShapeBase& source) {
  if (const auto* const counter = dynamic_cast<TzelCounter*>(&source))
    return counter->KindOfCounter() == TzelNumberBase::zelnbDecimal;
  if (auto* const formula = dynamic_cast<TzelFormula*>(&source)) {
    return TQLFormulaField::CanAddRoundingSyntax(*formula) &&
           TzelUtils::IsNumber(formula->GetText().trimmed());
  }
  return !AsDevicePrompt(&source);
}

}  // namespace

QString GetQLContentValue(TQLHelper& helper, const TZWDeShapeBase& shape, const TzelDatalink& link,
                          const TzelMask* mask) {
  const bool isMasked = mask && mask->IsMasked();
  if (TZWDeShapeBase* const source = PrinterSource(helper, link)) {
    return isMasked && CanBeMasked(*source) ? Masked(ReferenceName(*source), *mask)
                                            : ReferenceTo(helper, *source);
  }
  if (!PrinterQuery(link)) return {};
  if (!isMasked || QuillanNameOf(shape).isEmpty()) return SplitOfQuery(link);
  const QString column = TSuffix().Name(QuillanNameOf(shape));
  helper.DefineHiddenField(column, SplitOfQuery(link));
  return Masked(column, *mask);
}

}  // namespace orv
