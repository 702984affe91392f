// The log plug-in. It shows the log messages of the host and the plug-ins, and sends some of them
// to a log service.
#pragma once

#include <mutex>

#include "packages/framework/plugins/visual_plugin.h"
#include "plugins/tools/log_client/log_service_client.h"
#include "plugins/tools/trace_console/console_window.h"

namespace orv {

class TzelTraceConsole : public TzelVisualPluginBaseClass, public IZelLogPlugin {
  Q_OBJECT
  Q_INTERFACES(orv::IZelLogPlugin)

 public:
  TzelTraceConsole();
  ~TzelTraceConsole() override;

  void RegisterServices() override;
  void UnRegisterServices() override;
  void Init(IZelHostAppInterface& hostApp) override;
  void AfterShowPlug(QWidget* sender) override;

  void LogStr(const QObject* sender, const QString& text, int32_t number, TzelKindOfLogMessage kind,
              TzelLogMethodSet methods) override;

  void OnNewDocument(TzelDocument& document) override;
  void OnCloseQueryDocument(TzelDocument& document, bool& canClose) override;
  void OnClosingDocument(TzelDocument& document) override;

 protected:
  void ChangeZOrder() override;

 private:
  void LogDocument(const char* format, const TzelDocument& document);
  void ShowWaiting();

  TLogServiceCli FClient;
  int FLogMaxLines = 0;
  std::mutex FLock;
  std::vector<TLogRecord> FWaiting;  // protected by FLock
  QPointer<TfrmTraceConsole> FWindow;
};

}  // namespace orv
