#include "packages/framework/documents/document.h"

#include <QFileInfo>

#include "base/installed_folder.h"
#include "base/scope_guard.h"
#include "common/computer/system_folders.h"
#include "common/files/host_path.h"
#include "common/text/translate.h"
#include "model/devices/catalogue/catalogues.h"
#include "model/devices/list/devices.h"
#include "model/document/settings/layout_properties.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/plugins/standard_services.h"

namespace orv {

using namespace Qt::StringLiterals;
namespace fs = std::filesystem;

TzelDocument::TzelDocument() {
  FObjectsDB.Host() = SuiteVersion();
  FObjectsDB.Devices().SetDevicesDBConnection(kDevicesConnection);
  FObjectsDB.LayoutProperties().Media().SetDevicesDBConnection(kMediaConnection);
}

QString TzelDocument::DisplayName() const {
  return QFileInfo(GetFilename()).fileName();
}

bool TzelDocument::HasFile() const {
  return GetFilename().contains(u'/');
}

bool TzelDocument::IsSample() const {
  const auto isSample = [file = HostPath(GetFilename())] {
    // A file that cannot be reached is no sample.
    std::error_code ignored;
    const auto resolve = [&](const fs::path& path) { return weakly_canonical(path, ignored); };
    // The program copies the installed samples to a folder where users may have labels of their
    // own.
    const fs::path installed = resolve(base::InstalledFolder() / "Samples");
    const fs::path copies = resolve(HostPath(TzelSystemFolders().GetZelSamplePath()));
    return std::ranges::any_of(std::array{installed, copies}, [&](const fs::path& folder) {
      const fs::path name = resolve(file).lexically_relative(folder);
      return !name.empty() && *name.begin() != ".." && exists(installed / name, ignored);
    });
  };
  return HasFile() && AwaitWorker(kWritingFile, isSample).get();
}

int TzelDocument::RegisteredCount() const {
  return static_cast<int>(FPlugins.size() - std::ranges::count(FPlugins, QPointer<QObject>()));
}

bool TzelDocument::IsRegistered(const QObject& plugin) const {
  return std::ranges::find(FPlugins, &plugin, &QPointer<QObject>::data) != FPlugins.end();
}

bool TzelDocument::Save() {
  return MayReplaceFile() && SaveAs(GetFilename());
}

QDateTime TzelDocument::FileTime(const QString& fileName, const TWait& wait) {
  return AwaitWorker(wait, [fileName] { return QFileInfo(fileName).lastModified(); }).get();
}

bool TzelDocument::MayReplaceFile() const {
  // Some drives round the time of a file after it was written.
  constexpr std::chrono::seconds kRounding(2);
  const QDateTime now = FileTime(GetFilename(), kWritingFile);
  // An imported label has no file yet, but one with its name may belong to another label.
  const bool isFirstSave = FFileTime.isNull();
  if (now.isNull() || (!isFirstSave && abs(now - FFileTime) <= kRounding)) return true;
  const char* const key =
      isFirstSave ? N_("The file %s exists already. Do you want to replace it?")
                  : N_("The file %s was changed by another program after it had been opened here. "
                       "Do you want to replace it?");
  const QString question = QString::asprintf(gettext(key), qUtf8Printable(GetFilename()));
  return ShowTaskDialog(nullptr, {.Title = Tr("Warning"),
                                  .Content = question,
                                  .Icon = QMessageBox::Warning,
                                  .Buttons = QMessageBox::Yes | QMessageBox::No,
                                  .DefaultButton = QMessageBox::No}) == TModalResult::mrYes;
}

bool TzelDocument::SaveAs(const QString& fileName) {
  const QFileInfo file(fileName);
  const QString path = file.absoluteFilePath() + (file.suffix().isEmpty() ? u".zel"_s : QString());
  try {
    Write(path);
  } catch (const std::exception& error) {
    ShowError(nullptr, QString::asprintf(gettext("The label could not be saved as %s.\n%s"),
                                         qUtf8Printable(path), error.what()));
    return false;
  }
  if (FDocuments) FDocuments->Saved(*this);
  return true;
}

void TzelDocument::Write(const QString& fileName) {
  // The printer and the database store the label under the name of its file, so these names change,
  // too.
  TzelLayoutProperties& layout = FObjectsDB.LayoutProperties();
  base::ScopeGuard takeBack([&, name = GetFilename(), standalone = layout.StandaloneName(),
                             stored = layout.DBStorageName()] {
    FObjectsDB.SetFileName(name);
    layout.SetStandaloneName(standalone);
    layout.SetDBStorageName(stored);
  });
  FObjectsDB.SetFileName(fileName);
  FObjectsDB.Save(FDocuments && FDocuments->GenerateBakFile);
  takeBack.Dismiss();
  FFileTime = FileTime(GetFilename(), kWritingFile);
}

void TzelDocument::BeginUndoLock() {
  if (OnBeginUndoLock) OnBeginUndoLock();
}

void TzelDocument::EndUndoLock() {
  if (OnEndUndoLock) OnEndUndoLock();
}

}  // namespace orv
