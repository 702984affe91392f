// A table as a file holds it: a worksheet, a CSV file, a table of an Access database. The readers
// of this folder throw EDataSetError for a file that they cannot read.
#pragma once

#include <QStringList>
#include <QVariantList>

namespace orv {

// The largest table that is read, so that a small file cannot use up all memory.
inline constexpr qsizetype kMostColumns = 2000;
inline constexpr qsizetype kMostCells = 20'000'000;

struct TFileTable {
  QString Name;
  // The names of the columns, empty when the file can only have them in its first row.
  QStringList Columns;
  // Whether the file stores the types of its cells. Without types, a text may stand for a number or
  // a date.
  bool HasTypes = true;
  // A row may have fewer cells than others. Cells are null, qlonglong, double, bool, QString,
  // QByteArray, QTime or QDateTime.
  QList<QVariantList> Rows;
};

using TFileTables = QList<TFileTable>;

// Collects the rows of a table that are not empty.
class TRowCollector {
 public:
  explicit TRowCollector(const QString& tableName) { FTable.Name = tableName; }

  void SetCell(qsizetype column, QVariant value);
  void EndRow();
  // Returns the table. Empty columns on the left are removed, unless `columns` gives names.
  TFileTable Finish(const QStringList& columns = {});

 private:
  TFileTable FTable;
  QVariantList FRow;
  qsizetype FFirstColumn = kMostColumns;
  qsizetype FWidth = 0;
};

// The cell for a number: a qlonglong if it is whole, and null if it is not finite.
QVariant NumberCell(double value);

[[noreturn]] void ThrowTooLarge(const QString& table);
[[noreturn]] void ThrowUnreadable(const QString& fileName);

}  // namespace orv
