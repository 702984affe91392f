// Tests jobs with ports and printers that cause problems.
#include "monitors/language/brands/exception.h"
#include "monitors/language/tests/installed_port.h"

namespace vlm::testing {
namespace {

using namespace platform;
using monitors::testing::JobHeaderMarker;
using monitors::testing::kJobEndMarker;
using monitors::testing::LabelMarker;

struct Jobs : InstalledPort {
  using InstalledPort::InstalledPort;

  // Offers the data again and again, as the spooler does, until all of it is taken or a call fails.
  static bool Write(TPortHandlerClass& job, std::string_view data) {
    for (size_t taken = 0; !data.empty(); data.remove_prefix(taken))
      if (!job.WritePortData(data, taken)) return false;
    return true;
  }
  size_t CountRequests() const {
    size_t count = 0;
    for (size_t at = 0; (at = FPrinter->Received.find("\x1bs\r\n", at)) != std::string::npos; ++at)
      ++count;
    return count;
  }
};

TEST_F(Jobs, GoOnOrWaitAsThePrinterSays) {
  const struct {
    const char* Reply;
    int Status;
    bool GoesOn;
  } cases[] = {
      {"Y-------N", 0, true},    {"Y-------Y", -3, true},   {"N--------", 1, true},
      {"YB------Y", 'B', false}, {"NA-------", 'A', false}, {"Y-------", -1, false},
  };
  for (const auto& [reply, status, goesOn] : cases) {
    FPrinter->Answer = [&](std::string_view data) { return data == "\x1bs\r\n" ? reply : ""; };
    FPrinter->Received.clear();
    TPortHandlerClass& job = StartJob();
    const std::string data = JobHeaderMarker() + "label";
    size_t taken = 0;
    EXPECT_EQ(job.WritePortData(data, taken), goesOn) << reply;
    EXPECT_EQ(taken, data.size() - 5);
    // The job has kept its position, and continues when the printer is ready.
    FPrinter->Answer = [](std::string_view data) { return data == "\x1bs\r\n" ? "Y-------N" : ""; };
    EXPECT_TRUE(Write(job, "label"));
    EXPECT_TRUE(job.EndDocument());
    EXPECT_TRUE(FPrinter->Received.ends_with("\x1bs\r\nlabel")) << reply;

    FPrinter->Answer = [&](std::string_view) { return reply; };
    PrinterStatusRecord record;
    Ask(u"VLMGetStatusORV").copy(reinterpret_cast<char*>(&record), sizeof record);
    EXPECT_EQ(record.Status, status) << reply;
  }
}

TEST_F(Jobs, AskAgainWhenPrinterAnswersTooLittle) {
  TPortHandlerClass& job = StartJob();
  FPrinter->Answer = [](std::string_view) { return "Y"; };
  EXPECT_FALSE(Write(job, JobHeaderMarker()));
  EXPECT_EQ(CountRequests(), 5u);
  EXPECT_LE(FPrinter->Time, 5000u);
  EXPECT_FALSE(job.EndDocument());
}

TEST_F(Jobs, UnderstandRepliesInPiecesAndBehindLateOnes) {
  FPrinter->Answer = [](std::string_view) { return "Y-------N\r\n"; };
  for (const uint32_t piece : {4, 100}) {
    FPrinter->MostRead = piece;
    FPrinter->Reply = piece == 100 ? "NP------N\r\n" : "";
    FPrinter->Received.clear();
    TPortHandlerClass& job = StartJob();
    EXPECT_TRUE(Write(job, JobHeaderMarker()));
    EXPECT_EQ(CountRequests(), 1u);
    EXPECT_TRUE(job.EndDocument());
  }
}

TEST_F(Jobs, HearWhatASlowOrRestartedPrinterSaysNow) {
  std::string status = "Y-------N";
  std::deque<std::pair<uint32_t, std::string>> due;
  FPrinter->Answer = [&](std::string_view data) {
    if (data == "\x1bs\r\n") due.emplace_back(FPrinter->Time + 300, status);
    return "";
  };
  FPrinter->BeforeRead = [&] {
    for (; !due.empty() && due.front().first <= FPrinter->Time; due.pop_front())
      FPrinter->Reply += due.front().second;
  };
  TPortHandlerClass& job = StartJob();
  EXPECT_TRUE(Write(job, JobHeaderMarker() + "label"));
  FPrinter->Sleep(1000);
  status = "NP------N";
  EXPECT_FALSE(Write(job, LabelMarker(1, 1) + "label"));

  FPrinter->Sleep(1000);
  FPrinter->Reply = "Y---";  // the last reply before the printer was switched off
  EXPECT_FALSE(Write(job, "label"));
  FPrinter->Sleep(1000);
  status = "Y-------N";
  EXPECT_TRUE(Write(job, "label"));
  EXPECT_TRUE(job.EndDocument());
}

TEST_F(Jobs, LoseNothingWhenThePortFails) {
  TPortHandlerClass& job = StartJob();
  const std::string data = "0123456789";
  size_t taken = 0;
  FPrinter->Writes = {{4}, {0}, {3}};
  EXPECT_TRUE(job.WritePortData(data, taken));
  EXPECT_EQ(taken, 10u);
  EXPECT_EQ(FPrinter->Time, 10u);  // there is a pause only after a write that took nothing

  // When the port takes no data, the rest stays with the spooler, which offers it again.
  FPrinter->Writes.assign(10, {0});
  EXPECT_TRUE(job.WritePortData(data, taken));
  EXPECT_EQ(taken, 0u);

  // Single write errors are hidden from the spooler. It gets an error only when they continue.
  FPrinter->Writes.assign(11, {0, ERROR_GEN_FAILURE});
  for (int i = 0; i < 10; ++i) EXPECT_TRUE(job.WritePortData(data, taken));
  EXPECT_FALSE(job.WritePortData(data, taken));
  EXPECT_EQ(GetLastError(), ERROR_WRITE_FAULT);
  EXPECT_EQ(taken, 0u);
  EXPECT_TRUE(Write(job, data));
  EXPECT_TRUE(job.EndDocument());
  EXPECT_EQ(FPrinter->Received, data + data);
}

TEST_F(Jobs, SendWhatTheyHeldBackAtTheEnd) {
  TPortHandlerClass& job = StartJob();
  EXPECT_TRUE(Write(job, kJobEndMarker + "data\x1b"));
  EXPECT_EQ(FPrinter->Received, "data");
  EXPECT_TRUE(job.EndDocument());
  EXPECT_EQ(FPrinter->Received, "data\x1b");

  // When the last bytes of a job cannot be sent, the job does not count as printed.
  StartJob();
  EXPECT_TRUE(Write(job, kJobEndMarker + "data\x1b"));
  FPrinter->Writes = {{0, ERROR_CONNECTION_ABORTED}};
  EXPECT_FALSE(job.EndDocument());
  EXPECT_EQ(GetLastError(), ERROR_WRITE_FAULT);
}

TEST_F(Jobs, WaitForStatusQueryAndThenGiveUp) {
  Port& port = FPort.GetPort();
  auto* const handler = FPort.FindOrCreateHandler(kCodeOrv, MonitorPortRecord::Purpose::Job);
  port.ExchangeState = PortExchangeState::StatusQuery;
  EXPECT_FALSE(handler->StartDocument(u"Labels", 1, 1, nullptr));
  EXPECT_EQ(GetLastError(), ERROR_BUSY);
  EXPECT_EQ(FPrinter->Time, 1010u);
  EXPECT_EQ(port.ExchangeState, PortExchangeState::StatusQuery);
  port.ExchangeState = PortExchangeState::Idle;

  FPrinter->StartError = ERROR_CONNECTION_REFUSED;
  EXPECT_FALSE(handler->StartDocument(u"Labels", 1, 1, nullptr));
  EXPECT_EQ(GetLastError(), ERROR_CONNECTION_REFUSED);
  EXPECT_EQ(port.ExchangeState, PortExchangeState::Idle);
}

// All jobs of a printer share a handler, even if their headers name other protocols or other
// callers ask for the status.
TEST_F(Jobs, OfOnePrinterGoThroughOneHandler) {
  FPrinter->Answer = [](std::string_view) { return "Y-------N"; };
  TPortHandlerClass* const first = &StartJob();
  first->EndDocument();
  for (int i = 0; i < 200; ++i) {
    EXPECT_EQ(&StartJob(), first);
    EXPECT_TRUE(Write(*first, JobHeaderMarker({.Protocol = "SATENH"})));
    EXPECT_TRUE(first->EndDocument());
    EXPECT_EQ(Ask(u"VLMGetStatus").size(), 838u);
  }
  // A port has at most 128 handlers.
  const auto find = [&](int code) {
    return FPort.FindOrCreateHandler(code, MonitorPortRecord::Purpose::Job);
  };
  for (int code = 1000; code < 1126; ++code) EXPECT_TRUE(find(code));
  EXPECT_FALSE(find(2000));
  EXPECT_EQ(find(kCodeOrv), first);
}

struct JobsOnOtherPorts : Jobs {
  JobsOnOtherPorts() : Jobs(u"FILE:") {}
};

TEST_F(JobsOnOtherPorts, AreNotAskedForStatusButTimeToSettle) {
  TPortHandlerClass& job = StartJob();
  EXPECT_EQ(FPrinter->TimeOuts.WriteTotalTimeoutConstant, 1000u);
  const std::string picture = "\x1b:\x1bt\x1b\x63", pictureEnd = "\x1b\x65nd-of-data";
  EXPECT_TRUE(Write(job, JobHeaderMarker() + picture + pictureEnd + "a\x1btb" + LabelMarker(1, 5)));
  EXPECT_EQ(FPrinter->Received, picture + pictureEnd + "a\x1btb");
  EXPECT_EQ(FPrinter->Time, 1000u);
  // When a picture has no end, it ends with its label.
  EXPECT_TRUE(Write(job, picture + LabelMarker(1, 5) + "\x1btb"));
  EXPECT_EQ(FPrinter->Time, 2000u);
  EXPECT_TRUE(job.EndDocument());
  EXPECT_EQ(FPrinter->Time, 2500u);
}

// A handler with a port that only accepts whole blocks, and with a printer that expects its data in
// packets.
class BlockHandler final : public TPortHandlerClass {
 public:
  explicit BlockHandler(Port& port) : TPortHandlerClass(port, 0) {}
  bool HasPackets = false;
  bool Throws = false;

