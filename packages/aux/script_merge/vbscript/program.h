// A parsed script: closures that run in the frame of a procedure's call, and the names they use.
#pragma once

#include <QDeadlineTimer>
#include <QVarLengthArray>
#include <map>

#include "packages/aux/script_merge/vbscript/automation.h"
#include "packages/aux/script_merge/vbscript/functions.h"

namespace orv::vbs {

struct TFrame;
struct TProcedure;
struct TReference;

// The meaning of a name in a scope. It is determined after parsing the whole script, because a name
// can be used before its declaration.
struct TSymbol {
  enum class TKind {
    Undefined,
    Local,
    Global,
    Constant,
    Procedure,
    Function,
    Member,
    Err,
    MsgBox,
    InputBox
  };

  QString Name;  // spelling of its first occurrence
  TKind Kind = TKind::Undefined;
  bool IsDeclared = false;
  bool IsDimensioned = false;  // declared by ReDim, unless there is another declaration
  bool IsReadOnly = false;
  size_t Slot = 0;  // of a Local or Global
  TValue Value;     // of a Constant; the object of a Member
  // Also set for the local variable with a function's result.
  const TProcedure* Procedure = nullptr;
  const TFunction* Function = nullptr;
};

struct TExpression {
  std::function<TValue(TFrame&)> Evaluate;
  // Set when the expression is only a reference, so that a procedure can write to its variable.
  std::shared_ptr<const TReference> Reference;
};
using TExpressions = std::vector<TExpression>;

enum class TFlow { Next, ExitDo, ExitFor, ExitProcedure };

struct TStatement {
  std::function<TFlow(TFrame&)> Run;
  TPlace Place;
};
using TBlock = std::vector<TStatement>;

// A procedure of the script. The statements outside all procedures are also stored as one, and its
// variables are the global ones.
struct TProcedure {
  QString Name;
  std::vector<bool> IsByRef;  // for each parameter; the parameters have the first slots
  bool IsFunction = false;    // its result has the slot behind the parameters
  size_t SlotCount = 0;
  std::map<QString, TSymbol> Symbols;  // the keys are the names in small letters
  TBlock Declarations;                 // constants and arrays, which exist from the beginning
  TBlock Body;
};

struct TProgram {
  TProcedure Main;
  std::map<QString, TProcedure> Procedures;
  bool IsExplicit = false;
};

// The state that all calls of a running script share.
struct TRun {
  // Must be called for each iteration of a loop and for each call. Throws EScriptTimeout.
  void Tick() {
    if (++Ticks % 64 == 0 && Deadline.hasExpired()) throw EScriptTimeout();
  }

  std::vector<TValue> Globals;
  TErrObject Err;
  TUserInterface UserInterface;
  QDeadlineTimer Deadline;
  uintptr_t StackBase = 0;
  unsigned Ticks = 0;
};

struct TFrame {
  TValue& Variable(const TSymbol& symbol) const {
    return symbol.Kind == TSymbol::TKind::Local ? *Slots[symbol.Slot] : Run.Globals[symbol.Slot];
  }

  TRun& Run;
  // A parameter by reference points to the caller's variable.
  QVarLengthArray<TValue*, 8> Slots;
  TValue With;
  bool ResumesNext = false;
};

// Executes the statements. The position of a statement is added to its errors. Under "On Error
// Resume Next", execution continues with the next statement.
TFlow RunBlock(const TBlock& block, TFrame& frame);

// Calls a procedure. The caller owns the arguments. Those that are passed by reference can be
// changed.
TValue CallProcedure(const TProcedure& procedure, std::span<TValue* const> arguments, TRun& run);

}  // namespace orv::vbs
