#include "monitors/language/brands/query_log.h"

#include "monitors/language/brands/reply_text.h"

namespace vlm {

StatusRequestLog::StatusRequestLog(TLog& log) : FLog(log), FScope(log, "StatusRequest") {
  FLog.LogText("StatusRequest begin");
}

void StatusRequestLog::AfterSend(bool success, uint32_t) {
  if (success) FLog.LogText("Command Sent To Printer");
}

void StatusRequestLog::AfterRead(bool success, std::string_view reply, size_t) {
  FLog.LogBool("Read status response from port", success);
  FLog.LogString("Read Data", UpToZero(reply));
}

void StatusRequestLog::AfterSecondRead(bool success) {
  FLog.LogText("Second Read From Printer");
  if (!success) FLog.LogText("Second Read From Printer failed");
}

void StatusRequestLog::NothingRead() {
  FLog.LogText("Read From Printer Failed");
}

}  // namespace vlm
