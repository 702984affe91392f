// Reads Access databases: .mdb and .accdb.
#include <mdbtools.h>

#include <QDateTime>
#include <QFile>

#include "base/late_function.h"
#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "model/document/table_files/readers.h"

namespace orv {
namespace {

ORV_LATE_FUNCTION("libmdb.so.3", mdb_bind_column)
ORV_LATE_FUNCTION("libmdb.so.3", mdb_close)
ORV_LATE_FUNCTION("libmdb.so.3", mdb_fetch_row)
ORV_LATE_FUNCTION("libmdb.so.3", mdb_free_tabledef)
ORV_LATE_FUNCTION("libmdb.so.3", mdb_is_user_table)
ORV_LATE_FUNCTION("libmdb.so.3", mdb_ole_read_full)
ORV_LATE_FUNCTION("libmdb.so.3", mdb_open)
ORV_LATE_FUNCTION("libmdb.so.3", mdb_read_catalog)
ORV_LATE_FUNCTION("libmdb.so.3", mdb_read_columns)
ORV_LATE_FUNCTION("libmdb.so.3", mdb_read_table)
ORV_LATE_FUNCTION("libmdb.so.3", mdb_rewind_table)
ORV_LATE_FUNCTION("libmdb.so.3", mdb_set_bind_size)
ORV_LATE_FUNCTION("libmdb.so.3", mdb_set_date_fmt)
ORV_LATE_FUNCTION("libmdb.so.3", mdb_set_shortdate_fmt)

// The size of the buffer for a value. The library cuts long texts to it.
constexpr size_t kValueSize = 256 << 10;
constexpr char kIsoFormat[] = "%Y-%m-%dT%H:%M:%S";

// The digits that a float always keeps. The library writes one more, which makes 9.99 into
// 9.9899998.
constexpr int kFloatDigits = 7;

// The buffer into which the library writes the text of a column's value.
struct TBoundColumn {
  MdbColumn* Column = nullptr;
  std::vector<char> Buffer = std::vector<char>(kValueSize);
  int Length = 0;
};

QVariant DateOf(const QString& text) {
  const QDateTime value = QDateTime::fromString(text, Qt::ISODate);
  // Access stores a time without a date as a time on this day.
  return value.date() == QDate(1899, 12, 30) ? QVariant(value.time()) : QVariant(value);
}

// Decimal columns hold article numbers that are too long for a real, or even for 64 bits.
QVariant DecimalOf(const QString& text) {
  if (text.contains(u'.')) return NumberCell(text.toDouble());
  bool fits = false;
  const qlonglong whole = text.toLongLong(&fits);
  return fits ? QVariant(whole) : QVariant(text);
}

QVariant BlobOf(MdbHandle& database, MdbColumn& column) {
  size_t size = 0;
  const std::unique_ptr<void, void (*)(void*)> bytes(mdb_ole_read_full(&database, &column, &size),
                                                     free);
  return QByteArray(static_cast<const char*>(bytes.get()), static_cast<qsizetype>(size));
}

QVariant ValueOf(MdbHandle& database, const TBoundColumn& bound) {
  if (bound.Length <= 0) return {};
  const QString text = QString::fromUtf8(bound.Buffer.data());
  switch (bound.Column->col_type) {
    case MDB_BOOL:
      return text != u'0';
    case MDB_BYTE:
    case MDB_INT:
    case MDB_LONGINT:
      return text.toLongLong();
    case MDB_MONEY:
    case MDB_DOUBLE:
      return NumberCell(text.toDouble());
    case MDB_FLOAT:
      return NumberCell(QString::number(text.toDouble(), 'g', kFloatDigits).toDouble());
    case MDB_NUMERIC:
      return DecimalOf(text);
    case MDB_DATETIME:
      return DateOf(text);
    case MDB_OLE:
      return BlobOf(database, *bound.Column);
    default:
      return text;
  }
}

TFileTable ReadTable(MdbHandle& database, MdbTableDef& table) {
  std::vector<TBoundColumn> columns(table.num_cols);
  QStringList names;
  for (int i = 0; i < std::ssize(columns); ++i) {
    TBoundColumn& bound = columns[i];
    bound.Column = static_cast<MdbColumn*>(g_ptr_array_index(table.columns, i));
    mdb_bind_column(&table, i + 1, bound.Buffer.data(), &bound.Length);
    names.append(QString::fromUtf8(bound.Column->name));
  }
  TRowCollector rows(QString::fromUtf8(table.name));
  mdb_rewind_table(&table);
  while (mdb_fetch_row(&table)) {
    for (int i = 0; i < std::ssize(columns); ++i) rows.SetCell(i, ValueOf(database, columns[i]));
    rows.EndRow();
  }
  return rows.Finish(names);
}

}  // namespace

TFileTables ReadAccessFile(const QString& fileName) {
  const std::unique_ptr<MdbHandle, void (*)(MdbHandle*)> database(
      mdb_open(QFile::encodeName(fileName).constData(), MDB_NOFLAGS), mdb_close);
  if (!database) ThrowUnreadable(fileName);
  // The library can only decrypt the older format.
  if (database->f->jet_version > MDB_VER_JET4 && database->f->db_key != 0)
    throw EDataSetError(Tr("Encrypted Access files cannot be read."));
  const GPtrArray* const catalog = mdb_read_catalog(database.get(), MDB_TABLE);
  if (!catalog) ThrowUnreadable(fileName);
  mdb_set_bind_size(database.get(), kValueSize);
  mdb_set_date_fmt(database.get(), kIsoFormat);
  mdb_set_shortdate_fmt(database.get(), kIsoFormat);

  TFileTables tables;
  for (unsigned i = 0; i < catalog->len; ++i) {
    auto* const entry = static_cast<MdbCatalogEntry*>(g_ptr_array_index(catalog, i));
    if (!mdb_is_user_table(entry)) continue;
    const std::unique_ptr<MdbTableDef, void (*)(MdbTableDef*)> table(mdb_read_table(entry),
                                                                     mdb_free_tabledef);
    if (!table || !mdb_read_columns(table.get())) ThrowUnreadable(fileName);
    tables.append(ReadTable(*database, *table));
  }
  return tables;
}

}  // namespace orv
