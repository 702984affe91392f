// Reads workbooks that are ZIP files with XML parts: .xlsx and .xlsm.
#include <QDateTime>
#include <QDir>
#include <QHash>
#include <QRegularExpression>
#include <QXmlStreamReader>

#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "model/document/table_files/readers.h"
#include "model/document/table_files/workbook_dates.h"
#include "model/document/table_files/zip_archive.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

// Decodes characters that XML cannot contain, such as "_x000D_".
QString Unescaped(const QString& text) {
  static const QRegularExpression escape(u"_x([0-9A-Fa-f]{4})_"_s);
  if (!text.contains(u"_x")) return text;
  QString result;
  qsizetype copied = 0;
  for (const QRegularExpressionMatch& match : escape.globalMatch(text)) {
    result += QStringView(text).sliced(copied, match.capturedStart() - copied);
    result += QChar(match.capturedView(1).toUShort(nullptr, 16));
    copied = match.capturedEnd();
  }
  return result + text.sliced(copied);
}

// Reads to the end of the element and returns its text, without that of its children.
QString TakeText(QXmlStreamReader& xml) {
  constexpr int kDeepest = 100;            // the reader stores the name of each open element
  constexpr qsizetype kLongest = 1 << 20;  // a cell has at most 32,767 characters
  QString text;
  for (int depth = 1; depth > 0 && !xml.atEnd();) {
    const QXmlStreamReader::TokenType token = xml.readNext();
    if (token == QXmlStreamReader::Characters && depth == 1) text += xml.text();
    if (token == QXmlStreamReader::StartElement) ++depth;
    if (token == QXmlStreamReader::EndElement) --depth;
    if (depth > kDeepest || text.size() > kLongest) xml.raiseError();
  }
  return text;
}

// Calls `take` for each child with this name. `take` must read to the end of the child.
void ForEach(QXmlStreamReader& xml, QStringView name, const auto& take) {
  while (xml.readNextStartElement()) {
    if (xml.name() == name)
      take();
    else
      TakeText(xml);
  }
}

// Reads a text. It is either a single piece or consists of several runs with their own formats.
QString TakeRichText(QXmlStreamReader& xml) {
  QString text;
  while (xml.readNextStartElement()) {
    if (xml.name() == u"t")
      text += TakeText(xml);
    else if (xml.name() == u"r")
      ForEach(xml, u"t", [&] { text += TakeText(xml); });
    else
      TakeText(xml);
  }
  return Unescaped(text);
}

bool IsTrue(QStringView value) {
  return value == u"1" || value == u"true";
}

// Returns the column of a reference such as "AB12", counted from 0, or -1 when there are no
// letters.
qsizetype ColumnOf(QStringView reference) {
  qsizetype column = 0;
  for (const QChar letter : reference) {
    if (letter < u'A' || letter > u'Z' || column > kMostColumns) break;
    column = column * 26 + letter.unicode() - u'A' + 1;
  }
  return column - 1;
}

// Parts are read as streams, since a small file can unpack to gigabytes.
class TXmlWorkbook {
 public:
  explicit TXmlWorkbook(const QString& fileName) : FFileName(fileName), FArchive(fileName) {}

  TFileTables Read() {
    if (FArchive.Open(u"xl/workbook.bin"_s)) {
      throw EDataSetError(
          Tr("Binary workbooks (.xlsb) cannot be read. Save the workbook as .xlsx."));
    }
    const QList<TSheet> sheets = ReadSheetList();
    ReadSharedTexts();
    ReadStyles();
    QHash<QString, QString> partNames = ReadRelations();
    TFileTables tables;
    for (const TSheet& sheet : sheets)
      tables.append(ReadSheet(sheet.Name + u'$', partNames.take(sheet.Id)));
    return tables;
  }

 private:
  struct TSheet {
    QString Name;
    QString Id;
  };

  // Calls `take` with a reader at the root element of a part. Returns false when the part does not
  // exist.
  bool ReadPart(const QString& name, const auto& take) const {
    const std::unique_ptr<QIODevice> part = FArchive.Open(name);
    if (!part) return false;
    QXmlStreamReader xml(part.get());
    if (xml.readNextStartElement()) take(xml);
    if (xml.hasError()) ThrowUnreadable(FFileName);
    return true;
  }

  QList<TSheet> ReadSheetList() {
    QList<TSheet> sheets;
    const bool isThere = ReadPart(u"xl/workbook.xml"_s, [&](QXmlStreamReader& xml) {
      while (xml.readNextStartElement()) {
        if (xml.name() == u"workbookPr")
          FCountsFrom1904 = IsTrue(xml.attributes().value("date1904"_L1));
        if (xml.name() != u"sheets") {
          TakeText(xml);
          continue;
        }
        ForEach(xml, u"sheet", [&] {
          TSheet sheet{Unescaped(xml.attributes().value("name"_L1).toString()), {}};
          // The prefix of the namespace is ignored, because programs can choose it freely.
          for (const QXmlStreamAttribute& attribute : xml.attributes())
            if (attribute.name() == u"id") sheet.Id = attribute.value().toString();
          sheets.append(sheet);
          TakeText(xml);
        });
      }
    });
    if (!isThere) ThrowUnreadable(FFileName);
    return sheets;
  }

