#include "plugins/tools/token_catalog/stores/exchange_file.h"

#include <QFileInfo>
#include <QTemporaryFile>

#include "base/safe_file.h"
#include "base/scope_guard.h"
#include "common/errors.h"
#include "common/files/host_path.h"
#include "common/text/translate.h"
#include "model/document/table_files/zip_archive.h"
#include "model/document/table_files/zip_library.h"

namespace orv::keywords {
namespace {

// These limits are large enough to switch off all standard keywords, and for half a million user
// keywords.
constexpr qsizetype kLargestSettings = 4 << 20;
constexpr qsizetype kLargestDatabase = 64 << 20;

QString EntryName(const QString& fileName) {
  return QFileInfo(fileName).fileName();
}

bool AddEntry(zip_t* archive, const QString& fileName) {
  zip_source_t* const source = zip_source_file(archive, HostPath(fileName).c_str(), 0, 0);
  if (source && zip_file_add(archive, qUtf8Printable(EntryName(fileName)), source, 0) >= 0)
    return true;
  zip_source_free(source);
  return false;
}

bool IsKeywordDatabase(const QByteArray& content) {
  QTemporaryFile file;
  if (!file.open() || file.write(content) != content.size() || !file.flush())
    throw Ezel(file.errorString());
  return TUserKeywords::IsKeywordDatabase(file.fileName());
}

void Replace(const QString& fileName, const QByteArray& content) {
  base::WriteFileSafely(HostPath(fileName), {content.data(), static_cast<size_t>(content.size())});
}

}  // namespace

void ExportConfiguration(TKeywordCatalog& catalog, const QString& fileName) {
  const auto failure = [&](zip_error_t* error) {
    return Ezel(
        Tr("The file %1 could not be written: %2").arg(fileName, zip_error_strerror(error)));
  };
  // Libzip writes to a temporary file, and renames it when the archive is closed.
  int code = 0;
  zip_t* const archive = zip_open(HostPath(fileName).c_str(), ZIP_CREATE | ZIP_TRUNCATE, &code);
  if (!archive) {
    zip_error_t error;
    zip_error_init_with_code(&error, code);
    const base::ScopeGuard release([&] { zip_error_fini(&error); });
    throw failure(&error);
  }
  base::ScopeGuard discard([&] { zip_discard(archive); });
  if (!AddEntry(archive, catalog.UserKeywords().FileName()) ||
      !AddEntry(archive, catalog.Settings().FileName()) || zip_close(archive) != 0)
    throw failure(zip_get_error(archive));
  discard.Dismiss();
}

bool ImportConfiguration(TKeywordCatalog& catalog, const QString& fileName) {
  const QString& settingsFile = catalog.Settings().FileName();
  const QString& databaseFile = catalog.UserKeywords().FileName();
  const TZipArchive archive(fileName);
  const auto settings = archive.Read(EntryName(settingsFile), kLargestSettings);
  const auto database = archive.Read(EntryName(databaseFile), kLargestDatabase);
  if ((!settings && !database) || (settings && !TzelKeyWordUtils::IsSettingsFile(*settings)) ||
      (database && !IsKeywordDatabase(*database)))
    throw Ezel(Tr("The file %1 holds no usable keywords configuration.").arg(fileName));

  if (settings) Replace(settingsFile, *settings);
  // Replacing the file would ignore its write protection.
  if (const QFileInfo old(databaseFile); database && old.exists() && !old.isWritable())
    return false;
  try {
    if (database) Replace(databaseFile, *database);
  } catch (const std::system_error&) {
    return false;
  }
  return true;
}

}  // namespace orv::keywords
