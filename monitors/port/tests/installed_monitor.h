// Fixture with the port monitor installed in a temporary spooler.
#pragma once

#include <gtest/gtest.h>

#include <string>
#include <string_view>

#include "base/testing/temporary_root.h"
#include "monitors/port/port_settings.h"
#include "platform/spooler.h"
#include "platform/testing/loopback_printer.h"

namespace portmon::testing {

inline constexpr char16_t kMonitor[] = u"ORV LAN Advanced Port Monitor";

class InstalledMonitor : public ::testing::Test {
 protected:
  InstalledMonitor();
  ~InstalledMonitor() override;

  // Sends a configuration command and returns the monitor's result.
  uint32_t Command(const char16_t* name, std::string_view input, std::string* output = nullptr,
                   uint32_t access = platform::SERVER_ACCESS_ADMINISTER);
  uint32_t AddPort(const PortConfigRecord& record);
  // Returns the port's key in the registry.
  static std::u16string KeyOf(const std::u16string& port);
  // Adds a port and a printer of the same name.
  void Install(const PortConfigRecord& record);

  base::testing::TemporaryRoot FRoot;
};

// Returns the settings of a new port. All others are zero.
PortConfigRecord NewPort(const std::u16string& name, PortType type, const std::u16string& address);
PortConfigRecord NewTcpPort(const std::u16string& name,
                            const platform::testing::LoopbackPrinter& printer,
                            PortType type = PortType::Tcp);

std::string_view BytesOf(const PortConfigRecord& record);
std::string_view BytesOf(const std::u16string& text);  // with its terminator

}  // namespace portmon::testing
