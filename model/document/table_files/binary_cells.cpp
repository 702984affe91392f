#include "model/document/table_files/binary_cells.h"

#include <bit>

#include "model/document/table_files/compound_file.h"
#include "model/document/table_files/file_table.h"
#include "model/document/table_files/workbook_dates.h"

namespace orv {
namespace {

enum TRecordType : quint16 {
  kFormula = 0x006,
  kEnd = 0x00A,
  kDateMode = 0x022,
  kContinuation = 0x03C,
  kSheet = 0x085,
  kPackedNumbers = 0x0BD,
  kStyle = 0x0E0,
  kNumber = 0x203,
  kBooleanOrError = 0x205,
  kFormulaText = 0x207,
  kPackedNumber = 0x27E,
  kNumberFormat = 0x41E,
};

// Positions in the record of a cell, behind its row and column.
constexpr qsizetype kStyleAt = 4;
constexpr qsizetype kValueAt = 6;

// If the result of a formula is no number, its last two bytes have this value, and its first byte
// tells what it is.
constexpr quint16 kNoNumber = 0xFFFF;
constexpr quint8 kBooleanResult = 1;

// Calls `take(type, data)` for the records from `at` to the next end mark. In a sheet with a chart,
// further records follow it, but no cells.
void ForEachRecord(const QByteArray& stream, qsizetype at, auto take) {
  constexpr qsizetype kHeadSize = 4;
  while (at + kHeadSize <= stream.size() && NumberAt<quint16>(stream, at) != kEnd) {
    const auto size = NumberAt<quint16>(stream, at + 2);
    take(NumberAt<quint16>(stream, at), stream.mid(at + kHeadSize, size));
    at += kHeadSize + size;
  }
}

// Decodes a text. Its first byte tells whether the characters have one byte or two.
QString Characters(const QByteArray& bytes) {
  if ((NumberAt<quint8>(bytes, 0) & 1) == 0) return QString::fromLatin1(bytes.mid(1));
  QString text;
  for (qsizetype at = 1; at + 1 < bytes.size(); at += 2)
    text += QChar(NumberAt<quint16>(bytes, at));
  return text;
}

// The settings of the workbook, which precede its sheets.
struct TGlobals {
  explicit TGlobals(const QByteArray& stream) {
    ForEachRecord(stream, 0, [this](quint16 type, const QByteArray& data) {
      const auto first = NumberAt<quint16>(data, 0);
      if (type == kSheet) SheetStarts.append(NumberAt<quint32>(data, 0));
      if (type == kDateMode) CountsFrom1904 = first != 0;
      if (type == kStyle) FormatOfStyle.append(NumberAt<quint16>(data, 2));
      if (type == kNumberFormat) IsOwnFormatADate[first] = IsDateFormat(Characters(data.mid(4)));
    });
  }

  QVariant Cell(double number, int style) const {
    const int format = FormatOfStyle.value(style);
    return IsOwnFormatADate.value(format, IsDateFormat(format)) ? DateCell(number, CountsFrom1904)
                                                                : NumberCell(number);
  }

  QList<quint32> SheetStarts;
  QList<int> FormatOfStyle;
  QHash<int, bool> IsOwnFormatADate;
  bool CountsFrom1904 = false;
};

// Returns the result of a formula. It is null for an error, and for a text, which is stored in the
// next record.
QVariant ResultOf(const QByteArray& formula, const TGlobals& globals) {
  if (NumberAt<quint16>(formula, kValueAt + 6) != kNoNumber)
    return globals.Cell(NumberAt<double>(formula, kValueAt), NumberAt<quint16>(formula, kStyleAt));
  if (NumberAt<quint8>(formula, kValueAt) != kBooleanResult) return {};
  return NumberAt<quint8>(formula, kValueAt + 2) != 0;
}

// Decodes a packed number. Thirty bits are an integer or the top of a double; if the lowest bit is
// set, the number is divided by 100.
double Unpacked(qint32 bits) {
  const double number = bits & 2 ? bits >> 2 : std::bit_cast<double>(quint64(bits & ~3) << 32);
  return bits & 1 ? number / 100 : number;
}

// Returns the values of all cells in a record, from left to right.
QVariantList ValuesOf(quint16 type, const QByteArray& data, const TGlobals& globals) {
  constexpr qsizetype kPackedSize = 6;
  QVariantList values;
  if (type == kFormula) values.append(ResultOf(data, globals));
  if (type == kNumber)
    values.append(
        globals.Cell(NumberAt<double>(data, kValueAt), NumberAt<quint16>(data, kStyleAt)));
  if (type == kBooleanOrError) {
    const bool isError = NumberAt<quint8>(data, kValueAt + 1) != 0;
    values.append(isError ? QVariant() : NumberAt<quint8>(data, kValueAt) != 0);
  }
  if (type == kPackedNumber || type == kPackedNumbers) {
    for (qsizetype at = kStyleAt; at + kPackedSize <= data.size(); at += kPackedSize)
      values.append(
          globals.Cell(Unpacked(NumberAt<qint32>(data, at + 2)), NumberAt<quint16>(data, at)));
  }
  return values;
}

TBinaryCells ReadSheet(const QByteArray& stream, qsizetype start, const TGlobals& globals) {
  TBinaryCells cells;
  QVariant* last = nullptr;
  bool isInText = false;
  ForEachRecord(stream, start, [&](quint16 type, const QByteArray& data) {
    isInText = last && (type == kFormulaText || (isInText && type == kContinuation));
    if (isInText) {
      const QString text = last->toString() + Characters(type == kFormulaText ? data.mid(2) : data);
      if (!text.isEmpty()) *last = text;
    }
    unsigned column = NumberAt<quint16>(data, 2);
    for (const QVariant& value : ValuesOf(type, data, globals))
      last = &(cells[{NumberAt<quint16>(data, 0), column++}] = value);
  });
  return cells;
}

}  // namespace

QList<TBinaryCells> ReadBinaryCells(const QByteArray& file) {
  const QByteArray stream = ReadCompoundStream(file, u"Workbook");
  const TGlobals globals(stream);
  QList<TBinaryCells> sheets;
  for (const quint32 start : globals.SheetStarts) sheets.append(ReadSheet(stream, start, globals));
  return sheets;
}

}  // namespace orv
