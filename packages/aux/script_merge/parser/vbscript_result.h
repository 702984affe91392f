// Runs a marking script in VBScript: loads it, repairs three kinds of syntax error, and calls its
// "main". The label is made by the objects that a descendant publishes.
#pragma once

#include "packages/aux/script_merge/parser/script_parser.h"
#include "packages/aux/script_merge/script_host/script_control.h"

namespace orv {

class ZELBASICXMLMERGE_EXPORT TzelVBScriptResult : public TZelCustomScriptParser {
 public:
  TzelVBScriptResult();

  // Repairs of syntax errors remain in `script`. An error in "main" is reported and then thrown.
  using TZelCustomScriptParser::Translate;
  QString Translate(QStringList& script) override;

  // The script that SetScriptValues changes. The caller keeps its ownership. Translate also sets it
  // while it is running.
  void SetInputScript(QStringList* script) { FInputScript = script; }
  // Replaces values in the script. In each line such as 'Width = "10"', the text between the quotes
  // is replaced by that of the child element "Width". It is escaped, so that the script receives
  // exactly the same text.
  void SetScriptValues(pugi::xml_node valuesNode);

  bool CanShowErrorDialog = false;

 protected:
  // Called once, before the first script is loaded.
  virtual void AddAutoObjects(TawAutoObjects&) {}
  virtual bool LoadScriptToBasicInterpretator();
  virtual void ScriptControlError(const TawScriptError& error);
  // Inserts "Call" before the function call whose closing parenthesis is at this column.
  virtual void InsertCallKeyWord(QString& line, int column);

 private:
  bool Repair(const TawScriptError& error);

  TawScriptControl FScriptControl;
  QStringList* FInputScript = nullptr;
  QString FErrorText;
  qsizetype FRepairsLeft = 0;
  bool FHasAutoObjects = false;
  bool FScriptError = false;
  bool FStopLoading = false;
};

}  // namespace orv
