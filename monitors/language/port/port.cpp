#include "monitors/language/port/port.h"

namespace vlm {

int ExchangeStateNumber(PortExchangeState state) {
  switch (state) {
    case PortExchangeState::Idle:
      return 0;
    case PortExchangeState::JobStarting:
      return 1;
    case PortExchangeState::Job:
    case PortExchangeState::Document:
      return 3;
    case PortExchangeState::Exchange:
      return 4;
    case PortExchangeState::StatusQuery:
      return 5;
  }
  return 0;
}

PortKind PortKindFromName(std::u16string_view portName) {
  constexpr std::pair<std::u16string_view, PortKind> kKinds[] = {{u"COM", PortKind::Serial},
                                                                 {u"LPT", PortKind::Parallel},
                                                                 {u"USB", PortKind::Usb},
                                                                 {u"LAN", PortKind::Lan},
                                                                 {u"IP_", PortKind::Ip}};
  for (const auto& [start, kind] : kKinds)
    if (portName.starts_with(start)) return kind;
  return PortKind::Other;
}

bool IsKnownPortName(std::u16string_view portName) {
  return PortKindFromName(portName) <= PortKind::Lan;
}

bool IsPortForCode(std::u16string_view portName, TwoWayProtocolCode code) {
  return PortKindFromName(portName) == PortKind::Serial ||
         (code != kCodeOrvApl && IsKnownPortName(portName));
}

}  // namespace vlm
