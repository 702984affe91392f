// Tests how programs communicate with a printer through the printer-data functions.
#include "base/safe_file.h"
#include "base/text.h"
#include "monitors/language/tests/installed_port.h"

namespace vlm::testing {
namespace {

using namespace platform;

struct Requests : InstalledPort {};

std::string Failed(uint32_t error) {
  std::string number = std::to_string(error);
  return "VLMFailed" + std::string(12 - number.size(), '0') + number;
}

TEST_F(Requests, AreAnsweredByPortState) {
  FPrinter->Answer = [](std::string_view request) { return "[" + std::string(request) + "]"; };
  base::WriteFileSafely(FRoot / "setup", std::string("\0file", 5));
  const std::u16string path = base::ToUtf16((FRoot / "setup").native());

  // These requests are sent while the port is idle.
  EXPECT_EQ(Ask(u"VLMCheck"), "");
  EXPECT_EQ(Ask(u"VLMInternalStatus"), "0");
  EXPECT_EQ(Ask(u"VLMPassThroughx"), Failed(ERROR_CAN_NOT_COMPLETE));
  EXPECT_EQ(Ask(u"VLMReadData"), "");
  EXPECT_EQ(Ask(u"VLMPassThroughExPort\x1b"
                u"a"),
            "[\x1b"
            "a]");
  EXPECT_EQ(Ask(u"VLMSENDFILE" + path), std::string("[\0file]", 7));
  EXPECT_EQ(Ask(u"VLMSENDFILE/none"), Failed(ERROR_FILE_NOT_FOUND));
  EXPECT_EQ(FPrinter->Documents, (std::vector<std::u16string>(2, u"SettingsDoc")));
  EXPECT_FALSE(FPrinter->IsOpen);

  // These requests are sent while a document is open.
  EXPECT_EQ(Ask(u"VLMOpenDoc", 9), "error 122");
  EXPECT_EQ(Ask(u"VLMOpenDoc"), "VLMOpenOk");
  EXPECT_EQ(Ask(u"VLMOpenDoc"), Failed(ERROR_OPEN_FAILED));
  EXPECT_EQ(Ask(u"VLMInternalStatus"), "3");
  EXPECT_EQ(Ask(u"VLMPassThroughExSecure" + std::u16string(200, u'y')),
            "[" + std::string(200, 'y') + "]");
  EXPECT_EQ(Ask(u"VLMPassThroughz").size(), 1u);
  EXPECT_EQ(Ask(u"VLMPassThrough"), "");
  EXPECT_EQ(Ask(u"VLMReadData"), "[z]");
  EXPECT_EQ(Ask(u"VLMReadDataEx"), Failed(ERROR_READ_FAULT));
  EXPECT_EQ(FPrinter->TimeOuts.ReadTotalTimeoutConstant, 3000u);
  EXPECT_TRUE(FPrinter->IsOpen);
  EXPECT_EQ(Ask(u"VLMCloseDoc"), "");
  EXPECT_FALSE(FPrinter->IsOpen);

  // Unknown names are refused, and so are requests whose buffer is too small for the answer.
  for (const char16_t* name : {u"ForceDriverSettings", u"VLMNothing", u"Nothing"})
    EXPECT_EQ(Ask(name), "error 87");
  EXPECT_EQ(Ask(u"VLMCheck", 0), "error 87");
  EXPECT_EQ(Ask(u"VLMPassThroughPortx", 0).size(), 1u);
  EXPECT_EQ(Ask(u"VLMPassThroughx", 22), "error 122");
}

TEST_F(Requests, ReportWhatWentWrong) {
  FPrinter->Writes = {{0, ERROR_GEN_FAILURE}};
  EXPECT_EQ(Ask(u"VLMPassThroughPortx"), Failed(ERROR_WRITE_FAULT));
  FPrinter->StartError = ERROR_CONNECTION_REFUSED;
  EXPECT_EQ(Ask(u"VLMPassThroughPortx"), Failed(ERROR_WRITE_FAULT));
  EXPECT_EQ(Ask(u"VLMOpenDoc"), Failed(ERROR_OPEN_FAILED));
  EXPECT_EQ(Ask(u"VLMInternalStatus"), "0");

  const auto status = [&] {
    PrinterStatusRecord record;
    Ask(u"VLMGetStatusORV").copy(reinterpret_cast<char*>(&record), sizeof record);
    return record.Status;
  };
  FPrinter->StartError = ERROR_BUSY;  // another program is printing
  EXPECT_EQ(status(), NothingKnown);
  FPrinter->StartError = ERROR_CONNECTION_REFUSED;
  EXPECT_EQ(status(), NoAnswer);
}

TEST_F(Requests, NeverMixWithJob) {
  TPortHandlerClass& job = StartJob();
  size_t taken = 0;
  EXPECT_TRUE(job.WritePortData("da", taken));
  EXPECT_EQ(Ask(u"VLMPassThroughx"), Failed(ERROR_BUSY));
  EXPECT_EQ(Ask(u"VLMPassThroughPortx"), Failed(ERROR_BUSY));
  EXPECT_EQ(Ask(u"VLMCloseDoc"), Failed(ERROR_BUSY));
  EXPECT_EQ(Ask(u"VLMOpenDoc"), Failed(ERROR_OPEN_FAILED));
  EXPECT_EQ(Ask(u"VLMReadData"), "");
  EXPECT_EQ(Ask(u"VLMInternalStatus"), "3");
  EXPECT_EQ(Ask(u"VLMGetStatusORV").size(), 838u);
  EXPECT_TRUE(job.WritePortData("ta", taken));
  EXPECT_TRUE(job.EndDocument());
  EXPECT_EQ(FPrinter->Received, "data");
  EXPECT_EQ(FPrinter->Documents, std::vector<std::u16string>{u"job"});
}

TEST_F(Requests, KeepTheirDocumentWhenJobComes) {
  EXPECT_EQ(Ask(u"VLMOpenDoc"), "VLMOpenOk");
  auto* const handler = FPort.FindOrCreateHandler(kCodeOrv, MonitorPortRecord::Purpose::Job);
  EXPECT_FALSE(handler->StartDocument(u"Labels", 1, 1, nullptr));
  EXPECT_EQ(GetLastError(), ERROR_BUSY);
  EXPECT_EQ(Ask(u"VLMPassThroughx").size(), 1u);
  EXPECT_EQ(Ask(u"VLMCloseDoc"), "");
  StartJob().EndDocument();
}

TEST_F(Requests, StatusComesInTheVersionThatFits) {
  FPrinter->Answer = [](std::string_view) { return "NA-------"; };
  for (const size_t size : {48, 88, 124, 292, 838}) {
    const std::string reply = Ask(u"VLMGetStatusORV", size);
    ASSERT_EQ(reply.size(), size);
    PrinterStatusRecord record;
    reply.copy(reinterpret_cast<char*>(&record), size);
    EXPECT_EQ(record.Size, size);
    // This version is too short, so the printer is not asked.
    EXPECT_EQ(record.Status, size == 48 ? -1 : 'A');
  }
  EXPECT_EQ(Ask(u"VLMGetStatusORV", 100), "error 0");
  EXPECT_EQ(Ask(u"VLMGetStatusORV", 1000).size(), 838u);
}

}  // namespace
}  // namespace vlm::testing
