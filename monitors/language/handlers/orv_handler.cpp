#include "monitors/language/handlers/orv_handler.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "base/text.h"
#include "platform/printer_errors.h"
#include "platform/spooler.h"

namespace vlm {
namespace {

bool SpeaksOrv(TwoWayProtocolCode code) {
  return code == kCodeOrv || code == kCodeOrvApl;
}

// Returns the last complete reply, or nullopt. A slow printer may answer several requests at once,
// some printers end each reply with a line break, and one that was switched off may have sent only
// a part.
std::optional<std::string> LastReply(std::string received) {
  constexpr size_t kSize = 9;
  constexpr std::string_view kYesOrNo = "YN";
  std::erase_if(received, [](char c) { return c <= ' '; });
  std::optional<std::string> reply;
  for (size_t at = 0; at + kSize <= received.size();) {
    const std::string_view text = std::string_view(received).substr(at, kSize);
    const bool isWhole =
        text.find_first_of(kYesOrNo) == 0 && text.substr(2, 6).find_first_of(kYesOrNo) == text.npos;
    if (isWhole) reply = text;
    at += isWhole ? kSize : 1;
  }
  return reply;
}

}  // namespace

TOrvPrinterHandlerClass::TOrvPrinterHandlerClass(Port& port, TwoWayProtocolCode code)
    : TPortHandlerClass(port, code) {
  FHookParser = std::make_unique<TParseHandlerOrvHook>();
}

void TOrvPrinterHandlerClass::BeginJob() {
  FIsInPicture = false;
  FWaitReason.clear();
}

bool TOrvPrinterHandlerClass::GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record,
                                                   TwoWayProtocolCode code, int version) {
  if (!SpeaksOrv(code)) {
    status = NoAnswer;
    return false;
  }
  return version >= 2 && QueryOrvStatus(status, record);
}

void TOrvPrinterHandlerClass::GetSmallStatusFromPrinter(PrinterStatusRecord& record,
                                                        TwoWayProtocolCode code,
                                                        HandlerActivity& activity, int event,
                                                        bool&) {
  if (event == ReportRequest || event == kJobEndEvent || !SpeaksOrv(code)) return;
  int32_t status = Ready;
  QueryOrvStatus(status, record);
  record.Status = status;
  constexpr int32_t kPassing[] = {Ready, Offline, PortNotSupported, Printing};
  if (std::ranges::find(kPassing, status) != std::end(kPassing)) return TellWhyJobWaits({});
  activity = HandlerActivity::PrinterInError;
  const char* const error = platform::PrinterErrorText(status);
  TellWhyJobWaits(status == NoAnswer
                      ? u"The printer does not tell its status. Check the port and the model."
                  : error ? base::ToUtf16(error)
                          : u"The printer reports an error. See its display.");
}

void TOrvPrinterHandlerClass::TellWhyJobWaits(std::u16string_view reason) {
  if (reason != FWaitReason) SetJobStatusText(FWaitReason = reason);
}

// Handles a marker. If a picture has no end, it ends at the marker, because the driver writes
// markers only between pictures.
std::optional<HookResult> TOrvPrinterHandlerClass::OnCallFunction(const HookAction& action) {
  if (action.Type == ReadRecord) FIsInPicture = false;
  return std::nullopt;
}

bool TOrvPrinterHandlerClass::PrinterSpecificCommand(int type, int argument) {
  if (type == BinaryData)
    FIsInPicture = argument != 0;
  else if (type != TimedWait)
    return false;
  else if (!FIsInPicture)
    System().Sleep(argument);
  return true;
}

bool TOrvPrinterHandlerClass::QueryOrvStatus(int32_t& status, PrinterStatusRecord& record) {
  if (!IsPortSupported(FProtocolCode)) {
    record.SetStatus(status = PortNotSupported);
    return true;
  }
  const std::optional<std::string> reply = ExchangeOrvStatus();
  if (!reply) {
    status = NoAnswer;
    return false;
  }
  const char first = (*reply)[0], second = (*reply)[1], last = (*reply)[8];
  if (second != '-')
    status = static_cast<uint8_t>(second);
  else if (first != 'Y')
    status = Offline;
  else
    status = last == 'Y' ? Printing : Ready;
  record.SetStatus(status);
  return true;
}

std::optional<std::string> TOrvPrinterHandlerClass::ExchangeOrvStatus() {
  constexpr std::string_view kRequest = "\x1bs\r\n";
  constexpr int kTries = 5;
  constexpr uint32_t kLongest = 5000, kAnswerTime = 200, kLongestGap = 800, kLook = 20;
  std::vector<char> buffer(4096);
  size_t read = 0;
  // Late replies contain the status of an earlier request, so they are discarded.
  if (std::exchange(FHasLateReplies, false)) ReadFromPrinter(buffer, read);
  const uint32_t start = System().GetTickCount();
  const auto hasPassed = [&](uint32_t time, uint32_t since) {
    return System().GetTickCount() - since >= time;
  };
  for (int i = 0; i < kTries && !hasPassed(kLongest, start); ++i) {
    size_t written = 0;
    if (!SendToPrinter(kRequest, written)) continue;
    std::string received;
    uint32_t last = System().GetTickCount();
    while (!hasPassed(received.empty() ? kAnswerTime : kLongestGap, last)) {
      System().Sleep(kLook);
      if (!ReadFromPrinter(buffer, read) || read == 0) continue;
      received.append(buffer.data(), read);
      if (auto reply = LastReply(received)) return reply;
      if (hasPassed(kLongest, start)) break;
      last = System().GetTickCount();
    }
    FHasLateReplies = true;
  }
  platform::SetLastError(platform::ERROR_READ_FAULT);
  return std::nullopt;
}

}  // namespace vlm
