// The control in which code is typed: numbered lines, colours, and dropped texts and files.
#pragma once

#include <Qsci/qsciscintilla.h>

#include "packages/aux/code_editor/ruvo_syntax.h"

namespace orv {

class TRuvoLexer;

class TCodeMemo : public QsciScintilla {
 public:
  explicit TCodeMemo(TRuvoDialect dialect = TRuvoDialect::Basic);

  // Without the blanks at their ends.
  QStringList Lines() const;
  // A fresh start: not modified, and with nothing to undo.
  void SetLines(const QStringList& lines);
  // Below the last line.
  void AppendLines(const QStringList& lines);
  // Loading can be undone. Both throw when the file cannot be read or written.
  void LoadFromFile(const QString& fileName);
  void SaveToFile(const QString& fileName) const;

 protected:
  void changeEvent(QEvent* event) override;
  void keyPressEvent(QKeyEvent* event) override;
  bool canInsertFromMimeData(const QMimeData* source) const override;
  void dropEvent(QDropEvent* event) override;

 private:
  void TakeColors();

  TRuvoLexer* const FLexer;
};

// At line breaks of any kind. One at the very end begins no further line.
QStringList SplitLines(QString text);

}  // namespace orv
