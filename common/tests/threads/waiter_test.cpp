#include "common/threads/waiter.h"

#include <gtest/gtest.h>

#include <QThread>

#include "base/scope_guard.h"

namespace orv {
namespace {

TEST(Waiter, AChangeIsAwaitedAlsoWhenTheProgramEndsMeanwhile) {
  // Behaves like an event loop that ends with the program before the wait is over.
  SetWaitWindow([](const TWait&, const std::function<bool()>&) { return false; });
  const base::ScopeGuard none([] { SetWaitWindow(nullptr); });
  const auto saveSlowly = [] {
    QThread::msleep(450);
    return true;
  };
  EXPECT_TRUE(AwaitWorker(kWritingFile, saveSlowly).get());
}

TEST(Waiter, ShowsItselfBetweenTheItemsOfLongWork) {
  static int paints;
  paints = 0;
  SetWaitWindow([](const TWait&, const std::function<bool()>& isDone) {
    while (!isDone()) ++paints;
    return true;
  });
  const base::ScopeGuard none([] { SetWaitWindow(nullptr); });
  std::vector<int> done;
  const auto use = [&](int item) {
    QThread::msleep(110);
    done.push_back(item);
    if (item == 9) throw std::runtime_error("the last");
  };
  EXPECT_THROW(AwaitEach(kWritingFile, std::vector{1, 2, 3, 4, 5, 6, 7, 9, 10}, use),
               std::runtime_error);
  EXPECT_EQ(done, (std::vector{1, 2, 3, 4, 5, 6, 7, 9}));
  EXPECT_GE(paints, 2);
}

}  // namespace
}  // namespace orv
