// orvlabel: designs labels and prints them.
#include <QApplication>
#include <QFile>
#include <iostream>

#include "base/scope_guard.h"
#include "common/start/start.h"
#include "host/command_line/single_instance.h"
#include "host/settings/host_settings.h"
#include "host/start/first_start.h"
#include "host/start/session.h"
#include "host/start/splash_screen.h"
#include "host/window/main_window.h"
#include "host/window/office_hints.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/look/app_style.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/language.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// A failure in one command is shown, and does not take the user's open labels with it.
class TApplication : public QApplication {
 public:
  using QApplication::QApplication;

  bool notify(QObject* receiver, QEvent* event) override {
    try {
      return QApplication::notify(receiver, event);
    } catch (const std::exception& error) {
      // Later, and one at a time: the failure may lie in painting, and come again.
      if (!FHasFailure.exchange(true))
        QMetaObject::invokeMethod(
            this,
            [this, text = QString::fromUtf8(error.what())] {
              ShowError(nullptr, text);
              FHasFailure = false;
            },
            Qt::QueuedConnection);
      return true;
    }
  }

 private:
  std::atomic<bool> FHasFailure = false;
};

int RunHost(TSingleInstance& instance, const QStringList& arguments) {
  THostSettings settings;
  UseLanguage(settings.Language.isEmpty() ? QLocale::system().name() : settings.Language);
  settings.Language = GetCurrentLanguage();
  SetHintPause(settings.HintPause);
  ApplyAppStyle(settings.AppUserSettings.AppStyle);
  QApplication::setWindowIcon(Icon("orvlabel"));

  auto splash = std::make_unique<TfrmSplashScreen>();
  splash->show();
  QApplication::processEvents();
  InstallMissingFiles();
  TfrmMain window(settings, arguments);
  instance.Listen([&](const QStringList& forwarded) { window.CheckCommandLine(forwarded); });
  QObject::connect(&window, &TfrmMain::Closing, [&] { instance.StopListening(); });
  window.LoadPlugins([&](const QString& text) { splash->ShowModule(text); });
  window.LoadConfiguration();
  window.show();
  splash.reset();
  return QApplication::exec();
}

int Main(int argc, char** argv) {
  QStringList arguments;
  for (int i = 1; i < argc; ++i) arguments.append(QFile::decodeName(argv[i]));
  TSingleInstance instance(arguments);
  if (!instance.IsFirst()) return 0;

  const TApplication application(argc, argv);
  QApplication::setApplicationName(u"orvlabel"_s);
  QApplication::setDesktopFileName(u"orvlabel"_s);
  StartCommon();
  const base::ScopeGuard stop([&] {
    instance.StopListening();
    StopCommon();
  });
  try {
    const THostSession session;
    return RunHost(instance, arguments);
  } catch (const std::exception& error) {
    ShowError(nullptr, QString::fromUtf8(error.what()));
    return 1;
  }
}

}  // namespace
}  // namespace orv

int main(int argc, char** argv) {
  try {
    return orv::Main(argc, argv);
  } catch (const std::exception& error) {
    std::cerr << "orvlabel: " << error.what() << '\n';
    return 1;
  }
}
