#include <gmock/gmock.h>

#include <QStringList>
#include <thread>

#include "common/debug_messages.h"
#include "common/debug_output.h"
#include "common/testing/print_qt.h"

namespace orv {
namespace {

TEST(DebugMessages, ReachOneHandlerOneAtATime) {
  TzelDebugMsgCollector collector;
  collector.DebugMsg(nullptr, "dropped");

  int running = 0;
  int handled = 0;
  collector.SetOnDebugMsgCollector([&](const void* sender, const QString& message, int32_t error) {
    EXPECT_EQ(++running, 1);
    EXPECT_EQ(sender, &collector);
    EXPECT_EQ(message, "text");
    handled += error;
    --running;
  });
  const auto report = [&] {
    for (int i = 0; i < 1000; ++i) collector.DebugMsg(&collector, "text", 1);
  };
  std::thread other(report);
  report();
  other.join();
  EXPECT_EQ(handled, 2000);
}

TEST(DebugMessages, AHandlerThatThrowsLeavesTheLockFree) {
  TzelDebugMsgCollector collector;
  collector.SetOnDebugMsgCollector([](auto...) { throw 1; });
  EXPECT_THROW(collector.DebugMsg(nullptr, "text"), int);
  std::thread([&] { EXPECT_NO_THROW(collector.SetOnDebugMsgCollector({})); }).join();
}

TEST(DebugOutput, IsWrittenInDebugModeOnly) {
  static QStringList written;
  const auto previous = qInstallMessageHandler(
      [](QtMsgType, const QMessageLogContext&, const QString& text) { written += text; });
  TzelUtils::DebugString("no");
  DebugMode = true;
  TzelUtils::SendDebugException("Load", "Kein Gerät");
  DebugMode = false;
  qInstallMessageHandler(previous);
  EXPECT_THAT(written, testing::ElementsAre("Exception in Load. Kein Gerät"));
}

}  // namespace
}  // namespace orv
