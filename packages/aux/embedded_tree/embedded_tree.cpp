#include "packages/aux/embedded_tree/embedded_tree.h"

#include <QSqlDatabase>

#include "common/errors.h"
#include "common/text/translate.h"
#include "container/datasets/client_data_set.h"
#include "container/datasets/sql_data_set.h"

namespace orv {

void TDTACRTree::CreateCloneDataSet() {
  const auto* const source = dynamic_cast<TSqlDataSet*>(DataSource()->DataSet());
  if (!source || QSqlDatabase::database(source->ConnectionName(), false).driverName() != u"QSQLITE")
    throw Ezel(Tr("DataSource Dataset is not TCustomADODataSet"));
  auto clone = std::make_unique<TClientDataSet>();
  clone->SetName(source->Name());
  clone->CloneCursor(*source);
  FCloneDataSet = std::move(clone);
}

}  // namespace orv
