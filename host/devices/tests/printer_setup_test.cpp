#include <QGroupBox>
#include <QSlider>

#include "base/safe_file.h"
#include "host/devices/configure_device.h"
#include "host/devices/peripherals/option_list.h"
#include "host/devices/tests/device_dialogs_fixture.h"
#include "host/devices/usb/component_usb.h"
#include "model/devices/options/cutters.h"
#include "model/devices/options/peel_off.h"
#include "model/devices/ports/file_ports.h"
#include "model/devices/ports/tcp_port.h"

namespace orv {
namespace {

using ::testing::ElementsAre;
using ::testing::HasSubstr;

class PrinterSetup : public DeviceDialogsFixture {
 protected:
  void Configure(TzelCustomDevice& device, const std::function<void(QDialog&)>& use,
                 bool printSetup = false) {
    device.OnParamChanged = [this](TzelCustomDevice&) { ++FReports; };
    UseDialog([&] { ConfigureDevice(nullptr, FSettings, device, printSetup); }, use);
  }

  TzelDirectPrinterDevice& NetworkPrinter(int model = kPlainModel) {
    auto& printer = New(model);
    printer.SetPrintSpeed(100);
    printer.CreateDevicePortType(TzelDevicePortType::zeldptTCP);
    return printer;
  }

  static void Fit(QDialog& dialog, const char* option) {
    for (QComboBox* const list : dialog.findChildren<QComboBox*>())
      if (dynamic_cast<TOptionList*>(list)) return Choose(*list, option);
  }

