#include "model/document/database/testing/sample_databases.h"

#include <grp.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <QDeadlineTimer>
#include <QDir>
#include <QThread>
#include <csignal>

#include "common/files/host_path.h"
#include "container/datasets/error.h"
#include "model/document/database/connection.h"

namespace orv::testing {
namespace {

using namespace std::chrono_literals;
using enum TDatabaseKind;

constexpr auto kPatience = 10min;  // on a busy machine, a server needs minutes to be set up
constexpr uid_t kNobody = 65534;

constexpr char kWorkbookScript[] = R"(
import sys
from datetime import date, datetime, time
name, rows = sys.argv[1], eval(sys.argv[2])
if name.endswith('.xls'):
    import struct, xlwt
    # xlwt does not calculate, so a tuple stands for a formula with that stored result.
    def formula(cell):
        value, = rows[cell.rowx][cell.colx]
        result = (b'\0' * 6 + b'\xff\xff' if type(value) is str else
                  struct.pack('<HIh', 1, value, -1) if type(value) is bool else
                  struct.pack('<d', (value - date(1899, 12, 30)).days if type(value) is date else value))
        record = plain(cell)
        record = record[:10] + result + record[18:]
        if type(value) is str:
            record += struct.pack('<3HB', 0x207, 3 + 2 * len(value), len(value), 1) + value.encode('utf-16-le')
        return record
    plain, xlwt.Cell.FormulaCell.get_biff_data = xlwt.Cell.FormulaCell.get_biff_data, formula
    book = xlwt.Workbook()
    sheet = book.add_sheet('Items')
    formats = {date: 'DD.MM.YYYY', datetime: 'DD.MM.YYYY hh:mm:ss', time: 'hh:mm:ss',
               float: '0.00 "mm a day"'}
    for y, row in enumerate(rows):
        for x, value in enumerate(row):
            kind = type(value)
            if kind is tuple:
                kind, value = type(value[0]), xlwt.Formula('1')
            style = xlwt.easyxf(num_format_str=formats.get(kind, 'General'))
            if value is not None:
                sheet.write(y, x, value, style)
else:
    import openpyxl
    book = openpyxl.Workbook()
    book.active.title = 'Items'
    for row in rows:
        book.active.append(row)
book.save(name)
)";

constexpr char kWorkbookRows[] =
    "[['id', 'code', 'name', 'price', 'qty', 'packed'],"
    " [1, '007', '\\u00c4pfel', 19.99, 3, date(2031, 3, 4)],"
    " [2, '0815', \"It's\", 1000000, 1, date(2031, 12, 24)], [3, 'A-1', 'Pear', 0.5, 2, None]]";

// CSV files have no data types, so the numbers and dates are written as on a German label.
constexpr char kCsvText[] =
    "id;code;name;price;qty;packed\r\n1;007;Äpfel;19,99;3;04.03.31\r\n"
    "2;0815;\"It's\";1000000;1;24.12.31\r\n3;A-1;Pear;0,5;2;\r\n";

// Drops root's rights, because database servers refuse to run as root. The server is killed if the
// test dies first.
void BecomeServer() {
  if (getuid() == 0 && (setgroups(0, nullptr) || setgid(kNobody) || setuid(kNobody))) _exit(1);
  prctl(PR_SET_PDEATHSIG, SIGKILL);
}

void RunTool(const QString& program, const QStringList& arguments, bool asServer) {
  QProcess process;
  process.setProcessChannelMode(QProcess::MergedChannels);
  process.setWorkingDirectory("/");
  if (asServer) process.setChildProcessModifier(BecomeServer);
  process.start(program, arguments);
  if (!process.waitForFinished(std::chrono::milliseconds(kPatience).count()) || process.exitCode())
    throw Ezel(program + ": " + process.errorString() + process.readAll());
}

QString PostgresTool(const QString& name) {
  const QDir versions("/usr/lib/postgresql");
  return versions.filePath(versions.entryList(QDir::Dirs | QDir::NoDotAndDotDot).value(0) +
                           "/bin/" + name);
}

QList<pid_t> ChildrenOf(pid_t process) {
  QList<pid_t> children;
  for (const QByteArray& id :
       ReadBytes(QString("/proc/%1/task/%1/children").arg(process)).split(' ')) {
    if (id.toInt() > 0) children.append(id.toInt());
  }
  return children;
}

}  // namespace

std::ostream& operator<<(std::ostream& stream, TDatabaseKind kind) {
  constexpr const char* kNames[] = {"SQLite", "PostgreSQL", "MariaDB", "Odbc",
                                    "Csv",    "Xlsx",       "Xls"};
  return stream << kNames[static_cast<int>(kind)];
}

TSampleDatabase::TSampleDatabase(TDatabaseKind kind) {
  std::filesystem::permissions(FFolder.Path(), std::filesystem::perms::all);
  if (kind == SQLite || kind == Odbc) {
    WriteBytes(Path("items.db"), {});
    FConnectionString = "Provider=SQLite;Data Source=" + Path("items.db");
    Fill(FConnectionString);
    if (kind == Odbc) FConnectionString = "Driver={SQLite3};Database=" + Path("items.db");
  } else if (kind == Csv) {
    WriteBytes(Path("items.csv"), kCsvText);
    FConnectionString = CsvConnection(Path(""));
    FTable = "[items.csv]";
  } else if (kind == Xlsx || kind == Xls) {
    const QString fileName = Path(kind == Xls ? "items.xls" : "items.xlsx");
    WriteWorkbook(fileName, kWorkbookRows);
    FConnectionString = WorkbookConnection(fileName);
    FTable = "[Items$]";
  } else {
    kind == PostgreSQL ? SetUpPostgres() : SetUpMariaDb();
    FConnectionString += QString(";User ID=%1;Password=%2").arg(kUser, kPassword);
    StartServer();
    Fill(FConnectionString);
  }
}

