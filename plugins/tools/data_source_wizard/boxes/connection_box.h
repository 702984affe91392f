// A connection in the wizard: its name, the settings for its type, and its datasources.
#pragma once

#include <QFrame>

#include "plugins/tools/data_source_wizard/boxes/datasource_row.h"

class QFormLayout;
class QLineEdit;
class QVBoxLayout;

namespace orv::dbwizard {

class TzelCustomConnectionBox;

// The data that a page passes to its boxes.
struct TBoxContext {
  TzelObjectsDB& Label;
  QAction& AddConnection;
  std::function<void(TzelCustomConnectionBox&)> DeleteConnection;
};

class TzelCustomConnectionBox : public QFrame {
 public:
  // Adds a row. A new box has no rows, even if its draft contains datasources.
  void AddDatasource(const TDatasourceDraft& draft);
  // The connection as the box shows it, including text that is still being typed.
  TConnectionDraft Draft();

 protected:
  TzelCustomConnectionBox(const TConnectionDraft& draft, const TBoxContext& context);

  // Brings the connection string up to date with the controls.
  virtual void Commit() {}
  // Lets the datasources read another text file. If they read several, the user is told to replace
  // one.
  void ReadOtherFile(const QString& table);
  void AddLoginGroup();
  void ShowLogin();

  TConnectionDraft FDraft;  // without the datasources, which are in the rows
  QFormLayout* FSettings;

 private:
  TzelObjectsDB& FLabel;
  QVBoxLayout* FColumn;
  std::vector<TDatasourceRow*> FRows;
  QLineEdit* FUsernameEdit = nullptr;
  QLineEdit* FPasswordEdit = nullptr;
};

}  // namespace orv::dbwizard
