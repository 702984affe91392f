// Cuts a command template into literal text and the tokens of its blocks.
#pragma once

#include <optional>
#include <string_view>

#include "driver/modeldb/grammar/parsed_template.h"

namespace thermdrv {

enum class TokenKind {
  None,  // the end of the text, an unknown name or an unknown byte
  Number,
  Param,
  StringParam,
  String,
  Function,
  Keyword,
  Sign,
};

struct TemplateToken {
  TokenKind Kind = TokenKind::None;
  std::string_view Spelling;  // of a keyword or a sign
  int32_t Value = 0;          // the number, the parameter's number or the function's row
  std::optional<TemplateLiteral> Literal;  // nullopt for a string with a malformed character code
};

// Its functions throw TemplateFailure.
class TemplateLexer {
 public:
  explicit TemplateLexer(std::string_view text) : FText(text) {}

  bool AtEnd() const { return FPosition == FText.size(); }
  size_t Position() const { return FPosition; }

  // Reads literal text up to the terminator, which stays unread, or to the end. Returns nullopt
  // when a character code is malformed.
  std::optional<TemplateLiteral> ReadTemplateText(char terminator);

  TemplateToken NextToken();

 private:
  char Peek() const { return AtEnd() ? '\0' : FText[FPosition]; }
  bool ReadEscape(TemplateLiteral& literal);
  bool ReadCharacterCode(int digits, int base, std::string& bytes);
  TemplateToken ReadNumber();
  TemplateToken ReadName();
  TemplateToken ReadString();
  TemplateToken ReadSign();

  const std::string_view FText;
  size_t FPosition = 0;
};

}  // namespace thermdrv
