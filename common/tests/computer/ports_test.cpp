#include "common/computer/ports.h"

#include <gmock/gmock.h>

#include "common/files/host_path.h"
#include "common/files/ini_file.h"
#include "common/files/shared_file.h"
#include "common/testing/print_qt.h"
#include "common/tests/computer/system_tree.h"
#include "platform/devices.h"

namespace orv {
namespace {

class Ports : public testing::Test {
 protected:
  void AddTty(const std::string& name, const std::string& device) {
    FComputer.Write("sys/devices/" + device + "/uevent", "");
    FComputer.Link("sys/class/tty/" + name + "/device", "sys/devices/" + device);
    FComputer.Write("dev/" + name, "");
  }
  QString Names(bool onlyAvailable = false) {
    TzelComLptPortsInfo ports(FComputer.Path());
    ports.GetPorts(onlyAvailable);
    QStringList names;
    for (int i = 0; i < ports.GetComPortsCount(); ++i) names += ports.GetComPortsFriendlyName(i);
    names += "-";
    for (int i = 0; i < ports.GetLptPortsCount(); ++i) names += ports.GetLptPortsFriendlyName(i);
    return names.join(' ');
  }
  QString MapFile() const { return FromHostPath(FRoot / "devices.ini"); }

  base::testing::TemporaryRoot FRoot;
  SystemTree FComputer;
};

TEST_F(Ports, HaveTheNamesByWhichTheyAreOpened) {
  AddTty("ttyS0", "pnp0");
  AddTty("ttyS1", "ghost");
  FComputer.Write("sys/class/tty/ttyS1/type", "0\n");  // the port has no chip
  AddTty("ttyS9", "pnp9");
  FComputer.Write("sys/class/tty/tty1/dev", "4:1");  // a console, not a serial port
  FComputer.Write("dev/lp0", "");
  FComputer.Write("pipe", "");
  TzelIniFile map(MapFile());
  // An entry without a port number must not end the reading.
  map.WriteString("Devices", "PRN", "/pipe");
  map.WriteString("Devices", "COM7", "/dev/gone");
  map.UpdateFile();

  EXPECT_EQ(Names(), "/dev/ttyS0 (COM1) /dev/ttyS9 (COM10) - /pipe (PRN) /dev/lp0 (LPT1)");
  // The spooler has to know the port too, or it could not be opened.
  EXPECT_THAT(platform::LocalPortNames(), testing::Contains(u"COM10:"));
  TzelComLptPortsInfo ports(FComputer.Path());
  EXPECT_EQ(ports.GetComPortsNumber(1), 10);
  EXPECT_EQ(ports.IndexByComNumber(10), 1);
  EXPECT_EQ(ports.IndexByComNumber(2), -1);
  EXPECT_EQ(ports.GetComPorts(5), "");
  EXPECT_EQ(ports.GetComPortsNumber(-1), -1);

  const auto other =
      TzelUtils::OpenLongFilename(FComputer.Path() + "/dev/ttyS0", TShareMode::DenyAll);
  EXPECT_EQ(Names(true), "/dev/ttyS9 (COM10) - /pipe (PRN) /dev/lp0 (LPT1)");
}

TEST_F(Ports, KeepTheNameOfAnAdapter) {
  AddTty("ttyUSB0", "usb1/1-1/1-1:1.0/ttyUSB0");
  FComputer.Write("sys/devices/usb1/1-1/product", "Serial Cable\n");
  FComputer.Link("dev/serial/by-id/cable", "dev/ttyUSB0");
  EXPECT_EQ(Names(), "Serial Cable (COM5) -");
  EXPECT_EQ(TzelIniFile(MapFile()).ReadString("Devices", "COM5"), "/dev/serial/by-id/cable");

  // The cable is plugged in again and gets another device file. Another cable gets the first file.
  FComputer.Remove("dev/serial/by-id/cable");
  AddTty("ttyUSB1", "usb1/1-2/1-2:1.0/ttyUSB1");
  FComputer.Write("sys/devices/usb1/1-2/product", "Serial Cable\n");
  FComputer.Link("dev/serial/by-id/cable", "dev/ttyUSB1");
  FComputer.Write("sys/devices/usb1/1-1/product", "Other Cable\n");
  EXPECT_EQ(Names(), "Serial Cable (COM5) Other Cable (COM6) -");
}

TEST_F(Ports, AreNoneOnAComputerWithoutDevices) {
  TzelComLptPortsInfo ports(FComputer.Path());
  EXPECT_FALSE(ports.GetPorts(false));
  EXPECT_EQ(ports.GetComPortsCount(), 0);
  EXPECT_EQ(ports.GetLptPortsNumber(0), -1);
}

}  // namespace
}  // namespace orv
