#include "export/fields/shown_value.h"

#include "base/one_of.h"
#include "model/document/formulas/formula.h"
#include "model/document/text/text_helper.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/boxes/picture.h"

namespace orv {
namespace {

bool NeedsEachCharacter(const TZWDeShapeBase& shape) {
  if (const auto* const formula = dynamic_cast<const TzelFormula*>(&shape)) {
    return std::ranges::any_of(formula->GetOperandDatalinkEnum(), [](TzelOperandItem* operand) {
      return CountsCharacters(operand->GetFormulaItem());
    });
  }
  return dynamic_cast<const TzelBarcode*>(&shape) || dynamic_cast<const TzelPicture*>(&shape);
}

bool IsQueried(const IzelLinkedWidget& widget) {
  for (int i = 0; i < widget.GetClientCount(); ++i)
    if (!IzelLinkedWidget::GetShape(widget.GetClient(i))) return true;
  return false;
}

}  // namespace

QString ShownValue(const TQLHelper& helper, const IzelLinkedWidget& widget, const QString& value) {
  const QString shown = TzelTextHelper::AsShown(value);
  const bool staysAsStored =
      shown != value && (IsQueried(widget) ||
                         std::ranges::any_of(helper.SentObjects, [&](const TZWDeShapeBase* shape) {
                           return NeedsEachCharacter(*shape) && widget.IsClient(*shape);
                         }));
  return staysAsStored ? value : shown;
}

bool CountsCharacters(const TzelFormulaConstructionItem& step) {
  using enum TzelOperationType;
  return std::ranges::any_of(step.Construction().All() | std::views::drop(step.Index()),
                             [](const auto& next) {
                               return next.Active() && next.Operation() &&
                                      base::IsOneOf(next.Operation()->GetOperationType(), optLeft,
                                                    optRight, optMid, optLen, optHex);
                             });
}

}  // namespace orv
