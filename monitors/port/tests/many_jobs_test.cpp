#include <gmock/gmock.h>

#include <memory>
#include <thread>

#include "base/text.h"
#include "monitors/port/tests/installed_monitor.h"
#include "platform/testing/print.h"

namespace portmon::testing {
namespace {

using platform::testing::LoopbackPrinter;

using ManyJobs = InstalledMonitor;

// Meant for the thread sanitizer as well.
TEST_F(ManyJobs, AtOnceToSeveralPortsArriveOnceEach) {
  constexpr int kPorts = 8, kJobs = 50;
  std::vector<std::unique_ptr<LoopbackPrinter>> printers;
  std::vector<std::u16string> names;
  for (int i = 0; i < kPorts; ++i) {
    printers.push_back(std::make_unique<LoopbackPrinter>());
    names.push_back(u"LAN" + base::ToUtf16(std::to_string(i)));
    Install(NewTcpPort(names.back(), *printers.back()));
  }
  std::vector<std::thread> programs;
  std::vector<std::vector<std::string>> sent(kPorts);
  for (int job = 0; job < kJobs; ++job) {
    std::string data = platform::testing::SomeData(10'000 + job * 1000, job);
    sent[job % kPorts].push_back(platform::testing::Brief(data));
    programs.emplace_back([&name = names[job % kPorts], data = std::move(data)] {
      EXPECT_NE(platform::testing::Print(name, data), 0u);
    });
  }
  for (std::thread& program : programs) program.join();
  for (int i = 0; i < kPorts; ++i)
    EXPECT_THAT(platform::testing::Brief(printers[i]->WaitForJobs(sent[i].size())),
                ::testing::UnorderedElementsAreArray(sent[i]));
  platform::StopSpooler();
  for (const std::u16string& name : names) EXPECT_EQ(platform::testing::CountJobs(name), 0u);
}

}  // namespace
}  // namespace portmon::testing
