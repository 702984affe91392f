// The named parameters of an SQL statement.
#pragma once

#include <QStringList>

#include "zelcore02_export.h"

namespace orv {

struct TSqlStatement {
  // The statement without comments, and with "?" where a parameter stands.
  QString Text;
  // The name of the parameter that each "?" stands for.
  QStringList Parameters;
};

// Parameters are the words after a colon that stand outside texts, quoted names and comments.
ZELCORE02_EXPORT TSqlStatement ParseSqlParameters(const QString& statement);

}  // namespace orv
