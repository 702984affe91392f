// Fixture that runs the data-source wizard in the real host, with an SQLite file.
#pragma once

#include <QToolButton>

#include "model/document/database/testing/sample_databases.h"
#include "model/document/datasources/connections.h"
#include "model/document/objects_db.h"
#include "plugins/tools/data_source_wizard/data_source_plugin.h"
#include "plugins/tools/wizard_parts/testing/wizard_fixture.h"

namespace orv::testing {

class DataSourceWizard : public WizardTest<dbwizard::TzelDataSourceWizard> {
 protected:
  using WizardTest::WizardTest;

  TzelDBConnections& Connections() { return Label().GetDBConnections(); }
  TzelDBConnection& AddConnection(const QStringList& exportNames) {
    TzelDBConnection& connection = Label().CreateDBConnectionObject();
    connection.SetConnectionString(Database.ConnectionString());
    for (const QString& name : exportNames) {
      TzelDatasource& datasource = connection.Datasources().Add();
      datasource.SetQuillanName(name);
      datasource.SetSQLText("SELECT * FROM items");
    }
    return connection;
  }

  static void Press(const QWidget& window, const char* caption, int which = 0) {
    QList<QToolButton*> buttons = Shown<QToolButton>(window);
    buttons.removeIf([&](const QToolButton* button) { return button->text() != caption; });
    ASSERT_LT(which, buttons.size()) << caption;
    buttons[which]->click();
  }
  // Presses the button "..." with index `which`, and uses the dialog that opens.
  static void Browse(const QWidget& window, int which, const std::function<void(QDialog&)>& use) {
    UseDialog([&] { Press(window, "...", which); }, use);
  }
  // Chooses a text file for the first connection.
  static void ChooseTextFile(const QWidget& window, const QString& fileName) {
    Browse(window, 0, [&](QDialog& link) {
      Type(link, "Folder", fileName);
      link.accept();
    });
  }
  static void Answer(const std::function<void()>& cause, QMessageBox::StandardButton button) {
    UseDialog(cause,
              [=](QDialog& box) { dynamic_cast<QMessageBox&>(box).button(button)->click(); });
  }
  static void TickFirstTable(const QDialog& builder) {
    builder.findChild<QTreeWidget*>()->topLevelItem(0)->setCheckState(0, Qt::Checked);
  }

  const TSampleDatabase Database{TDatabaseKind::SQLite};
};

}  // namespace orv::testing
