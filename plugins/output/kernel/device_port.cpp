#include "plugins/output/kernel/device_port.h"

#include <cstring>

#include "model/devices/ports/file_ports.h"
#include "model/devices/ports/tcp_port.h"
#include "platform/monitor_client.h"

namespace orv {
namespace {

using platform::SerialSettings;

// Converts the device's settings of a serial port to those of the platform. The two use different
// numbers for parity, stop bits and flow control.
SerialSettings LineOf(const TzelSerialDevicePort& port) {
  using Handshake = SerialSettings::HandshakeKind;
  using StopBits = SerialSettings::StopBitCount;
  constexpr uint32_t kRates[] = {1200, 2400, 4800, 9600, 19200, 38400, 57600, 115200, 230400};
  constexpr Handshake kHandshakes[] = {Handshake::None, Handshake::XonXoff, Handshake::Hardware};
  return {.BaudRate = kRates[static_cast<size_t>(port.BaudRate())],
          .DataBits = port.ByteSize(),
          .Parity = static_cast<SerialSettings::ParityKind>(std::clamp(port.Parity() - 1, 0, 4)),
          .StopBits = port.StopBits() >= 2 ? StopBits::Two : StopBits::One,
          .Handshake = kHandshakes[static_cast<size_t>(port.FlowControl())]};
}

template <typename Make, typename... Settings>
TSpoolerPort MonitorPort(const QString& address, Make make, Settings... settings) {
  if (address.trimmed().isEmpty()) return {};
  const platform::PortConfigRecord record = make(address.trimmed().toStdU16String(), settings...);
  return {record.PortName, record};
}

}  // namespace

bool TSpoolerPort::operator==(const TSpoolerPort& other) const {
  if (Name != other.Name || Settings.has_value() != other.Settings.has_value()) return false;
  return !Settings || std::memcmp(&*Settings, &*other.Settings, sizeof *Settings) == 0;
}

QString HostOf(const TzelCustomDevicePort* port) {
  const auto* const tcp = dynamic_cast<const TzelTCPDevicePort*>(port);
  if (!tcp) return {};
  return (tcp->HostName().isEmpty() ? tcp->IPAddr() : tcp->HostName()).trimmed();
}

TSpoolerPort SpoolerPortOf(const TzelCustomDevicePort* port) {
  if (const auto* const tcp = dynamic_cast<const TzelTCPDevicePort*>(port))
    return MonitorPort(HostOf(port), platform::TcpPort, tcp->IPPort());
  if (const auto* const serial = dynamic_cast<const TzelSerialDevicePort*>(port))
    return MonitorPort(serial->SerialPort(), platform::SerialPort, LineOf(*serial));
  if (const auto* const parallel = dynamic_cast<const TzelParallelDevicePort*>(port))
    return MonitorPort(parallel->ParallelPort(), platform::ParallelPort);
  if (const auto* const usb = dynamic_cast<const TzelUSBDevicePort*>(port))
    return MonitorPort(usb->GetDeviceFileName(), platform::UsbPort);
  const auto* const file = dynamic_cast<const TzelFilePort*>(port);
  if (!file || file->GetDeviceFileName().isEmpty()) return {};
  return {platform::FilePortName(file->GetDeviceFileName().toStdU16String()), std::nullopt};
}

}  // namespace orv
