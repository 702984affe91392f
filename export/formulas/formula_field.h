// A formula goes as its value where the computer can know that, and otherwise as a chain of hidden
// fields that the printer calculates.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelFormula;

namespace TQLFormulaField {

void toQuillan(TQLHelper& helper, TzelFormula& formula);

// Throws EzelException for a number with which the formula cannot calculate.
void CheckNumbers(TQLHelper& helper, TzelFormula& formula);

// The name of a field that the printer can calculate with: the formula's own, or `otherwise` if
// labels show numbers such as "1,50".
QString NumberName(TQLHelper& helper, TzelFormula& formula, const QString& otherwise);

// Whether the printer would write "1.50" where labels show "1,50", so that the computer has to
// format numbers. False for labels that are stored for later, whose numbers only the printer can
// write.
bool PrinterWritesOtherDecimals(const TQLHelper& helper);
// Whether the computer calculates this formula, and counts along, because the printer's result
// would look different.
bool IsCalculatedHere(TQLHelper& helper, TzelFormula& formula);

// Whether the printer has to calculate the formula.
bool ShouldBeStandalone(TzelFormula& formula);
// Whether the printer may format the formula's result as a number: not when the last step is such a
// format already.
bool CanAddRoundingSyntax(TzelFormula& formula);

}  // namespace TQLFormulaField
}  // namespace orv
