#include <gmock/gmock.h>

#include "driver/ui/testing/test_printer.h"
#include "platform/graphics/device_context.h"

namespace thermui::testing {

using ::testing::HasSubstr;

TEST(Printing, WhatTheSheetSetsReachesAPrinterOfEachFamily) {
  for (const char* model : {"ORV T104/203", "ORV K80/203", "ORV H56/203"}) {
    SCOPED_TRACE(model);
    TestPrinter printer({model});
    printer.Socket().AnswerWith([](std::string_view received) {
      return received.ends_with("\x1Bs\r\n") ? "Y-------N" : "";
    });
    printer.DocumentSheet([](WindowDriver& sheet) {
      sheet.Type(100, "7");
      sheet.Choose(103, "50");
      sheet.Choose(104, "3");
      sheet.TurnTo(kCustomCommandsPage);
      sheet.Choose(110, "Parsed Text");
      sheet.Type(101, "; darkness {Darkness}\\r\\n");
    });
    EXPECT_EQ(printer.Param("Quantity"_param), 7);
    const auto page = platform::DeviceContext::Open(
        u"Labels", {reinterpret_cast<const uint8_t*>(&printer.DevMode), kDriverDevModeSize});
    ASSERT_TRUE(page && page->StartDoc(u"Test") && page->StartPage());
    page->DrawText({u"4711", {u"Barcode Code 39", 80, 40}, {20, 120}});
    ASSERT_TRUE(page->EndPage() && page->EndDoc());
    const std::vector<std::string> jobs = printer.Socket().WaitForJobs(1);
    ASSERT_EQ(jobs.size(), 1u);
    for (const char* bytes : {"H 50,3", "A 7\r\n", "; darkness 3\r\n", "CODE39", ";4711\r\n"})
      EXPECT_THAT(jobs[0], HasSubstr(bytes));
  }
}

}  // namespace thermui::testing
