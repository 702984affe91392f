// Lets another process operate the program like a user. This is a generic Qt plug-in, which Qt
// loads when an environment variable names it, so the program itself needs no code for it.
#include <execinfo.h>
#include <unistd.h>

#include <QApplication>
#include <QGenericPlugin>
#include <QLocalSocket>
#include <csignal>

#include "packages/framework/documents/documents.h"
#include "packages/framework/interfaces/host_interface.h"
#include "testing/remote/freeze_meter.h"
#include "testing/remote/label_check.h"
#include "testing/remote/monkey.h"
#include "testing/remote/protocol.h"
#include "testing/remote/user_input.h"
#include "testing/remote/windows.h"

namespace orv::testing {
namespace {

// The reply. It has no value while the required control is not on the screen yet.
using Answer = std::optional<QStringList>;

// Prints a stack trace with addresses for addr2line.
void PrintStack() {
  void* frames[64];
  backtrace_symbols_fd(frames, backtrace(frames, std::size(frames)), STDERR_FILENO);
}

// The address sanitizer prints a better stack trace itself.
void PrintStackOnCrash() {
#ifndef __SANITIZE_ADDRESS__
  for (const int crash : {SIGSEGV, SIGABRT, SIGFPE}) {
    std::signal(crash, [](int number) {
      PrintStack();
      std::signal(number, SIG_DFL);
      std::raise(number);
    });
  }
#endif
}

// Qt only prints a warning when an object is used in the wrong thread, or after its end.
void PrintStackOnWrongThread() {
  static QtMessageHandler usual = nullptr;
  usual = qInstallMessageHandler(
      [](QtMsgType type, const QMessageLogContext& context, const QString& text) {
        if (text.contains("another thread")) PrintStack();
        if (usual) usual(type, context, text);
      });
}

QStringList Titles() {
  QStringList titles;
  for (const QWidget* const window : UsableWindows()) titles += window->windowTitle();
  return titles;
}

// Returns the captions of all windows, starting with the newest window.
std::vector<Caption> AllCaptions() {
  std::vector<Caption> captions;
  for (QWidget* const window : UsableWindows())
    std::ranges::copy(CaptionsOf(*window), std::back_inserter(captions));
  return captions;
}

QStringList CaptionTexts() {
  QStringList texts;
  for (const Caption& caption : AllCaptions()) texts += caption.Text;
  return texts;
}

Answer ActiveLabel(IZelHostAppInterface& host) {
  TzelDocument* const document = host.GetDocuments().ActiveDocument();
  if (!document || document->IsPrinting()) return {};
  return QStringList{document->GetFilename(), LayoutOf(*document)};
}

class RemoteControl : public QObject {
 public:
  RemoteControl() {
    PrintStackOnCrash();
    // The program replaces the message handler while it starts.
    QTimer::singleShot(0, PrintStackOnWrongThread);
    connect(&FSocket, &QLocalSocket::readyRead, this, &RemoteControl::ServeNext);
    FSocket.connectToServer(qEnvironmentVariable(kRemoteSocketVariable));
  }

 private:
  void ServeNext() {
    if (!FInput.IsDone()) return;
    const auto request = Message<Request>::ReadFrom(FSocket);
    if (!request) return;
    try {
      const Answer answer = Serve(request->What, request->Texts.value(0));
      Message<Reply>{answer ? Reply::Done : Reply::NotYet, answer.value_or(QStringList())}.WriteTo(
          FSocket);
    } catch (const std::exception& fault) {
      Message<Reply>{Reply::Fault, {QString::fromUtf8(fault.what())}}.WriteTo(FSocket);
    }
    FSocket.flush();
  }

  Answer Serve(Request request, const QString& argument) {
    IZelHostAppInterface* const host = RunningHost();
    // Our other programs have no host and are ready when their window is visible.
    const bool isStarting = !host && QApplication::applicationName() == "orvlabel";
    const bool needsHost = request != Request::Titles && request < Request::RandomGesture;
    if (!FrontWindow() || (isStarting && needsHost)) return {};
    switch (request) {
      case Request::Press:
        FInput.Press(QKeySequence(argument));
        break;
      case Request::Type:
        FInput.Type(argument);
        break;
      case Request::Click:
        return Click(argument);
      case Request::Close:
        FInput.Close(host ? *host->GetMainHandle() : *FrontWindow());
        break;
      case Request::Titles:
        return Titles();
      case Request::Captions:
        return CaptionTexts();
      case Request::ActiveLabel:
        return ActiveLabel(*host);
      case Request::LongestFreeze:
        if (!FMeter) FMeter = new FreezeMeter(*host->GetMainHandle());
        return QStringList(QString::number(FMeter->TakeLongest()));
      case Request::RandomGesture:
      case Request::RandomLeave:
        const Gesture gesture = FMonkey.Act(argument.toUInt(), request == Request::RandomLeave);
        return QStringList{QString::number(gesture.Events), gesture.Description};
    }
    return QStringList();
  }

  Answer Click(const QString& text) {
    const std::vector<Caption> captions = AllCaptions();
    const auto found = std::ranges::find(captions, text, &Caption::Text);
    if (found == captions.end()) return {};
    FInput.Click({*found->Widget, found->BringIntoView()});
    return QStringList();
  }

  QLocalSocket FSocket;
  UserInput FInput{[this] { ServeNext(); }};
  Monkey FMonkey{FInput};
  QPointer<FreezeMeter> FMeter;
};

}  // namespace

class RemoteControlPlugin : public QGenericPlugin {
  Q_OBJECT
  Q_PLUGIN_METADATA(IID QGenericPluginFactoryInterface_iid FILE "remote_control.json")

 public:
  QObject* create(const QString&, const QString&) override { return new RemoteControl; }
};

}  // namespace orv::testing

#include "remote_control.moc"
