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

// The name of a field that the printer can calculate with. It is the formula's own, or `otherwise`
// where labels show numbers such as "1,50".
QString NumberName(TQLHelper& helper, TzelFormula& formula, const QString& otherwise);

// Whether labels show "1,50", for which the printer would write "1.50". What is stored for later it
// has to write itself.
bool PrinterWritesOtherDecimals(const TQLHelper& helper);
// Whether the computer calculates and counts in place of the printer, which would show that.
bool IsCalculatedHere(TQLHelper& helper, TzelFormula& formula);

// Whether the printer has to calculate it.
bool ShouldBeStandalone(TzelFormula& formula);
// Whether its result may go through a number format: not when its last step is one.
bool CanAddRoundingSyntax(TzelFormula& formula);

}  // namespace TQLFormulaField
}  // namespace orv
