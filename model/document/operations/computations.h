// The calculations of the built-in operations. The result initially contains the first argument,
// and does not change if a further argument is missing or not a number.
#pragma once

#include <QVariantList>

namespace orv::computations {

template <typename T>
using TComputation = void(T& result, QVariantList& arguments);

TComputation<double> Addition, Subtraction, Division, Multiplication, Modulo, Round;
TComputation<qlonglong> Len, Modulo10, Modulo11;
TComputation<QString> Concat, Left, Right, Mid, Lower, Upper, Trim, TrimLeft, TrimRight, Hex, Split,
    Mask, Modulo16, Modulo36, Modulo43, IfEqual, IfElse;
// Returns whether the comparison in the first three arguments of IfElse is true, so that its result
// is the fourth one.
bool IfElseHolds(const QString& left, const QString& comparison, const QString& right);
// These operations run in the printer. Here they only pass on their test value.
TComputation<QString> ReadFile, WriteFile;

}  // namespace orv::computations
