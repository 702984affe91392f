#include "common/ui/dialog_filter.h"

using namespace Qt::StringLiterals;

namespace orv::TzelUtils {

QStringList DialogNameFilters(const QString& filter) {
  const QStringList parts = filter.split('|');
  QStringList filters;
  for (qsizetype i = 0; i + 1 < parts.size(); i += 2) {
    // Replaces the patterns in the description by the real ones, because Qt reads the filter from
    // there.
    const QString description = parts[i].section('(', 0, 0).trimmed();
    filters += description + u" ("_s + QString(parts[i + 1]).replace(';', ' ') + ')';
  }
  return filters;
}

}  // namespace orv::TzelUtils
