#include <QUrl>
#include <memory>
#include <vector>

#include "common/printers/cups_client.h"
#include "common/printers/cups_queue.h"
#include "common/printers/installed_printers.h"

namespace orv {
namespace {

using TIppMessage = std::unique_ptr<ipp_t, void (*)(ipp_t*)>;

// Sends a request for one queue, or for all when `queue` is empty. Returns null when CUPS does not
// answer.
TIppMessage Ask(ipp_op_t operation, const std::vector<const char*>& attributes,
                const QString& queue = {}) {
  constexpr int kLongestWait = 3000;
  const std::unique_ptr<http_t, void (*)(http_t*)> connection(
      httpConnect2(cupsServer(), ippPort(), nullptr, AF_UNSPEC, cupsEncryption(), 1, kLongestWait,
                   nullptr),
      httpClose);
  if (!connection) return {nullptr, ippDelete};
  ipp_t* const request = ippNewRequest(operation);
  if (!queue.isEmpty()) {
    const QByteArray uri = "ipp://localhost/printers/" + QUrl::toPercentEncoding(queue);
    ippAddString(request, IPP_TAG_OPERATION, IPP_TAG_URI, "printer-uri", nullptr, uri);
  }
  ippAddStrings(request, IPP_TAG_OPERATION, IPP_TAG_KEYWORD, "requested-attributes",
                static_cast<int>(attributes.size()), nullptr, attributes.data());
  return {cupsDoRequest(connection.get(), request, "/"), ippDelete};
}

}  // namespace

// Only asks for the installed queues. CUPS's own function also searches the network, which would
// delay every dialog.
QStringList CupsPrinters() {
  const TIppMessage answer = Ask(IPP_OP_CUPS_GET_PRINTERS, {"printer-name"});
  QStringList names;
  for (ipp_attribute_t* name = ippFindAttribute(answer.get(), "printer-name", IPP_TAG_NAME); name;
       name = ippFindNextAttribute(answer.get(), "printer-name", IPP_TAG_NAME))
    names += QString::fromUtf8(ippGetString(name, 0, nullptr));
  return names;
}

TCupsQueue AskForQueue(const QString& name) {
  const TIppMessage answer =
      Ask(IPP_OP_GET_PRINTER_ATTRIBUTES, {"printer-resolution-default", "color-supported"}, name);
  TCupsQueue queue;
  if (ipp_attribute_t* const resolution =
          ippFindAttribute(answer.get(), "printer-resolution-default", IPP_TAG_RESOLUTION)) {
    // If the resolutions across and down differ, the higher one is a multiple of the lower one.
    // Using the lower one keeps dots whole.
    int down = 0;
    const int across = ippGetResolution(resolution, 0, &down, nullptr);
    queue.DotsPerInch = std::min(across, down);
  }
  queue.TellsColors = ippFindAttribute(answer.get(), "color-supported", IPP_TAG_BOOLEAN) != nullptr;
  return queue;
}

}  // namespace orv
