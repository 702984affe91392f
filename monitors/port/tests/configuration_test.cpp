// Adds, changes, tests and deletes ports with the configuration commands.
#include <gmock/gmock.h>

#include <cstring>

#include "base/fixed_text.h"
#include "monitors/port/tests/installed_monitor.h"
#include "platform/devices.h"
#include "platform/registry.h"
#include "platform/testing/pseudo_terminal.h"

namespace portmon::testing {
namespace {

using namespace platform;
using platform::testing::LoopbackPrinter;

class Configuration : public InstalledMonitor {
 protected:
  bool IsListed(const std::u16string& port) {
    std::string exists(4, '\0');
    EXPECT_EQ(Command(u"PortExists", BytesOf(port), &exists), 0u);
    return exists[0] != 0;
  }
  PortConfigRecord Read(const std::u16string& port) {
    PortConfigRecord record{};
    std::string output(sizeof record, '\0');
    EXPECT_EQ(Command(u"GetDefaultPortConfig", BytesOf(port), &output), 0u);
    std::memcpy(&record, output.data(), sizeof record);
    return record;
  }
};

TEST_F(Configuration, PortsOutliveTheSpooler) {
  PortConfigRecord tcp = NewPort(u"LAN1", PortType::Tcp, u"10.0.0.7");
  tcp.PortNumber = 9100;
  EXPECT_EQ(Command(u"PortData", BytesOf(tcp)), 0u);
  EXPECT_FALSE(IsListed(u"LAN1"));
  EXPECT_EQ(Command(u"AddPort", BytesOf(std::u16string(u"LAN1"))), 0u);
  PortConfigRecord serial = NewPort(u"Scale", PortType::Serial, u"rubbish");
  serial.BaudRate = 8;
  serial.DataBits = 3;
  EXPECT_EQ(AddPort(serial), 0u);
  EXPECT_EQ(ReadRegistry(KeyOf(u"Scale"), u"PhysicalPort")->AsText(), u"COM1:");

  // Moving the port to another serial line must be stored too.
  serial.NewPort = 0;
  serial.SerialHWPortNum = 1;
  EXPECT_EQ(Command(u"PortData", BytesOf(serial)), 0u);
  EXPECT_FALSE(IsListed(u"Scale"));
  EXPECT_EQ(Command(u"ModifyPort", BytesOf(std::u16string(u"Scale"))), 0u);
  StopSpooler();

  EXPECT_TRUE(IsListed(u"scale"));
  const PortConfigRecord reloaded = Read(u"SCALE");
  EXPECT_EQ(base::TextOf(reloaded.Address), u"COM2:");
  EXPECT_EQ(reloaded.SerialHWPortNum, 1);
  EXPECT_EQ(reloaded.BaudRate, 8);
  EXPECT_EQ(Read(u"LAN1").PortNumber, 9100);
}

// Two programs share only the registry, so each must notice the other's changes there.
TEST_F(Configuration, FollowsOtherPrograms) {
  PortConfigRecord port = NewPort(u"LAN1", PortType::TcpDelayed, u"10.0.0.7");
  port.PortNumber = 9100;
  EXPECT_EQ(AddPort(port), 0u);
  const auto write = [&](const std::u16string& name, uint32_t number) {
    EXPECT_EQ(WriteRegistry(KeyOf(name), u"PortNumber", RegistryValue::Dword(number)), 0u);
  };
  write(u"LAN1", 9101);
  write(u"LAN2", 9102);
  EXPECT_EQ(Read(u"LAN1").PortNumber, 9101);
  EXPECT_TRUE(IsListed(u"LAN2"));
  EXPECT_EQ(DeleteRegistryKey(KeyOf(u"LAN1")), 0u);
  EXPECT_FALSE(IsListed(u"LAN1"));
}

TEST_F(Configuration, AnswersItsResultCodes) {
  const LoopbackPrinter printer;
  const PortConfigRecord good = NewTcpPort(u"LAN1", printer);
  EXPECT_EQ(AddPort(good), 0u);
  PortConfigRecord parity = NewPort(u"Scale", PortType::Serial, u"");
  parity.Parity = 5;
  PortConfigRecord noLine = NewPort(u"Scale", PortType::Serial, u"");
  noLine.SerialHWPortNum = 200;
  const PortConfigRecord path = NewPort(u"a\\b", PortType::Tcp, u"10.0.0.7");
  PortConfigRecord change = NewPort(u"None", PortType::Tcp, u"10.0.0.7");
  change.NewPort = 0;
  PortConfigRecord free = NewTcpPort(u"LAN2", printer);
  PortConfigRecord silent = free;
  silent.PortNumber = 1;

  const std::u16string lan1 = u"LAN1", none = u"None";
  const std::string_view noTerminator = BytesOf(lan1).substr(0, 8);
  const struct {
    const char16_t* Command;
    std::string_view Input;
    uint32_t Result;
    size_t Output = 0;
    uint32_t Access = SERVER_ACCESS_ADMINISTER;
  } kCases[] = {
      {u"portdata", BytesOf(good), ERROR_INVALID_PARAMETER},
      {u"PortData", BytesOf(good).substr(1), ERROR_INVALID_PARAMETER},
      {u"PortData", BytesOf(good), ERROR_ACCESS_DENIED, 0, PRINTER_ACCESS_USE},
      {u"PortData", BytesOf(good), ERROR_ALREADY_EXISTS},
      {u"PortData", BytesOf(parity), ERROR_INVALID_PORT_ATTRIBUTES},
      {u"PortData", BytesOf(noLine), ERROR_INVALID_PORT_ATTRIBUTES},
      {u"PortData", BytesOf(path), ERROR_INVALID_PORT_ATTRIBUTES},
      {u"PortData", BytesOf(change), ERROR_UNKNOWN_PORT},
      {u"AddPort", BytesOf(none), ERROR_PORT_UNREACHABLE},
      {u"AddPort", noTerminator, ERROR_INVALID_PARAMETER},
      {u"AddPort", "", ERROR_INVALID_PARAMETER},
      {u"DeletePort", BytesOf(none), ERROR_FILE_NOT_FOUND},
      {u"DeletePort", BytesOf(lan1), ERROR_ACCESS_DENIED, 0, PRINTER_ACCESS_USE},
      {u"PortExists", BytesOf(lan1), ERROR_INSUFFICIENT_BUFFER, 2},
      {u"PortIsValid", BytesOf(good), ERROR_ALREADY_EXISTS},
      {u"PortIsValid", BytesOf(free), ERROR_SUCCESS},
      {u"PortIsValid", BytesOf(silent), ERROR_CONNECTION_REFUSED},
      {u"PortIsValid", BytesOf(free).substr(0, 100), ERROR_INVALID_PARAMETER},
      {u"GetDefaultPortConfig", BytesOf(lan1), ERROR_INSUFFICIENT_BUFFER, 1000},
      {u"GetDefaultPortConfig", BytesOf(none), ERROR_INVALID_NAME, sizeof(PortConfigRecord)},
      {u"GetDefaultPortConfig", noTerminator, ERROR_SUCCESS, sizeof(PortConfigRecord)},
      {u"SetDefaultCommConfig", "short", ERROR_INVALID_PARAMETER},
  };
  for (const auto& c : kCases) {
    std::string output(c.Output, '\0');
    EXPECT_EQ(Command(c.Command, c.Input, &output, c.Access), c.Result)
        << (&c - kCases) << " needs " << output.size();
  }
}

TEST_F(Configuration, NamesItsWindowsLibrary) {
  std::string output;
  EXPECT_EQ(Command(u"MonitorUI", "", &output), ERROR_INSUFFICIENT_BUFFER);
  EXPECT_EQ(Command(u"MonitorUI", "", &output), 0u);
  EXPECT_EQ(output, BytesOf(std::u16string(u"orvPortMonU.dll")));
}

TEST_F(Configuration, ReadsWhatWasWrittenByHand) {
  const std::u16string ports = KeyOf(u"");
  WriteRegistry(ports + u"A", u"PortNumber", RegistryValue::Dword(9100));
  WriteRegistry(ports + u"A", u"PortType", RegistryValue::Dword(9));
  WriteRegistry(ports + u"B", u"IPAddress", RegistryValue::Text(u"10.0.0.7"));
  WriteRegistry(ports + u"C", u"PortType", RegistryValue::Dword(1));
  WriteRegistry(ports + u"C", u"PhysicalPort", RegistryValue::Text(u"COM12:"));
  WriteRegistry(ports + std::u16string(246, u'D'), u"PortType", RegistryValue::Dword(5));
  StopSpooler();
  EXPECT_EQ(Read(u"A").Type, 5);
  EXPECT_EQ(Read(u"B").PortNumber, 0);  // must not be taken over from the port before
  EXPECT_EQ(Read(u"C").SerialHWPortNum, 255);
  EXPECT_FALSE(IsListed(std::u16string(246, u'D')));
}

}  // namespace
}  // namespace portmon::testing
