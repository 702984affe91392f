// Runs a marking script in VBScript: loads it, repairs three kinds of syntax error, and calls its
// "main". The label is made by the objects that a descendant publishes.
#pragma once

#include "packages/aux/script_merge/parser/script_parser.h"
#include "packages/aux/script_merge/script_host/script_control.h"

namespace orv {

class ZELBASICXMLMERGE_EXPORT TzelVBScriptResult : public TZelCustomScriptParser {
 public:
  TzelVBScriptResult();

  // The repairs stay in the script. An error in "main" is reported and then thrown.
  using TZelCustomScriptParser::Translate;
  QString Translate(QStringList& script) override;

  // The script that SetScriptValues changes, which stays the caller's. Translate sets it too, for
  // as long as it runs.
  void SetInputScript(QStringList* script) { FInputScript = script; }
  // In each line such as 'Width = "10"', puts the text of the child "Width" between the quotes.
  // Whatever that holds, it arrives in the script as the same text.
  void SetScriptValues(pugi::xml_node valuesNode);

  bool CanShowErrorDialog = false;

 protected:
  // Called once, before the first script is loaded.
  virtual void AddAutoObjects(TawAutoObjects&) {}
  virtual bool LoadScriptToBasicInterpretator();
  virtual void ScriptControlError(const TawScriptError& error);
  // Inserts "Call" before the call whose parenthesis closes at that column.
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
