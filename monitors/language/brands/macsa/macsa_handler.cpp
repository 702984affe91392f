#include "monitors/language/brands/macsa/macsa_handler.h"

#include <algorithm>
#include <utility>
#include "monitors/language/brands/macsa/macsa_messages.h"

namespace vlm {
namespace {

using namespace std::string_view_literals;
using Result = ReplyTransaction::Result;

constexpr int32_t kNoAnswerYet = 10001;
constexpr char kFileData = '\x81';

// Two complete messages that a job may contain.
constexpr std::string_view kStatusQuery = "\002\004p\001\0\0\003"sv, kFieldHead = "\002\004A\001";

size_t NextMessage(std::string_view data) {
  const size_t field = data.substr(0, data.size() - 1).find(kFieldHead);
  return std::min(data.substr(0, field).find(kStatusQuery), field);
}

}  // namespace

TParseHandlerMacsa::TParseHandlerMacsa()
    : THookParseHandler(
          {kJobHeader, kLabelRecord,
           WithAction(kBrandReport, EndsWithAction | Removed, ReadRecord, ReportRequest),
           WithAction(kJobEnd, EndsWithAction | Removed, ReadRecord, 4)}) {}

TMacsaPrinterHandlerClass::TMacsaPrinterHandlerClass(Port& port, TwoWayProtocolCode code)
    : BrandHandler(port, code) {
  FHookParser = std::make_unique<TParseHandlerMacsa>();
}

bool TMacsaPrinterHandlerClass::GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record,
                                                     TwoWayProtocolCode code, int) {
  if (code != kCodeMacsa || !AskStatus(record)) return false;
  status = record.StatusWords[0];
  return true;
}

void TMacsaPrinterHandlerClass::GetSmallStatusFromPrinter(PrinterStatusRecord& record,
                                                          TwoWayProtocolCode, HandlerActivity&, int,
                                                          bool&) {
  record.Status = FKeptStatus.Status;
  std::memcpy(record.StatusWords, FKeptStatus.StatusWords, sizeof record.StatusWords);
}

// Collects a whole label before sending it, because the header of a file contains its size.
bool TMacsaPrinterHandlerClass::SendToPrinter(std::string_view data, size_t& written,
                                              int idleRetries, uint32_t idleSleep) {
  if (!FLabel) return BrandHandler::SendToPrinter(data, written, idleRetries, idleSleep);
  *FLabel += data;
  written = data.size();
  return true;
}

std::optional<HookResult> TMacsaPrinterHandlerClass::OnCallFunction(const HookAction& action) {
  if (!DeliverLabel()) return HookResult::Failed;
  if (action.Argument == LabelRecord) FLabel.emplace();
  return std::nullopt;
}

bool TMacsaPrinterHandlerClass::DeliverLabel() {
  const std::string label = std::exchange(FLabel, std::nullopt).value_or("");
  if (label.empty()) return true;
  if (IsJobStopped()) return false;
  const bool printsFile = FHeaderOptions[0] == 1, holdsMessages = FHeaderOptions[1] & 2;
  if (holdsMessages ? PassMessages(label) : SendFile(label) && (!printsFile || SelectAndPrint()))
    return true;
  BreakJob(u"The coder did not take the label.");
  return platform::Fail(platform::ERROR_WRITE_FAULT);
}

bool TMacsaPrinterHandlerClass::AskStatus(PrinterStatusRecord& record) {
  FTransaction.SetRequest(MacsaMessage('p'));
  FTransaction.SetExpectedLength(53);
  const bool isAnswered = FTransaction.Step() == Result::Complete;
  FTransaction.Reset();
  if (isAnswered) MacsaStatusToRecord(FTransaction.GetReply(), record);
  return isAnswered;
}

bool TMacsaPrinterHandlerClass::SendFile(std::string_view file) {
  constexpr size_t kBlock = 2048;
  if (PrinterStatusRecord answer; AskStatus(answer))
    FKeptStatus = answer;
  else
    KeepStatus(kNoAnswerYet);
  const std::string header =
      LittleEndian(static_cast<uint32_t>(file.size())).append("\0\x0f\x0f\0"sv) +
      MacsaFileName(FDocumentName);
  if (!ExchangeForEcho('a', header)) return false;
  for (size_t at = 0; at < file.size(); at += kBlock)
    if (!ExchangeForResult(file.substr(at, kBlock), kFileData)) return false;
  return ExchangeForResult(MacsaMessage(kFileData, LittleEndian<uint32_t>(0)), kFileData) == 0;
}

