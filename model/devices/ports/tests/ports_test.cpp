#include "model/base/errors.h"
#include "model/devices/ports/file_ports.h"
#include "model/devices/ports/laser_ports.h"
#include "model/devices/ports/port_registry.h"
#include "model/devices/ports/tcp_port.h"
#include "model/devices/testing/devices_fixture.h"

namespace orv {
namespace {

using enum TzelDevicePortType;
using Ports = DevicesFixture;

TEST_F(Ports, ANetworkPortKeepsItsNumberBesideAHostName) {
  TzelTCPDevicePort port;
  port.SetIPAddr("10.0.0.1");
  port.SetHostName("labels");
  port.SetIPPort(9200);
  EXPECT_EQ(port.IPAddr(), "");
  EXPECT_FALSE(Saved(port).contains("PtmeOut"));
  port.SetPingTimeout(5);

  TzelTCPDevicePort loaded;
  loaded.LoadFromXML(Parse(Saved(port)));
  EXPECT_EQ(loaded.IPPort(), 9200);
  EXPECT_EQ(loaded.PingTimeout(), 10);
}

TEST_F(Ports, ASerialPortStoresItsFlowControlAsParity) {
  TzelSerialDevicePort port;
  port.SetSerialPort("COM3");
  port.SetParity(2);
  port.SetFlowControl(TzelSerialFlowControl::zelsfcXONXOFF);
  EXPECT_EQ(port.GetDeviceFileName(), R"(\\.\COM3)");
  EXPECT_THAT(
      Saved(port).toStdString(),
      ::testing::EndsWith(
          "<PortName>Serial_Port</PortName><USBDeviceFileName>COM3</USBDeviceFileName><BaudRate>6</"
          "BaudRate><ByteSize>8</ByteSize><StopBits>1</StopBits><Parity>1</Parity></Root>"));
  port.LoadFromXML(Parse("<Root><BaudRate>99</BaudRate></Root>"));
  EXPECT_EQ(port.BaudRate(), TzelSerialBaudRate::zelsbr57600);
  EXPECT_EQ(port.FlowControl(), TzelSerialFlowControl::zelsfcNone);
  EXPECT_EQ(port.SerialPort(), "COM3");
}

TEST_F(Ports, UsbAndPortNumbersOfALaserExcludeEachOther) {
  TzelDPLPort port;
  std::string events;
  port.OnPortChanging = [&](auto&) { events += '('; };
  port.OnPortChanged = [&](auto&) { events += ')'; };
  port.SetParallelPort(1);
  EXPECT_EQ(events, "(())");
  port.SetUSBPort(true);
  EXPECT_EQ(port.ParallelPort(), 0);
  port.SetSerialPort(0);
  EXPECT_TRUE(port.USBPort());
  port.SetSerialPort(2);
  EXPECT_FALSE(port.USBPort());
}

TEST_F(Ports, LaserPortsTakeEitherSettingsOrTheName) {
  TzelFLTCPPort port, other;
  other.SetPortName("other");
  other.SetLecIPAddress("10.0.0.2");
  port.Assign(TzelTCPDevicePort());
  port.Assign(other);
  EXPECT_EQ(port.PortName(), "TCP_Port");
  EXPECT_EQ(port.LecIPAddress(), "10.0.0.2");
}

TEST_F(Ports, OnlyRegisteredClassesAreCreatedByName) {
  using namespace TzelRegisterPortTypes;
  TzelDirectPrinterDevice& printer = New();
  printer.CreateDevicePortType(zeldptUSB);
  printer.CreateDevicePortType(QString("TzelTCPDevicePort"));
  EXPECT_EQ(printer.Port()->PortType(), zeldptUSB);

  EXPECT_TRUE(RegisterPortType(zeldptTCP));
  EXPECT_FALSE(RegisterPortType(TzelTCPDevicePort::kClass));
  EXPECT_FALSE(RegisterPortType(zeldptDPLUSBPort));
  EXPECT_EQ(GetPortName(zeldptTCP), "TzelTCPDevicePort");
  printer.CreateDevicePortType(QString("tzeltcpdeviceport"));
  EXPECT_EQ(printer.Port()->PortType(), zeldptTCP);
  UnRegisterPortType(TzelTCPDevicePort::kClass);
  EXPECT_FALSE(IsPortTypeRegistered(zeldptTCP));

  EXPECT_THROW(printer.CreateDevicePortType(zeldptFile), EzelException);
  EXPECT_FALSE(printer.Port());
}

// A plug-in can be switched off. Its devices then keep their ports and settings.
TEST_F(Ports, ADeviceKeepsAPortThatNobodyServes) {
  for (const auto type : {zeldptTCP, zeldptFLTCPPort}) {
    TzelDirectPrinterDevice& printer = New();
    printer.CreateDevicePortType(type);
    if (auto* const network = dynamic_cast<TzelTCPDevicePort*>(printer.Port()))
      network->SetIPAddr("10.0.0.1");
    else
      dynamic_cast<TzelFLTCPPort&>(*printer.Port()).SetNodeName("Line 1");
    TzelDirectPrinterDevice loaded;
    loaded.LoadFromXML(Parse(Saved(printer)));
    ASSERT_TRUE(loaded.Port());
    EXPECT_EQ(Saved(*loaded.Port()), Saved(*printer.Port()));
  }
}

TEST_F(Ports, ADeviceHearsOfChangesAndTellsTheAddressInItsHint) {
  TzelDirectPrinterDevice& printer = New();
  printer.CreateDevicePortType(zeldptTCP);
  std::string events;
  printer.OnDeviceChanging = [&](auto&) { events += '('; };
  printer.OnDeviceChanged = [&](auto&) { events += ')'; };
  for (int twice = 0; twice < 2; ++twice)
    static_cast<TzelTCPDevicePort*>(printer.Port())->SetIPAddr("10.0.0.1");
  EXPECT_EQ(events, "()");
  EXPECT_TRUE(printer.PortParamsChanged());

  EXPECT_EQ(printer.HintValue(), "TCP_Port:10.0.0.1");
  printer.SetDeviceDesc("Hall");
  EXPECT_EQ(printer.HintValue(), "Hall  - TCP_Port:10.0.0.1");
  printer.CreateDevicePortType(zeldptWindows);
  EXPECT_EQ(printer.HintValue(), "Hall  - ");
}

}  // namespace
}  // namespace orv
