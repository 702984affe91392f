// Opens each window of the host and turns to each of its pages, in both languages.
#include "common/computer/system_folders.h"
#include "common/testing/dialog_driver.h"
#include "host/devices/configure_device.h"
#include "host/devices/peripherals/device_options_dialog.h"
#include "host/print_dialogs/prompts_dialog.h"
#include "host/progress/progress_form.h"
#include "host/start/first_start.h"
#include "host/tests/sample_plugins.h"
#include "model/devices/ports/port_registry.h"
#include "model/devices/testing/devices_fixture.h"
#include "model/document/prompts/prompt.h"
#include "packages/framework/testing/window_review.h"

namespace orv::testing {
namespace {

class Windows : public HostWithLabelsTest, public ::testing::WithParamInterface<const char*> {
 protected:
  Windows() {
    using enum TzelDevicePortType;
    InstallMissingFiles();
    QFile::remove(TzelSystemFolders().GetZelUserIniFilePath() + "zel_Plugins.xml");
    UseLanguage(Settings->Language = GetParam());
    QObject& editor = Add<TSampleEditor>();
    Add<TSampleDriver>();
    Host->Services().RegisterDesigner(editor, {});
    Host->Services().RegisterDataSourceWizard(editor, {});
    Host->Services().RegisterStandalonePlugin(editor, {});
    TzelRegisterPortTypes::RegisterPortType({zeldptTCP, zeldptFLTCPPort, zeldptDPLPort});
    Start();
    Settings->ExpertMode = true;
  }
  ~Windows() override { UseLanguage("en_US"); }

  TzelCustomDevice& Install(TzelDeviceType type, int model) {
    TzelCustomDevice& device = *Devices().New(type, model);
    device.SetDeviceName(device.GetDeviceModel());
    return device;
  }
  TzelDocument& OpenSample(const char* name) {
    return *Documents().LoadDocument(TzelSystemFolders().GetZelSamplePath() + name);
  }

  void Visit(const char* name, const std::function<void()>& open) {
    UseDialog(open, [&](QDialog& dialog) { LookAtPages(name, dialog); });
  }
};

TEST_P(Windows, FitASmallScreenAndCutNoText) {
  using enum TzelDeviceType;
  for (const auto& [name, type, model] : {std::tuple{"printer", zeldtDirectPrinter, kPlainModel},
                                          {"heads", zeldtDirectPrinter, kTwoSidedModel},
                                          {"fibre", zeldtFLLaser, kFibreLaserModel},
                                          {"diode", zeldtDPLLaser, kDiodeLaserModel}}) {
    TzelCustomDevice& device = Install(type, model);
    Visit(name, [&] { ConfigureDevice(Host.get(), *Settings, device, false); });
  }
  for (const auto& [option, model] :
       {std::pair{"Perforating cutter", kTextileModel}, {"Belt applicator", kPeelingModel}}) {
    TzelCustomDevice& printer = Install(zeldtDirectPrinter, model);
    UseDialog([&] { ConfigureDevice(Host.get(), *Settings, printer, false); },
              [&](QDialog& dialog) {
                auto& pages = *dialog.findChild<QTabWidget*>();
                pages.setCurrentIndex(pages.count() - 1);
                auto& list = *pages.currentWidget()->findChild<QComboBox*>();
                // The last, since the heading of its family may have the same text.
                list.setCurrentIndex(Items(list).lastIndexOf(Tr(option)));
                LookAt(option, dialog);
              });
  }
  UseDialog([&] { ShowDeviceOptions(Host.get(), nullptr, *Devices().GetDevice(2)); },
            [&](QDialog& dialog) {
              Choose(*dialog.findChild<QComboBox*>(), "Label marker");
              LookAt("marker", dialog);
            });

  TzelDocument& price = OpenSample("Price.zel");
  const auto prompts = price.ObjectsDB().WidgetList().GetPromptList();
  Visit("prompts", [&] { ShowPromptsDialog(*Host, *Settings, price, prompts, nullptr); });
  TzelDocument& shipping = OpenSample("Shipping.zel");
  TzelPrintQty qty;
  Visit("records", [&] { Host->ShowDBPrintDialog(shipping, qty); });
  for (const char* const name : {"actNewDoc", "actFileOpen", "actSaveAs", "actPrint", "actSendMail",
                                 "actPrintersList", "actAbout", "actAppSettings"})
    Visit(name, [&] { Host->Action(name).trigger(); });
  UseDialog([&] { Host->Action("actSaveToCF").trigger(); },
            [&](QDialog& dialog) {
              Click(dialog, "Generate replace template");
              for (const char* const target : {"Card reader", "File", "Printer", "Database"}) {
                Click(dialog, target);
                LookAt(QString("upload ") + target, dialog);
              }
            });
  TzelColorManagementProperties colors;
  QStringList customColors;
  UseDialog([&] { Host->Services().ShowColorManagementForm(colors, customColors); },
            [&](QDialog& dialog) {
              Click(dialog, "Help");
              LookAt("colors", dialog);
            });

  TfrmPrintProgress progress(Host.get(), {}, 100);
  progress.SetStatus(shipping.GetFilename());
  progress.SetMax(100);
  progress.show();
  LookAt("progress", progress);
}

INSTANTIATE_TEST_SUITE_P(In, Windows, ::testing::Values("en_US", "de_DE"));

}  // namespace
}  // namespace orv::testing