  int FReports = 0;
};

TEST_F(PrinterSetup, OnlyOKWithAChangeTouchesThePrinter) {
  auto& printer = NetworkPrinter(kTwoSidedModel);
  printer.Options().Add("TzelOptionCutter", kCutterOption);
  static_cast<TzelOptionCutter*>(printer.Options().GetOption(0))->SetCutterAmount(5);
  Configure(printer, [](QDialog& dialog) { dialog.accept(); });
  const QByteArray before = Saved(printer);
  Configure(printer, [](QDialog& dialog) {
    Click(dialog, "Bidirectional");
    Choose(dialog, "Type", "zeldptUSB");
    Fit(dialog, "None");
  });
  EXPECT_EQ(Saved(printer), before);
  EXPECT_EQ(FReports, 0);

  // Setting the date and time reports no change by itself, but the dialog must report one.
  Configure(printer, [](QDialog& dialog) {
    Click(dialog, "Set date and time");
    dialog.accept();
  });
  EXPECT_FALSE(printer.SetDateTime());
  EXPECT_EQ(FReports, 1);
}

TEST_F(PrinterSetup, StoresTheSettingsOfAllPages) {
  auto& printer = NetworkPrinter(kTwoSidedModel);
  Configure(printer, [](QDialog& dialog) {
    Type(dialog, "Heat level", "3");
    Choose(dialog, "Print speed", "50 mm/s");
    Click(dialog, "Direct thermal");
    Choose(dialog, "Label sensor", "zellsContinuous");
    Click(dialog, "Mirrored label");
    Type(dialog, "Y", "-1.5");
    Type(dialog, "Heads offset X", "0.5");
    Choose(dialog, "Image format", "zeldpfPNG");
    Click(dialog, "270 deg");
    dialog.accept();
  });
  EXPECT_EQ(printer.Temperature(), 3);
  EXPECT_EQ(printer.PrintSpeed(), 50);
  EXPECT_EQ(printer.PrintMode(), TzelDevicePrintMode::zelpmDirectThermal);
  EXPECT_EQ(printer.GetLabelSensor(), TzelDeviceLabelSensor::zellsContinuous);
  EXPECT_TRUE(printer.Mirrored());
  EXPECT_EQ(printer.OffsetY(), -1.5);
  EXPECT_EQ(printer.HeadsOffsetX(), 0.5);
  EXPECT_EQ(printer.PictureFormat(), TzelDirectDevicePictureFormat::zeldpfPNG);
  EXPECT_EQ(printer.PrintImageRotation(), TzelDevicesRotations::zelPRot270degrees);
}

TEST_F(PrinterSetup, AModelWithSpeedLevelsHasASliderAndAnOldBoardNoWebLogin) {
  Alter("UPDATE OPTIONS_TYPE1 SET PRINTSPEED_LEVEL = 1");
  Alter(
      "INSERT INTO MODEL_PRINTSPEEDS_LEVEL (MODEL_ID, PRINTSPEED_MIN, PRINTSPEED_MAX, "
      "PRINTSPEED_STEP) VALUES (104, 20, 200, 20)");
  Alter("UPDATE ELECTRONIC SET ELECTRONIC_ID = 7");
  auto& printer = NetworkPrinter();
  Configure(printer, [](QDialog& dialog) {
    EXPECT_TRUE(Controls(dialog, "Password").isEmpty());
    EXPECT_TRUE(Controls(dialog, "Heads offset X").isEmpty());
    QTest::keyClick(Control(dialog, "Print speed").findChild<QSlider*>(), Qt::Key_Right);
    dialog.accept();
  });
  EXPECT_EQ(printer.PrintSpeed(), 120);
}

TEST_F(PrinterSetup, ADocumentsPrinterKeepsItsPort) {
  auto& printer = New();
  Configure(
      printer,
      [](QDialog& dialog) {
        EXPECT_THAT(Tabs(dialog), ElementsAre("Setup", "Options"));
        EXPECT_FALSE(Control(dialog, "Enable printer").isEnabled());
        dialog.accept();
      },
      true);
  EXPECT_EQ(printer.Port(), nullptr);
}

TEST_F(PrinterSetup, TheAddressOfANewPrinterCanBeTypedAtOnce) {
  auto& printer = New();
  Configure(printer, [](QDialog& dialog) {
    QTest::keyClicks(dialog.focusWidget(), "10.0.0.7");
    dialog.accept();
  });
  EXPECT_EQ(dynamic_cast<TzelTCPDevicePort&>(*printer.Port()).IPAddr(), "10.0.0.7");
}

TEST_F(PrinterSetup, AnAddressTakesThePlaceOfAHostName) {
  auto& printer = NetworkPrinter();
  const auto& port = *static_cast<TzelTCPDevicePort*>(printer.Port());
  static_cast<TzelTCPDevicePort*>(printer.Port())->SetHostName("store");
  Configure(printer, [](QDialog& dialog) {
    EXPECT_FALSE(Control(dialog, "IP address").isEnabled());
    Type(dialog, "Host name", "");
    Type(dialog, "IP address", "10.0.010");
    EXPECT_THAT(MessageOf([&] { dialog.accept(); }).toStdString(),
                HasSubstr("not a valid IP address"));
    Type(dialog, "IP address", "10.0.010.7");
    dialog.accept();
  });
  EXPECT_EQ(port.HostName(), "");
  EXPECT_EQ(port.IPAddr(), "10.0.10.7");
}

TEST_F(PrinterSetup, OffersTheComputersUsbPrintersAndSerialPorts) {
  base::WriteFileSafely(FRoot / "devices.ini",
                        "[Devices]\nCOM1=/dev/null\nUSB#VID_0985&PID_0001#A=/dev/zero\n"
                        "[UsbPorts]\nUSB#VID_0985&PID_0001#A=12\n");
  auto& printer = NetworkPrinter();
  Configure(printer, [](QDialog& dialog) {
    // The model also has a parallel port, but no plug-in serves it, so it is not offered.
    EXPECT_THAT(Items(Control<QComboBox>(dialog, "Type")),
                ElementsAre(Tr("zeldptTCP"), Tr("zeldptUSB"), Tr("zeldptSerial")));
    Choose(dialog, "Type", "zeldptUSB");
    SelectRow(*dialog.findChild<QTreeWidget*>(), "/dev/zero");
    dialog.accept();
  });
  const auto& usb = dynamic_cast<TzelUSBDevicePort&>(*printer.Port());
  EXPECT_EQ(usb.USBPort(), "USB012");
  EXPECT_EQ(usb.GetDeviceFileName(), R"(\\.\USB#VID_0985&PID_0001#A)");
  EXPECT_EQ(TComponentUSB::FindUSBDeviceFileName("USB12"), usb.GetDeviceFileName());
  EXPECT_TRUE(TComponentUSB::FindAttachedDevice(usb.GetDeviceFileName()));
  EXPECT_THROW(TComponentUSB::FindUSBDeviceFileName("USB"), EUSBException);

  Configure(printer, [](QDialog& dialog) {
    Choose(dialog, "Type", "zeldptSerial");
    Choose(dialog, "Speed", "9600 bauds");
    dialog.accept();
  });
  const auto& serial = dynamic_cast<TzelSerialDevicePort&>(*printer.Port());
  EXPECT_EQ(serial.SerialPort(), "COM1");
  EXPECT_EQ(serial.BaudRate(), TzelSerialBaudRate::zelsbr9600);
  EXPECT_TRUE(printer.PortParamsChanged());
}

TEST_F(PrinterSetup, TellsThatNoUsbPrinterIsConnected) {
  Configure(New(), [](QDialog& dialog) {
    EXPECT_EQ(MessageOf([&] { Choose(dialog, "Type", "zeldptUSB"); }),
              Tr("No ORV USB printer connected on this PC"));
  });
}

TEST_F(PrinterSetup, APerforatorCutsAndPerforates) {
  auto& printer = NetworkPrinter(kTextileModel);
  Configure(printer, [](QDialog& dialog) {
    Fit(dialog, "Perforating cutter");
    EXPECT_FALSE(Control(dialog, "Perforating depth").isEnabled());
    Click(dialog, "Perforate before print job");
    Type(dialog, "Perforating depth", "4");
    Type(dialog, "Second cut position", "2.5");
    dialog.accept();
  });
  auto* perforator = dynamic_cast<TzelOptionPerforator*>(printer.Options().GetOption(0));
  ASSERT_TRUE(perforator);
  EXPECT_EQ(perforator->CutterAmount(), 1);
  EXPECT_EQ(perforator->CutterDisp2(), 2.5);
  EXPECT_EQ(perforator->PerforatingDepth(), 4);
  EXPECT_TRUE(perforator->PerforateBeforeJob());

  Configure(printer, [](QDialog& dialog) {
    Click(dialog, "after batch");
    dialog.accept();
  });
  EXPECT_EQ(static_cast<TzelOptionCutter*>(printer.Options().GetOption(0))->CutterAmount(), -1);

  Configure(printer, [](QDialog& dialog) {
    Fit(dialog, "None");
    dialog.accept();
  });
  EXPECT_EQ(printer.Options().Count(), 0);
}

TEST_F(PrinterSetup, ABeltApplicatorKeepsASpeedThatIsNotListed) {
  auto& printer = NetworkPrinter(kPeelingModel);
  printer.Options().Add("TzelOptionBeltApplicator", 108);
  const auto belt = [&] {
    return static_cast<TzelOptionBeltApplicator*>(printer.Options().GetOption(0));
  };
  belt()->SetConveyorSpeed(222);
  Configure(printer, [](QDialog& dialog) {
    EXPECT_EQ(Control<QComboBox>(dialog, "Conveyor speed").currentIndex(), -1);
    EXPECT_TRUE(Controls(dialog, "Blow time").isEmpty());
    Type(dialog, "Peel off position", "14");  // more than a standard peel-off unit allows
    static_cast<QGroupBox*>(Control(dialog, "Conveyor speed").parent())->setChecked(false);
    dialog.accept();
  });
  EXPECT_EQ(belt()->ConveyorSpeed(), 222);
  EXPECT_EQ(belt()->PeelOffOffset(), 14);
  EXPECT_TRUE(belt()->PeelOff());
  EXPECT_FALSE(belt()->Enabled());
}

}  // namespace
}  // namespace orv
