#include <thread>

#include "model/devices/testing/devices_fixture.h"

namespace orv {
namespace {

using PrinterStatus = DevicesFixture;

TEST_F(PrinterStatus, TheWeightiestStateIsTold) {
  TzelDirectPrinterDevice& printer = New();
  TzelDirectPrinterDeviceStatus& status = *printer.GetDeviceStatus();
  const std::pair<std::function<void()>, const char*> kSteps[] = {
      {[] {}, "Offline"},
      {[&] { status.SetOnline(true); }, "Ready"},
      {[&] { status.SetLabelsToPrint(3); }, "Ready"},
      {[&] { status.SetInterpreterActive(true); }, "Printing"},
      {[&] { status.SetPadPaused(true); }, "Paused"},
      {[&] { status.SetCommunicationError(true); }, "Paused"},
      {[&] { status.SetCommunicationError(true); }, "Communication error"},
      {[&] { status.SetEnabled(false); }, "Disabled"},
      {[&] { status.SetError('P'); }, "Out of paper"},
      {[&] { status.SetError('I'); }, ""},
      {[&] { status.SetOnline(false); }, "Offline"},
      {[&] { status.SetError('x'); }, "Stacker full"}};
  for (const auto& [step, text] : kSteps) {
    step();
    EXPECT_EQ(status.StatusString(), text);
  }
  EXPECT_TRUE(status.GetHasJob());
}

TEST_F(PrinterStatus, APrinterThatIsNotAskedCountsAsReady) {
  TzelDirectPrinterDevice& printer = New();
  EXPECT_TRUE(printer.GetInError());
  EXPECT_FALSE(printer.GetOnline());
  printer.SetBidir(false);
  for (int twice = 0; twice < 2; ++twice) printer.GetDeviceStatus()->SetCommunicationError(true);
  EXPECT_EQ(printer.GetDeviceStatus()->StatusString(), "Ready - No Bidir");

  TzelDirectPrinterDevice loaded, edited;
  loaded.LoadFromXML(Parse(Saved(printer)));
  edited.Assign(printer, /*statusCopy=*/false, false);
  for (const TzelCustomDevice* const device : {&printer, &loaded, &edited})
    EXPECT_TRUE(device->GetOnline() && !device->GetInError());
}

// Only the thread sanitizer can detect the faults that this test is for.
TEST_F(PrinterStatus, ThreadsWriteWhileItIsReadAndCopied) {
  constexpr int kRounds = 2000;
  TzelDirectPrinterDevice& printer = New();
  TzelDirectPrinterDeviceStatus& status = *printer.GetDeviceStatus();
  std::jthread reporter([&] {
    for (int i = 0; i < kRounds; ++i) {
      status.SetError(i % 2 ? 'P' : kNoPrinterError);
      status.SetCommunicationError(i % 3);
      status.SetLastUpdate(QDateTime::fromSecsSinceEpoch(i, Qt::UTC));
      EXPECT_FALSE(status.StatusString().isEmpty());
      const auto lock = status.EnterCriticalSection();
      status.SetLabelsToPrint(i);
      status.SetCurrentJobName(QString::number(i));
    }
  });
  std::jthread lister([&] {
    for (int i = 0; i < kRounds; ++i) {
      if (i % 20 == 0) status.DeviceFileList().Clear();
      status.DeviceFileList().Add({TzelQuillanFolder::zelqfImages, "logo", "img"});
    }
  });
  TzelDirectPrinterDevice copy;
  for (int i = 0; i < kRounds; ++i) {
    printer.SetPaused(i % 2);
    printer.SetDeviceEnabled(i % 3);
    copy.Assign(printer, /*statusCopy=*/true, false);
    const TzelDirectPrinterDeviceStatus& copied = *copy.GetDeviceStatus();
    ASSERT_EQ(copied.CurrentJobName().toInt(), copied.LabelsToPrint());
    ASSERT_THAT(status.GetImagesList(), ::testing::Each("logo.img"));
    ASSERT_LT(status.LastUpdate().toSecsSinceEpoch(), kRounds);
  }
}

}  // namespace
}  // namespace orv
