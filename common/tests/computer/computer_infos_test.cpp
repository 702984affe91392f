#include "common/computer/computer_infos.h"

#include <gmock/gmock.h>

#include <QGuiApplication>
#include <QPalette>
#include <QSignalSpy>

#include "common/testing/print_qt.h"
#include "common/tests/computer/system_tree.h"

namespace orv {
namespace {

using testing::Contains;
using testing::ElementsAre;

TEST(ComputerInfos, TellWhatTheSystemSays) {
  SystemTree computer;
  computer.Write("etc/os-release", "PRETTY_NAME=\"Debian GNU/Linux 12 (bookworm)\"\nID=debian\n");
  computer.Write("etc/debian_version", "12.5\n");
  computer.Write("proc/sys/kernel/osrelease", "6.1.0-18-amd64\n");
  computer.Write("sys/class/dmi/id/sys_vendor", "VMware, Inc.\n");
  const TzelOSInfo system(computer.Path());
  EXPECT_EQ(system.ProductName(), "Debian GNU/Linux 12 (bookworm)");
  EXPECT_EQ(system.ServicePackVersion(), "12.5");
  EXPECT_EQ(system.VersionMajor() * 100 + system.VersionMinor() * 10 + system.VersionBuild(), 610);
  EXPECT_TRUE(system.IsRunningInWMWare());
  EXPECT_FALSE(system.IsRunningInVirtualPC());

  const std::string core =
      "vendor_id\t: GenuineIntel\ncpu family\t: 6\nmodel\t\t: 85\nmodel name\t: Xeon\n"
      "stepping\t: 7\ncpu MHz\t\t: 2599.6\nsiblings\t: 2\ncpu cores\t: 1\nflags\t\t: fpu nx ht\n\n";
  computer.Write("proc/cpuinfo", "processor\t: 0\n" + core + "processor\t: 1\n" + core);
  const TzelCPUInfo processor(computer.Path());
  EXPECT_EQ(processor.Manufacturer(), "Intel");
  EXPECT_EQ(processor.Model(), 85);
  EXPECT_EQ(processor.NormFreq(), 2600);
  EXPECT_EQ(processor.ProcessorCount(), 2);
  EXPECT_TRUE(processor.HyperThreadingTechnology());
  EXPECT_TRUE(processor.DEPCapable());

  computer.Write("proc/meminfo", "MemTotal: 4000 kB\nMemAvailable: 1000 kB\nSwapTotal: 0 kB\n");
  EXPECT_EQ(TzelMemInfo(computer.Path()).TotalPhysicalMemory(), 4096000);
  EXPECT_EQ(TzelMemInfo(computer.Path()).MemoryLoad(), 75);

  computer.Write("sys/class/dmi/id/bios_vendor", "Maker\n");
  computer.Write("sys/class/dmi/id/bios_version", "1.2\n");
  computer.Write("sys/class/dmi/id/bios_date", "03/25/2022\n");
  EXPECT_EQ(TzelBiosInfo(computer.Path()).Name(), "Maker 1.2");
  EXPECT_EQ(TzelBiosInfo(computer.Path()).Date(), QDate(2022, 3, 25));
  EXPECT_FALSE(TzelBiosInfo("/no such folder").Date().isValid());

  computer.Write("proc/uptime", "267307.55 1.0\n");
  EXPECT_EQ(TzelMiscInfo(computer.Path()).TimeRunningAsString(), "3 02:15:07");

  computer.Write("sys/class/power_supply/BAT0/type", "Battery\n");
  computer.Write("sys/class/power_supply/BAT0/status", "Discharging\n");
  computer.Write("sys/class/power_supply/BAT0/capacity", "20\n");
  computer.Write("sys/class/power_supply/BAT0/energy_now", "10000000\n");
  computer.Write("sys/class/power_supply/BAT0/power_now", "5000000\n");
  const TzelAPMInfo power(computer.Path());
  EXPECT_EQ(power.BatteryFlag(), TzelAPMInfo::TBatteryFlag::Low);
  EXPECT_EQ(power.BatteryLifeTime(), std::chrono::hours(2));
  EXPECT_EQ(power.LineStatus(), TzelAPMInfo::TLineStatus::Unknown);
}

TEST(ComputerInfos, KnowThisComputer) {
  TzelComputerInfos infos;
  EXPECT_EQ(&infos.GetSystemFolders(), &infos.GetSystemFolders());
  EXPECT_FALSE(infos.GetOSInfo().ProductName().isEmpty());
  EXPECT_FALSE(infos.GetIdentification().LocalUserName().isEmpty());
  EXPECT_EQ(infos.GetIdentification().GetHostIPAddress("127.0.0.1"), "127.0.0.1");
  EXPECT_GT(infos.GetMemInfo().FreeVirtualMemory(), 0);
  EXPECT_GT(infos.GetScreenInfo().Width(), 0);

  QStringList members = {"kept"};
  EXPECT_FALSE(infos.GetSecurityInfo().LocalGroupMembers("no such group", members));
  EXPECT_THAT(members, ElementsAre("kept"));
  EXPECT_TRUE(infos.GetSecurityInfo().LocalGroupMembers("root", members));
  EXPECT_THAT(members, Contains("root"));
}

TEST(ProxyInfo, TakesTheAddressApart) {
  const struct {
    const char* Variable;
    const char* Proxy;
    const char* Host;
    int Port;
  } cases[] = {
      {"http=proxy:8080", "http=proxy:8080", "proxy", 8080},
      {"https://h:81/", "https://h:81/", "h", 81},
      {"http=h:8080;https=h:443", "http=h:8080;https=h:443", "h", 8080},
      {"http://user:secret@proxy:3128", "http://proxy:3128", "proxy", 3128},
      {"proxy", "proxy", "", 0},
  };
  for (const auto& each : cases) {
    qputenv("http_proxy", each.Variable);
    const TzelProxyInfo info;
    EXPECT_EQ(info.Proxy(), each.Proxy);
    EXPECT_EQ(info.ProxyHost(), each.Host);
    EXPECT_EQ(info.ProxyPort(), each.Port);
  }
  qunsetenv("http_proxy");
}

TEST(SystemEvents, TellAboutDiscsAndColours) {
  const char* const kDisk = "22 1 8:1 / / rw - ext4 /dev/sda1 rw\n";
  SystemTree computer;
  computer.Write("proc/self/mountinfo", kDisk);
  TzelSystemEvents events(computer.Path());
  QSignalSpy added(&events, &TzelSystemEvents::DeviceAdded);
  QSignalSpy removed(&events, &TzelSystemEvents::DeviceRemoved);
  QSignalSpy colours(&events, &TzelSystemEvents::SysColorChange);

  computer.Write("proc/self/mountinfo",
                 std::string(kDisk) + "90 22 8:17 / /media/stick rw - vfat /dev/sdb1 rw\n" +
                     "91 22 11:0 / /media/My\\040Disc ro shared:9 - iso9660 /dev/sr0 ro\n");
  events.CheckMedia();
  ASSERT_EQ(added.size(), 1);
  EXPECT_EQ(added[0][0].toString(), "/media/My Disc");
  computer.Write("proc/self/mountinfo", kDisk);
  events.CheckMedia();
  EXPECT_EQ(removed.size(), 1);

  const QPalette before = QGuiApplication::palette();
  QGuiApplication::setPalette(QPalette(Qt::darkGreen));
  QCoreApplication::processEvents();
  QGuiApplication::setPalette(before);
  EXPECT_FALSE(colours.isEmpty());
}

}  // namespace
}  // namespace orv
