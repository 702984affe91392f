#include "platform/devices.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "platform/testing/pseudo_terminal.h"
#include "platform/ticks.h"

namespace platform {
namespace {

using testing::MapDevice;
using testing::PseudoTerminal;

class Devices : public ::testing::Test {
 protected:
  base::testing::TemporaryRoot FRoot;
};

TEST_F(Devices, ReadAndWriteWithinTheirTimes) {
  PseudoTerminal line;
  MapDevice("COM1", line.Device());
  const auto device = Device::Open(u"\\\\.\\com1:", Device::Mode::Exclusive);
  ASSERT_TRUE(device);
  EXPECT_TRUE(device->SetSerial({.BaudRate = 14400}));
  EXPECT_FALSE(Device::Open(u"COM1", Device::Mode::Exclusive));
  EXPECT_EQ(GetLastError(), ERROR_SHARING_VIOLATION);

  char buffer[100];
  uint32_t count = 0;
  const auto read = [&](const COMMTIMEOUTS& timeOuts) {
    device->SetTimeOuts(timeOuts);
    const uint32_t start = GetTickCount();
    EXPECT_TRUE(device->Read(buffer, sizeof buffer, &count));
    return GetTickCount() - start;
  };
  line.Write("\x11\r\n");  // bytes are sent unchanged, including line ends
  EXPECT_GE(read({MAXDWORD, 0, 60, 0, 0}), 60u);
  EXPECT_EQ(std::string(buffer, count), "\x11\r\n");
  EXPECT_LT(read({MAXDWORD, 0, 0, 0, 0}), 1000u);
  EXPECT_EQ(count, 0u);
  line.Write("ok");
  EXPECT_LT(read({20, 0, 5000, 0, 0}), 1000u);
  EXPECT_EQ(count, 2u);

  // Without a reader, a write returns what fitted in the buffer, and later ones return 0.
  device->SetTimeOuts({0, 0, 0, 0, 30});
  const std::string data(1 << 20, 'x');
  size_t sent = 0;
  do {
    EXPECT_TRUE(device->Write(data.data(), data.size(), &count));
    sent += count;
  } while (count > 0);
  EXPECT_EQ(line.Read(sent).size(), sent);
  EXPECT_TRUE(device->Write("y", 1, &count));
  EXPECT_EQ(line.Read(1), "y");
}

// The pipe stands for a USB printer. Neither tells how many bytes wait, only whether it takes more.
TEST_F(Devices, WaitUntilThePrinterHasTakenTheLastBytes) {
  const auto pipe = FRoot / "printer";
  ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
  MapDevice("LPT1", pipe);
  const auto device = Device::Open(u"LPT1", Device::Mode::Output);
  ASSERT_TRUE(device);
  device->SetTimeOuts({0, 0, 0, 0, 30});
  std::string data(1 << 20, 'x');
  uint32_t count = 0;
  EXPECT_TRUE(device->Write(data.data(), data.size(), &count));
  EXPECT_FALSE(device->Flush([] { return true; }));
  EXPECT_TRUE(device->Read(data.data(), count, &count));
  EXPECT_TRUE(device->Flush([] { return true; }));
}

TEST_F(Devices, SwitchedOffOnesHaveNotTakenTheLastBytes) {
  PseudoTerminal printer;
  MapDevice("LPT1", printer.Device());
  const auto device = Device::Open(u"LPT1", Device::Mode::Shared);
  ASSERT_TRUE(device);
  uint32_t count = 0;
  EXPECT_TRUE(device->Write("label", 5, &count));
  printer.Unplug();
  EXPECT_FALSE(device->Flush());
  EXPECT_EQ(GetLastError(), ERROR_CONNECTION_ABORTED);
}

TEST_F(Devices, MissingOnesDoNotSwallowJobs) {
  MapDevice("LPT1", "/dev/orv-no-such-device");
  MapDevice("LPT2", FRoot / "out.prn");
  EXPECT_FALSE(Device::Open(u"LPT1", Device::Mode::Output));
  EXPECT_EQ(GetLastError(), ERROR_FILE_NOT_FOUND);
  EXPECT_FALSE(std::filesystem::exists("/dev/orv-no-such-device"));
  EXPECT_FALSE(Device::Open(u"USB#VID_FFFF&PID_FFFF#1", Device::Mode::Shared));
  for (const std::string text : {"first job", "next"}) {
    uint32_t written = 0;
    EXPECT_TRUE(
        Device::Open(u"LPT2:", Device::Mode::Output)->Write(text.data(), text.size(), &written));
    EXPECT_EQ(base::ReadWholeFile(FRoot / "out.prn"), text);
  }
}

}  // namespace
}  // namespace platform
