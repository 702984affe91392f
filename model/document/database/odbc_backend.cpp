// Databases behind an ODBC driver, SQL Server among them.
#include <libintl.h>
#include <odbcinst.h>

#include <QRegularExpression>
#include <QSqlDriver>

#include "base/late_function.h"
#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "model/document/database/providers.h"
#include "model/document/database/reading_statement.h"
#include "model/document/database/server_backend.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

ORV_LATE_FUNCTION("libodbcinst.so.2", SQLGetInstalledDrivers)

// The only keys that are passed on to the driver: some drivers have keys that load a library or
// write a log file.
constexpr QStringView kPassedKeys[] = {
    u"Driver",      u"Server",     u"Servername",    u"Host",    u"Address",
    u"Port",        u"Instance",   u"Database",      u"DBQ",     u"Trusted_Connection",
    u"TDS_Version", u"Encryption", u"Encrypt",       u"SSLMode", u"TrustServerCertificate",
    u"Language",    u"Charset",    u"ClientCharset", u"APP"};

// Puts the value in braces where needed. Not every driver knows braces, so a value that could be
// read as another key is refused.
QString OdbcValue(const QString& value) {
  static const QRegularExpression anotherKey(u";[^=]*="_s);
  if (value.contains(anotherKey)) {
    throw EDataSetError(Tr("A value of an ODBC connection cannot hold both ';' and '='"));
  }
  if (!value.contains(u';') && !value.startsWith(u'{')) return value;
  return u'{' + QString(value).replace(u'}', u"}}"_s) + u'}';
}

// Refuses other drivers, because the driver manager would load any other name as a library.
void RequireInstalled(const QString& driver) {
  if (OdbcDriverNames().contains(driver, Qt::CaseInsensitive)) return;
  throw EDataSetError(
      QString::asprintf(gettext("The ODBC driver '%s' is not installed"), qUtf8Printable(driver)));
}

// Names all addresses in the string, since drivers differ in the key that they use. "Data Source"
// counts only without a driver.
TDatabasePlace PlaceOf(const TConnectionString& keys) {
  QStringList addresses;
  for (const QStringView key : {u"Server", u"Servername", u"Host", u"Address", u"DBQ"})
    addresses += keys.Value(key);
  addresses.removeAll(QString());
  addresses.removeDuplicates();
  if (addresses.isEmpty()) addresses += keys.Value({u"Driver", u"DSN", u"Data Source"});
  if (const QString port = keys.Value(u"Port"); !port.isEmpty()) addresses.back() += u':' + port;
  return {{}, addresses.join(u", "_s), keys.Value(u"Database")};
}

QString OdbcString(const TBackendSettings& settings) {
  const QString source = settings.Keys.Value({u"DSN", u"Data Source"});
  const QString driver = settings.Keys.Value(u"Driver");
  if (source.isEmpty() && driver.isEmpty())
    throw EDataSetError(Tr("The connection string names no database"));
  if (!driver.isEmpty()) RequireInstalled(driver);

  QStringList pairs;
  if (driver.isEmpty()) pairs.append(u"DSN="_s + OdbcValue(source));
  for (const QStringView key : kPassedKeys) {
    const QString value = settings.Keys.Value(key);
    if (!value.isEmpty()) pairs.append(key.toString() + u'=' + OdbcValue(value));
  }
  // Keeps the SQLite driver from creating a missing file, and gives FreeTDS its time limit. Other
  // drivers ignore these keys.
  pairs.append(u"NoCreat=1;Timeout=%1"_s.arg(settings.CommandTimeout().count()));
  return pairs.join(u';');
}

// The string in the form that Qt needs: Qt puts "DSN=" before a name that has no driver or server,
// and takes a name with ".dsn" for a file.
QString QtDatabaseName(const QString& odbcString) {
  if (odbcString.contains(u".dsn", Qt::CaseInsensitive))
    throw EDataSetError(Tr("ODBC file data sources are not supported"));
  const bool isTakenAsItIs = odbcString.contains(u"Driver=", Qt::CaseInsensitive) ||
                             odbcString.contains(u"Server=", Qt::CaseInsensitive);
  return isTakenAsItIs ? odbcString : odbcString.sliced(QStringView(u"DSN=").size());
}

class TOdbcBackend : public TServerBackend {
 public:
  using TServerBackend::TServerBackend;

  QString QtDriver() const override { return u"QODBC"_s; }
  TDatabasePlace Place() const override { return PlaceOf(FSettings.Keys); }
  void Configure(QSqlDatabase& database, const TLogin& login) override {
    database.setDatabaseName(QtDatabaseName(OdbcString(FSettings)));
    database.setUserName(OdbcValue(login.User));
    database.setPassword(OdbcValue(login.Password));
    database.setNumericalPrecisionPolicy(QSql::HighPrecision);
    QString options = u"SQL_ATTR_LOGIN_TIMEOUT=%1;SQL_ATTR_CONNECTION_TIMEOUT=%2"_s
                          .arg(FSettings.ConnectTimeout().count())
                          .arg(FSettings.CommandTimeout().count());
    if (FSettings.ReadOnly) options += u";SQL_ATTR_ACCESS_MODE=SQL_MODE_READ_ONLY"_s;
    database.setConnectOptions(options);
  }

  void Run(QSqlDatabase& database, const QString& statement,
           const std::function<void()>& work) override {
    const QSqlDriver::DbmsType server = database.driver()->dbmsType();
    if (FSettings.ReadOnly && (server == QSqlDriver::MSSqlServer || server == QSqlDriver::Sybase))
      RequireNoWordOfAnother(statement);
    TServerBackend::Run(database, statement, work);
  }

 protected:
  void BeginReading(QSqlDatabase& database) override { database.transaction(); }
};

}  // namespace

QStringList OdbcDriverNames() {
  std::array<char, 8192> names{};
  WORD size = 0;
  SQLGetInstalledDrivers(names.data(), names.size() - 1, &size);
  QStringList list = QString::fromUtf8(names.data(), names.size()).split(u'\0', Qt::SkipEmptyParts);
  // This is the driver manager's own section, not a driver.
  list.removeAll(u"ODBC"_s);
  return list;
}

std::unique_ptr<TBackend> MakeOdbcBackend(TBackendSettings settings) {
  TConnectionString& keys = settings.Keys;
  keys.SetValue(u"Database"_s, keys.Value({u"Database", u"Initial Catalog"}));
  // Without a protocol version, FreeTDS tries one after the other, each with the whole time limit.
  if (keys.Value(u"Driver").compare(u"FreeTDS", Qt::CaseInsensitive) == 0 &&
      keys.Value(u"TDS_Version").isEmpty())
    keys.SetValue(u"TDS_Version"_s, u"7.4"_s);
  return std::make_unique<TOdbcBackend>(std::move(settings));
}

std::unique_ptr<TBackend> MakeSqlServerBackend(TBackendSettings settings) {
  TConnectionString& keys = settings.Keys;
  keys.SetValue(u"Driver"_s, u"FreeTDS"_s);
  // FreeTDS reads "host\instance" and "host,port" itself.
  keys.SetValue(u"Server"_s, keys.Value({u"Data Source", u"Server"}));
  return MakeOdbcBackend(std::move(settings));
}

}  // namespace orv
