// Two functions of the built-in operations that other code can use too.
#pragma once

#include <QStringList>

#include "zelobjectsdb_export.h"

namespace orv::TzelFormulaHelper {

// The GS1 check digit of a number. Blanks are skipped, and other characters are not checked.
ZELOBJECTSDB_EXPORT int Mod10(QStringView text);

// Splits a text at the separators, without an empty last piece. With a limit above 0, the piece of
// that number takes the rest; a negative limit gives no pieces.
ZELOBJECTSDB_EXPORT QStringList Explode(const QString& separator, const QString& text,
                                        int limit = 0);

}  // namespace orv::TzelFormulaHelper
