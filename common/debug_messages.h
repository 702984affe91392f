// The one point through which every package reports a diagnostic message.
#pragma once

#include <QString>
#include <cstdint>
#include <functional>
#include <mutex>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelDebugMsgCollector {
 public:
  // `sender` only distinguishes the messages of different objects. It is never dereferenced.
  using TzelDebugMsgCollectorEvent =
      std::function<void(const void* sender, const QString& message, int32_t errorNumber)>;

  // The handler runs for one message at a time, on the thread that reports it. Without a handler,
  // messages are dropped.
  void SetOnDebugMsgCollector(TzelDebugMsgCollectorEvent handler);

  void DebugMsg(const void* sender, const QString& message, int32_t errorNumber = 0);

  // Holds back the messages of other threads for as long as the result lives.
  [[nodiscard]] std::unique_lock<std::recursive_mutex> Lock() { return std::unique_lock(FLock); }

 private:
  std::recursive_mutex FLock;
  TzelDebugMsgCollectorEvent FOnDebugMsgCollector;
};

// Null before StartCommon and after StopCommon.
ZELCOMMON_EXPORT extern TzelDebugMsgCollector* zelDebugMsgCollector;

}  // namespace orv
