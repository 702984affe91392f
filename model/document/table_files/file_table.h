// A table as a file holds it: a worksheet, a CSV file, a table of an Access database. The readers
// of this folder throw EDataSetError for a file that they cannot read.
#pragma once

#include <QStringList>
#include <QVariantList>

namespace orv {

// The most that a table may have, so that a small file cannot ask for all memory.
inline constexpr qsizetype kMostColumns = 2000;
inline constexpr qsizetype kMostCells = 20'000'000;

struct TFileTable {
  QString Name;
  // Empty where only the first row could tell them.
  QStringList Columns;
  // Whether a text means nothing but a text. In files without types it may be a number or a date.
  bool HasTypes = true;
  // Rows may end early. Cells are null, qlonglong, double, bool, QString, QByteArray, QTime or
  // QDateTime.
  QList<QVariantList> Rows;
};

using TFileTables = QList<TFileTable>;

// Collects the rows of a table that are not empty.
class TRowCollector {
 public:
  explicit TRowCollector(const QString& tableName) { FTable.Name = tableName; }

  void SetCell(qsizetype column, QVariant value);
  void EndRow();
  // Without the empty columns on the left, unless columns are named.
  TFileTable Finish(const QStringList& columns = {});

 private:
  TFileTable FTable;
  QVariantList FRow;
  qsizetype FFirstColumn = kMostColumns;
  qsizetype FWidth = 0;
};

// A whole number where it is one.
QVariant NumberCell(double value);

[[noreturn]] void ThrowUnreadable(const QString& fileName);

}  // namespace orv
