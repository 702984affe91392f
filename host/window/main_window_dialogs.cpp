// The main window's commands that run a dialog of the host.
#include <QApplication>

#include "host/about/about_dialog.h"
#include "host/colors/color_management_dialog.h"
#include "host/devices/list/devices_list_dialog.h"
#include "host/new_label/label_wizard.h"
#include "host/print_dialogs/db_print_dialog.h"
#include "host/printing/document_device.h"
#include "host/services/app_services.h"
#include "host/settings/host_settings.h"
#include "host/settings_dialog/global_settings_dialog.h"
#include "host/support/email_support_dialog.h"
#include "host/window/main_window.h"
#include "packages/framework/documents/documents.h"

namespace orv {
namespace {

// Sets the layout of a new label. The label keeps the names that depend on its file, and the user's
// folder for pictures.
void TakeLayout(TzelObjectsDB& label, TzelLayoutProperties& chosen,
                const TzelAppUserSettings& settings) {
  TzelLayoutProperties& layout = label.LayoutProperties();
  chosen.SetStandaloneName(layout.StandaloneName());
  chosen.SetDBStorageName(layout.DBStorageName());
  layout.Assign2(chosen);
  layout.SetDefaultPictureExt(settings.PictureExt);
  layout.SetDefaultPicturePath(settings.PicturePath);
}

}  // namespace

void TfrmMain::CreateDocument(TNewDocumentAction action) {
  TzelAppUserSettings& user = FSettings.AppUserSettings;
  const bool usesWizard = action != TNewDocumentAction::Plain &&
                          (FSettings.LabelCreatorWizard() || action != TNewDocumentAction::Command);
  TzelLayoutProperties layout;
  layout.SetMeasuringUnit(user.UserSettings.MeasuringUnit());
  if (usesWizard) {
    const TFileFilters& filters = FServices->ImportFilterList();
    const auto result = ShowLabelWizard(this, FSettings, action, filters.Joined(), layout);
    if (!result) return;
    if (result->WizardStatus == TWizardStatus::Duplicate) {
      if (QObject* const importer = filters.PluginFor(result->DuplicateLabelName)) {
        FDocumentCommands.Import(*importer, result->DuplicateLabelName, true);
      } else {
        FDocuments->DuplicateDocument(result->DuplicateLabelName, result->ClearLabelContent);
      }
      return;
    }
    // The next new label will use this label's unit of measurement.
    if (layout.MeasuringUnit() != user.UserSettings.MeasuringUnit()) {
      user.UserSettings.SetMeasuringUnit(layout.MeasuringUnit());
      SaveConfiguration(TConfigPart::GlobalSettings);
    }
  }
  FDocuments->NewDocument([&](TzelObjectsDB& label) {
    label.UserSettings().Assign(user.UserSettings);
    TakeLayout(label, layout, user);
  });
}

void TfrmMain::ConfigureDevices(bool forceSystemDevices) {
  TzelDocument* const document = FDocuments->ActiveDocument();
  TzelDevices* const ofDocument =
      document && FDesignerTabIndex > 0 ? &document->ObjectsDB().Devices() : nullptr;
  // Without any device, the document's list would be useless, because new devices can only be added
  // to the system's list.
  const bool hasDevices = ofDocument && (ofDocument->Count() > 0 || GetNativeDevicesCount() > 0);
  const bool startsWithDocument =
      hasDevices && (ofDocument->Count() > 0 || !FSettings.ExpertMode) && !forceSystemDevices;
  ShowDevicesDialog(ofDocument, startsWithDocument);
}

void TfrmMain::ConfigureDocumentDevices() {
  TzelDocument* const document = FDocuments->ActiveDocument();
  if (document && document->ObjectsDB().Devices().Count() > 0)
    ShowDevicesDialog(&document->ObjectsDB().Devices(), true);
}

void TfrmMain::ShowDevicesDialog(TzelDevices* documentDevices, bool startsWithDocument) {
  FServices->RefreshGDIDevices();
  const auto addToDocument = [this](const TzelCustomDevice& device) {
    if (TzelDocument* const document = FDocuments->ActiveDocument())
      AddDocumentDevice(document->ObjectsDB(), device);
  };
  const TDevicesPage page =
      startsWithDocument ? TDevicesPage::DocumentDevices : TDevicesPage::SystemDevices;
  if (orv::ShowDevicesList(this, FSettings,
                           {FServices->GetDevicesList(), documentDevices, page, addToDocument}) !=
      TModalResult::mrOk)
    return;
  FServices->TellDevicesLoaded();
  SaveConfiguration(TConfigPart::Devices);
}

void TfrmMain::EditSettings() {
  if (ShowGlobalSettings(this, FSettings, FServices->DesignerExists()) != TModalResult::mrOk)
    return;
  FDocuments->GenerateBakFile = FSettings.BakFile;
  SaveConfiguration(TConfigPart::GlobalSettings);
}

void TfrmMain::ShowAbout() {
  if (ShowAboutBox(*this, FPluginManager) == TModalResult::mrOk)
    SaveConfiguration(TConfigPart::PluginList);
}

void TfrmMain::ShowSupportMail() {
  ShowEmailSupport(*this, FPluginManager);
}

void TfrmMain::ShowColorManagement(TzelColorManagementProperties& properties,
                                   QStringList& customColors) {
  QWidget* const dialog = QApplication::activeModalWidget();
  orv::ShowColorManagement(dialog ? dialog : this, &FSettings.Ini(), properties, customColors);
}

TModalResult TfrmMain::ShowDBPrintDialog(TzelDocument& document, TzelPrintQty& qty) {
  return orv::ShowDBPrintDialog(*this, FSettings, document, qty);
}

void TfrmMain::ShowDBPrintDialogResults(TzelDocument& document) {
  orv::ShowDBPrintDialogResults(*this, FSettings, document);
}

}  // namespace orv