bool TMacsaPrinterHandlerClass::SelectAndPrint() {
  constexpr uint16_t kPrinting = 0xFFF1, kAlarm = 0x0848;
  constexpr int32_t kAlarmStatus = 104;
  constexpr uint32_t kAlarmPause = 200;
  const std::string name = MacsaFileName(FDocumentName);
  const std::time_t now = std::time(nullptr);
  std::tm time{};
  localtime_r(&now, &time);
  if (!ExchangeForEcho('W', name) || !Exchange(MacsaClockMessage(time), "\002\0069\0\0\0\0\0"sv, 9))
    return false;
  for (;;) {
    const auto result = ExchangeForResult(MacsaMessage('-', std::string(12, '\0') + name), '-');
    if (result != kAlarm) return result == kPrinting;
    KeepStatus(kAlarmStatus);
    if (!Pause(kAlarmPause)) return false;
  }
}

bool TMacsaPrinterHandlerClass::PassMessages(std::string_view data) {
  for (size_t size = 0; !data.empty(); data.remove_prefix(size)) {
    if (const size_t next = NextMessage(data); next > 0) {
      size = std::min(next, data.size());
      if (!Transact(data.substr(0, size))) return false;
    } else if (data.starts_with(kStatusQuery)) {
      size = kStatusQuery.size();
      if (!EnsureFileIsSelected(kStatusQuery)) return false;
    } else {
      size = NumberAt<uint16_t>(data, 4) + 7;
      if (size > data.size() || !Exchange(data.substr(0, size), "\002\004A\001\001\0"sv, 8))
        return false;
    }
  }
  return true;
}

// Makes sure that the coder prints the right file. The answer to the query contains the name of its
// current file.
bool TMacsaPrinterHandlerClass::EnsureFileIsSelected(std::string_view query) {
  constexpr int kMostSelections = 3;
  const std::string name = MacsaFileName(FDocumentName);
  for (int selections = 0;; ++selections) {
    const auto answer = Exchange(query, query.substr(0, 4), 79);
    if (!answer) return false;
    if (Slice(*answer, 46).starts_with(name)) return true;
    if (selections == kMostSelections || !SelectAndPrint()) return false;
  }
}

bool TMacsaPrinterHandlerClass::Transact(std::string_view request) {
  FTransaction.SetRequest(std::string(request));
  const bool hasAnswer = FTransaction.IsReceiving();
  Result result = Result::Working;
  for (size_t sent = 0; result == Result::Working && Pause(0);) {
    result = hasAnswer ? FTransaction.Step() : FTransaction.StepSendOnly(sent);
    if (result != Result::Complete) KeepStatus(kNoAnswerYet);
  }
  FTransaction.Reset();
  return result == Result::Complete;
}

std::optional<std::string> TMacsaPrinterHandlerClass::Exchange(std::string_view request,
                                                               std::string_view head, size_t size) {
  FTransaction.SetExpectedFrame(std::string(head), {kEtx}, size);
  return Transact(request) ? std::optional<std::string>(FTransaction.GetFrame()) : std::nullopt;
}

bool TMacsaPrinterHandlerClass::ExchangeForEcho(char command, std::string_view body) {
  FTransaction.SetExpectedEnd(MacsaMessage(command));
  return Transact(MacsaMessage(command, body));
}

std::optional<uint16_t> TMacsaPrinterHandlerClass::ExchangeForResult(std::string_view request,
                                                                     char command) {
  const auto answer = Exchange(request, std::string{kStx, 6, command, '\0'}, 9);
  return answer ? std::optional(NumberAt<uint16_t>(*answer, 4)) : std::nullopt;
}

void TMacsaPrinterHandlerClass::KeepStatus(int32_t status) {
  FKeptStatus.SetStatus(status);
  ShowStatus(status);
}

}  // namespace vlm
