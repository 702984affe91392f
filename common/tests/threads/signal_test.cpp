#include "common/threads/signal.h"

#include <gtest/gtest.h>

#include <QTimer>
#include <thread>

#include "base/testing/temporary_root.h"
#include "common/threads/sleep_msg.h"

namespace orv {
namespace {

using namespace std::chrono_literals;

TEST(Signal, WakesOneWaiter) {
  TzelSignal signal;
  EXPECT_FALSE(signal.Wait(1ms));
  std::thread other([&] { signal.Set(); });
  EXPECT_TRUE(signal.Wait(10s));
  other.join();
  signal.Set();
  signal.Set();
  EXPECT_TRUE(signal.TryTake());
  EXPECT_FALSE(signal.TryTake());
}

TEST(Signal, IsSharedByItsName) {
  const base::testing::TemporaryRoot root;
  // "../" in the name of an event must not lead to another directory.
  auto mine = TzelUtils::CreateSecEvent("Global\\../zel");
  auto yours = TzelUtils::CreateSecEvent("Global\\../zel");
  auto other = TzelUtils::CreateSecEvent("zel");
  ASSERT_TRUE(mine && yours && other);
  for (int i = 0; i < 10000; ++i) yours->Set();
  EXPECT_FALSE(other->TryTake());
  EXPECT_TRUE(mine->TryTake());
  EXPECT_FALSE(yours->TryTake());
}

TEST(SleepMsg, HandlesEventsWhileItWaits) {
  TzelSignal never;
  TzelSignal signal;
  EXPECT_FALSE(TzelUtils::SleepMsg(0, {&signal}));
  EXPECT_FALSE(TzelUtils::SleepMsg(5, {&never}));
  QTimer::singleShot(1, [&] { signal.Set(); });
  EXPECT_TRUE(TzelUtils::SleepMsg(10000, {&never, &signal}));
  EXPECT_FALSE(signal.TryTake());
}

}  // namespace
}  // namespace orv
