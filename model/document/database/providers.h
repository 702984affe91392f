// The kinds of database that a connection string can name.
//
//   Provider=SQLite;Data Source=/data/items.db
//   Provider=PostgreSQL;Data Source=host;Port=5432;Initial Catalog=shop;User ID=me;Password=secret
//   Provider=MariaDB;...                    as PostgreSQL; a "Data Source" from "/" is a socket
//   DSN=name   Driver=name;Database=...     ODBC, also as Provider=MSDASQL
//   Provider=SQLOLEDB;Data Source=host,1433;Initial Catalog=shop
//   Provider=Microsoft.ACE.OLEDB.12.0;Data Source=items.xlsx;Extended
//   Properties="Excel 12.0;HDR=No" Provider=Microsoft.ACE.OLEDB.12.0;Data Source=/folder;Extended
//   Properties="text" Provider=Microsoft.ACE.OLEDB.12.0;Data Source=items.accdb FILE NAME=shop.udl
//   a data link file that holds one of these
//
// "Connect Timeout" and "Command Timeout" change the time limits, in seconds.
#pragma once

#include <QStringList>
#include <memory>

#include "model/document/database/connection_string.h"

namespace orv {

class TBackend;
struct TBackendSettings;

// Those whose drivers are installed.
ZELOBJECTSDB_EXPORT QStringList GetProviderNames();
// What "Driver=" may name.
ZELOBJECTSDB_EXPORT QStringList OdbcDriverNames();

// With the content of the data link file that it names. Both throw EDataSetError.
TConnectionString ResolveDataLink(TConnectionString keys);
std::unique_ptr<TBackend> MakeBackend(const TBackendSettings& settings);

}  // namespace orv
