#include "model/document/database/backend.h"

#include <libintl.h>

#include <QFileInfo>
#include <QSqlDriver>

#include "common/text/translate.h"
#include "container/datasets/error.h"

namespace orv {
namespace {

using std::chrono::seconds;

// A host name often has two addresses, and each gets the time to connect.
constexpr seconds kConnectTimeout{7};
constexpr seconds kCommandTimeout{12};
constexpr seconds kLongestTimeout{300};

seconds TimeoutOf(const QString& text, seconds fallback) {
  const seconds value{text.toInt()};
  return value > seconds::zero() ? std::min(value, kLongestTimeout) : fallback;
}

}  // namespace

seconds TBackendSettings::ConnectTimeout() const {
  return TimeoutOf(Keys.Value(u"Connect Timeout"), kConnectTimeout);
}

seconds TBackendSettings::CommandTimeout() const {
  return TimeoutOf(Keys.Value(u"Command Timeout"), kCommandTimeout);
}

QStringList TBackend::TableNames(QSqlDatabase& database, bool systemTables) {
  QStringList names;
  Run(database, {}, [&] {
    names = database.tables(QSql::Tables) + database.tables(QSql::Views);
    if (systemTables) names += database.tables(QSql::SystemTables);
  });
  return names;
}

std::pair<QChar, QChar> TBackend::NameDelimiters(const QSqlDatabase& database) const {
  const QString name = database.driver()->escapeIdentifier("x", QSqlDriver::FieldName);
  return name.size() == 3 ? std::pair(name.front(), name.back())
                          : std::pair<QChar, QChar>('"', '"');
}

void RequireRegularFile(const QString& fileName) {
  if (QFileInfo(fileName).isFile()) return;
  throw EDataSetError(
      QString::asprintf(gettext("The file '%s' was not found"), qUtf8Printable(fileName)));
}

void ThrowTimeout() {
  throw EDataSetError(Tr("The database did not answer in time"));
}

}  // namespace orv
