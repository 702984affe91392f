// Makes a program of a script's text. Classes, Eval and regular expressions are not part of this
// language.
#pragma once

#include <QScopedValueRollback>

#include "packages/aux/script_merge/vbscript/lexer.h"
#include "packages/aux/script_merge/vbscript/operators.h"
#include "packages/aux/script_merge/vbscript/reference.h"

namespace orv::vbs {

class TParser {
 public:
  TParser(const QString& script, TProgram& program);

  // Throws EScriptError. Names that the script does not declare are left undefined.
  void ParseScript();

 private:
  using TAction = std::function<TFlow(TFrame&)>;

  // parser.cpp: tokens, names and declarations
  const TToken& Peek() const { return FTokens[FNext]; }
  bool IsAt(QStringView text) const { return Peek().Text == text; }
  bool IsAtEndOfStatement() const;
  bool Accept(QStringView text);
  void Expect(QStringView text, TErrorNumber error);
  void ExpectEndOfStatement();
  [[noreturn]] void Refuse(TErrorNumber error) const { FailInSyntax(error, Peek().Place); }
  // Increases the nesting depth as long as the result exists. This prevents scripts from
  // overflowing the stack.
  [[nodiscard]] QScopedValueRollback<int> Nest();
  TSymbol& ParseName();
  TSymbol& Declare();
  void ParseProcedure(bool isFunction);
  void ParseDim();
  void ParseConst();
  TAction ParseReDim();

  // Defined in parser_expressions.cpp:
  TExpression ParseExpression(TPrecedence precedence = TPrecedence::Imp);
  TExpression ParseOperand();
  TReference ParseReference();
  TExpressions ParseArguments();
  TExpressions ParseParenthesizedArguments();

  // Defined in parser_statements.cpp:
  // Parses statements up to a keyword that ends a block.
  TBlock ParseBlock();
  TBlock ParseRestOfLine();
  void ParseStatement(TBlock& block);
  TAction ParseAction();
  TAction ParseAssignmentOrCall();
  TAction ParseAssignment(TReference target, bool needsObject);
  TAction ParseIf();
  TAction ParseSelect();
  TAction ParseFor();
  TAction ParseForEach();
  TAction ParseDo();
  TAction ParseWhile();
  TAction ParseWith();
  TAction ParseExit();
  TAction ParseOnError();

  const std::vector<TToken> FTokens;
  size_t FNext = 0;
  size_t FLastParenthesis = 0;  // beginning of the arguments that were parsed last
  TProgram& FProgram;
  TProcedure* FScope;
  int FDepth = 0;
  bool FIsInDo = false;
  bool FIsInFor = false;
  bool FIsInWith = false;
};

}  // namespace orv::vbs
