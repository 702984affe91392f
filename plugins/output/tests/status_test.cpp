// What the kernel makes of a printer's answers.
#include "plugins/output/testing/native_fixture.h"

namespace orv::testing {
namespace {

using StatusTest = NativePrintingTest;

TEST_F(StatusTest, EachChangeOfThePrinterIsToldOnce) {
  TMessageSpy window;
  QStringList told;
  window.OnMessage = [&](const THostMessage& message) {
    EXPECT_EQ(*message.Content<TDeviceID>(), TDeviceID{FDevice->ID()});
    told += FDevice->GetDeviceStatus()->StatusString();
  };
  const auto tells = [&](const QString& status) {
    return Eventually([&] { return !told.isEmpty() && told.last() == status; });
  };
  QObject* const kernel = Service<IZelBaseCommKernelServices>()->GetCommKernelByDeviceType(
      TzelDeviceType::zeldtDirectPrinter);
  qobject_cast<IZelPlugin*>(kernel)->RegisterNotifyWindow(&window, window);

  FDevice->SetBidir(true);
  const TzelDirectPrinterDeviceStatus& status = *FDevice->GetDeviceStatus();
  ASSERT_TRUE(Eventually([&] { return status.MemoryCardType() == TzelDeviceMemory::zelmDefault; }));
  QTest::qWait(2500);  // the same answer again
  told.clear();

  const std::pair<const char*, const char*> replies[] = {{"NP000000N", "Out of paper"},
                                                         {"Y-000000N", "Ready"},
                                                         {"Y-000000Y", "Printing"},
                                                         {"N-000000N", "Offline"}};
  for (const auto& [reply, text] : replies) {
    Answer(FSocket, reply);
    ASSERT_TRUE(tells(text)) << text;
  }
  FSocket.TurnOff();
  ASSERT_TRUE(tells("Communication error"));
  EXPECT_EQ(told.size(), 5);
  FDevice->SetDeviceEnabled(false);
  EXPECT_TRUE(tells("Disabled"));
}

TEST_F(StatusTest, OnlyEnabledDevicesThatAnswerAreAsked) {
  AddDevice("Disabled", FSocket).SetDeviceEnabled(false);
  Devices().GetDevice(1)->SetBidir(true);
  QTest::qWait(700);
  EXPECT_THAT(FSocket.WaitForJobs(0), ::testing::IsEmpty());
}

}  // namespace
}  // namespace orv::testing
