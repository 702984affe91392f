// A log service on this computer, for tests.
#pragma once

#include <QTcpServer>
#include <QTcpSocket>
#include <QTest>

namespace orv::testing {

class TLogService : public QTcpServer {
 public:
  TLogService() {
    listen(QHostAddress::LocalHost);
    connect(this, &QTcpServer::newConnection, [this] {
      QTcpSocket* const client = Client = nextPendingConnection();
      connect(client, &QTcpSocket::readyRead, [=, this] { Received += client->readAll(); });
    });
  }

  bool WaitFor(const char* text) {
    return QTest::qWaitFor([&] { return Received.contains(text); }, 20'000);
  }

  QTcpSocket* Client = nullptr;  // the latest connection
  QByteArray Received;
};

}  // namespace orv::testing
