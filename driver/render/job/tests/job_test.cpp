#include "driver/render/job/job.h"

#include <gtest/gtest.h>

#include "base/crc.h"
#include "base/fixed_text.h"
#include "driver/modeldb/tests/model_library_fixture.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/render/context/job_output.h"
#include "driver/render/job/job_buffer.h"
#include "driver/render/job/monitor_markers.h"
#include "driver/render/testing/test_context.h"

namespace thermdrv {
namespace {

using namespace std::string_literals;
using testing::Settings;
using testing::TestContext;

std::string Flushed(TestContext& context, std::string_view job) {
  EXPECT_TRUE(NeedsJobBuffer(context));
  StartJobBuffer(context);
  WriteEscapeBytes(context, job);
  EXPECT_EQ(context.TakeOutput(), "");
  FlushJobBuffer(context);
  return context.TakeOutput();
}

TEST(JobBuffer, TheFirstMarkerBecomesTheLengthInTheFamilysForm) {
  const std::string rest(88, 'x');
  const std::tuple<Settings, std::string, std::string> cases[] = {
      {{{"AdvancedDlg"_param, 502}}, "ab[]cd[]ef", "ab000006cd[]ef"},
      {{{"AdvancedDlg"_param, 502}}, "no marker", "no marker"},
      {{{"AdvancedDlg"_param, 510}}, "ab[]cdefgh", "ab0000003cdefgh"},
      {{{"AdvancedDlg"_param, 209}}, "ab[]cde", "ab2cde"},
      {{{"AdvancedDlg"_param, 217}}, "0123456789[]" + rest, "0123456789\0\0\0\x53"s + rest},
      {{{"AdvancedDlg"_param, 1}, {"ConstPar8"_param, 13}}, "[]abcdef", "\0\0\0\1abcdef"s},
      {{{"AdvancedDlg"_param, 231}}, "! DF [] 7 bits", "! DF [] 7 bits"},
      {{{"AdvancedDlg"_param, 512}}, "a[]\x12\xF1", "a1\r\n^0$FT1\t3\tBC@B\r\n\x1B##\x06"},
  };
  for (const auto& [settings, job, expected] : cases) {
    TestContext context(settings);
    context.Set("ExpEnabled"_param, 1);
    context.UseLabelProgram(kExportToForm);
    EXPECT_EQ(Flushed(context, job), expected);
  }
}

TEST(JobBuffer, ALongFormGoesInNumberedBlocks) {
  TestContext context({{"AdvancedDlg"_param, 512}, {"SendVariables"_param, 1}});
  context.UseLabelProgram(kExportToForm);
  const std::string sent = Flushed(context, "[]" + std::string(2500, '\0'));
  EXPECT_TRUE(sent.starts_with("3\r\n^0$FT1\t0\t" + std::string(2000, 'A') + "\r\n"));
  EXPECT_TRUE(sent.ends_with("^0$FT3\t0\t" + std::string(1000, 'A') + "\r\n\x1B##\x06"));
}

TEST(JobBuffer, AFormWithHighBytesBecomesAFileDownload) {
  TestContext context({{"AdvancedDlg"_param, 231}});
  context.UseLabelProgram(kExportToForm);
  base::SetText(context->JobInfo.FormName, "shippinglabel");
  const std::string job = "! DF SHIPPING.FMT\r\n!\x80\x01";
  EXPECT_EQ(Flushed(context, job),
            "! CISDFCRC16\r\n" + FormatHexDigits(base::Crc16Xmodem(0, job.data(), job.size()), 4) +
                "\r\nSHIPPING.FMT\r\n00000016\r\n007F\r\n!\x80\x01");
}

TEST(Job, StartsOnceAndEndsWithTheUsersCommandsAround) {
  TestContext context;
  context.NameAllSlots();
  context.SetTemplate("StartDoc"_slot, "StartDoc:{OrgGapLen} ");
  context->Org.GapLen = 30;
  for (int index = 0; index < 8; ++index) {
    CustomCommands& group = context->DevMode.Private.Commands[index / 4];
    group.Kinds[index % 4] = 3;
    base::SetText(group.Texts[index % 4], std::to_string(index) + ' ');
  }
  EndJobOutput(context);
  EXPECT_EQ(context.TakeOutput(), "");

  BeginJobOutput(context);
  BeginJobOutput(context);
  EndJobOutput(context);
  EXPECT_EQ(context.TakeOutput(), "0 StartDoc:30 StartDoc2 4 ClearPrinter 5 EndDoc 1 ");

  context->Download.LastChar = 'z';
  EndJobOutput(context);
  EXPECT_EQ(context.TakeOutput(), "EndDoc ");
}

TEST(Job, TheMonitorLearnsOfTheEndOfABufferedJob) {
  TestContext context({{"AdvancedDlg"_param, 510}, {"BiDir"_param, 10}});
  context->PrinterIsBidi = true;
  BeginJobOutput(context);
  EndJobOutput(context);
  EXPECT_TRUE(context.TakeOutput().ends_with("\x1B##\5\0\0"s));
}

TEST(Job, FreeMemoryOfANewPage) {
  const std::pair<Settings, int32_t> cases[] = {
      {{}, 300 * 1024},
      {{{"PrinterType"_param, 420}, {"PageHeight"_param, 1000}}, 189440},
      {{{"PrinterType"_param, 420}, {"PageHeight"_param, 9000}}, 0},
      {{{"AdvancedDlg"_param, 207}, {"AutoProduction"_param, 1}}, 450 * 1024},
      {{{"MCSlotSize1"_param, 3'000'000}}, INT32_MAX},
  };
  for (const auto& [settings, expected] : cases) {
    TestContext context({{"MCSlotType1"_param, kMemorySlot}, {"MCSlotSize1"_param, 300}});
    context.Set(settings);
    StartNewPage(context, ClearReason::NewPage);
    EXPECT_EQ(context->FreeMem, expected);
  }
}

std::string Marker(const Settings& settings, MonitorMarker marker) {
  TestContext context(settings);
  context->PrinterIsBidi = true;
  context->DocNameAnsi = "Report";
  SendMonitorMarker(context, marker);
  return context.TakeOutput();
}

TEST(MonitorMarkers, CarryTheProtocolAndTheQuantity) {
  const Settings settings = {{"BiDir"_param, 12}, {"Switch1"_param, 1}, {"Quantity"_param, 258}};
  EXPECT_EQ(Marker(settings, MonitorMarker::JobStart),
            "\x1B##\1\xA0\2\3"s + std::string(587, '\0') + "SATENH" + std::string(78, '\0'));
  EXPECT_EQ(Marker(settings, MonitorMarker::PageStart),
            "\x1B##\3\x1C\0\0\0\0\0\2\1"s + std::string(22, '\0'));
  EXPECT_EQ(Marker(settings, MonitorMarker::PageEnd), "\x1B##\4\0\0"s);
  EXPECT_EQ(Marker({{"PassesRequired"_param, 2}}, MonitorMarker::PageEnd), "");
  EXPECT_EQ(Marker(settings, MonitorMarker::CheckBeforePage), "");
}

TEST(MonitorMarkers, TheOlderFormDependsOnTheProtocol) {
  TestModelLibrary library;
  library.Define(111, "0");
  EXPECT_EQ(Marker({{"BiDir"_param, 7}}, MonitorMarker::CheckBeforePage), "\x1B##6");
  EXPECT_EQ(Marker({{"BiDir"_param, 7}}, MonitorMarker::PageEnd), "");
  EXPECT_EQ(Marker({{"BiDir"_param, 4}}, MonitorMarker::PageEnd), "\x1B##\4\4\0\0\0\1\0"s);
  EXPECT_EQ(Marker({{"BiDir"_param, 4}}, MonitorMarker::JobEnd), "\x1B##\5");
  EXPECT_EQ(Marker({{"BiDir"_param, 4}, {"Version"_param, 257}}, MonitorMarker::JobStart),
            "\x1B##\1P\0\0\0\0\0DP\0\0\0\0\0\0\0\0Report"s + std::string(58, '\0') + "\1\1");
}

}  // namespace
}  // namespace thermdrv
