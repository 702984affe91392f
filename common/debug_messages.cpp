#include "common/debug_messages.h"

#include <utility>

namespace orv {

TzelDebugMsgCollector* zelDebugMsgCollector = nullptr;

void TzelDebugMsgCollector::SetOnDebugMsgCollector(TzelDebugMsgCollectorEvent handler) {
  const std::lock_guard guard(FLock);
  FOnDebugMsgCollector = std::move(handler);
}

void TzelDebugMsgCollector::DebugMsg(const void* sender, const QString& message,
                                     int32_t errorNumber) {
  const std::lock_guard guard(FLock);
  // Calls a copy, because the handler may remove itself.
  if (const auto handler = FOnDebugMsgCollector) handler(sender, message, errorNumber);
}

}  // namespace orv
