#include <gtest/gtest.h>

#include <thread>

#include "common/errors.h"
#include "common/testing/print_qt.h"
#include "common/threads/counting_sections.h"
#include "common/threads/thread_string_list.h"

namespace orv {
namespace {

// Sends several threads through a section and returns the highest number that were inside at once.
template <typename Section>
int Crowd(Section& section) {
  std::atomic<int> inside = 0;
  std::atomic<int> most = 0;
  std::vector<std::thread> threads;
  for (int i = 0; i < 8; ++i) {
    threads.emplace_back([&] {
      for (int n = 0; n < 5000; ++n) {
        section.Enter();
        const int now = ++inside;
        for (int seen = most; seen < now && !most.compare_exchange_weak(seen, now);) {
        }
        --inside;
        section.Leave();
      }
    });
  }
  for (std::thread& thread : threads) thread.join();
  return most;
}

TEST(CountingSections, LetNoMoreThreadsInAndWakeThemAll) {
  // If a wake-up gets lost, a thread waits for ever.
  for (const int places : {1, 3}) {
    TzelFastCountingSection fast(places);
    EXPECT_LE(Crowd(fast), places);
    TzelCountingSection section;
    section.SetMaxCount(places);
    EXPECT_LE(Crowd(section), places);
  }
}

TEST(CountingSections, TryEnterFailsWhileTheSlotIsTaken) {
  TzelFastCountingSection section;
  {
    const TzelIntfFastCountingSection inside(section);
    EXPECT_FALSE(section.TryEnter());
  }
  EXPECT_TRUE(section.TryEnter());
}

TEST(CountingSections, RefuseCountsThatMakeNoSense) {
  TzelCountingSection section;
  try {
    section.SetMaxCount(0);
    FAIL();
  } catch (const Ezel& error) {
    EXPECT_EQ(error.Message(), "Property out of range in class TzelCountingSection");
  }
  EXPECT_THROW(section.SetInitCount(2), Ezel);
}

TEST(ThreadStringList, IsLockedForOneOperationOrSeveral) {
  TThreadStringList list;
  const auto addTwins = [&] {
    for (int i = 0; i < 1000; ++i) {
      const auto locked = list.LockList();
      list->Add("a");  // the thread that holds the lock may lock again
      locked->Add("b");
    }
  };
  std::thread other(addTwins);
  addTwins();
  other.join();
  ASSERT_EQ(list->Count(), 4000);
  for (int i = 0; i < 4000; i += 2) ASSERT_EQ((*list.LockList())[i], "a");

  EXPECT_THROW(list->Delete(-1), std::out_of_range);
  std::thread([&] { list->Clear(); }).join();
}

}  // namespace
}  // namespace orv
