// Opens each window of the host and turns to each of its pages, in both languages. With
// ORV_PICTURES naming a folder it saves their pictures there, in each style.
#include <QFileDialog>
#include <QStackedWidget>
#include <QTabBar>
#include <QToolButton>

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

namespace orv::testing {
namespace {

const QString kPictures = qEnvironmentVariable("ORV_PICTURES");
// What a screen of 1280 by 720 pixels leaves inside a window's frame.
constexpr QSize kRoom(1270, 660);

bool IsCut(const QWidget& control) {
  if (const auto* const label = qobject_cast<const QLabel*>(&control)) {
    return label->wordWrap() ? label->heightForWidth(label->width()) > label->height()
                             : label->sizeHint().width() > label->width();
  }
  const bool hasText =
      qobject_cast<const QTabBar*>(&control) || (qobject_cast<const QAbstractButton*>(&control) &&
                                                 !qobject_cast<const QToolButton*>(&control));
  return hasText && control.sizeHint().width() > control.width();
}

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
    UseDialog(open, [&](QDialog& dialog) { Walk(name, dialog, dialog); });
  }
  // Through the pages of the outermost pager in `part`, and theirs.
  void Walk(const QString& name, QWidget& window, QWidget& part) {
    auto* const pages = part.findChild<QStackedWidget*>();
    if (!pages || qobject_cast<QFileDialog*>(&window)) return Look(name, window);
    auto* const tabs = qobject_cast<QTabWidget*>(pages->parent());
    for (int i = 0; i < pages->count(); ++i) {
      tabs ? tabs->setCurrentIndex(i) : pages->setCurrentIndex(i);
      Walk(name + QString::number(i), window, *pages->widget(i));
    }
  }
  void Look(const QString& name, QWidget& window) {
    SCOPED_TRACE(name.toStdString());
    // Each round passes a change of size one layout further out.
    for (int round = 0; round < 10; ++round) QApplication::processEvents();
    EXPECT_EQ(window.size().boundedTo(kRoom), window.size());
    for (const QWidget* const control : window.findChildren<QWidget*>())
      EXPECT_FALSE(control->isVisible() && IsCut(*control))
          << control->metaObject()->className()
          << control->property("text").toString().toStdString();
    if (kPictures.isEmpty()) return;
    for (const int style : {3, 2, 1}) {
      ApplyAppStyle(static_cast<TzelAppStyle>(style));
      QTest::qWait(30);
      window.grab().save(
          QString("%1/%2_%3_%4.png").arg(kPictures, GetParam()).arg(style).arg(name));
    }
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
                Look(option, dialog);
              });
  }
  UseDialog([&] { ShowDeviceOptions(Host.get(), nullptr, *Devices().GetDevice(2)); },
            [&](QDialog& dialog) {
              Choose(*dialog.findChild<QComboBox*>(), "Label marker");
              Look("marker", dialog);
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
                Look(QString("upload ") + target, dialog);
              }
            });
  TzelColorManagementProperties colors;
  QStringList customColors;
  UseDialog([&] { Host->Services().ShowColorManagementForm(colors, customColors); },
            [&](QDialog& dialog) {
              Click(dialog, "Help");
              Look("colors", dialog);
            });

  TfrmPrintProgress progress(Host.get(), {}, 100);
  progress.SetStatus(shipping.GetFilename());
  progress.SetMax(100);
  progress.show();
  Look("progress", progress);
}

INSTANTIATE_TEST_SUITE_P(In, Windows, ::testing::Values("en_US", "de_DE"));

}  // namespace
}  // namespace orv::testing
