#include "common/threads/waiter.h"

#include <gtest/gtest.h>

#include <QThread>

#include "base/scope_guard.h"

namespace orv {
namespace {

TEST(Waiter, AChangeIsAwaitedAlsoWhenTheProgramEndsMeanwhile) {
  // As an event loop that ends with the program.
  SetWaitWindow([](const TWait&, const std::function<bool()>&) { return false; });
  const base::ScopeGuard none([] { SetWaitWindow(nullptr); });
  const auto saveSlowly = [] {
    QThread::msleep(450);
    return true;
  };
  EXPECT_TRUE(AwaitWorker(kWritingFile, saveSlowly).get());
}

}  // namespace
}  // namespace orv
