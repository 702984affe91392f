#include "packages/aux/script_merge/vbscript/parser.h"

namespace orv::vbs {
namespace {

TExpression Constant(TValue value) {
  return {[value = std::move(value)](TFrame&) { return value; }};
}

TExpression Applied(TValue (*operation)(const TValue&), TExpression operand) {
  return {[operation, operand = std::move(operand)](TFrame& frame) {
    return operation(operand.Evaluate(frame));
  }};
}

TPrecedence Stronger(TPrecedence precedence) {
  return static_cast<TPrecedence>(static_cast<int>(precedence) + 1);
}

}  // namespace

TExpression TParser::ParseExpression(TPrecedence precedence) {
  if (precedence > TPrecedence::Power) return ParseOperand();
  TExpression first = ParseExpression(Stronger(precedence));
  // The operands are collected in a list. A tree would be as deep as the number of operands, and
  // overflow the stack.
  std::vector<std::pair<TOperator, TExpression>> rest;
  while (const TOperator operation = FindOperator(precedence, Peek().Text)) {
    ++FNext;
    rest.emplace_back(operation, ParseExpression(Stronger(precedence)));
  }
  if (rest.empty()) return first;
  return {[first = std::move(first), rest = std::move(rest)](TFrame& frame) {
    TValue value = first.Evaluate(frame);
    for (const auto& [operation, operand] : rest) value = operation(value, operand.Evaluate(frame));
    return value;
  }};
}

TExpression TParser::ParseOperand() {
  const auto nested = Nest();
  if (Accept(u"not")) return Applied(Not, ParseExpression(TPrecedence::Not));
  if (Accept(u"-")) return Applied(Negative, ParseExpression(TPrecedence::Sign));
  if (Accept(u"+")) return {ParseExpression(TPrecedence::Sign).Evaluate};
  if (Accept(u"(")) {
    TExpression inner = ParseExpression();
    Expect(u")", kExpectedClosingParenthesis);
    return {std::move(inner.Evaluate)};
  }
  if (Peek().Kind == TToken::TKind::Literal) return Constant(FTokens[FNext++].Value);
  if (Peek().Kind != TToken::TKind::Name && !IsAt(u"."))
    Refuse(IsAt(u"new") ? kSyntaxError : kExpectedExpression);
  const auto reference = std::make_shared<const TReference>(ParseReference());
  return {[reference](TFrame& frame) { return reference->Evaluate(frame); }, reference};
}

TReference TParser::ParseReference() {
  TReference reference;
  if (!IsAt(u".") || !FIsInWith) reference.Root = &ParseName();
  for (bool followsMember = false;;) {
    // A dot behind a blank begins a new argument: a member of the object in the "With" statement.
    if (IsAt(u".") && (!Peek().FollowsBlank || (!reference.Root && reference.Steps.empty()))) {
      ++FNext;
      if (Peek().Kind != TToken::TKind::Name) Refuse(kExpectedIdentifier);
      reference.Steps.push_back({ToText(FTokens[FNext++].Value)});
      followsMember = true;
    } else if (IsAt(u"(")) {
      if (!std::exchange(followsMember, false)) reference.Steps.emplace_back();
      const size_t parenthesis = FNext;
      reference.Steps.back().Arguments = ParseParenthesizedArguments();
      FLastParenthesis = parenthesis;
    } else {
      return reference;
    }
  }
}

// An omitted argument between two commas becomes Empty.
TExpressions TParser::ParseArguments() {
  TExpressions arguments;
  do {
    arguments.push_back(IsAt(u",") ? Constant({}) : ParseExpression());
  } while (Accept(u","));
  return arguments;
}

TExpressions TParser::ParseParenthesizedArguments() {
  ++FNext;
  TExpressions arguments = IsAt(u")") || IsAtEndOfStatement() ? TExpressions() : ParseArguments();
  Expect(u")", kExpectedClosingParenthesis);
  return arguments;
}

}  // namespace orv::vbs
