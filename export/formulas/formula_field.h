// Exports a formula as its value if the computer can calculate that, and otherwise as a chain of
// hidden fields that the printer calculates.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelFormula;

namespace TQLFormulaField {

void toQuillan(TQLHelper& helper, TzelFormula& formula);

// Throws EzelException for a number with which the formula cannot calculate.
void CheckNumbers(TQLHelper& helper, TzelFormula& formula);

// Returns the name of a field that the printer can use in calculations. This is the formula's own
// field, or a new field called `otherwise` if the formula's own one shows numbers such as "1,50".
QString NumberName(TQLHelper& helper, TzelFormula& formula, const QString& otherwise);

// Returns whether the printer would write "1.50" although labels contain "1,50", so that the
// computer must format numbers. Returns false for labels that are stored in the printer, because
// only the printer can format their numbers.
bool PrinterWritesOtherDecimals(const TQLHelper& helper);
// Returns whether the computer calculates this formula for each label, because the printer's result
// would have another format.
bool IsCalculatedHere(TQLHelper& helper, TzelFormula& formula);

// Returns whether the printer must calculate the formula.
bool ShouldBeStandalone(TzelFormula& formula);
// Returns whether a step takes a part of a text with a counter, or its length. Such a formula gets
// the counter as the screen shows it, without leading zeros.
bool CutsCounter(TQLHelper& helper, TzelFormula& formula);
// Returns whether the printer may format the formula's result as a number. It may not if the last
// step already formats it.
bool CanAddRoundingSyntax(TzelFormula& formula);

}  // namespace TQLFormulaField
}  // namespace orv
