// The code editor: it shows line numbers and colours, and accepts dropped texts and files.
#pragma once

#include <Qsci/qsciscintilla.h>

#include "packages/aux/code_editor/ruvo_syntax.h"

namespace orv {

class TRuvoLexer;

class TCodeMemo : public QsciScintilla {
 public:
  explicit TCodeMemo(TRuvoDialect dialect = TRuvoDialect::Basic);

  // The lines without the blanks at their ends.
  QStringList Lines() const;
  // Replaces the text. After that, it is not modified, and there is nothing to undo.
  void SetLines(const QStringList& lines);
  // Appends the lines below the last one.
  void AppendLines(const QStringList& lines);
  // Replaces the text by that of a file, which the user can undo. Throws when the file cannot be
  // read.
  void LoadFromFile(const QString& fileName);
  // Throws when the file cannot be written.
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

// Splits a text at line breaks of any kind. A line break at the end of the text adds no empty line.
QStringList SplitLines(QString text);

}  // namespace orv
