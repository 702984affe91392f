// Reads workbooks in the format of 1997 to 2003: .xls.
#include <freexl.h>
#include <QDateTime>
#include <QFile>

#include "base/late_function.h"
#include "base/scope_guard.h"
#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "model/document/table_files/binary_cells.h"
#include "model/document/table_files/readers.h"

namespace orv {
namespace {

ORV_LATE_FUNCTION("libfreexl.so.1", freexl_close)
ORV_LATE_FUNCTION("libfreexl.so.1", freexl_get_cell_value)
ORV_LATE_FUNCTION("libfreexl.so.1", freexl_get_info)
ORV_LATE_FUNCTION("libfreexl.so.1", freexl_get_worksheet_name)
ORV_LATE_FUNCTION("libfreexl.so.1", freexl_open)
ORV_LATE_FUNCTION("libfreexl.so.1", freexl_select_active_worksheet)
ORV_LATE_FUNCTION("libfreexl.so.1", freexl_worksheet_dimensions)

QVariant ValueOf(const FreeXL_CellValue& cell) {
  const auto text = [&] { return QString::fromUtf8(cell.value.text_value); };
  switch (cell.type) {
    case FREEXL_CELL_INT:
      return qlonglong{cell.value.int_value};
    case FREEXL_CELL_DOUBLE:
      return NumberCell(cell.value.double_value);
    case FREEXL_CELL_TEXT:
    case FREEXL_CELL_SST_TEXT:
      return text().isEmpty() ? QVariant() : text();
    case FREEXL_CELL_DATE:
    case FREEXL_CELL_DATETIME:
      return QDateTime::fromString(text(), Qt::ISODate);
    case FREEXL_CELL_TIME:
      return QTime::fromString(text(), Qt::ISODate);
    default:
      return {};
  }
}

std::optional<TFileTable> ReadSheet(const void* workbook, unsigned short index,
                                    const TBinaryCells& cells) {
  const char* name = nullptr;
  unsigned rowCount = 0;
  unsigned short columnCount = 0;
  if (freexl_get_worksheet_name(workbook, index, &name) != FREEXL_OK ||
      freexl_select_active_worksheet(workbook, index) != FREEXL_OK ||
      freexl_worksheet_dimensions(workbook, &rowCount, &columnCount) != FREEXL_OK)
    return std::nullopt;
  TRowCollector rows(QString::fromUtf8(name) + u'$');
  for (unsigned row = 0; row < rowCount; ++row) {
    for (unsigned short column = 0; column < columnCount; ++column) {
      FreeXL_CellValue cell;
      if (const auto own = cells.find({row, column}); own != cells.end())
        rows.SetCell(column, own->second);
      else if (freexl_get_cell_value(workbook, row, column, &cell) == FREEXL_OK)
        rows.SetCell(column, ValueOf(cell));
    }
    rows.EndRow();
  }
  return rows.Finish();
}

}  // namespace

TFileTables ReadBinaryWorkbook(const QString& fileName) {
  const void* workbook = nullptr;
  const int result = freexl_open(QFile::encodeName(fileName).constData(), &workbook);
  const base::ScopeGuard close([&] { freexl_close(workbook); });
  unsigned protection = 0;
  freexl_get_info(workbook, FREEXL_BIFF_PASSWORD, &protection);
  if (protection == FREEXL_BIFF_OBFUSCATED)
    throw EDataSetError(Tr("Encrypted workbooks cannot be read."));
  unsigned sheetCount = 0;
  if (result != FREEXL_OK ||
      freexl_get_info(workbook, FREEXL_BIFF_SHEET_COUNT, &sheetCount) != FREEXL_OK)
    ThrowUnreadable(fileName);

  QFile file(fileName);
  if (!file.open(QIODevice::ReadOnly)) ThrowUnreadable(fileName);
  const QList<TBinaryCells> cells = ReadBinaryCells(file.readAll());
  TFileTables tables;
  for (unsigned i = 0; i < sheetCount; ++i) {
    const std::optional<TFileTable> table = ReadSheet(workbook, i, cells.value(i));
    if (!table) ThrowUnreadable(fileName);
    tables.append(*table);
  }
  return tables;
}

}  // namespace orv
