#include "host/command_line/command_files.h"

#include <QDir>
#include <QFile>
#include <iostream>
#include <optional>

#include "base/scope_guard.h"
#include "common/errors.h"
#include "common/files/text_encoding.h"
#include "common/text/translate.h"
#include "host/command_line/arguments.h"
#include "host/files/document_commands.h"
#include "host/files/document_events.h"
#include "host/services/file_filters.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/interfaces/host_interface.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/messages/host_message.h"
#include "packages/framework/waiting/waiting.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;
using enum TCmdLineFlag;

bool HasExtension(const QString& fileName, const QString& extension) {
  return fileName.trimmed().endsWith(extension, Qt::CaseInsensitive);
}

TCmdLineFlag FlagOf(const QString& argument) {
  if (IsOption(argument, "OPEN")) return zelclfOpen;
  if (IsOption(argument, "PRINT")) return zelclfPrint;
  if (IsOption(argument, "NEW")) return zelclfNew;
  return IsOption(argument, "OPENFILE") ? zelclfFile : zelclfNone;
}

// Returns the files that a command file lists, or std::nullopt if it cannot be read. Relative names
// refer to the command file's own folder.
std::optional<QStringList> ReadCommandFile(const QString& fileName) {
  QFile file(fileName);
  if (!file.open(QIODevice::ReadOnly)) return {};
  const QByteArray bytes = file.readAll();
  const QDir folder = QFileInfo(fileName).absoluteDir();
  QStringList names;
  for (const QString& line : DecodeText(bytes, DetectEncoding(bytes)).split(u'\n')) {
    const QString name = line.trimmed();
    if (!name.isEmpty()) names.append(folder.absoluteFilePath(name));
  }
  return names;
}

}  // namespace

TCommandFiles::TCommandFiles(IZelHostAppInterface& host, TDocumentCommands& commands,
                             const TFileFilters& importFilters, std::function<void()> print)
    : FHost(host), FCommands(commands), FImportFilters(importFilters), FPrint(std::move(print)) {}

void TCommandFiles::CheckCommandLine(const QStringList& arguments) {
  QStringList files;
  TCmdLineFlag last = zelclfNone;
  for (qsizetype i = 0; i < arguments.size() && last != zelclfFile; ++i) {
    const TCmdLineFlag flag = FlagOf(arguments[i]);
    if (flag == zelclfNone) continue;
    const QString value = arguments.value(++i);
    if (!HasExtension(value, flag == zelclfFile ? u".txt"_s : u".zel"_s)) continue;
    last = flag;
    if (flag != zelclfFile) {
      files.append(value.trimmed());
      continue;
    }
    FAutoClose |= HasOption(arguments, "AUTOCLOSE");
    const std::optional<QStringList> listed = ReadCommandFile(value);
    if (!listed) {
      FHasFailed = true;
      ShowFileNotFound(FHost, value);
      return CloseWhenAsked();
    }
    files = *listed;
  }
  for (const QString& file : files) FCommandFileList.append({file, last});
  if (last != zelclfNone) PostNext();
}

void TCommandFiles::PostNext() {
  PostMessage(FHost.GetMainHandle(), WM_HOSTNEXTCOMMANDFILE);
}

// Closes the program after the last file, if the command line requests it. This happens only once:
// if the user keeps the program open, it is to open further files.
void TCommandFiles::CloseWhenAsked() {
  if (!std::exchange(FAutoClose, false)) return;
  FEndsInFailure = FHasFailed;
  QMetaObject::invokeMethod(FHost.GetMainHandle(), &QWidget::close, Qt::QueuedConnection);
}

void TCommandFiles::HandleNextFile() {
  if (FCommandFileList.isEmpty()) return CloseWhenAsked();
  const base::ScopeGuard next([this] { PostNext(); });
  const TCommandFile file = FCommandFileList.takeFirst();
  base::ScopeGuard failed([this] { FHasFailed = true; });
  if (!FileExists(file.Name)) return TellMissing(file.Name);

  const bool isLabel = HasExtension(file.Name, u".zel"_s);
  if (TzelDocument* const open = isLabel ? FindOpen(file) : nullptr) {
    FHost.GetDocuments().SetActiveDocument(open);
    return failed.Dismiss();
  }
  if (!(isLabel ? Load(file) : Import(file.Name))) return;
  if (file.Flag == zelclfPrint) FPrint();
  failed.Dismiss();
}

// Reports a missing file without a dialog, because nobody may be there to answer it.
void TCommandFiles::TellMissing(const QString& fileName) {
  const QString text = NotFoundText(fileName);
  std::cerr << text.toStdString() << std::endl;
  FHost.ShowDesktopAlert(nullptr, text, Icon("dialog-error"), TAlertKind::LongError);
}

TzelDocument* TCommandFiles::FindOpen(const TCommandFile& file) const {
  const TzelDocuments& documents = FHost.GetDocuments();
  return file.Flag == zelclfNew ? documents.FindByPreviousFileName(file.Name)
                                : documents.FindByFileName(file.Name);
}

TzelDocument* TCommandFiles::Load(const TCommandFile& file) {
  TzelDocuments& documents = FHost.GetDocuments();
  // A template is opened as a copy, so that it keeps its name even when it is open itself.
  return file.Flag == zelclfNew ? documents.DuplicateDocument(file.Name, false)
                                : documents.LoadDocument(file.Name);
}

TzelDocument* TCommandFiles::Import(const QString& fileName) {
  const auto withName = [&](const char* key) {
    return QString::asprintf(gettext(key), qUtf8Printable(fileName));
  };
  QObject* const plugin = FImportFilters.PluginFor(fileName);
  if (!plugin) throw Ezel(withName(N_("No plugin registered for this filter (%s)!")));
  FHost.ShowAlert(withName(N_("Importing file: %s")));
  return FCommands.Import(*plugin, fileName, FCommandFileList.isEmpty());
}

}  // namespace orv
