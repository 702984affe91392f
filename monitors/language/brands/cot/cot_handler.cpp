#include "monitors/language/brands/cot/cot_handler.h"

#include <algorithm>

#include "platform/job_outcome.h"

namespace vlm {
namespace {

constexpr size_t kMostPages = 1024;

}  // namespace

bool TCOTPrinterHandlerClass::StartDocument(const char16_t* printerName, uint32_t jobId,
                                            uint32_t level, const platform::DOC_INFO_1* document) {
  if (!BrandHandler::StartDocument(printerName, jobId, level, document)) return false;
  if (Introduce()) return true;
  FJob.IsStopped = true;
  EndDocument();
  return platform::Fail(platform::ERROR_WRITE_FAULT);
}

// Waits for the BEL with which the printer begins. Then asks for its version, its status and the
// size of its buffer.
bool TCOTPrinterHandlerClass::Introduce() {
  // The smallest packet has seven bytes.
  constexpr int64_t kSmallestWindow = 7, kLargestWindow = 65536;
  constexpr uint32_t kStatusPause = 100;
  const platform::PrinterQuestion question;  // nothing of the job itself is sent yet
  CotReplyQueues& replies = FTalk.Replies;
  const auto await = [&](auto hasCome) {
    return Await([&] { return FTalk.WasOffline || hasCome(); }) && !FTalk.WasOffline;
  };
  FTalk.LastKeepAlive = System().GetTickCount();
  if (!await([&] { return replies.Bel; })) return false;
  if (!SendCotCommand(Command::Info) || !await([&] { return replies.Info.has_value(); }))
    return false;
  FTalk.IsXpp2 = replies.Info->SpeaksXpp2;
  do {
    if (!SendCotCommand(Command::Status) || !await([&] { return !replies.Statuses.empty(); }))
      return false;
  } while (FTalk.Status != 0 && Pause(kStatusPause));
  if (FJob.IsStopped || !SendCotCommand(Command::BufferSize) ||
      !await([&] { return replies.BufferSize.has_value(); }))
    return false;

  const int64_t window =
      std::min(int64_t{*replies.BufferSize} - *replies.BufferSize / 5, kLargestWindow);
  if (window < kSmallestWindow) {
    BreakJob(u"The printer has no room for data.");
    return false;
  }
  replies = {};
  FTalk.HasFailed = FTalk.Status > 0 && FTalk.HasFailed;
  FTalk.WindowSize = static_cast<size_t>(window);
  FTalk.WindowFill = 0;
  return true;
}

void TCOTPrinterHandlerClass::EndJob() {
  FTalk = {.Status = FTalk.Status};
}

bool TCOTPrinterHandlerClass::GetStatusFromPrinter(int32_t& status, PrinterStatusRecord&,
                                                   TwoWayProtocolCode, int) {
  status = FTalk.Status;
  return true;
}

void TCOTPrinterHandlerClass::GetSmallStatusFromPrinter(PrinterStatusRecord& record,
                                                        TwoWayProtocolCode, HandlerActivity&, int,
                                                        bool&) {
  record.Status = FTalk.Status;
}

std::optional<HookResult> TCOTPrinterHandlerClass::OnCallFunction(const HookAction& action) {
  if (action.Type == BrandReport) return EndPage() ? HookResult::Done : HookResult::Failed;
  if (action.Type != ReadRecord || action.IsRepeated) return std::nullopt;
  if (action.Argument == JobHeader && !FTalk.Preamble) FTalk.Preamble.emplace();
  if (action.Argument == LabelRecord) BeginPage();
  return std::nullopt;
}

void TCOTPrinterHandlerClass::BeginPage() {
  if (!FTalk.Pages.empty() && !FTalk.Pages.back()->HasEnded) return;  // the last page is still open
  FTalk.LastPageId = FTalk.LastPageId % static_cast<int32_t>(kMostPages) + 1;
  FTalk.Pages.push_back(std::make_shared<CotPageRecord>(CotPageRecord{FTalk.LastPageId}));
}

bool TCOTPrinterHandlerClass::EndPage() {
  if (!FTalk.IsXpp2) BeginPage();  // XPP1 ends pages without a number, so it needs no label record
  if (FTalk.Pages.empty() || FTalk.Pages.back()->HasEnded) return true;
  const Page page = FTalk.Pages.back();
  // The preamble counts as a page, too.
  if (!Persist([&] {
        return AwaitUnlessInterrupted([&] { return FTalk.Pages.size() + 1 < kMostPages; });
      }))
    return false;
  page->HasEnded = true;
  // After an interruption, the page is sent again together with its end.
  return ClosePage(page) || Persist([] { return true; });
}

std::string_view TCOTPrinterHandlerClass::FilterOutput(std::string_view data, size_t& taken) {
  taken = 0;
  ReadCotReplies();
  if (!Persist([&] { return MakeRoom(); })) return {};
  const std::string_view packet = MakePacket(data, taken);
  // With the protocol XPP1, a further page needs no label record.
  if (!FTalk.IsXpp2 && FTalk.LastPageId > 0) BeginPage();
  if (!FTalk.Pages.empty())
    FTalk.Pages.back()->Data += data.substr(0, taken);
  else if (FTalk.Preamble && FTalk.LastPageId == 0)
    *FTalk.Preamble += data.substr(0, taken);
  return packet;
}

// Sends a packet. If it fails, a copy is sent again when the printer is ready.
bool TCOTPrinterHandlerClass::SendToPrinter(std::string_view data, size_t& written, int, uint32_t) {
  written = data.size();
  return Transmit(data);
}

bool TCOTPrinterHandlerClass::FinishData() {
  const auto isConfirmed = [&] {
    return std::ranges::none_of(FTalk.Pages, &CotPageRecord::HasEnded);
  };
  // An error after the last page was confirmed does not concern this job.
  return HasPrinterConfirmedJob() ||
         Persist([&] { return AwaitUnlessInterrupted(isConfirmed) || HasPrinterConfirmedJob(); });
}

bool TCOTPrinterHandlerClass::HasPrinterConfirmedJob() const {
  return FTalk.LastPageId > 0 && FTalk.Pages.empty();
}

}  // namespace vlm
