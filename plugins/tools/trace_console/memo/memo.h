// A text control whose lines have their own colours. It is operated with the mouse and with
// numbered commands.
#pragma once

#include <QTimer>
#include <array>

#include "plugins/tools/trace_console/memo/keyboard.h"
#include "plugins/tools/trace_console/memo/memo_view.h"

namespace orv {

enum class TCaseConversion { Upper, Lower, Swap };

class TorvLineColorMemo : public TMemoView {
 public:
  explicit TorvLineColorMemo(QWidget* parent = nullptr);

  bool ReadOnly = false;
  bool InsertMode = true;
  bool Modified = false;
  bool WantTabs = true;
  int TabSize = 4;
  bool SmartTab = true;  // whether Tab stops below the words of the lines above
  bool AutoIndent = true;
  bool SmartAutoIndent = true;  // indents like the line above instead of by AutoIndentSize
  int AutoIndentSize = 0;
  bool BackSpaceUnindents = true;
  bool CursorBeyondEOL = true;
  bool SimpleBeginLine = true;  // Home goes to column 0, and not first to the first word
  bool DoubleClickLine = false;
  TKeyboard Keyboard;

  std::function<void()> OnChange, OnDblClick;
  std::function<void(bool canPaste)> OnChangeClipboardState;
  std::function<void(uint8_t style, Qt::CursorShape& cursor)> OnMouseOver;
  // Called with the part that moves to a new line, the joined line or the inserted text. They can
  // change this text.
  std::function<void(QString&text)> OnBreakLine, OnConcatLine, OnTextInsert;
  std::function<QString(TCaseConversion, const QString& text)> OnCaseConversion;
  std::function<bool(QString& text)> OnInsertBlock;
  std::function<void(const QString& text)> OnSaveBlock;
  std::function<QString(int macroID)> OnInsertMacro;
  std::function<QString(int macroID, const QString& text)> OnBlockOperation;

  void Command(int code);
  void PostCommand(int code);

  // Functions that change the text do nothing in a read-only memo. They act on the characters
  // between the selection's ends, although whole rows are shown and copied.
  void ClipBoardCopy();
  void ClipBoardCut();
  void ClipBoardPaste();
  void DeleteSelected() { SetSelText({}); }
  void SetSelText(const QString& text);
  void InsertTextAtCurrentPos(QString text);
  void ReplaceWord(const QString& word);
  QString GetWordOnCaret() const;

  // With `set`, sets the bookmark at the caret, or deletes it if it is already in that row. Without
  // `set`, moves the caret to the bookmark.
  void ChangeBookMark(int index, bool set);
  void InvalidateBookmarks() { FBookMarks = {}; }

 protected:
  bool event(QEvent* event) override;
  bool focusNextPrevChild(bool next) override;
  void keyPressEvent(QKeyEvent* event) override;
  void mousePressEvent(QMouseEvent* event) override;
  void mouseMoveEvent(QMouseEvent* event) override;
  void mouseReleaseEvent(QMouseEvent*) override { FAutoScroll.stop(); }
  void mouseDoubleClickEvent(QMouseEvent* event) override;

 private:
  // Returns the position to which a command moves the caret, or std::nullopt for other commands.
  // Some commands also scroll.
  std::optional<QPoint> Travel(int code);
  void MoveCaret(QPoint cell, bool extend);
  void ScrollRows(int rows);
  void SelectWord(bool withBlank);
  void AutoScroll();

  void Edit(int code);
  void Replace(QPoint begin, QPoint end, const QString& text);
  void InsertChar(const QString& character);
  void BreakLine();
  void JoinWithNext(int row);
  void Backspace();
  void Delete();
  void DeleteLine();
  void Tab();
  void ConvertCase(TCaseConversion conversion);
  QString SelectedCharacters() const;
  int Reach() const { return 2 * VisibleCells().height(); }

  std::optional<QKeyCombination> FFirstKey;  // the first key of an incomplete key sequence
  std::array<std::optional<QPoint>, 10> FBookMarks;
  QPoint FMouse;
  QTimer FAutoScroll;
};

}  // namespace orv
