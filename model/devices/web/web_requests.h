// Two kinds of requests to a printer's web server. They do not use a proxy, and are cancelled if
// the reply takes too long or exceeds 4 MB.
#pragma once

#include <QNetworkAccessManager>
#include <QTcpSocket>
#include <QTimer>
#include <QUrl>
#include <chrono>
#include <functional>
#include <optional>

namespace orv {

// A request that runs in the event loop of its thread. Destroying it drops the connection, and the
// callback is not called.
class TWebRequest {
 public:
  // The callback. It is called once, with std::nullopt on failure, and must not destroy the
  // request.
  using TDone = std::function<void(const std::optional<QByteArray>& reply)>;

  TWebRequest(const TWebRequest&) = delete;
  TWebRequest& operator=(const TWebRequest&) = delete;
  virtual ~TWebRequest() = default;

 protected:
  TWebRequest() = default;
};

// An HTTP request that passes the body of a successful reply to its callback. It follows no
// redirection.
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

// Runs an HTTP request and waits for its reply; std::nullopt on failure. Meanwhile, events other
// than the user's input are handled.
std::optional<QByteArray> HttpGet(const QUrl& url, std::chrono::milliseconds timeout);

// A TCP request. It sends bytes and receives the reply until the server closes the connection.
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
