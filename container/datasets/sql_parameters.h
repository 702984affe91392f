// The named parameters of an SQL statement.
#pragma once

#include <QStringList>

#include "zelcore02_export.h"

namespace orv {

struct TSqlStatement {
  // The statement without comments, in which each parameter was replaced by "?".
  QString Text;
  // The parameter names for each "?".
  QStringList Parameters;
};

// Parses the parameters of a statement. A parameter is a word behind a colon, outside texts, quoted
// names and comments.
ZELCORE02_EXPORT TSqlStatement ParseSqlParameters(const QString& statement);

}  // namespace orv
