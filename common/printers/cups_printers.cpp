#include <memory>

#include "common/printers/cups_client.h"
#include "common/printers/installed_printers.h"

namespace orv {

// Asks for the installed queues only. The library's own list of destinations also searches the
// network, which takes its time whenever a dialog opens.
QStringList CupsPrinters() {
  constexpr int kLongestWait = 3000;
  const std::unique_ptr<http_t, void (*)(http_t*)> connection(
      httpConnect2(cupsServer(), ippPort(), nullptr, AF_UNSPEC, cupsEncryption(), 1, kLongestWait,
                   nullptr),
      httpClose);
  if (!connection) return {};
  ipp_t* const request = ippNewRequest(IPP_OP_CUPS_GET_PRINTERS);
  ippAddString(request, IPP_TAG_OPERATION, IPP_TAG_KEYWORD, "requested-attributes", nullptr,
               "printer-name");
  const std::unique_ptr<ipp_t, void (*)(ipp_t*)> response(
      cupsDoRequest(connection.get(), request, "/"), ippDelete);

  QStringList names;
  for (ipp_attribute_t* name = ippFindAttribute(response.get(), "printer-name", IPP_TAG_NAME); name;
       name = ippFindNextAttribute(response.get(), "printer-name", IPP_TAG_NAME))
    names += QString::fromUtf8(ippGetString(name, 0, nullptr));
  return names;
}

}  // namespace orv
