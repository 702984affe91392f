// Tests how others learn about jobs: status programs, programs that wait for reports, and people
// who look for an error.
#include <set>

#include "base/fixed_text.h"
#include "base/little_endian.h"
#include "base/safe_file.h"
#include "monitors/language/tests/installed_port.h"
#include "platform/mapped_file.h"

namespace vlm::testing {
namespace {

using monitors::testing::JobHeaderMarker;
using monitors::testing::LabelMarker;
using platform::SharedMemory;

struct Reports : InstalledPort {
  Reports() {
    FPrinter->Answer = [this](std::string_view data) { return data == "\x1bs\r\n" ? FStatus : ""; };
  }
  void Print(const std::string& data) {
    TPortHandlerClass& job = StartJob();
    std::string_view rest = data;
    for (size_t taken = 0; !rest.empty(); rest.remove_prefix(taken)) job.WritePortData(rest, taken);
    EXPECT_TRUE(job.EndDocument());
  }
  std::string FStatus = "Y-------N";
};

PrinterStatusRecord& RecordIn(const SharedMemory& block) {
  return *reinterpret_cast<PrinterStatusRecord*>(block.Data());
}

TEST_F(Reports, StatusProgramSeesItsPrinters) {
  const auto main = SharedMemory::Create(u"VLM_MAIN", 7);
  // Marks the first of the three status blocks as free.
  const char content[] = {0x44, 0x04, 3, 0, 0, 1, 1};
  std::copy_n(content, sizeof content, main->Data());
  const auto wide = SharedMemory::Create(u"VLM_PrinterStatus1", sizeof(PrinterStatusRecord));
  const auto narrow = SharedMemory::Create(u"VLM_PrinterStatus2", sizeof(PrinterStatusRecord));
  RecordIn(*wide).Size = sizeof(PrinterStatusRecord);
  RecordIn(*wide).ReaderFlags = 7;
  base::SetText(RecordIn(*wide).WidePrinterName, u"Labels");
  RecordIn(*narrow).Size = 124;
  base::SetText(RecordIn(*narrow).PrinterName, "labels");

  FStatus = "N--------";
  Print(JobHeaderMarker() + LabelMarker(1, 4) + LabelMarker(1, 4) + "data");
  const PrinterStatusRecord& seen = RecordIn(*wide);
  EXPECT_STREQ(seen.DocumentName, "Document");
  EXPECT_EQ(seen.Labels, 2);
  EXPECT_EQ(seen.IsPublished, 1);
  EXPECT_EQ(seen.ReaderFlags, 7u);
  EXPECT_EQ(RecordIn(*narrow).IsPublished, 0);

  // A status block of an old, short version gets only the fields that fit, in the first job and in
  // later ones.
  base::SetText(RecordIn(*narrow).PrinterName, "Labels");
  for (int i = 0; i < 2; ++i) {
    Print(JobHeaderMarker());
    EXPECT_STREQ(RecordIn(*narrow).DocumentName, "Document");
    EXPECT_EQ(RecordIn(*narrow).Size, 124u);
    EXPECT_EQ(RecordIn(*narrow).IsPublished, 0);
  }
}

// A handler for a printer that sends its status unasked.
class TalkingHandler final : public TPortHandlerClass {
 public:
  explicit TalkingHandler(Port& port) : TPortHandlerClass(port, 0) {}

