// The kinds of database that a connection string can name.
//
//   Provider=SQLite;Data Source=/data/items.db
//   Provider=PostgreSQL;Data Source=host;Port=5432;Initial Catalog=shop;User ID=me;Password=secret
//   Provider=MariaDB;...                    as PostgreSQL; a "Data Source" from "/" is a socket
//   DSN=name   Driver=name;Database=...     ODBC, also as Provider=MSDASQL
//   Provider=SQLOLEDB;Data Source=host,1433;Initial Catalog=shop
//   Provider=Microsoft.ACE.OLEDB.12.0;Data Source=items.accdb
//   Provider=Microsoft.ACE.OLEDB.12.0;Data Source=items.xlsx;Extended Properties="Excel 12.0"
//   Provider=Microsoft.ACE.OLEDB.12.0;Data Source=/folder;Extended Properties="text"
//   FILE NAME=shop.udl                      a data link file that holds one of these
//
// In "Extended Properties", "HDR=No" tells that the first row holds no column names.
// "Connect Timeout" and "Command Timeout" change the time limits, in seconds.
#pragma once

#include <QStringList>
#include <memory>

#include "model/document/database/connection_string.h"

namespace orv {

class TBackend;
struct TBackendSettings;

// The names of the providers whose drivers are installed.
ZELOBJECTSDB_EXPORT QStringList GetProviderNames();
// The installed ODBC drivers, which "Driver=" can name.
ZELOBJECTSDB_EXPORT QStringList OdbcDriverNames();

// Replaces the key "FILE NAME" by the content of that data link file. Throws EDataSetError.
TConnectionString ResolveDataLink(TConnectionString keys);
// Throws EDataSetError when the provider or its driver is not available.
std::unique_ptr<TBackend> MakeBackend(const TBackendSettings& settings);

}  // namespace orv
