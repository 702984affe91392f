// The connection strings of workbooks and Access files.
#pragma once

#include <QStringList>

namespace orv::dbwizard {

struct TExcelLink {
  QString FileName;
  bool FirstRowHasNames = true;
  bool DataAsText = true;

  static TExcelLink Read(const QString& connectionString);
  // Chooses the best of the installed providers. Throws Ezel when none of them reads the file.
  QString CreateConnectionString(const QStringList& providers) const;
};

struct TAccessLink {
  QString FileName;
  QString SystemDatabase;
  QString Password;

  static TAccessLink Read(const QString& connectionString);
  // Chooses the best of the installed providers; throws Ezel when none of them reads the file. A
  // file that is neither .accdb nor .mdb gets no provider part.
  QString CreateConnectionString(const QStringList& providers) const;
};

}  // namespace orv::dbwizard
