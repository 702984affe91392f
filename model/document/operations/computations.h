// What the built-in operations compute. The result holds the first argument when they begin, and
// keeps what it has where a further argument is missing or no number.
#pragma once

#include <QVariantList>

namespace orv::computations {

template <typename T>
using TComputation = void(T& result, QVariantList& arguments);

TComputation<double> Addition, Subtraction, Division, Multiplication, Modulo, Round;
TComputation<qlonglong> Len, Modulo10, Modulo11;
TComputation<QString> Concat, Left, Right, Mid, Lower, Upper, Trim, TrimLeft, TrimRight, Hex, Split,
    Mask, Modulo16, Modulo36, Modulo43, IfEqual, IfElse;
// Whether the comparison in the first three arguments of IfElse is true, so that it takes the
// fourth.
bool IfElseHolds(const QString& left, const QString& comparison, const QString& right);
// These operations run in the printer. Here they only pass on their test value.
TComputation<QString> ReadFile, WriteFile;

}  // namespace orv::computations
