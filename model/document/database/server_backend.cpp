#include "model/document/database/server_backend.h"

#include <libpq-fe.h>
#include <sys/socket.h>
#include <unistd.h>

#include <QSqlDriver>
#include <QSqlField>
#include <future>

#include "base/late_function.h"
#include "base/scope_guard.h"
#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "container/datasets/sql_access.h"
#include "model/document/database/reading_statement.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

ORV_LATE_FUNCTION("libpq.so.5", PQsocket)

TDatabasePlace AddressOf(const TConnectionString& keys) {
  QString server = keys.Value(u"Data Source");
  if (server.isEmpty()) server = u"localhost"_s;
  const QString port = keys.Value(u"Port");
  return {{}, port.isEmpty() ? server : server + u':' + port, keys.Value(u"Initial Catalog")};
}

void SetAddress(QSqlDatabase& database, const TConnectionString& keys, const TLogin& login) {
  database.setHostName(keys.Value(u"Data Source"));
  if (const ushort port = keys.Value(u"Port").toUShort()) database.setPort(port);
  database.setDatabaseName(keys.Value(u"Initial Catalog"));
  database.setUserName(login.User);
  database.setPassword(login.Password);
  // Decimal columns hold article numbers that are too long for a real.
  database.setNumericalPrecisionPolicy(QSql::HighPrecision);
}

class TPostgresBackend : public TServerBackend {
 public:
  using TServerBackend::TServerBackend;

  QString QtDriver() const override { return u"QPSQL"_s; }
  TDatabasePlace Place() const override { return AddressOf(FSettings.Keys); }
  void Configure(QSqlDatabase& database, const TLogin& login) override {
    SetAddress(database, FSettings.Keys, login);
    database.setConnectOptions(u"connect_timeout=%1"_s.arg(FSettings.ConnectTimeout().count()));
  }

 protected:
  void BeginReading(QSqlDatabase& database) override { Execute(database, u"BEGIN READ ONLY"_s); }

  // Runs `work`, which can be cancelled. The client library waits without a limit, but returns when
  // its socket is shut down.
  void Watch(const QSqlDatabase& database, const std::function<void()>& work) override {
    const int socket =
        dup(PQsocket(*static_cast<PGconn* const*>(database.driver()->handle().constData())));
    const base::ScopeGuard release([&] { close(socket); });
    std::promise<void> done;
    std::future<bool> timedOut = std::async(std::launch::async, [&, end = done.get_future()] {
      const bool isLate = end.wait_for(FSettings.CommandTimeout()) == std::future_status::timeout;
      if (isLate) shutdown(socket, SHUT_RDWR);
      return isLate;
    });
    try {
      const base::ScopeGuard finish([&] { done.set_value(); });
      work();
    } catch (const EDataSetError&) {
      if (!timedOut.get()) throw;
    }
    if (!timedOut.valid() || timedOut.get()) ThrowTimeout();
  }
};

class TMariaDbBackend : public TServerBackend {
 public:
  using TServerBackend::TServerBackend;

  QString QtDriver() const override { return u"QMYSQL"_s; }
  TDatabasePlace Place() const override { return AddressOf(FSettings.Keys); }
  void Configure(QSqlDatabase& database, const TLogin& login) override {
    SetAddress(database, FSettings.Keys, login);
    QString options =
        u"MYSQL_OPT_CONNECT_TIMEOUT=%1;MYSQL_OPT_READ_TIMEOUT=%2;MYSQL_OPT_WRITE_TIMEOUT=%2"_s
            .arg(FSettings.ConnectTimeout().count())
            .arg(FSettings.CommandTimeout().count());
    if (database.hostName().startsWith(u'/')) {
      options += u";UNIX_SOCKET="_s + database.hostName().remove(u';');
      database.setHostName(u"localhost"_s);
    } else if (database.hostName().contains(u';') || database.hostName().contains(u'=')) {
      // The client library would read it as options, one of which loads a library.
      throw EDataSetError(Tr("The name of a server cannot hold ';' or '='"));
    }
    database.setConnectOptions(options);
  }
  // Corrects the type of BIT(1), which Qt takes for a text.
  void RefineFields(const QSqlQuery& query, std::vector<TFieldDef>& fields) const override {
    constexpr int kBit = 16;
    const QSqlRecord record = query.record();
    for (int i = 0; i < std::ssize(fields); ++i) {
      if (record.field(i).typeID() == kBit && record.field(i).length() == 1)
        fields[i].Type = QMetaType(QMetaType::LongLong);
    }
  }

 protected:
  void BeginReading(QSqlDatabase& database) override {
    Execute(database, u"SET SESSION TRANSACTION READ ONLY"_s);
    Execute(database, u"START TRANSACTION"_s);
  }
};

}  // namespace

void TServerBackend::Run(QSqlDatabase& database, const QString& statement,
                         const std::function<void()>& work) {
  if (FSettings.ReadOnly) {
    RequireSingleStatement(statement);
    RequireUsersProcedure(statement, Place().Database);
  }
  base::ScopeGuard close([&] { database.close(); });
  bool hasBegun = false;
  const auto run = [&] {
    if (FSettings.ReadOnly) BeginReading(database);
    hasBegun = true;
    const base::ScopeGuard end([&] {
      if (FSettings.ReadOnly) database.rollback();
    });
    work();
  };
  try {
    Watch(database, run);
  } catch (const EDataSetError&) {
    if (hasBegun) throw;
    // The server was restarted, or has closed the session because it was not used for hours.
    database.close();
    OpenConnection(database.connectionName());
    Watch(database, run);
  }
  close.Dismiss();
}

std::unique_ptr<TBackend> MakePostgresBackend(TBackendSettings settings) {
  return std::make_unique<TPostgresBackend>(std::move(settings));
}

std::unique_ptr<TBackend> MakeMariaDbBackend(TBackendSettings settings) {
  return std::make_unique<TMariaDbBackend>(std::move(settings));
}

}  // namespace orv
