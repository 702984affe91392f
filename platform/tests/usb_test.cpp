#include "platform/usb.h"

#include <gmock/gmock.h>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "base/text.h"

namespace platform {
namespace {

using ::testing::ElementsAre;

class UsbPrinters : public ::testing::Test {
 protected:
  void Plug(const std::string& node, const std::string& vendor, const std::string& product,
            const std::string& serial) {
    const auto device = FSystem / "sys/devices" / node;
    const auto entry = FSystem / "sys/class/usbmisc" / node;
    for (const auto& folder : {device / "interface", entry, FSystem / "dev/usb"})
      create_directories(folder);
    create_directory_symlink(device / "interface", entry / "device");
    base::WriteFileSafely(device / "idVendor", vendor + '\n');
    base::WriteFileSafely(device / "idProduct", product + '\n');
    base::WriteFileSafely(device / "serial", serial + '\n');
    base::WriteFileSafely(FSystem / "dev/usb" / node, "");
  }

  std::vector<std::string> Listed() const {
    std::vector<std::string> lines;
    for (const UsbPrinter& printer : ListUsbPrinters(FSystem.Path())) {
      lines.push_back(std::to_string(printer.PortNumber) + ' ' + base::ToUtf8(printer.Name) +
                      (printer.IsActive ? "" : " inactive"));
    }
    return lines;
  }

  base::testing::TemporaryRoot FRoot;
  base::testing::TemporaryFolder FSystem;
};

TEST_F(UsbPrinters, ListsOursAndThoseThatTheUserNames) {
  base::WriteFileSafely(FRoot / "devices.ini",
                        "[Devices]\nCOM1=/dev/null\nUSB#VID_0001&PID_0002#X=/dev/orv-gone\n");
  Plug("lp0", "1234", "0a05", "foreign");
  Plug("lp1", "0985", "00ff", "A");
  Plug("lp2", "1209", "0a2c", "B");
  Plug("lp3", "1209", "0b01", "foreign");
  Plug("lp4", "0985", "0001", "C=/etc/passwd");
  Plug("hiddev0", "0985", "0001", "no printer");
  EXPECT_THAT(Listed(),
              ElementsAre("1 USB#VID_0001&PID_0002#X inactive", "2 USB#VID_0985&PID_00FF#A",
                          "3 USB#VID_1209&PID_0A2C#B", "4 USB#VID_0985&PID_0001#"));
}

TEST_F(UsbPrinters, APrinterKeepsItsPortNumber) {
  Plug("lp0", "0985", "0001", "A");
  EXPECT_THAT(Listed(), ElementsAre("1 USB#VID_0985&PID_0001#A"));
  remove_all(FSystem / "sys");
  Plug("lp0", "0985", "0001", "B");
  EXPECT_THAT(Listed(), ElementsAre("2 USB#VID_0985&PID_0001#B"));
  Plug("lp1", "0985", "0001", "A");
  EXPECT_THAT(Listed(), ElementsAre("1 USB#VID_0985&PID_0001#A", "2 USB#VID_0985&PID_0001#B"));
}

}  // namespace
}  // namespace platform
