#include "packages/aux/script_merge/vbscript/parser.h"

namespace orv::vbs {
namespace {

using enum TToken::TKind;

std::vector<int32_t> SizesOf(const TExpressions& bounds, TFrame& frame) {
  std::vector<int32_t> sizes;
  for (const TExpression& bound : bounds)
    sizes.push_back(std::min(ToInt(bound.Evaluate(frame)), INT32_MAX - 1) + 1);
  return sizes;
}

// Copies the old items to an array that is resized by "ReDim Preserve". Only the last dimension can
// change, so the order of the items remains the same.
void Preserve(const TValue& old, TArray& resized) {
  if (!old.Is<TArrayPtr>() || ToArray(old).Sizes.empty()) return;
  const TArray& array = ToArray(old);
  if (array.Sizes.size() != resized.Sizes.size() ||
      !std::equal(array.Sizes.begin(), array.Sizes.end() - 1, resized.Sizes.begin()))
    Fail(kSubscriptOutOfRange);
  std::copy_n(array.Items.begin(), std::min(array.Items.size(), resized.Items.size()),
              resized.Items.begin());
  resized.Depth = array.Depth;
}

}  // namespace

TParser::TParser(const QString& script, TProgram& program)
    : FTokens(Tokenize(script)), FProgram(program), FScope(&program.Main) {}

void TParser::ParseScript() {
  FProgram.Main.Body = ParseBlock();
  if (Peek().Kind != EndOfScript) Refuse(kExpectedStatement);
}

bool TParser::IsAtEndOfStatement() const {
  return Peek().Kind == EndOfLine || IsAt(u":") || IsAt(u"else") || IsAt(u"end");
}

bool TParser::Accept(QStringView text) {
  if (!IsAt(text)) return false;
  ++FNext;
  return true;
}

void TParser::Expect(QStringView text, TErrorNumber error) {
  if (!Accept(text)) Refuse(error);
}

void TParser::ExpectEndOfStatement() {
  if (Peek().Kind != EndOfLine && !IsAt(u":")) Refuse(kExpectedEndOfStatement);
}

QScopedValueRollback<int> TParser::Nest() {
  constexpr int kDeepest = 100;
  if (FDepth == kDeepest) Refuse(kOutOfStackSpace);
  return QScopedValueRollback(FDepth, FDepth + 1);
}

TSymbol& TParser::ParseName() {
  if (Peek().Kind != Name) Refuse(kExpectedIdentifier);
  const TToken& name = FTokens[FNext++];
  return FScope->Symbols.try_emplace(name.Text, TSymbol{ToText(name.Value)}).first->second;
}

TSymbol& TParser::Declare() {
  const TPlace place = Peek().Place;
  TSymbol& symbol = ParseName();
  if (std::exchange(symbol.IsDeclared, true)) FailInSyntax(kNameRedefined, place);
  symbol.Kind = FScope == &FProgram.Main ? TSymbol::TKind::Global : TSymbol::TKind::Local;
  symbol.Slot = FScope->SlotCount++;
  return symbol;
}

void TParser::ParseProcedure(bool isFunction) {
  if (FScope != &FProgram.Main) Refuse(kSyntaxError);
  if (Peek().Kind != Name) Refuse(kExpectedIdentifier);
  const TToken& name = FTokens[FNext++];
  // If two procedures have the same name, the last one is used.
  TProcedure& procedure =
      FProgram.Procedures[name.Text] = {.Name = ToText(name.Value), .IsFunction = isFunction};
  const QScopedValueRollback scope(FScope, &procedure);
  const QScopedValueRollback inDo(FIsInDo, false), inFor(FIsInFor, false), inWith(FIsInWith, false);

  if (Accept(u"(") && !Accept(u")")) {
    do {
      procedure.IsByRef.push_back(Accept(u"byref") || !Accept(u"byval"));
      Declare();
      if (Accept(u"(")) Expect(u")", kExpectedClosingParenthesis);
    } while (Accept(u","));
    Expect(u")", kExpectedClosingParenthesis);
  }
  if (isFunction) {
    procedure.Symbols[name.Text] = {.Name = procedure.Name,
                                    .Kind = TSymbol::TKind::Local,
                                    .IsDeclared = true,
                                    .Slot = procedure.SlotCount++,
                                    .Procedure = &procedure};
  }
  procedure.Body = ParseBlock();
  Expect(u"end", kExpectedEnd);
  isFunction ? Expect(u"function", kExpectedFunction) : Expect(u"sub", kExpectedSub);
}

void TParser::ParseDim() {
  do {
    const TPlace place = Peek().Place;
    const TSymbol& symbol = Declare();
    if (!IsAt(u"(")) continue;
    const auto allocate = [&symbol, bounds = ParseParenthesizedArguments()](TFrame& frame) {
      frame.Variable(symbol) = NewArray(SizesOf(bounds, frame));
      return TFlow::Next;
    };
    FScope->Declarations.push_back({allocate, place});
  } while (Accept(u","));
}

void TParser::ParseConst() {
  do {
    const TPlace place = Peek().Place;
    TSymbol& symbol = Declare();
    symbol.IsReadOnly = true;
    Expect(u"=", kExpectedEquals);
    const auto define = [&symbol, value = ParseExpression()](TFrame& frame) {
      frame.Variable(symbol) = value.Evaluate(frame);
      return TFlow::Next;
    };
    FScope->Declarations.push_back({define, place});
  } while (Accept(u","));
}

TParser::TAction TParser::ParseReDim() {
  const bool preserves = Accept(u"preserve");
  std::vector<std::pair<TReference, TExpressions>> arrays;
  do {
    TSymbol& symbol = ParseName();
    symbol.IsDimensioned = true;
    if (!IsAt(u"(")) Refuse(kExpectedOpeningParenthesis);
    arrays.emplace_back(TReference{&symbol}, ParseParenthesizedArguments());
  } while (Accept(u","));
  return [preserves, arrays](TFrame& frame) {
    for (const auto& [name, bounds] : arrays) {
      const TArrayPtr resized = NewArray(SizesOf(bounds, frame));
      if (preserves) Preserve(name.Variable(frame), *resized);
      name.Variable(frame) = resized;
    }
    return TFlow::Next;
  };
}

}  // namespace orv::vbs
