#include "monitors/language/handlers/exchange.h"

namespace vlm {
namespace {

using platform::Fail;
using platform::MAXDWORD;

constexpr platform::DOC_INFO_1 kSettingsDocument{u"SettingsDoc", nullptr, u"RAW"};

// Returns the timeouts for the port. They are shorter than those for jobs, since a program is
// waiting.
platform::COMMTIMEOUTS ExchangeTimeouts(PortKind kind) {
  switch (kind) {
    case PortKind::Serial:
    case PortKind::Parallel:
      return {MAXDWORD, 50, 50, 50, 50};
    case PortKind::Usb:
      return {1, 1, 5, 5, 2};
    case PortKind::Lan:
      return {1500, 1500, 3000, 1500, 1500};
    default:
      return {MAXDWORD, 100, 100, 100, 100};
  }
}

}  // namespace

PortExchange::PortExchange(Port& port, Needs needs) : FPort(port) {
  if (port.Move(PortExchangeState::Document, PortExchangeState::Exchange)) {
    FIsHeld = true;
    return;
  }
  const bool mayOpen = needs == Needs::OpenDocumentOrIdlePort;
  if (!mayOpen || !port.Move(PortExchangeState::Idle, PortExchangeState::Exchange)) {
    const bool isIdle = !mayOpen && port.ExchangeState == PortExchangeState::Idle;
    Fail(isIdle ? platform::ERROR_CAN_NOT_COMPLETE : platform::ERROR_BUSY);
    return;
  }
  FIsHeld = FIsOwnDocument =
      port.System->StartDocPort(port.PrinterName.c_str(), 0, 1, &kSettingsDocument);
  if (FIsHeld) return;
  port.ExchangeState = PortExchangeState::Idle;
  if (platform::GetLastError() != platform::ERROR_BUSY) Fail(platform::ERROR_WRITE_FAULT);
}

PortExchange::~PortExchange() {
  if (!FIsHeld) return;
  const uint32_t error = platform::GetLastError();
  if (FIsOwnDocument) FPort.System->EndDocPort();
  FPort.ExchangeState = FIsOwnDocument ? PortExchangeState::Idle : PortExchangeState::Document;
  platform::SetLastError(error);
}

bool OpenExchangeDocument(Port& port) {
  if (!port.Move(PortExchangeState::Idle, PortExchangeState::Exchange))
    return Fail(platform::ERROR_OPEN_FAILED);
  const bool isPrinter = static_cast<bool>(platform::PrinterHandleGuard(port.PrinterName.c_str()));
  if (!isPrinter ||
      !port.System->StartDocPort(port.PrinterName.c_str(), 0, 1, &kSettingsDocument)) {
    if (isPrinter) port.System->ReopenPort();
    port.ExchangeState = PortExchangeState::Idle;
    return Fail(platform::ERROR_OPEN_FAILED);
  }
  port.System->SetPortTimeOuts(ExchangeTimeouts(PortKindFromName(port.Name)));
  port.ExchangeState = PortExchangeState::Document;
  return true;
}

bool CloseExchangeDocument(Port& port) {
  if (port.ExchangeState == PortExchangeState::Job) return Fail(platform::ERROR_BUSY);
  if (!port.Move(PortExchangeState::Document, PortExchangeState::Exchange) &&
      !port.Move(PortExchangeState::Idle, PortExchangeState::Exchange))
    return true;
  const bool success = port.System->EndDocPort();
  port.ExchangeState = PortExchangeState::Idle;
  return success;
}

bool PassThrough(TPortHandlerClass& handler, Port& port, PortExchange::Needs needs,
                 std::string_view bytes, ReplyMode mode, std::span<char> output, size_t& returned) {
  returned = 0;
  const PortExchange exchange(port, needs);
  if (!exchange) return false;
  if (!handler.SendToPrinter(bytes, returned)) return Fail(platform::ERROR_WRITE_FAULT);
  if (mode == ReplyMode::None) return true;
  const bool isRead = mode == ReplyMode::OneRead ? handler.ReadFromPrinter(output, returned)
                                                 : handler.ReadReply(output, returned);
  return isRead || Fail(platform::ERROR_READ_FAULT);
}

}  // namespace vlm
