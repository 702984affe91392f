// The operators of the language. An operand that is Null makes the result Null, with the exceptions
// of "&", And, Or and Imp.
#pragma once

#include "packages/aux/script_merge/vbscript/value.h"

namespace orv::vbs {

using TOperator = TValue (*)(const TValue&, const TValue&);

// The operators' precedence, from the weakest to the strongest. Not and Sign have one operand.
enum class TPrecedence {
  Imp,
  Eqv,
  Xor,
  Or,
  And,
  Not,
  Comparison,
  Join,
  Sum,
  Mod,
  WholeQuotient,
  Product,
  Sign,
  Power
};

// Returns the operator with this name, which must be in lower case, or null if there is none with
// this precedence.
TOperator FindOperator(TPrecedence precedence, const QString& name);

TValue Add(const TValue& a, const TValue& b);
TValue Equals(const TValue& a, const TValue& b);
TValue Negative(const TValue& a);
TValue Not(const TValue& a);

// The value as a condition, for which Null is false.
inline bool Holds(const TValue& value) {
  const bool* const truth = value.As<bool>();
  return truth ? *truth : !value.Is<TNull>() && ToBool(value);
}

}  // namespace orv::vbs
