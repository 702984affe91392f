#include "host/command_line/single_instance.h"

#include <fcntl.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

#include <QDeadlineTimer>
#include <QLocalServer>
#include <QLocalSocket>
#include <thread>

#include "base/root_folder.h"
#include "base/scope_guard.h"
#include "host/command_line/arguments.h"

namespace orv {
namespace {

using namespace std::chrono_literals;

// Each argument is followed by a zero byte.
QByteArray Pack(const QStringList& arguments) {
  QByteArray bytes;
  for (const QString& argument : arguments) bytes += argument.toUtf8() + '\0';
  return bytes;
}

QStringList Unpack(const QByteArray& bytes) {
  QStringList arguments = QString::fromUtf8(bytes.constData(), bytes.size()).split(QChar());
  arguments.removeLast();
  return arguments;
}

}  // namespace

TSingleInstance::TSingleInstance(const QStringList& arguments) {
  const std::filesystem::path folder = base::RootFolder() / "instance";
  create_directories(folder);
  permissions(folder, std::filesystem::perms::owner_all);
  FFolder = open(folder.c_str(), O_PATH | O_DIRECTORY | O_CLOEXEC);

  for (const QDeadlineTimer deadline(10s); !deadline.hasExpired();
       std::this_thread::sleep_for(20ms)) {
    FLock = base::FileLock::Try(folder / "orvlabel.lock");
    if (FLock || HandOver(arguments)) return;
  }
  close(FFolder);
  throw std::runtime_error("The program is running already, and does not answer.");
}

TSingleInstance::~TSingleInstance() {
  StopListening();
  close(FFolder);
}

// Through the folder's descriptor, since a socket's path may have only some hundred bytes.
std::string TSingleInstance::SocketPath() const {
  return "/proc/self/fd/" + std::to_string(FFolder) + "/orvlabel.socket";
}

bool TSingleInstance::HandOver(const QStringList& arguments) const {
  const int peer = socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0);
  const base::ScopeGuard done([peer] { close(peer); });
  sockaddr_un address{.sun_family = AF_UNIX};
  SocketPath().copy(address.sun_path, sizeof address.sun_path - 1);
  const QByteArray bytes = Pack(WithAbsolutePaths(arguments));
  return connect(peer, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0 &&
         send(peer, bytes.constData(), bytes.size(), MSG_NOSIGNAL) == bytes.size();
}

void TSingleInstance::Listen(std::function<void(const QStringList&)> onCommandLine) {
  const QString path = QString::fromStdString(SocketPath());
  QLocalServer::removeServer(path);  // of a program that was killed
  FServer = std::make_unique<QLocalServer>();
  QObject::connect(FServer.get(), &QLocalServer::newConnection, [this, onCommandLine] {
    QLocalSocket* const peer = FServer->nextPendingConnection();
    QObject::connect(peer, &QLocalSocket::readChannelFinished, [peer, onCommandLine] {
      peer->deleteLater();
      onCommandLine(Unpack(peer->readAll()));
    });
  });
  FServer->listen(path);
}

void TSingleInstance::StopListening() {
  FServer.reset();
}

}  // namespace orv
