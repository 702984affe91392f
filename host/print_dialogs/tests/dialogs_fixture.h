// The fixture for tests of the dialogs around printing: settings, printers, a label with a
// database, and a host that has a data-source wizard and a stand-alone plug-in.
#pragma once

#include <QAction>

#include "common/testing/dialog_driver.h"
#include "host/settings/host_settings.h"
#include "model/devices/testing/devices_fixture.h"
#include "model/document/database/testing/sample_databases.h"
#include "model/document/datasources/connections.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/interfaces/device_services.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/printing/driver_stream.h"

namespace orv {

class TServicesForPrinting : public QObject,
                             public IZelDataSourceWizardServices,
                             public IZelDriverServices,
                             public IZelStandaloneQuillanServices {
  Q_OBJECT
  Q_INTERFACES(
      orv::IZelDataSourceWizardServices orv::IZelDriverServices orv::IZelStandaloneQuillanServices)

 public:
  TServicesForPrinting() { ApplicationServices = this; }
  ~TServicesForPrinting() override { ApplicationServices = nullptr; }

  void RegisterDataSourceWizard(QObject&, const QString&) override {}
  void UnRegisterDataSourceWizard(QObject&) override {}
  QObject* GetDataSourceWizard() const override { return ApplicationServices; }
  QString GetDataSourceWizardDescription() const override { return {}; }
  void RegisterDriver(QObject&, const QStringList&, const QString&) override {}
  void UnRegisterDriver(QObject&) override {}
  QObject* FindDeviceDriver(const QString&) const override { return WindowsDriver; }
  IZelSpoolerPlugin* FindSpooler(const QString&) const override { return nullptr; }
  bool DocumentTranslated(QObject&, std::unique_ptr<TzelDriverStream>, int) override {
    return false;
  }
  void RegisterStandalonePlugin(QObject&, const QString&) override {}
  void UnRegisterStandalonePlugin(QObject&) override {}
  QObject* GetStandalonePlugin() const override { return ApplicationServices; }
  QString GetStandalonePluginDescription() const override { return {}; }

  QObject* WindowsDriver = nullptr;
};

class PrintDialogsFixture : public DevicesFixture {
 protected:
  TzelDirectPrinterDevice& Install(const QString& name) {
    TzelDirectPrinterDevice& printer = New();
    printer.SetDeviceName(name);
    return printer;
  }

  TzelDatasource& Connect(const QString& sql = "SELECT * FROM items") {
    TzelDBConnection& connection = FLabel.GetDBConnections().Add();
    connection.SetConnectionString(FDatabase.ConnectionString());
    TzelDatasource& source = connection.Datasources().Add();
    source.SetSQLText(sql);
    source.Open();
    return source;
  }

  template <typename Widget>
  static Widget& Named(const QWidget& window, const char* name) {
    auto* const widget = window.findChild<Widget*>(name);
    if (!widget) throw std::runtime_error(std::string("Nothing is named ") + name);
    return *widget;
  }

  const testing::TSampleDatabase FDatabase{testing::TDatabaseKind::SQLite};
  TServicesForPrinting FServices;
  THostSettings FSettings;
  TzelDocument FDocument;
  TzelObjectsDB& FLabel = FDocument.ObjectsDB();
  QWidget FOwner;
};

}  // namespace orv
