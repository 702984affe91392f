// orvprinters: installs label printers, and shows their ports and waiting jobs.
#include <QApplication>
#include <QThreadPool>
#include <cstdlib>
#include <iostream>

#include "base/root_folder.h"
#include "base/scope_guard.h"
#include "common/start/application.h"
#include "common/start/root_folder_advice.h"
#include "common/start/start.h"
#include "common/text/translate.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/look/icons.h"
#include "platform/monitor_client.h"
#include "platform/spooler.h"
#include "printers/designer_look.h"
#include "printers/printers_window.h"

namespace orv::printers {
namespace {

int Main(int argc, char** argv) {
  const auto application = MakeApplication<QApplication>(argc, argv);
  QApplication::setApplicationName(QStringLiteral("orvprinters"));
  StartCommon();
  const base::ScopeGuard stop([] {
    platform::StopSpooler();
    // Requests to printers cannot be cancelled. If one is still running, the program ends
    // immediately, because ordinary cleaning up would destroy objects that its thread is using.
    if (!QThreadPool::globalInstance()->waitForDone(500)) std::_Exit(EXIT_SUCCESS);
    StopCommon();
  });
  // The threads only wait for printers. There are many of them, so that a printer that does not
  // answer cannot delay the others.
  QThreadPool::globalInstance()->setMaxThreadCount(256);
  UseLookOfDesigner();
  QApplication::setWindowIcon(Icon("preferences-devices-printer"));
  if (base::IsRootFolderTaken() || !platform::InstallMonitors()) {
    ShowError(nullptr, Tr("Printers cannot be set up. %1").arg(RootFolderAdvice()));
    return 1;
  }
  TPrintersWindow window;
  window.show();
  return QApplication::exec();
}

}  // namespace
}  // namespace orv::printers

int main(int argc, char** argv) {
  try {
    return orv::printers::Main(argc, argv);
  } catch (const std::exception& error) {
    std::cerr << "orvprinters: " << error.what() << '\n';
    return 1;
  }
}
