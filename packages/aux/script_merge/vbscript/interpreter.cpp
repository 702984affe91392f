#include "packages/aux/script_merge/vbscript/interpreter.h"

#include "packages/aux/script_merge/vbscript/parser.h"

namespace orv::vbs {

using enum TSymbol::TKind;

void TInterpreter::Load(const QString& script) {
  try {
    TParser(script, FProgram).ParseScript();
  } catch (...) {
    FProgram = {};
    throw;
  }
  Resolve(FProgram.Main);
  for (auto& [name, procedure] : FProgram.Procedures) Resolve(procedure);
  FRun.Globals.resize(FProgram.Main.SlotCount);
  Run([this] {
    TFrame frame{FRun};
    RunBlock(FProgram.Main.Declarations, frame);
    RunBlock(FProgram.Main.Body, frame);
  });
}

QVariant TInterpreter::Call(const QString& procedure, const QVariantList& arguments) {
  const auto found = FProgram.Procedures.find(procedure.toLower());
  if (found == FProgram.Procedures.end()) Fail(kNoSuchMember, procedure);
  std::vector<TValue> values;
  for (const QVariant& argument : arguments) values.push_back(FromVariant(argument));
  std::vector<TValue*> addresses;
  for (TValue& value : values) addresses.push_back(&value);
  QVariant result;
  Run([&] { result = ToVariant(CallProcedure(found->second, addresses, FRun)); });
  return result;
}

void TInterpreter::Run(const std::function<void()>& work) {
  // A nested call: the script has called an object, which calls the script again.
  if (FRun.StackBase != 0) return work();
  const QScopedValueRollback base(FRun.StackBase,
                                  reinterpret_cast<uintptr_t>(__builtin_frame_address(0)));
  FRun.Deadline.setRemainingTime(Timeout.count() < 0 ? -1 : Timeout.count());
  try {
    work();
  } catch (const std::bad_alloc&) {
    Fail(kOutOfMemory);
  }
}

// Resolves the undeclared names. A name without any other meaning becomes a new variable, unless
// the script has "Option Explicit".
void TInterpreter::Resolve(TProcedure& scope) {
  const bool isMain = &scope == &FProgram.Main;
  for (auto& [key, symbol] : scope.Symbols) {
    if (symbol.IsDeclared) continue;
    const auto global = FProgram.Main.Symbols.find(key);
    if (!isMain && global != FProgram.Main.Symbols.end() && global->second.Kind == Global) {
      symbol = global->second;
    } else if (!FindOutside(key, symbol) && (!FProgram.IsExplicit || symbol.IsDimensioned)) {
      symbol.Kind = isMain ? Global : Local;
      symbol.Slot = scope.SlotCount++;
    }
  }
}

bool TInterpreter::FindOutside(const QString& key, TSymbol& symbol) const {
  const auto become = [&](TSymbol::TKind kind, const TValue& value = {}) {
    symbol.Kind = kind;
    symbol.Value = value;
    return true;
  };
  if (const auto found = FProgram.Procedures.find(key); found != FProgram.Procedures.end()) {
    symbol.Procedure = &found->second;
    return become(Procedure);
  }
  for (const auto& [name, object] : FObjects)
    if (name.toLower() == key) return become(Constant, object);
  for (const auto& [name, object] : FObjects)
    if (object && HasMember(*object, key)) return become(Member, object);
  if ((symbol.Function = FindFunction(key))) return become(Function);
  if (const std::optional<TValue> constant = FindConstant(key)) return become(Constant, *constant);
  if (key == u"err") return become(Err);
  if (key == u"msgbox") return become(MsgBox);
  return key == u"inputbox" && become(InputBox);
}

}  // namespace orv::vbs
