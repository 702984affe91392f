// One datasource below its connection: name, SQL text and description.
#pragma once

#include <QWidget>

#include "plugins/tools/data_source_wizard/drafts/connection_draft.h"

namespace orv {

class TzelObjectsDB;

namespace dbwizard {

class TDatasourceRow : public QWidget {
 public:
  // `connection` gives the connection as it is now. The query builder sets its delimiters.
  TDatasourceRow(TDatasourceDraft draft, TzelObjectsDB& label,
                 std::function<TConnectionDraft&()> connection, bool hasSQLLog, QAction& remove);

  const TDatasourceDraft& Draft() const { return FDraft; }

 private:
  QString Caption() const;
  std::optional<QString> BuildQuery();

  TDatasourceDraft FDraft;
  TzelObjectsDB& FLabel;
  std::function<TConnectionDraft&()> FConnection;
};

}  // namespace dbwizard
}  // namespace orv
