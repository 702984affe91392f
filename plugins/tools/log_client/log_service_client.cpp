#include "plugins/tools/log_client/log_service_client.h"

#include <linux/sockios.h>
#include <sys/ioctl.h>

#include <QCoreApplication>
#include <QDeadlineTimer>
#include <QHostInfo>
#include <QThread>

#include "plugins/tools/log_client/log_line.h"

namespace orv {

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

TLogServiceCli::TLogServiceCli() : FMachineName(QHostInfo::localHostName().section(u'.', 0, 0)) {
  FPause.setSingleShot(true);
  FPause.setInterval(1s);
  FPoll.setInterval(10ms);
  connect(&FPause, &QTimer::timeout, this, &TLogServiceCli::ConnectAndSendLog);
  connect(&FPoll, &QTimer::timeout, this, &TLogServiceCli::ForgetAcknowledged);
  connect(&FSocket, &QTcpSocket::readyRead, this, [this] { FSocket.readAll(); });
  connect(&FSocket, &QTcpSocket::connected, this, [this] {
    DebugString(u"Connected to Log Service"_s);
    SendLog();
  });
  connect(&FSocket, &QTcpSocket::stateChanged, this, [this](QTcpSocket::SocketState state) {
    if (state == QTcpSocket::UnconnectedState) TakeBackInFlight();
  });
}

TLogServiceCli::~TLogServiceCli() {
  FSocket.disconnect(this);
}

void TLogServiceCli::Add(const QString& source, const QString& message, const QString& ref,
                         int32_t errorNumber, int32_t fileList, int32_t kind) {
  if (!Enabled) return;
  QByteArray line =
      LogLine({source, QDateTime::currentDateTime(), errorNumber, message, ref, fileList, kind},
              FMachineName);
  std::unique_lock lock(FLock);
  if (FWaiting.size() == kMostWaiting) FWaiting.pop_front();
  FWaiting.push_back(std::move(line));
  const size_t count = FWaiting.size();
  lock.unlock();
  if (Debug) DebugString(u"Message arriving (%1) : %2"_s.arg(count).arg(message));
  if (count == 1)
    QMetaObject::invokeMethod(this, &TLogServiceCli::ConnectAndSendLog, Qt::QueuedConnection);
  if (MessagePump) QCoreApplication::processEvents(QEventLoop::ExcludeUserInputEvents);
}

size_t TLogServiceCli::Count() const {
  const std::lock_guard lock(FLock);
  return FWaiting.size() + FInFlight.size();
}

void TLogServiceCli::FlushLogs() {
  for (const QDeadlineTimer end(5s); Count() > 0 && !end.hasExpired(); QThread::msleep(1))
    QCoreApplication::processEvents(QEventLoop::ExcludeUserInputEvents);
}

void TLogServiceCli::ConnectAndSendLog() {
  if (FSocket.state() == QTcpSocket::ConnectedState) return SendLog();
  if (FSocket.state() != QTcpSocket::UnconnectedState || FPause.isActive() || Count() == 0) return;
  DebugString(u"Connection to log service, IP:%1, Port:%2"_s.arg(Addr, Port));
  FSocket.connectToHost(Addr, Port.toUShort());
}

void TLogServiceCli::SendLog() {
  // Sends many records without waiting, because the acknowledgement of each one is delayed.
  constexpr size_t kMostInFlight = 200;
  const std::lock_guard lock(FLock);
  for (; !FWaiting.empty() && FInFlight.size() < kMostInFlight; FWaiting.pop_front())
    FSocket.write(FInFlight.emplace_back(std::move(FWaiting.front())));
  FInFlight.empty() ? FPoll.stop() : FPoll.start();
}

// Removes the records that the service has received. Only TCP acknowledgements prove that, because
// writing succeeds even if the service has already closed the connection.
void TLogServiceCli::ForgetAcknowledged() {
  int inKernel = 0;
  if (ioctl(static_cast<int>(FSocket.socketDescriptor()), SIOCOUTQ, &inKernel) != 0) return;
  qint64 acknowledged = -(FSocket.bytesToWrite() + inKernel);
  for (const QByteArray& line : FInFlight) acknowledged += line.size();
  while (!FInFlight.empty() && (acknowledged -= FInFlight.front().size()) >= 0) {
    FInFlight.pop_front();
    if (Debug) DebugString(u"log information sended, to send (%1)"_s.arg(Count()));
  }
  SendLog();
}

void TLogServiceCli::TakeBackInFlight() {
  FPoll.stop();
  FPause.start();
  const std::lock_guard lock(FLock);
  for (; !FInFlight.empty(); FInFlight.pop_back())
    if (FWaiting.size() < kMostWaiting) FWaiting.push_front(std::move(FInFlight.back()));
}

void TLogServiceCli::DebugString(const QString& text) const {
  if (Debug) qDebug().noquote() << text;
}

}  // namespace orv
