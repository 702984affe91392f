// Cuts a script into words, literals and signs, without its comments and its continuations.
#pragma once

#include "packages/aux/script_merge/vbscript/value.h"

namespace orv::vbs {

struct TToken {
  enum class TKind { Name, Keyword, Sign, Literal, EndOfLine, EndOfScript };

  TKind Kind;
  QString Text;  // in lower case; empty for a literal
  TValue Value;  // of a literal; of a name, as it is written
  // The end of a line lies behind its last token.
  TPlace Place;
  bool FollowsBlank = false;
};

// Splits a script into tokens. The last two mark the end of a line and the end of the script.
// Throws EScriptError.
std::vector<TToken> Tokenize(const QString& script);

}  // namespace orv::vbs
