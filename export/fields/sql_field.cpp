#include "export/fields/sql_field.h"

#include <QRegularExpression>

#include "export/fields/references.h"
#include "model/document/datasources/connections.h"
#include "model/document/objects_db.h"

namespace orv {
namespace {

QString HiddenFieldCommand(const QString& name) {
  return FieldCommand('T', name) + kFormulaCoords + kInvisible;
}

QString WithoutOuterBlanks(QStringView text) {
  while (!text.isEmpty() && text.front() <= u' ') text = text.sliced(1);
  while (!text.isEmpty() && text.back() <= u' ') text.chop(1);
  return text.toString();
}

}  // namespace

TzelDBConnection* PrinterConnection(const TQLHelper& helper) {
  if (!helper.UsesDBConnector()) return nullptr;
  const TzelDBConnections& connections = helper.Label.GetDBConnections();
  TzelDBConnection* const active = connections.GetActiveConnection();
  return active ? active : &connections.GetItem(0);
}

void TQLSQLField::toQuillan(TzelDatasource& source) {
  const QString sql = FormatSQLString(WithParameters(source));
  AppendField(source.QuillanName(), FunctionCall(source.SQLLog() ? "SQLLOG" : "SQL", {sql}));
}

QString TQLSQLField::WithParameters(TzelDatasource& source) {
  QString sql = source.SQLText();
  TSuffix suffix;
  for (const TzelDBParameter& parameter : source.DBParameters().All()) {
    const QRegularExpression token(u':' + QRegularExpression::escape(parameter.Name) + "(?!\\w)",
                                   QRegularExpression::UseUnicodePropertiesOption);
    if (!sql.contains(token)) continue;
    QString field = parameter.Name;
    TZWDeShapeBase* const widget = FHelper.Label.WidgetList().FindWidgetByName(parameter.Name);
    const bool isNumeric = parameter.ParamType == TzelDBParameterType::zeldbpNumeric;
    if (IsSelection(FHelper, widget)) {
      field = suffix.Take(source.QuillanName());
      AppendField(field, SplitOfSelection(FHelper, *widget));
    } else if (widget && FHelper.SentObjects.contains(widget)) {
      field = ReferenceName(FHelper, *widget);
    } else if (widget) {
      // The printer does not know this value, for example the answer to a prompt on the computer.
      QString value = widget->GetText();
      if (!isNumeric) value.replace(u'\'', "''");
      field = suffix.Take(source.QuillanName());
      AppendField(field, Disarmed(value));
    }
    sql.replace(token, isNumeric ? u'{' + field + u'}' : "'{" + field + "}'");
  }
  return sql;
}

QString TQLSQLField::FormatSQLString(QString sql) {
  sql = WithoutOuterBlanks(sql.replace("\r\n", " ").replace(u'\r', u' ').replace(u'\n', u' '));
  if (!sql.contains(u'[') && !sql.contains(u']')) return sql;
  GenerateDummyVariables();
  return sql.replace(u'[', "{_O_Bracket}").replace(u']', "{_C_Bracket}");
}

// Defines fields that contain the brackets. The query refers to them, because a bracket itself
// would end the function.
void TQLSQLField::GenerateDummyVariables() {
  if (std::exchange(FDummyAlreadyGenerated, true)) return;
  FHelper.Builder().DeclareAt(TMark::EndHeaderIndex, HiddenFieldCommand("_C_Bracket"), u"]");
  FHelper.Builder().DeclareAt(TMark::EndHeaderIndex, HiddenFieldCommand("_O_Bracket"), u"[");
}

// Adds a field. Unlike other hidden fields, it is written into every element.
void TQLSQLField::AppendField(const QString& name, const QString& content) {
  FHelper.Builder().AppendLine(HiddenFieldCommand(name), content);
}

}  // namespace orv
