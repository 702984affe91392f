// A name with the following arguments and members, such as "a(1).b 2". It is a variable, an array
// element, a call or a member of an object, which is only known when it is executed.
#pragma once

#include "packages/aux/script_merge/vbscript/program.h"

namespace orv::vbs {

struct TReference {
  struct TStep {
    QString Member;  // empty for arguments without a name before them
    TExpressions Arguments;
  };

  TValue Evaluate(TFrame& frame) const { return Walk(frame, Steps.size()); }
  // Executes the reference as a statement. Throws an exception for a variable, because that is not
  // a statement.
  void Call(TFrame& frame) const;
  void Assign(TFrame& frame, TValue value) const;
  // Returns the variable of a reference without steps. Throws an exception if it is not a variable.
  TValue& Variable(TFrame& frame) const;

  const TSymbol* Root = nullptr;  // null for the object of "With"
  std::vector<TStep> Steps;

 private:
  TValue Walk(TFrame& frame, size_t stepCount) const;
};

}  // namespace orv::vbs
