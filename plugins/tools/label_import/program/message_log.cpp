#include "plugins/tools/label_import/program/message_log.h"

#include "common/text/translate.h"

namespace orv {

QString Formatted(const char* key, const QString& first, const QString& second) {
  return QString::asprintf(gettext(key), qUtf8Printable(first), qUtf8Printable(second));
}

void TMessageLog::AddWarning(const char* key, const QString& first, const QString& second) {
  FErrorList += Formatted(key, first, second);
  ++FWarningCount;
}

void TMessageLog::AddError(const char* key, const QString& first, const QString& second) {
  FErrorList += Formatted(key, first, second);
  ++FErrorCount;
}

void TMessageLog::AddError(const std::exception& error) {
  FErrorList += QString::fromUtf8(error.what());
  ++FErrorCount;
}

QString TMessageLog::ErrorSummary() const {
  return QString::asprintf(gettext("There are %d errors and %d warnings"), FErrorCount,
                           FWarningCount);
}

}  // namespace orv
