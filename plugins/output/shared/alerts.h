// The desktop alerts and error texts that the output plug-ins have in common.
#pragma once

#include <QString>

namespace orv {

class TzelDocument;
class TzelPluginBaseClass;

void ShowWarning(TzelPluginBaseClass& plugin, const QString& text);

// The error of a request that selects no record, or only records of quantity 0.
QString NoLabelsText();

// Shows an alert that the printer is printing the document's file.
void ShowPrintingAlert(TzelPluginBaseClass& plugin, const TzelDocument& document);
// Warns that printing the document's file was aborted.
void ShowAbortAlert(TzelPluginBaseClass& plugin, const TzelDocument& document);

}  // namespace orv
