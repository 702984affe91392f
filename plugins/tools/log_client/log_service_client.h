// Sends log records to a log service over TCP. `Add` only adds them to a queue, and may be called
// on any thread. All other functions must be called on the thread that created the client.
#pragma once

#include <QTcpSocket>
#include <QTimer>
#include <atomic>
#include <deque>
#include <mutex>

#include "orvlogserviceclient_export.h"

namespace orv {

class ORVLOGSERVICECLIENT_EXPORT TLogServiceCli : public QObject {
 public:
  // While the service is unavailable, only this many of the newest records are kept.
  static constexpr size_t kMostWaiting = 10'000;

  TLogServiceCli();
  ~TLogServiceCli() override;

  QString Addr = QStringLiteral("127.0.0.1");
  QString Port = QStringLiteral("2120");
  QString SourceName;        // for records without a source
  bool Debug = false;        // prints the client's progress on the terminal
  bool MessagePump = false;  // `Add` handles events itself, for a thread without an event loop
  std::atomic<bool> Enabled = false;

  void Add(const QString& message) { Add(SourceName, message); }
  void Add(const QString& source, const QString& message) { Add(source, message, {}, 0, 5, 0); }
  void Add(const QString& message, int32_t fileList, int32_t kind) {
    Add(message, 0, fileList, kind);
  }
  void Add(const QString& message, int32_t errorNumber, int32_t fileList, int32_t kind) {
    Add(message, {}, errorNumber, fileList, kind);
  }
  void Add(const QString& message, const QString& ref, int32_t errorNumber, int32_t fileList,
           int32_t kind) {
    Add(SourceName, message, ref, errorNumber, fileList, kind);
  }
  void Add(const QString& source, const QString& message, const QString& ref, int32_t errorNumber,
           int32_t fileList, int32_t kind);

  // Returns the number of records that the service has not yet accepted.
  size_t Count() const;
  // Handles events until the service has accepted all records, but for at most five seconds.
  void FlushLogs();

 private:
  void ConnectAndSendLog();
  void SendLog();
  void ForgetAcknowledged();
  void TakeBackInFlight();
  void DebugString(const QString& text) const;

  const QString FMachineName;
  mutable std::mutex FLock;
  std::deque<QByteArray> FWaiting;  // protected by FLock
  std::deque<QByteArray> FInFlight;
  QTimer FPause;  // between attempts to connect
  QTimer FPoll;   // for acknowledgements
  QTcpSocket FSocket;
};

}  // namespace orv
