#include "common/threads/counting_sections.h"

#include <algorithm>
#include <cerrno>

#include "common/errors.h"
#include "common/resource_texts.h"

namespace orv {

bool TzelCountingSection::Active() const {
  const std::lock_guard guard(FLock);
  return FActive;
}

void TzelCountingSection::SetCounts(int initCount, int maxCount) {
  if (maxCount <= 0 || initCount < 0 || initCount > maxCount)
    throw Ezel(QString::asprintf(rsPropertyOutOfRange, "TzelCountingSection"));
  FInitCount = initCount;
  FMaxCount = maxCount;
}

void TzelCountingSection::CreateSync() {
  if (FActive) return;
  FActive = true;
  FSlots = FMaxCount;
  FFree = FMaxCount - FInitCount;
}

void TzelCountingSection::Enter() {
  std::unique_lock guard(FLock);
  CreateSync();
  FChanged.wait(guard, [&] { return FFree > 0; });
  --FFree;
}

void TzelCountingSection::Leave() {
  const std::lock_guard guard(FLock);
  CreateSync();
  if (FFree == FSlots) return;
  ++FFree;
  FChanged.notify_one();
}

TzelFastCountingSection::TzelFastCountingSection(int32_t maxCount)
    : FMaxCount(maxCount), FCurrentCount(maxCount) {
  sem_init(&FWaiters, 0, 0);
}

void TzelFastCountingSection::SetMaxCount(int32_t value) {
  FMaxCount = value;
  FCurrentCount = value;
}

void TzelFastCountingSection::SetInitialCount(int32_t freeSlots) {
  FCurrentCount = std::min(freeSlots, FMaxCount);
}

bool TzelFastCountingSection::TryEnter() {
  int32_t count = FCurrentCount;
  while (count > 0) {
    if (FCurrentCount.compare_exchange_weak(count, count - 1)) return true;
  }
  return false;
}

// Enter and Leave decide by the value that their atomic operation replaced. A value that was read
// before could be outdated, and a waiting thread would never be woken.
void TzelFastCountingSection::Enter() {
  if (FCurrentCount.fetch_sub(1) > 0) return;
  while (sem_wait(&FWaiters) != 0 && errno == EINTR) {
  }
}

void TzelFastCountingSection::Leave() {
  int32_t count = FCurrentCount;
  do {
    if (count >= FMaxCount) return;
  } while (!FCurrentCount.compare_exchange_weak(count, count + 1));
  if (count < 0) sem_post(&FWaiters);
}

}  // namespace orv
