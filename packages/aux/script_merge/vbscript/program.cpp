#include "packages/aux/script_merge/vbscript/program.h"

namespace orv::vbs {

TFlow RunBlock(const TBlock& block, TFrame& frame) {
  for (const TStatement& statement : block) {
    try {
      if (const TFlow flow = statement.Run(frame); flow != TFlow::Next) return flow;
    } catch (EScriptError& error) {
      if (error.Place.Line == 0) error.Place = statement.Place;
      if (!frame.ResumesNext) throw;
      frame.Run.Err.Take(error);
    }
  }
  return TFlow::Next;
}

TValue CallProcedure(const TProcedure& procedure, std::span<TValue* const> arguments, TRun& run) {
  // Threads have a stack of eight megabytes. The rest is left for the functions that scripts call.
  constexpr uintptr_t kMostStackBytes = 3 << 20;
  if (run.StackBase - reinterpret_cast<uintptr_t>(__builtin_frame_address(0)) > kMostStackBytes)
    Fail(kOutOfStackSpace);
  if (arguments.size() != procedure.IsByRef.size()) Fail(kWrongArgumentCount, procedure.Name);
  run.Tick();

  QVarLengthArray<TValue, 8> variables(static_cast<qsizetype>(procedure.SlotCount));
  TFrame frame{run};
  for (TValue& variable : variables) frame.Slots.append(&variable);
  for (size_t i = 0; i < arguments.size(); ++i) {
    if (procedure.IsByRef[i]) {
      frame.Slots[i] = arguments[i];
    } else {
      variables[i] = *arguments[i];
    }
  }
  RunBlock(procedure.Declarations, frame);
  RunBlock(procedure.Body, frame);
  return procedure.IsFunction ? std::move(variables[arguments.size()]) : TValue();
}

}  // namespace orv::vbs
