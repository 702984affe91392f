#include "monitors/language/brands/datamax/datamax_handler.h"

#include "base/one_of.h"
#include "monitors/language/brands/status_list.h"

namespace vlm {
namespace {

// The positions of the status letters and their codes, the most important first.
struct Flag {
  size_t Position;
  int Code;
};
constexpr Flag kShortFlags[] = {{5, 1}, {1, 2}, {2, 3}, {3, 4}, {6, 5}, {0, 6}, {4, 7}};
constexpr Flag kLongFlags[] = {{10, 2},  {12, 10}, {13, 11}, {11, 9}, {1, 2}, {2, 3}, {9, 8},
                               {14, 12}, {3, 4},   {6, 5},   {0, 6},  {4, 7}, {5, 1}};

// Returns the last run of at least `least` of these letters, or an empty text.
std::string_view LastRun(std::string_view text, std::string_view letters, size_t least) {
  while (!text.empty()) {
    text = text.substr(0, text.find_last_of(letters) + 1);
    const size_t start = text.find_last_not_of(letters) + 1;
    if (text.size() - start >= least) return text.substr(start);
    text = text.substr(0, start);
  }
  return {};
}

int32_t Decode(std::string_view row, std::span<const Flag> flags, PrinterStatusRecord& record) {
  if (row.empty()) {
    platform::SetLastError(platform::ERROR_READ_FAULT);
    return NoAnswer;
  }
  record.StatusWords[0] = Ready;
  StatusList list(record);
  for (const Flag& flag : flags)
    if (row[flag.Position] == 'Y') list.Add(flag.Code);
  return record.StatusWords[0];
}

int32_t ParseDatamaxStatus(std::string_view text, PrinterStatusRecord& record) {
  constexpr size_t kSize = 8;
  const std::string_view run = LastRun(text, "YN", kSize);
  return Decode(run.empty() ? run : run.substr(run.size() - kSize), kShortFlags, record);
}

int32_t ParseDatamaxStatus2(std::string_view text, PrinterStatusRecord& record) {
  std::string row(LastRun(text, "YN:", 17));
  // Positions 1 and 10 report the same state, which is listed only once.
  if (!row.empty() && row[10] == 'Y') row[1] = 'N';
  return Decode(row, kLongFlags, record);
}

int32_t ParseStatus(std::string_view text, TwoWayProtocolCode code, PrinterStatusRecord& record) {
  return code == kCodeDmx2 ? ParseDatamaxStatus2(text, record) : ParseDatamaxStatus(text, record);
}

class DatamaxLog final : public QueryLog {
 public:
  explicit DatamaxLog(TLog& log) : FLog(log) {}
  void AfterSecondRead(bool success) override {
    if (success) FLog.LogText("Failed to Read from printer");  // this refers to the first attempt
  }

 private:
  TLog& FLog;
};

}  // namespace

bool TDatamaxPrinterHandlerClass::GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record,
                                                       TwoWayProtocolCode code, int) {
  return base::IsOneOf(code, kCodeDmx, kCodeDmx2) ? GetStatusFromDatamax(status, record, code)
                                                  : NoStatus(status);
}

void TDatamaxPrinterHandlerClass::GetSmallStatusFromPrinter(PrinterStatusRecord& record,
                                                            TwoWayProtocolCode code,
                                                            HandlerActivity& activity, int event,
                                                            bool&) {
  if (IsReportOrJobEnd(event) || !base::IsOneOf(code, kCodeDmx, kCodeDmx2)) return;
  int32_t status = Ready;
  PrinterStatusRecord unused;
  GetStatusFromDatamax(status, unused, code);
  if (base::IsOneOf(status, 2, 3)) activity = HandlerActivity::PrinterInError;
  record.Status = status;
}

void TDatamaxPrinterHandlerClass::ParseStatusReply(std::string_view reply,
                                                   PrinterStatusRecord& record) {
  record.Status = ParseStatus(reply, FProtocolCode, record);
}

bool TDatamaxPrinterHandlerClass::GetStatusFromDatamax(int32_t& status, PrinterStatusRecord& record,
                                                       TwoWayProtocolCode code) {
  if (RefusesPort(status, record)) return true;
  const auto reply = ReadDatamaxReply(code == kCodeDmx ? "\001A\r\n" : "\001a\r\n");
  if (!reply) return NoReply(status);
  status = ParseStatus(*reply, code, record);
  return true;
}

std::optional<std::string> TDatamaxPrinterHandlerClass::ReadDatamaxReply(std::string_view command) {
  constexpr size_t kLongestReply = 128;
  DatamaxLog log(FLog);
  const auto reply = Ask({.Command = command, .Passes = 1}, log);
  return reply ? std::optional(reply->substr(0, kLongestReply)) : std::nullopt;
}

}  // namespace vlm
