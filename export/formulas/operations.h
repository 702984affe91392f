// The operations of formulas in the printer's functions.
#pragma once

#include "export/formulas/field_chain.h"

namespace orv {

// The first operation that printers do not know, or null.
const TzelOperation* FindUntranslatable(TzelFormula& formula);

// For a formula without such an operation. Adds nothing for a step with the wrong number of
// operands.
void TranslateStep(TFieldChain& chain, TzelFormulaConstructionItem& step);

}  // namespace orv
