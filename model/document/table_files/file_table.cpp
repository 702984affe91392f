#include "model/document/table_files/file_table.h"

#include <libintl.h>

#include <cmath>

#include "container/datasets/error.h"

namespace orv {
namespace {

// Below this limit, a double can hold every whole number.
constexpr double kExactLimit = 0x1p53;

}  // namespace

void TRowCollector::SetCell(qsizetype column, QVariant value) {
  if (value.isNull()) return;
  FWidth = std::max(FWidth, column + 1);
  if (FWidth > kMostColumns || FWidth * FTable.Rows.size() > kMostCells) ThrowTooLarge(FTable.Name);
  FFirstColumn = std::min(FFirstColumn, column);
  if (column >= FRow.size()) FRow.resize(column + 1);
  FRow[column] = std::move(value);
}

void TRowCollector::EndRow() {
  if (!FRow.isEmpty()) FTable.Rows.append(std::exchange(FRow, {}));
}

TFileTable TRowCollector::Finish(const QStringList& columns) {
  EndRow();
  FTable.Columns = columns;
  if (columns.isEmpty()) {
    for (QVariantList& row : FTable.Rows) row.remove(0, FFirstColumn);
  }
  return std::move(FTable);
}

QVariant NumberCell(double value) {
  if (std::abs(value) < kExactLimit && value == std::trunc(value))
    return static_cast<qlonglong>(value);
  return std::isfinite(value) ? QVariant(value) : QVariant();
}

void ThrowTooLarge(const QString& table) {
  throw EDataSetError(
      QString::asprintf(gettext("The table '%s' is too large"), qUtf8Printable(table)));
}

void ThrowUnreadable(const QString& fileName) {
  throw EDataSetError(QString::asprintf(gettext("The file '%s' is damaged or of another kind"),
                                        qUtf8Printable(fileName)));
}

}  // namespace orv
