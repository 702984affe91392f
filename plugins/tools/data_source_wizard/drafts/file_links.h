// The connection strings of workbooks and Access files.
#pragma once

#include <QStringList>

namespace orv::dbwizard {

struct TExcelLink {
  QString FileName;
  bool FirstRowHasNames = true;
  bool DataAsText = true;

  static TExcelLink Read(const QString& connectionString);
  // With the best of the installed providers. Throws Ezel when none of them reads the file.
  QString CreateConnectionString(const QStringList& providers) const;
};

struct TAccessLink {
  QString FileName;
  QString SystemDatabase;
  QString Password;

  static TAccessLink Read(const QString& connectionString);
  // Throws likewise. A file with a foreign extension gets no provider part.
  QString CreateConnectionString(const QStringList& providers) const;
};

}  // namespace orv::dbwizard
