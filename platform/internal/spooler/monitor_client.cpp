#include "platform/monitor_client.h"

#include <algorithm>
#include <cstring>
#include <span>

#include "base/fixed_text.h"
#include "base/text.h"
#include "platform/internal/devices/host_device.h"
#include "platform/internal/monitors/local_ports.h"
#include "platform/internal/store/print_keys.h"
#include "platform/names.h"
#include "platform/port_queries.h"
#include "platform/printer_handle.h"
#include "platform/registry.h"

namespace platform {
namespace {

using Bytes = std::span<const std::byte>;

Bytes BytesOf(const PortConfigRecord& record) {
  return std::as_bytes(std::span(&record, 1));
}

Bytes BytesOf(const std::u16string& text) {
  return std::as_bytes(std::span(text.c_str(), text.size() + 1));
}

bool Command(const char16_t* name, Bytes input, PortConfigRecord* output = nullptr) {
  Handle monitor = nullptr;
  const PRINTER_DEFAULTS access{nullptr, nullptr, SERVER_ACCESS_ADMINISTER};
  if (!OpenPrinterW((std::u16string(u",XcvMonitor ") + kPortMonitor).c_str(), &monitor, &access))
    return false;
  uint32_t result = ERROR_SUCCESS;
  if (!XcvDataW(monitor, name, input.data(), static_cast<uint32_t>(input.size()), output,
                output ? sizeof *output : 0, nullptr, &result))
    result = GetLastError();
  ClosePrinter(monitor);
  return result == ERROR_SUCCESS || Fail(result);
}

PortConfigRecord NewPort(PortType type, std::u16string name, std::u16string_view address) {
  PortConfigRecord port{.SerialHWPortNum = kNoHWPortNum, .ParallelHWPortNum = kNoHWPortNum};
  port.Type = static_cast<int32_t>(type);
  std::ranges::replace(name, u'\\', u'/');
  base::SetText(port.PortName, name);
  base::SetText(port.Address, address);
  return port;
}

// Returns the record for a new local port. The port monitor only accepts the spelling of
// LocalPortNames.
PortConfigRecord NewLocalPort(PortType type, const char16_t* kind, std::u16string_view device) {
  std::u16string address = PlainDeviceName(device) + u':';
  for (const std::u16string& listed : LocalPortNames())
    if (SameName(listed, address)) address = listed;
  return NewPort(type, kind + PlainDeviceName(address), address);
}

// Shortens the time to wait for a printer that does not close its connection. By default, the end
// of each job and each status request waits half a minute. The port's record has no field for this
// time.
bool ShortenWaitForClose(const std::u16string& port) {
  constexpr uint32_t kSeconds = 3;
  const uint32_t result = WriteRegistry(MonitorKey(kPortMonitor) + u"\\Ports\\" + port,
                                        u"CloseSocketTimeout", RegistryValue::Dword(kSeconds));
  return result == ERROR_SUCCESS || Fail(result);
}

}  // namespace

bool InstallMonitors() {
  const auto install = [](const MONITOR_INFO_2& monitor) {
    return AddMonitorW(monitor) || GetLastError() == ERROR_ALREADY_EXISTS;
  };
  return install({kPortMonitor, u"orvPortMonS"}) && install({kLanguageMonitor, u"OrvVLM64"});
}

PortConfigRecord TcpPort(std::u16string_view host, int32_t portNumber) {
  const std::u16string number = base::ToUtf16(std::to_string(portNumber));
  PortConfigRecord port =
      NewPort(PortType::Tcp, u"LAN_" + std::u16string(host) + u'_' + number, host);
  port.PortNumber = portNumber;
  port.CloseMode = 1;  // otherwise a reset by the printer would not be noticed
  return port;
}

PortConfigRecord SerialPort(std::u16string_view device, const SerialSettings& line) {
  PortConfigRecord port = NewLocalPort(PortType::Serial, u"COM_", device);
  port.BaudRate = static_cast<int32_t>(std::ranges::find(kBaudRates, line.BaudRate) - kBaudRates);
  port.DataBits = line.DataBits - 5;
  port.Parity = static_cast<int32_t>(line.Parity);
  port.StopBits = static_cast<int32_t>(line.StopBits);
  port.Flow = static_cast<int32_t>(line.Handshake);
  return port;
}

PortConfigRecord ParallelPort(std::u16string_view device) {
  PortConfigRecord port = NewLocalPort(PortType::Parallel, u"LPT_", device);
  port.ReceptionTimeout = 100;  // without a timeout, reading from a silent printer would never end
  return port;
}

PortConfigRecord UsbPort(std::u16string_view device) {
  const std::u16string name = PlainDeviceName(device);  // such as "USB#identifiers#serial"
  const std::u16string rest = name.substr(name.find(u'#') + 1);
  const size_t split = std::min(rest.find(u'#'), rest.size());
  PortConfigRecord port =
      NewPort(PortType::Usb, u"USB_" + rest, rest.substr(std::min(split + 1, rest.size())));
  base::SetText(port.ModelName, std::u16string_view(rest).substr(0, split));
  return port;
}

bool SetUpPort(const PortConfigRecord& port) {
  const std::u16string name(base::TextOf(port.PortName));
  PortConfigRecord stored = port;
  const bool exists = Command(u"GetDefaultPortConfig", BytesOf(name), &stored);
  if (exists && std::memcmp(&stored, &port, sizeof port) == 0) return true;
  PortConfigRecord wanted = port;
  wanted.NewPort = !exists;
  if (!Command(u"PortData", BytesOf(wanted)) ||
      !Command(exists ? u"ModifyPort" : u"AddPort", BytesOf(name)))
    return false;
  return exists || port.Type != static_cast<int32_t>(PortType::Tcp) || ShortenWaitForClose(name);
}

std::optional<PortConfigRecord> ReadPortSettings(const std::u16string& name) {
  PortConfigRecord port{};
  if (!Command(u"GetDefaultPortConfig", BytesOf(name), &port)) return std::nullopt;
  return port;
}

std::u16string DeviceOfPort(const PortConfigRecord& port) {
  const std::u16string address(base::TextOf(port.Address));
  if (port.Type != static_cast<int32_t>(PortType::Usb)) return address;
  return u"USB#" + std::u16string(base::TextOf(port.ModelName)) + u'#' + address;
}

bool TestPort(PortConfigRecord port) {
  if (!IsNetworkPort(static_cast<PortType>(port.Type)))
    return Device::Open(DeviceOfPort(port), Device::Mode::Shared) != nullptr;
  port.NewPort = false;  // otherwise an existing name would be an error
  return Command(u"PortIsValid", BytesOf(port));
}

bool DeleteUnusedPort(const std::u16string& name) {
  for (const std::u16string& printer : RegistrySubkeys(PrintersKey()))
    if (SameName(PortOfPrinter(printer), name)) return Fail(ERROR_BUSY);
  return Command(u"DeletePort", BytesOf(name));
}

std::u16string FilePortName(std::u16string_view path) {
  return std::u16string(kFilePortPrefix) += path;
}

int32_t AskPrinterStatus(const std::u16string& printerName, std::u16string_view protocol) {
  const PrinterHandleGuard printer(printerName.c_str());
  const std::u16string request = u"VLMGetStatus" + std::u16string(protocol);
  PrinterStatusRecord record;
  const bool answered = printer && GetPrinterDataW(printer.Get(), request.c_str(), nullptr, &record,
                                                   sizeof record, nullptr) == ERROR_SUCCESS;
  return answered ? record.Status : status::NoAnswer;
}

}  // namespace platform
