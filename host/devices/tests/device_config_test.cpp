#include "base/safe_file.h"
#include "drawing/controls/inspector/inspector.h"
#include "host/devices/configure_device.h"
#include "host/devices/lasers/fl_panel.h"
#include "host/devices/tests/device_dialogs_fixture.h"
#include "model/devices/lasers/dpl_laser.h"
#include "model/devices/lasers/fl_laser.h"
#include "model/devices/options/cutters.h"
#include "model/devices/ports/laser_ports.h"
#include "model/devices/system_printer/gdi_printer.h"

namespace orv {
namespace {

using namespace std::chrono_literals;
using ::testing::ElementsAre;

class DeviceConfig : public DeviceDialogsFixture {
 protected:
  DeviceConfig() { base::WriteFileSafely(FRoot / "devices.ini", "[Devices]\nCOM7=/dev/null\n"); }

  void Configure(TzelCustomDevice& device, const std::function<void(QDialog&)>& use) {
    UseDialog([&] { ConfigureDevice(nullptr, FSettings, device, false); }, use);
  }
};

TEST_F(DeviceConfig, FitsALabelMarkerThroughTheInspector) {
  auto& laser = New<TzelFLLaserDevice>(kFibreLaserModel);
  Configure(laser, [](QDialog& dialog) {
    auto& inspector = dynamic_cast<TzelInspector&>(
        *dialog.findChild<QTabWidget*>()->widget(0)->findChild<QTreeView*>());
    UseDialog(
        [&] { inspector.EditNode(inspector.FindNode("Options")); },
        [](QDialog& options) {
          auto& list = *options.findChild<QComboBox*>();
          for (const char* const option : {"Label marker", "Kelm 1 enclosure", "Label marker"})
            Choose(list, option);
          EXPECT_EQ(Control<QComboBox>(options, "Label sensor").count(), 3);
          Choose(options, "Label sensor", "zellsReflexTop");
          Choose(options, "Port", "COM7");
          Click(options, "after batch");
          options.accept();
        });
  });
  ASSERT_EQ(laser.Options().Count(), 1);
  const auto& marker = dynamic_cast<TzelOptionLabelMarker&>(*laser.Options().GetOption(0));
  EXPECT_EQ(marker.CutterAmount(), -1);
  EXPECT_EQ(marker.SerialPort(), "COM7");
  EXPECT_EQ(laser.GetLabelSensor(), TzelDeviceLabelSensor::zellsReflexTop);
}

TEST_F(DeviceConfig, ADiodeLaserHasUsbOrASerialPort) {
  auto& laser = New<TzelDPLLaserDevice>(kDiodeLaserModel);
  Configure(laser, [](QDialog& dialog) { Choose(dialog, "COM Ports list", "/dev/null (COM7)"); });
  const auto& port = dynamic_cast<TzelDPLPort&>(*laser.Port());
  EXPECT_EQ(port.SerialPort(), 7);
  Configure(laser,
            [](QDialog& dialog) { Click(dialog, "Use USB communication (new generation)"); });
  EXPECT_TRUE(port.USBPort());
  EXPECT_EQ(port.SerialPort(), 0);
}

TEST_F(DeviceConfig, TellsThatADocumentsPrinterIsNotInstalled) {
  TzelGDIPrinterDevice printer;
  printer.SetDeviceName("Gone");
  EXPECT_EQ(MessageOf([&] { ConfigureDevice(nullptr, FSettings, printer, true); }),
            "No windows device named \"Gone\" seems to be installed");
}

// Simulates a network whose controllers don't answer before the third query.
class TSlowLec : public TLec {
 public:
  explicit TSlowLec(QByteArray answer) : FAnswer(std::move(answer)) {}
  void AttachBroadcast(const QString& address) override { EXPECT_EQ(address, "10.0.0.1"); }
  QByteArray GetNodeList() override { return ++FQuestions < 3 ? "<LECList/>" : FAnswer; }
  void ReleaseBroadcast() override {}

 private:
  QByteArray FAnswer;
  int FQuestions = 0;
};

TLecMaker Answering(const QByteArray& answer) {
  return [answer] { return std::make_unique<TSlowLec>(answer); };
}

TEST(NodeSearch, AChosenNodeWithANameGoesIntoThePort) {
  TzelFLTCPPort port;
  TFibreLaserPanel panel(
      port, Answering(R"(<LECList><L ip="10.0.0.8"/><L ip="10.0.0.9" name="Hall"/></LECList>)"));
  const auto lists = panel.findChildren<QTreeWidget*>();
  lists[0]->setCurrentItem(new QTreeWidgetItem(lists[0], {"MAC", "10.0.0.1"}));
  Click(panel, "Search for a laser");
  SelectRow(*lists[1], "10.0.0.8");
  panel.Store();
  EXPECT_EQ(port.NetworkAdapter(), "");
  SelectRow(*lists[1], "10.0.0.9");
  panel.Store();
  EXPECT_THAT((QStringList{port.NetworkAdapter(), port.LecIPAddress(), port.NodeName()}),
              ElementsAre("10.0.0.1", "10.0.0.9", "Hall"));
}

TEST(NodeSearch, EndsWithTheTimeOutOnCancelAndWithoutTheApplication) {
  EXPECT_TRUE(SearchLecNodes(nullptr, {Answering("junk"), "10.0.0.1", 0s}).Nodes.empty());
  UseDialog(
      [] {
        EXPECT_TRUE(SearchLecNodes(nullptr, {Answering("junk"), "10.0.0.1", 1h}).Nodes.empty());
      },
      [](QDialog& wait) { wait.reject(); });
  EXPECT_EQ(SearchLecNodes(nullptr, {ConnectToMarkingApplication, "10.0.0.1", 1h}).Error,
            "The laser marking application is not available on this system");
}

}  // namespace
}  // namespace orv
