// The desktop alerts that the output plug-ins have in common.
#pragma once

#include <QString>

namespace orv {

class TzelDocument;
class TzelPluginBaseClass;

void ShowWarning(TzelPluginBaseClass& plugin, const QString& text);

// Both name the document's file.
void ShowPrintingAlert(TzelPluginBaseClass& plugin, const TzelDocument& document);
void ShowAbortAlert(TzelPluginBaseClass& plugin, const TzelDocument& document);

}  // namespace orv
