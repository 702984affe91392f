// Sections of code that only a limited number of threads can execute at the same time.
#pragma once

#include <semaphore.h>

#include <atomic>
#include <condition_variable>
#include <cstdint>
#include <mutex>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelCountingSection {
 public:
  // Returns whether a thread has already entered. From then on, changing the counts has no effect.
  bool Active() const;

  // The number of slots that are occupied at the beginning, out of MaxCount. The setters throw Ezel
  // if InitCount would be negative or larger than MaxCount, and if MaxCount would be 0.
  int InitCount() const { return FInitCount; }
  void SetInitCount(int value) { SetCounts(value, FMaxCount); }
  int MaxCount() const { return FMaxCount; }
  void SetMaxCount(int value) { SetCounts(FInitCount, value); }

  void Enter();
  void Leave();

 private:
  void SetCounts(int initCount, int maxCount);
  void CreateSync();  // with FLock held

  int FInitCount = 0;
  int FMaxCount = 1;
  mutable std::mutex FLock;
  std::condition_variable FChanged;
  bool FActive = false;
  int FSlots = 0;
  int FFree = 0;
};

// A counting section that costs only one atomic operation while there are free slots.
class ZELCOMMON_EXPORT TzelFastCountingSection {
 public:
  explicit TzelFastCountingSection(int32_t maxCount = 1);
  TzelFastCountingSection(const TzelFastCountingSection&) = delete;
  TzelFastCountingSection& operator=(const TzelFastCountingSection&) = delete;
  ~TzelFastCountingSection() { sem_destroy(&FWaiters); }

  // The counts must be set before the first thread enters.
  int32_t MaxCount() const { return FMaxCount; }
  void SetMaxCount(int32_t value);
  void SetInitialCount(int32_t freeSlots);

  bool TryEnter();
  void Enter();
  void Leave();

 private:
  int32_t FMaxCount;
  std::atomic<int32_t> FCurrentCount;  // free slots; negative while threads wait
  sem_t FWaiters;
};

// Guard that enters a fast counting section and leaves it when it is destroyed.
class [[nodiscard]] TzelIntfFastCountingSection {
 public:
  explicit TzelIntfFastCountingSection(TzelFastCountingSection& section) : FSection(section) {
    FSection.Enter();
  }
  TzelIntfFastCountingSection(const TzelIntfFastCountingSection&) = delete;
  TzelIntfFastCountingSection& operator=(const TzelIntfFastCountingSection&) = delete;
  ~TzelIntfFastCountingSection() { FSection.Leave(); }

 private:
  TzelFastCountingSection& FSection;
};

}  // namespace orv
