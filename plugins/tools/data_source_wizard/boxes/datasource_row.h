// A datasource below its connection: name, SQL text and description.
#pragma once

#include <QWidget>

#include "plugins/tools/data_source_wizard/drafts/connection_draft.h"

namespace orv {

class TzelButtonEdit;
class TzelObjectsDB;

namespace dbwizard {

class TDatasourceRow : public QWidget {
 public:
  // `connection` returns the current settings of the connection. The query builder changes its
  // delimiters.
  TDatasourceRow(TDatasourceDraft draft, TzelObjectsDB& label,
                 std::function<TConnectionDraft&()> connection, bool hasSQLLog, QAction& remove);

  const TDatasourceDraft& Draft() const { return FDraft; }
  // The text files that the query reads. The same one may be listed repeatedly.
  QStringList TextFiles() const;
  void ReplaceTextFile(const QString& present, const QString& table);

 private:
  QString Caption() const;
  std::optional<QString> BuildQuery();

  TDatasourceDraft FDraft;
  TzelObjectsDB& FLabel;
  std::function<TConnectionDraft&()> FConnection;
  TzelButtonEdit* FQuery;
};

}  // namespace dbwizard
}  // namespace orv
