// Creates the same table of three articles in any kind of database. Servers are started for the
// test alone, with a temporary folder and their own socket.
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

  // The connection string. It includes the login of a server.
  const QString& ConnectionString() const { return FConnectionString; }
  // The table's name as it is written in SQL.
  const QString& Table() const { return FTable; }
  QString Path(const QString& name) const;

  void StartServer();
  // Sends the signal to the server's processes. After SIGKILL, waits until they have ended.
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

// Writes the rows into the sheet "Items" with openpyxl or xlwt, depending on the file's extension.
// `rows` is a Python expression that may use date, datetime and time.
void WriteWorkbook(const QString& fileName, const QString& rows);
QString WorkbookConnection(const QString& fileName, const QString& properties = "HDR=Yes");
QString CsvConnection(const QString& folder, const QString& properties = "HDR=Yes");

void WriteBytes(const QString& fileName, const QByteArray& bytes);
QByteArray ReadBytes(const QString& fileName);

}  // namespace orv::testing
