// The operations of formulas in the printer's functions.
#pragma once

#include "export/formulas/field_chain.h"

namespace orv {

// The formulas that a search has reached already. Labels can use a formula in many ways at once.
using TSeenFormulas = std::unordered_set<const TzelFormula*>;

// The first operation that printers do not know, or null.
const TzelOperation* FindUntranslatable(TzelFormula& formula);

// Returns whether the printer writes the operand's text into the result, or takes a part of it. It
// does not where it calculates with the operand, compares it or uses it as a position.
bool TakesText(const TzelOperandItem& operand);

// Returns whether the formula selects between numbers such as "1,50". Labels can contain them, but
// printers cannot use them in calculations.
bool ShowsDecimalCommas(TzelFormula& formula);

// Returns whether the result of a step in the formula can have decimals.
bool CanHaveDecimals(TzelFormula& formula);

// Adds the fields of all active steps to the chain. FindUntranslatable must have returned null for
// its formula. Steps with the wrong number of operands add no fields.
void TranslateSteps(TFieldChain& chain);

}  // namespace orv
