// Tests the communication with COT printers.
#include "monitors/language/brands/tests/brand_port.h"

namespace vlm::testing {
namespace {

struct Cot : BrandPort {
  CotPrinter& Connect(bool isXpp2) {
    BrandPort::Connect(33, CotPrinter());
    FPort->Reply = "stray\a";
    CotPrinter& printer = *FPort->Answer.target<CotPrinter>();
    printer.IsXpp2 = isXpp2;
    return printer;
  }
  static std::string Page(const std::string& data) { return Label() + data + kReport; }

  const std::string kFirst = std::string(2000, 'a'),
                    kSecond = std::string(1500, 'b') + std::string(1500, 'c');
  const std::string kJob = Header() + "setup" + Page(kFirst) + Page(kSecond);
};

TEST_F(Cot, SendsPagesInWindows) {
  for (const bool isXpp2 : {false, true}) {
    const CotPrinter& printer = Connect(isXpp2);
    EXPECT_TRUE(Print(kJob));
    EXPECT_EQ(printer.Pages, (std::vector{"setup" + kFirst, kSecond}));
    EXPECT_EQ(printer.PacketSizes[2], 800u);
    EXPECT_LE(printer.MostInWindow, 806u);
    EXPECT_EQ(FPort->Received.ends_with("\005P10002\004"), isXpp2);
    EXPECT_EQ(JobText(), "Online");
  }
}

TEST_F(Cot, SendsAllOfAnUnfinishedPageAgainAfterAnError) {
  for (const bool isXpp2 : {false, true}) {
    for (const size_t failure : {3, 2100, 4500, 5005}) {
      CotPrinter& printer = Connect(isXpp2);
      printer.FailsAfter = failure;
      EXPECT_TRUE(Print(kJob));
      EXPECT_EQ(printer.Pages,
                (std::vector{"setup" + kFirst, (failure > 3 ? "setup" : "") + kSecond}))
          << isXpp2 << " " << failure;
    }
  }
}

TEST_F(Cot, EndsOnlyWhenAllPagesAreReportedAndSendsThemAgainAfterAPowerCut) {
  CotPrinter& printer = Connect(true);
  printer.ReportsPages = false;
  std::string text;
  FPort->BeforeRead = [&] {
    if (FPort->Time == 1000)
      FPort->Reply = CotPrinter::Packet("P10001") + CotPrinter::Packet("SWP");
    if (FPort->Time != 2000 || std::exchange(printer.ReportsPages, true)) return;
    text = JobText();
    FPort->Reply = "\a" + CotPrinter::Packet("SC0");
  };
  EXPECT_TRUE(Print(kJob));
  EXPECT_EQ(text, "Remove label(peel mode)");
  EXPECT_EQ(printer.Pages, (std::vector{"setup" + kFirst, kSecond, "setup" + kSecond}));
}

TEST_F(Cot, DoesNotFailAJobThatWasConfirmedOverANewConnection) {
  for (const bool isConfirmed : {true, false}) {
    Connect(true);
    FPort->BeforeRead = [&] { FPort->IsOpen = false; };  // makes the port fail when it is closed
    EXPECT_EQ(Print(isConfirmed ? kJob : kJob + Label() + "no page end"), isConfirmed);
  }
}

TEST_F(Cot, HoldsTheJobWhenTooManyPagesAreUnconfirmed) {
  CotPrinter& printer = Connect(true);
  printer.ReportsPages = false;
  std::string job = Header();
  for (int i = 0; i < 1100; ++i) job += Page("x");
  FPatience = 6000;
  EXPECT_FALSE(Print(job));
  EXPECT_EQ(printer.Pages.size(), 1022u);
  EXPECT_TRUE(FPort->Received.ends_with("\001D\007\0\0\0~IGOFF;"s));
}

TEST_F(Cot, KeepsNoCopiesOfConfirmedPages) {
  CotPrinter& printer = Connect(true);
  printer.BufferSize = 100000;
  const std::string page = Page(std::string(50000, 'x'));
  std::string job = Header();
  for (int i = 0; i < 200; ++i) job += page;
  const size_t before = HeapInUse();
  size_t most = 0;
  FPort->BeforeRead = [&] {
    printer.Pages.clear();
    FPort->Received.clear();
    most = std::max(most, HeapInUse());
  };
  EXPECT_TRUE(Print(job));
  EXPECT_LT(most, before + job.size() / 5);
}

}  // namespace
}  // namespace vlm::testing
