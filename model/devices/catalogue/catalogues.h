// The two catalogues that are installed with the program. One contains the devices and their
// abilities, and the other one the label stocks and their ribbons. Both are SQLite files, which the
// build creates from data/catalogues.
#pragma once

#include <QString>

#include "zelobjectsdb_export.h"

namespace orv {

// The names of the catalogues' Qt Sql connections.
inline const QString kDevicesConnection = QStringLiteral("orv_devices");
inline const QString kMediaConnection = QStringLiteral("orv_media");

// Copies both catalogues to the common settings folder if they are missing there or older than the
// installed ones, and opens them. Throws EDataSetError if a catalogue cannot be copied or opened.
ZELOBJECTSDB_EXPORT void OpenCatalogues();
ZELOBJECTSDB_EXPORT void CloseCatalogues();

// Opens a catalogue file read-only, and replaces an earlier connection of that name. Throws
// EDataSetError; a missing file is not created.
ZELOBJECTSDB_EXPORT void OpenCatalogue(const QString& connection, const QString& fileName);
ZELOBJECTSDB_EXPORT void CloseCatalogue(const QString& connection);

// A Qt Sql connection that the current thread may use. Qt ties a connection to the thread that made
// it, which for catalogues is the user interface's. On any other thread this opens a second
// connection to the same file, and closes it in the end.
class ZELOBJECTSDB_EXPORT TThreadConnection {
 public:
  explicit TThreadConnection(const QString& connection);
  TThreadConnection(const TThreadConnection&) = delete;
  TThreadConnection& operator=(const TThreadConnection&) = delete;
  // Destroy all queries on the connection before this.
  ~TThreadConnection();

  const QString& Name() const { return FName; }

 private:
  QString FName;
  bool FIsClone = false;
};

}  // namespace orv
