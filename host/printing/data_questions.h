// Questions about the data that a label gets from databases, before it is printed or exported.
#pragma once

#include <QString>
#include <vector>

#include "packages/framework/forms/form.h"

namespace orv {

class TzelObjectsDB;
class TzelPrompt;
struct TzelPrintQty;

// Offers to read the datasources again that could not be read. `reason` tells why the last attempt
// has failed. Returns mrYes when all are read, mrNo if the user wants the data that the label still
// has, and otherwise mrCancel.
TModalResult ReadMissingData(QWidget* window, TzelObjectsDB& label, QString reason);

// Runs the queries again that depend on prompts, and asks whether to print a record that has become
// another one since the label has shown it. Returns false if the label would not be printed with
// the data that the user has chosen, in which case the reason was displayed. `prompts` are those
// that the computer asks, because nobody chooses an entry here for the others.
bool HasChosenData(QWidget* window, TzelObjectsDB& label, const std::vector<TzelPrompt*>& prompts,
                   const TzelPrintQty& qty);

// Gives a label that is exported the values that its prompts show, and its changed data. Returns
// false if the user does not want what it shows then.
bool BringUpToDate(QWidget* window, TzelObjectsDB& label);

}  // namespace orv
