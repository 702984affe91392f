// Tests what the brands write into a job's diagnostic log.
#include "base/safe_file.h"
#include "base/text.h"
#include "monitors/language/brands/tests/brand_port.h"
#include "monitors/language/brands/tests/samples.h"
#include "monitors/tests/label_printer.h"

namespace vlm::testing {
namespace {

using BrandLog = BrandPort;

TEST_F(BrandLog, ShowsTheStepsOfEachBrandsQueries) {
  const struct {
    TwoWayProtocolCode Code;
    const char* Protocol;
    Printer Device;
    std::vector<std::string> Lines;  // expected in this order, possibly with other lines in between
  } cases[] = {
      {2,
       "SATENH",
       Answering({{"\005", SatoReply('A')}}),
       {"<Start: StatusRequest>", "Send time In = 0", "send to printer = True", "Count = 1",
        "Count = 2", "Timer = ", "Read Status Successfull", "Status = 65"}},
      {25,
       "CPCL",
       Answering({{"\033h", "\020"}}),
       {"Clearing port", "Command Sent To Printer", "number of characters:  = 1", "status = 16"}},
      {32, "EPSON", {}, {"Clearing port", "Read From Printer Failed", "Status Request Failed"}},
      {14, "DMX", Answering({{"A\r\n", "NNNNNNNN"}}), {"Failed to Read from printer"}},
      {18,
       "AVR",
       Answering({{"#G\r\n", "S0000A00xM"}, {"label", "<EPCDATA>12</EPCDATA>"}}),
       {"Status received: = S0000A00xM", "NDM_RFID_FIELD_NAME_EPC = <EPCDATA>12", "lppXmlData"}},
  };
  for (const auto& [code, protocol, device, lines] : cases) {
    const base::testing::TemporaryFolder folder;
    const std::filesystem::path logs = folder / "logs";
    Connect(code, device);
    FPort->IsNextReadEmpty = true;
    EXPECT_TRUE(
        Print(monitors::testing::JobHeaderMarker(
                  {.Size = 1724, .Protocol = protocol, .LogFolder = base::ToUtf16(logs.native())}) +
              Label(1, code == 18) + "label" + kReport));
    const std::string log =
        base::ReadWholeFile(logs / ("Printer " + std::to_string(code)) / "main.log");
    size_t at = 0;
    for (const std::string& line : lines)
      ASSERT_NE(at = log.find(line, at), log.npos) << line << " is missing in\n" << log;
  }
}

}  // namespace
}  // namespace vlm::testing
