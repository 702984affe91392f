// A query that the printer runs itself, as a hidden field from which others take their columns.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelDBConnection;
class TzelDatasource;

// The label's database connection whose queries the printer runs; null for none.
TzelDBConnection* PrinterConnection(const TQLHelper& helper);

class TQLSQLField {
 public:
  explicit TQLSQLField(TQLHelper& helper) : FHelper(helper) {}

  // Has to be called at the start of each element.
  void Reset() { FDummyAlreadyGenerated = false; }
  void toQuillan(TzelDatasource& source);

 private:
  QString WithParameters(TzelDatasource& source);
  QString FormatSQLString(QString sql);
  void GenerateDummyVariables();
  void AppendField(const QString& name, const QString& content);

  TQLHelper& FHelper;
  bool FDummyAlreadyGenerated = false;
};

}  // namespace orv
