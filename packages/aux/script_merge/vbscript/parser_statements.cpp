#include "packages/aux/script_merge/vbscript/parser.h"

namespace orv::vbs {
namespace {

using enum TToken::TKind;

// Runs the body of a loop once. Returns std::nullopt when the loop continues, or else the result of
// the whole loop.
std::optional<TFlow> RunRound(const TBlock& body, TFrame& frame, TFlow ownExit) {
  frame.Run.Tick();
  const TFlow flow = RunBlock(body, frame);
  if (flow == TFlow::Next) return {};
  return flow == ownExit ? TFlow::Next : flow;
}

// Returns whether the condition is true. Under "On Error Resume Next", a failing condition counts
// as true, because the next statement is the one behind "Then".
bool IsBranchTaken(const TExpression& condition, TFrame& frame) {
  try {
    return Holds(condition.Evaluate(frame));
  } catch (const EScriptError& error) {
    if (!frame.ResumesNext) throw;
    frame.Run.Err.Take(error);
    return true;
  }
}

struct TLoopCondition {
  bool AllowsRound(TFrame& frame) const {
    return !Test.Evaluate || Holds(Test.Evaluate(frame)) == IsWhile;
  }

  bool IsWhile = true;
  TExpression Test;  // empty for a loop without a condition
};

auto Loop(TLoopCondition before, TBlock body, TLoopCondition after, TFlow ownExit) {
  return [before = std::move(before), body = std::move(body), after = std::move(after),
          ownExit](TFrame& frame) {
    while (before.AllowsRound(frame)) {
      if (const auto end = RunRound(body, frame, ownExit)) return *end;
      if (!after.AllowsRound(frame)) break;
    }
    return TFlow::Next;
  };
}

auto Calling(TReference reference) {
  return [reference = std::move(reference)](TFrame& frame) {
    reference.Call(frame);
    return TFlow::Next;
  };
}

}  // namespace

TBlock TParser::ParseBlock() {
  constexpr QStringView kEnds[] = {u"end", u"else", u"elseif", u"case", u"next", u"loop", u"wend"};
  TBlock block;
  while (Peek().Kind != EndOfScript && std::ranges::find(kEnds, Peek().Text) == std::end(kEnds)) {
    if (Peek().Kind == EndOfLine || IsAt(u":")) {
      ++FNext;
    } else {
      ParseStatement(block);
      if (!IsAt(u"end")) ExpectEndOfStatement();
    }
  }
  return block;
}

TBlock TParser::ParseRestOfLine() {
  TBlock block;
  do {
    if (!IsAtEndOfStatement()) ParseStatement(block);
  } while (Accept(u":"));
  return block;
}

void TParser::ParseStatement(TBlock& block) {
  const auto nested = Nest();
  const TPlace place = Peek().Place;
  const bool hasAccess = Accept(u"public") || Accept(u"private");
  if (const bool isFunction = Accept(u"function"); isFunction || Accept(u"sub"))
    return ParseProcedure(isFunction);
  if (Accept(u"const")) return ParseConst();
  if (hasAccess || Accept(u"dim")) return ParseDim();
  if (Accept(u"option")) {
    FProgram.IsExplicit = true;
    return Expect(u"explicit", kSyntaxError);
  }
  block.push_back({ParseAction(), place});
}

TParser::TAction TParser::ParseAction() {
  if (Accept(u"if")) return ParseIf();
  if (Accept(u"select")) return ParseSelect();
  if (Accept(u"for")) return Accept(u"each") ? ParseForEach() : ParseFor();
  if (Accept(u"do")) return ParseDo();
  if (Accept(u"while")) return ParseWhile();
  if (Accept(u"with")) return ParseWith();
  if (Accept(u"exit")) return ParseExit();
  if (Accept(u"on")) return ParseOnError();
  if (Accept(u"redim")) return ParseReDim();
  if (Accept(u"call")) return Calling(ParseReference());
  if (Accept(u"set")) return ParseAssignment(ParseReference(), true);
  if (Peek().Kind != Name && !IsAt(u".")) Refuse(kExpectedStatement);
  return ParseAssignmentOrCall();
}

TParser::TAction TParser::ParseAssignmentOrCall() {
  TReference reference = ParseReference();
  if (IsAt(u"=")) return ParseAssignment(std::move(reference), false);

  // Without "Call", the parentheses belong to the first argument, so it is parsed again including
  // them.
  const TToken& last = FTokens[FNext - 1];
  if (last.Text == u")") {
    const size_t count = reference.Steps.back().Arguments.size();
    if (count > 1) FailInSyntax(kParenthesesInSubCall, {last.Place.Line, last.Place.Column + 1});
    if (count == 0) return Calling(std::move(reference));
    FNext = FLastParenthesis;
  } else if (reference.Steps.empty() && !IsAtEndOfStatement()) {
    reference.Steps.emplace_back();
  }
  if (!IsAtEndOfStatement()) reference.Steps.back().Arguments = ParseArguments();
  return Calling(std::move(reference));
}

TParser::TAction TParser::ParseAssignment(TReference target, bool needsObject) {
  Expect(u"=", kExpectedEquals);
  return [target = std::move(target), source = ParseExpression(), needsObject](TFrame& frame) {
    TValue value = source.Evaluate(frame);
    if (needsObject != value.Is<TObject>()) Fail(needsObject ? kObjectRequired : kNoSuchMember);
    target.Assign(frame, std::move(value));
    return TFlow::Next;
  };
}

TParser::TAction TParser::ParseIf() {
  std::vector<std::pair<TExpression, TBlock>> branches;
  TBlock otherwise;
  const auto parseCondition = [&] {
    branches.emplace_back(ParseExpression(), TBlock());
    Expect(u"then", kExpectedThen);
  };
  parseCondition();
  const bool isBlock = Peek().Kind == EndOfLine;
  branches.back().second = isBlock ? ParseBlock() : ParseRestOfLine();
  while (isBlock && Accept(u"elseif")) {
    parseCondition();
    branches.back().second = ParseBlock();
  }
  if (Accept(u"else")) otherwise = isBlock ? ParseBlock() : ParseRestOfLine();
  // A single-line If may omit "End If". An "End" with another word belongs to a surrounding
  // statement.
  if (isBlock || (IsAt(u"end") && FTokens[FNext + 1].Text == u"if")) {
    Expect(u"end", kExpectedEnd);
    Expect(u"if", kExpectedIf);
  }
  return [branches = std::move(branches), otherwise = std::move(otherwise)](TFrame& frame) {
    for (const auto& [condition, block] : branches)
      if (IsBranchTaken(condition, frame)) return RunBlock(block, frame);
    return RunBlock(otherwise, frame);
  };
}

TParser::TAction TParser::ParseSelect() {
  Expect(u"case", kExpectedCase);
  TExpression subject = ParseExpression();
  ExpectEndOfStatement();
  if (!ParseBlock().empty()) Refuse(kExpectedCase);
  // The entry of "Case Else" contains no values.
  std::vector<std::pair<TExpressions, TBlock>> cases;
  while (Accept(u"case")) {
    TExpressions values = Accept(u"else") ? TExpressions() : ParseArguments();
    cases.emplace_back(std::move(values), ParseBlock());
  }
  Expect(u"end", kExpectedEnd);
  Expect(u"select", kExpectedSelect);
  return [subject = std::move(subject), cases = std::move(cases)](TFrame& frame) {
    const TValue value = subject.Evaluate(frame);
    const auto fits = [&](const TExpression& other) {
      return Holds(Equals(value, other.Evaluate(frame)));
    };
    for (const auto& [values, block] : cases)
      if (values.empty() || std::ranges::any_of(values, fits)) return RunBlock(block, frame);
    return TFlow::Next;
  };
}

TParser::TAction TParser::ParseFor() {
  const QScopedValueRollback inFor(FIsInFor, true);
  const TReference counter{&ParseName()};
  Expect(u"=", kExpectedEquals);
  const TExpression first = ParseExpression();
  Expect(u"to", kExpectedTo);
  const TExpression last = ParseExpression();
  const TExpression stride = Accept(u"step") ? ParseExpression() : TExpression();
  ExpectEndOfStatement();
  TBlock body = ParseBlock();
  Expect(u"next", kExpectedNext);
  return [=, body = std::move(body)](TFrame& frame) {
    const TValue start = Add(0, first.Evaluate(frame));
    const double end = ToDouble(last.Evaluate(frame));
    const TValue step = stride.Evaluate ? Add(0, stride.Evaluate(frame)) : 1;
    const double direction = ToDouble(step) < 0 ? -1 : 1;
    TValue& value = counter.Variable(frame);
    for (value = start; (ToDouble(value) - end) * direction <= 0; value = Add(value, step))
      if (const auto flow = RunRound(body, frame, TFlow::ExitFor)) return *flow;
    return TFlow::Next;
  };
}

TParser::TAction TParser::ParseForEach() {
  const QScopedValueRollback inFor(FIsInFor, true);
  const TReference element{&ParseName()};
  Expect(u"in", kExpectedIn);
  const TExpression group = ParseExpression();
  ExpectEndOfStatement();
  TBlock body = ParseBlock();
  Expect(u"next", kExpectedNext);
  return [=, body = std::move(body)](TFrame& frame) {
    const TValue array = group.Evaluate(frame);
    if (!array.Is<TArrayPtr>()) Fail(kNotACollection);
    for (const TValue& item : ToArray(array).Items) {
      element.Variable(frame) = item;
      if (const auto flow = RunRound(body, frame, TFlow::ExitFor)) return *flow;
    }
    return TFlow::Next;
  };
}

TParser::TAction TParser::ParseDo() {
  const QScopedValueRollback inDo(FIsInDo, true);
  const auto parseCondition = [this] {
    const bool isWhile = Accept(u"while");
    return TLoopCondition{isWhile, isWhile || Accept(u"until") ? ParseExpression() : TExpression()};
  };
  TLoopCondition before = parseCondition();
  ExpectEndOfStatement();
  TBlock body = ParseBlock();
  Expect(u"loop", kExpectedLoop);
  return Loop(std::move(before), std::move(body), parseCondition(), TFlow::ExitDo);
}

TParser::TAction TParser::ParseWhile() {
  TLoopCondition condition{true, ParseExpression()};
  ExpectEndOfStatement();
  TBlock body = ParseBlock();
  Expect(u"wend", kExpectedWend);
  return Loop(std::move(condition), std::move(body), {}, TFlow::Next);
}

TParser::TAction TParser::ParseWith() {
  TExpression object = ParseExpression();
  ExpectEndOfStatement();
  const QScopedValueRollback inWith(FIsInWith, true);
  TBlock body = ParseBlock();
  Expect(u"end", kExpectedEnd);
  Expect(u"with", kExpectedWith);
  return [object = std::move(object), body = std::move(body)](TFrame& frame) {
    const QScopedValueRollback with(frame.With, object.Evaluate(frame));
    return RunBlock(body, frame);
  };
}

TParser::TAction TParser::ParseExit() {
  const bool isInProcedure = FScope != &FProgram.Main;
  TFlow flow = TFlow::ExitProcedure;
  if (FIsInDo && Accept(u"do")) {
    flow = TFlow::ExitDo;
  } else if (FIsInFor && Accept(u"for")) {
    flow = TFlow::ExitFor;
  } else if (!isInProcedure ||
             !Accept(FScope->IsFunction ? QStringView(u"function") : QStringView(u"sub"))) {
    Refuse(kInvalidExit);
  }
  return [flow](TFrame&) { return flow; };
}

TParser::TAction TParser::ParseOnError() {
  Expect(u"error", kSyntaxError);
  const bool resumes = Accept(u"resume");
  Expect(resumes ? QStringView(u"next") : QStringView(u"goto"), kSyntaxError);
  if (!resumes) {
    if (!Peek().Value.Is<int32_t>() || ToInt(Peek().Value) != 0) Refuse(kSyntaxError);
    ++FNext;
  }
  return [resumes](TFrame& frame) {
    frame.ResumesNext = resumes;
    frame.Run.Err.Clear();
    return TFlow::Next;
  };
}

}  // namespace orv::vbs
