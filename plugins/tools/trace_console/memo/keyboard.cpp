#include "plugins/tools/trace_console/memo/keyboard.h"

#include <QKeySequence>

namespace orv {
namespace {

// The keys of all commands. In a sequence of two keys, the second one can be pressed with or
// without Ctrl.
constexpr std::pair<TEditCommand, const char*> kDefaultLayout[] = {
    {ecLeft, "Left"},
    {ecUp, "Up"},
    {ecRight, "Right"},
    {ecDown, "Down"},
    {ecSelLeft, "Shift+Left"},
    {ecSelUp, "Shift+Up"},
    {ecSelRight, "Shift+Right"},
    {ecSelDown, "Shift+Down"},
    {ecPrevWord, "Ctrl+Left"},
    {ecNextWord, "Ctrl+Right"},
    {ecSelPrevWord, "Ctrl+Shift+Left"},
    {ecSelNextWord, "Ctrl+Shift+Right"},
    {ecSelWord, "Ctrl+K, T"},
    {ecWindowTop, "Ctrl+Home; Ctrl+Q, E; Ctrl+Q, T"},
    {ecWindowBottom, "Ctrl+End; Ctrl+Q, X; Ctrl+Q, U"},
    {ecPrevPage, "PgUp"},
    {ecNextPage, "PgDown"},
    {ecSelPrevPage, "Shift+PgUp"},
    {ecSelNextPage, "Shift+PgDown"},
    {ecBeginLine, "Home; Ctrl+Q, S"},
    {ecEndLine, "End; Ctrl+Q, D"},
    {ecBeginDoc, "Ctrl+PgUp; Ctrl+Q, R"},
    {ecEndDoc, "Ctrl+PgDown; Ctrl+Q, C"},
    {ecSelBeginLine, "Shift+Home"},
    {ecSelEndLine, "Shift+End"},
    {ecSelBeginDoc, "Ctrl+Shift+Home"},
    {ecSelEndDoc, "Ctrl+Shift+End"},
    {ecSelAll, "Ctrl+Shift+A"},
    {ecScrollLineUp, "Ctrl+Up"},
    {ecScrollLineDown, "Ctrl+Down"},
    {ecInsertPara, "Return; Enter; Ctrl+N"},
    {ecBackspace, "Backspace; Shift+Backspace"},
    {ecDelete, "Del"},
    {ecChangeInsertMode, "Ins"},
    {ecTab, "Tab"},
    {ecBackTab, "Shift+Backtab"},
    {ecDeleteSelected, "Ctrl+Del"},
    {ecClipboardCopy, "Ctrl+Ins; Ctrl+C"},
    {ecClipboardCut, "Shift+Del; Ctrl+X"},
    {ecClipboardPaste, "Shift+Ins; Ctrl+V"},
    {ecDeleteLine, "Ctrl+Y"},
    {ecDeleteWord, "Ctrl+T"},
    {ecBackword, "Ctrl+Backspace"},
    {ecToUpperCase, "Ctrl+K, O"},
    {ecToLowerCase, "Ctrl+K, N"},
    {ecChangeCase, "Ctrl+O, U"},
    {ecReserved, "Ctrl+Z; Alt+Backspace; Ctrl+Space; Ctrl+J; Ctrl+Shift+R; Ctrl+Shift+P"},
    {ecSaveBlock, "Ctrl+K, W"},
    {ecInsertBlock, "Ctrl+K, R"},
};

}  // namespace

void TKeyboard::SetDefLayout() {
  Clear();
  const auto add = [this](int command, const QString& keys) {
    for (const QKeySequence& sequence : QKeySequence::listFromString(keys)) {
      if (sequence.count() == 1) {
        Add(command, sequence[0]);
      } else {
        Add2(command, sequence[0], sequence[1]);
        Add2(command, sequence[0], Qt::CTRL | sequence[1].key());
      }
    }
  };
  for (const auto& [command, keys] : kDefaultLayout) add(command, QString::fromLatin1(keys));
  for (int digit = 0; digit < 10; ++digit) {
    add(ecSetBookmark0 + digit, QStringLiteral("Ctrl+Shift+%1; Ctrl+K, %1").arg(digit));
    add(ecGotoBookmark0 + digit, QStringLiteral("Ctrl+%1; Ctrl+Q, %1").arg(digit));
    add(ecInsertMacro0 + digit, QStringLiteral("Ctrl+S, %1").arg(digit));
  }
  for (int letter = 0; letter < 26; ++letter) {
    add(ecInsertMacro0 + 10 + letter, QStringLiteral("Ctrl+S, ") + QChar(u'A' + letter));
    add(ecBlockOpA + letter, QStringLiteral("Ctrl+B, ") + QChar(u'A' + letter));
  }
}

int TKeyboard::Command(QKeyCombination key) const {
  for (const TEditKey& entry : FList)
    if (entry.Key1 == key) return entry.Key2 ? ecTwoKeys : entry.Command;
  return ecNone;
}

int TKeyboard::Command2(QKeyCombination first, QKeyCombination second) const {
  for (const TEditKey& entry : FList)
    if (entry.Key1 == first && entry.Key2 == second) return entry.Command;
  return ecNone;
}

}  // namespace orv
