// A command template after parsing. A template is literal text with blocks in braces:
//
//   T{UX(x,0)},{Rot*90}{if(Flag&1)},b{endif};{Data}\r\n
//
// The language evaluates every branch, whether it is written or not, so a parsed template is a list
// of steps without jumps, which work on a stack of values. A syntax error is a step too, the last
// one: what fails before it in the text still fails first.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace thermdrv {

inline constexpr size_t kLongestTemplateValue = 5400;
inline constexpr int kDeepestCondition = 15;

enum class TemplateError {
  None = 0,
  Syntax = 1,  // also operands of the wrong kind
  TooLong = 2,
  Punctuation = 3,  // also a malformed character code
  Width = 4,
  Kind = 7,
};

// Thrown and caught within the parser and within the interpreter; callers never see it.
struct TemplateFailure {
  TemplateError Error;
};

// None is the kind of a string literal with a malformed character code.
enum class ValueKind : uint8_t { None, Number, String };

enum class Operation : uint8_t {
  WriteLiteral,  // Operand: index of the literal
  WriteValue,
  If,
  ElseIf,
  Else,
  EndIf,
  Fail,  // Operand: the TemplateError

  PushNumber,
  PushLiteral,
  PushMalformed,
  PushParam,  // Operand: the parameter's number
  PushStringParam,

  RequireNumber,    // the condition of a choice
  RequireArgument,  // Operand: the function's row; Argument: which of its arguments
  Call,
  Choose,  // takes the condition and both branches
  Negate,
  Not,

  Pad,
  Or,
  BitOr,
  And,
  BitAnd,
  BitXor,
  Equal,
  NotEqual,
  Less,
  LessOrEqual,
  Greater,
  GreaterOrEqual,
  Add,
  Join,
  Subtract,
  Multiply,
  Divide,
  Remainder,
};

struct TemplateStep {
  Operation Does;
  uint8_t Argument = 0;
  int32_t Operand = 0;
  uint32_t Position = 0;  // in the template's text, for messages
};

struct TemplateLiteral {
  std::string Bytes;
  // Where "\e" stood. Bytes has ESC there, which some printers want spelled otherwise.
  std::vector<uint32_t> Introducers;
};

struct ParsedTemplate {
  std::vector<TemplateStep> Steps;
  std::vector<TemplateLiteral> Literals;
};

// The kind of an infix operator's result; None when it does not take operands of these kinds.
ValueKind ResultKind(Operation infix, ValueKind left, ValueKind right);

// Whether a value may be passed as an argument. `wanted` is a letter of
// TemplateFunction::Arguments.
inline bool FitsArgument(char wanted, ValueKind kind) {
  return kind == ValueKind::Number ? wanted != 's' : kind == ValueKind::String && wanted != 'n';
}

}  // namespace thermdrv