 private:
  bool IsPortSupported(TwoWayProtocolCode) const override { return true; }
  bool GetStatusFromPrinter(int32_t&, PrinterStatusRecord&, TwoWayProtocolCode, int) override {
    return false;
  }
  void GetSmallStatusFromPrinter(PrinterStatusRecord&, TwoWayProtocolCode, HandlerActivity&, int,
                                 bool&) override {}
  bool PollsStatusDuringJob() const override { return true; }
  void ParseStatusReply(std::string_view reply, PrinterStatusRecord& record) override {
    record.SetStatus(reply.empty() ? int32_t{NoAnswer} : reply[0]);
  }
};

TEST_F(Reports, StatusThatComesUnaskedIsPassedOn) {
  const auto main = SharedMemory::Create(u"VLM_MAIN", 5);
  const char content[] = {0x44, 0x04, 1, 0, 1};
  std::copy_n(content, sizeof content, main->Data());
  const auto block = SharedMemory::Create(u"VLM_PrinterStatus0", sizeof(PrinterStatusRecord));
  RecordIn(*block).Size = sizeof(PrinterStatusRecord);
  base::SetText(RecordIn(*block).WidePrinterName, u"Labels");

  TalkingHandler job(FPort.GetPort());
  EXPECT_TRUE(job.StartDocument(u"Labels", 1, 1, nullptr));
  const auto statusAfterWrite = [&] {
    size_t taken = 0;
    EXPECT_TRUE(job.WritePortData("data", taken));
    return RecordIn(*block).Status;
  };
  size_t taken = 0;
  EXPECT_TRUE(job.WritePortData(JobHeaderMarker(), taken));
  EXPECT_EQ(statusAfterWrite(), 0);
  FPrinter->Reply = "A";
  EXPECT_EQ(statusAfterWrite(), 'A');
  FPrinter->Reply = "B";
  EXPECT_EQ(statusAfterWrite(), 'A');  // the status is read only once after each marker
  EXPECT_TRUE(job.WritePortData(LabelMarker(1, 1), taken));
  FPrinter->Time += 5000;
  EXPECT_EQ(statusAfterWrite(), NoAnswer);
  EXPECT_TRUE(job.EndDocument());
}

TEST_F(Reports, GoIntoTheFolderThatTheJobNames) {
  const auto folder = FRoot / "reports";
  const std::string header =
      JobHeaderMarker({.JobText = "order 7", .ReportFolder = folder.native()});
  Print(header + LabelMarker(12, 4) + "data");  // the report folder does not exist yet
  std::filesystem::create_directory(folder);
  Print(header + LabelMarker(12, 4) + "data");
  std::multiset<std::array<int, 5>> reports;  // number, event, argument, status, first status word
  for (const auto& file : std::filesystem::directory_iterator(folder)) {
    const std::string report = base::ReadWholeFile(file.path());
    ASSERT_EQ(report.size(), 1138u);
    EXPECT_STREQ(&report[4], "order 7");
    EXPECT_EQ(std::u16string(reinterpret_cast<const char16_t*>(&report[368])), u"Labels");
    reports.insert({base::LoadLe<int32_t>(&report[70]), base::LoadLe<int16_t>(&report[74]),
                    base::LoadLe<int16_t>(&report[68]), base::LoadLe<int32_t>(&report[172]),
                    base::LoadLe<int32_t>(&report[176])});
  }
  // The reports tell of the job, the label, the data and the end, and include the status when it
  // has changed.
  EXPECT_EQ(reports,
            (std::multiset<std::array<int, 5>>{
                {0, 1, 1, 0, 0}, {12, 1, 2, -11, 0}, {12, 2, 2, -11, 0}, {12, 2, 3, -11, 0}}));
}

TEST_F(Reports, LogIsKeptForJobsThatAskForOne) {
  const std::string header = JobHeaderMarker({.Size = 1724, .LogFolder = u"C:\\logs"});
  Print(header + "first");
  Print(header + "second");
  Print("third");
  const auto folder = FRoot / "drive_c/logs/Labels";
  EXPECT_EQ(base::ReadWholeFile(folder / "PrintStreams/00000000000.prn"), "first");
  EXPECT_EQ(base::ReadWholeFile(folder / "PrintStreams/00000000001.prn"), "second");
  const std::string log = base::ReadWholeFile(folder / "main.log");
  EXPECT_NE(log.find("] Bytes received by printer = 6\r\n"), std::string::npos);
  EXPECT_FALSE(std::filesystem::is_empty(folder / "CommunicationData"));

  TLog other;
  other.EnableLogging(u"C:\\logs", u"Office:Label/2");
  EXPECT_TRUE(std::filesystem::exists(FRoot / "drive_c/logs/Office_Label_2/main.log"));
}

}  // namespace
}  // namespace vlm::testing
