// Tests the kinds of port, and how the kernel applies a device's settings.
#include <asm/termbits.h>
#include <fcntl.h>
#include <sys/ioctl.h>
#include <unistd.h>

#include "common/printers/printers_proxy.h"
#include "model/devices/ports/file_ports.h"
#include "platform/monitor_client.h"
#include "platform/printer_handle.h"
#include "platform/testing/pseudo_terminal.h"
#include "plugins/output/testing/native_fixture.h"

namespace orv::testing {
namespace {

using ::testing::SizeIs;
using PortsTest = NativePrintingTest;

TEST_F(PortsTest, ASerialLineGetsTheDevicesSettingsAndTheJob) {
  platform::testing::PseudoTerminal line;
  platform::testing::MapDevice("COM2", line.Device());
  auto& port = GivePort<TzelSerialDevicePort>(*FDevice);
  port.SetSerialPort("COM2");
  port.SetBaudRate(TzelSerialBaudRate::zelsbr230400);
  AddText(Label(), "Serial");
  const int other = open(line.Device().c_str(), O_RDWR | O_NOCTTY);

  using enum TzelSerialFlowControl;
  int jobs = 0;
  for (const TzelSerialFlowControl flow : {zelsfcRTCCTS, zelsfcXONXOFF, zelsfcNone}) {
    port.SetFlowControl(flow);
    ASSERT_EQ(Print(), kTranslated);
    const std::string expected = Exported();
    EXPECT_EQ(line.Read(expected.size()), expected);
    ASSERT_TRUE(JobsHaveEnded(++jobs));

    termios2 settings{};
    ASSERT_EQ(ioctl(other, TCGETS2, &settings), 0);
    EXPECT_EQ(settings.c_ospeed, 230400u);
    EXPECT_EQ(settings.c_cflag & (PARODD | CSTOPB), 0u);
    EXPECT_EQ((settings.c_cflag & CRTSCTS) != 0, flow == zelsfcRTCCTS);
    EXPECT_EQ((settings.c_iflag & IXON) != 0, flow == zelsfcXONXOFF);
  }
  close(other);
}

TEST_F(PortsTest, AParallelPortGetsTheJob) {
  base::WriteFileSafely(Root / "lp0", "");
  platform::testing::MapDevice("LPT1", Root / "lp0");
  GivePort<TzelParallelDevicePort>(*FDevice).SetParallelPort("LPT1");
  ASSERT_EQ(Print(), kTranslated);
  ASSERT_TRUE(JobsHaveEnded(1));
  EXPECT_EQ(base::ReadWholeFile(Root / "lp0"), Exported());
}

TEST_F(PortsTest, AFilePortIsCopiedWithItsDeviceAndAppendsEachJob) {
  GivePort<TzelFilePort>(*FDevice).SetDeviceFileName(FromHostPath(Root / "jobs.prn"));
  TzelDevices copy;
  copy.Assign(Devices(), TzelDeviceAssignOp::zeldaCopy);
  Devices().Assign(copy, TzelDeviceAssignOp::zeldaUpdate);

  ASSERT_EQ(Print(), kTranslated);
  const std::string first = Exported();
  ASSERT_EQ(Print(), kTranslated);
  ASSERT_TRUE(JobsHaveEnded(2));
  EXPECT_EQ(base::ReadWholeFile(Root / "jobs.prn"), first + Exported());
}

TEST_F(PortsTest, AWaitingJobFollowsItsDeviceToAnotherAddress) {
  LoopbackPrinter other;
  FSocket.TurnOff();
  ASSERT_EQ(Print(), kTranslated);
  dynamic_cast<TzelTCPDevicePort&>(*FDevice->Port()).SetIPPort(other.Port());
  FDevice->SetDeviceName("Renamed");
  ASSERT_TRUE(JobsHaveEnded(1));
  EXPECT_THAT(other.WaitForJobs(1), SizeIs(1));
}

TEST_F(PortsTest, APrinterThatAnotherProgramHasDeletedComesBackForAJob) {
  ASSERT_TRUE(Eventually([] { return platform::DirectPrinters().size() == 1; }));
  const platform::DirectPrinter printer = platform::DirectPrinters()[0];
  ASSERT_TRUE(platform::DeletePrinter(platform::PrinterHandleGuard(printer.Name.c_str()).Get()) &&
              platform::DeleteUnusedPort(printer.Port));
  ASSERT_EQ(Print(), kTranslated);
  EXPECT_THAT(FSocket.WaitForJobs(1), SizeIs(1));
}

TEST_F(PortsTest, DevicesOfOneAddressShareAPortAndAreNoInstalledPrinters) {
  AddDevice("Twin", FSocket);
  ASSERT_TRUE(Eventually([] { return platform::DirectPrinters().size() == 2; }));
  const std::vector<platform::DirectPrinter> printers = platform::DirectPrinters();
  EXPECT_TRUE(printers[0].Port == printers[1].Port);
  EXPECT_LT(TPrintersProxy::GetPrinters().IndexOf(QString::fromStdU16String(printers[0].Name)), 0);
}

}  // namespace
}  // namespace orv::testing
