#include "monitors/language/brands/reiner/reiner_handler.h"

#include "monitors/language/brands/status_list.h"

namespace vlm {

bool TReinerPrinterHandlerClass::GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record,
                                                      TwoWayProtocolCode code, int) {
  if (code != kCodeReiner) return NoStatus(status);
  bool isReady = true;
  return AskStatus("function(25,RMAPI_GetDeviceStatus,1,)", status, record, isReady);
}

void TReinerPrinterHandlerClass::GetSmallStatusFromPrinter(PrinterStatusRecord& record,
                                                           TwoWayProtocolCode code,
                                                           HandlerActivity&, int event,
                                                           bool& more) {
  if (event == ReportRequest || code != kCodeReiner) return;
  int32_t status = Ready;
  bool isReady = true;
  AskStatus("function(25,RMAPI_GetDeviceStatus,0,)", status, record, isReady);
  record.Status = status;
  Gate(isReady, more);
}

bool TReinerPrinterHandlerClass::AskStatus(std::string_view call, int32_t& status,
                                           PrinterStatusRecord& record, bool& isReady) {
  constexpr size_t kShortestReply = 20;
  constexpr int32_t kReady = 100;
  if (RefusesPort(status, record)) return true;
  const auto reply = StatusRequest({.Command = call, .Passes = 1});
  if (!reply || reply->size() < kShortestReply) {
    FLog.LogText("Status Request Failed");
    return NoReply(status);
  }
  isReady = NumberAt<int32_t>(*reply, 0) == kReady;
  status = record.StatusWords[0] = NumberAt<int16_t>(*reply, 0);
  record.StatusWords[1] = NumberAt<int16_t>(*reply, 4);
  record.StatusWords[kFirstLevelWord + 3] = NumberAt<int16_t>(*reply, 8);
  record.StatusWords[kFirstLevelWord + 4] = NumberAt<int16_t>(*reply, 12);
  return true;
}

}  // namespace vlm
