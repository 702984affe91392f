#include "packages/aux/script_merge/parser/vbscript_result.h"

#include <QRegularExpression>
#include <QScopedValueRollback>

#include "base/scope_guard.h"
#include "common/text/translate.h"
#include "packages/aux/script_merge/parser/merge_utils.h"
#include "packages/aux/script_merge/script_host/script_error_dialog.h"
#include "packages/aux/script_merge/vbscript/script_error.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// Returns the text as it is written between quotes. Line breaks are not allowed there, so they are
// joined in with "&".
QString Escaped(const QString& value) {
  QString text;
  for (const QChar c : value) {
    const bool isBreak = c == u'\n' || c == u'\r';
    text += isBreak ? u"\" & ChrW(%1) & \""_s.arg(int{c.unicode()}) : QString(c == u'"' ? 2 : 1, c);
  }
  return text;
}

}  // namespace

TzelVBScriptResult::TzelVBScriptResult() {
  FScriptControl.SetLanguage(u"VBScript"_s);
  FScriptControl.SetTimeout(-1);
  FScriptControl.OnError = [this](const TawScriptError& error) { ScriptControlError(error); };
}

QString TzelVBScriptResult::Translate(QStringList& script) {
  // This is called here and not in the constructor, because the derived class does not exist yet at
  // that time.
  if (!std::exchange(FHasAutoObjects, true)) {
    TawAutoObjects objects;
    AddAutoObjects(objects);
    FScriptControl.SetAutoObjects(objects);
  }
  const QScopedValueRollback input(FInputScript, &script);
  FErrorText.clear();
  PrepareTranslation();
  const base::ScopeGuard done([this] { EndOfTranslation(FScriptError, FErrorText); });
  if (LoadScriptToBasicInterpretator()) FScriptControl.CallFunction(u"main"_s);
  return {};
}

bool TzelVBScriptResult::LoadScriptToBasicInterpretator() {
  constexpr int kRepairsPerLine = 4;
  FRepairsLeft = kRepairsPerLine * FInputScript->size();
  FScriptError = true;
  for (FStopLoading = false; FScriptError && !FStopLoading;) {
    try {
      FScriptControl.SetCode(*FInputScript);
      FScriptError = false;
    } catch (const EawScriptError&) {
      // The exception needs no handling here, because ScriptControlError has already handled the
      // error.
    }
  }
  return !FScriptError;
}

void TzelVBScriptResult::ScriptControlError(const TawScriptError& error) {
  FScriptError = true;
  if (error.IsSyntaxError && FRepairsLeft-- > 0 && Repair(error)) return;
  if (CanShowErrorDialog) {
    TawScriptErrorDlg dialog;
    dialog.Caption = Tr("Laser script error");
    dialog.ShowModalError(error);
  }
  FStopLoading = true;
  FErrorText = error.Text;
  ReportError(OnError, QString::asprintf(gettext("VBScript error in %d,%d: %s"), error.Line,
                                         error.Column, qUtf8Printable(error.Text)));
}

// Repairs the script's syntax error. Returns false when the script was not changed.
bool TzelVBScriptResult::Repair(const TawScriptError& error) {
  if (error.Line < 1 || error.Line > FInputScript->size()) return false;
  if (error.Number == vbs::kExpectedEndOfStatement) {
    FInputScript->removeAt(error.Line - 1);
    return true;
  }
  QString& line = (*FInputScript)[error.Line - 1];
  const QString before = line;
  if (error.Number == vbs::kExpectedClosingParenthesis) line = line.left(error.Column) + u')';
  if (error.Number == vbs::kParenthesesInSubCall) InsertCallKeyWord(line, error.Column);
  return line != before;
}

void TzelVBScriptResult::InsertCallKeyWord(QString& line, int column) {
  bool isQuoted = false;
  // Whether the position is left of the parenthesis that opens the arguments.
  bool isOutside = false;
  bool isInName = false;
  int depth = 0;
  qsizetype at = std::min<qsizetype>(column, line.size());
  for (; at > 0 && !(isInName && line[at - 1] == u' '); --at) {
    const QChar c = line[at - 1];
    if (c == u'"') isQuoted = !isQuoted;
    if (!isQuoted && c == u')') ++depth;
    if (!isQuoted && c == u'(') isOutside = --depth == 0;
    if (c >= u'0' && c <= u'z') isInName = isOutside;
  }
  if (isInName) line.insert(at, u"CALL "_s);
}

void TzelVBScriptResult::SetScriptValues(pugi::xml_node valuesNode) {
  // Finds the first "=" outside quotes, with the name before it and the text that Escaped may have
  // written behind it.
  static const QRegularExpression kAssignment(
      uR"re(^(?:[^="]|"[^="]*+")*?([0-9@-Z_a-z]++) ?= ?"(?:((?:[^"]++|""|" & ChrW\(1[03]\) & ")*+)")?)re"_s);
  if (!FInputScript) return;
  for (QString& line : *FInputScript) {
    const QRegularExpressionMatch match = kAssignment.match(line);
    if (!match.hasMatch()) continue;
    if (QString value; !TzelMergeUtils::GetXMLValue(valuesNode, match.captured(1), value)) {
      if (OnVarNotFound) OnVarNotFound(match.captured(1));
    } else if (match.hasCaptured(2)) {
      line.replace(match.capturedStart(2), match.capturedLength(2), Escaped(value));
    }
  }
}

}  // namespace orv
