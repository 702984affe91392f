// A port as all handlers of it share it. Whoever moves it out of Idle holds it, and nobody else may
// speak with the printer or touch what a handler keeps about the talk, until it is Idle again.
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
  Exchange,  // and is doing so
  StatusQuery,
};
// The number that programs know it by.
int ExchangeStateNumber(PortExchangeState state);

struct Port {
  const std::u16string Name;
  const std::unique_ptr<CSystem> System;
  std::u16string PrinterName;  // of the last job; several printers may share a port
  std::atomic<PortExchangeState> ExchangeState = PortExchangeState::Idle;
  // Taken to find a handler, and held during a status query: other requests wait for its answer.
  std::mutex RequestLock;

  bool Move(PortExchangeState from, PortExchangeState to) {
    return ExchangeState.compare_exchange_strong(from, to);
  }
};

enum class PortKind { Serial, Parallel, Usb, Lan, Ip, Other };
PortKind PortKindFromName(std::u16string_view portName);

// The ports that most printers can be asked for their status on.
bool IsKnownPortName(std::u16string_view portName);
bool IsPortForCode(std::u16string_view portName, TwoWayProtocolCode code);

}  // namespace vlm
