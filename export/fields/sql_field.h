// A query that the printer executes itself. It is a hidden field, and other fields extract their
// columns from it.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelDBConnection;
class TzelDatasource;

// Returns the label's database connection for queries of the printer, or null if there is none.
TzelDBConnection* PrinterConnection(const TQLHelper& helper);

class TQLSQLField {
 public:
  explicit TQLSQLField(TQLHelper& helper) : FHelper(helper) {}

  // Must be called at the beginning of each element.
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
