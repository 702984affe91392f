#include "host/devices/tree/installed_devices.h"

#include "host/devices/tests/device_dialogs_fixture.h"
#include "host/devices/tree/device_state.h"

namespace orv {
namespace {

using ::testing::ElementsAre;

using InstalledDevices = DeviceDialogsFixture;

TEST_F(InstalledDevices, SelectsByNameThenByModelThenTheFirst) {
  New().SetDeviceName("A");
  New(kMobileModel).SetDeviceName("B");
  New().SetDeviceName("C");
  TframeInstalledDevices frame(TframeInstalledDevices::TMode::System, "",
                               FSettings.AppUserSettings);
  frame.SetDevices(FDevices, TzelDeviceAssignOp::zeldaCopy);
  EXPECT_FALSE(frame.DevicesChanged());

  const auto selected = [&] { return frame.SelectedDevice()->DeviceName(); };
  EXPECT_TRUE(frame.SetDeviceNode(FDevices.GetDevice(2)));
  EXPECT_EQ(selected(), "C");
  EXPECT_TRUE(frame.SetDeviceNode(&New(kMobileModel)));
  EXPECT_EQ(selected(), "B");
  EXPECT_FALSE(frame.SetDeviceNode(&New(kTextileModel)));
  EXPECT_EQ(selected(), "A");

  frame.SelectedDevice()->SetDeviceDesc("one");
  frame.SelectedDevice()->SetDeviceDesc("two");
  EXPECT_THAT(frame.ChangedDevicesList(), ElementsAre(FDevices.GetDevice(0)->ID()));
}

TEST_F(InstalledDevices, EachStateHidesTheLesserOnes) {
  using enum TDeviceState;
  auto& printer = New();
  auto& status = *printer.GetDeviceStatus();
  const std::pair<std::function<void()>, TDeviceState> steps[] = {
      {[] {}, Offline},
      {[&] { status.SetHasJob(true); }, Printing},
      {[&] { status.SetOnline(true); }, Ready},
      {[&] { printer.SetPaused(true); }, Paused},
      {[&] { printer.SetDeviceEnabled(false); }, Disabled},
      {[&] { status.SetError('P'); }, Error},
      {[&] { status.SetCommunicationError(true); }, Error},
      {[&] { status.SetCommunicationError(true); }, CommunicationError}};
  for (const auto& [change, state] : steps) {
    change();
    EXPECT_EQ(StateOf(printer), state);
  }
}

TEST_F(InstalledDevices, TheToolTipNamesAnError) {
  New().GetDeviceStatus()->SetError('P');
  TframeInstalledDevices frame(TframeInstalledDevices::TMode::System, "",
                               FSettings.AppUserSettings);
  frame.SetDevices(FDevices, TzelDeviceAssignOp::zeldaCopy);
  EXPECT_THAT(frame.Tree().topLevelItem(0)->child(0)->toolTip(0).toStdString(),
              ::testing::HasSubstr("Out of paper"));
}

}  // namespace
}  // namespace orv
