// COT printers: a job is a conversation. Its data goes out in packets, a window at a time, and each
// window and page ends with a handshake. A copy of every page is kept until the printer confirms
// it, and sent again after an error.
//
// The printer tells its protocol version: XPP1 confirms a page before it takes the next; XPP2 takes
// numbered pages and reports each when it is printed.
#pragma once

#include <deque>
#include "monitors/language/brands/brand_handler.h"
#include "monitors/language/brands/cot/cot_replies.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeCotXpp1 = 33, kCodeCotXpp2 = 34;

class TCOTPrinterHandlerClass final : public BrandHandler {
 public:
  using BrandHandler::BrandHandler;

  bool StartDocument(const char16_t* printerName, uint32_t jobId, uint32_t level,
                     const platform::DOC_INFO_1* document) override;
  bool SendToPrinter(std::string_view data, size_t& written, int, uint32_t) override;

 private:
  struct CotPageRecord {
    int32_t Id = 0;
    std::string Data;
    bool HasEnded = false;
  };
  // Shared, because the printer may confirm a page while it is being sent again.
  using Page = std::shared_ptr<CotPageRecord>;
  enum class Command { Info, Status, BufferSize, BufferClear, Etb, Etx, PageNumber, KeepAlive };

  bool IsPortSupported(TwoWayProtocolCode) const override { return true; }
  bool GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record, TwoWayProtocolCode code,
                            int version) override;
  void GetSmallStatusFromPrinter(PrinterStatusRecord& record, TwoWayProtocolCode code,
                                 HandlerActivity& activity, int event, bool& more) override;
  void BeginJob() override { FTalk = {}; }
  void EndJob() override;
  std::optional<HookResult> OnCallFunction(const HookAction& action) override;
  std::string_view FilterOutput(std::string_view data, size_t& taken) override;
  bool FinishData() override;
  bool HasPrinterConfirmedJob() const override;
  bool Introduce();
  void BeginPage();
  bool EndPage();

  // Defined in cot_conversation.cpp. Returns false if the printer was interrupted or the job was
  // stopped.
  bool Transmit(std::string_view bytes);
  bool SendCotCommand(Command command, int32_t pageId = 0);
  std::string_view MakePacket(std::string_view data, size_t& taken);
  void ReadCotReplies();
  void UpdateCotJobStatus();
  bool Await(const std::function<bool()>& hasCome);
  bool AwaitUnlessInterrupted(const std::function<bool()>& hasCome);
  bool CloseWindow(Command command = Command::Etb, int32_t pageId = 0);
  bool MakeRoom();
  bool ClosePage(const Page& page);
  bool SendPageChunk(std::string_view& rest);
  bool Resend(std::string_view data);
  bool ResendKeptPages();
  bool AwaitPrinterAfterInterruption();
  // Recovers from interruptions until the step succeeds. False only when the job was stopped.
  bool Persist(const std::function<bool()>& step);

  struct Conversation {
    CotReplyReader Reader;
    CotReplyQueues Replies;
    int32_t Status = 0;
    std::u16string StatusText;
    uint32_t LastKeepAlive = 0;
    bool IsXpp2 = false;
    bool IsConnected = true;
    bool HasFailed = false;   // the printer has reported an error, and discarded its data
    bool WasOffline = false;  // until the printer sends BEL again
    size_t WindowSize = 0, WindowFill = 0;
    std::string Packet;

    std::optional<std::string> Preamble;  // the data before the first page
    std::deque<Page> Pages;               // pages that the printer has not confirmed yet
    int32_t LastPageId = 0;

    bool IsInterrupted() const { return HasFailed || WasOffline || Replies.Bel; }
  };
  Conversation FTalk;
};

}  // namespace vlm
