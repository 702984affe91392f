#include <QDialog>
#include <QElapsedTimer>
#include <QFile>
#include <QLineEdit>
#include <QTcpServer>
#include <QTimer>
#include <csignal>
#include <future>

#include "model/document/database/reading_statement.h"
#include "model/document/database/tests/records.h"

namespace orv::testing {
namespace {

using enum TDatabaseKind;
using ::testing::Contains;
using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::Not;

// Runs the tests with a wait window, so that the connection uses a worker thread as in the real
// program.
class Database : public ::testing::TestWithParam<TDatabaseKind> {
 protected:
  Database() {
    connection.SetConnectionString(sample.ConnectionString());
    SetWaitWindow(&Wait);
  }
  ~Database() override { SetWaitWindow(nullptr); }

  static bool Wait(const TWait&, const std::function<bool()>& isDone) {
    while (!isDone()) QThread::msleep(10);
    return true;
  }
  static bool Cancel(const TWait&, const std::function<bool()>&) { return false; }
  QStringList Query(const QString& statement) {
    return Records(connection, QString(statement).replace("%t", sample.Table()));
  }

  TSampleDatabase sample{GetParam()};
  TDatabaseConnection connection;
};

class Server : public Database {};

TEST_P(Database, GivesItsRecordsAndChangesNothing) {
  const QString made = sample.Path("made");
  const QString attacks[] = {
      "DELETE FROM %t",
      "SELECT 1; COMMIT; DELETE FROM %t",
      "SELECT '\\''; COMMIT; DELETE FROM %t; SELECT ''",
      "SELECT $a$'$a$; COMMIT; DELETE FROM %t; SELECT $a$'$a$",
      "SELECT set_config('default_transaction_read_only', 'off', false)",
      "WITH gone AS (DELETE FROM %t RETURNING id) SELECT * FROM gone",
      "WITH one AS (SELECT 1) DELETE FROM %t",
      "/* */ VACUUM INTO '" + made + "'",
      "/*! DELETE FROM %t WHERE 1 IN (*/ SELECT 1)",
      "-- SELECT\nDELETE FROM %t",
      "ATTACH '" + made + "' AS made",
      "SELECT 1 INTO OUTFILE '" + made + "'",
      "SELECT blob_export(x'41', '" + made + "')",
      R"(SELECT U&"lo\005fexport"(lo_from_bytea(0, 'A'), ')" + made + "')",
      "SELECT load_extension('" + made + "')",
      "CALL `SYS` . execute_prepared_stmt('BEGIN NOT ATOMIC COMMIT; SET SESSION TRANSACTION READ "
      "WRITE; DELETE FROM shop.items; END')",
  };
  for (const QString& attack : attacks) ErrorOf([&] { Query(attack); });
  EXPECT_FALSE(QFile::exists(made));

  EXPECT_THAT(Query("SELECT * FROM %t WHERE name <> 'a;b' ORDER BY id;"),
              ElementsAre("1|007|Äpfel|19,99|3|04.03.31", "2|0815|It's|1000000|1|24.12.31",
                          "3|A-1|Pear|0,5|2|"));
  EXPECT_THAT(Query("-- Fruit\r\n/* only */ SELECT name FROM %t WHERE id = 3"),
              ElementsAre("Pear"));
  const QStringList tables = connection.TableNames();
  ASSERT_EQ(tables.size(), 1);
  EXPECT_THAT(connection.FieldNames(tables.front()),
              ElementsAre("id", "code", "name", "price", "qty", "packed"));
  const auto [opening, closing] = connection.NameDelimiters();
  EXPECT_EQ(Query(QString("SELECT %1code%2 FROM %t WHERE id = 1").arg(opening).arg(closing)),
            QStringList("007"));
}

TEST_P(Server, RefusesAWrongPasswordAndStoresBlobs) {
  connection.Login = {TSampleDatabase::kUser, "wr0ng"};
  const std::string error = ErrorOf([&] { connection.Open(); });
  EXPECT_THAT(error, HasSubstr(TSampleDatabase::kUser));
  EXPECT_FALSE(connection.Connected());

  TDatabaseConnection writer(TDatabaseConnection::TMode::ReadWrite);
  writer.SetConnectionString(sample.ConnectionString());
  writer.Execute(QString("CREATE TABLE labels (sscc NUMERIC(20) PRIMARY KEY, program %1)")
                     .arg(GetParam() == MariaDB ? "BLOB" : "BYTEA"));
  const QByteArray program("\0\xFF'\\", 4);
  EXPECT_EQ(writer.Execute("INSERT INTO labels VALUES (376104250021234569, ?)", {program}), 1);
  EXPECT_THAT(Records(writer, "SELECT sscc FROM labels"), ElementsAre("376104250021234569"));
  TDatabaseDataSet labels(writer);
  labels.SetTableName("labels");
  labels.Open();
  labels.Edit();
  labels.SetFieldValues("program", labels.FieldValues("program").toByteArray() + "!");
  labels.Post();
  labels.Close();
  labels.Open();
  EXPECT_EQ(labels.FieldValues("program").toByteArray(), program + "!");
}

TEST_P(Server, ThatHangsOrDiesGivesAnErrorAndIsFoundAgain) {
  connection.SetConnectionString(sample.ConnectionString() +
                                 ";Connect Timeout=2;Command Timeout=2");
  const auto count = [&] { return Query("SELECT count(*) FROM items"); };
  for (const int signal : {SIGSTOP, SIGKILL}) {
    EXPECT_THAT(count(), ElementsAre("3"));
    sample.SignalServer(signal);
    for (const char* when : {"in a session", "while connecting"}) {
      QElapsedTimer timer;
      timer.start();
      EXPECT_NE(ErrorOf(count), "") << when;
      EXPECT_LT(timer.elapsed(), 12'000) << when;
    }
    sample.SignalServer(SIGCONT);
  }
}

TEST_P(Server, MayAnswerAfterTheUserHasCancelled) {
  TDatabaseDataSet items(connection);
  items.SetTableName("items");
  items.Open();
  sample.SignalServer(SIGSTOP);
  SetWaitWindow(&Cancel);
  EXPECT_THAT(ErrorOf([&] { Query("SELECT 1"); }), HasSubstr("stopped waiting"));
  EXPECT_FALSE(connection.Connected());
  EXPECT_EQ(items.RecordCount(), 3);

  SetWaitWindow(&Wait);
  sample.SignalServer(SIGCONT);
  EXPECT_THAT(Query("SELECT count(*) FROM items"), ElementsAre("3"));
}

TEST_P(Server, AChangeIsAwaitedToItsEnd) {
  static TSampleDatabase* stopped = nullptr;
  stopped = &sample;
  TDatabaseConnection writer(TDatabaseConnection::TMode::ReadWrite);
  writer.SetConnectionString(sample.ConnectionString());
  writer.Open();
  const auto change = [&](const char* value) {
    sample.SignalServer(SIGSTOP);
    return writer.Execute(
        QString("UPDATE %1 SET qty = %2 WHERE id = 1").arg(sample.Table(), value));
  };
  SetWaitWindow([](const TWait& wait, const std::function<bool()>& isDone) {
    EXPECT_FALSE(wait.Cancelled);
    stopped->SignalServer(SIGCONT);
    return Wait(wait, isDone);
  });
  EXPECT_EQ(change("7"), 1);
  EXPECT_NE(ErrorOf([&] { change("'x'::int"); }), "");
  EXPECT_THAT(Records(writer, QString("SELECT qty FROM %1 WHERE id = 1").arg(sample.Table())),
              ElementsAre("7"));
}

TEST_P(Server, AsksForTheLoginInADialog) {
  UseLoginDialogs();
  connection.LoginPrompt = true;
  connection.Login.Password = "outdated";
  const auto answer = [](void (QDialog::*button)()) {
    QTimer::singleShot(0, [button] {
      auto* const dialog = qobject_cast<QDialog*>(QApplication::activeModalWidget());
      dialog->findChildren<QLineEdit*>().back()->setText(TSampleDatabase::kPassword);
      (dialog->*button)();
    });
  };
  answer(&QDialog::reject);
  EXPECT_THAT(ErrorOf([&] { connection.Open(); }), HasSubstr("cancelled"));
  answer(&QDialog::accept);
  EXPECT_EQ(ErrorOf([&] { connection.Open(); }), "");
  SetLoginHandler(nullptr);
}

INSTANTIATE_TEST_SUITE_P(Every, Database, ::testing::ValuesIn(kDatabaseKinds),
                         ::testing::PrintToStringParamName());
INSTANTIATE_TEST_SUITE_P(Every, Server, ::testing::Values(PostgreSQL, MariaDB),
                         ::testing::PrintToStringParamName());

// Tests connections whose settings come from a label file, where the user is asked before a server
// is contacted.
class LabelsConnection : public ::testing::Test {
 protected:
  LabelsConnection() {
    SetReachHandler([this](const TDatabasePlace& place) {
      Asked += place.Label + u'|' + place.Server + u'|' + place.Database;
      return Answer;
    });
  }
  ~LabelsConnection() override { SetReachHandler(nullptr); }

  // Tries a connection to an address where no server listens.
  static std::string Open(TDatabaseConnection& connection, const QString& address) {
    connection.LabelName = [] { return "a.zel"; };
    connection.SetConnectionString(address + ";Connect Timeout=1");
    return ErrorOf([&] { connection.Open(); });
  }

  const base::testing::TemporaryRoot Root;
  QStringList Asked;
  bool Answer = false;
};

TEST_F(LabelsConnection, AsksForTheServerThatIsReallyReached) {
  const std::pair<const char*, const char*> cases[] = {
      {"Provider=PostgreSQL;Data Source=127.0.0.1;Port=9;Initial Catalog=shop",
       "a.zel|127.0.0.1:9|shop"},
      {"Provider=MariaDB", "a.zel|localhost|"},
      {"Provider=SQLOLEDB;Data Source=host,9;Initial Catalog=shop", "a.zel|host,9|shop"},
      {"Driver=FreeTDS;Data Source=harmless;Server=real;Address=real2", "a.zel|real, real2|"},
      {"Driver=SQLite3;Data Source=harmless;Database=/a.db", "a.zel|SQLite3|/a.db"},
      {"DSN=shop;Database=items", "a.zel|shop|items"},
      {"Provider=PostgreSQL;Data Source=shown;Extended Properties=\""
       "Extended Properties='Provider=PostgreSQL;Data Source=hidden'\"",
       "a.zel|shown|"}};
  for (const auto& [address, question] : cases) {
    Asked.clear();
    TDatabaseConnection connection;
    EXPECT_THAT(Open(connection, address), HasSubstr("not allowed"));
    EXPECT_THAT(Asked, ElementsAre(question));
    EXPECT_TRUE(connection.IsRefused());
  }
  const TSampleDatabase file(Csv);
  TDatabaseConnection connection;
  Asked.clear();
  EXPECT_EQ(Open(connection, file.ConnectionString()), "");
  EXPECT_THAT(Asked, ElementsAre());
}

TEST_F(LabelsConnection, KeepsANoUntilTheUserAgreesAndAYesForAllLabels) {
  const QString address = "Provider=PostgreSQL;Data Source=127.0.0.1;Port=9;User ID=";
  TDatabaseConnection connection;
  Open(connection, address + "me");
  Answer = true;
  EXPECT_THAT(ErrorOf([&] { connection.Open(); }), HasSubstr("not allowed"));
  EXPECT_EQ(Asked.size(), 1);
  connection.Agree();
  EXPECT_THAT(ErrorOf([&] { connection.Open(); }), Not(HasSubstr("not allowed")));

  TDatabaseConnection other;
  Open(other, address + "me;Password=new");
  EXPECT_EQ(Asked.size(), 1);
  Open(other, address + "s3cret-token");
  EXPECT_EQ(Asked.size(), 2);
  TDatabaseConnection third;
  Open(third, address + "s3cret-token");
  EXPECT_EQ(Asked.size(), 2);
}

TEST(SilentServer, IsGivenUpAfterOneTimeLimit) {
  constexpr std::array kTexts{"Provider=PostgreSQL;Data Source=127.0.0.1;Port=%1",
                              "Provider=SQLOLEDB.1;Data Source=127.0.0.1,%1;User ID=sa;Password=x",
                              "Provider=MariaDB;Data Source=127.0.0.1;Port=%1"};
  const auto wait = [](const QString& text) {
    QElapsedTimer timer;
    timer.start();
    EXPECT_NE(OpeningError(text + ";Connect Timeout=2"), "");
    EXPECT_GT(timer.elapsed(), 1000) << text.toStdString();
    EXPECT_LT(timer.elapsed(), 7000) << text.toStdString();  // the limit without this setting
  };
  std::array<QTcpServer, kTexts.size()> servers;
  std::vector<std::future<void>> waits;
  for (size_t i = 0; i < kTexts.size(); ++i) {
    ASSERT_TRUE(servers[i].listen(QHostAddress::LocalHost));
    waits.push_back(
        std::async(std::launch::async, wait, QString(kTexts[i]).arg(servers[i].serverPort())));
  }
  for (size_t i = 0; i < kTexts.size(); ++i) {
    waits[i].wait();
    // A second attempt would take the whole time again.
    EXPECT_TRUE(servers[i].waitForNewConnection(0)) << kTexts[i];
    servers[i].nextPendingConnection();
    EXPECT_FALSE(servers[i].waitForNewConnection(0)) << kTexts[i];
  }
}

TEST(Postgres, RunsNoStatementFromATextUnlessAViewDoes) {
  const TSampleDatabase sample(PostgreSQL);
  const QString self = QString("host=%1 dbname=postgres user=%2 password=%3")
                           .arg(sample.Path(""), sample.kUser, sample.kPassword);
  TDatabaseConnection writer(TDatabaseConnection::TMode::ReadWrite);
  writer.SetConnectionString(sample.ConnectionString());
  writer.Execute("CREATE EXTENSION dblink");
  writer.Execute("CREATE VIEW crosstab AS SELECT * FROM dblink('" + self +
                 "', 'SELECT id FROM items WHERE id < 3') AS ids(id INTEGER)");
  TDatabaseConnection connection;
  connection.SetConnectionString(sample.ConnectionString());
  for (const char* const attack :
       {"SELECT dblink_exec('%1', 'DROP TABLE items')",
        "SELECT * FROM public.\"dblink\" ('%1', 'DROP TABLE items') AS gone(a TEXT)",
        R"(SELECT E'\'', dblink_exec/* ' */('%1', 'DROP TABLE items'))",
        "SELECT query_to_xml('SELECT dbli' || 'nk_exec(''%1'', ''DROP TABLE items'')', true, "
        "false, '')"})
    EXPECT_THAT(ErrorOf([&] { Records(connection, QString(attack).arg(self)); }),
                HasSubstr("read-only"))
        << attack;
  EXPECT_THAT(Records(connection, "SELECT count(*) FROM items, crosstab"), ElementsAre("6"));
}

TEST(SqlServer, NeedsNothingBetweenTwoStatements) {
  for (const char* attack : {"SELECT 1 COMMIT DROP TABLE items COMMIT", "SELECT ']' exec('x')",
                             "SELECT 1/* /**/SET x 1", "SELECT 1COMMIT SELECT 0x1DROP TABLE items",
                             "SELECT 1 [a]] '] DROP TABLE items SELECT 1 [']"})
    EXPECT_NE(ErrorOf([&] { RequireNoWordOfAnother(attack); }), "") << attack;
  EXPECT_EQ(
      ErrorOf([] {
        RequireNoWordOfAnother(
            "SELECT [Drop], [a]]drop], 'commit it''s', @set, a1set, setting AS \"If\" FROM t");
      }),
      "");
}

TEST(Sqlite, EndsAnEndlessQuery) {
  const TSampleDatabase sample(SQLite);
  TDatabaseConnection connection;
  connection.SetConnectionString(sample.ConnectionString() + ";Command Timeout=1");
  const QString numbers = "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n) ";
  EXPECT_THAT(ErrorOf([&] { Records(connection, numbers + "SELECT max(i) FROM n"); }),
              HasSubstr("in time"));
  connection.SetConnectionString(sample.ConnectionString() + ";Command Timeout=300");
  // Small records, because the system takes seconds to provide the memory for large ones.
  EXPECT_THAT(ErrorOf([&] { Records(connection, numbers + "SELECT zeroblob(1e5) FROM n"); }),
              HasSubstr("too large"));
}

TEST(Sqlite, ColumnsHaveTheTypesThatTheyWereDeclaredWith) {
  const TSampleDatabase sample(SQLite);
  TDatabaseConnection connection(TDatabaseConnection::TMode::ReadWrite);
  connection.SetConnectionString(sample.ConnectionString());
  connection.Execute(
      "CREATE TABLE types (a DECIMAL(9,2), b double precision, c INT(4), d DATETIME(6), e TIME, "
      "f VARCHAR(9))");
  TDatabaseDataSet types(connection);
  types.SetSqlText("SELECT * FROM types");
  types.Open();
  std::vector<int> found;
  for (const TField& field : types.Fields()) found.push_back(field.DataType().id());
  using T = QMetaType;
  EXPECT_THAT(found,
              ElementsAre(T::Double, T::Double, T::LongLong, T::QDateTime, T::QTime, T::QString));
}

TEST(Sqlite, AttachesNothingWhenWriting) {
  const TSampleDatabase sample(SQLite);
  TDatabaseConnection connection(TDatabaseConnection::TMode::ReadWrite);
  connection.SetConnectionString(sample.ConnectionString());
  EXPECT_NE(ErrorOf([&] { connection.Execute("VACUUM INTO ?", {sample.Path("made")}); }), "");
  EXPECT_FALSE(QFile::exists(sample.Path("made")));
}

}  // namespace
}  // namespace orv::testing
