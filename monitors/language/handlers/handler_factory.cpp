#include "monitors/language/handlers/handler_factory.h"

#include "monitors/language/handlers/orv_handler.h"
#include "monitors/language/handlers/vesk_handler.h"

namespace vlm {

std::unique_ptr<TPortHandlerClass> CreateHandler(Port& port, const std::u16string& printerName,
                                                 TwoWayProtocolCode code) {
  switch (code) {
    case kCodeOrv:
    case kCodeOrvApl:
      return std::make_unique<TOrvPrinterHandlerClass>(port, printerName, code);
    default:
      return std::make_unique<TVeskPrinterHandlerClass>(port, printerName, code);
  }
}

}  // namespace vlm
