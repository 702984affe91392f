#include "host/command_line/command_files.h"

#include <QFile>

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

}  // namespace

TCommandFiles::TCommandFiles(IZelHostAppInterface& host, TDocumentCommands& commands,
                             const TFileFilters& importFilters, std::function<void()> print)
    : FHost(host), FCommands(commands), FImportFilters(importFilters), FPrint(std::move(print)) {}

void TCommandFiles::CheckCommandLine(const QStringList& arguments) {
  for (qsizetype i = 0; i < arguments.size(); ++i) {
    const TCmdLineFlag flag = FlagOf(arguments[i]);
    if (flag == zelclfNone) continue;
    const QString value = arguments.value(++i);
    if (!HasExtension(value, flag == zelclfFile ? u".txt"_s : u".zel"_s)) continue;
    FCmdLineFlag = flag;
    if (flag == zelclfFile) {
      FAutoClose |= HasOption(arguments, "AUTOCLOSE");
      return ReadCommandFile(value);
    }
    FCommandFileList.append(value);
  }
  if (!FCommandFileList.isEmpty()) PostNext();
}

void TCommandFiles::ReadCommandFile(const QString& fileName) {
  QFile file(fileName);
  if (!file.open(QIODevice::ReadOnly)) {
    ShowFileNotFound(FHost, fileName);
    return CloseWhenAsked();
  }
  const QByteArray bytes = file.readAll();
  FCommandFileList =
      DecodeText(bytes, DetectEncoding(bytes)).remove(u'\r').split(u'\n', Qt::SkipEmptyParts);
  PostNext();
}

void TCommandFiles::PostNext() {
  PostMessage(FHost.GetMainHandle(), WM_HOSTNEXTCOMMANDFILE);
}

void TCommandFiles::CloseWhenAsked() {
  QWidget* const window = FHost.GetMainHandle();
  if (FAutoClose) QMetaObject::invokeMethod(window, &QWidget::close, Qt::QueuedConnection);
}

void TCommandFiles::HandleNextFile() {
  if (FCommandFileList.isEmpty()) return CloseWhenAsked();
  const base::ScopeGuard next([this] { PostNext(); });
  const QString fileName = FCommandFileList.takeFirst().trimmed();
  if (!FileExists(fileName)) return;

  TzelDocument* const document =
      HasExtension(fileName, u".zel"_s) ? Open(fileName) : Import(fileName);
  if (document && FCmdLineFlag == zelclfPrint) FPrint();
}

TzelDocument* TCommandFiles::Open(const QString& fileName) {
  TzelDocuments& documents = FHost.GetDocuments();
  TzelDocument* const open = FCmdLineFlag == zelclfNew ? documents.FindByPreviousFileName(fileName)
                                                       : documents.FindByFileName(fileName);
  if (open) {
    documents.SetActiveDocument(open);
    return nullptr;
  }
  // A copy, so that the template keeps its name when it is open itself.
  return FCmdLineFlag == zelclfNew ? documents.DuplicateDocument(fileName, false)
                                   : documents.LoadDocument(fileName);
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
