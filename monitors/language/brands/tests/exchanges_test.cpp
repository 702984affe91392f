// Tests the communication of individual brands with their printers.
#include <gmock/gmock.h>
#include "base/safe_file.h"
#include "monitors/language/brands/mectec/mectec_frames.h"
#include "monitors/language/brands/rfid_report.h"
#include "monitors/language/brands/tests/brand_port.h"
#include "monitors/language/brands/tests/samples.h"

namespace vlm::testing {
namespace {

using ::testing::HasSubstr;

struct Exchanges : BrandPort {
  MacsaPrinter& ConnectMacsa() {
    Connect(35, MacsaPrinter());
    return *FPort->Answer.target<MacsaPrinter>();
  }
};

TEST(RfidReport, TypesItsFieldsAndEndsWithTheBytesReceived) {
  const LabelRecordData label{.ReportDataMask = 5, .DataTypes = {64, 256}};
  EXPECT_EQ(
      RfidReport("<EPCDATA>4D616E21</EPCDATA><TIDDATA>12", label, RfidDialect::Zebra),
      "<RFID>\r\n  <EPCDATA DATATYPE=\"ASCII-64\">TWFuIQ==</EPCDATA>\r\n  <TIDDATA DATATYPE=\"NUM\">12</TIDDATA>\r\n</RFID>\r\n\0"s);
  EXPECT_EQ(RfidReport("<EPCDATA>4D<TIDDATA>\r\n4D61\n</TIDDATA>", label, RfidDialect::Intermec),
            "<RFID>\r\n  <TIDDATA DATATYPE=\"ASCII-64\">TWE=</TIDDATA>\r\n</RFID>\r\n\0"s);
}

TEST_F(Exchanges, RfidValuesReachTheJobReports) {
  for (const TwoWayProtocolCode code : {18, 5, 25}) {
    const base::testing::TemporaryFolder folder;
    const std::string path = folder / "";
    std::string header = Word(3) + std::string(670, '\0');
    header.replace(68, path.size(), path);
    Connect(code,
            Answering(
                {{"#G\r\n", "S0000A00xM"}, {"\x1bh", "\x10"}, {"label", "<EPCDATA>12</EPCDATA>"}}));
    FPort->MostRead = 12;
    EXPECT_TRUE(Print(Marker(1, header) + Label(1, 1, Word(256)) + "label" + kReport));
    std::string reports;
    for (const auto& file : std::filesystem::directory_iterator(path))
      reports += base::ReadWholeFile(file);
    EXPECT_THAT(reports, HasSubstr("<EPCDATA DATATYPE=\"NUM\">12</EPCDATA>")) << code;
  }
}

TEST_F(Exchanges, DominoHoldsItsLastMarkerUntilAllLabelsArePrinted) {
  uint32_t printed = 0;
  Connect(17, [&](std::string_view request) {
    return request == "\025" ? Word(printed++) : request == "\016" ? "Ink status : 3 %\r\n" : "";
  });
  EXPECT_TRUE(Print(Header() + Label(10) + "label" + kReport));
  EXPECT_EQ(printed, 11u);
}

TEST_F(Exchanges, HitachiStopsAtARefusal) {
  Connect(31, Answering({{"one", "\025"}}));
  EXPECT_FALSE(Print("one\x1b##\x06two"));
  EXPECT_EQ(FPort->Received, "one");
}

TEST_F(Exchanges, SatoAnswersTheRequestsOfItsTools) {
  Connect(2, Answering({{"\001MG", "x\002data\003y"},
                        {"FCAB\033Z", "\0021B\003"},
                        {"\0020\003", "\0021C\003"},
                        {"*F\033Z", "\0021A\003"}}));
  EXPECT_EQ(Request(u"VLMMG"), "\002data\003");
  EXPECT_EQ(Request(u"VLM*X"), "");
  EXPECT_EQ(Request(u"VLMCLRDLFAB"), "\002C\003");
  EXPECT_EQ(Request(u"VLMCLRALLDLF"), "\002E\003");
  EXPECT_EQ(Request(u"VLMCLRDLFA"), "VLMFailed000000000087");
  EXPECT_EQ(Request(u"VLMREADDATA"), "VLMFailed000000000030");
  ASSERT_TRUE(Start());
  EXPECT_EQ(Request(u"VLMMG"), "VLMFailed000000000170");
  EXPECT_EQ(FPort->Received, "\001MG\033A\033*X\033Z\033A\033FCAB\033Z\0020\003\033A\033*F\033Z");
}

TEST_F(Exchanges, SatoWaitsForDownloadsAndForItsMbModels) {
  Connect(
      2, Answering(
             {{"MD1\003", "MD\006"}, {"font", "SF"}, {"SZ\003", "SZ\006"}, {"MD0\003", "MD\006"}}));
  EXPECT_TRUE(Print("\x1b##\021font\x1b##\022"));
  EXPECT_EQ(FPort->Received, "\002\001MD1\003font\002\001SZ\003\0\002\001MD0\003"s);
  EXPECT_LT(FPort->Time, 1000u);

  int asked = 0;
  Connect(7, [&](std::string_view data) {
    return data == "\002\033A\033EQ\033Z\003"
               ? "\002ab"s + static_cast<char>(++asked < 15) + "....\003"
               : "";
  });
  EXPECT_TRUE(Print(Header() + Label() + "one" + Label() + "two"));
  EXPECT_EQ(asked, 15);
  EXPECT_TRUE(FPort->Received.starts_with("one") && FPort->Received.ends_with("two"));
}

TEST_F(Exchanges, SomeSatoModelsGetSlowChunksOrOtherTimeOutsOnUsb) {
  const struct {
    TwoWayProtocolCode Code;
    const char16_t* Port;
    std::vector<size_t> Writes;
    uint32_t TimeOutPerByte;
  } cases[] = {
      {16, u"USB1", {24000, 1000}, 5}, {23, u"USB1", {4000, 4000, 4000, 4000, 4000, 4000, 1000}, 5},
      {23, u"COM1", {25000}, 100},     {2, u"USB1", {25000}, 200},
      {12, u"USB1", {25000}, 200},     {24, u"USB1", {25000}, 200},
      {1, u"USB1", {25000}, 5},        {24, u"LAN1", {25000}, 1500},
  };
  for (const auto& [code, port, expected, timeOutPerByte] : cases) {
    SCOPED_TRACE(code);
    std::vector<size_t> writes;
    Connect(
        code, [&](std::string_view data) { return writes.push_back(data.size()), ""; }, port);
    ASSERT_TRUE(Start());
    size_t taken = 0;
    EXPECT_TRUE(FHandler->WritePortData(std::string(25000, 'x'), taken));
    EXPECT_EQ(writes, expected);
    EXPECT_EQ(FPort->Time, 1000 * (expected.size() - 1));
    EXPECT_EQ(FPort->TimeOuts.WriteTotalTimeoutMultiplier, timeOutPerByte);
  }
}

TEST_F(Exchanges, SatoWaitsForTheAcknowledgementOfALabelOnSerialPortsButNotForEver) {
  const auto timeOfJob = [&](const char16_t* port, const char* answer) {
    Connect(2, Answering({{"\005", SatoReply('A')}, {"\033Z\003", answer}}), port);
    EXPECT_TRUE(Print(Header() + "label\033Z\003more"));
    return FPort->Time;
  };
  EXPECT_LT(timeOfJob(u"USB1", ""), 100u);
  EXPECT_LT(timeOfJob(u"COM1", "\006"), 100u);
  EXPECT_NEAR(timeOfJob(u"COM1", ""), 5100, 100);
}

TEST_F(Exchanges, MarkemCompletesAFileAndRefusesHalfOfOne) {
  Connect(21);
  FPort->Writes = {{2}, {0, platform::ERROR_BUSY}};
  EXPECT_TRUE(Print("START_FILE:<xml/>:END_FILE"));
  EXPECT_FALSE(Print("START_FILE:<half"));
  EXPECT_EQ(FPort->Received, "<xml/>");
}

TEST(Mectec, KeepsLongFieldsWholeAndSplitsLongLists) {
  const std::string name(37, 'n'), picture(70000, 'p');
  EXPECT_EQ(ReadMectecField(BarcodeRecord, "BARCODE_CMD:" + name + " DATA:1")->Name, name);
  EXPECT_EQ(ReadMectecField(GraphicRecord,
                            std::string(38, ' ') + "70000" + std::string(7, ' ') + picture + "\r\n")
                ->Data,
            picture);
  EXPECT_EQ(ReadMectecField(TextRecord, "TEXT_CMD:short")->Data, "");

  const std::vector<MectecFieldItem> texts(12, {TextRecord, std::string(20, 'n'), "t"});
  const auto frames = MectecLabelFrames(texts, "\00201B000001");
  EXPECT_EQ(frames[1].Bytes.size(), 4 + 11 * 21 - 1 + 3u);
  EXPECT_EQ(frames[2].Echo, "0A");
  EXPECT_EQ(frames[3].Echo, "0C");
}

TEST_F(Exchanges, MacsaGetsEachLabelAsAFileAndIsAskedToPrintUntilItDoes) {
  MacsaPrinter& printer = ConnectMacsa();
  printer.Alarms = 2;
  const std::string file(3000, 'x');
  EXPECT_TRUE(Print(Header(true, 1) + Label() + file + Label() + "y", 3000));
  EXPECT_EQ(printer.Commands, "paddeW9---padeW9-");
  EXPECT_EQ(printer.File, file + "y");
  EXPECT_EQ(printer.Selected, "label.xml\0"s);
}

TEST_F(Exchanges, MacsaSelectsTheFileThatReadyMadeMessagesAreFor) {
  MacsaPrinter& printer = ConnectMacsa();
  const std::string query = "\002\004p\001\0\0\003"s;
  EXPECT_TRUE(Print(Header(true, 0, 2) + Label() + query + query + kEnd));
  EXPECT_EQ(printer.Commands, "pW9-pp");

  const std::string field = "\002\004A\001\002\0ab\003"s;
  Connect(35, Answering({{"ab\003", "\002\004A\001\001\0\001\003"s}}));
  EXPECT_TRUE(Print(Header(true, 0, 2) + Label() + "plain" + field + field + kEnd));
  EXPECT_EQ(FPort->Received, "plain" + field + field);
}

TEST_F(Exchanges, MacsaBreaksTheJobAtAFailedTransfer) {
  MacsaPrinter& printer = ConnectMacsa();
  printer.EndResult = 1;
  EXPECT_FALSE(Print(Header() + Label() + "one" + Label() + "two" + kEnd));
  EXPECT_EQ(printer.File, "one");
}

TEST_F(Exchanges, VideojetGoesOnAfterMinorRefusalsAndRestartsAfterSilence) {
  Connect(39, Answering({{".....", "noise" + VideojetAnswer('0')}}));
  EXPECT_TRUE(Print(VideojetMessage("U3") + "more"));
  EXPECT_FALSE(Print(VideojetMessage("U6")));
  EXPECT_EQ(JobText(), "Error:  (U6)");

  Connect(39);
  EXPECT_FALSE(Print(VideojetMessage("M1")));
  EXPECT_NEAR(FPort->Time, 20500, 500);
}

TEST_F(Exchanges, ReaJetRetriesOrBreaksTheJob) {
  std::string text;
  Connect(37,
          Answering({{"label", ReaJetBlock(1, 102, 5)}, {"##Retry##", ReaJetBlock(2, 300, 15)}}));
  FPort->MostRead = 7;
  FPort->BeforeRead = [&] { text = JobText(); };
  FPatience = UINT32_MAX;
  EXPECT_TRUE(Start());
  const std::string job = Header() + "label" + kEnd;
  std::string_view rest = job;
  for (size_t call = 0, taken = 0; call < 4; ++call, rest.remove_prefix(taken))
    FHandler->WritePortData(rest, taken);
  EXPECT_FALSE(FHandler->EndDocument());
  EXPECT_EQ(text, "Waiting for user: fatal error, device will restart (0/5)");
  EXPECT_EQ(JobText(), "Error: Ink empty (300/15)");
}

}  // namespace
}  // namespace vlm::testing
