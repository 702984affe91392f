// The two ways of asking a printer's web server. Neither uses a proxy, and both give up on a reply
// that takes too long or passes 4 MB.
#pragma once

#include <QNetworkAccessManager>
#include <QTcpSocket>
#include <QTimer>
#include <QUrl>
#include <chrono>
#include <functional>
#include <optional>

namespace orv {

// Needs its thread's event loop. Destroying it drops the connection and calls nothing.
class TWebRequest {
 public:
  // Called once, with nothing on failure. It must not destroy the request.
  using TDone = std::function<void(const std::optional<QByteArray>& reply)>;

  TWebRequest(const TWebRequest&) = delete;
  TWebRequest& operator=(const TWebRequest&) = delete;
  virtual ~TWebRequest() = default;

 protected:
  TWebRequest() = default;
};

// Gives the body of a successful reply. A redirection is not followed.
class THttpRequest : public TWebRequest {
 public:
  THttpRequest(const QUrl& url, std::chrono::milliseconds timeout, TDone done);
  ~THttpRequest() override;

 private:
  void Finish();

  QNetworkAccessManager FClient;
  QNetworkReply* FReply;
  QByteArray FBody;
  TDone FDone;
};

// The same, and returns when it is over. Events other than the user's input are handled meanwhile.
std::optional<QByteArray> HttpGet(const QUrl& url, std::chrono::milliseconds timeout);

// Sends bytes and collects all that comes back until the other side closes.
class TRawRequest : public TWebRequest {
 public:
  TRawRequest(const QString& host, uint16_t port, const QByteArray& request,
              std::chrono::milliseconds timeout, TDone done);
  ~TRawRequest() override;

 private:
  void Receive();
  void Finish(bool closedInOrder);

  QTcpSocket FSocket;
  QTimer FDeadline;
  QByteArray FReply;
  TDone FDone;
};

}  // namespace orv
