#include "monitors/port/tests/installed_monitor.h"

#include "base/text.h"

namespace portmon::testing {

using namespace platform;

InstalledMonitor::InstalledMonitor() {
  EXPECT_TRUE(AddMonitorW({kMonitor, u"orvPortMonS"}));
  EXPECT_TRUE(AddPrinterDriverW({.pName = u"Thermal"}));
}

InstalledMonitor::~InstalledMonitor() {
  StopSpooler();
}

uint32_t InstalledMonitor::Command(const char16_t* name, std::string_view input,
                                   std::string* output, uint32_t access) {
  Handle configuration = nullptr;
  const PRINTER_DEFAULTS defaults{nullptr, nullptr, access};
  EXPECT_TRUE(OpenPrinterW((std::u16string(u",XcvMonitor ") + kMonitor).c_str(), &configuration,
                           &defaults));
  uint32_t needed = 0, status = 0;
  EXPECT_TRUE(XcvDataW(configuration, name, input.data(), static_cast<uint32_t>(input.size()),
                       output ? output->data() : nullptr,
                       output ? static_cast<uint32_t>(output->size()) : 0, &needed, &status));
  if (output && needed > 0) output->resize(needed);
  ClosePrinter(configuration);
  return status;
}

uint32_t InstalledMonitor::AddPort(const PortConfigRecord& record) {
  const uint32_t error = Command(u"PortData", BytesOf(record));
  return error != 0 ? error : Command(u"AddPort", BytesOf(std::u16string(record.PortName)));
}

std::u16string InstalledMonitor::KeyOf(const std::u16string& port) {
  return std::u16string(
             u"HKEY_LOCAL_MACHINE\\SYSTEM\\CurrentControlSet\\Control\\Print\\Monitors\\") +
         kMonitor + u"\\Ports\\" + port;
}

void InstalledMonitor::Install(const PortConfigRecord& record) {
  EXPECT_EQ(AddPort(record), 0u);
  EXPECT_TRUE(AddPrinterW(
      {.pPrinterName = record.PortName, .pPortName = record.PortName, .pDriverName = u"Thermal"}));
}

PortConfigRecord NewPort(const std::u16string& name, PortType type, const std::u16string& address) {
  PortConfigRecord record{};
  name.copy(record.PortName, kPortNameSize - 1);
  address.copy(record.Address, kAddressSize - 1);
  record.Type = static_cast<int32_t>(type);
  record.NewPort = 1;
  return record;
}

PortConfigRecord NewTcpPort(const std::u16string& name,
                            const platform::testing::LoopbackPrinter& printer, PortType type) {
  PortConfigRecord record = NewPort(name, type, base::ToUtf16(printer.Address()));
  record.PortNumber = printer.Port();
  record.CloseMode = 1;
  return record;
}

std::string_view BytesOf(const PortConfigRecord& record) {
  return {reinterpret_cast<const char*>(&record), sizeof record};
}

std::string_view BytesOf(const std::u16string& text) {
  return {reinterpret_cast<const char*>(text.c_str()), (text.size() + 1) * sizeof(char16_t)};
}

}  // namespace portmon::testing
