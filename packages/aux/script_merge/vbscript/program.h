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

// What a name means in one scope. That is settled when the whole script has been parsed, since a
// name may be used above its declaration.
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

  QString Name;  // as it was first written
  TKind Kind = TKind::Undefined;
  bool IsDeclared = false;
  bool IsDimensioned = false;  // by ReDim, which declares it unless something else does
  bool IsReadOnly = false;
  size_t Slot = 0;                        // of a Local or Global
  TValue Value;                           // of a Constant; the object of a Member
  const TProcedure* Procedure = nullptr;  // also of the Local that holds a function's result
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

// A procedure of the script. The statements outside all procedures are one too, whose variables are
// the global ones.
struct TProcedure {
  QString Name;
  std::vector<bool> IsByRef;  // of each parameter; they have the first slots
  bool IsFunction = false;    // its result has the next slot
  size_t SlotCount = 0;
  std::map<QString, TSymbol> Symbols;  // by their names in lower case
  TBlock Declarations;                 // constants and arrays, which are there from the start
  TBlock Body;
};

struct TProgram {
  TProcedure Main;
  std::map<QString, TProcedure> Procedures;
  bool IsExplicit = false;
};

// The state that all calls of a running script share.
struct TRun {
  // Has to be called for each round of a loop and each call. Throws EScriptTimeout.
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

// Runs the statements. An error gets the place of its statement; under "On Error Resume Next" the
// next statement follows.
TFlow RunBlock(const TBlock& block, TFrame& frame);

// Calls a procedure. The caller keeps the arguments, of which those by reference may be changed.
TValue CallProcedure(const TProcedure& procedure, std::span<TValue* const> arguments, TRun& run);

}  // namespace orv::vbs
