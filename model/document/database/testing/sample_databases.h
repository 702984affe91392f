// A table of three articles in every kind of database, each private to the test: servers run on a
// temporary folder and a socket of their own.
//
//   id  code     name    price    qty  packed
//   1   "007"    Äpfel   19.99    3    2031-03-04
//   2   "0815"   It's    1000000  1    2031-12-24
//   3   "A-1"    Pear    0.5      2    null
#pragma once

#include <sys/types.h>

#include <QProcess>

#include "base/testing/temporary_root.h"

namespace orv::testing {

enum class TDatabaseKind { SQLite, PostgreSQL, MariaDB, Odbc, Csv, Xlsx, Xls };

inline constexpr TDatabaseKind kDatabaseKinds[] = {
    TDatabaseKind::SQLite, TDatabaseKind::PostgreSQL, TDatabaseKind::MariaDB, TDatabaseKind::Odbc,
    TDatabaseKind::Csv,    TDatabaseKind::Xlsx,       TDatabaseKind::Xls};

std::ostream& operator<<(std::ostream& stream, TDatabaseKind kind);

class TSampleDatabase {
 public:
  static constexpr char kUser[] = "printer";
  static constexpr char kPassword[] = "s3cret-word";

  explicit TSampleDatabase(TDatabaseKind kind);
  ~TSampleDatabase();

  // Includes the login of a server.
  const QString& ConnectionString() const { return FConnectionString; }
  // The table's name as SQL needs it.
  const QString& Table() const { return FTable; }
  QString Path(const QString& name) const;

  void StartServer();
  // Sends the signal to the server's processes, and waits for their end after SIGKILL.
  void SignalServer(int signal);

 private:
  void SetUpPostgres();
  void SetUpMariaDb();
  void Fill(const QString& connectionString) const;

  const base::testing::TemporaryFolder FFolder;
  QString FConnectionString;
  QString FTable = "items";
  QProcess FServer;
};

// Has openpyxl or xlwt, by the file's extension, write the rows into the sheet "Items". The rows
// are a Python expression, in which date, datetime and time are known.
void WriteWorkbook(const QString& fileName, const QString& rows);
QString WorkbookConnection(const QString& fileName, const QString& properties = "HDR=Yes");
QString CsvConnection(const QString& folder, const QString& properties = "HDR=Yes");

void WriteBytes(const QString& fileName, const QByteArray& bytes);
QByteArray ReadBytes(const QString& fileName);

}  // namespace orv::testing
