// Tests how the kernel interprets a printer's answers.
#include "plugins/output/testing/native_fixture.h"

namespace orv::testing {
namespace {

constexpr int kStatusInterval = 100;

class StatusTest : public NativePrintingTest {
 protected:
  StatusTest() { FKernel->setProperty("StatusInterval", kStatusInterval); }

  QObject* const FKernel = Service<IZelBaseCommKernelServices>()->GetCommKernelByDeviceType(
      TzelDeviceType::zeldtDirectPrinter);
};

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
  qobject_cast<IZelPlugin*>(FKernel)->RegisterNotifyWindow(&window, window);

  FDevice->SetBidir(true);
  const TzelDirectPrinterDeviceStatus& status = *FDevice->GetDeviceStatus();
  ASSERT_TRUE(Eventually([&] { return status.MemoryCardType() == TzelDeviceMemory::zelmDefault; }));
  QTest::qWait(5 * kStatusInterval);  // the same answer again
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

TEST_F(StatusTest, TheWebInterfaceIsReadOnceForEachConnection) {
  const std::string menu = R"({"submenu": [
    {"id": "ID_FIRMWARE", "editor": {"type": "textfield", "value": "V5.30, 2026-01-31"}},
    {"id": "ID_HEAT_LEVEL", "editor": {"type": "spinner", "value": 3}}]})";
  LoopbackPrinter webInterface;
  webInterface.AnswerWith([&](std::string_view) {
    return "HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: " +
           std::to_string(menu.size()) + "\r\n\r\n" + menu;
  });
  TzelDirectPrinterDeviceStatus& status = *FDevice->GetDeviceStatus();
  status.GetCGIConfig()->SetIPPort(webInterface.Port());
  Answer(FSocket, "Y-000000Y");  // the printer is printing
  FDevice->SetBidir(true);
  ASSERT_TRUE(Eventually([&] { return status.GetHasJob(); }));
  EXPECT_EQ(status.FirmVersion(), 0);

  Answer(FSocket, "Y-000000N");
  ASSERT_TRUE(Eventually([&] { return status.FirmVersion() == 5.3; }));
  EXPECT_EQ(status.GetCGIConfig()->GetValueForParam("ID_HEAT_LEVEL"), "3");
  const QDateTime before = status.LastUpdate();
  ASSERT_TRUE(Eventually([&] { return status.LastUpdate() != before; }));
  FSocket.TurnOff();
  ASSERT_TRUE(Eventually([&] { return status.GetCommunicationError(); }));
  EXPECT_EQ(webInterface.WaitForJobs(1).size(), 1);
  FSocket.TurnOn();
  EXPECT_TRUE(Eventually([&] { return webInterface.WaitForJobs(0).size() == 2; }));
}

TEST_F(StatusTest, OnlyEnabledDevicesThatAnswerAreAsked) {
  AddDevice("Disabled", FSocket).SetDeviceEnabled(false);
  Devices().GetDevice(1)->SetBidir(true);
  QTest::qWait(700);
  EXPECT_THAT(FSocket.WaitForJobs(0), ::testing::IsEmpty());
}

}  // namespace
}  // namespace orv::testing
