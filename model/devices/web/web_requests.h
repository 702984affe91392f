// The two ways of asking a printer's web server. Neither uses a proxy, and both give up on a reply
// that takes too long or passes 4 MB.
#pragma once

#include <QTcpSocket>
#include <QTimer>
#include <QUrl>
#include <chrono>
#include <functional>
#include <optional>

namespace orv {

// The body of a successful reply, else nothing; a redirection is not followed. Events other than
// the user's input are handled while it waits.
std::optional<QByteArray> HttpGet(const QUrl& url, std::chrono::milliseconds timeout);

// Sends bytes and collects all that comes back until the other side closes. Needs its thread's
// event loop. Destroying it drops the connection and calls nothing.
class TRawRequest {
 public:
  // Called once, with nothing on failure. It must not destroy the request.
  using TDone = std::function<void(const std::optional<QByteArray>& reply)>;

  TRawRequest(const QString& host, uint16_t port, const QByteArray& request,
              std::chrono::milliseconds timeout, TDone done);
  ~TRawRequest();

 private:
  void Receive();
  void Finish(bool closedInOrder);

  QTcpSocket FSocket;
  QTimer FDeadline;
  QByteArray FReply;
  TDone FDone;
};

}  // namespace orv