 private:
  std::optional<HookResult> OnCallFunction(const HookAction&) override {
    if (std::exchange(Throws, false)) RaiseError("no answer");
    return std::nullopt;
  }
  bool IsPortSupported(TwoWayProtocolCode) const override { return false; }
  bool GetStatusFromPrinter(int32_t&, PrinterStatusRecord&, TwoWayProtocolCode, int) override {
    return false;
  }
  void GetSmallStatusFromPrinter(PrinterStatusRecord&, TwoWayProtocolCode, HandlerActivity&, int,
                                 bool&) override {}
  size_t GetBlockSize() const override { return HasPackets ? 0 : 4; }
  std::string_view FilterOutput(std::string_view data, size_t& taken) override {
    if (!HasPackets) return TPortHandlerClass::FilterOutput(data, taken);
    taken = std::min<size_t>(data.size(), 3);
    FPacket = '(' + std::string(data.substr(0, taken)) + ')';
    return FPacket;
  }
  std::string FPacket;
};

TEST_F(Jobs, KeepBlocksAndPacketsWholeWhenThePortFails) {
  BlockHandler handler(FPort.GetPort());
  for (const bool hasPackets : {false, true}) {
    handler.HasPackets = hasPackets;
    FPrinter->Received.clear();
    FPrinter->Writes = {{1}, {0, ERROR_GEN_FAILURE}, {2}, {0, ERROR_GEN_FAILURE}};
    EXPECT_TRUE(handler.StartDocument(u"Labels", 1, 1, nullptr));
    EXPECT_TRUE(Write(handler, "abcdef"));
    EXPECT_TRUE(Write(handler, "ghij"));
    EXPECT_LE(FPrinter->Received.size(), hasPackets ? 20u : 8u);
    EXPECT_TRUE(handler.EndDocument());
    EXPECT_EQ(FPrinter->Received, hasPackets ? "(abc)(def)(ghi)(j)" : "abcdefghij");
  }
}

TEST_F(Jobs, DoubleNothingWhenHandlerThrows) {
  BlockHandler handler(FPort.GetPort());
  handler.Throws = true;
  EXPECT_TRUE(handler.StartDocument(u"Labels", 1, 1, nullptr));
  const std::string data = kJobEndMarker + "data" + LabelMarker(1, 1);
  size_t taken = 0;
  EXPECT_FALSE(handler.WritePortData(data, taken));
  EXPECT_EQ(taken, data.size());
  EXPECT_TRUE(Write(handler, "more"));
  EXPECT_TRUE(handler.EndDocument());
  EXPECT_EQ(FPrinter->Received, "datamore");
}

}  // namespace
}  // namespace vlm::testing
