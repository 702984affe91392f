// orvprinters: installs label printers, and shows their ports and their waiting jobs.
#include <QApplication>
#include <QThreadPool>
#include <iostream>

#include "base/scope_guard.h"
#include "common/start/start.h"
#include "common/text/translate.h"
#include "packages/framework/look/app_style.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/language.h"
#include "platform/monitor_client.h"
#include "printers/printers_window.h"
#include "printers/spooler_client.h"

namespace orv::printers {
namespace {

int Main(int argc, char** argv) {
  const QApplication application(argc, argv);
  QApplication::setApplicationName(QStringLiteral("orvprinters"));
  StartCommon();
  const base::ScopeGuard stop([] {
    platform::StopSpooler();
    QThreadPool::globalInstance()->waitForDone();
    StopCommon();
  });
  UseLanguage(QLocale::system().name());
  ApplyAppStyle(TzelAppStyle::Silver);
  QApplication::setWindowIcon(Icon("document-print"));
  if (!Report(nullptr, platform::InstallMonitors(), N_("The print monitors cannot be installed.")))
    return 1;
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
