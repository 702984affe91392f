#include "model/devices/printer/cgi_configuration.h"

#include <QRegularExpression>

#include "common/files/text_encoding.h"
#include "common/text/translate.h"
#include "model/base/errors.h"
#include "model/devices/printer/direct_printer.h"
#include "model/devices/web/json_reply.h"
#include "model/devices/web/text_reply.h"
#include "model/devices/web/web_requests.h"

namespace orv {
namespace {

using enum TzelDeviceElectronic;

constexpr char kElement[] = "CGIConfig";

bool AnswersInJson(TzelDeviceElectronic board) {
  return board == zeleBoard8 || board == zeleBoard9;
}

TAdditionnalParamsList MenuIn(QByteArrayView reply) {
  return {.Lines = {{DecodeText(reply.toByteArray(), {TTextEncoding::TKind::Utf8})}}};
}

}  // namespace

TzelDirectPrinterCGIConfiguration::TzelDirectPrinterCGIConfiguration(const TzelBase* owner)
    : FOwner(dynamic_cast<const TzelDirectPrinterDevice*>(owner)) {
  if (!FOwner) throw EzelException(Tr("Owner must be of class TzelDirectPrinterDevice"));
}

TzelDirectPrinterCGIConfiguration::~TzelDirectPrinterCGIConfiguration() = default;

TzelDeviceElectronic TzelDirectPrinterCGIConfiguration::CPUType() const {
  return FOwner->GetCPUType();
}

bool TzelDirectPrinterCGIConfiguration::CanBeRead() const {
  return CPUType() == zeleBoard0 || AnswersInJson(CPUType());
}

void TzelDirectPrinterCGIConfiguration::GetContent() {
  if (!AnswersInJson(CPUType())) return GetContentLater([] {});
  FRequest.reset();
  FIsGettingContent = true;
  const std::optional<QByteArray> reply = HttpGet(MenuAddress(), FTimeout);
  if (!reply) throw EzelException(Tr("TzelDirectPrinterCGIConfiguration: Error getting content"));
  FContentList = MenuIn(*reply);
  FIsGettingContent = false;
}

void TzelDirectPrinterCGIConfiguration::GetContentLater(std::function<void()> done) {
  const TzelDeviceElectronic board = CPUType();
  const auto read = AnswersInJson(board) ? MenuIn : SplitTextReply;
  const auto take = [this, read, done = std::move(done)](const std::optional<QByteArray>& reply) {
    FIsGettingContent = false;
    if (!reply || reply->isEmpty()) return;
    try {
      FContentList = read(*reply);
      done();
    } catch (const EzelException& error) {
      // The exception is only logged, because this function was called by the event loop, through
      // which no exception may pass.
      qWarning("%s: %s", qUtf8Printable(FIPAddress), error.what());
    }
  };
  FRequest.reset();
  FIsGettingContent = true;
  if (AnswersInJson(board))
    FRequest = std::make_unique<THttpRequest>(MenuAddress(), FTimeout, take);
  else if (board == zeleBoard0)
    FRequest = std::make_unique<TRawRequest>(FIPAddress, FIPPort, kTextRequest, FTimeout, take);
}

QUrl TzelDirectPrinterCGIConfiguration::MenuAddress() const {
  QUrl url(QStringLiteral("http://printer/cgi-bin/get?cmd=1"));
  url.setHost(FIPAddress);
  url.setPort(FIPPort);
  return url;
}

void TzelDirectPrinterCGIConfiguration::Abort() {
  FRequest.reset();
  FIsGettingContent = false;
}

QString TzelDirectPrinterCGIConfiguration::GetValueForParam(const QString& name) const {
  const TzelDeviceElectronic board = CPUType();
  if (board == zeleBoard0) {
    const QString identifier = IdentifierOfParameter(name);
    if (!identifier.isEmpty()) return FContentList.Value(identifier);
  } else if (AnswersInJson(board)) {
    const QString value = FindMenuValue(FContentList.Text(), name);
    if (!value.isEmpty()) return value;
  } else {
    throw EzelException(Tr("Error getting parameter value - Invalid CPU : ") +
                        QString::number(static_cast<int>(board)));
  }
  throw EzelException(Tr("Error getting parameter value - ID : ") + name);
}

double TzelDirectPrinterCGIConfiguration::FirmVersion() const {
  if (!AnswersInJson(CPUType())) return 0;
  // Finds the number in a text such as "5.30" or "V5.30 (2026-01-31)".
  static const QRegularExpression number(QStringLiteral(R"(\d+(\.\d+)?)"));
  return number.match(FindMenuValueLike(FContentList.Text(), "FIRMWARE")).captured().toDouble();
}

void TzelDirectPrinterCGIConfiguration::LoadFromXML(pugi::xml_node node) {
  FContentList = {};
  const auto stored = QByteArray::fromBase64Encoding(node.child(kElement).text().get(),
                                                     QByteArray::AbortOnBase64DecodingErrors);
  if (stored) FContentList = TAdditionnalParamsList::LoadFromStream(*stored);
}

void TzelDirectPrinterCGIConfiguration::SaveToXML(pugi::xml_node node) const {
  xml::AppendPart(node, kElement, "TzelDirectPrinterCGIConfiguration")
      .append_child(pugi::node_cdata)
      .set_value(FContentList.SaveToStream().toBase64().constData());
}

}  // namespace orv
