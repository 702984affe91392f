#include "model/devices/web/web_requests.h"

#include <QEventLoop>
#include <QNetworkProxy>
#include <QNetworkReply>

namespace orv {
namespace {

constexpr qsizetype kLargestReply = 4 << 20;

}  // namespace

THttpRequest::THttpRequest(const QUrl& url, std::chrono::milliseconds timeout, TDone done)
    : FDone(std::move(done)) {
  FClient.setProxy(QNetworkProxy::NoProxy);
  FClient.setRedirectPolicy(QNetworkRequest::ManualRedirectPolicy);
  QNetworkRequest request(url);
  // A printer may only support one connection at a time.
  request.setRawHeader("Connection", "close");
  FReply = FClient.get(request);
  QObject::connect(FReply, &QNetworkReply::readyRead, &FClient, [this] {
    FBody += FReply->readAll();
    if (FBody.size() > kLargestReply) FReply->abort();
  });
  QObject::connect(FReply, &QNetworkReply::finished, &FClient, [this] { Finish(); });
  QTimer::singleShot(timeout, FReply, &QNetworkReply::abort);
}

THttpRequest::~THttpRequest() {
  FReply->disconnect();
}

void THttpRequest::Finish() {
  constexpr int kSuccessClass = 2;
  const int status = FReply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
  const bool isWhole = FReply->error() == QNetworkReply::NoError && status / 100 == kSuccessClass &&
                       FBody.size() <= kLargestReply;
  FDone(isWhole ? std::optional(FBody) : std::nullopt);
}

std::optional<QByteArray> HttpGet(const QUrl& url, std::chrono::milliseconds timeout) {
  std::optional<QByteArray> body;
  QEventLoop loop;
  const THttpRequest request(url, timeout, [&](const std::optional<QByteArray>& reply) {
    body = reply;
    loop.quit();
  });
  loop.exec(QEventLoop::ExcludeUserInputEvents);
  return body;
}

TRawRequest::TRawRequest(const QString& host, uint16_t port, const QByteArray& request,
                         std::chrono::milliseconds timeout, TDone done)
    : FDone(std::move(done)) {
  QObject::connect(&FSocket, &QTcpSocket::connected, [this, request] { FSocket.write(request); });
  QObject::connect(&FSocket, &QTcpSocket::readyRead, [this] { Receive(); });
  QObject::connect(&FSocket, &QTcpSocket::errorOccurred, [this](QTcpSocket::SocketError error) {
    Receive();
    Finish(error == QTcpSocket::RemoteHostClosedError);
  });
  FDeadline.callOnTimeout([this] { Finish(false); });
  FDeadline.start(timeout);
  FSocket.setProxy(QNetworkProxy::NoProxy);
  FSocket.connectToHost(host, port);
}

TRawRequest::~TRawRequest() {
  FSocket.disconnect();
}

void TRawRequest::Receive() {
  if (FSocket.bytesAvailable() > 0) FReply += FSocket.readAll();
  if (FReply.size() > kLargestReply) Finish(false);
}

void TRawRequest::Finish(bool closedInOrder) {
  const TDone done = std::exchange(FDone, nullptr);
  if (!done) return;
  FDeadline.stop();
  FSocket.abort();
  done(closedInOrder ? std::optional(FReply) : std::nullopt);
}

}  // namespace orv
