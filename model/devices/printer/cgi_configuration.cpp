#include "model/devices/printer/cgi_configuration.h"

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

}  // namespace

TzelDirectPrinterCGIConfiguration::TzelDirectPrinterCGIConfiguration(const TzelBase* owner)
    : FOwner(dynamic_cast<const TzelDirectPrinterDevice*>(owner)) {
  if (!FOwner) throw EzelException(Tr("Owner must be of class TzelDirectPrinterDevice"));
}

TzelDirectPrinterCGIConfiguration::~TzelDirectPrinterCGIConfiguration() = default;

TzelDeviceElectronic TzelDirectPrinterCGIConfiguration::CPUType() const {
  return FOwner->GetCPUType();
}

void TzelDirectPrinterCGIConfiguration::GetContent() {
  const TzelDeviceElectronic board = CPUType();
  FRequest.reset();
  FIsGettingContent = true;
  if (AnswersInJson(board)) {
    GetJsonContent();
  } else if (board == zeleBoard0) {
    FRequest = std::make_unique<TRawRequest>(FIPAddress, FIPPort, kTextRequest, FTimeout,
                                             [this](const auto& reply) { TakeTextReply(reply); });
  }
}

void TzelDirectPrinterCGIConfiguration::GetJsonContent() {
  QUrl url(QStringLiteral("http://printer/cgi-bin/get?cmd=1"));
  url.setHost(FIPAddress);
  url.setPort(FIPPort);
  const std::optional<QByteArray> reply = HttpGet(url, FTimeout);
  if (!reply) throw EzelException(Tr("TzelDirectPrinterCGIConfiguration: Error getting content"));
  FContentList = {.Lines = {{DecodeText(*reply, {TTextEncoding::TKind::Utf8})}}};
  FIsGettingContent = false;
}

void TzelDirectPrinterCGIConfiguration::TakeTextReply(const std::optional<QByteArray>& reply) {
  FIsGettingContent = false;
  if (!reply || reply->isEmpty()) return;
  try {
    FContentList = SplitTextReply(*reply);
  } catch (const EzelException& error) {
    // The event loop called, and no exception may pass through it.
    qWarning("%s: %s", qUtf8Printable(FIPAddress), error.what());
  }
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
