// Handles the host messages that reach the main window. Notices are handled at once. Commands have
// to wait while a print, a dialog or another command is running, because they could change its
// document.
#include <QApplication>
#include <QScopedValueRollback>

#include "common/computer/system_folders.h"
#include "host/printing/print_road.h"
#include "host/progress/job_progress.h"
#include "host/services/app_services.h"
#include "host/window/main_window.h"
#include "host/window/status_bar.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/forms/task_dialog.h"

namespace orv {

using namespace Qt::StringLiterals;

void TfrmMain::customEvent(QEvent* event) {
  const THostMessage* const message = THostMessage::From(event);
  if (!message || GetApplicationState() == TApplicationState::ShuttingDown) return;
  FollowJobProgress(*this, *message);
  if (HandleNotice(*message)) return;
  FWaitingCommands.emplace_back(message->clone());
  ResumeWaitingCommands();
}

bool TfrmMain::IsBusy() const {
  return GetApplicationState() != TApplicationState::Running || FIsInCommand ||
         FPrintRoad->IsBusy() || !FWarnings.empty() || QApplication::activeModalWidget();
}

void TfrmMain::ResumeWaitingCommands() {
  while (!FWaitingCommands.empty() && !IsBusy()) {
    const std::unique_ptr<THostMessage> command = std::move(FWaitingCommands.front());
    FWaitingCommands.erase(FWaitingCommands.begin());
    const QScopedValueRollback inCommand(FIsInCommand, true);
    Run([&] { HandleCommand(*command); });
  }
}

// Handles a notice. Returns false when the message is a command.
bool TfrmMain::HandleNotice(const THostMessage& message) {
  switch (message.Number()) {
    case WM_HOSTNEWDOCUMENT:
    case WM_HOSTOPENDOCUMENT:
    case WM_HOSTOPENSAMPLE:
    case WM_HOSTOPENANDPRINT:
    case WM_HOSTCLOSEDOCUMENT:
    case WM_HOSTNEXTCOMMANDFILE:
    case WM_HOSTSHOWSETTINGS:
    case WM_HOSTSHOWDEVICES:
    case WM_DEVICECANBEREMOVED:
      return false;
    case WM_HOSTAFTERSHOW:
      AfterShow();
      ShowWarnings();
      break;
    case WM_HOSTAPPSHUTDOWN:
      for (auto* const plugin : FPluginManager.All<IZelPlugin>())
        Run([&] { plugin->AppShutDown(); });
      break;
    case WM_HOSTSHOWWARNING:
      if (const auto* const warning = message.Content<TTaskMsgRec>()) FWarnings.push_back(*warning);
      // Runs after the other warnings that were posted at the same time have arrived.
      QMetaObject::invokeMethod(this, &TfrmMain::ShowWarnings, Qt::QueuedConnection);
      break;
    case WM_DESIGNERPAGECHANGED:
      FDesignerTabIndex = message.Value();
      break;
    case WM_GDIJOBSTART:
      FStatusBar->StartJobAnimation();
      break;
    case WM_JOBEND:
      if (const auto* const device = message.Content<TDeviceID>()) FPrintRoad->JobEnded(*device);
      [[fallthrough]];
    case WM_JOBANIMATIONSTOP:
      FStatusBar->StopJobAnimation();
      break;
    default:
      break;
  }
  return true;
}

void TfrmMain::HandleCommand(const THostMessage& message) {
  switch (message.Number()) {
    case WM_HOSTNEWDOCUMENT:
      return CreateDocument(static_cast<TNewDocumentAction>(message.Value()));
    case WM_HOSTOPENDOCUMENT:
      FDocumentCommands.Open();
      return;
    case WM_HOSTOPENSAMPLE:
      FDocumentCommands.Open(TzelSystemFolders().GetZelSamplePath());
      return;
    case WM_HOSTOPENANDPRINT: {
      const auto* const fileName = message.Content<QString>();
      if (fileName ? FDocuments->LoadDocument(*fileName) != nullptr : FDocumentCommands.Open())
        Print();
      return;
    }
    case WM_HOSTCLOSEDOCUMENT:
      if (auto* const document = message.Object<TzelDocument>()) FDocuments->CloseQuery(*document);
      return;
    case WM_HOSTNEXTCOMMANDFILE:
      return FCommandFiles.HandleNextFile();
    case WM_HOSTSHOWSETTINGS:
      return EditSettings();
    case WM_HOSTSHOWDEVICES:
      return message.Value() != 0 ? ConfigureDocumentDevices() : ConfigureDevices(true);
    case WM_DEVICECANBEREMOVED:
      if (const auto* const device = message.Content<TDeviceID>())
        FServices->RemoveDeletedDevice(*device);
      return;
    default:
      return;
  }
}

// Warnings with the same title share a dialog, since a damaged file can cause hundreds.
void TfrmMain::ShowWarnings() {
  if (FShowsWarnings || GetApplicationState() != TApplicationState::Running) return;
  const QScopedValueRollback showing(FShowsWarnings, true);
  while (!FWarnings.empty()) {
    const QString title = FWarnings.front().TitleString;
    QStringList texts;
    for (const TTaskMsgRec& warning : FWarnings)
      if (warning.TitleString == title) texts.append(warning.AString);
    std::erase_if(FWarnings, [&](const auto& warning) { return warning.TitleString == title; });

    constexpr int kMostShown = 3;
    ShowTaskDialog(QApplication::activeModalWidget() ? QApplication::activeModalWidget() : this,
                   {.Title = title,
                    .Content = texts.mid(0, kMostShown).join(u"\n\n"_s),
                    .ExpandedText = texts.mid(kMostShown).join(u"\n\n"_s),
                    .Icon = QMessageBox::Warning});
  }
}

}  // namespace orv
