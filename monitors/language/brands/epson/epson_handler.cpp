#include "monitors/language/brands/epson/epson_handler.h"

#include "base/one_of.h"
#include "monitors/language/brands/status_list.h"

namespace vlm {
namespace {

constexpr size_t kShortestReply = 88;

// The names of the errors. Their codes are consecutive.
constexpr std::string_view kErrors[] = {"NE", "FE", "NI", "CO", "IE", "SJ", "SN", "MF", "SS",
                                        "ST", "SR", "CI", "MN", "CM", "SE", "LT", "CS", "CF"};
constexpr std::string_view kStates[] = {"ER", "SP", "PR", "WT", "IL", "PS", "CL", "FC", "OF", "UP"};
constexpr std::string_view kLevels[] = {"RH", "RM", "RL", "RN", "RR", "NA"};
constexpr std::string_view kWarnings[] = {"IC1", "IM1", "IY1", "IK1", "MNF", "NCR", "NSU", "WSC"};
constexpr int kFirstError = 1, kFatalError = 2, kLastError = 18, kFirstState = 1001,
              kLastState = 1010, kFirstInk = 10000, kFirstBox = 10010, kFirstWarning = 11000;

// Returns the status code for a name in the table, or 0.
int16_t LookupEpsonCode(std::string_view name, std::span<const std::string_view> table, int first) {
  const auto found = std::ranges::find(table, name);
  return static_cast<int16_t>(found == table.end() ? 0 : first + (found - table.begin()));
}

std::string_view ExtractEpsonField(std::string_view reply, const std::string& key) {
  const std::string_view rest = TextAfter(reply, kStx + key);
  return rest.substr(0, rest.find(kEtx));
}

void DecodeLevels(std::string_view reply, PrinterStatusRecord& record) {
  size_t word = kFirstLevelWord;
  for (const size_t at : {3, 6, 9, 0})
    record.StatusWords[word++] =
        LookupEpsonCode(Slice(ExtractEpsonField(reply, "IQ,"), at, 2), kLevels, kFirstInk);
  record.StatusWords[word] =
      LookupEpsonCode(Slice(ExtractEpsonField(reply, "MN,"), 0, 2), kLevels, kFirstBox);
}

void DecodeConditions(std::string_view reply, PrinterStatusRecord& record) {
  StatusList list(record);
  const auto add = [&](int code) {
    if (code != 0) list.Add(code);
  };
  const std::string_view error = ExtractEpsonField(reply, "^S(SEA,E,");
  if (error == "NE") {
    add(LookupEpsonCode(ExtractEpsonField(reply, "^S(SMA,S,"), kStates, kFirstState));
  } else if (error == "FE") {
    list.Add(kFatalError);
    list.Add(LeadingNumber(ExtractEpsonField(reply, "^S(SEA,F,"), 16));
  } else {
    add(LookupEpsonCode(error, kErrors, kFirstError));
  }
  const std::string_view warning = ExtractEpsonField(reply, "WN,");
  add(LookupEpsonCode(warning == "WNC" ? "NCR" : warning, kWarnings, kFirstWarning));
}

}  // namespace

bool TEpsonPrinterHandlerClass::GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record,
                                                     TwoWayProtocolCode code, int) {
  return code == kCodeEpson ? GetStatusFromEpson(status, record) : NoStatus(status);
}

void TEpsonPrinterHandlerClass::GetSmallStatusFromPrinter(PrinterStatusRecord& record,
                                                          TwoWayProtocolCode code,
                                                          HandlerActivity& activity, int event,
                                                          bool& more) {
  constexpr uint32_t kCalmTime = 60000;
  if (event == ReportRequest || code != kCodeEpson) return;
  if (FIsCalm && FLastQuery && Since(*FLastQuery) <= kCalmTime) return;
  int32_t status = Ready;
  GetStatusFromEpson(status, record);
  FLastQuery = System().GetTickCount();
  const bool isError = (status >= kFirstError && status <= kLastError) || status == kFirstState;
  const bool holds = isError || base::IsOneOf(status, 1006, 1007);  // paused or cleaning
  if (isError) activity = HandlerActivity::PrinterInError;
  if (holds || (status > kFirstState && status <= kLastState)) FIsCalm = !holds;
  record.Status = status;
  Gate(!holds, more);
}

bool TEpsonPrinterHandlerClass::GetStatusFromEpson(int32_t& status, PrinterStatusRecord& record) {
  if (RefusesPort(status, record)) return true;
  const auto reply = StatusRequest(
      {.Command = "~H(SEA,E\r\n~H(SEA,F\r\n~H(SMA,S\r\n~H(SPB,F\r\n~H(QIQ\r\n~H(QMN\r\n~H(QWN\r\n",
       .Passes = 10,
       .Pause = [](int pass, bool) { return pass == 1 ? 200 : 125 * (pass - 1); },
       .IsComplete =
           [](std::string_view text) {
             return text.size() >= kShortestReply || CountFrames(text) > 5;
           }});
  if (!reply || reply->size() < kShortestReply) {
    FLog.LogText("Status Request Failed");
    return NoReply(status);
  }
  DecodeLevels(*reply, record);
  DecodeConditions(*reply, record);
  status = record.StatusWords[0];
  return true;
}

}  // namespace vlm
