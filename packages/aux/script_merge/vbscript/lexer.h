// Cuts a script into words, literals and signs, without its comments and its continuations.
#pragma once

#include "packages/aux/script_merge/vbscript/value.h"

namespace orv::vbs {

struct TToken {
  enum class TKind { Name, Keyword, Sign, Literal, EndOfLine, EndOfScript };

  TKind Kind;
  QString Text;  // in lower case; empty for a literal
  TValue Value;  // value of a literal, or the original spelling of a name
  // The position of the token. An EndOfLine has the position behind the last token of its line.
  TPlace Place;
  bool FollowsBlank = false;
};

// Splits a script into tokens. The last two mark the end of a line and the end of the script.
// Throws EScriptError.
std::vector<TToken> Tokenize(const QString& script);

}  // namespace orv::vbs
