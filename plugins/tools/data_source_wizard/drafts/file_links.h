// The connection strings of workbooks and Access files.
#pragma once

#include <QStringList>

namespace orv::dbwizard {

struct TExcelLink {
  QString FileName;
  bool FirstRowHasNames = true;
  bool DataAsText = true;

  static TExcelLink Read(const QString& connectionString);
  // Chooses the best installed provider. Throws Ezel if none of them can read the file.
  QString CreateConnectionString(const QStringList& providers) const;
};

struct TAccessLink {
  QString FileName;
  QString SystemDatabase;
  QString Password;

  static TAccessLink Read(const QString& connectionString);
  // Chooses the best installed provider. Throws Ezel if none of them can read the file. For a file
  // that is neither .accdb nor .mdb, the string contains no provider.
  QString CreateConnectionString(const QStringList& providers) const;
};

}  // namespace orv::dbwizard
