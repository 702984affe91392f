#include "host/command_line/forwarded_arguments.h"

#include <QLocalSocket>

#include "host/command_line/arguments.h"

namespace orv {
namespace {

QStringList Unpack(const QByteArray& bytes) {
  const QStringList items = QString::fromUtf8(bytes.constData(), bytes.size()).split(QChar());
  // The first item is the sender's working directory. The last one is empty, because the data ends
  // with a zero.
  return WithAbsolutePaths(items.mid(1, items.size() - 2), items.first());
}

}  // namespace

TForwardedArguments::TForwardedArguments(int socket,
                                         std::function<void(const QStringList&)> onCommandLine) {
  QObject::connect(&FServer, &QLocalServer::newConnection, [this, onCommandLine] {
    QLocalSocket* const peer = FServer.nextPendingConnection();
    QObject::connect(peer, &QLocalSocket::readChannelFinished, [peer, onCommandLine] {
      peer->deleteLater();
      onCommandLine(Unpack(peer->readAll()));
    });
  });
  FServer.listen(socket);
}

}  // namespace orv
