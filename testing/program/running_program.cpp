#include "testing/program/running_program.h"

#include <cups/cups.h>
#include <sys/prctl.h>

#include <QCoreApplication>
#include <QDir>
#include <QRegularExpression>
#include <csignal>
#include <thread>

#include "base/safe_file.h"

namespace orv::testing {
namespace {

using namespace std::chrono_literals;

// Long enough for a build with sanitizers on a busy machine.
constexpr std::chrono::milliseconds kPatience = 60s;

constexpr char kScreen[] =
    R"({"screens": [{"name": "", "x": 0, "y": 0, "width": 1280, "height": 900, "logicalDpi": 96}]})";

QString PathText(const std::filesystem::path& path) {
  return QString::fromStdString(path.string());
}

QProcessEnvironment EnvironmentFor(const std::filesystem::path& home, const QString& socket) {
  QProcessEnvironment variables = QProcessEnvironment::systemEnvironment();
  for (const QString& name : variables.keys())
    if (name.startsWith("XDG_") || name.startsWith("LC_") || name == "LANGUAGE")
      variables.remove(name);
  variables.insert("HOME", PathText(home));
  variables.insert("XDG_RUNTIME_DIR", PathText(home));
  variables.insert("LANG", "C.UTF-8");
  // Keeps the program away from the computer's own printers.
  const QString cups = QString::fromUtf8(cupsServer());
  variables.insert("CUPS_SERVER",
                   cups.startsWith(QDir::tempPath()) ? cups : PathText(home / "none"));

  if (variables.value("QT_QPA_PLATFORM", "offscreen") == "offscreen") {
    base::WriteFileSafely(home / "screen.json", kScreen);
    variables.insert("QT_QPA_PLATFORM", "offscreen:configfile=" + PathText(home / "screen.json"));
  }
  variables.insert("QT_PLUGIN_PATH",
                   QCoreApplication::applicationDirPath() + "/../test_plugins_of_qt");
  variables.insert("QT_QPA_GENERIC_PLUGINS", "orvremote");
  variables.insert(kRemoteSocketVariable, socket);
  return variables;
}

}  // namespace

RunningProgram::RunningProgram(const QStringList& arguments, const QString& name) {
  permissions(FHome.Path(), std::filesystem::perms::owner_all);
  FServer.listen(PathText(FHome / "remote"));
  FProcess.setProcessEnvironment(EnvironmentFor(FHome.Path(), FServer.fullServerName()));
  FProcess.setWorkingDirectory(PathText(FHome.Path()));
  FProcess.setProcessChannelMode(QProcess::MergedChannels);
  FProcess.setStandardOutputFile(PathText(FHome / "output"));
  FProcess.setChildProcessModifier([] { prctl(PR_SET_PDEATHSIG, SIGKILL); });
  FProcess.start(QCoreApplication::applicationDirPath() + '/' + name, arguments);
  if (!FServer.waitForNewConnection(kPatience.count())) Fail("The program has not started.");
  FSocket = FServer.nextPendingConnection();
}

RunningProgram::~RunningProgram() {
  FProcess.kill();
  FProcess.waitForFinished();
}

void RunningProgram::Fill(const QString& caption, const QString& text) {
  Click(caption);
  Press("Ctrl+A");
  Type(text);
}

bool RunningProgram::Shows(const QString& title) {
  return std::ranges::any_of(Ask(Request::Titles),
                             [&](const QString& shown) { return shown.startsWith(title); });
}

void RunningProgram::WaitForWindow(const QString& title) {
  WaitUntil("the window " + title.toStdString(), [&] { return Shows(title); });
}

void RunningProgram::WaitUntil(const std::string& what, const std::function<bool()>& holds) {
  for (const QDeadlineTimer deadline(kPatience); !holds(); std::this_thread::sleep_for(10ms)) {
    if (!deadline.hasExpired()) continue;
    const QStringList shown =
        Exchange({Request::Titles}).Texts + Exchange({Request::Captions}).Texts;
    Fail("Waited in vain for " + what + ". On the screen: " + shown.join(" | ").toStdString());
  }
}

QStringList RunningProgram::Ask(Request request, const QString& argument) {
  Message<Reply> reply;
  WaitUntil("request " + std::to_string(static_cast<int>(request)) + ' ' + argument.toStdString(),
            [&] {
              return (reply = Exchange({request, {argument}})).What != Reply::NotYet;
            });
  if (reply.What == Reply::Fault) Fail(reply.Texts.value(0).toStdString());
  return reply.Texts;
}

Message<Reply> RunningProgram::Exchange(const Message<Request>& request) {
  request.WriteTo(*FSocket);
  for (;;) {
    if (const auto reply = Message<Reply>::ReadFrom(*FSocket)) return *reply;
    if (FSocket->waitForReadyRead(kPatience.count())) continue;
    if (FSocket->state() != QLocalSocket::ConnectedState) {
      WaitForEnd();
      throw ProgramHasEnded("The program has ended.");
    }
    // On SIGABRT, the remote control inside the program prints a stack trace.
    kill(static_cast<pid_t>(ProcessId()), SIGABRT);
    FProcess.waitForFinished(kPatience.count());
    Fail("The program hangs.");
  }
}

void RunningProgram::Quit() {
  Ask(Request::Close);
  try {
    for (;;) {
      QDeadlineTimer nextTry(1s);
      WaitUntil("a question", [&] {
        if (Ask(Request::Captions).contains("No")) return true;
        // The program refuses to close while it saves or prints a label.
        if (nextTry.hasExpired()) {
          Ask(Request::Close);
          nextTry = QDeadlineTimer(1s);
        }
        return false;
      });
      // A finished job may still be in the spooler for a moment, so the program asks whether to
      // close anyway.
      Click(Shows("Spooler") ? "Yes" : "No");
    }
  } catch (const ProgramHasEnded&) {
  }
}

void RunningProgram::WaitForEnd() {
  FProcess.waitForFinished(kPatience.count());
  if (FProcess.state() != QProcess::NotRunning) Fail("The program does not end.");
  if (FProcess.exitStatus() != QProcess::NormalExit || FProcess.exitCode() != 0)
    Fail("The program has crashed.");
}

std::string RunningProgram::Output() const {
  static const QRegularExpression kOfOffscreenPlatform("This plugin does not support .*\n");
  QString output = QString::fromStdString(base::ReadWholeFile(FHome / "output"));
  return output.remove(kOfOffscreenPlatform).toStdString();
}

void RunningProgram::Fail(const std::string& what) {
  throw std::runtime_error(what + '\n' + Output());
}

}  // namespace orv::testing