  QHash<QString, QString> ReadRelations() const {
    QHash<QString, QString> partNames;
    ReadPart(u"xl/_rels/workbook.xml.rels"_s, [&](QXmlStreamReader& xml) {
      ForEach(xml, u"Relationship", [&] {
        const QString target = xml.attributes().value("Target"_L1).toString();
        partNames[xml.attributes().value("Id"_L1).toString()] =
            target.startsWith(u'/') ? target.sliced(1) : QDir::cleanPath(u"xl/"_s + target);
        TakeText(xml);
      });
    });
    return partNames;
  }

  void ReadSharedTexts() {
    ReadPart(u"xl/sharedStrings.xml"_s, [&](QXmlStreamReader& xml) {
      ForEach(xml, u"si", [&] { FSharedTexts.append(Kept(TakeRichText(xml))); });
    });
  }

  // Counts what texts take in memory, since a small file can unpack to any number of them.
  void CountTextBytes(qsizetype bytes) {
    constexpr qsizetype kMostBytes = 1 << 30;
    FTextBytes += bytes;
    if (FTextBytes > kMostBytes) ThrowTooLarge(QFileInfo(FFileName).fileName());
  }

  QString Kept(const QString& text) {
    constexpr qsizetype kBytesOfEmpty = 56;
    CountTextBytes(kBytesOfEmpty + 2 * text.size());
    return text;
  }

  // Cells share this text here, but not in the database that they are copied to.
  QString Shared(int index) {
    const QString text = FSharedTexts.value(index);
    CountTextBytes(2 * text.size());
    return text;
  }

  void ReadStyles() {
    QHash<int, bool> ownFormats;
    ReadPart(u"xl/styles.xml"_s, [&](QXmlStreamReader& xml) {
      while (xml.readNextStartElement()) {
        const bool areFormats = xml.name() == u"numFmts";
        if (!areFormats && xml.name() != u"cellXfs") {
          TakeText(xml);
          continue;
        }
        ForEach(xml, areFormats ? u"numFmt" : u"xf", [&] {
          const int number = xml.attributes().value("numFmtId"_L1).toInt();
          if (areFormats)
            ownFormats[number] = IsDateFormat(xml.attributes().value("formatCode"_L1).toString());
          else
            FDateStyles.append(ownFormats.value(number, IsDateFormat(number)));
          TakeText(xml);
        });
      }
    });
  }

  TFileTable ReadSheet(const QString& name, const QString& partName) {
    TRowCollector rows(name);
    const bool isThere = ReadPart(partName, [&](QXmlStreamReader& xml) {
      ForEach(xml, u"sheetData", [&] {
        ForEach(xml, u"row", [&] {
          qsizetype column = -1;
          ForEach(xml, u"c", [&] {
            column = std::max(column + 1, ColumnOf(xml.attributes().value("r"_L1)));
            rows.SetCell(column, TakeCell(xml));
            // Sheets can share a part, and so a small file could have any number of cells.
            if (++FCellCount > kMostCells) ThrowTooLarge(name);
          });
          rows.EndRow();
        });
      });
    });
    if (!isThere) ThrowUnreadable(FFileName);
    return rows.Finish();
  }

  // Reads the value of a cell. The cell of a formula holds its last result.
  QVariant TakeCell(QXmlStreamReader& xml) {
    const QString type = xml.attributes().value("t"_L1).toString();
    const int style = xml.attributes().value("s"_L1).toInt();
    QString value, inlineText;
    while (xml.readNextStartElement()) {
      if (xml.name() == u"is")
        inlineText = TakeRichText(xml);
      else if (xml.name() == u"v")
        value = TakeText(xml);
      else
        TakeText(xml);
    }
    const auto text = [](const QString& text) { return text.isEmpty() ? QVariant() : text; };
    if (type == u"inlineStr") return text(Kept(inlineText));
    if (value.isEmpty() || type == u"e") return {};
    if (type == u"s") return text(Shared(value.toInt()));
    if (type == u"str") return text(Kept(Unescaped(value)));
    if (type == u"b") return IsTrue(value);
    if (type == u"d") return QDateTime::fromString(value, Qt::ISODate);
    bool isNumber = false;
    const double number = value.toDouble(&isNumber);
    if (!isNumber) return {};
    return FDateStyles.value(style) ? DateCell(number, FCountsFrom1904) : NumberCell(number);
  }

  const QString FFileName;
  const TZipArchive FArchive;
  bool FCountsFrom1904 = false;
  qsizetype FCellCount = 0;
  qsizetype FTextBytes = 0;
  QStringList FSharedTexts;
  QList<bool> FDateStyles;
};

}  // namespace

TFileTables ReadXmlWorkbook(const QString& fileName) {
  return TXmlWorkbook(fileName).Read();
}

}  // namespace orv