TSampleDatabase::~TSampleDatabase() {
  if (FServer.state() == QProcess::NotRunning) return;
  // SIGQUIT lets the server release its shared memory, which SIGKILL would not.
  SignalServer(SIGCONT);
  kill(FServer.processId(), SIGQUIT);
  FServer.waitForFinished();
}

QString TSampleDatabase::Path(const QString& name) const {
  return FromHostPath(FFolder / HostPath(name));
}

void TSampleDatabase::SetUpPostgres() {
  WriteBytes(Path("password"), kPassword);
  RunTool(PostgresTool("initdb"),
          {"-D", Path("data"), "-U", kUser, "--pwfile", Path("password"), "--auth=scram-sha-256",
           "--no-sync", "--no-locale", "--encoding=UTF8"},
          true);
  FServer.setProgram(PostgresTool("postgres"));
  FServer.setArguments({"-D", Path("data"), "-k", Path(""), "-h", "", "-F", "-c",
                        "dynamic_shared_memory_type=mmap"});
  FConnectionString = "Provider=PostgreSQL;Initial Catalog=postgres;Data Source=" + Path("");
}

void TSampleDatabase::SetUpMariaDb() {
  const QStringList common{"--no-defaults",
                           "--datadir=" + Path("data"),
                           "--innodb-log-file-size=4M",
                           "--innodb-buffer-pool-size=16M",
                           "--innodb-use-native-aio=0",
                           "--tmpdir=" + Path("")};
  RunTool("mariadb-install-db", common + QStringList{"--skip-test-db"}, true);
  WriteBytes(Path("start.sql"),
             QString("CREATE DATABASE IF NOT EXISTS shop CHARACTER SET utf8mb4;\n"
                     "GRANT ALL ON *.* TO %1@localhost IDENTIFIED BY '%2';\n")
                 .arg(kUser, kPassword)
                 .toUtf8());
  FServer.setProgram("/usr/sbin/mariadbd");
  FServer.setArguments(common + QStringList{"--skip-networking", "--socket=" + Path("socket"),
                                            "--init-file=" + Path("start.sql")});
  FConnectionString = "Provider=MariaDB;Initial Catalog=shop;Data Source=" + Path("socket");
}

void TSampleDatabase::StartServer() {
  FServer.setWorkingDirectory("/");
  FServer.setStandardErrorFile(Path("log"));
  FServer.setChildProcessModifier(BecomeServer);
  FServer.start();
  TDatabaseConnection connection;
  connection.SetConnectionString(FConnectionString);
  for (const QDeadlineTimer deadline(kPatience);; QThread::msleep(20)) {
    try {
      return connection.Open();
    } catch (const EDataSetError& error) {
      if (deadline.hasExpired()) throw Ezel(error.Message() + ReadBytes(Path("log")));
      // A killed server's processes may hold its memory for a moment, so that the next one ends.
      FServer.waitForFinished(0);
      if (FServer.state() == QProcess::NotRunning) FServer.start();
    }
  }
}

void TSampleDatabase::SignalServer(int signal) {
  const auto server = static_cast<pid_t>(FServer.processId());
  if (server <= 0) return;
  for (const pid_t process : QList{server} + ChildrenOf(server)) kill(process, signal);
  if (signal == SIGKILL) FServer.waitForFinished();
  // SIGSTOP is not immediate: other threads of the server may still answer until the receiving
  // thread has run.
  siginfo_t state;
  if (signal == SIGSTOP) waitid(P_PID, server, &state, WSTOPPED | WEXITED | WNOWAIT | __WALL);
}

void TSampleDatabase::Fill(const QString& connectionString) const {
  TDatabaseConnection connection(TDatabaseConnection::TMode::ReadWrite);
  connection.SetConnectionString(connectionString);
  connection.Execute(
      "CREATE TABLE items (id INTEGER PRIMARY KEY, code VARCHAR(9), name VARCHAR(20), "
      "price NUMERIC(10,2), qty INTEGER, packed DATE)");
  connection.Execute(
      "INSERT INTO items VALUES (1, '007', 'Äpfel', 19.99, 3, '2031-03-04'), "
      "(2, '0815', 'It''s', 1000000, 1, '2031-12-24'), (3, 'A-1', 'Pear', 0.5, 2, NULL)");
}

void WriteWorkbook(const QString& fileName, const QString& rows) {
  RunTool("/usr/bin/python3", {"-c", kWorkbookScript, fileName, rows}, false);
}

QString WorkbookConnection(const QString& fileName, const QString& properties) {
  return QString(
             R"(Provider=Microsoft.ACE.OLEDB.15.0;Data Source=%1;Mode=Read;Extended )"
             R"(Properties="Excel 12.0 Xml;%2;IMEX=1;READONLY=True";Persist Security Info=False)")
      .arg(fileName, properties);
}

QString CsvConnection(const QString& folder, const QString& properties) {
  return QString(R"(Provider=Microsoft.Jet.OLEDB.4.0;Data Source=%1;Extended Properties="text;%2")")
      .arg(folder, properties);
}

void WriteBytes(const QString& fileName, const QByteArray& bytes) {
  QFile file(fileName);
  if (!file.open(QIODevice::WriteOnly) || file.write(bytes) != bytes.size())
    throw Ezel(file.errorString());
}

QByteArray ReadBytes(const QString& fileName) {
  QFile file(fileName);
  return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

}  // namespace orv::testing
