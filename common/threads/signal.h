// A signal that wakes one waiting thread and is then off again. An event loop can wait for it too.
#pragma once

#include <QString>
#include <chrono>
#include <optional>

#include "zelcommon_export.h"

namespace orv {

class TzelSignal;

namespace TzelUtils {

// The signal of that name, which every program and account that reaches the root folder shares.
// Returns nullopt when it cannot be created.
ZELCOMMON_EXPORT std::optional<TzelSignal> CreateSecEvent(const QString& name);

}  // namespace TzelUtils

class ZELCOMMON_EXPORT TzelSignal {
 public:
  // Throws std::system_error when the system has no file descriptors left.
  TzelSignal();
  TzelSignal(TzelSignal&& other) noexcept;
  TzelSignal& operator=(TzelSignal&& other) noexcept;
  ~TzelSignal();

  void Set();
  // Returns whether the signal was on, and switches it off.
  bool TryTake();
  bool Wait(std::chrono::milliseconds longest);

  // Returns the file descriptor, which is readable while the signal is on.
  int Descriptor() const { return FDescriptor; }

 private:
  friend std::optional<TzelSignal> TzelUtils::CreateSecEvent(const QString& name);
  explicit TzelSignal(int descriptor) : FDescriptor(descriptor) {}

  bool WaitUntilReadable(int milliseconds) const;

  int FDescriptor;
};

}  // namespace orv
