// Tests how the replies of printers are interpreted, for status requests and for jobs.
#include <cstring>
#include "monitors/language/brands/tests/brand_port.h"
#include "monitors/language/brands/tests/samples.h"
#include "platform/mapped_file.h"

namespace vlm::testing {
namespace {

enum Fate { GoesOn, Waits, Fails };

struct BrandStatus : BrandPort {
  void ConnectAnswering(TwoWayProtocolCode code, const std::string& reply,
                        const std::u16string& port = u"LAN1") {
    Connect(
        code, [=, this](std::string_view) { return FPort->Reply.clear(), reply; }, port);
  }
  Fate FateOfJob(bool waitsForPrinter = true) {
    EXPECT_TRUE(Start());
    const std::string job = Header(waitsForPrinter) + Label() + "label";
    std::string_view rest = job;
    bool hasFailed = false;
    for (size_t call = 0, taken = 0; call < 6 && !rest.empty(); ++call, rest.remove_prefix(taken))
      hasFailed |= !FHandler->WritePortData(rest, taken);
    return rest.empty() ? GoesOn : hasFailed ? Fails : Waits;
  }
  static std::vector<int> Words(const PrinterStatusRecord& record, size_t count, size_t from = 0) {
    std::vector<int> words;
    for (size_t i = from; i < from + count; ++i) words.push_back(record.StatusWords[i]);
    return words;
  }
};

TEST_F(BrandStatus, IsDecodedAndDecidesTheFateOfAJob) {
  const auto satoGt = [](const char* status) {
    return "\002" + std::string(12, '0') + status + "000000\003";
  };
  std::string many, allBytes;
  for (int i = 21; i < 60; ++i)
    many += std::to_string(i) + ",", allBytes += static_cast<char>(i + 20);
  const struct {
    TwoWayProtocolCode Code;
    std::string Reply;
    int32_t Status;
    Fate Job;
    std::vector<int> Words = {};
  } cases[] = {
      {18, "   S5001A01xM", 5001, Fails, {5001}},
      {18, "S5011A01xM", 5011, GoesOn},
      {18, "S5001A00xM", 0, GoesOn},
      {18, "nothing of the kind", -1, Fails},
      {14, "YNNYNNNNNN\r", 2, Fails, {2, 0}},
      {14, "YNNNNYNY\r", 1, GoesOn, {1, 6, 0}},
      {14, "YN", -1, GoesOn},
      {19, "NYNNNNNN:NYNYNNNN:NN", 2, Fails, {2, 10, 0}},
      {17, "Ink status : 100\r\n", 2, Fails},
      {17, "Ink status : 10 \r\n", 1, GoesOn},
      {32, EpsonReply("FE", "ER"), 2, Fails, {2, 26}},
      {32, EpsonReply("CO", "ER", "MNF"), 4, Fails, {4, 11004}},
      {32, EpsonReply("NE", "CL", "WNC"), 1007, Waits, {1007, 11005}},
      {32, "\002short\003", -1, GoesOn},
      {8, "00001000\r\n", 11, Fails},
      {9, "00000010", 129, Fails},
      {8, "\006", -1, GoesOn},
      {4, "pause:0 prstat:24 ", 16, Fails, {8, 16}},
      {4, "prstat:4 ", 4, Waits},
      {4, "prstat:0 ", 0, GoesOn, {-1}},
      {4, "what?", -1, Fails},
      {5, "prstat:1 ", 1, GoesOn},
      {3, "07,11\r\n", 7, Fails, {7, 11, 0}},
      {3, many, 21, GoesOn, {21, 22}},
      {6, "\022 \005", 5, GoesOn, {18, 5}},
      {6, "\037\031", 0xFFFF, Fails},
      {6, "\024", 18, GoesOn},
      {6, "\020\024", 20, GoesOn},
      {6, allBytes, 41, GoesOn},
      {13, ZplReply({7, 43}), 7, Fails, {7, 1, 0}},
      {48, "junk" + ZplReply({7}), 1, Waits},
      {13, "\002\003\002\003\002\003" + std::string(80, '1'), -1, GoesOn},
      {15, "07,84\r\n", 7, Fails, {7, 84, 0}},
      {15, many, 21, GoesOn},
      {22, KioskReply("00010005", "00000002"), 9, Fails, {9, 11, 19, 103, 0}},
      {22, KioskReply("00000000", "00000008"), 101, Waits},
      {22, KioskReply("FFFFFFFF", "FFFFFFFF"), 2, Fails},
      {25, "\032", 2, Fails, {2, 4}},
      {25, "\021", 1, Waits},
      {1, SatoReply('C'), 'C', Waits, {'C'}},
      {24, "\003xx" + SatoReply('b'), 'b', Fails},
      {2, "\00201A" + std::string(22, '0') + "\003", 'A', GoesOn},
      {1, "\002short\003", -1, Waits},
      {16, SatoReply('B'), 'B', Waits},
      {23, SatoReply('c'), 'c', Fails},
      {12, satoGt("32"), '3', Waits, {'3', '2'}},
      {12, satoGt("00"), '0', GoesOn},
      {12, satoGt("50"), '5', Fails},
      {28, PagoLine("E 0012"), 12, GoesOn},
      {28, PagoLine("E 0000"), 32764, GoesOn},
      {28, PagoLine("E -011"), 32760, GoesOn},
      {28, PagoLine("I") + PagoLine("E 0080"), 80, Fails},
      {36, Word(7, 4) + Word(8, 4) + std::string(12, '\0'), 7, Waits, {7, 8}},
      {36, std::string(19, 'd'), -1, GoesOn},
  };
  for (const auto& [code, reply, status, fate, words] : cases) {
    SCOPED_TRACE(std::to_string(code) + " " + ::testing::PrintToString(reply));
    ConnectAnswering(code, reply);
    const PrinterStatusRecord record = AskStatus();
    EXPECT_EQ(record.Status, status);
    EXPECT_EQ(Words(record, words.size()), words);
    // A long list must not overwrite the name.
    EXPECT_EQ(record.PrinterName, "Printer " + std::to_string(code));
    EXPECT_EQ(FateOfJob(), fate);
  }
}

TEST_F(BrandStatus, BringsLevelsAndCounts) {
  ConnectAnswering(32, EpsonReply("NE", "IL"));
  EXPECT_EQ(Words(AskStatus(), 5, 15), (std::vector{10001, 10002, 10005, 10000, 10013}));
  ConnectAnswering(13, ZplReply());
  EXPECT_EQ(+AskStatus().Labels, 42);
  ConnectAnswering(35, std::string(14, '\0') + Word(1, 4) + Word(2, 4) + std::string(8, '\0') +
                           Word(3, 4) + Word(4, 4) + Word(0x848) + std::string(14, '\0') +
                           Word(8, 4));
  const PrinterStatusRecord macsa = AskStatus();
  EXPECT_EQ(macsa.Status, 104);
  EXPECT_EQ(Words(macsa, 4, 16), (std::vector{2, 1, 3, 4}));
}

TEST_F(BrandStatus, IsNotAskedForOnPortsThatCannotCarryIt) {
  for (const auto& [code, port] :
       {std::pair{48, u"USB1"}, {8, u"USB1"}, {32, u"LPT1"}, {1, u"IP_1"}, {17, u"FILE:"}}) {
    ConnectAnswering(code, "", port);
    EXPECT_EQ(AskStatus().Status, -10) << code;
    EXPECT_TRUE(Print(Header() + Label() + "label" + kReport));
    EXPECT_EQ(FPort->Received, "label");
  }
}

TEST_F(BrandStatus, HoldsOnlyJobsThatAskForIt) {
  ConnectAnswering(13, ZplReply({7}));
  EXPECT_EQ(FateOfJob(false), GoesOn);
}

TEST_F(BrandStatus, OfABusySatoPrinterHoldsSynchronousJobs) {
  const auto slot =
      platform::SharedMemory::Create(u"VLM_PrinterStatus0", sizeof(PrinterStatusRecord));
  const PrinterStatusRecord record{.ReaderFlags = 1, .WidePrinterName = u"Printer 1"};
  std::memcpy(slot->Data(), &record, sizeof record);
  ConnectAnswering(1, SatoReply('G'));
  EXPECT_EQ(FateOfJob(), Waits);
}

TEST_F(BrandStatus, IsRememberedByPagoAndReiner) {
  Connect(28);
  FPort->Reply = "noise" + PagoLine("E 0012").substr(0, 9);
  EXPECT_EQ(AskStatus().Status, -1);
  FPort->Reply = PagoLine("E 0012").substr(9);
  EXPECT_EQ(AskStatus().Status, 12);
  FPort->Reply = PagoLine("R");  // read while the job is written
  EXPECT_TRUE(Print("label"));
  EXPECT_EQ(AskStatus().Status, 4178);
  EXPECT_EQ(FPort->Received, "STA ON\r\nlabel");

  ConnectAnswering(36, Word(100, 4) + std::string(16, '\0'));
  FPort->IsNextReadEmpty = true;
  EXPECT_EQ(AskStatus().Status, 100);
  EXPECT_EQ(AskStatus().Status, 100);
  EXPECT_EQ(FPort->Received, "function(25,RMAPI_GetDeviceStatus,1,)");
}

}  // namespace
}  // namespace vlm::testing
