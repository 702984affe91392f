// The warnings and errors of one conversion.
#pragma once

#include <QStringList>

namespace orv {

// The translation of the key, with the texts in the places of its "%s".
QString Formatted(const char* key, const QString& first, const QString& second = {});

class TMessageLog {
 public:
  // Adds a line to the log. The arguments are those of Formatted.
  void AddWarning(const char* key, const QString& first = {}, const QString& second = {});
  void AddError(const char* key, const QString& first, const QString& second = {});
  void AddError(const std::exception& error);

  const QStringList& Lines() const { return FErrorList; }
  QString ErrorSummary() const;

 private:
  QStringList FErrorList;
  int FErrorCount = 0;
  int FWarningCount = 0;
};

}  // namespace orv
