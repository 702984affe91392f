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
  Job,       // a job, from its start to its end
  Document,  // a program has the port open to talk with the printer
  Exchange,  // a program that is communicating with the printer
  StatusQuery,
};
// The number by which programs know the state.
int ExchangeStateNumber(PortExchangeState state);

struct Port {
  const std::u16string Name;
  const std::unique_ptr<CSystem> System;
  std::u16string PrinterName;  // of the last job; several printers may share a port
  std::atomic<PortExchangeState> ExchangeState = PortExchangeState::Idle;
  // This mutex is locked while a handler is being selected, and during a status query. Other
  // requests wait for the result of the query.
  std::mutex RequestLock;

  bool Move(PortExchangeState from, PortExchangeState to) {
    return ExchangeState.compare_exchange_strong(from, to);
  }
};

enum class PortKind { Serial, Parallel, Usb, Lan, Ip, Other };
PortKind PortKindFromName(std::u16string_view portName);

// Returns whether this is the name of a serial, parallel, USB or LAN port. Most printers report
// their status on these.
bool IsKnownPortName(std::u16string_view portName);
// Returns whether our own printers with this protocol report their status on this port.
bool IsPortForCode(std::u16string_view portName, TwoWayProtocolCode code);

}  // namespace vlm
