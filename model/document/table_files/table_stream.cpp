#include "model/document/table_files/table_stream.h"

#include <QDateTime>

namespace orv {
namespace {

constexpr qsizetype kMostTables = 32'768;  // as many objects can be in an Access database
constexpr qsizetype kMostCellsOfFile = 3 * kMostCells;

// The kind of the next cell. Behind the end of the data, 0 is read, and also for every `bool`.
enum class TKind : quint8 { EndOfRow, Null, Whole, Real, Bool, Text, Bytes, Time, Date, UtcDate };

void WriteCell(QDataStream& out, const QVariant& cell) {
  switch (cell.isNull() ? QMetaType::UnknownType : cell.typeId()) {
    case QMetaType::LongLong:
      out << TKind::Whole << cell.toLongLong();
      break;
    case QMetaType::Double:
      out << TKind::Real << cell.toDouble();
      break;
    case QMetaType::Bool:
      out << TKind::Bool << cell.toBool();
      break;
    case QMetaType::QString:
      out << TKind::Text << cell.toString();
      break;
    case QMetaType::QByteArray:
      out << TKind::Bytes << cell.toByteArray();
      break;
    case QMetaType::QTime:
      out << TKind::Time << cell.toTime();
      break;
    case QMetaType::QDateTime: {
      const QDateTime value = cell.toDateTime();
      out << (value.timeSpec() == Qt::UTC ? TKind::UtcDate : TKind::Date)
          << value.date().toJulianDay() << value.time();
      break;
    }
    default:
      out << TKind::Null;
  }
}

template <typename T>
T Take(QDataStream& in) {
  T value{};
  in >> value;
  return value;
}

QDateTime TakeDate(QDataStream& in, Qt::TimeSpec spec) {
  const QDate date = QDate::fromJulianDay(Take<qint64>(in));
  return {date, Take<QTime>(in), spec};
}

QVariant TakeCell(QDataStream& in, TKind kind) {
  switch (kind) {
    case TKind::Whole:
      return Take<qlonglong>(in);
    case TKind::Real:
      return Take<double>(in);
    case TKind::Bool:
      return Take<bool>(in);
    case TKind::Text:
      return Take<QString>(in);
    case TKind::Bytes:
      return Take<QByteArray>(in);
    case TKind::Time:
      return Take<QTime>(in);
    case TKind::Date:
      return TakeDate(in, Qt::LocalTime);
    case TKind::UtcDate:
      return TakeDate(in, Qt::UTC);
    default:
      return {};
  }
}

class TTableReader {
 public:
  TTableReader(QDataStream& in, const QString& fileName) : FIn(in), FFileName(fileName) {}

  TFileTables Read() {
    TFileTables tables;
    while (Take<bool>(FIn)) {
      if (tables.size() == kMostTables) ThrowTooLarge(FFileName);
      tables.append(ReadTable());
    }
    if (FIn.status() != QDataStream::Ok) ThrowUnreadable(FFileName);
    return tables;
  }

 private:
  TFileTable ReadTable() {
    TRowCollector rows(Take<QString>(FIn));
    QStringList columns;
    ReadRow([&](qsizetype, const QVariant& name) { columns.append(name.toString()); });
    while (Take<bool>(FIn)) {
      ReadRow([&](qsizetype column, const QVariant& cell) { rows.SetCell(column, cell); });
      rows.EndRow();
    }
    return rows.Finish(columns);
  }

  void ReadRow(const auto& take) {
    qsizetype column = 0;
    for (TKind kind; (kind = Take<TKind>(FIn)) != TKind::EndOfRow; ++column) {
      if (column == kMostColumns || ++FCellCount > kMostCellsOfFile) ThrowTooLarge(FFileName);
      take(column, TakeCell(FIn, kind));
    }
  }

  QDataStream& FIn;
  const QString& FFileName;
  qsizetype FCellCount = 0;
};

}  // namespace

void WriteTables(QDataStream& out, const TFileTables& tables) {
  for (const TFileTable& table : tables) {
    out << true << table.Name;
    for (const QString& name : table.Columns) WriteCell(out, name);
    out << TKind::EndOfRow;
    for (const QVariantList& row : table.Rows) {
      out << true;
      for (const QVariant& cell : row) WriteCell(out, cell);
      out << TKind::EndOfRow;
    }
    out << false;
  }
  out << false;
}

TFileTables ReadTables(QDataStream& in, const QString& fileName) {
  return TTableReader(in, fileName).Read();
}

}  // namespace orv
