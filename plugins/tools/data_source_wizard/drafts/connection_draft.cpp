#include "plugins/tools/data_source_wizard/drafts/connection_draft.h"

#include <QSet>
#include <algorithm>

#include "container/datasets/sql_parameters.h"
#include "plugins/tools/data_source_wizard/query/query_design.h"

namespace orv::dbwizard {

using enum TConnectionKind;
using enum TzelKindOfConnectionProperty;
using enum TzelKindOfDBSource;

namespace {

TConnectionKind KindOf(const TzelDBConnection& connection) {
  if (connection.KindOfConnection() == zelkofDBConnector) return Connector;
  if (connection.ConnectionProperty == zelkokpExcel) return Excel;
  return connection.ConnectionProperty == zelkokpAccess ? Access : OleDB;
}

// Gives names to datasources that have none for the export: "DS" and their position, or the next
// free number.
void GiveQuillanNames(std::vector<TConnectionDraft>& drafts) {
  QSet<QString> used;
  for (const TConnectionDraft& connection : drafts)
    for (const TDatasourceDraft& row : connection.Datasources) used += row.QuillanName.toUpper();
  for (TConnectionDraft& connection : drafts) {
    int position = 0;
    for (TDatasourceDraft& row : connection.Datasources) {
      for (int number = ++position; row.QuillanName.isEmpty(); ++number) {
        const QString name = "DS" + QString::number(number);
        if (!used.contains(name)) row.QuillanName = name;
        used += name;
      }
    }
  }
}

template <typename Collection, typename Draft>
void DeleteThoseWithoutDraft(Collection& items, const std::vector<Draft>& drafts) {
  for (int i = items.Count() - 1; i >= 0; --i)
    if (std::ranges::count(drafts, &items.GetItem(i), &Draft::Original) == 0) items.Delete(i);
}

// Sets the types of the query's parameters to those of the fields that they are compared with. If
// the user has typed the query, the types are only known after running it.
void GiveTypes(TzelDatasource& datasource) {
  TzelDBParameters& parameters = datasource.DBParameters();
  bool isNews = false;
  for (TzelDBParameter& parameter : parameters.All()) {
    if (parameter.FieldType != 0 || parameter.ParamType != TzelDBParameterType::zeldbpString)
      continue;
    const QString compared = ComparedField(datasource.SQLText(), parameter.Name);
    const TField* const field = datasource.Dataset().FindField(compared.section(u'.', -1));
    if (!field || field->DataType().id() == QMetaType::QString) continue;
    parameter.SetComparedType(field->DataType());
    isNews = true;
  }
  if (isNews) parameters.OnValueChange();
}

void Write(const TDatasourceDraft& draft, TzelDatasource& datasource) {
  if (draft.Parameters || draft.SQL != datasource.SQLText() ||
      draft.SQLLog != datasource.SQLLog()) {
    // An open datasource would immediately run the new query, although its parameters are not set
    // yet.
    datasource.Close();
    datasource.SetSQLText(draft.SQL);
    if (draft.Parameters) datasource.DBParameters().Assign(*draft.Parameters);
    // Adds the missing parameters of a query that the user has typed. Without them, the query would
    // not use the values of label objects.
    for (const QString& name : ParseSqlParameters(draft.SQL).Parameters)
      if (!datasource.DBParameters().ParamByName(name)) datasource.DBParameters().Add().Name = name;
    datasource.DatasourceTemplate = draft.Layout;
    datasource.InternalChanged();
  }
  datasource.SetDatasourceName(draft.Name);
  datasource.SetSummary(draft.Summary);
  datasource.SetEnabled(draft.Enabled);
  datasource.SetSQLLog(draft.SQLLog);
  datasource.SetQuillanName(draft.QuillanName);
}

void Write(const TConnectionDraft& draft, TzelDBConnection& connection) {
  connection.SetKindOfConnection(draft.Kind == Connector ? zelkofDBConnector : zelkofOleDB);
  connection.ConnectionProperty = draft.Kind == Excel    ? zelkokpExcel
                                  : draft.Kind == Access ? zelkokpAccess
                                                         : zelkokpGeneric;
  connection.SetConnectionName(draft.Name);
  if (draft.ConnectionString != connection.ConnectionString() ||
      draft.Login.User != connection.User() || draft.Login.Password != connection.Password() ||
      draft.LoginPrompt != connection.LoginPrompt()) {
    // Disconnects first. Otherwise, it would connect with the new string, but the old login.
    connection.Disconnect();
    connection.SetConnectionString(draft.ConnectionString);
    connection.SetLoginPrompt(draft.LoginPrompt);
    connection.SetUser(draft.Login.User);
    connection.SetPassword(draft.Login.Password);
  }
  connection.GetADOConnection().Agree();
  connection.SetNameDelimiterStartChar(draft.Delimiters.first);
  connection.SetNameDelimiterEndChar(draft.Delimiters.second);
  if (draft.IPAddress != connection.DBCIPAddress || draft.IPPort != connection.DBCIPPort) {
    connection.DBCIPAddress = draft.IPAddress;
    connection.DBCIPPort = draft.IPPort;
    connection.InternalChanged();
  }
  TzelDataSources& datasources = connection.Datasources();
  DeleteThoseWithoutDraft(datasources, draft.Datasources);
  for (const TDatasourceDraft& row : draft.Datasources)
    Write(row, row.Original ? *row.Original : datasources.Add());
}

}  // namespace

std::vector<TConnectionDraft> LoadDrafts(TzelDBConnections& connections) {
  std::vector<TConnectionDraft> drafts;
  for (TzelDBConnection& connection : connections.All()) {
    drafts.push_back(
        {.Original = &connection,
         .Kind = KindOf(connection),
         .Name = connection.ConnectionName(),
         .ConnectionString = connection.ConnectionString(),
         .Login = {connection.User(), connection.Password()},
         .LoginPrompt = connection.LoginPrompt(),
         .Delimiters = {connection.NameDelimiterStartChar(), connection.NameDelimiterEndChar()},
         .IPAddress = connection.DBCIPAddress,
         .IPPort = connection.DBCIPPort});
    for (TzelDatasource& datasource : connection.Datasources().All()) {
      drafts.back().Datasources.push_back(
          {.Original = &datasource,
           .Name = datasource.DatasourceName(),
           .QuillanName = datasource.QuillanName(),
           .Summary = datasource.Summary(),
           .SQL = datasource.SQLText(),
           .Enabled = datasource.Enabled(),
           .SQLLog = datasource.SQLLog() && KindOf(connection) == Connector,
           .Layout = datasource.DatasourceTemplate});
    }
  }
  GiveQuillanNames(drafts);
  return drafts;
}

void UpdateDBConnectInfos(TzelDBConnections& connections, std::vector<TConnectionDraft> drafts) {
  GiveQuillanNames(drafts);
  DeleteThoseWithoutDraft(connections, drafts);
  std::vector<TzelDatasource*> changed;
  for (const TConnectionDraft& draft : drafts) {
    TzelDBConnection& connection = draft.Original ? *draft.Original : connections.Add();
    Write(draft, connection);
    for (TzelDatasource& datasource : connection.Datasources().All())
      if (!datasource.Dataset().Active()) changed.push_back(&datasource);
    connection.CheckForDependencies();
  }
  // The connections are opened last, because the windows show the document while the program waits
  // for a database.
  connections.Connect(true);
  for (TzelDatasource* const datasource : changed) GiveTypes(*datasource);
}

}  // namespace orv::dbwizard
