// Opens each window of the host and turns to each of its pages, in both languages.
#include <QMenu>
#include <QPushButton>

#include "base/safe_file.h"
#include "common/computer/system_folders.h"
#include "common/files/host_path.h"
#include "common/testing/dialog_driver.h"
#include "container/password_dialog.h"
#include "host/devices/configure_device.h"
#include "host/devices/lasers/node_search.h"
#include "host/devices/peripherals/device_options_dialog.h"
#include "host/print_dialogs/prompts_dialog.h"
#include "host/progress/progress_form.h"
#include "host/start/first_start.h"
#include "host/start/splash_screen.h"
#include "host/tests/sample_plugins.h"
#include "model/devices/ports/port_registry.h"
#include "model/devices/system_printer/gdi_printer.h"
#include "model/devices/testing/devices_fixture.h"
#include "model/devices/testing/private_cups.h"
#include "model/document/prompts/prompt.h"
#include "packages/framework/controls/color_selector.h"
#include "packages/framework/controls/file_choosers.h"
#include "packages/framework/ribbon/ribbon.h"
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
    Add<TSampleImport>();
    Host->Services().RegisterDesigner(editor, {});
    Host->Services().RegisterDataSourceWizard(editor, {});
    Host->Services().RegisterStandalonePlugin(editor, {});
    TzelRegisterPortTypes::RegisterPortType(
        {zeldptTCP, zeldptUSB, zeldptSerial, zeldptParallel, zeldptFLTCPPort, zeldptDPLPort});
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
  static void LookAtMenu(const char* name, QMenu& menu) {
    menu.popup({});
    LookAt(name, menu);
    menu.close();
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
                // The last entry with this text is the option itself, because the heading of its
                // family may have the same text.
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
  UseDialog([&] { Host->Action("actNewDoc").trigger(); },
            [](QDialog& wizard) {
              LookAt("wizard", wizard);
              Click(wizard, "Next");
              LookAt("layout", wizard);
              Click(wizard, "Previous");
              Click(wizard, "New label from existing format");
              Click(wizard, "Next");
              SelectRow(*wizard.findChild<QTreeWidget*>(), Tr("40 x 30 mm (2 across)"));
              LookAt("stocks", wizard);
            });
  // The print dialog is created only once, so it has to follow a change of the language.
  const QString language = GetCurrentLanguage();
  UseLanguage(language == "en_US" ? "de_DE" : "en_US");
  UseDialog([&] { Host->Action("actPrint").trigger(); }, &QDialog::reject);
  UseLanguage(language);
  for (const char* const name : {"actFileOpen", "actSaveAs", "actPrint", "actSendMail",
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

  TzelColorSelector color;
  LookAtMenu("color", *color.menu());
  Visit("palette", [&] { color.menu()->actions().back()->trigger(); });
  Visit("password", [] { AskEntryPassword("LayoutDef.lyd", {}); });
  const PrivateCups cups;
  QByteArray mode;
  Visit("system printer", [&] { SetupGDIPrinter(Host.get(), PrivateCups::kQueue, mode, {}); });
  Visit("folder", [&] { ChooseFolder(*Host, {}); });

  TfrmPrintProgress progress(Host.get(), {}, 100);
  progress.SetStatus(shipping.GetFilename());
  progress.SetMax(100);
  progress.show();
  LookAt("progress", progress);
}

TEST_P(Windows, SayWhatTheUserWaitsFor) {
  TfrmSplashScreen splash;
  splash.show();
  splash.ShowModule("Quillan Communication Kernel 4.0.0.0");
  LookAt("splash", splash);

  struct TSilentLec : TLec {
    void AttachBroadcast(const QString&) override {}
    QByteArray GetNodeList() override { return {}; }
    void ReleaseBroadcast() override {}
  };
  Visit("search", [&] {
    SearchLecNodes(Host.get(), {std::make_unique<TSilentLec>, "10.0.0.1", std::chrono::seconds(9)});
  });
}

TEST_P(Windows, ShowEachKindOfPort) {
  TzelCustomDevice& printer = Install(TzelDeviceType::zeldtDirectPrinter, kPlainModel);
  const auto visit = [&](const char* kind, const auto& look) {
    UseDialog([&] { ConfigureDevice(Host.get(), *Settings, printer, false); },
              [&](QDialog& dialog) {
                dialog.findChild<QTabWidget*>()->setCurrentIndex(1);
                look(dialog, [&] { Choose(dialog, "Type", kind); });
              });
  };
  visit("zeldptUSB", [](QDialog&, const auto& choose) {
    UseDialog(choose, [](QDialog& box) { LookAt("no usb", box); });
  });
  base::WriteFileSafely(Root / "devices.ini",
                        "[Devices]\nCOM1=/dev/null\nLPT1=/dev/null\n"
                        "USB#VID_0985&PID_0001#A=/dev/zero\n");
  for (const char* const kind : {"zeldptUSB", "zeldptSerial", "zeldptParallel"}) {
    visit(kind, [&](QDialog& dialog, const auto& choose) {
      choose();
      LookAt(kind, dialog);
    });
  }
}

TEST_P(Windows, GroupAndFilterRecords) {
  TzelDocument& shipping = OpenSample("Shipping.zel");
  TzelPrintQty qty;
  UseDialog([&] { Host->ShowDBPrintDialog(shipping, qty); },
            [](QDialog& dialog) {
              const auto act = [&](const char* name) -> QAction& {
                return *dialog.findChild<QAction*>(name);
              };
              act("actSelectAll").trigger();
              act("actShowGroupPanel").trigger();
              auto& fields = *dialog.findChild<QMenu*>("mnuGroupBy");
              emit fields.aboutToShow();
              LookAtMenu("group by", fields);
              fields.actions()[5]->trigger();
              LookAt("groups", dialog);
            });
}

TEST_P(Windows, OfTheHostItself) {
  const auto alert = [&](const char* text, TAlertKind kind) {
    Host->ShowDesktopAlert(nullptr, Tr(text), {}, kind, std::chrono::minutes(1), false);
  };
  Host->showNormal();
  Host->resize(1200, 640);
  OpenSample("Price.zel");
  LookAt("host", *Host);
  Host->resize(420, 400);
  LookAt("narrow", *Host);
  for (auto* const button : Host->findChildren<QToolButton*>()) {
    if (!button->isVisible() || !button->text().endsWith(u'▾')) continue;
    button->click();
    LookAt("folded " + button->text().section('\n', 0, 0), *QApplication::activePopupWidget());
    QApplication::activePopupWidget()->close();
  }
  Host->resize(1200, 640);
  alert("Label transferred to file", TAlertKind::Information);
  alert("There is no label to print. Check the quantity and the choice of records.",
        TAlertKind::LongWarning);
  alert("The laser marking application is not available on this system", TAlertKind::LongError);
  LookAt("alerts", *Host);
  for (auto* const menu : Host->findChildren<QMenu*>()) {
    if (menu->actions().isEmpty()) continue;
    LookAtMenu(qPrintable("menu " + menu->actions().front()->objectName()), *menu);
  }
}

TEST_P(Windows, WithMessages) {
  const auto look = [](const char* name) {
    return [name](QDialog& box) {
      for (auto* const button : box.findChildren<QPushButton*>())
        if (button->text().endsWith("...")) button->click();
      LookAt(name, box);
    };
  };
  base::WriteFileSafely(Root / "broken.zel", "no label");
  UseDialog([&] { Documents().LoadDocument("/missing/Price.zel"); }, look("no file"));
  UseDialog([&] { Documents().LoadDocument(FromHostPath(Root / "broken.zel")); }, look("broken"));
  UseDialog(
      [&] {
        for (const char* const name : {"Name", "Street", "Town", "Country", "Price"})
          PostMessage(Host.get(), {WM_HOSTSHOWWARNING, TTaskMsgRec{Tr("Error during loading"),
                                                                   QString(name) + ".zel"}});
      },
      look("warnings"));
  OpenSample("Price.zel");
  TDialogAnswers answers;  // answers the print dialog that opens next
  answers.Add(look("no printer"));
  Host->Action("actPrint").trigger();
}

INSTANTIATE_TEST_SUITE_P(In, Windows, ::testing::Values("en_US", "de_DE"));

}  // namespace
}  // namespace orv::testing
