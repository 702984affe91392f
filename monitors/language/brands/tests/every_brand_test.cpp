// Tests that apply to all brands, with jobs cut at any position and with any answer of the printer.
#include <random>
#include "driver/setup/other_makes.h"
#include "monitors/language/brands/kiaro/kiaro_handler.h"
#include "monitors/language/brands/tests/brand_port.h"
#include "monitors/language/brands/tests/samples.h"

namespace vlm::testing {
namespace {

struct EveryBrand : BrandPort, ::testing::WithParamInterface<Sample> {
  void Connect(Printer printer) {
    // Other ports delete a Kiaro job when it ends, so the test uses a USB port for this brand.
    BrandPort::Connect(GetParam().Code, std::move(printer),
                       GetParam().Name == "Kiaro" ? u"USB1" : u"LAN1");
    FPort->Reply = GetParam().Greeting;
  }
};

TEST_P(EveryBrand, GetsTheSameWhereverTheJobIsCut) {
  const Sample& sample = GetParam();
  for (size_t cut = 0; cut < sample.Job.size(); ++cut) {
    if (sample.Job.substr(cut, 12) == std::string(12, '\0')) continue;  // a cut within a header
    Connect(sample.Device);
    ASSERT_TRUE(Print(sample.Job, cut)) << cut;
    if (const auto* const cot = FPort->Answer.target<CotPrinter>())
      ASSERT_EQ(cot->Pages, std::vector{"label"s}) << cut;
    else
      ASSERT_EQ(FPort->Received, sample.Wire) << cut;
    EXPECT_FALSE(FPort->IsOpen);
  }
}

TEST_P(EveryBrand, StandsBadPrinters) {
  enum Fault { Silent, Dropped, Truncated, Bytewise, Endless, Random };
  const Sample& sample = GetParam();
  std::mt19937 random(sample.Code);
  const auto noise = [&] {
    constexpr std::string_view kTelling = "\1\2\3\4\6\aYNSA0189:,;";
    std::string bytes(random() % 300, '\0');
    for (char& byte : bytes)
      byte = random() % 2 ? kTelling[random() % kTelling.size()] : static_cast<char>(random());
    return bytes;
  };
  FPatience = 30000;
  for (const Fault fault :
       {Silent, Dropped, Truncated, Bytewise, Endless, Random, Random, Random}) {
    SCOPED_TRACE(fault);
    Connect([&, device = sample.Device](std::string_view received) {
      const std::string answer = device(received);
      FPort->IsDropped = fault == Dropped;
      return fault == Bytewise    ? answer
             : fault == Truncated ? answer.substr(0, answer.size() / 2)
             : fault == Random    ? noise()
                                  : "";
    });
    if (fault == Bytewise) FPort->MostRead = 1;
    if (fault == Endless) FPort->BeforeRead = [&] { FPort->Reply.assign(5000, '?'); };
    const bool isPrinted = Print(sample.Job);
    if (FDeletionTime) {
      EXPECT_LE(FPort->Time - *FDeletionTime, 1000u);
    }
    if (sample.NeedsAnswers && fault <= Truncated) {
      EXPECT_FALSE(isPrinted);
    }
    if (isPrinted && sample.Wire.find("label") != std::string::npos) {
      EXPECT_NE(FPort->Received.find("label"), std::string::npos);
    }
    EXPECT_FALSE(FPort->IsOpen);
    const uint32_t start = FPort->Time;
    AskStatus();
    EXPECT_LE(FPort->Time - start, 20000u);
  }
}

// Each reply starts a packet or frame that never ends.
TEST_P(EveryBrand, KeepsLittleOfAnEndlessReply) {
  const auto talk = [&](uint32_t patience, int requests) {
    Connect({});
    FPort->Reply += "\001\002";
    size_t most = 0;
    FPort->BeforeRead = [&] {
      FPort->Reply.resize(5000, '?');
      FPort->Received.clear();
      most = std::max(most, HeapInUse());
    };
    FPatience = patience;
    Print(GetParam().Job);
    for (int i = 0; i < requests; ++i) AskStatus();
    return most;
  };
  const size_t afterShortTalk = talk(1000, 1);
  // The spooler's thread may still hold read buffers of the deleted job. That is little compared
  // with the replies, which add up to at least 2 MB.
  constexpr size_t kForTheSpooler = 700'000;
  EXPECT_LE(talk(240000, 400), afterShortTalk + kForTheSpooler);
}

// Leaves out Kiaro printers, which need a library from their vendor.
TEST_F(BrandPort, EachProtocolCanBeInstalledAndAskedForItsStatus) {
  for (TwoWayProtocolCode code = 0; code < 64; ++code) {
    SCOPED_TRACE(code);
    Connect(code);
    const bool isOtherMake = dynamic_cast<BrandHandler*>(FHandler) &&
                             !dynamic_cast<TKiaroPrinterHandlerClass*>(FHandler);
    const auto makes = thermdrv::OtherMakes();
    const auto make = std::ranges::find(makes, code, &thermdrv::OtherMake::Protocol);
    ASSERT_EQ(make != makes.end(), isOtherMake);
    if (!isOtherMake || !make->StatusProtocol) continue;
    EXPECT_EQ(ProtocolCodeFromValueName(u"VLMGetStatus"s + make->StatusProtocol), code);
  }
}

INSTANTIATE_TEST_SUITE_P(, EveryBrand, ::testing::ValuesIn(Samples()),
                         ::testing::PrintToStringParamName());

}  // namespace
}  // namespace vlm::testing
