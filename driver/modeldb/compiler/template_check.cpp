#include "driver/modeldb/compiler/template_check.h"

#include <algorithm>

#include "driver/modeldb/compiler/source_text.h"
#include "driver/modeldb/compiler/template_functions.h"
#include "driver/modeldb/parameters/vocabulary.h"

namespace thermdrv::compiler {
namespace {

enum class Kind { Number, String };

bool IsDigit(char c) {
  return c >= '0' && c <= '9';
}
bool IsOctal(char c) {
  return c >= '0' && c <= '7';
}
bool IsHexadecimal(char c) {
  return IsDigit(c) || (c >= 'a' && c <= 'f') || (c >= 'A' && c <= 'F');
}
bool IsNameCharacter(char c) {
  return IsDigit(c) || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_';
}

class TemplateReader {
 public:
  explicit TemplateReader(std::string_view text) : FText(text) {}

  void Read() {
    while (FPosition < FText.size()) {
      ReadLiteral('{');
      if (FPosition < FText.size()) ReadBlock();
    }
    if (FLevel != 0) Fail("an {if} without its {endif}");
  }

 private:
  [[noreturn]] void Fail(const std::string& what) const {
    throw SourceError(what + " before \"" + std::string(FText.substr(FPosition, 20)) + "\"");
  }

  char Next() const { return FPosition < FText.size() ? FText[FPosition] : '\0'; }
  bool Take(std::string_view token) {
    while (Next() == ' ') ++FPosition;
    if (!FText.substr(FPosition).starts_with(token)) return false;
    FPosition += token.size();
    return true;
  }
  void Expect(std::string_view token) {
    if (!Take(token)) Fail("no " + std::string(token));
  }
  std::string_view TakeName() {
    while (Next() == ' ') ++FPosition;
    const size_t start = FPosition;
    while (IsNameCharacter(Next())) ++FPosition;
    return FText.substr(start, FPosition - start);
  }

  // Up to the terminator, which stays, or the end.
  void ReadLiteral(char terminator) {
    const auto digits = [&](size_t count, auto isDigit) {
      const std::string_view found = FText.substr(FPosition, count);
      if (found.size() != count || !std::ranges::all_of(found, isDigit))
        Fail("no code of a character");
      FPosition += count;
    };
    while (FPosition < FText.size() && Next() != terminator) {
      if (FText[FPosition++] != '\\') continue;
      if (FPosition == FText.size()) Fail("nothing behind a backslash");
      if (Next() == 'x') {
        ++FPosition;
        digits(2, IsHexadecimal);
      } else if (IsDigit(Next())) {
        digits(3, IsOctal);
      } else {
        ++FPosition;
      }
    }
  }

  void ReadBlock() {
    constexpr int kDeepest = 15;
    Expect("{");
    const size_t start = FPosition;
    const std::string_view word = TakeName();
    if (word == "if") {
      if (++FLevel > kDeepest) Fail("too many {if} in each other");
      Expect("(");
      if (ReadExpression(0) != Kind::Number) Fail("a condition that is no number");
      Expect(")");
    } else if (word == "else" || word == "endif") {
      if (FLevel == 0) Fail("no {if}");
      if (word == "endif") --FLevel;
    } else {
      FPosition = start;
      ReadExpression(0);
    }
    Expect("}");
  }

  // The operators from the weakest to the strongest. A longer one stands before its own beginning.
  std::string_view TakeOperator(int level) {
    static const std::vector<std::string_view> kOperators[] = {
        {"?", "#", "||", "|", "&&", "&", "^"},
        {"==", "=", "!=", "<=", "<", ">=", ">"},
        {"+", ".", "-"},
        {"*", "/", "%"}};
    for (const std::string_view candidate : kOperators[level])
      if (Take(candidate)) return candidate;
    return {};
  }

  Kind ReadExpression(int level) {
    constexpr int kPrimary = 4;
    if (level == kPrimary) return ReadPrimary();
    Kind left = ReadExpression(level + 1);
    for (std::string_view sign = TakeOperator(level); !sign.empty(); sign = TakeOperator(level)) {
      if (sign == "?") {
        if (left != Kind::Number) Fail("a condition that is no number");
        left = ReadExpression(0);
        Expect(":");
        if (ReadExpression(0) != left) Fail("a choice between a number and a text");
      } else {
        left = Combine(sign, left, ReadExpression(level + 1));
      }
    }
    return left;
  }

  Kind Combine(std::string_view sign, Kind left, Kind right) const {
    const bool numbers = left == Kind::Number && right == Kind::Number;
    if (sign == "#" && right == Kind::Number) return Kind::String;
    if (sign == "*" && left == Kind::String && right == Kind::Number) return Kind::String;
    if (sign == "+") return numbers ? Kind::Number : Kind::String;
    if (sign == "." && !numbers) return Kind::String;
    const bool comparison = std::string_view("=!<>").find(sign.front()) != std::string_view::npos;
    if (comparison || (numbers && sign != ".")) return Kind::Number;
    Fail("operands that " + std::string(sign) + " does not take");
  }

  Kind ReadPrimary() {
    if (Take("(")) {
      const Kind kind = ReadExpression(0);
      Expect(")");
      return kind;
    }
    if (Take("-") || Take("!")) {
      if (ReadPrimary() != Kind::Number) Fail("a sign before a text");
      return Kind::Number;
    }
    if (Take("\"")) {
      ReadLiteral('"');
      Expect("\"");
      return Kind::String;
    }
    const std::string_view name = TakeName();
    if (name.empty()) Fail("no value");
    if (IsDigit(name.front())) {
      const bool octal = name.size() > 1 && name.front() == '0';
      if (octal || !std::ranges::all_of(name, IsDigit)) Fail("no decimal number");
      return Kind::Number;
    }
    const auto function = std::ranges::find(kTemplateFunctions, name, &TemplateFunction::Name);
    if (function != std::end(kTemplateFunctions)) return ReadCall(*function);
    if (GetParamIdByName(name) >= 0) return Kind::Number;
    if (GetStringParamIdByName(name) >= 0) return Kind::String;
    Fail("no such name: " + std::string(name));
  }

  Kind ReadCall(const TemplateFunction& function) {
    Expect("(");
    for (size_t i = 0; i < function.Arguments.size(); ++i) {
      if (i > 0) Expect(",");
      const Kind kind = ReadExpression(0);
      const char wanted = function.Arguments[i];
      if (wanted != 'x' && (wanted == 's') != (kind == Kind::String))
        Fail("an argument that " + std::string(function.Name) + " does not take");
    }
    Expect(")");
    return function.GivesString ? Kind::String : Kind::Number;
  }

  const std::string_view FText;
  size_t FPosition = 0;
  int FLevel = 0;
};

}  // namespace

void CheckTemplate(std::string_view text) {
  TemplateReader(text).Read();
}

}  // namespace thermdrv::compiler
