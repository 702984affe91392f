// Sends data to a COT printer in windows with handshakes, and recovers after errors.
#include <algorithm>
#include <utility>
#include "monitors/language/brands/cot/cot_handler.h"
#include "monitors/language/brands/reply_transaction.h"

namespace vlm {
namespace {

constexpr size_t kPacketHead = 6;

std::string Packet(std::string_view payload) {
  return ("\001D" + LittleEndian(static_cast<uint32_t>(payload.size()))).append(payload);
}

bool IsError(int32_t status) {
  return status >= 1 && status < 2000;
}

}  // namespace

bool TCOTPrinterHandlerClass::Transmit(std::string_view bytes) {
  FTalk.WindowFill += bytes.size();
  FTalk.IsConnected = SendAll(bytes);
  FTalk.WasOffline |= !FTalk.IsConnected;
  return FTalk.IsConnected;
}

bool TCOTPrinterHandlerClass::SendCotCommand(Command command, int32_t pageId) {
  switch (command) {
    case Command::Info:
      return Transmit("\005I");
    case Command::Status:
      return Transmit("\005S");
    case Command::BufferSize:
      return Transmit("\005B");
    case Command::BufferClear:
      return Transmit({&kCotEm, 1});
    case Command::Etb:
      return Transmit({&kCotEtb, 1});
    case Command::Etx:
      return Transmit({&kEtx, 1});
    case Command::PageNumber:
      return Transmit("\005P" + std::to_string(kCotPageOffset + pageId) + kCotEot);
    case Command::KeepAlive:
      return Transmit(Packet("~IGOFF;"));
  }
  return false;
}

// Returns the next packet. The window must have room for it.
std::string_view TCOTPrinterHandlerClass::MakePacket(std::string_view data, size_t& taken) {
  taken =
      std::min({data.size(), FTalk.WindowSize - FTalk.WindowFill, FTalk.WindowSize - kPacketHead});
  return FTalk.Packet = Packet(data.substr(0, taken));
}

void TCOTPrinterHandlerClass::ReadCotReplies() {
  constexpr uint32_t kKeepAliveTime = 5000;
  if (Since(FTalk.LastKeepAlive) > kKeepAliveTime) {
    FTalk.LastKeepAlive = System().GetTickCount();
    SendCotCommand(Command::KeepAlive);
  }
  char buffer[4096];
  size_t read = 0;
  ReadFromPrinter(buffer, read);
  CotReplyQueues& replies = FTalk.Replies;
  replies.Statuses.clear();
  FTalk.Reader.Read({buffer, read}, replies);
  for (const int32_t status : replies.Statuses) {
    FTalk.HasFailed |= IsError(status);
    FTalk.Status = status;
  }
  for (const int32_t id : std::exchange(replies.PrintedPages, {})) {
    const auto page = std::ranges::find(FTalk.Pages, id, &CotPageRecord::Id);
    if (FTalk.IsXpp2 && page != FTalk.Pages.end() && (*page)->HasEnded) FTalk.Pages.erase(page);
  }
  UpdateCotJobStatus();
}

void TCOTPrinterHandlerClass::UpdateCotJobStatus() {
  const char16_t* text = CotStatusText(FTalk.Status);
  if (text && !FTalk.IsConnected) text = u"Power or network is offline";
  if (!text || text == FTalk.StatusText) return;
  SetJobStatusText(FTalk.StatusText = text);
  ShowStatus(FTalk.Status);
}

bool TCOTPrinterHandlerClass::Await(const std::function<bool()>& hasCome) {
  for (const uint32_t start = System().GetTickCount();;) {
    ReadCotReplies();
    if (hasCome()) return true;
    if (!Pause(ReplyPause(Since(start)))) return false;
  }
}

bool TCOTPrinterHandlerClass::AwaitUnlessInterrupted(const std::function<bool()>& hasCome) {
  return Await([&] { return hasCome() || FTalk.IsInterrupted(); }) && hasCome() &&
         !FTalk.IsInterrupted();
}

// Closes a window. An answer counts if it arrived before an interruption.
bool TCOTPrinterHandlerClass::CloseWindow(Command command, int32_t pageId) {
  bool& answer = command == Command::Etx ? FTalk.Replies.Ack : FTalk.Replies.Etb;
  answer = false;
  if (FTalk.IsInterrupted() || !SendCotCommand(command, pageId)) return false;
  AwaitUnlessInterrupted([&] { return answer; });
  FTalk.WindowFill = 0;
  return answer;
}

bool TCOTPrinterHandlerClass::MakeRoom() {
  if (FTalk.WindowFill >= FTalk.WindowSize && !CloseWindow()) return false;
  return !FTalk.IsInterrupted();
}

bool TCOTPrinterHandlerClass::ClosePage(const Page& page) {
  if (FTalk.IsXpp2) return CloseWindow(Command::PageNumber, page->Id);
  if (!CloseWindow(Command::Etx)) return false;
  std::erase(FTalk.Pages, page);
  return true;
}

// Sends one packet of data and removes it from `rest`.
bool TCOTPrinterHandlerClass::SendPageChunk(std::string_view& rest) {
  size_t taken = 0;
  if (!MakeRoom() || !Transmit(MakePacket(rest, taken))) return false;
  rest.remove_prefix(taken);
  return true;
}

bool TCOTPrinterHandlerClass::Resend(std::string_view data) {
  while (!data.empty())
    if (!SendPageChunk(data)) return false;
  return true;
}

bool TCOTPrinterHandlerClass::ResendKeptPages() {
  FTalk.WindowFill = 0;
  if (!FTalk.Preamble && FTalk.LastPageId == 0 && FJob.BytesSent > 0) {
    BreakJob(u"The printer was interrupted, and the job has no pages to be sent again.");
    return false;
  }
  if (FTalk.Preamble && !Resend(*FTalk.Preamble)) return false;
  for (const Page& page : std::deque(FTalk.Pages)) {
    // Was printed in the meantime.
    if (std::ranges::find(FTalk.Pages, page) == FTalk.Pages.end()) continue;
    if (!Resend(page->Data)) return false;
    if (!(page->HasEnded ? ClosePage(page) : CloseWindow())) return false;
  }
  return true;
}

bool TCOTPrinterHandlerClass::AwaitPrinterAfterInterruption() {
  CotReplyQueues& replies = FTalk.Replies;
  if (FTalk.IsXpp2 && FTalk.HasFailed && !FTalk.WasOffline) {  // clears the printer's buffer
    replies.Em = false;
    SendCotCommand(Command::BufferClear);
    if (!Await([&] { return replies.Em || replies.Bel || FTalk.WasOffline; })) return false;
  }
  for (;;) {
    if (!Await([&] { return replies.Bel || (!FTalk.WasOffline && FTalk.Status == 0); }))
      return false;
    if (!replies.Bel) break;
    replies.Bel = FTalk.WasOffline = false;
    replies.Info.reset();
    SendCotCommand(Command::Info);
    if (!Await([&] { return replies.Info || replies.Bel || FTalk.WasOffline; })) return false;
  }
  FTalk.HasFailed = false;
  return true;
}

bool TCOTPrinterHandlerClass::Persist(const std::function<bool()>& step) {
  constexpr uint32_t kPause = 10;  // prevents a busy loop when the printer keeps failing
  while (!FJob.IsStopped) {
    if (!FTalk.IsInterrupted()) {
      if (step()) return true;
    } else if (Pause(kPause) && AwaitPrinterAfterInterruption()) {
      ResendKeptPages();
    }
  }
  return platform::Fail(platform::ERROR_WRITE_FAULT);
}

}  // namespace vlm
