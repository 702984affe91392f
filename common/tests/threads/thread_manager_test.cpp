#include "common/threads/thread_manager.h"

#include <gtest/gtest.h>

#include "common/debug_messages.h"
#include "common/testing/print_qt.h"
#include "common/threads/thread_queue.h"

namespace orv {
namespace {

using namespace std::chrono_literals;

TEST(ThreadManager, EndsItsThreads) {
  std::atomic<int> ended = 0;
  {
    TzelThreadManager manager;
    EXPECT_EQ(manager.NewThread()->Name(), "zelT0");  // a thread that is never started
    for (int i = 0; i < 3; ++i) {
      const auto thread = manager.NewThread();
      thread->SetOnExecute([](TzelThreads& self) {
        for (;;) {
          self.TerminateSignal().Wait(1h);
          self.CheckTerminate();
        }
      });
      thread->SetOnTerminating([&](TzelThreads& self) {
        EXPECT_EQ(self.Status(), TzelThreadStatus::tsFinished);
        ++ended;
      });
      thread->Run();
      thread->Run();
    }
    EXPECT_TRUE(manager.ActiveThreads());
    EXPECT_EQ(manager.FindThread(3)->Ticket(), 3);
  }
  EXPECT_EQ(ended, 3);
}

TEST(ThreadManager, RefusesATicketThatNobodyHas) {
  TzelThreadManager manager;
  try {
    manager.ReleaseThread(5);
    FAIL();
  } catch (const EzelThreadError& error) {
    EXPECT_EQ(error.Message(), "Release of unused thread ticket");
  }
}

TEST(ThreadManager, KeepsAndReportsWhatAHandlerThrows) {
  QString reported;
  zelDebugMsgCollector->SetOnDebugMsgCollector(
      [&](const void*, const QString& message, int32_t) { reported = message; });
  TzelThreadManager manager;
  const auto thread = manager.NewThread();
  thread->SetOnExecute([](TzelThreads&) { throw Ezel("No port"); });
  thread->Run();
  manager.WaitThreads();
  zelDebugMsgCollector->SetOnDebugMsgCollector({});
  EXPECT_EQ(reported, "Exception in zelT0. No port");
  EXPECT_THROW(std::rethrow_exception(thread->FatalException()), Ezel);
}

TEST(ThreadQueue, PassesItemsInOrder) {
  TzelThreadQueue<int> queue;
  std::thread producer([&] {
    for (int i = 0; i < 1000; ++i) queue.Push(i);
  });
  for (int i = 0; i < 1000; ++i) {
    while (!queue.AtLeast(1)) std::this_thread::yield();
    ASSERT_EQ(queue.Pop(), i);
  }
  producer.join();
  EXPECT_THROW(queue.Pop(), std::out_of_range);
}

}  // namespace
}  // namespace orv
