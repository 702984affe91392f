// A name with what follows it, as in "a(1).b 2": a variable, an element of an array, a call or a
// member of an object. Which of these it is shows when it runs.
#pragma once

#include "packages/aux/script_merge/vbscript/program.h"

namespace orv::vbs {

struct TReference {
  struct TStep {
    QString Member;  // empty for arguments that follow without a name
    TExpressions Arguments;
  };

  TValue Evaluate(TFrame& frame) const { return Walk(frame, Steps.size()); }
  // Runs the reference as a statement of its own. Throws for a variable, which is no statement.
  void Call(TFrame& frame) const;
  void Assign(TFrame& frame, TValue value) const;
  // The variable of a reference without steps. Throws when it is something else.
  TValue& Variable(TFrame& frame) const;

  const TSymbol* Root = nullptr;  // null for the object of "With"
  std::vector<TStep> Steps;

 private:
  TValue Walk(TFrame& frame, size_t stepCount) const;
};

}  // namespace orv::vbs
