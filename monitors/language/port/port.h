// A port, which all its handlers share. The code that moves ExchangeState out of Idle holds the
// port. Until the state is Idle again, no other code may talk with the printer or use the handlers'
// data about it.
#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>

#include "monitors/language/port/protocol_codes.h"
#include "monitors/language/port/system.h"

namespace vlm {

enum class PortExchangeState {
  Idle,
  JobStarting,
  Job,       // from its start to its end
  Document,  // a program has the port open to talk with the printer
  Exchange,  // that program is talking with the printer
  StatusQuery,
};
// The number by which programs know the state.
int ExchangeStateNumber(PortExchangeState state);

struct Port {
  const std::u16string Name;
  const std::unique_ptr<CSystem> System;
  std::u16string PrinterName;  // of the last job; several printers may share a port
  std::atomic<PortExchangeState> ExchangeState = PortExchangeState::Idle;
  // Held while a handler is looked up, and during a status query: other requests wait for its
  // answer.
  std::mutex RequestLock;

  bool Move(PortExchangeState from, PortExchangeState to) {
    return ExchangeState.compare_exchange_strong(from, to);
  }
};

enum class PortKind { Serial, Parallel, Usb, Lan, Ip, Other };
PortKind PortKindFromName(std::u16string_view portName);

// Whether the port is a serial, parallel, USB or LAN port, on which most printers tell their
// status.
bool IsKnownPortName(std::u16string_view portName);
// Whether the maker's printers with this protocol tell their status on the port.
bool IsPortForCode(std::u16string_view portName, TwoWayProtocolCode code);

}  // namespace vlm
