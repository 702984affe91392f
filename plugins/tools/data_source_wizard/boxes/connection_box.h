// One connection in the wizard: its name, the settings of its kind, and its datasources.
#pragma once

#include <QFrame>

#include "plugins/tools/data_source_wizard/boxes/datasource_row.h"

class QFormLayout;
class QLineEdit;
class QVBoxLayout;

namespace orv::dbwizard {

class TzelCustomConnectionBox;

// What a box gets from the page that it lies on.
struct TBoxContext {
  TzelObjectsDB& Label;
  QAction& AddConnection;
  std::function<void(TzelCustomConnectionBox&)> DeleteConnection;
};

class TzelCustomConnectionBox : public QFrame {
 public:
  // Adds a row. A new box has none, whatever datasources its draft holds.
  void AddDatasource(const TDatasourceDraft& draft);
  // The connection as the box shows it, including text that is still being typed.
  TConnectionDraft Draft();

 protected:
  TzelCustomConnectionBox(const TConnectionDraft& draft, const TBoxContext& context);

  // Brings the connection string up to date with the controls.
  virtual void Commit() {}
  void AddLoginGroup();
  void ShowLogin();

  TConnectionDraft FDraft;  // its datasources are with the rows
  QFormLayout* FSettings;

 private:
  TzelObjectsDB& FLabel;
  QVBoxLayout* FColumn;
  std::vector<TDatasourceRow*> FRows;
  QLineEdit* FUsernameEdit = nullptr;
  QLineEdit* FPasswordEdit = nullptr;
};

}  // namespace orv::dbwizard
