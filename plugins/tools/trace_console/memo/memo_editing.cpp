// Commands that change the text.
#include <QClipboard>
#include <QGuiApplication>

#include "plugins/tools/trace_console/memo/memo.h"
#include "plugins/tools/trace_console/memo/stops.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

QString Blanks(int count) {
  return QString(std::max(count, 0), u' ');
}

QString Converted(TCaseConversion conversion, QString text) {
  if (conversion == TCaseConversion::Upper) return QLocale().toUpper(text);
  if (conversion == TCaseConversion::Lower) return QLocale().toLower(text);
  for (QChar& letter : text) letter = letter.isUpper() ? letter.toLower() : letter.toUpper();
  return text;
}

}  // namespace

void TorvLineColorMemo::Edit(int code) {
  const bool isLineEmpty = Lines().Length(Caret().y()) == 0;
  switch (code) {
    case ecInsertPara:
      return BreakLine();
    case ecBackspace:
      return Backspace();
    case ecDelete:
      return Delete();
    case ecTab:
      return HasSelection() ? void() : Tab();
    case ecBackTab:
      if (!HasSelection()) SetCaret({DefaultTabStop(Caret().x(), TabSize), Caret().y()});
      return;
    case ecDeleteSelected:
      return DeleteSelected();
    case ecClipboardCut:
      return ClipBoardCut();
    case ecClipboardPaste:
      return ClipBoardPaste();
    case ecDeleteLine:
      return DeleteLine();
    case ecDeleteWord:
      return isLineEmpty ? Delete() : Replace(Caret(), *Travel(ecNextWord), {});
    case ecBackword:
      return isLineEmpty ? Backspace() : Replace(*Travel(ecPrevWord), Caret(), {});
    case ecToUpperCase:
      return ConvertCase(TCaseConversion::Upper);
    case ecToLowerCase:
      return ConvertCase(TCaseConversion::Lower);
    case ecChangeCase:
      return ConvertCase(TCaseConversion::Swap);
    case ecInsertBlock:
      if (QString text; OnInsertBlock && OnInsertBlock(text)) InsertTextAtCurrentPos(text);
      return;
  }
  if (code > ecNone && code < 256) {
    InsertChar(QChar(code));
  } else if (code >= ecInsertMacro0 && code < ecBlockOpA && OnInsertMacro) {
    if (const QString text = OnInsertMacro(code - ecInsertMacro0); !text.isEmpty())
      InsertTextAtCurrentPos(text);
  } else if (code >= ecBlockOpA && code < ecBackword && OnBlockOperation && HasSelection()) {
    SetSelText(OnBlockOperation(code - ecBlockOpA, SelectedCharacters()));
  }
}

void TorvLineColorMemo::Replace(QPoint begin, QPoint end, const QString& text) {
  if (ReadOnly || (begin == end && text.isEmpty())) return;
  SetCaret(Lines().Replace(begin, end, text));
  Modified = true;
  if (OnChange) OnChange();
}

QString TorvLineColorMemo::SelectedCharacters() const {
  return Lines().Between(Selection().first, Selection().second);
}

void TorvLineColorMemo::SetSelText(const QString& text) {
  const auto [begin, end] = Selection();
  Replace(begin, end, QString(text).replace(u"\r\n"_s, u"\n"_s).replace(u'\r', u'\n'));
}

void TorvLineColorMemo::InsertTextAtCurrentPos(QString text) {
  text.replace(u'\t', Blanks(TabSize));
  if (OnTextInsert) OnTextInsert(text);
  SetSelText(text);
}

void TorvLineColorMemo::ClipBoardCut() {
  ClipBoardCopy();
  DeleteSelected();
}

void TorvLineColorMemo::ClipBoardPaste() {
  if (const QString text = QGuiApplication::clipboard()->text(); !text.isEmpty())
    InsertTextAtCurrentPos(text);
}

void TorvLineColorMemo::ReplaceWord(const QString& word) {
  const int row = Caret().y();
  const auto [begin, end] = WordAround(Lines().Value(row), Caret().x());
  Replace({begin, row}, {end, row}, Blanks(begin - Lines().Length(row)) + word);
}

void TorvLineColorMemo::InsertChar(const QString& character) {
  if (InsertMode || HasSelection()) return SetSelText(character);
  Replace(Caret(), Caret() + QPoint(1, 0), character);
}

void TorvLineColorMemo::BreakLine() {
  DeleteSelected();
  const int row = Caret().y();
  const QString original = Lines().Value(row).mid(Caret().x());
  QString tail = original;
  if (OnBreakLine) OnBreakLine(tail);
  int column = 0;
  if (AutoIndent && tail == original) {
    column = SmartAutoIndent ? AutoIndentStop(Lines(), row, Reach()) : AutoIndentSize;
    tail.prepend(Blanks(column - IndentOf(tail)));
  }
  Replace(Caret(), {std::max(Lines().Length(row), Caret().x()), row}, u'\n' + tail);
  SetCaret({column, Caret().y()});
}

// Joins two lines. The caret is at the end of the joined line afterwards.
void TorvLineColorMemo::JoinWithNext(int row) {
  QString next = Lines().Value(row + 1);
  if (OnConcatLine) OnConcatLine(next);
  Replace({Lines().Length(row), row}, {Lines().Length(row + 1), row + 1}, next);
}

void TorvLineColorMemo::Backspace() {
  const QPoint caret = Caret();
  if (HasSelection()) return DeleteSelected();
  if (caret.x() > Lines().Length(caret.y())) return SetCaret(caret - QPoint(1, 0));
  if (caret.x() == 0) return caret.y() > 0 ? JoinWithNext(caret.y() - 1) : void();
  const int stop = BackSpaceUnindents ? UnindentStop(Lines(), caret, Reach()) : caret.x() - 1;
  Replace({stop, caret.y()}, caret, {});
}

void TorvLineColorMemo::Delete() {
  const QPoint caret = Caret();
  if (HasSelection()) return DeleteSelected();
  if (caret.x() < Lines().Length(caret.y())) return Replace(caret, caret + QPoint(1, 0), {});
  if (caret.y() + 1 < Lines().Count()) JoinWithNext(caret.y());
  SetCaret(caret);
}

void TorvLineColorMemo::DeleteLine() {
  const int row = Caret().y();
  const bool isLast = row + 1 >= Lines().Count();
  const TLineAttr next = isLast ? TLineAttr() : Lines().GetAttrs(row + 1);
  Replace({0, row}, isLast ? QPoint(Lines().Length(row), row) : QPoint(0, row + 1), {});
  if (!isLast) Lines().SetAttrs(row, next);
}

void TorvLineColorMemo::Tab() {
  const QPoint caret = Caret();
  const auto smart = SmartTab ? SmartTabStop(Lines(), caret, Reach()) : std::nullopt;
  const int stop = smart.value_or(DefaultTabStop(caret.x(), TabSize));
  if (InsertMode) SetSelText(Blanks(stop - std::min(caret.x(), Lines().Length(caret.y()))));
  SetCaret({stop, caret.y()});
}

void TorvLineColorMemo::ConvertCase(TCaseConversion conversion) {
  if (!HasSelection()) return;
  const QString text = SelectedCharacters();
  SetSelText(OnCaseConversion ? OnCaseConversion(conversion, text) : Converted(conversion, text));
}

}  // namespace orv
