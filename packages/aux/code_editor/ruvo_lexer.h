// Colours the printers' resident BASIC in a code memo, and offers its completions.
#pragma once

#include <Qsci/qscilexercustom.h>

#include "packages/aux/code_editor/ruvo_syntax.h"

namespace orv {

class TRuvoLexer : public QsciLexerCustom {
 public:
  // `memo` owns the lexer.
  TRuvoLexer(QWidget& memo, TRuvoDialect dialect);

  // Must be called before the lexer is passed to the memo, because the memo only reads the colours
  // at that time.
  void SetColors(const QPalette& palette);

  const char* language() const override { return "Ruvo basic"; }
  bool caseSensitive() const override { return false; }
  QString description(int style) const override;
  void styleText(int start, int end) override;

 private:
  const TRuvoDialect FDialect;
};

}  // namespace orv
