#include "model/devices/catalogue/catalogues.h"

#include <libintl.h>

#include <QCoreApplication>
#include <QSqlDatabase>
#include <QSqlError>
#include <QThread>
#include <atomic>

#include "base/installed_folder.h"
#include "base/safe_file.h"
#include "common/computer/system_folders.h"
#include "common/files/host_path.h"
#include "container/datasets/error.h"
#include "model/devices/catalogue/installation.h"

namespace orv {
namespace {

namespace fs = std::filesystem;

[[noreturn]] void FailToOpen(const QString& fileName, const QString& reason) {
  throw EDataSetError(QString::asprintf(gettext("The catalogue \"%s\" cannot be opened: %s"),
                                        qUtf8Printable(fileName), qUtf8Printable(reason)));
}

void CopyWhenNewer(const fs::path& installed, const fs::path& copy) {
  if (!fs::exists(installed)) return;
  if (fs::exists(copy) && fs::last_write_time(copy) >= fs::last_write_time(installed)) return;
  base::WriteFileSafely(copy, base::ReadWholeFile(installed));
  // The copy gets the time of its source. So a later update replaces it, even if that was built
  // before today.
  fs::last_write_time(copy, fs::last_write_time(installed));
}

}  // namespace

QString InstallCatalogue(const char* fileName, const QString& folder) {
  const fs::path copy = HostPath(folder) / fileName;
  try {
    CopyWhenNewer(base::InstalledFolder() / fileName, copy);
  } catch (const std::system_error& error) {
    FailToOpen(FromHostPath(copy), QString::fromStdString(error.code().message()));
  }
  return FromHostPath(copy);
}

void OpenCatalogues() {
  const QString folder = TzelSystemFolders().GetZelCommonIniFilePath();
  OpenCatalogue(kDevicesConnection, InstallCatalogue("orv_devices.adb", folder));
  OpenCatalogue(kMediaConnection, InstallCatalogue("orv_media.adb", folder));
}

void CloseCatalogues() {
  CloseCatalogue(kDevicesConnection);
  CloseCatalogue(kMediaConnection);
}

void OpenCatalogue(const QString& connection, const QString& fileName) {
  CloseCatalogue(connection);
  QSqlDatabase database = QSqlDatabase::addDatabase(QStringLiteral("QSQLITE"), connection);
  database.setConnectOptions(QStringLiteral("QSQLITE_OPEN_READONLY"));
  database.setDatabaseName(fileName);
  if (!database.open()) FailToOpen(fileName, database.lastError().databaseText());
}

void CloseCatalogue(const QString& connection) {
  QSqlDatabase::removeDatabase(connection);
}

TThreadConnection::TThreadConnection(const QString& connection) : FName(connection) {
  static std::atomic<uint64_t> clones = 0;
  const QCoreApplication* const application = QCoreApplication::instance();
  if (!application || application->thread() == QThread::currentThread()) return;
  // When the connection is missing, the query itself reports that with the connection's name.
  if (!QSqlDatabase::contains(connection)) return;
  FName = connection + u'#' + QString::number(++clones);
  QSqlDatabase::cloneDatabase(connection, FName);
  FIsClone = true;
}

TThreadConnection::~TThreadConnection() {
  if (FIsClone) QSqlDatabase::removeDatabase(FName);
}

}  // namespace orv
