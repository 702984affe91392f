// Runs the program, from the launcher's call to the end of the event loop.
#include <QApplication>
#include <QDialog>
#include <QFile>
#include <QSessionManager>
#include <QThreadPool>

#include "base/scope_guard.h"
#include "common/start/application.h"
#include "common/start/root_folder_advice.h"
#include "common/start/start.h"
#include "common/text/translate.h"
#include "common/threads/waiter.h"
#include "host/command_line/forwarded_arguments.h"
#include "host/launcher/host_entry.h"
#include "host/settings/broken_file.h"
#include "host/settings/host_settings.h"
#include "host/settings/plugin_list.h"
#include "host/start/first_start.h"
#include "host/start/session.h"
#include "host/start/splash_screen.h"
#include "host/window/main_window.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/look/app_style.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/language.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// Returns whether a drag continues in a dialog that was closed with Esc. Qt still sends it the
// events, but the dialog has already released the edited object.
bool IsDragInClosedDialog(const QObject& receiver, const QEvent& event) {
  if (event.type() != QEvent::MouseMove && event.type() != QEvent::MouseButtonRelease) return false;
  const auto* const widget = qobject_cast<const QWidget*>(&receiver);
  return widget && qobject_cast<const QDialog*>(widget->window()) && widget->window()->isHidden();
}

// Shows an exception from a command instead of ending the program, so that the user keeps the open
// labels.
class TApplication : public QApplication {
 public:
  using QApplication::QApplication;

  bool notify(QObject* receiver, QEvent* event) override {
    if (IsDragInClosedDialog(*receiver, *event)) return true;
    try {
      return QApplication::notify(receiver, event);
    } catch (const ECancelled&) {
      return true;
    } catch (const std::exception& error) {
      // The message appears later, and only one at a time, because the error may come from painting
      // and be repeated.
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

void UseLanguageOf(const THostSettings& settings) {
  UseLanguage(settings.Language.isEmpty() ? QLocale::system().name() : settings.Language);
}

int RunHost(const QStringList& arguments, int socket) {
  THostSettings settings;
  UseLanguageOf(settings);
  settings.Language = GetCurrentLanguage();
  SetHintPause(settings.HintPause);
  ApplyAppStyle(settings.AppUserSettings.AppStyle);
  QApplication::setWindowIcon(Icon("orvlabel"));

  auto splash = std::make_unique<TfrmSplashScreen>();
  splash->show();
  QApplication::processEvents();
  const bool isPluginListDamaged = InstallMissingFiles();
  TfrmMain window(settings, arguments);
  if (isPluginListDamaged)
    WarnOfBrokenFile(window, Tr("The list of your plug-ins could not be read. All are loaded."),
                     TzelHostAppUtils::UserPluginsListFile());
  TForwardedArguments forwarded(socket, std::bind_front(&TfrmMain::CheckCommandLine, &window));
  QObject::connect(&window, &TfrmMain::Closing, [&] { forwarded.Stop(); });
  // Asks about unsaved labels while the user can still cancel the logout. Qt would ask when the
  // desktop is already ending.
  QObject::connect(
      qApp, &QGuiApplication::commitDataRequest, &window,
      [&](QSessionManager& session) {
        if (session.allowsInteraction() && !window.close()) session.cancel();
      },
      Qt::DirectConnection);
  window.LoadPlugins([&](const QString& text) { splash->ShowModule(text); });
  window.LoadConfiguration();
  window.show();
  splash.reset();
  QApplication::exec();
  return window.EndsInFailure() ? EXIT_FAILURE : EXIT_SUCCESS;
}

}  // namespace
}  // namespace orv

void ShowStartError(int argc, char** argv, const std::exception& error) {
  using namespace orv;
  const auto application = MakeApplication<QApplication>(argc, argv);
  UseLanguageOf({});
  const bool isFolder = dynamic_cast<const std::system_error*>(&error);
  ShowError(nullptr, isFolder ? Tr("The program cannot start. %1").arg(RootFolderAdvice())
                              : Tr("The program is running already, and does not answer."));
}

int RunOrvlabel(int argc, char** argv, int socket, const std::function<void()>& makeWay) {
  using namespace orv;
  // The arguments are copied before QApplication removes those that it knows.
  QStringList arguments;
  for (int i = 1; i < argc; ++i) arguments.append(QFile::decodeName(argv[i]));

  const auto application = MakeApplication<TApplication>(argc, argv);
  // A cancelled query may still be running on a database connection that Qt deletes at the end of
  // the application.
  const base::ScopeGuard leave([] {
    constexpr int kPatienceMs = 500;
    if (!WaitingThreads().waitForDone(kPatienceMs)) _Exit(EXIT_SUCCESS);
  });
  QApplication::setApplicationName(u"orvlabel"_s);
  QApplication::setDesktopFileName(u"orvlabel"_s);
  StartCommon();
  const base::ScopeGuard stop(StopCommon);
  try {
    const THostSession session;
    const int result = RunHost(arguments, socket);
    // A new instance can start now, even if jobs are still being sent.
    makeWay();
    return result;
  } catch (const std::exception& error) {
    ShowError(nullptr, QString::fromUtf8(error.what()));
    return 1;
  }
}
