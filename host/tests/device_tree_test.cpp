// Tests the device tree together with plug-ins that answer its queries.
#include "common/testing/dialog_driver.h"
#include "host/devices/tree/device_state.h"
#include "host/devices/tree/installed_devices.h"
#include "host/tests/sample_plugins.h"
#include "model/devices/printer/direct_printer.h"

namespace orv::testing {
namespace {

using ::testing::ElementsAre;
using TMode = TframeInstalledDevices::TMode;

class TSampleKernel : public TzelCommKernelPluginBaseClass {
 public:
  TSampleKernel() : TzelCommKernelPluginBaseClass({"test.Kernel", "Kernel", ""}) {}

  void RegisterServices() override {
    Service<IZelBaseCommKernelServices>()->RegisterCommKernel(
        *this, TzelDeviceType::zeldtDirectPrinter, {});
  }
  void NewQueueEntry() override {}
};

class TSampleWindowsDriver : public TSampleDriver {
  QString GetDeviceClassName() const override { return "TzelGDIPrinterDevice"; }
};

using DeviceTree = HostTest;

TEST_F(DeviceTree, FollowsTheKernelsReports) {
  const auto& kernel = Add<TSampleKernel>();
  Start();
  TzelCustomDevice& printer = *Devices().New(TzelDeviceType::zeldtDirectPrinter, 104);
  TzelDeviceStatus& status = *printer.GetDeviceStatus();
  status.SetCommunicationError(true);
  status.SetCommunicationError(true);

  TframeInstalledDevices frame(TMode::System, "", Settings->AppUserSettings);
  frame.SetDevices(Devices(), TzelDeviceAssignOp::zeldaCopy);
  frame.show();
  const auto shows = [&](TDeviceState state) {
    return frame.Tree().topLevelItem(0)->child(0)->icon(0).pixmap(22).toImage() ==
           StateIcon(state).pixmap(22).toImage();
  };
  EXPECT_TRUE(shows(TDeviceState::CommunicationError));

  status.SetCommunicationError(false);
  status.SetOnline(true);
  kernel.PostToNotifyWindows({WM_DEVICESTATUSCHANGED, TDeviceID{printer.ID() + 1}});
  QCoreApplication::sendPostedEvents();
  EXPECT_FALSE(shows(TDeviceState::Ready));
  kernel.PostToNotifyWindows({WM_DEVICESTATUSCHANGED, TDeviceID{printer.ID()}});
  QCoreApplication::sendPostedEvents();
  EXPECT_TRUE(shows(TDeviceState::Ready));
  EXPECT_FALSE(frame.DevicesChanged());

  frame.SetDeviceNode(&printer);
  frame.RenameSelectedDevice();
  QTest::keyClicks(frame.findChild<QLineEdit*>(), "Half typ");
  kernel.PostToNotifyWindows({WM_DEVICESTATUSCHANGED, TDeviceID{printer.ID()}});
  QCoreApplication::sendPostedEvents();
  EXPECT_EQ(frame.findChild<QLineEdit*>()->text(), "Half typ");
}

TEST_F(DeviceTree, ADocumentsPrintersStandInTheirOwnGroupWhenThereIsADriver) {
  Add<TSampleWindowsDriver>();
  Start();
  TzelDevices devices;
  devices.SetDevicesDBConnection(Devices().DevicesDBConnection());
  devices.New(TzelDeviceType::zeldtGDIPrinter)->SetDeviceName("Office");
  devices.New(TzelDeviceType::zeldtDirectPrinter, 104)->SetDeviceName("Store");
  TframeInstalledDevices frame(TMode::Document, "", Settings->AppUserSettings);
  frame.SetDevices(devices, TzelDeviceAssignOp::zeldaCopy);
  EXPECT_THAT(Rows(frame.Tree()),
              ElementsAre("Native devices", "Store", "Windows printers", "Office"));
  EXPECT_TRUE(frame.SetDeviceNode(devices.GetDevice(0)));
  EXPECT_EQ(frame.SelectedWinDeviceName(), "Office");
  EXPECT_EQ(frame.SelectedDevice()->ID(), devices.GetDevice(0)->ID());

  frame.SetHideWindowsDevices(true);
  EXPECT_THAT(Rows(frame.Tree()), ElementsAre("Native devices", "Store"));
  EXPECT_EQ(frame.SelectedDevice(), nullptr);
}

}  // namespace
}  // namespace orv::testing
