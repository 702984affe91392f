// A datasource below its connection: name, SQL text and description.
#pragma once

#include <QWidget>

#include "plugins/tools/data_source_wizard/drafts/connection_draft.h"

namespace orv {

class TzelObjectsDB;

namespace dbwizard {

class TDatasourceRow : public QWidget {
 public:
  // `connection` returns the current settings of the connection. The query builder changes its
  // delimiters.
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
