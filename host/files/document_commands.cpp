#include "host/files/document_commands.h"

#include "common/computer/system_folders.h"
#include "common/text/translate.h"
#include "host/files/file_dialog.h"
#include "host/printing/data_questions.h"
#include "host/services/app_services.h"
#include "host/settings/host_settings.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/interfaces/filter_interfaces.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

const QString kOpenFolder = u"OpenDialog.DefaultFolder"_s;
const QString kOpenFile = u"OpenDialog.FileName"_s;

}  // namespace

TDocumentCommands::TDocumentCommands(QWidget& window, TzelDocuments& documents,
                                     TzelAppServices& services, THostSettings& settings)
    : FWindow(window), FDocuments(documents), FServices(services), FSettings(settings) {}

bool TDocumentCommands::Open(const QString& folder) {
  TFormStorage storage(FWindow);
  storage.AppStorage = &FSettings.Ini();
  const TzelDocument* const active = FDocuments.ActiveDocument();
  TzelOpenDlg dialog(
      &FWindow, FServices.ImportFilterList(),
      folder.isEmpty() ? u'.' + QFileInfo(storage.ReadString(kOpenFile)).suffix() : QString());
  dialog.GoTo(!folder.isEmpty() ? folder
              : active && active->HasFile()
                  ? active->GetFilename()
                  : storage.ReadString(kOpenFolder, TzelSystemFolders().GetZelSamplePath()));
  if (dialog.exec() != QDialog::Accepted) return false;

  const QStringList files = dialog.selectedFiles();
  storage.WriteString(kOpenFolder, QFileInfo(files.first()).path());
  storage.WriteString(kOpenFile, files.first());
  TzelDocument* document = nullptr;
  for (const QString& file : files) {
    // If the user types a name with the extension of another type, that type is used.
    QObject* const chosen = dialog.ChosenFilter().Plugin;
    QObject* const plugin = chosen ? chosen : FServices.ImportFilterList().PluginFor(file);
    document =
        plugin ? Import(*plugin, file, &file == &files.last()) : FDocuments.LoadDocument(file);
  }
  return document != nullptr;
}

TzelDocument* TDocumentCommands::Import(QObject& plugin, const QString& fileName, bool isLastFile) {
  auto* const filter = qobject_cast<IZelImportFilterPlugin*>(&plugin);
  if (!filter) return nullptr;
  bool autoClose = false;
  TzelDocument* const document =
      FDocuments.ImportDocument(*filter, fileName, isLastFile, autoClose);
  if (filter->HasMessages() && filter->ShowMessages()) {
    const auto* const described = qobject_cast<IzelpfPlugin*>(&plugin);
    ShowTaskDialog(&FWindow, {.Title = described ? described->GetCaption() : QString(),
                              .Instruction = Tr("Errors/Warnings occurred during import"),
                              .Content = filter->GetMessages(),
                              .ExpandedText = filter->GetMessageDetails(),
                              .Icon = QMessageBox::Warning});
  }
  if (document && autoClose) PostMessage(&FWindow, {WM_HOSTCLOSEDOCUMENT, document});
  return document;
}

bool TDocumentCommands::Save(TzelDocument& document) {
  return document.NeedsNewName() ? SaveAs(document) : FDocuments.SaveDocument(document);
}

bool TDocumentCommands::SaveAs(TzelDocument& document) {
  // This creates the folder. An open dialog could be reading its parent folder at that moment, and
  // would then show neither.
  const QString usersLabels = TzelSystemFolders().GetZelUserDocPath();
  TzelSaveDlg dialog(&FWindow, FServices.ExportFilterList());
  // The setting contains the full name of the last saved file.
  dialog.GoTo(document.IsSample()               ? usersLabels
              : document.HasFile()              ? document.GetFilename()
              : FSettings.LastSaveDir.isEmpty() ? usersLabels
                                                : FSettings.LastSaveDir);
  dialog.selectFile(document.DisplayName());
  if (dialog.exec() != QDialog::Accepted) return false;

  const QString fileName = FSettings.LastSaveDir = dialog.selectedFiles().first();
  if (IZelExportFilterPlugin* const filter = dialog.ExportPlugin()) {
    if (!BringUpToDate(&FWindow, document.ObjectsDB())) return false;
    if (!FDocuments.ExportDocument(*filter, document, fileName))
      ShowTaskDialog(&FWindow, {.Title = ErrorCaption(),
                                .Content = Tr("An error occurred during export"),
                                .Icon = QMessageBox::Warning});
    return false;
  }
  // Two open labels with the same file would silently overwrite each other.
  const TzelDocument* const other = FDocuments.FindByFileName(fileName);
  if (other && other != &document) {
    ShowTaskDialog(&FWindow,
                   {.Title = Tr("Save as"),
                    .Content = Tr("Another label with this file name is open. Close it first, or "
                                  "choose another name."),
                    .Icon = QMessageBox::Warning});
    return false;
  }
  return document.SaveAs(fileName);
}

}  // namespace orv
