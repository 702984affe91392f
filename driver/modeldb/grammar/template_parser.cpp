#include "driver/modeldb/grammar/template_parser.h"

#include "driver/modeldb/grammar/template_functions.h"
#include "driver/modeldb/grammar/template_lexer.h"

namespace thermdrv {
namespace {

struct InfixOperator {
  std::string_view Sign;
  int Level;
  Operation Does;
};

// Level 0 binds loosest. Unlike in C, all logical and bitwise operators share it.
constexpr InfixOperator kOperatorTable[] = {
    {"?", 0, Operation::Choose},   {"#", 0, Operation::Pad},
    {"||", 0, Operation::Or},      {"|", 0, Operation::BitOr},
    {"&&", 0, Operation::And},     {"&", 0, Operation::BitAnd},
    {"^", 0, Operation::BitXor},   {"=", 1, Operation::Equal},
    {"==", 1, Operation::Equal},   {"!=", 1, Operation::NotEqual},
    {"<", 1, Operation::Less},     {"<=", 1, Operation::LessOrEqual},
    {">", 1, Operation::Greater},  {">=", 1, Operation::GreaterOrEqual},
    {"+", 2, Operation::Add},      {".", 2, Operation::Join},
    {"-", 2, Operation::Subtract}, {"*", 3, Operation::Multiply},
    {"/", 3, Operation::Divide},   {"%", 3, Operation::Remainder},
};
constexpr int kPrimaryLevel = 4;

// Limits the recursion, because templates also come from untrusted files.
constexpr int kDeepestRecursion = 1000;

class TemplateParser {
 public:
  explicit TemplateParser(std::string_view text) : FLexer(text) {}

  ParsedTemplate Parse() && {
    try {
      while (!FLexer.AtEnd()) {
        ParseLiteralText();
        if (!FLexer.AtEnd()) ParseBlock();
      }
    } catch (const TemplateFailure& failure) {
      Emit(Operation::Fail, static_cast<int32_t>(failure.Error));
    }
    return std::move(FParsed);
  }

 private:
  void Emit(Operation operation, int32_t operand = 0, size_t argument = 0) {
    FParsed.Steps.push_back({operation, static_cast<uint8_t>(argument), operand,
                             static_cast<uint32_t>(FLexer.Position())});
  }
  void EmitLiteral(Operation operation, TemplateLiteral literal) {
    Emit(operation, static_cast<int32_t>(FParsed.Literals.size()));
    FParsed.Literals.push_back(std::move(literal));
  }

  void Advance() { FToken = FLexer.NextToken(); }
  bool Take(std::string_view spelling) {
    if (FToken.Spelling != spelling) return false;
    Advance();
    return true;
  }
  void ExpectToken(std::string_view spelling) {
    if (!Take(spelling)) throw TemplateFailure{TemplateError::Punctuation};
  }

  void ParseLiteralText() {
    std::optional<TemplateLiteral> literal = FLexer.ReadTemplateText('{');
    if (!literal) throw TemplateFailure{TemplateError::Punctuation};
    if (!literal->Bytes.empty()) EmitLiteral(Operation::WriteLiteral, std::move(*literal));
  }

  // The closing brace stays the current token, because literal text follows it.
  void ParseBlock() {
    Advance();
    ExpectToken("{");
    const bool control = FToken.Kind == TokenKind::Keyword;
    if (control)
      ParseControl();
    else
      ParseExpression();
    if (FToken.Spelling != "}") throw TemplateFailure{TemplateError::Syntax};
    if (!control) Emit(Operation::WriteValue);
  }

  void ParseControl() {
    const Operation control = Take("if")       ? Operation::If
                              : Take("elseif") ? Operation::ElseIf
                              : Take("else")   ? Operation::Else
                                               : Operation::EndIf;
    if (control == Operation::EndIf) Advance();
    if (control == Operation::If || control == Operation::ElseIf) ParseParentheses();
    if (FLevel == (control == Operation::If ? kDeepestCondition : 0))
      throw TemplateFailure{TemplateError::Syntax};
    FLevel += (control == Operation::If) - (control == Operation::EndIf);
    Emit(control);
  }

  void ParseParentheses() {
    ExpectToken("(");
    ParseExpression();
    ExpectToken(")");
  }

  const InfixOperator* TakeOperator(int level) {
    for (const InfixOperator& infix : kOperatorTable)
      if (infix.Level == level && Take(infix.Sign)) return &infix;
    return nullptr;
  }

  void ParseExpression(int level = 0) {
    if (++FRecursion > kDeepestRecursion) throw TemplateFailure{TemplateError::Syntax};
    if (level == kPrimaryLevel)
      ParsePrimary();
    else
      ParseOperands(level);
    --FRecursion;
  }

  void ParseOperands(int level) {
    ParseExpression(level + 1);
    while (const InfixOperator* infix = TakeOperator(level)) {
      if (infix->Does == Operation::Choose) {
        Emit(Operation::RequireNumber);
        ParseExpression();
        ExpectToken(":");
        ParseExpression();
      } else {
        ParseExpression(level + 1);
      }
      Emit(infix->Does);
    }
  }

  void ParsePrimary() {
    if (FToken.Kind == TokenKind::Function) return ParseCall();
    if (FToken.Spelling == "(") return ParseParentheses();
    if (Take("-")) return ParseUnary(Operation::Negate);
    if (Take("!")) return ParseUnary(Operation::Not);
    EmitValue();
    Advance();
  }

  void ParseUnary(Operation operation) {
    ParseExpression(kPrimaryLevel);
    Emit(operation);
  }

  void EmitValue() {
    switch (FToken.Kind) {
      case TokenKind::Number:
        return Emit(Operation::PushNumber, FToken.Value);
      case TokenKind::Param:
        return Emit(Operation::PushParam, FToken.Value);
      case TokenKind::StringParam:
        return Emit(Operation::PushStringParam, FToken.Value);
      case TokenKind::String:
        if (!FToken.Literal) return Emit(Operation::PushMalformed);
        return EmitLiteral(Operation::PushLiteral, std::move(*FToken.Literal));
      default:
        throw TemplateFailure{TemplateError::Syntax};
    }
  }

  void ParseCall() {
    const int32_t row = FToken.Value;
    Advance();
    ExpectToken("(");
    for (size_t i = 0; i < kTemplateFunctions[row].Arguments.size(); ++i) {
      if (i > 0) ExpectToken(",");
      ParseExpression();
      Emit(Operation::RequireArgument, row, i);
    }
    Emit(Operation::Call, row);
    ExpectToken(")");
  }

  TemplateLexer FLexer;
  TemplateToken FToken;
  ParsedTemplate FParsed;
  int FLevel = 0;  // of {if} blocks
  int FRecursion = 0;
};

}  // namespace

ParsedTemplate ParseTemplate(std::string_view text) {
  return TemplateParser(text).Parse();
}

}  // namespace thermdrv
