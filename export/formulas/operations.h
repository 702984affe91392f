// The operations of formulas in the printer's functions.
#pragma once

#include "export/formulas/field_chain.h"

namespace orv {

// The first operation that printers do not know, or null.
const TzelOperation* FindUntranslatable(TzelFormula& formula);

// Whether the formula chooses between numbers such as "1,50", which labels show but printers cannot
// calculate with.
bool ShowsDecimalCommas(TzelFormula& formula);

// Whether the result of one of the formula's steps can be a number such as 1.5.
bool CanHaveDecimals(TzelFormula& formula);

// Adds the fields of all active steps to the chain. FindUntranslatable must have found nothing in
// its formula. Steps with the wrong number of operands add no fields.
void TranslateSteps(TFieldChain& chain);

}  // namespace orv
