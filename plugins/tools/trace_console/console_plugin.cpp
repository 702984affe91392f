#include "plugins/tools/trace_console/console_plugin.h"

#include "common/debug_messages.h"
#include "common/files/ini_file.h"
#include "common/text/translate.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/interfaces/services.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

bool IsOfflineOption(const QString& parameter) {
  return parameter.mid(1).compare(u"OFFLINE", Qt::CaseInsensitive) == 0;
}

}  // namespace

TzelTraceConsole::TzelTraceConsole()
    : TzelVisualPluginBaseClass({.ID = "orv.zelwerk.TraceConsole",
                                 .Name = "TraceConsole",
                                 .GUID = "{19EC7215-0A58-4E28-8EF7-9AF3AA6B633E}",
                                 .Description = N_("Debug Window (for developers)"),
                                 .Hint = N_("Shows the debug window"),
                                 .IconName = "tools-report-bug"}) {}

TzelTraceConsole::~TzelTraceConsole() {
  if (FWindow && zelDebugMsgCollector) zelDebugMsgCollector->SetOnDebugMsgCollector({});
  delete FWindow;
}

void TzelTraceConsole::RegisterServices() {
  TzelVisualPluginBaseClass::RegisterServices();
  Service<IZelDebugPluginServices>()->RegisterDebug(*this, GetPluginName());
}

void TzelTraceConsole::UnRegisterServices() {
  TzelVisualPluginBaseClass::UnRegisterServices();
  Service<IZelDebugPluginServices>()->UnRegisterDebug(*this);
}

void TzelTraceConsole::Init(IZelHostAppInterface& hostApp) {
  TzelVisualPluginBaseClass::Init(hostApp);
  const TzelIniFile settings(GetPluginCommonIniFileName());
  const QString server = u"LogServer"_s;
  FClient.SourceName = u"ZEL"_s;
  FClient.Addr = settings.ReadString(server, u"Server"_s, FClient.Addr);
  FClient.Port = settings.ReadString(server, u"Port"_s, FClient.Port);
  FClient.Enabled = settings.ReadBool(server, u"Enabled"_s, false) &&
                    std::ranges::none_of(hostApp.GetStartupParameters(), IsOfflineOption);
  FLogMaxLines = settings.ReadInteger(u"TraceConsole"_s, u"MaxLines"_s, 500);
}

void TzelTraceConsole::AfterShowPlug(QWidget* sender) {
  if (FWindow) return FWindow->BringToFront();
  FWindow = new TfrmTraceConsole(FLogMaxLines, sender);
  FWindow->GetjvFormStorage().AppStorage = &IniFileStorage();
  HostApp()->AddDockWindow(*FWindow, Qt::BottomDockWidgetArea);
  if (zelDebugMsgCollector)
    zelDebugMsgCollector->SetOnDebugMsgCollector(
        [this](const void*, const QString& text, int32_t number) {
          LogStr(nullptr, text, number, TzelKindOfLogMessage::Debug,
                 {TzelLogMethod::Console, TzelLogMethod::Service});
        });
  ShowWaiting();
}

void TzelTraceConsole::ChangeZOrder() {
  if (FWindow) FWindow->BringToFront();
}

void TzelTraceConsole::LogStr(const QObject* sender, const QString& text, int32_t number,
                              TzelKindOfLogMessage kind, TzelLogMethodSet methods) {
  const auto* const plugin = qobject_cast<const IzelpfPlugin*>(sender);
  TLogRecord record{QDateTime::currentDateTimeUtc(), kind,
                    plugin ? plugin->GetPluginID() : GetPluginID(), text};
  if (methods != TzelLogMethodSet(TzelLogMethod::Console)) {
    const int32_t fileList = kind == TzelKindOfLogMessage::Error ? 4 : 1;
    FClient.Add(record.PluginID, text, {}, number, fileList, static_cast<int32_t>(kind));
  }
  const std::lock_guard lock(FLock);
  FWaiting.push_back(std::move(record));
  if (FWaiting.size() == 1)
    QMetaObject::invokeMethod(this, &TzelTraceConsole::ShowWaiting, Qt::QueuedConnection);
}

void TzelTraceConsole::ShowWaiting() {
  if (!FWindow) return;
  std::unique_lock lock(FLock);
  const std::vector<TLogRecord> records = std::exchange(FWaiting, {});
  lock.unlock();
  FWindow->AddLogLines(records);
}

void TzelTraceConsole::LogDocument(const char* format, const TzelDocument& document) {
  LogStr(this, Tr(format).replace(u"%s"_s, document.GetFilename()), 0,
         TzelKindOfLogMessage::Information, TzelLogMethod::Console);
}

void TzelTraceConsole::OnNewDocument(TzelDocument& document) {
  LogDocument(N_("New Document: %s"), document);
}

void TzelTraceConsole::OnCloseQueryDocument(TzelDocument& document, bool& /*canClose*/) {
  LogDocument(N_("Close query for: %s"), document);
}

void TzelTraceConsole::OnClosingDocument(TzelDocument& document) {
  LogDocument(N_("Closing Document: %s"), document);
}

}  // namespace orv
