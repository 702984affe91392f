#include "monitors/language/handlers/handler_factory.h"

#include "monitors/language/handlers/orv_handler.h"
#include "monitors/language/handlers/vesk_handler.h"

namespace vlm {

std::unique_ptr<TPortHandlerClass> CreateHandler(Port& port, TwoWayProtocolCode code) {
  switch (code) {
    case kCodeOrv:
    case kCodeOrvApl:
      return std::make_unique<TOrvPrinterHandlerClass>(port, code);
    default:
      return std::make_unique<TVeskPrinterHandlerClass>(port, code);
  }
}

}  // namespace vlm
