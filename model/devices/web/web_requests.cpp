#include "model/devices/web/web_requests.h"

#include <QEventLoop>
#include <QNetworkAccessManager>
#include <QNetworkProxy>
#include <QNetworkReply>

namespace orv {
namespace {

constexpr qsizetype kLargestReply = 4 << 20;

}  // namespace

std::optional<QByteArray> HttpGet(const QUrl& url, std::chrono::milliseconds timeout) {
  constexpr int kSuccessClass = 2;
  QByteArray body;
  QNetworkAccessManager client;
  client.setProxy(QNetworkProxy::NoProxy);
  client.setRedirectPolicy(QNetworkRequest::ManualRedirectPolicy);
  QNetworkReply* const reply = client.get(QNetworkRequest(url));

  QEventLoop loop;
  QObject::connect(reply, &QNetworkReply::readyRead, &loop, [&] {
    body += reply->readAll();
    if (body.size() > kLargestReply) reply->abort();
  });
  QObject::connect(reply, &QNetworkReply::finished, &loop, &QEventLoop::quit);
  QTimer::singleShot(timeout, reply, &QNetworkReply::abort);
  if (!reply->isFinished()) loop.exec(QEventLoop::ExcludeUserInputEvents);

  const int status = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
  const bool whole = reply->isFinished() && reply->error() == QNetworkReply::NoError;
  if (!whole || status / 100 != kSuccessClass || body.size() > kLargestReply) return std::nullopt;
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
