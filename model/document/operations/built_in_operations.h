// The built-in operations of formulas.
#pragma once

#include "model/document/operations/operation.h"

namespace orv {

ZELOBJECTSDB_EXPORT const TzelOperationClass& BuiltInOperation(TzelOperationType type);

// Registers all built-in operations but optIfEqual, optModulo11 and optModulo16, which the printers
// do not know.
void RegisterBuiltInOperations();

}  // namespace orv
