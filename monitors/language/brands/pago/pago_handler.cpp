#include "monitors/language/brands/pago/pago_handler.h"

#include "base/one_of.h"

namespace vlm {
namespace {

constexpr std::string_view kSwitchOn = "STA ON\r\n";
constexpr size_t kLineSize = 19;

// Returns the status code for an expected reply. Status programs know two sets of codes, and the
// other one is for unexpected replies.
int32_t AskedStatus(char letter, int32_t number) {
  constexpr std::pair<int32_t, int32_t> kSpecial[] = {{0, 32764},  {-12, 32759}, {-11, 32760},
                                                      {-3, 32761}, {-2, 32762},  {-1, 32763}};
  if (letter != 'E')
    return letter == 'I' ? 32765 : letter == 'R' ? 32766 : letter == 'P' ? 32767 : NoAnswer;
  for (const auto& [special, status] : kSpecial)
    if (number == special) return status;
  return number;
}

// Returns the status code for a reply that arrived unexpectedly during a job.
int32_t UnaskedStatus(char letter, int32_t number) {
  return letter == 'E' && number != 0 ? number : 4096 + static_cast<uint8_t>(letter);
}

}  // namespace

bool TPagoPrinterHandlerClass::GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record,
                                                    TwoWayProtocolCode code, int) {
  if (code != kCodePago) return NoStatus(status);
  if (RefusesPort(status, record)) return true;
  const auto line = ReadStatusLine();
  FLog.LogText(line.value_or("No status recieved from printer "));
  DecodeLine(line, AskedStatus);
  status = FLastStatus;
  record.StatusWords[0] = static_cast<int16_t>(status);
  return true;
}

void TPagoPrinterHandlerClass::GetSmallStatusFromPrinter(PrinterStatusRecord& record,
                                                         TwoWayProtocolCode code,
                                                         HandlerActivity& activity, int event,
                                                         bool& more) {
  if (IsReportOrJobEnd(event)) return;
  if (event == JobHeader) SendCommand(kSwitchOn);
  if (code != kCodePago) return;
  int32_t status = Ready;
  GetStatusFromPrinter(status, record, code, 2);
  const bool stops = base::IsOneOf(status, 80, 100, 200, 1022, 1203, 4165);
  if (stops) activity = HandlerActivity::PrinterInError;
  record.Status = status;
  Gate(!stops, more);
}

void TPagoPrinterHandlerClass::ParseStatusReply(std::string_view reply,
                                                PrinterStatusRecord& record) {
  if (FProtocolCode != kCodePago) return record.SetStatus(NoAnswer);
  DecodeLine(TakeLine(reply), UnaskedStatus);
  record.SetStatus(FLastStatus);
}

std::optional<std::string> TPagoPrinterHandlerClass::ReadStatusLine() {
  constexpr uint32_t kForgetTime = 60000;  // the printer may have been switched off since then
  if (!FSwitchedOn ||
      (FActivity == HandlerActivity::QueryingStatus && Since(*FSwitchedOn) > kForgetTime)) {
    SendCommand(kSwitchOn);
    FSwitchedOn = System().GetTickCount();
  }
  std::optional<std::string> line;
  Ask({.Collects = false,
       .TimeLimit = 250,
       .Capacity = 256,
       .Pause = [](int, bool) { return 10; },
       .IsComplete = [&](std::string_view bytes) { return (line = TakeLine(bytes)).has_value(); }});
  return line;
}

std::optional<std::string> TPagoPrinterHandlerClass::TakeLine(std::string_view bytes) {
  FUnread += bytes;
  if (FUnread.size() < kLineSize) return std::nullopt;
  const size_t last = FUnread.size() - kLineSize, at = FUnread.rfind("STA ", last);
  std::optional<std::string> line;
  if (at != FUnread.npos) line = FUnread.substr(at, kLineSize);
  FUnread.erase(0, last + 1);
  return line;
}

void TPagoPrinterHandlerClass::DecodeLine(const std::optional<std::string>& line,
                                          int32_t (*decode)(char, int32_t)) {
  if (!line) return FLog.LogValue("Status (still last available): ", FLastStatus);
  const char letter = (*line)[4];
  FLastStatus = decode(letter, LeadingNumber(line->substr(6, 4)));
  if (FLastStatus == NoAnswer) FLog.LogText("Status NOT CORRECT!");
  FLog.LogText(letter == 'E' ? "Status error acknowledged " : "Status acknowledged ");
  FLog.LogValue("Status: ", FLastStatus);
}

}  // namespace vlm
