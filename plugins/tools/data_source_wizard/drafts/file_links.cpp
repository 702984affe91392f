#include "plugins/tools/data_source_wizard/drafts/file_links.h"

#include <QFileInfo>
#include <QRegularExpression>

#include "common/errors.h"
#include "common/text/translate.h"
#include "model/document/database/connection_string.h"

namespace orv::dbwizard {

using namespace Qt::StringLiterals;

namespace {

constexpr char kJet[] = "Microsoft.Jet.OLEDB.4.0";
constexpr const char* kAceVersions[] = {"Microsoft.ACE.OLEDB.15.0", "Microsoft.ACE.OLEDB.14.0",
                                        "Microsoft.ACE.OLEDB.12.0"};
// Both providers are implemented with Qt's SQLite driver.
constexpr char kEngineAddress[] = "https://doc.qt.io/qt-6/sql-driver.html";

QString ChooseProvider(const QStringList& installed, bool isOldFormat) {
  for (const char* const ace : kAceVersions)
    if (installed.contains(ace)) return ace;
  if (isOldFormat && installed.contains(kJet)) return kJet;
  throw Ezel((isOldFormat ? Tr("Jet4 OLEDB engine needed for this, check at ")
                          : Tr("ACE OLEDB 12 engine needed for this, check at ")) +
             kEngineAddress);
}

QString Quoted(QString value) {
  static const QRegularExpression special(uR"([;"']|^[\s{]|\s$)"_s);
  return value.contains(special) ? u'"' + value.replace(u'"', u"\"\""_s) + u'"' : value;
}

QString ExtensionOf(const QString& fileName) {
  return QFileInfo(fileName).suffix().toLower();
}

}  // namespace

TExcelLink TExcelLink::Read(const QString& connectionString) {
  const TConnectionString keys(connectionString);
  const QString extended = keys.Value(u"Extended Properties");
  if (extended.isEmpty()) return {keys.Value(u"Data Source")};
  const TConnectionString properties(extended);
  const QString header = properties.Value(u"HDR");
  return {keys.Value(u"Data Source"),
          header.isEmpty() || header.compare(u"Yes", Qt::CaseInsensitive) == 0,
          properties.Value(u"IMEX") == u"1"};
}

QString TExcelLink::CreateConnectionString(const QStringList& providers) const {
  const QString extension = ExtensionOf(FileName);
  const bool isOldFormat = extension == u"xls";
  const QString type = isOldFormat            ? u"Excel 8.0"_s
                       : extension == u"xlsb" ? u"Excel 12.0"_s
                       : extension == u"xlsm" ? u"Excel 12.0 Macro"_s
                                              : u"Excel 12.0 Xml"_s;
  const QString header = FirstRowHasNames ? u"Yes"_s : u"No"_s;
  return QStringLiteral(
             "Provider=%1;Data Source=%2;Mode=Read;"
             "Extended Properties=\"%3;HDR=%4;IMEX=%5;READONLY=True\";Persist Security Info=False")
      .arg(ChooseProvider(providers, isOldFormat), Quoted(FileName), type,
           isOldFormat ? header.toUpper() : header, QString::number(DataAsText));
}

TAccessLink TAccessLink::Read(const QString& connectionString) {
  const TConnectionString keys(connectionString);
  return {keys.Value(u"Data Source"), keys.Value(u"Jet OLEDB:System Database"),
          keys.Value(u"Jet OLEDB:Database Password")};
}

QString TAccessLink::CreateConnectionString(const QStringList& providers) const {
  QString text;
  if (const QString extension = ExtensionOf(FileName);
      extension == u"accdb" || extension == u"mdb") {
    const QString provider = ChooseProvider(providers, extension == u"mdb");
    text = u"Provider=%1;Data Source=%2;"_s.arg(provider, Quoted(FileName));
    if (provider != kJet)
      text += u"Persist Security Info=False;"_s;
    else if (!SystemDatabase.isEmpty())
      text += u"Jet OLEDB:System Database=%1;"_s.arg(Quoted(SystemDatabase));
  }
  if (!Password.isEmpty()) text += u"Jet OLEDB:Database Password=%1;"_s.arg(Quoted(Password));
  return text;
}

}  // namespace orv::dbwizard
