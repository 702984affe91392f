#include "host/devices/list/devices_list_dialog.h"
#include "host/devices/list/model_picker.h"
#include "host/devices/tests/device_dialogs_fixture.h"
#include "host/devices/tree/installed_devices.h"
#include "host/testing/broadcast_log.h"
#include "model/devices/ports/tcp_port.h"

namespace orv {
namespace {

using ::testing::ElementsAre;
using enum TDevicesPage;

class DevicesList : public DeviceDialogsFixture {
 protected:
  DevicesList() { FDocument.SetDevicesDBConnection(kDevicesConnection); }

  void Show(TzelDevices* document, TDevicesPage page, const std::function<void(QDialog&)>& use) {
    const auto addToDocument = [this](TzelCustomDevice& device) {
      FOffered += device.DeviceName();
    };
    UseDialog(
        [&] {
          ShowDevicesList(nullptr, FSettings, {FDevices, document, page, addToDocument});
        },
        use);
  }

  static void Add(TzelDevices& devices, const QStringList& names) {
    for (const QString& name : names)
      devices.New(TzelDeviceType::zeldtDirectPrinter, kPlainModel)->SetDeviceName(name);
  }

  static QStringList Names(const TzelDevices& devices) {
    QStringList names;
    for (const auto& device : devices.List()) names += device->DeviceName();
    return names;
  }

  static QTreeWidget& Tree(QDialog& dialog) {
    return dialog.findChild<TframeInstalledDevices*>()->Tree();
  }

  static void Rename(QDialog& dialog, const QString& name, const QString& newName) {
    SelectRow(Tree(dialog), name);
    Click(dialog, "Rename device");
    auto* const editor = Tree(dialog).findChildren<QLineEdit*>().last();
    editor->setText(newName);
    QTest::keyClick(editor, Qt::Key_Return);
    QCoreApplication::processEvents();
  }

  TzelDevices FDocument;
  QStringList FOffered;
};

TEST_F(DevicesList, InstallsANetworkPrinter) {
  Add(FDevices, {"ORV T104/300"});
  const TBroadcastLog messages;
  Show(nullptr, SystemDevices, [](QDialog& dialog) {
    EXPECT_FALSE(Control(dialog, "Install selected device").isEnabled());
    auto& models = *dialog.findChild<TModelPicker*>()->findChild<QTreeWidget*>();
    SelectRow(models, "ORV T104/300");
    models.setFocus();
    UseDialog([&] { QTest::keyClick(&models, Qt::Key_Return); },
              [](QDialog& setup) {
                EXPECT_TRUE(Control(setup, "IP address").isVisible());
                Type(setup, "IP address", "127.0.0.1");
                setup.accept();
              });
    dialog.accept();
  });
  ASSERT_THAT(Names(FDevices), ElementsAre("ORV T104/300", "ORV T104/300 (2)"));
  const auto& printer = dynamic_cast<TzelDirectPrinterDevice&>(*FDevices.GetDevice(1));
  EXPECT_EQ(printer.ModelID(), kPlainModel);
  EXPECT_EQ(printer.PrintSpeed(), 100);
  EXPECT_EQ(dynamic_cast<TzelTCPDevicePort&>(*printer.Port()).IPAddr(), "127.0.0.1");
  EXPECT_THAT(FOffered, ElementsAre("ORV T104/300 (2)"));
  EXPECT_THAT(messages.Values(WM_PRINTERSETTINGSCHANGED), ElementsAre(2));
}

TEST_F(DevicesList, RemovesAndRenamesOnlyOnOK) {
  Add(FDevices, {"A", "B", "C"});
  const auto edit = [](QDialog& dialog) {
    SelectRow(Tree(dialog), "A");
    Click(dialog, "Remove device");
    Rename(dialog, "B", "C");
    Rename(dialog, "B", " ");
    Rename(dialog, "C", "A");
    EXPECT_THAT(Rows(Tree(dialog)), ElementsAre("Native devices", "B", "A"));
  };
  Show(nullptr, SystemDevices, edit);
  EXPECT_THAT(Names(FDevices), ElementsAre("A", "B", "C"));
  Show(nullptr, SystemDevices, [&](QDialog& dialog) {
    edit(dialog);
    dialog.accept();
  });
  EXPECT_THAT(Names(FDevices), ElementsAre("B", "A"));
  EXPECT_THAT(FOffered, ElementsAre("A"));
}

TEST_F(DevicesList, TheDocumentsCurrentDeviceStaysCurrent) {
  Add(FDocument, {"A", "B", "C"});
  FDocument.SetCurrentDeviceIndex(1);
  const TBroadcastLog messages;
  Show(&FDocument, DocumentDevices, [](QDialog& dialog) {
    SelectRow(Tree(dialog), "A");
    Click(dialog, "Remove device");
    dialog.accept();
  });
  EXPECT_THAT(Names(FDocument), ElementsAre("B", "C"));
  EXPECT_EQ(FDocument.GetCurrentDevice()->DeviceName(), "B");
  EXPECT_THAT(messages.Values(WM_PRINTERSETTINGSCHANGED), ElementsAre());
}

TEST_F(DevicesList, ShowsThePagesThatTheModeAllows) {
  const QString system = "System devices", document = "Document devices";
  TzelDevices empty;
  Add(FDocument, {"A"});
  const struct {
    bool IsExpert;
    TzelDevices* Document;
    TDevicesPage Page;
    QStringList Tabs;
    int Active;
  } cases[] = {{false, nullptr, SystemDevices, {system}, 0},
               {false, &empty, DocumentDevices, {document}, 0},
               {false, &FDocument, SystemDevices, {system, document}, 0},
               {true, &empty, DocumentDevices, {system}, 0},
               {true, &FDocument, DocumentDevices, {system, document}, 1}};
  for (const auto& row : cases) {
    FSettings.ExpertMode = row.IsExpert;
    Show(row.Document, row.Page, [&](QDialog& dialog) {
      EXPECT_EQ(Tabs(dialog), row.Tabs);
      EXPECT_EQ(dialog.findChild<QTabWidget*>()->currentIndex(), row.Active);
    });
  }
}

}  // namespace
}  // namespace orv
