#include "driver/modeldb/grammar/template_lexer.h"

#include <algorithm>

#include "base/ascii.h"
#include "driver/modeldb/grammar/template_functions.h"
#include "driver/modeldb/parameters/vocabulary.h"

namespace thermdrv {
namespace {

constexpr size_t kLongestName = 31;
constexpr std::string_view kKeywords[] = {"if", "else", "elseif", "endif"};
constexpr std::string_view kDoubleSigns[] = {"||", "&&", "!=", "<=", "==", ">="};

// The value of a digit; -1 when the character is no digit of the base.
int DigitValue(char c, int base) {
  const int value = base::IsDigit(c)    ? c - '0'
                    : base::IsLetter(c) ? base::ToUpper(c) - 'A' + 10
                                        : base;
  return value < base ? value : -1;
}

bool StartsName(char c) {
  return base::IsLetter(c) || c == '_';
}

}  // namespace

std::optional<TemplateLiteral> TemplateLexer::ReadTemplateText(char terminator) {
  TemplateLiteral literal;
  while (!AtEnd() && Peek() != terminator) {
    const char c = FText[FPosition++];
    if (c != '\\')
      literal.Bytes += c;
    else if (!ReadEscape(literal))
      return std::nullopt;
    if (literal.Bytes.size() > kLongestTemplateValue) throw TemplateFailure{TemplateError::TooLong};
  }
  return literal;
}

bool TemplateLexer::ReadEscape(TemplateLiteral& literal) {
  if (AtEnd()) throw TemplateFailure{TemplateError::Syntax};
  if (base::IsDigit(Peek())) return ReadCharacterCode(3, 8, literal.Bytes);
  const char c = FText[FPosition++];
  if (c == 'x') return ReadCharacterCode(2, 16, literal.Bytes);
  if (c == 'e') literal.Introducers.push_back(static_cast<uint32_t>(literal.Bytes.size()));
  literal.Bytes += c == 'n' ? '\n' : c == 'r' ? '\r' : c == 't' ? '\t' : c == 'e' ? '\x1B' : c;
  return true;
}

bool TemplateLexer::ReadCharacterCode(int digits, int base, std::string& bytes) {
  int code = 0;
  for (; digits > 0; --digits, ++FPosition) {
    if (AtEnd()) throw TemplateFailure{TemplateError::Syntax};
    const int digit = DigitValue(Peek(), base);
    if (digit < 0) return false;
    code = code * base + digit;
  }
  bytes += static_cast<char>(code);
  return true;
}

TemplateToken TemplateLexer::NextToken() {
  if (AtEnd()) return {};
  while (Peek() == ' ') ++FPosition;
  if (AtEnd()) throw TemplateFailure{TemplateError::Syntax};
  if (base::IsDigit(Peek())) return ReadNumber();
  if (StartsName(Peek())) return ReadName();
  return Peek() == '"' ? ReadString() : ReadSign();
}

TemplateToken TemplateLexer::ReadNumber() {
  int base = Peek() == '0' ? 8 : 10;
  if (FText.substr(FPosition).starts_with("0x")) {
    base = 16;
    FPosition += 2;
    if (DigitValue(Peek(), base) < 0) return {};
  }
  uint32_t value = 0;
  for (int digit; (digit = DigitValue(Peek(), base)) >= 0; ++FPosition)
    value = value * base + digit;
  return {.Kind = TokenKind::Number, .Value = static_cast<int32_t>(value)};
}

TemplateToken TemplateLexer::ReadName() {
  const size_t start = FPosition;
  while (FPosition - start < kLongestName && (StartsName(Peek()) || base::IsDigit(Peek())))
    ++FPosition;
  const std::string_view name = FText.substr(start, FPosition - start);

  if (std::ranges::count(kKeywords, name)) return {.Kind = TokenKind::Keyword, .Spelling = name};
  if (const int row = FindTemplateFunction(name); row >= 0)
    return {.Kind = TokenKind::Function, .Value = row};
  if (const int number = GetParamIdByName(name); number >= 0)
    return {.Kind = TokenKind::Param, .Value = number};
  if (const int number = GetStringParamIdByName(name); number >= 0)
    return {.Kind = TokenKind::StringParam, .Value = number};
  return {};
}

TemplateToken TemplateLexer::ReadString() {
  ++FPosition;
  TemplateToken token{.Kind = TokenKind::String, .Literal = ReadTemplateText('"')};
  // A malformed code ends the read early.
  while (!AtEnd() && Peek() != '"') ReadTemplateText('"');
  if (AtEnd()) throw TemplateFailure{TemplateError::Syntax};
  ++FPosition;
  return token;
}

// Any other byte is a sign as well, which no rule of the grammar accepts.
TemplateToken TemplateLexer::ReadSign() {
  std::string_view sign = FText.substr(FPosition, 2);
  if (!std::ranges::count(kDoubleSigns, sign)) sign = sign.substr(0, 1);
  FPosition += sign.size();
  return {.Kind = TokenKind::Sign, .Spelling = sign};
}

}  // namespace thermdrv
