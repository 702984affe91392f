// Prints to serial ports, parallel ports and USB printers.
#include <gmock/gmock.h>

#include "base/safe_file.h"
#include "monitors/port/tests/installed_monitor.h"
#include "platform/testing/print.h"
#include "platform/testing/pseudo_terminal.h"

namespace portmon::testing {
namespace {

using namespace platform;
using platform::testing::Brief;
using platform::testing::MapDevice;
using platform::testing::Print;
using platform::testing::PseudoTerminal;
using platform::testing::SomeData;
using platform::testing::WaitForJobStatus;

using DevicePorts = InstalledMonitor;

TEST_F(DevicePorts, TakeJobsAsFastAsTheirPrinters) {
  PseudoTerminal serial, usb;
  MapDevice("COM2", serial.Device());
  MapDevice("LPT1", FRoot / "out.prn");
  MapDevice("USB#VID_1209&PID_0A04#4711", usb.Device());
  PortConfigRecord com = NewPort(u"Serial", PortType::Serial, u"");
  com.SerialHWPortNum = 1;
  com.BaudRate = 12;
  com.DataBits = 3;
  Install(com);
  Install(NewPort(u"Parallel", PortType::Parallel, u""));
  PortConfigRecord printer = NewPort(u"USB001", PortType::Usb, u"4711");
  std::u16string(u"ORV T104/203").copy(printer.ModelName, 31);
  Install(printer);

  const std::string data = SomeData(200'000);
  const uint32_t first = Print(u"Serial", data);
  const uint32_t second = Print(u"Parallel", data);
  const uint32_t third = Print(u"USB001", data);
  // The printers are slow, so the jobs are still waiting.
  std::this_thread::sleep_for(std::chrono::milliseconds(250));
  EXPECT_EQ(Brief(serial.Read(data.size())), Brief(data));
  EXPECT_EQ(Brief(usb.Read(data.size())), Brief(data));
  EXPECT_TRUE(WaitForJobStatus(u"Serial", first, 0));
  EXPECT_TRUE(WaitForJobStatus(u"Parallel", second, 0));
  EXPECT_TRUE(WaitForJobStatus(u"USB001", third, 0));
  EXPECT_EQ(Brief(base::ReadWholeFile(FRoot / "out.prn")), Brief(data));
}

TEST_F(DevicePorts, KeepJobsWhoseCableIsPulled) {
  PseudoTerminal serial;
  MapDevice("COM1", serial.Device());
  Install(NewPort(u"Serial", PortType::Serial, u""));
  const uint32_t job = Print(u"Serial", SomeData(100'000));
  EXPECT_EQ(serial.Read(5000).size(), 5000u);
  serial.Unplug();
  EXPECT_TRUE(WaitForJobStatus(u"Serial", job, JOB_STATUS_ERROR));
  MapDevice("COM1", "/dev/orv-unplugged");  // the number of the old terminal may be reused
  const uint32_t next = Print(u"Serial", "waits");
  EXPECT_TRUE(WaitForJobStatus(u"Serial", next, JOB_STATUS_OFFLINE));
}

}  // namespace
}  // namespace portmon::testing
