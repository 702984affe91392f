// The two catalogues that come with the program: the devices with all that they can do, and the
// label stocks with their ribbons. Both are SQLite files that the build makes of data/catalogues.
#pragma once

#include <QString>

#include "zelobjectsdb_export.h"

namespace orv {

// The names of their connections of Qt Sql.
inline const QString kDevicesConnection = QStringLiteral("orv_devices");
inline const QString kMediaConnection = QStringLiteral("orv_media");

// Copies both into the common settings folder when they are missing there or older than the
// installed ones, and opens them. Throws EDataSetError when one of them cannot be had.
ZELOBJECTSDB_EXPORT void OpenCatalogues();
ZELOBJECTSDB_EXPORT void CloseCatalogues();

// Opens any catalogue file for reading only, in the place of an earlier connection of that name.
// Throws EDataSetError; a missing file is not created.
ZELOBJECTSDB_EXPORT void OpenCatalogue(const QString& connection, const QString& fileName);
ZELOBJECTSDB_EXPORT void CloseCatalogue(const QString& connection);

// A connection of Qt Sql belongs to the thread that made it, which for catalogues is the thread of
// the user interface. On any other this is a connection of its own to the same file.
class ZELOBJECTSDB_EXPORT TThreadConnection {
 public:
  explicit TThreadConnection(const QString& connection);
  TThreadConnection(const TThreadConnection&) = delete;
  TThreadConnection& operator=(const TThreadConnection&) = delete;
  // Whatever used the connection must be gone.
  ~TThreadConnection();

  const QString& Name() const { return FName; }

 private:
  QString FName;
  bool FIsClone = false;
};

}  // namespace orv
