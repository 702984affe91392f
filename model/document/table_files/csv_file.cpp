#include <QFile>
#include <QFileInfo>

#include "common/files/text_encoding.h"
#include "container/datasets/error.h"
#include "model/document/table_files/readers.h"

namespace orv {
namespace {

constexpr QChar kQuote = u'"';

bool IsLineEnd(QChar character) {
  return character == u'\r' || character == u'\n';
}

// Reads the separator from a first line such as "sep=;", which spreadsheet programs understand.
// This line is not a record.
QChar TakeSeparatorLine(QStringView& text) {
  constexpr QStringView kStart = u"sep=";
  const qsizetype size = std::ranges::find_if(text, IsLineEnd) - text.begin();
  QStringView line = text.first(size);
  if (line.size() > 1 && line.startsWith(kQuote) && line.endsWith(kQuote))
    line = line.sliced(1).chopped(1);
  if (line.size() != kStart.size() + 1 || !line.startsWith(kStart, Qt::CaseInsensitive))
    return QChar::Null;
  text = text.sliced(size);
  return line.back();
}

// Returns the separator that is most frequent in the first line, outside quotes. The comma has the
// lowest priority, because it may be a decimal separator.
QChar SeparatorOf(QStringView text) {
  constexpr QStringView kCandidates = u"\t;|,";
  std::array<qsizetype, kCandidates.size()> counts{};
  bool quoted = false;
  for (const QChar character : text.trimmed()) {
    if (character == kQuote) quoted = !quoted;
    if (quoted) continue;
    if (IsLineEnd(character)) break;
    if (const qsizetype i = kCandidates.indexOf(character); i >= 0) ++counts[i];
  }
  return kCandidates[std::ranges::max_element(counts) - counts.begin()];
}

// Removes the first field from the text and returns it. The separator or line end behind it
// remains.
QString TakeField(QStringView& text, QChar separator) {
  QString field;
  while (text.startsWith(kQuote)) {
    qsizetype end = text.indexOf(kQuote, 1);
    if (end < 0) end = text.size();
    field += text.sliced(1, end - 1);
    text = text.mid(end + 1);
    if (text.startsWith(kQuote)) field += kQuote;
  }
  qsizetype end = 0;
  while (end < text.size() && text[end] != separator && !IsLineEnd(text[end])) ++end;
  field += text.first(end);
  text = text.sliced(end);
  return field;
}

QVariant CellOf(const QString& field) {
  if (field.isEmpty()) return {};
  const qlonglong number = field.toLongLong();
  return QString::number(number) == field ? QVariant(number) : QVariant(field);
}

}  // namespace

TFileTables ReadCsvFile(const QString& fileName) {
  QFile file(fileName);
  if (!file.open(QIODevice::ReadOnly)) throw EDataSetError(fileName + ": " + file.errorString());
  const QByteArray bytes = file.readAll();
  const QString content = DecodeText(bytes, DetectEncoding(bytes));
  QStringView text = content;
  QChar separator = TakeSeparatorLine(text);
  if (separator.isNull()) separator = SeparatorOf(text);

  TRowCollector rows(QFileInfo(fileName).fileName());
  qsizetype column = 0;
  for (; !text.isEmpty(); text = text.mid(1)) {
    rows.SetCell(column++, CellOf(TakeField(text, separator)));
    if (text.startsWith(separator)) continue;
    rows.EndRow();
    column = 0;
  }
  TFileTable table = rows.Finish();
  table.HasTypes = false;
  return {table};
}

}  // namespace orv
