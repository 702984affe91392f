// Connections and datasources as plain values, which the wizard edits in place of the document's.
#pragma once

#include <optional>
#include <vector>

#include "common/text/translate.h"
#include "model/document/datasources/connections.h"

namespace orv::dbwizard {

enum class TConnectionKind { OleDB, Connector, Excel, Access };

struct TDatasourceDraft {
  TzelDatasource* Original = nullptr;  // null for a new datasource
  QString Name;
  QString QuillanName;
  QString Summary = Tr("Description of the datasource");
  QString SQL;
  bool Enabled = true;
  bool SQLLog = false;
  // The query builder's design, as TQueryDesign stores it.
  QByteArray Layout;
  // The query's parameters, set once the query builder has been confirmed.
  std::optional<std::vector<TSqlParameter>> Parameters;
};

struct TConnectionDraft {
  TzelDBConnection* Original = nullptr;  // null for a new connection
  TConnectionKind Kind = TConnectionKind::OleDB;
  QString Name;
  QString ConnectionString;
  TLogin Login;
  bool LoginPrompt = false;
  std::pair<QChar, QChar> Delimiters{u'[', u']'};
  QString IPAddress;
  int IPPort = 1001;
  // The text file that the user has just chosen, which a new query begins with.
  QString ChosenTable;
  std::vector<TDatasourceDraft> Datasources;
};

std::vector<TConnectionDraft> LoadDrafts(TzelDBConnections& connections);

// Deletes the connections without a draft, stores the drafts and opens the connections. Errors are
// passed to the list's OnDBError. If the user cancels the opening of a connection, it is stored but
// stays closed.
void UpdateDBConnectInfos(TzelDBConnections& connections, std::vector<TConnectionDraft> drafts);

}  // namespace orv::dbwizard
