// Runs a script in the part of VBScript that marking scripts use. The script reaches nothing but
// the objects that were added. For one thread at a time.
#pragma once

#include <chrono>

#include "packages/aux/script_merge/vbscript/program.h"

namespace orv::vbs {

class ZELBASICXMLMERGE_EXPORT TInterpreter {
 public:
  // Adds an object, whose members are also global names. Must be called before Load.
  void AddObject(const QString& name, QObject& object) { FObjects.emplace_back(name, &object); }
  void SetUserInterface(TUserInterface value) { FRun.UserInterface = std::move(value); }
  // The time limit for each call of Load and Call. A negative value means that there is none.
  std::chrono::milliseconds Timeout{-1};

  // Both functions throw EScriptError and EScriptTimeout. A script can only be loaded once. Load
  // also executes the statements outside its procedures.
  void Load(const QString& script);
  QVariant Call(const QString& procedure, const QVariantList& arguments);

 private:
  void Resolve(TProcedure& scope);
  bool FindOutside(const QString& key, TSymbol& symbol) const;
  void Run(const std::function<void()>& work);

  std::vector<std::pair<QString, TObject>> FObjects;
  TProgram FProgram;
  TRun FRun;
};

}  // namespace orv::vbs
