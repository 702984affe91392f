// Workbooks that are ZIP files of XML parts: .xlsx and .xlsm.
#include <QDateTime>
#include <QDir>
#include <QHash>
#include <QRegularExpression>

#include "base/number_text.h"
#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "drawing/xml/xml_values.h"
#include "model/document/table_files/readers.h"
#include "model/document/table_files/workbook_dates.h"
#include "model/document/table_files/zip_archive.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

// Writers choose their own namespace prefixes.
std::string_view LocalName(std::string_view name) {
  return name.substr(name.find(':') + 1);
}

std::vector<pugi::xml_node> Children(pugi::xml_node parent, std::string_view name) {
  std::vector<pugi::xml_node> children;
  for (const pugi::xml_node child : parent) {
    if (LocalName(child.name()) == name) children.push_back(child);
  }
  return children;
}

pugi::xml_node Child(pugi::xml_node parent, std::string_view name) {
  return parent.find_child([&](pugi::xml_node child) { return LocalName(child.name()) == name; });
}

// Characters that XML cannot hold are written "_x000D_".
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

// A text is either one piece or runs of different looks.
QString RichText(pugi::xml_node node) {
  QString text = QString::fromUtf8(Child(node, "t").child_value());
  for (const pugi::xml_node run : Children(node, "r"))
    text += QString::fromUtf8(Child(run, "t").child_value());
  return Unescaped(text);
}

// The column of a reference such as "AB12", from 0; -1 without letters.
qsizetype ColumnOf(std::string_view reference) {
  qsizetype column = 0;
  for (const char letter : reference) {
    if (letter < 'A' || letter > 'Z' || column > kMostColumns) break;
    column = column * 26 + letter - 'A' + 1;
  }
  return column - 1;
}

class TXmlWorkbook {
 public:
  explicit TXmlWorkbook(const QString& fileName) : FFileName(fileName), FArchive(fileName) {}

  TFileTables Read() {
    if (FArchive.Read(u"xl/workbook.bin"_s)) {
      throw EDataSetError(
          Tr("Binary workbooks (.xlsb) cannot be read. Save the workbook as .xlsx."));
    }
    const pugi::xml_document workbook = Part(u"xl/workbook.xml"_s);
    const pugi::xml_node root = workbook.document_element();
    if (!root) ThrowUnreadable(FFileName);
    FCountsFrom1904 = Child(root, "workbookPr").attribute("date1904").as_bool();
    ReadSharedTexts();
    ReadStyles();

    QHash<QString, QString> partNames = ReadRelations();
    TFileTables tables;
    for (const pugi::xml_node sheet : Children(Child(root, "sheets"), "sheet")) {
      const pugi::xml_attribute id = sheet.find_attribute(
          [](pugi::xml_attribute attribute) { return LocalName(attribute.name()) == "id"; });
      const QString name = Unescaped(QString::fromUtf8(sheet.attribute("name").value()));
      tables.append(ReadSheet(name + u'$', partNames.take(QString::fromUtf8(id.value()))));
    }
    return tables;
  }

 private:
  // Empty for a part that is not there.
  pugi::xml_document Part(const QString& name) const {
    pugi::xml_document document;
    const std::optional<QByteArray> content = FArchive.Read(name);
    if (content && !xml::Parse(document, *content)) ThrowUnreadable(FFileName);
    return document;
  }

  QHash<QString, QString> ReadRelations() const {
    const pugi::xml_document part = Part(u"xl/_rels/workbook.xml.rels"_s);
    QHash<QString, QString> partNames;
    for (const pugi::xml_node relation : Children(part.document_element(), "Relationship")) {
      const QString target = QString::fromUtf8(relation.attribute("Target").value());
      partNames[QString::fromUtf8(relation.attribute("Id").value())] =
          target.startsWith(u'/') ? target.sliced(1) : QDir::cleanPath(u"xl/"_s + target);
    }
    return partNames;
  }

  void ReadSharedTexts() {
    const pugi::xml_document part = Part(u"xl/sharedStrings.xml"_s);
    for (const pugi::xml_node item : Children(part.document_element(), "si"))
      FSharedTexts.append(RichText(item));
  }

  void ReadStyles() {
    const pugi::xml_document part = Part(u"xl/styles.xml"_s);
    QHash<int, bool> ownFormats;
    for (const pugi::xml_node format :
         Children(Child(part.document_element(), "numFmts"), "numFmt")) {
      ownFormats[format.attribute("numFmtId").as_int()] =
          IsDateFormat(QString::fromUtf8(format.attribute("formatCode").value()));
    }
    for (const pugi::xml_node style : Children(Child(part.document_element(), "cellXfs"), "xf")) {
      const int number = style.attribute("numFmtId").as_int();
      FDateStyles.append(ownFormats.value(number, IsDateFormat(number)));
    }
  }

  TFileTable ReadSheet(const QString& name, const QString& partName) const {
    const pugi::xml_document part = Part(partName);
    if (!part.document_element()) ThrowUnreadable(FFileName);
    TRowCollector rows(name);
    for (const pugi::xml_node row : Children(Child(part.document_element(), "sheetData"), "row")) {
      qsizetype column = -1;
      for (const pugi::xml_node cell : Children(row, "c")) {
        column = std::max(column + 1, ColumnOf(cell.attribute("r").value()));
        rows.SetCell(column, ValueOf(cell));
      }
      rows.EndRow();
    }
    return rows.Finish();
  }

  // A formula's cell holds its last result.
  QVariant ValueOf(pugi::xml_node cell) const {
    const std::string_view type = cell.attribute("t").value();
    const pugi::xml_text value = Child(cell, "v").text();
    const auto text = [](const QString& text) { return text.isEmpty() ? QVariant() : text; };
    if (type == "inlineStr") return text(RichText(Child(cell, "is")));
    if (!value || type == "e") return {};
    if (type == "s") return text(FSharedTexts.value(value.as_int()));
    if (type == "str") return text(Unescaped(QString::fromUtf8(value.get())));
    if (type == "b") return value.as_bool();
    if (type == "d") return QDateTime::fromString(QString::fromUtf8(value.get()), Qt::ISODate);
    const std::optional<double> number = base::ParseReal(value.get());
    if (!number) return {};
    return FDateStyles.value(cell.attribute("s").as_int()) ? DateCell(*number, FCountsFrom1904)
                                                           : NumberCell(*number);
  }

  const QString FFileName;
  const TZipArchive FArchive;
  bool FCountsFrom1904 = false;
  QStringList FSharedTexts;
  QList<bool> FDateStyles;
};

}  // namespace

TFileTables ReadXmlWorkbook(const QString& fileName) {
  return TXmlWorkbook(fileName).Read();
}

}  // namespace orv
